// Tells an authoring tool which variables and operators it may offer for a command.
#pragma once
#include "game/scenario/narvo/core/variable.h"
#include <map>
#include <optional>

namespace game::Narvo {

using VariableClasses = std::vector<const TypeInfo*>;

// Describes a field that refers to a variable, directly or through a value holder.
struct VariablePropertyAttribute {
    // Returns the description of a command's field, or nothing if the field takes no variable.
    static std::optional<VariablePropertyAttribute> Of(const Component& command, std::string_view fieldName);

    // What a tool shows while no variable is chosen.
    std::string defaultText;
    VariableClasses VariableTypes;
};

// A command whose field of the base class Variable works with only some classes of variables.
class IVariableFilter {
  public:
    virtual VariableClasses AcceptedVariableTypes() const = 0;

  protected:
    ~IVariableFilter() = default;
};

// Returns, for each class of variables, the operators with which SetVariable changes it.
const std::map<const TypeInfo*, std::vector<SetOperator>>& operatorsByVariableType();

} // namespace game::Narvo
