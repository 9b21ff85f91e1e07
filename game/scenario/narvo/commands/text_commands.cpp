/*
 * Lets story commands read, replace and translate the text that an object shows. The two commands
 * share a base that holds the target object, and both reach its text through the free functions,
 * which try a Text first and an InputField second. Setting substitutes into a copy of the stored
 * text when the command runs, while the localization methods change the stored text or its key.
 */
#include "game/scenario/narvo/commands/text_commands.h"
#include "engine/text/utf.h"
#include "engine/ui/input_field.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/csv_support.h"
#include "game/scenario/narvo/core/localizable.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/scenario_string_manager.h"

namespace game::Narvo {

// An empty optional means that there is nothing to read, which differs from a label whose text is
// empty.
std::optional<std::string> ReadTextOf(const Object& object) {
    if (Ref<Text> label = object.Get<Text>()) return label->GetText();
    if (Ref<InputField> field = object.Get<InputField>()) return field->GetText();
    return std::nullopt;
}

void WriteTextTo(const Object& object, const std::string& text) {
    if (Ref<Text> label = object.Get<Text>()) label->SetText(text);
    else if (Ref<InputField> field = object.Get<InputField>()) field->SetText(text);
}

// The text goes through CSV escaping and back, then is trimmed, so that it is looked up in the
// form it would have after being stored in a table cell.
std::string StringKeyOf(const std::string& text, int itemId) {
    std::string cell = CSVSupport::Unescape(CSVSupport::Escape(text));
    return CScenarioStringManager::GetKeyByString(std::string(Trimmed(cell)), itemId);
}

namespace {

class TextObjectCommand : public Command {
    COMPONENT(TextObjectCommand)
  protected:
    static constexpr const char* NoTextObject = "Error: No text object selected";
    Ref<Object> targetTextObject;

  private:
    Ref<Text> _textObjectObsolete;

    void OnEnable() override {
        // Moves the reference from the old field to the new one. The exchange empties the old
        // field, so a later enable does not overwrite a target chosen since.
        if (_textObjectObsolete) targetTextObject = &std::exchange(_textObjectObsolete, nullptr)->GetObject();
    }
};

DESCRIBE(TextObjectCommand, Command, FIELD(targetTextObject), FIELD(_textObjectObsolete));

class SetText : public TextObjectCommand, public ILocalizable {
    COMPONENT(SetText)
    std::string stringKey, description;
    StringDataMulti text;

    Step OnEnter() override {
        // Substitution works on a copy. The stored text keeps its placeholders, and running the
        // command again picks up the values of that moment.
        std::string shown = Substitute(text);
        if (targetTextObject) WriteTextTo(*targetTextObject, shown);
        return Continue();
    }

    std::string GetStandardText() const override { return text; }

    std::string GetDescription() const override { return description; }

    std::string GetStringId() const override { return Format("SETTEXT.{0}.{1}", GetFlowchartLocalizationId(), itemId); }

    void SetStandardText() override {
        // Without a key the text written in the story stays as it is.
        if (!stringKey.empty()) SetStringText();
    }

    void SetStringText() override { text.SetValue(CScenarioStringManager::GetString(stringKey)); }

    void SetTextAsKey() override { stringKey = StringKeyOf(text, itemId); }

    std::string GetSummary() const override { return targetTextObject ? targetTextObject->GetName() + " : " + text.Value() : NoTextObject; }
};

DESCRIBE(SetText, TextObjectCommand, FIELD(stringKey), FIELD(text), FIELD(description));

class GetText : public TextObjectCommand {
    COMPONENT(GetText)
    Ref<StringVariable> stringVariable;

    Step OnEnter() override {
        std::optional<std::string> text = targetTextObject ? ReadTextOf(*targetTextObject) : std::nullopt;
        // An empty text is still stored. The variable keeps its old value if there is no target,
        // or if the target has neither a label nor an input field.
        if (text && stringVariable) stringVariable->SetValue(*text);
        return Continue();
    }

    std::string GetSummary() const override {
        if (!targetTextObject) return NoTextObject;
        return stringVariable ? targetTextObject->GetName() + " : " + stringVariable->key : "Error: No variable selected";
    }

    bool HasReference(const Variable& other) const override { return stringVariable.Get() == &other; }
};

DESCRIBE(GetText, TextObjectCommand, FIELD(stringVariable));

} // namespace

} // namespace game::Narvo
