// The text box of somebody's speech, with a next button. In an event stage and in the second season it also lists the cards that earn a
// bonus.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"

namespace engine {
class Button;
class ScrollView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class DialogueTextControl : public Component {
    COMPONENT(DialogueTextControl)
  public:
    static constexpr int MAX_TAG_COUNT = 3;

    // Shows a text that is already in the player's language. More than three lines scroll.
    void SetText(const std::string& text);
    void NextButtonActive(bool active);
    Ref<Object> GetButtonObject() const;
    void SetRequiredCondition();
    // Returns the name of an ability (1 to 4) or of all four (5), or else an empty text.
    static std::string SetCardSlotCondition3(int number);
    // Types `dialogueText` letter by letter, until it ends or the box is full.
    void StartProgress();
    void Release();

    // Runs when the next button has hidden the box.
    Callback CloseFunction;
    std::string dialogueText;
    float Speed = 20; // characters a second
    bool bPlay = false, bEnd = false;

  private:
    struct Condition {
        std::string title, line; // in the player's language
        std::vector<long> cards;
        float percent = 0;
    };

    static std::vector<Condition> EventConditions();
    static std::vector<Condition> SecondSeasonConditions();

    void OnWake() override;
    void OnNext();
    void ShowCondition(int row);
    void SetButton(Ref<Button> button, int row);
    void ShowCardsOf(int row);
    Async<> AdjustTextScroll();
    Async<> TextProgress();

    Ref<ScrollView> TextScroll;
    Ref<Text> TextField, m_TitleDesc;
    Ref<Button> NextButton;
    Ref<Object> objBonus;
    std::vector<Ref<Text>> TitleList, RequiredConditionList;
    std::vector<Ref<Button>> ButtonHashTagList;
    std::vector<Condition> conditions;
    Routine typing;
};

} // namespace game
