#pragma once
#include "game/scenario/narvo/core/variable.h"
#include <map>

namespace game::Narvo {

class Flowchart;

// Holds the values that all flowcharts of the running story share.
class GlobalVariables : public Component {
    COMPONENT(GlobalVariables)
  public:
    // Returns null for an unknown key.
    Ref<Variable> GetVariable(const std::string& key) const;
    // Returns the variable of that key and of the model's class. A new one starts with the default, a value of the model's shape.
    Ref<Variable> GetOrAddVariable(const std::string& key, const void* defaultValue, const Variable& model);

  private:
    void OnWake() override;

    Ref<Flowchart> holder;
    std::map<std::string, Ref<Variable>> variables;
};

} // namespace game::Narvo
