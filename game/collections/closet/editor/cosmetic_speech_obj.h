// The speech bubble of a member's page, with a field for the speaker's name and one for the words.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/cosmetic_records.h"

namespace engine {
class Button;
class InputField;
} // namespace engine

namespace game {

class CosmeticSpeechObj : public Component {
    COMPONENT(CosmeticSpeechObj)
  public:
    // These count UTF-16 units.
    static constexpr int NAME_MAX_CHAR = 20, STORY_MAX_CHAR = 100, STORY_WORD_WARP = 25;
    // Short words need one line more than the full lines of the longest story. The bubble has no room for others.
    static constexpr int STORY_MAX_LINES = STORY_MAX_CHAR / STORY_WORD_WARP + 1;

    // Returns the story cut to its greatest length, with its line breaks set anew between words.
    static std::string WrapStory(std::string story);

    void SetData(const std::string& name, const std::string& story);
    // Returns the bubble as it stands. Its type is the number at the end of the object's name, or -1.
    CosmeticSpeechData Read() const;
    // Enables each entry's plus button if it is shown, and otherwise its field. With false, it disables all four.
    void ActiveEnableButton(bool isEnabled);
    void ShowDeleteButton(bool isShown);
    // These two return the typed character, or 0 to refuse it.
    char16_t OnValidateInput_Name(const std::u16string& text, int place, char16_t added);
    char16_t OnValidateInput(const std::u16string& text, int place, char16_t added);

  private:
    // An input field with the plus button that lies over it while it is empty.
    struct Entry {
        Ref<InputField> field;
        Ref<Button> plus;
    };

    void OnWake() override;

    Entry NameEntry() const { return {Input_Name, Btn_NamePlus}; }

    Entry StoryEntry() const { return {Input_Story, Btn_StoryPlus}; }

    void BindEntry(Entry entry);
    void StartEditing(Entry entry);
    void OnPlusTapped(Entry entry);
    void ShowPlusIfBlank(Ref<Button> plus, const std::string& text);
    void OnNameEnded(std::string name);
    void OnStoryEnded(std::string story);
    void OnDeleteTapped();

    Ref<InputField> Input_Name, Input_Story;
    Ref<Button> Btn_NamePlus, Btn_StoryPlus, Btn_Del;
};

} // namespace game
