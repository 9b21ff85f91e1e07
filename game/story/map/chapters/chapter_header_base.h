// The widgets of a map's head and the workings of its fold-out chapter list, for both seasons.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/story/map/chapters/chapter_list_item_control.h"

namespace engine {
class Button;
class Image;
class RichText;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MapTotalScoreControl;
class SimpleScrollScript;

class ChapterHeaderBase : public Component {
    COMPONENT(ChapterHeaderBase)
  public:
    // Marks the row of this chapter as the selected one.
    void FocusChapter(long chapterIndex);
    void ShowChapterList(bool show);
    // Folds the chapter list away, and returns whether it was open.
    bool FoldList();

    // Asks for the map of the chapter with this index.
    Event<long> MapSelectFunc;

  protected:
    // Hides the list, and binds the buttons that fold it and that open the friendship list.
    void OnStart() override;

    // Fills the list, for the season whose mission manager is `Missions`. `next` is the chapter with the mission to be played next, or
    // null. It has a badge unless it is in play.
    template <class Missions>
    void ListChapters(const std::vector<typename Missions::Chapter>& chapters, const typename Missions::Chapter& next) {
        long inPlay = Missions::GetCurrentChapter()->Index;
        ClearRows();
        for (const auto& chapter : chapters) {
            Ref<ChapterListItemControl> row = NewRow();
            row->SetData(chapter);
            row->ShowAvailability(*chapter, chapter->Index == inPlay);
            GameObjectHelperUtils::SetBadge(row->ObjectRef(), chapter == next && chapter->Index != inPlay);
        }
        FitListToScreen();
        GameObjectHelperUtils::SetBadge(GetObject().Find("ShowList/Caption/ChapterNumber"), next && inPlay < next->Index);
    }

    // Goes to the chapter of an open row that was tapped.
    virtual void SelectRow(const ChapterListItemControl& row) = 0;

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

  private:
    void ClearRows();
    Ref<ChapterListItemControl> NewRow();
    void FitListToScreen();
    void OnRowTapped(Ref<ChapterListItemControl> row);
};

} // namespace game
