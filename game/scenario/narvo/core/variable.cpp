/*
 * Implements the arithmetic, comparison, text form and type descriptions of the variables. Reads
 * and writes of a value go through Holder, which sends a variable of global scope on to the shared
 * one of the same key. Apply and Evaluate choose at compile time what each value type supports.
 * The macro at the end generates the code that differs only by class name, once for each entry of
 * NARVO_VARIABLE_KINDS.
 */
#include "game/scenario/narvo/core/variable.h"
#include "engine/anim/animator.h"
#include "engine/media/audio_source.h"
#include "engine/physics/body.h"
#include "game/scenario/narvo/core/global_variables.h"
#include "game/scenario/narvo/core/narvo_manager.h"

namespace game::Narvo {

NAMES(VariableScope, Private, Public, Global);
NAMES(CompareOperator, Equals, NotEquals, LessThan, GreaterThan, LessThanOrEquals, GreaterThanOrEquals);
NAMES(SetOperator, Assign, Negate, Add, Subtract, Multiply, Divide);
DESCRIBE(Variable, Component, FIELD(scope), FIELD(key), METHOD(OnReset), METHOD(ToString));

// bool is left out on purpose of the checks below: it gets no ordering and no arithmetic, only
// Assign and Negate.
template <class T> static constexpr bool IsNumber = std::is_same_v<T, int> || std::is_same_v<T, float>;
template <class T> static constexpr bool IsVector = std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3>;

// An operator that does not apply returns left, so the caller stores the old value again. Only an
// integer division tests for zero; a float division by zero follows floating-point rules.
template <class T> static T Calculate(SetOperator setOperator, T left, T right) {
    if (setOperator == SetOperator::Add) return left + right;
    if (setOperator == SetOperator::Subtract) return left - right;
    if constexpr (std::is_arithmetic_v<T>) {
        if (setOperator == SetOperator::Multiply) return left * right;
        if (setOperator == SetOperator::Divide && (std::is_floating_point_v<T> || right != 0)) return left / right;
    }
    return left;
}

// Add and Subtract work on each channel as int and clamp the result: 200 + 100 gives 255, and 50 -
// 80 gives 0. Without the wider type the channel would wrap around before the clamp.
static Color Calculate(SetOperator setOperator, Color left, Color right) {
    if (setOperator == SetOperator::Multiply) return left.Times(right);
    if (setOperator == SetOperator::Divide) return left;
    auto channel = [&](unsigned char Color::* part) {
        return static_cast<unsigned char>(std::clamp(Calculate<int>(setOperator, left.*part, right.*part), 0, 255));
    };
    return {channel(&Color::r), channel(&Color::g), channel(&Color::b), channel(&Color::a)};
}

// Vectors that rounding alone keeps apart are equal.
template <class T> static bool AreEqual(const T& left, const T& right) {
    constexpr float Tolerance = 1e-5f;
    if constexpr (IsVector<T>) {
        // A Vec2 is widened to Vec3 here, so one distance formula serves both.
        Vec3 apart = left - right;
        return std::hypot(apart.x, apart.y, apart.z) < Tolerance;
    } else {
        return left == right;
    }
}

// The first use of a global variable looks up the shared one, or creates it with ownValue as its
// start, and keeps the reference. Later changes of key therefore have no effect on it. The shared
// variable has Public scope, so its own Holder returns itself and the redirection ends there.
// Without a manager, as during shutdown, the variable uses its own value, and the next call tries
// again.
Variable& Variable::Holder(const void* ownValue) {
    if (scope != VariableScope::Global) return *this;
    if (!_globalStaicRef && NarvoManager::Instance())
        _globalStaicRef = NarvoManager::Instance()->GetGlobalVariables()->GetOrAddVariable(key, ownValue, *this);
    return _globalStaicRef ? *_globalStaicRef : *this;
}

VariableInfoAttribute Variable::GetVariableInfo() const {
    std::string name = GetType().name;
    // "IntegerVariable" gives the type "Integer". The category test relies on the order of Kind,
    // where the kinds up to Text count as basic.
    return {.Category = ValueShape().kind <= Kind::Text ? "" : "Other", .VariableType = name.substr(0, name.rfind("Variable"))};
}

template <class T> void VariableBase<T>::Apply(SetOperator setOperator, T operand) {
    if (setOperator == SetOperator::Assign) return SetValue(operand);
    if constexpr (std::is_same_v<T, bool>) {
        if (setOperator == SetOperator::Negate) SetValue(!operand);
    } else if constexpr (std::is_same_v<T, int>) {
        // Calculating in long keeps the step itself from overflowing where long has 64 bits:
        // 2147483647 + 1 is narrowed to -2147483648.
        SetValue(int(Calculate<long>(setOperator, GetValue(), operand))); // An overflow wraps around.
    } else if constexpr (IsNumber<T> || IsVector<T> || std::is_same_v<T, Color>) {
        SetValue(Calculate(setOperator, GetValue(), operand));
    }
}

// Types other than int and float know only Equals and NotEquals. A float is compared exactly; the
// tolerance is for vectors.
template <class T> bool VariableBase<T>::Evaluate(CompareOperator compareOperator, T operand) {
    using enum CompareOperator;
    T own = GetValue();
    if (compareOperator == Equals) return AreEqual(own, operand);
    if (compareOperator == NotEquals) return !AreEqual(own, operand);
    if constexpr (IsNumber<T>) {
        if (compareOperator == LessThan) return own < operand;
        if (compareOperator == GreaterThan) return own > operand;
        if (compareOperator == LessThanOrEquals) return own <= operand;
        if (compareOperator == GreaterThanOrEquals) return own >= operand;
    }
    return false;
}

template <class T> const Shape& VariableBase<T>::ValueShape() const { return TypeShape<T>; }

// The order of the cases matters: an object gives its own name, while any other handle gives the
// name of the object it belongs to. A null reference gives an empty text.
template <class T> std::string VariableBase<T>::TextOf(const T& value) {
    if constexpr (std::is_same_v<T, Ref<Object>>) return value ? value->GetName() : "";
    else if constexpr (std::is_base_of_v<Handle, T>) return value ? value->GetObject().GetName() : "";
    else if constexpr (HasText<T> && !std::is_same_v<T, std::string> && !std::is_arithmetic_v<T>) return Print(value);
    else return Format("{0}", value);
}

// The template's larger methods are defined in this file, so each value type in
// NARVO_VARIABLE_KINDS needs an instantiation here, or the program does not link. Sixteen kinds
// need fourteen lines, as Sprite and Ref<Object> each serve two.
template class VariableBase<bool>;
template class VariableBase<int>;
template class VariableBase<float>;
template class VariableBase<std::string>;
template class VariableBase<Color>;
template class VariableBase<Vec2>;
template class VariableBase<Vec3>;
template class VariableBase<Sprite>;
template class VariableBase<Ref<Animator>>;
template class VariableBase<Ref<AudioSource>>;
template class VariableBase<Ref<Body>>;
template class VariableBase<Ref<Component>>;
template class VariableBase<Ref<Graphic>>;
template class VariableBase<Ref<Object>>;

// For each kind this describes the variable class, defines AddAnotherTo and describes the holder.
// The last two parameters become the holder's field names: for FloatData, "floatRef" sets variable
// and "floatVal" sets literal. The empty member ends the list.
#define DEFINE_KIND(Class, Data, T, reference, literalName)                                                                            \
    DESCRIBE(Class, Variable, FIELD(value), METHOD(GetValue), METHOD(SetValue));                                                       \
    Ref<Variable> Class::AddAnotherTo(Object& object) const { return object.Add<Class>(); }                                            \
    template <> const TypeInfo& Data::Type() {                                                                                         \
        static constexpr Member members[] = {                                                                                          \
            {#reference, TypeShape<Ref<Class>>, offsetof(Data, variable)}, {#literalName, TypeShape<T>, offsetof(Data, literal)}, {}}; \
        static constexpr TypeInfo type{#Data, &Record::Type, members, &engine::Create<Data>, &typeid(Data)};                           \
        return type;                                                                                                                   \
    }
NARVO_VARIABLE_KINDS(DEFINE_KIND)

} // namespace game::Narvo
