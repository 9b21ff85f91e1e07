// The two drop-downs of the card selection: one sorts by a part, forwards or in reverse, and the other keeps a single grade.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class AnotherTwoCardSortMenu : public Component {
    COMPONENT(AnotherTwoCardSortMenu)
  public:
    static constexpr int AllParts = -1, AllGrades = 0;

    // Returns to all parts and all grades, and closes both drop-downs.
    void Reset();

    // Runs when the player has chosen an entry.
    Callback Changed;
    int SortPart = AllParts; // from 0 to 3
    bool IsReverse = false;
    int SortCardGrade = AllGrades;

  private:
    void OnWake() override;
    void OnDropButton(Ref<Button> button);
    void OnBackdrop();
    void OnPartEntry(int entry);
    void OnGradeEntry(int entry);
    void FinishChoice();
    void CloseDropDowns();
    void SetDropTabOpen(Ref<Button> button, bool open);
    Object& PanelOf(Ref<Button> button) const;
    void SetParaIcon();
    void SetStarIcon();

    Ref<Button> ButtonParaTab, ButtonStarTab, ButtonDropBoxBG;
    // The first four sort by a part, and the next four do so in reverse. Each entry has a child "Check".
    std::vector<Ref<Button>> ButtonParaTabList;
    std::vector<Ref<Button>> ButtonStarTabList;
    std::vector<Ref<Object>> objParaIconList;
    Ref<Object> objParaArrowIcon;
    Ref<Text> TextStarGrade;
};

} // namespace game
