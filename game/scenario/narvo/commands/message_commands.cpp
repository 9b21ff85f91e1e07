// Commands that send messages and call methods. Stories are downloaded, so they reach described methods only.
#include "game/scenario/narvo/core/call_mode.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/scene_queries.h"

namespace game::Narvo {

namespace {

enum class MessageTarget { SameFlowchart, AllFlowcharts };
NAMES(MessageTarget, SameFlowchart, AllFlowcharts);

class SendMessage : public Command {
    COMPONENT(SendMessage)
    MessageTarget messageTarget = MessageTarget::SameFlowchart;
    StringData _message;
    std::string messageOLD;

    // messageOLD is a described field, so stored data can fill it; MigrateOld gets it together
    // with _message before OnEnter reads the latter.
    void OnEnable() override { MigrateOld(_message, messageOLD); }

    Step OnEnter() override {
        std::string message = _message;
        // An empty message is sent to nobody, and the block still goes on; only the summary shows
        // it as an error.
        if (message.empty()) return Continue();
        if (messageTarget == MessageTarget::SameFlowchart) GetFlowchart()->SendNarvoMessage(message);
        else Flowchart::BroadcastNarvoMessage(message);
        return Continue();
    }

    std::string GetSummary() const override { return _message.Value().empty() ? "Error: No message specified" : _message.Value(); }
};

DESCRIBE(SendMessage, Command, FIELD(messageTarget), FIELD(_message), FIELD(messageOLD));

// Continues at once, and does its work then or after a delay.
class DelayedCommand : public Command {
    COMPONENT(DelayedCommand)
    float delay = 0;

    virtual void Work() = 0;

    Step OnEnter() override {
        // Nothing awaits the coroutine here, so the order of the commands is not the order of
        // their work: with a delay of 2 on the first and 1 on the second, the second does its work
        // first.
        RunWhileAlive(WorkAfterDelay());
        return Continue();
    }

    Async<> WorkAfterDelay() {
        co_await Seconds(delay);
        // Derived classes read their fields in Work, so after the delay. A target or parameter
        // that has changed in the meantime counts with its new value.
        Work();
    }
};

class CallMethod : public DelayedCommand {
    COMPONENT(CallMethod)
    Ref<Object> targetObject;
    std::string methodName;

    void Work() override {
        // The target is tested after the wait, right before it is dereferenced. Without one the
        // call is dropped silently.
        if (targetObject) SendToComponents(*targetObject, methodName);
    }

    std::string GetSummary() const override {
        if (!targetObject) return "Error: No target object specified";
        return methodName.empty() ? "Error: No named method specified" : targetObject->GetName() + " : " + methodName;
    }
};

DESCRIBE(DelayedCommand, Command, FIELD(delay));
DESCRIBE(CallMethod, DelayedCommand, FIELD(targetObject), FIELD(methodName));

struct EventListener {
    RECORD(EventListener)
    Ref<Object> target;
    std::string method;
    std::string argument; // Only the static event uses it; the others pass their parameter.
};

FIELDS(EventListener, target, method, argument);

enum class InvokeType { Static, DynamicBoolean, DynamicInteger, DynamicFloat, DynamicString };
NAMES(InvokeType, Static, DynamicBoolean, DynamicInteger, DynamicFloat, DynamicString);

class InvokeEvent : public DelayedCommand {
    COMPONENT(InvokeEvent)
    std::string description;
    InvokeType invokeType = InvokeType::Static;
    // Work calls the listeners of one list only, the one that invokeType names. The other lists
    // stay stored without effect.
    std::vector<EventListener> staticEvent, booleanEvent, integerEvent, floatEvent, stringEvent;
    BooleanData booleanParameter;
    IntegerData integerParameter;
    FloatData floatParameter;
    StringDataMulti stringParameter;

    // An absent parameter differs from an empty one: nullopt gives each listener its own argument,
    // while an empty string replaces it. With the arguments "a" and "b", the static event passes
    // "a" and "b"; a dynamic integer of 7 passes "7" to both.
    static void Invoke(const std::vector<EventListener>& listeners, const std::optional<std::string>& parameter) {
        for (const EventListener& listener : listeners)
            if (listener.target) engine::CallMethod(*listener.target, listener.method, parameter.value_or(listener.argument));
    }

    void Work() override {
        // Every parameter leaves as text, because the listeners are called with a string whatever
        // the invoke type is.
        switch (invokeType) {
            case InvokeType::Static: return Invoke(staticEvent, std::nullopt);
            // The words are spelled out since std::to_string would turn a bool into "1" or "0".
            case InvokeType::DynamicBoolean: return Invoke(booleanEvent, booleanParameter ? "true" : "false");
            case InvokeType::DynamicInteger: return Invoke(integerEvent, std::to_string(integerParameter.Value()));
            // std::to_string would cut the number to six decimals, so that 0.0000001 became
            // "0.000000".
            case InvokeType::DynamicFloat: return Invoke(floatEvent, Format("{0}", floatParameter.Value()));
            case InvokeType::DynamicString: return Invoke(stringEvent, stringParameter.Value());
        }
    }

    std::string GetSummary() const override { return description; }
};

DESCRIBE(InvokeEvent, DelayedCommand, FIELD(description), FIELD(invokeType), FIELD(staticEvent), FIELD(booleanParameter),
         FIELD(booleanEvent), FIELD(integerParameter), FIELD(integerEvent), FIELD(floatParameter), FIELD(floatEvent),
         FIELD(stringParameter), FIELD(stringEvent));

enum class DebugLogType { Info, Warning, Error };
NAMES(DebugLogType, Info, Warning, Error);

// It writes nothing: stories ship with their debug lines in them.
class DebugLog : public Command {
    COMPONENT(DebugLog)
    DebugLogType logType = DebugLogType::Info;
    StringDataMulti logMessage;

    Step OnEnter() override {
        Substitute(logMessage);
        return Continue();
    }

    std::string GetSummary() const override { return logMessage.GetDescription(); }
};

DESCRIBE(DebugLog, Command, FIELD(logType), FIELD(logMessage));

// One literal of each kind. typeFullname says which counts: "int" for intValue, "vector2" for vector2Value, and so on.
struct ObjectValue {
    RECORD(ObjectValue)
    std::string typeAssemblyname; // Only stored.
    std::string typeFullname;
    int intValue = 0;
    bool boolValue = false;
    float floatValue = 0;
    std::string stringValue;
    Color colorValue;
    Ref<Object> gameObjectValue;
    Ref<Graphic> materialValue;
    Ref<Component> objectValue;
    Sprite spriteValue, textureValue;
    Vec2 vector2Value;
    Vec3 vector3Value;

    // Returns the field of a kind. An unknown kind is any other object.
    static const Member& LiteralOf(const std::string& kind) {
        // The kind "float" looks up "floatValue" among the described fields. A kind such as
        // "button" has no "buttonValue" and ends at objectValue, and so does an empty kind.
        const Member* literal = Type().FindMember(kind + "Value");
        return literal ? *literal : *Type().FindMember("objectValue");
    }
};

struct InvokeMethodParameter {
    RECORD(InvokeMethodParameter)
    ObjectValue objValue;
    std::string variableKey; // If it is set, the flowchart's variable takes the place of the literal.
};

// LiteralOf searches these names. A literal that is renamed or left out here is no longer found,
// and its kind would be read from objectValue instead.
FIELDS(ObjectValue, typeAssemblyname, typeFullname, intValue, boolValue, floatValue, stringValue, colorValue, gameObjectValue,
       materialValue, objectValue, spriteValue, textureValue, vector2Value, vector3Value);
FIELDS(InvokeMethodParameter, objValue, variableKey);

} // namespace

// Equal shapes let Convert copy a value as it is stored. All four properties have to agree, since
// a copy between different layouts would read or write the wrong bytes.
static bool IsSameKind(const Shape& a, const Shape& b) {
    return a.kind == b.kind && a.bytes == b.bytes && a.parsing == b.parsing && a.type == b.type;
}

// Copies a value into a field of another shape, and tells whether it fits there.
static bool Convert(const void* from, const Shape& fromShape, void* to, const Shape& toShape) {
    // An int travels as text, so that it can also become an enum or an integer of another width: 2
    // is written as "2" and parsed by the rules of the target. The parser then decides whether it
    // fits. Other sources do not take this way and need an equal shape.
    if (IsSameKind(fromShape, TypeShape<int>) && (toShape.kind == Kind::Int || toShape.kind == Kind::Enum))
        return ParseInto(to, toShape, std::to_string(*static_cast<const int*>(from)));
    bool fits = IsSameKind(fromShape, toShape);
    // For components the type of the object itself counts, not that of the field holding it. A
    // Ref<Component> that holds an AudioSource therefore fits a parameter for an AudioSource, and
    // a null reference fits any component type.
    if (fromShape.kind == Kind::Widget && toShape.kind == Kind::Widget) {
        const auto& component = *static_cast<const Ref<Component>*>(from);
        fits = !component || component->GetType().Is(toShape.type());
    }
    // A value that does not fit leaves the target untouched. ReadArgument turns that into an
    // exception, and TakeResult lets the variable keep its old value.
    if (fits) toShape.copy(to, from);
    return fits;
}

namespace {

// Calls a method that is known only by its name. OnWake looks up the component and the method
// once, and OnEnter makes the call with this object as the MethodCall, through which the arguments
// are read and the result or the routine is handed back.
class InvokeMethod : public Command, private MethodCall {
    COMPONENT(InvokeMethod)
    std::string description;
    Ref<Object> targetObject;
    std::string targetComponentAssemblyName, targetMethod;
    std::string targetComponentFullname, targetComponentText, targetMethodText; // These three serve authoring.
    std::vector<InvokeMethodParameter> methodParameters;
    bool saveReturnValue = false, showInherited = false;
    std::string returnValueVariableKey, returnValueType;
    CallMode callMode = CallMode::Stop;

    // OnWake sets these two independently of each other, so either may stay null; OnEnter needs
    // both.
    Ref<Component> objComponent;
    const Member* objMethod = nullptr;
    std::optional<Async<>> routine; // What the method has just returned, if it takes time.

    void OnWake() override {
        std::string typeName = targetComponentAssemblyName;
        // The stored name has dots where C++ has colons: "game.Door" is looked up as "game::Door".
        ReplaceAll(typeName, ".", "::");
        const TypeInfo* componentType = FindType(typeName, &Type());
        if (!targetObject || !componentType) return;
        // The first component that matches is kept. A derived component matches too, but the
        // method is searched in the named type, so one that only the derived class describes is
        // not found.
        for (Ref<Component> component : targetObject->All())
            if (!objComponent && component->GetType().Is(*componentType)) objComponent = component;
        const Member* member = componentType->FindMember(targetMethod);
        // A plain field has no call and is refused. The equal count keeps the index in
        // ReadArgument within methodParameters: with two stored parameters for a method of three,
        // objMethod stays null and OnEnter throws.
        if (member && member->call && member->parameterCount == std::ssize(methodParameters)) objMethod = member;
    }

    Step OnEnter() override {
        // A command that was never filled in is passed over, while one that names a method which
        // OnWake could not find is an error.
        if (!targetObject || targetComponentAssemblyName.empty() || targetMethod.empty()) co_return Continue();
        if (!objComponent || !objMethod) throw std::invalid_argument("no method " + targetComponentAssemblyName + "." + targetMethod);
        // ReadArgument, TakeResult and TakeRoutine do their part during this call, so routine is
        // up to date once it returns. An argument that does not fit throws from here.
        objMethod->call(*objComponent, *this);
        if (!routine) co_return Continue();

        Async<> work = std::move(*routine);
        // An optional that was moved from still counts as set. Without the reset, the next entry
        // would take it for a new routine even if the method had returned none.
        routine.reset();
        if (callMode == CallMode::WaitUntilFinished) co_await work;
        else RunWhileAlive(std::move(work));
        // With Stop the block ends while the routine runs on. This is reached only if there was a
        // routine: after a method without one the block continues, whatever the mode.
        co_return callMode == CallMode::Stop ? StopParentBlock() : Continue();
    }

    Ref<Variable> FindVariable(const std::string& key, const std::string& kind) const {
        // Key and shape must both match. A variable with the right key but another type is passed
        // over, and the search goes on behind it.
        for (Ref<Variable> variable : GetFlowchart()->variables)
            if (variable && variable->key == key && IsSameKind(variable->ValueShape(), ObjectValue::LiteralOf(kind).shape)) return variable;
        return nullptr;
    }

    // A variable that is missing gives the default of the parameter.
    void ReadArgument(int index, void* value, const Shape& shape) override {
        const auto& [literals, variableKey] = methodParameters[index];
        const Member& literal = ObjectValue::LiteralOf(literals.typeFullname);
        // The literal is addressed by its offset within ObjectValue, which lets one line serve
        // every kind.
        const void* given = reinterpret_cast<const char*>(&literals) + literal.offset;
        if (!variableKey.empty()) {
            Ref<Variable> variable = FindVariable(variableKey, literals.typeFullname);
            if (!variable) return;
            // The shape of the literal holds for the variable too, because FindVariable returns
            // only variables of that same shape.
            given = variable->ValueAddress();
        }
        // A string given for an int parameter ends here. The message counts arguments from 1,
        // while index starts at 0.
        if (!Convert(given, literal.shape, value, shape))
            throw std::invalid_argument(Format("argument {0} of {1} cannot be a {2}", index + 1, targetMethod, literals.typeFullname));
    }

    void TakeResult(const void* value, const Shape& shape) override {
        Ref<Variable> variable = saveReturnValue ? FindVariable(returnValueVariableKey, returnValueType) : nullptr;
        if (variable) Convert(value, shape, variable->ValueAddress(), variable->ValueShape());
    }

    // The routine is only kept here, as callMode is applied in OnEnter after the call has
    // returned.
    void TakeRoutine(Host&, Async<> work) override { routine = std::move(work); }

    std::string GetSummary() const override {
        if (!targetObject) return "Error: No target object specified";
        return description.empty() ? targetObject->GetName() + "." + targetComponentAssemblyName + "." + targetMethod : description;
    }
};

DESCRIBE(InvokeMethod, Command, FIELD(description), FIELD(targetObject), FIELD(targetComponentAssemblyName), FIELD(targetComponentFullname),
         FIELD(targetComponentText), FIELD(targetMethod), FIELD(targetMethodText), FIELD(methodParameters), FIELD(saveReturnValue),
         FIELD(returnValueVariableKey), FIELD(returnValueType), FIELD(showInherited), FIELD(callMode));

} // namespace

} // namespace game::Narvo
