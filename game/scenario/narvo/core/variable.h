// A flowchart's named, typed variables, and the value holders through which commands use them.
#pragma once
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/render/sprite.h"
#include "game/scenario/narvo/core/constants.h"

namespace engine {
class Animator;
class AudioSource;
class Body;
class Graphic;
} // namespace engine

namespace game::Narvo {

enum class VariableScope { Private, Public, Global };
enum class CompareOperator { Equals, NotEquals, LessThan, GreaterThan, LessThanOrEquals, GreaterThanOrEquals };
enum class SetOperator { Assign, Negate, Add, Subtract, Multiply, Divide };
const EnumName* NamesOf(VariableScope);
const EnumName* NamesOf(CompareOperator);
const EnumName* NamesOf(SetOperator);

// Describes a class of variables for authoring.
struct VariableInfoAttribute {
    std::string Category, VariableType;
    int Order = 0;
};

class Variable : public Component {
    COMPONENT(Variable)
  public:
    // Restores the value that the variable had when it first ran.
    virtual void OnReset() = 0;
    virtual std::string ToString() = 0;

    // The value without its type, for scripts and method calls.
    virtual const Shape& ValueShape() const = 0;
    virtual void* ValueAddress() = 0;

    // Adds a new variable of the same class to an object.
    virtual Ref<Variable> AddAnotherTo(Object& object) const = 0;
    VariableInfoAttribute GetVariableInfo() const;

    VariableScope scope = VariableScope::Private;
    std::string key;

  protected:
    // Returns the variable that holds the value: this one, or the global one that it stands for.
    Variable& Holder(const void* ownValue);

  private:
    Ref<Variable> _globalStaicRef;
};

template <class T> class VariableBase : public Variable {
  public:
    using ValueType = T;

    T GetValue() { return Stored(); }

    void SetValue(T to) { Stored() = std::move(to); }

    // An operator that the type does not have changes nothing, and compares as false. So does an integer division by zero.
    void Apply(SetOperator setOperator, T operand);
    bool Evaluate(CompareOperator compareOperator, T operand);

    void OnReset() override { SetValue(startValue); }

    std::string ToString() override { return TextOf(Stored()); }

    const Shape& ValueShape() const override;

    void* ValueAddress() override { return &Stored(); }

    static std::string TextOf(const T& value);

    T value{};

  private:
    void OnWake() override { startValue = value; }

    void OnStart() override { startValue = GetValue(); }

    T& Stored() { return static_cast<VariableBase&>(Holder(&value)).value; }

    T startValue{};
};

// A literal, or a variable in its place. A layout writes `_duration="2"` or `_duration.floatRef="@pause"`.
template <class V> struct ValueHolder {
    RECORD(ValueHolder)
    using ValueType = typename V::ValueType;

    ValueHolder() = default;

    ValueHolder(ValueType literal) : literal(std::move(literal)) {}

    ValueType Value() const { return variable ? variable->GetValue() : literal; }

    operator ValueType() const { return Value(); }

    void SetValue(ValueType to) {
        if (variable) variable->SetValue(std::move(to));
        else literal = std::move(to);
    }

    // Returns the variable's key, or the literal as text.
    std::string GetDescription() const { return variable ? variable->key : V::TextOf(literal); }

    Ref<V> variable;
    ValueType literal{};
};

// Every kind of variable: the names of its class and holder, its value, and the names of the holder's fields in a layout.
// An object is its own transform, a texture is a sprite, and a graphic stands for its material.
#define NARVO_VARIABLE_KINDS(KIND)                                                               \
    KIND(BooleanVariable, BooleanData, bool, booleanRef, booleanVal)                             \
    KIND(IntegerVariable, IntegerData, int, integerRef, integerVal)                              \
    KIND(FloatVariable, FloatData, float, floatRef, floatVal)                                    \
    KIND(StringVariable, StringData, std::string, stringRef, stringVal)                          \
    KIND(ColorVariable, ColorData, Color, colorRef, colorVal)                                    \
    KIND(Vector2Variable, Vector2Data, Vec2, vector2Ref, vector2Val)                             \
    KIND(Vector3Variable, Vector3Data, Vec3, vector3Ref, vector3Val)                             \
    KIND(AnimatorVariable, AnimatorData, Ref<Animator>, animatorRef, animatorVal)                \
    KIND(AudioSourceVariable, AudioSourceData, Ref<AudioSource>, audioSourceRef, audioSourceVal) \
    KIND(GameObjectVariable, GameObjectData, Ref<Object>, gameObjectRef, gameObjectVal)          \
    KIND(MaterialVariable, MaterialData, Ref<Graphic>, materialRef, materialVal)                 \
    KIND(ObjectVariable, ObjectData, Ref<Component>, objectRef, objectVal)                       \
    KIND(Rigidbody2DVariable, Rigidbody2DData, Ref<Body>, rigidbody2DRef, rigidbody2DVal)        \
    KIND(SpriteVariable, SpriteData, Sprite, spriteRef, spriteVal)                               \
    KIND(TextureVariable, TextureData, Sprite, textureRef, textureVal)                           \
    KIND(TransformVariable, TransformData, Ref<Object>, transformRef, transformVal)

#define NARVO_DECLARE_KIND(Class, Data, T, ...)                    \
    class Class : public VariableBase<T> {                         \
        COMPONENT(Class)                                           \
        Ref<Variable> AddAnotherTo(Object& object) const override; \
    };                                                             \
    using Data = ValueHolder<Class>;                               \
    template <> const TypeInfo& Data::Type();
NARVO_VARIABLE_KINDS(NARVO_DECLARE_KIND)
#undef NARVO_DECLARE_KIND

// A text of several lines.
using StringDataMulti = StringData;

} // namespace game::Narvo
