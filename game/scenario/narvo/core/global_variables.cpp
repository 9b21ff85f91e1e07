/*
 * Creates the story's shared variables as components of one separate object and finds them through
 * a map by key. Each new one also joins the list of that object's flowchart, so OnWake must have
 * created the holder before the first GetOrAddVariable.
 */
#include "game/scenario/narvo/core/global_variables.h"
#include "game/scenario/narvo/core/flowchart.h"

namespace game::Narvo {

DESCRIBE(GlobalVariables, Component);

void GlobalVariables::OnWake() { holder = Object::Create("GlobalVariables", ObjectRef())->Add<Flowchart>(); }

Ref<Variable> GlobalVariables::GetVariable(const std::string& key) const {
    auto found = variables.find(key);
    return found == variables.end() ? nullptr : found->second;
}

Ref<Variable> GlobalVariables::GetOrAddVariable(const std::string& key, const void* defaultValue, const Variable& model) {
    Ref<Variable>& variable = variables[key];
    // The class must match, because VariableBase casts the result to its own class without a
    // check.
    if (variable && &variable->GetType() == &model.GetType()) return variable;
    variable = model.AddAnotherTo(holder->GetObject());
    model.ValueShape().copy(variable->ValueAddress(), defaultValue);
    variable->key = key;
    variable->scope = VariableScope::Public;
    holder->variables.push_back(variable);
    return variable;
}

} // namespace game::Narvo
