// Commands on vectors, and on the place of an object.
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/core/variable_property.h"

namespace game::Narvo {

namespace {

// The names given to NAMES below must follow these enumerators when one is added.
enum class VectorOperation { Add, Sub, Mul, Div };
enum class GetSet { Get, Set };
NAMES(VectorOperation, Add, Sub, Mul, Div);
NAMES(GetSet, Get, Set);

} // namespace

static Vec3 Product(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }

namespace {

// Combines two vectors component by component, so multiplying is neither a dot nor a cross
// product.
class Vector3Arithmetic : public Command {
    COMPONENT(Vector3Arithmetic)
    Vector3Data lhs, rhs, output;
    VectorOperation operation = VectorOperation::Add;

    Vec3 Result(Vec3 a, Vec3 b) const {
        if (operation == VectorOperation::Add) return a + b;
        if (operation == VectorOperation::Sub) return a - b;
        return operation == VectorOperation::Mul ? Product(a, b) : Vec3(a.x / b.x, a.y / b.y, a.z / b.z);
    }

    Step OnEnter() override {
        // The result is complete before it is stored, so the output may be the same variable as
        // one of the operands.
        output.SetValue(Result(lhs, rhs));
        return Continue();
    }
};

// Splits a vector into three numbers, or builds it from them. The same fields are the source in
// one direction and the target in the other.
class Vector3Fields : public Command {
    COMPONENT(Vector3Fields)
    GetSet getOrSet = GetSet::Get;
    Vector3Data vec3;
    FloatData x, y, z;

    Step OnEnter() override {
        if (getOrSet == GetSet::Set) {
            vec3.SetValue({x, y, z});
            return Continue();
        }
        // One copy serves the three writes, so they come from the same vector even if a write
        // changes a variable that vec3 refers to.
        Vec3 vector = vec3.Value();
        x.SetValue(vector.x);
        y.SetValue(vector.y);
        z.SetValue(vector.z);
        return Continue();
    }
};

class Vector3Normalise : public Command {
    COMPONENT(Vector3Normalise)
    Vector3Data vec3In, vec3Out;

    Step OnEnter() override {
        Vec3 vector = vec3In.Value();
        // {3, 4, 0} has length 5 and is scaled by 0.2 to {0.6, 0.8, 0}. A zero vector has length
        // 0, hence DivideOrZero instead of a plain division.
        vec3Out.SetValue(vector * DivideOrZero(1, std::hypot(vector.x, vector.y, vector.z)));
        return Continue();
    }
};

class Vector3ToVector2 : public Command {
    COMPONENT(Vector3ToVector2)
    Vector3Data vec3;
    Vector2Data vec2;

    Step OnEnter() override {
        // The conversion keeps x and y and drops z.
        vec2.SetValue(vec3.Value());
        return Continue();
    }
};

DESCRIBE(Vector3Arithmetic, Command, FIELD(lhs), FIELD(rhs), FIELD(output), FIELD(operation));
DESCRIBE(Vector3Fields, Command, FIELD(getOrSet), FIELD(vec3), FIELD(x), FIELD(y), FIELD(z));
DESCRIBE(Vector3Normalise, Command, FIELD(vec3In), FIELD(vec3Out));
DESCRIBE(Vector3ToVector2, Command, FIELD(vec3), FIELD(vec2));

// clang-format off
enum class TransformPart {
    // A new part also needs its name in the list below, from which the summary takes its text, and
    // a case in Read or AsChannel to be readable.
    ChildCount, EulerAngles, Forward, HasChanged, HierarchyCapacity, HierarchyCount, LocalEulerAngles, LocalPosition, LocalScale,
    LossyScale, Parent, Position, Right, Root, Up
};
// clang-format on
NAMES(TransformPart, ChildCount, EulerAngles, Forward, HasChanged, HierarchyCapacity, HierarchyCount, LocalEulerAngles, LocalPosition,
      LocalScale, LossyScale, Parent, Position, Right, Root, Up);

// The two properties that an object does not keep itself.
class TransformNotes : public Component {
    COMPONENT(TransformNotes)
  public:
    // The placement at the time a story set HasChanged to false. Empty means that the object
    // counts as changed, which is also how it starts.
    std::optional<Placement> unchangedAt;
    // Kept on the topmost object of a hierarchy. 0 means that no capacity was set.
    int hierarchyCapacity = 0;
};

DESCRIBE(TransformNotes, Component);

} // namespace

static int CountWithDescendants(const Object& object) {
    // Starts at 1 for the object itself. A root with two children, one of which has a child of its
    // own, gives 4.
    int count = 1;
    for (Ref<Object> child : object.Children()) count += CountWithDescendants(*child);
    return count;
}

// Multiplies the scales up to the root by component and ignores rotation. A scale of 2 under a
// parent of 0.5 gives 1.
static Vec3 LossyScaleOf(const Object& object) {
    return object.IsRoot() ? object.GetPlacement().scale : Product(object.GetPlacement().scale, LossyScaleOf(object.Parent()));
}

namespace {

// A variable of another kind than the property's is left alone. The world is flat, so forward is always into the screen.
class TransformProperty : public Command, public IVariableFilter {
    COMPONENT(TransformProperty)
    GetSet getOrSet = GetSet::Get;
    TransformPart property = TransformPart::Position;
    TransformData transformData;
    // Source or target of the value, depending on getOrSet. Its kind must fit the property, or the
    // command changes nothing.
    Ref<Variable> inOutVar;

    Step OnEnter() override {
        Ref<Object> object = transformData;
        if (!object || !inOutVar) return Continue();
        if (getOrSet == GetSet::Get) Read(*object);
        else Write(*object);
        return Continue();
    }

    // T comes from the argument, so the type of the expression passed in decides which kind of
    // variable is filled: int for the counts, bool for HasChanged, Vec3 for vectors.
    template <class T> void Give(T value) {
        if (auto* variable = dynamic_cast<VariableBase<T>*>(inOutVar.Get())) variable->SetValue(value);
    }

    // Returns nothing if the variable holds another type than T. Write uses this to find out what
    // it was given.
    template <class T> std::optional<T> Given() const {
        auto* variable = dynamic_cast<VariableBase<T>*>(inOutVar.Get());
        return variable ? std::optional(variable->GetValue()) : std::nullopt;
    }

    // The parts that map straight onto a channel. Read and Write both rely on this, so a part
    // added here works in both directions.
    std::optional<Channel> AsChannel() const {
        switch (property) {
            case TransformPart::EulerAngles: return Channel::WorldAngles;
            case TransformPart::LocalEulerAngles: return Channel::LocalAngles;
            case TransformPart::LocalPosition: return Channel::LocalPosition;
            case TransformPart::LocalScale: return Channel::Scale;
            case TransformPart::Position: return Channel::WorldPosition;
            default: return std::nullopt;
        }
    }

    void Read(Object& object) {
        using enum TransformPart;
        switch (property) {
            case ChildCount: return Give(object.ChildCount());
            case Forward: return Give(Vec3(0, 0, 1));
            // Compares the object's own placement with the recorded one. Movement of a parent does
            // not count, and an object that moved and came back reads as unchanged.
            case HasChanged: return Give(object.GetOrAdd<TransformNotes>()->unchangedAt != object.GetPlacement());
            case HierarchyCapacity:
                // The capacity does not read lower than the number of objects present: with 3 set
                // and 5 objects in the hierarchy the result is 5.
                return Give(std::max(object.Top().GetOrAdd<TransformNotes>()->hierarchyCapacity, CountWithDescendants(object.Top())));
            case HierarchyCount: return Give(CountWithDescendants(object.Top()));
            case LossyScale: return Give(LossyScaleOf(object));
            case Parent: return Give(ParentOf(object));
            // The object's x axis after turning by its world angle. At 90 degrees it reads {0, 1,
            // 0}.
            case Right: return Give(TurnedWith(object, {1, 0}));
            case Root: return Give(Ref(&object.Top()));
            case Up: return Give(TurnedWith(object, {0, 1}));
            default:
                // Parts without a case above are read through their channel.
                if (AsChannel()) Give(ReadChannel(object, *AsChannel()));
        }
    }

    void Write(Object& object) const {
        using enum TransformPart;
        // The kind of variable selects the write to try, and the property must then match it.
        // Child count, hierarchy count, lossy scale, root and forward match none of them and so
        // can only be read.
        if (std::optional<Vec3> vector = Given<Vec3>()) WriteVector(object, *vector);
        if (auto parent = Given<Ref<Object>>(); parent && property == Parent) object.SetParent(*parent, Keep::World);
        if (auto capacity = Given<int>(); capacity && property == HierarchyCapacity)
            object.Top().GetOrAdd<TransformNotes>()->hierarchyCapacity = *capacity;
        // Writing false records the present placement, so reads give false until the placement
        // differs from it. Writing true clears the record, so reads give true until false is
        // written again.
        if (auto hasChanged = Given<bool>(); hasChanged && property == HasChanged)
            object.GetOrAdd<TransformNotes>()->unchangedAt = *hasChanged ? std::nullopt : std::optional(object.GetPlacement());
    }

    void WriteVector(Object& object, Vec3 vector) const {
        if (AsChannel()) return WriteChannel(object, *AsChannel(), vector);
        // What remains besides the channels are the two axes, which can be set by turning the
        // object.
        if (property != TransformPart::Right && property != TransformPart::Up) return;
        // Turns an up vector a quarter clockwise to get the matching right vector. Up {-1, 0}
        // gives right {0, 1}, which is an angle of 90 degrees.
        Vec2 right = property == TransformPart::Right ? Vec2(vector) : Vec2{vector.y, -vector.x};
        // AnglesFacing expects a place, not a direction, so the direction is added to the object's
        // own position. A zero vector leaves the angle as it was.
        WriteChannel(object, Channel::WorldAngles, AnglesFacing(object, object.GetWorldPosition() + right));
    }

    std::string GetSummary() const override {
        if (!transformData.Value()) return "Error: no transform set";
        return inOutVar ? NameOf(NamesOf(property), long(property)) : "Error: no variable set";
    }

    bool HasReference(const Variable& other) const override { return inOutVar.Get() == &other; }

    // These are the kinds that Give and Given are meant to meet. A property with a new value type
    // needs its variable class here too.
    VariableClasses AcceptedVariableTypes() const override {
        return {&BooleanVariable::Type(), &IntegerVariable::Type(), &Vector3Variable::Type(), &TransformVariable::Type(),
                &GameObjectVariable::Type()};
    }
};

DESCRIBE(TransformProperty, Command, FIELD(getOrSet), FIELD(property), FIELD(transformData), FIELD(inOutVar));

} // namespace

} // namespace game::Narvo
