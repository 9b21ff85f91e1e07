// The widgets of a map's head and the workings of its fold-out chapter list, for both seasons.
#pragma once
#include "engine/core/component.h"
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
class SimpleScrollScript;

class ChapterHeaderBase : public Component {
    COMPONENT(ChapterHeaderBase)
  public:
    // Marks the row of this chapter as the selected one.
    void FocusChapter(long chapterIndex);
    void ShowChapterList(bool show);

    // Asks for the map of the chapter with this index.
    Event<long> MapSelectFunc;

  protected:
    // Hides the list, and binds the buttons that fold it and that open the friendship list.
    void OnStart() override;
    void ClearRows();
    // Appends a row, which the caller fills.
    Ref<ChapterListItemControl> NewRow();
    void FitListToScreen();
    void ToggleList();
    void CloseList();
    void HideChapterButtons();

    Ref<Button> ChapterRewardPopupButton, ShowButton, IntiMacyButton, ChapterInfoButton, MemberChangeButton;
    // The map panel shows these two at the ends of its wheel.
    Ref<Button> NextChapterButton, PrevChapterButton;
    Ref<SimpleScrollScript> ScrollScript;
    Ref<Object> BlurObject;
    Ref<Text> ChapterTitleText, ChapterNumberText;
    Ref<Image> ChapterImage, RewardIcon;
    Ref<MapTotalScoreControl> TotalScorePanel;
    Ref<RichText> CurrentScore, TotalScore;
    std::vector<Ref<ChapterListItemControl>> ChapterListItemList;
};

} // namespace game
