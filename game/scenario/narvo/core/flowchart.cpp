/*
 * Runs a story's blocks and keeps its variables, both found by name on the flowchart's own object.
 * Enabling adds the flowchart to a shared list, repairs its ids, components and version, and
 * registers it as a handler of text markers; disabling undoes the two registrations. Requests to
 * run a block by name end in one overload of ExecuteBlock, which makes the checks and starts the
 * block. Typed getters and setters all go through FindVariable. Text is filled in from the private
 * variables first and then by the registered handlers, where each flowchart offers its public
 * ones.
 */
#include "game/scenario/narvo/core/flowchart.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/event_handler.h"
#include "game/scenario/narvo/core/event_system.h"
#include "game/scenario/narvo/script/lua_environment.h"
#include <unordered_set>

namespace game::Narvo {

// The field list names the members that are described, and hiddenInInspector is left out because
// UpdateHideFlags refills it. Scripts see GetAnyVariable as "GetVariable", since a template has no
// single address to describe. OVERLOAD picks the ExecuteBlock that takes a name.
DESCRIBE(Flowchart, Component, FIELD(version), FIELD(scrollPos), FIELD(variablesScrollPos), FIELD(variablesExpanded),
         FIELD(blockViewHeight), FIELD(zoom), FIELD(scrollViewRect), FIELD(selectedBlocks), FIELD(selectedCommands),
         FIELD(variables, Nested), FIELD(description), FIELD(stepPause), FIELD(colorCommands), FIELD(hideComponents), FIELD(saveSelection),
         FIELD(localizationId), FIELD(showLineNumbers), FIELD(hideCommands), FIELD(luaEnvironment), FIELD(luaBindingName),
         FIELD(CenterPosition),
         // For scripts.
         METHOD(IsActive), METHOD(GetName), METHOD(FindBlock), METHOD(HasBlock), METHOD(ExecuteIfHasBlock),
         OVERLOAD(ExecuteBlock, void(const std::string&)), METHOD(StopBlock), METHOD(StopAllBlocks), METHOD(HasExecutingBlocks),
         METHOD(GetExecutingBlocks), METHOD(SendNarvoMessage), METHOD(Reset), MethodNamed<&Flowchart::GetAnyVariable>("GetVariable"),
         METHOD(HasVariable), METHOD(GetVariableNames), METHOD(GetPublicVariables), METHOD(GetBooleanVariable), METHOD(GetIntegerVariable),
         METHOD(GetFloatVariable), METHOD(GetStringVariable), METHOD(GetGameObjectVariable), METHOD(GetTransformVariable),
         METHOD(SetBooleanVariable), METHOD(SetIntegerVariable), METHOD(SetFloatVariable), METHOD(SetStringVariable),
         METHOD(SetGameObjectVariable), METHOD(SetTransformVariable), METHOD(SubstituteVariables));

namespace {

struct Enabled : Singleton<Enabled, Forgets::Nothing> {
    // In the order of enabling; a flowchart that is disabled and enabled again moves to the end.
    std::vector<Ref<Flowchart>> cachedFlowcharts;
};

} // namespace

// The empty parentheses value-initialise the result, so a missing number reads as 0 and a missing
// boolean as false.
template <class V> static typename V::ValueType ValueOf(Ref<V> variable) {
    return variable ? variable->GetValue() : typename V::ValueType();
}

template <class V> static void Assign(Ref<V> variable, const typename V::ValueType& value) {
    if (variable) variable->SetValue(value);
}

const std::vector<Ref<Flowchart>>& Flowchart::CachedFlowcharts() { return Enabled::Instance().cachedFlowcharts; }

// The clean-up comes before the version update, so components that no block or list owns are
// detached and not updated. The handler is registered last, when the variable list has no null
// entries left.
void Flowchart::OnEnable() {
    Enabled::Instance().cachedFlowcharts.push_back(this);
    CheckItemIds();
    CleanupComponents();
    UpdateVersion();
    StringSubstituter::RegisterHandler(this);
}

void Flowchart::OnStart() { EventSystem::CheckEventSystem(); }

void Flowchart::OnDisable() {
    std::erase(Enabled::Instance().cachedFlowcharts, Ref(this));
    StringSubstituter::UnregisterHandler(this);
}

void Flowchart::CheckItemIds() {
    // With -1 counted as taken from the start, an item that carries it gets a real id.
    std::unordered_set<int> taken{-1};
    // Read before any id is changed: it lies above every id in use, so a new id cannot clash with
    // one met later. Blocks 0 and 1 with commands 1 and -1 give next = 2, and the commands become
    // 2 and 3.
    int next = NextItemId();
    auto check = [&](int& itemId) {
        if (taken.contains(itemId)) itemId = next++;
        taken.insert(itemId);
    };
    // Blocks go first, so when a block and a command share an id, the command is the one
    // renumbered.
    for (Ref<Block> block : GetObject().All<Block>()) check(block->itemId);
    for (Ref<Command> command : GetObject().All<Command>()) check(command->itemId);
}

// Collects what the variable list and the blocks refer to, then detaches each command, variable
// and event handler that is not among it. A new kind of owner must add its components to the set,
// or they are lost at the next enabling.
void Flowchart::CleanupComponents() {
    std::erase(variables, Ref<Variable>());
    std::unordered_set<const Component*> used;
    for (Ref<Variable> variable : variables) used.insert(variable.Get());
    for (Ref<Block> block : GetObject().All<Block>()) {
        // A block without a handler adds null here, which matches no component.
        used.insert(block->eventHandler.Get());
        for (Ref<Command> command : block->commandList) used.insert(command.Get());
    }
    for (Ref<Component> component : GetObject().All()) {
        const TypeInfo& type = component->GetType();
        // Blocks and components of other kinds are never detached, as they need no owner.
        bool needsOwner = type.Is(Command::Type()) || type.Is(Variable::Type()) || type.Is(EventHandler::Type());
        if (needsOwner && !used.contains(component.Get())) component->Detach();
    }
}

void Flowchart::UpdateVersion() {
    if (version == NarvoConstants::CurrentVersion) return;
    for (Ref<Component> component : GetObject().All())
        if (auto* updateable = dynamic_cast<IUpdateable*>(component.Get()))
            updateable->UpdateToVersion(version, NarvoConstants::CurrentVersion);
    // Set after the loop, because each component must be told the old version.
    version = NarvoConstants::CurrentVersion;
}

// The name must match in case, and the first of several blocks with the same name wins.
Ref<Block> Flowchart::FindBlock(const std::string& blockName) const {
    for (Ref<Block> block : GetObject().All<Block>())
        if (block->blockName == blockName) return block;
    return nullptr;
}

bool Flowchart::ExecuteIfHasBlock(const std::string& blockName) {
    if (!HasBlock(blockName)) return false;
    ExecuteBlock(blockName);
    return true;
}

// An unknown name gives a null block, which the other overload refuses; its answer is dropped
// here.
void Flowchart::ExecuteBlock(const std::string& blockName) { ExecuteBlock(FindBlock(blockName)); }

bool Flowchart::ExecuteBlock(Ref<Block> block, int commandIndex, std::function<void()> onComplete) {
    // The block must stand on this very object. An executing block is refused, not restarted, and
    // a refusal drops onComplete uncalled.
    if (!IsActive() || !block || block->ObjectRef() != ObjectRef() || block->IsExecuting()) return false;
    RunWhileShown(block->Execute(commandIndex, std::move(onComplete)));
    return true;
}

void Flowchart::StopBlock(const std::string& blockName) {
    Ref<Block> block = FindBlock(blockName);
    if (block && block->IsExecuting()) block->Stop();
}

void Flowchart::StopAllBlocks() {
    // The loop runs over a separate list, so blocks that stop executing meanwhile do not disturb
    // it.
    for (Ref<Block> block : GetExecutingBlocks()) block->Stop();
}

std::vector<Ref<Block>> Flowchart::GetExecutingBlocks() const {
    std::vector<Ref<Block>> blocks = GetObject().All<Block>();
    std::erase_if(blocks, [](Ref<Block> block) { return !block->IsExecuting(); });
    return blocks;
}

// Reaches only the receivers on this object, while BroadcastNarvoMessage asks the whole stage for
// them.
void Flowchart::SendNarvoMessage(const std::string& message) {
    for (Ref<MessageReceived> handler : GetObject().All<MessageReceived>()) handler->OnSendNarvoMessage(message);
}

void Flowchart::BroadcastNarvoMessage(const std::string& message) {
    for (Ref<MessageReceived> handler : engine::Stage::FindAll<MessageReceived>()) handler->OnSendNarvoMessage(message);
}

void Flowchart::Reset(bool resetCommands, bool resetVariables) {
    if (resetCommands)
        for (Ref<Command> command : GetObject().All<Command>()) command->OnReset();
    if (resetVariables)
        for (Ref<Variable> variable : variables) variable->OnReset();
}

// The class is part of the search, so a string variable with the right key is passed over when an
// integer is wanted. The static_cast in GetVariable relies on this test. Asked for Variable
// itself, it accepts every kind.
Variable* Flowchart::FindVariable(const std::string& key, const TypeInfo& type) const {
    for (Ref<Variable> variable : variables)
        if (variable && variable->key == key && variable->GetType().Is(type)) return variable.Get();
    return nullptr;
}

std::vector<std::string> Flowchart::GetVariableNames() const {
    std::vector<std::string> names;
    // A null entry becomes an empty name, so that each index still matches the one in variables.
    for (Ref<Variable> variable : variables) names.push_back(variable ? variable->key : "");
    return names;
}

std::vector<Ref<Variable>> Flowchart::GetPublicVariables() const {
    // Works on a copy, so the filter leaves the flowchart's own list alone.
    std::vector<Ref<Variable>> found = variables;
    std::erase_if(found, [](Ref<Variable> variable) { return !variable || variable->scope != VariableScope::Public; });
    return found;
}

bool Flowchart::GetBooleanVariable(const std::string& key) const { return ValueOf(GetVariable<BooleanVariable>(key)); }

int Flowchart::GetIntegerVariable(const std::string& key) const { return ValueOf(GetVariable<IntegerVariable>(key)); }

float Flowchart::GetFloatVariable(const std::string& key) const { return ValueOf(GetVariable<FloatVariable>(key)); }

std::string Flowchart::GetStringVariable(const std::string& key) const { return ValueOf(GetVariable<StringVariable>(key)); }

Ref<Object> Flowchart::GetGameObjectVariable(const std::string& key) const { return ValueOf(GetVariable<GameObjectVariable>(key)); }

Ref<Object> Flowchart::GetTransformVariable(const std::string& key) const { return ValueOf(GetVariable<TransformVariable>(key)); }

void Flowchart::SetBooleanVariable(const std::string& key, bool value) { Assign(GetVariable<BooleanVariable>(key), value); }

void Flowchart::SetIntegerVariable(const std::string& key, int value) { Assign(GetVariable<IntegerVariable>(key), value); }

void Flowchart::SetFloatVariable(const std::string& key, float value) { Assign(GetVariable<FloatVariable>(key), value); }

void Flowchart::SetStringVariable(const std::string& key, const std::string& value) { Assign(GetVariable<StringVariable>(key), value); }

void Flowchart::SetGameObjectVariable(const std::string& key, Ref<Object> value) { Assign(GetVariable<GameObjectVariable>(key), value); }

void Flowchart::SetTransformVariable(const std::string& key, Ref<Object> value) { Assign(GetVariable<TransformVariable>(key), value); }

bool Flowchart::ReplaceMarkersOf(VariableScope scope, std::string& buffer) const {
    return StringSubstituter::ReplaceMarkers(buffer, [&](const std::string& name) -> std::optional<std::string> {
        for (Ref<Variable> variable : variables)
            if (variable && variable->scope == scope && variable->key == name) return variable->ToString();
        // Tells the substituter that no variable of this scope has the name, which leaves the
        // marker to a later handler.
        return std::nullopt;
    });
}

// Private variables come first, so they hide public ones of the same name: with a private "hero"
// of Ann and a public one of Bob, the text says Ann. The work is done on a copy, and the argument
// stays as it was.
std::string Flowchart::SubstituteVariables(const std::string& text) const {
    std::string buffer = text;
    ReplaceMarkersOf(VariableScope::Private, buffer);
    stringSubstituer.SubstituteStrings(buffer);
    return buffer;
}

// Other flowcharts reach this through the registered handlers, so it offers only public variables;
// private ones stay within SubstituteVariables.
bool Flowchart::SubstituteStrings(std::string& buffer) { return ReplaceMarkersOf(VariableScope::Public, buffer); }

} // namespace game::Narvo
