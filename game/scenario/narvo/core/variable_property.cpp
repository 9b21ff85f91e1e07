/*
 * Works out which classes of variables a command's field can take and which operators suit each
 * class. The lookup goes through the type descriptions: it finds the field, opens a value holder
 * if there is one, and then narrows the classes by the type of the reference or by the command's
 * own filter. The operator table draws on the same list of variable kinds, so each class in that
 * list has an entry.
 */
#include "game/scenario/narvo/core/variable_property.h"

namespace game::Narvo {

static VariableClasses AllVariableClasses() {
#define CLASS_OF_KIND(Class, ...) &Class::Type(),
    return {NARVO_VARIABLE_KINDS(CLASS_OF_KIND)};
#undef CLASS_OF_KIND
}

static bool RefersToVariable(const Member& field) { return field.shape.kind == Kind::Widget && field.shape.type().Is(Variable::Type()); }

std::optional<VariablePropertyAttribute> VariablePropertyAttribute::Of(const Component& command, std::string_view fieldName) {
    const Member* field = command.GetType().FindMember(fieldName);
    if (!field || field->call) return std::nullopt;
    bool isHolder = field->shape.kind == Kind::Record;
    // A holder is judged by its first member alone, so the variable reference has to stay first in
    // such a record.
    const Member& reference = isHolder ? field->shape.type().members[0] : *field;
    if (!reference.name || !RefersToVariable(reference)) return std::nullopt;

    VariablePropertyAttribute attribute{isHolder ? "<Value>" : "<None>", {&reference.shape.type()}};
    // A field of a derived class accepts just that class. The command's filter counts only for the
    // base class, where the type itself says nothing.
    if (&reference.shape.type() != &Variable::Type()) return attribute;
    auto* filter = dynamic_cast<const IVariableFilter*>(&command);
    attribute.VariableTypes = filter ? filter->AcceptedVariableTypes() : AllVariableClasses();
    return attribute;
}

const std::map<const TypeInfo*, std::vector<SetOperator>>& operatorsByVariableType() {
    static const auto table = [] {
        using enum SetOperator;
        std::map<const TypeInfo*, std::vector<SetOperator>> operators{
            {&BooleanVariable::Type(), {Assign, Negate}},
            {&IntegerVariable::Type(), {Assign, Add, Subtract, Multiply, Divide}},
            {&FloatVariable::Type(), {Assign, Add, Subtract, Multiply, Divide}},
            {&ColorVariable::Type(), {Assign, Add, Subtract, Multiply}},
            {&Vector2Variable::Type(), {Assign, Add, Subtract}},
            {&Vector3Variable::Type(), {Assign, Add, Subtract}},
        };
        // Existing entries are left as they are, so Assign alone goes to the classes not listed
        // above.
        for (const TypeInfo* type : AllVariableClasses()) operators.try_emplace(type, std::vector{Assign});
        return operators;
    }();
    return table;
}

} // namespace game::Narvo
