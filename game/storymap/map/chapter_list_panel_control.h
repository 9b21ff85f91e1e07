// The head of the story map: the chapter in play with its stars, and a fold-out list of the story's chapters.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"

namespace engine {
class Button;
class Image;
class RichText;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class ChapterListItemControl;
class MapTotalScoreControl;
class SelectItemControl;
class SimpleScrollScript;
struct ChapterData;

class ChapterListPanelControl : public Component {
    COMPONENT(ChapterListPanelControl)
  public:
    using Chapter = std::shared_ptr<const ChapterData>;

    // Draws the panel for the chapter in play, with the list folded away.
    void Init();
    void InitLoadedChapter();
    void InitChapterListPanel();
    // Marks the row of this chapter as the selected one.
    void FocusChapter(long chapterIndex);
    // Loads a chapter and redraws for it. When the chapter is closed or the server refuses, the panel stays as it is.
    Async<> OnSelectChapter(Chapter chapter);
    void SetChapterTitle(const ChapterData& chapter);
    void ShowChapterList(bool show);

    // Asks for the map of the chapter with this index.
    Event<long> MapSelectFunc;

  private:
    void OnStart() override;
    void AddRow(Chapter chapter);
    void FitListToScreen();
    void OnRowTapped(Ref<ChapterListItemControl> row);
    void ToggleList();
    void CloseList();
    Async<> StepTo(Chapter neighbour, Ref<Button> button);
    Async<> OpenPendingMission();
    void HideChapterButtons();
    void ShowSeasonSelection();
    void ShowDescription();
    void ShowRewards();

    Ref<Button> ChapterRewardPopupButton, ShowButton, IntiMacyButton, ChapterInfoButton, MemberChangeButton;
    // The map panel shows these two at the ends of its wheel.
    Ref<Button> NextChapterButton, PrevChapterButton;
    Ref<SimpleScrollScript> ScrollScript;
    Ref<Object> BlurObject;
    Ref<Text> ChapterTitleText, ChapterNumberText, ChapterTitle;
    Ref<Image> ChapterImage, RewardIcon;
    Ref<MapTotalScoreControl> TotalScorePanel;
    Ref<RichText> CurrentScore, TotalScore;
    std::vector<Ref<ChapterListItemControl>> ChapterListItemList;
};

} // namespace game
