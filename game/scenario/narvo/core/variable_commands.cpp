// Commands that set, draw, save and load variables.
#include "engine/core/random.h"
#include "engine/data/preferences.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/operands.h"
#include "game/scenario/narvo/core/variable_property.h"

namespace game::Narvo {

namespace {

// Applies an operator to a variable of any kind, with the operand taken from the inherited holder
// of the same kind. Without a variable the command does nothing and the block goes on.
class SetVariable : public Command, public Operands {
    COMPONENT(SetVariable)
    Ref<Variable> variable;
    SetOperator setOperator = SetOperator::Assign;

    Step OnEnter() override {
        if (!variable) return Continue();
        // The visitor is compiled for every kind, so the choice must be an if constexpr: only a
        // string operand can go through Substitute, which happens before the operator is applied.
        WithOperandOf(*variable, [this]<class V>(V& typed, const ValueHolder<V>& operand) {
            if constexpr (std::is_same_v<V, StringVariable>) typed.Apply(setOperator, Substitute(operand));
            else typed.Apply(setOperator, operand.Value());
        });
        return Continue();
    }

    std::string GetSummary() const override {
        // The signs follow the order of SetOperator, so Multiply, with the value 4, shows as "*=".
        // A new operator needs its sign at the same position; a value beyond the table shows none.
        constexpr const char* Signs[] = {"=", "=!", "+=", "-=", "*=", "/="};
        if (!variable) return "Error: Variable not selected";
        const char* sign = size_t(setOperator) < std::size(Signs) ? Signs[size_t(setOperator)] : "";
        return Format("{0} {1} {2}", variable->key, sign, DescribeOperandOf(*variable));
    }

    bool HasReference(const Variable& other) const override { return variable.Get() == &other; }
};

DESCRIBE(SetVariable, Command, FIELD(variable), FIELD(setOperator), NARVO_OPERAND_FIELDS);

// Sets a variable to the result of Draw, a function fixed at compile time. The holders convert to
// plain values at the call, so either bound can come from a variable and is read anew each time
// the command runs.
template <class V, auto Draw> class RandomValue : public Command {
  protected:
    Ref<V> variable;
    ValueHolder<V> minValue, maxValue;

    Step OnEnter() override {
        if (variable) variable->SetValue(Draw(minValue, maxValue));
        return Continue();
    }

    std::string GetSummary() const override { return variable ? variable->key : "Error: Variable not selected"; }

    bool HasReference(const Variable& other) const override { return variable.Get() == &other; }
};

// It never draws maxValue itself.
class RandomInteger : public RandomValue<IntegerVariable, &engine::RandomInt> {
    COMPONENT(RandomInteger)
};

class RandomFloat : public RandomValue<FloatVariable, &engine::RandomFloat> {
    COMPONENT(RandomFloat)
};

// The fields are listed for both commands because their common template has no description of its
// own.
DESCRIBE(RandomInteger, Command, FIELD(variable), FIELD(minValue), FIELD(maxValue));
DESCRIBE(RandomFloat, Command, FIELD(variable), FIELD(minValue), FIELD(maxValue));

// The profile name that goes in front of every stored key. It is shared by all flowcharts and
// stays in force until another SetSaveProfile runs.
struct SaveProfile : Singleton<SaveProfile, Forgets::Nothing> {
    std::string saveProfile;
};

class SetSaveProfile : public Command {
    COMPONENT(SetSaveProfile)
    std::string saveProfileName;

    Step OnEnter() override {
        SaveProfile::Instance().saveProfile = saveProfileName;
        return Continue();
    }

    std::string GetSummary() const override { return saveProfileName; }
};

DESCRIBE(SetSaveProfile, Command, FIELD(saveProfileName));

// The base of the commands that work on one stored preference.
class StoredValueCommand : public Command {
    COMPONENT(StoredValueCommand)
  protected:
    // Receives the full key, with profile and substitutions applied. It is not called while key is
    // empty.
    virtual void Work(const std::string& storedKey) = 0;

    virtual std::string Describe() const { return key; }

    std::string key;

  private:
    Step OnEnter() override {
        // With the profile "slot1" and the key "gold" the stored key is "slot1_gold". The profile
        // is read when the command runs, so a value is found again only under the profile that was
        // set when it was saved.
        if (!key.empty()) Work(SaveProfile::Instance().saveProfile + "_" + Substitute(key));
        return Continue();
    }

    std::string GetSummary() const override { return key.empty() ? "Error: No stored value key selected" : Describe(); }
};

DESCRIBE(StoredValueCommand, Command, FIELD(key));

constexpr const char* NoVariable = "Error: No variable selected";

// The base of the commands that move a variable's value to or from a stored preference.
class StoredVariableCommand : public StoredValueCommand, public IVariableFilter {
  protected:
    bool HasReference(const Variable& other) const override { return variable.Get() == &other; }

    // These are the classes that both SaveVariable and LoadVariable handle. A new one needs a
    // branch in each of their Work methods too.
    VariableClasses AcceptedVariableTypes() const override {
        return {&BooleanVariable::Type(), &IntegerVariable::Type(), &FloatVariable::Type(), &StringVariable::Type()};
    }

    Ref<Variable> variable;
};

class SaveVariable : public StoredVariableCommand {
    COMPONENT(SaveVariable)

    void Work(const std::string& storedKey) override {
        Json value;
        // At most one of these casts succeeds, and none does for a null variable. A bool is stored
        // as the number 1 or 0.
        if (auto* flag = dynamic_cast<BooleanVariable*>(variable.Get())) value = flag->GetValue() ? 1 : 0;
        if (auto* integer = dynamic_cast<IntegerVariable*>(variable.Get())) value = integer->GetValue();
        if (auto* real = dynamic_cast<FloatVariable*>(variable.Get())) value = double(real->GetValue());
        if (auto* text = dynamic_cast<StringVariable*>(variable.Get())) value = text->GetValue();
        if (value && !Preferences::TrySet(storedKey, value)) Log(LogLevel::Warning, "there is no room to store '" + storedKey + "'");
    }

    std::string Describe() const override { return variable ? variable->key + " into '" + key + "'" : NoVariable; }
};

class LoadVariable : public StoredVariableCommand {
    COMPONENT(LoadVariable)

    void Work(const std::string& storedKey) override {
        // This mirrors SaveVariable: only a stored 1 means true. Each class reads with the getter
        // of its own type, so a key should be loaded into the same kind of variable that saved it.
        if (auto* flag = dynamic_cast<BooleanVariable*>(variable.Get())) flag->SetValue(Preferences::Int(storedKey) == 1);
        if (auto* integer = dynamic_cast<IntegerVariable*>(variable.Get())) integer->SetValue(Preferences::Int(storedKey));
        if (auto* real = dynamic_cast<FloatVariable*>(variable.Get())) real->SetValue(Preferences::Float(storedKey));
        if (auto* text = dynamic_cast<StringVariable*>(variable.Get())) text->SetValue(Preferences::Text(storedKey));
    }

    std::string Describe() const override { return variable ? "'" + key + "' into " + variable->key : NoVariable; }
};

// Builds its key as the other two do, so it removes what SaveVariable stored under the current
// profile. It needs no variable.
class DeleteSaveKey : public StoredValueCommand {
    COMPONENT(DeleteSaveKey)

    void Work(const std::string& storedKey) override { Preferences::Delete(storedKey); }
};

// StoredVariableCommand has no description, so both commands name StoredValueCommand as their
// base, which brings in key, and list variable themselves.
DESCRIBE(SaveVariable, StoredValueCommand, FIELD(variable));
DESCRIBE(LoadVariable, StoredValueCommand, FIELD(variable));
DESCRIBE(DeleteSaveKey, StoredValueCommand);

} // namespace

} // namespace game::Narvo
