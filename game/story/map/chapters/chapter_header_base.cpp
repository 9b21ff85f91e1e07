/*
 * Runs the fold-out chapter list of a map's head: it opens and folds the list, rebuilds the rows
 * and marks the selected one. A derived class calls ListChapters, which clears the rows, adds one
 * for each chapter and then fits the list's height. A tap travels from the row's callback to
 * OnRowTapped, which passes open chapters on to the derived SelectRow. The list, the blur behind
 * it and the show button's picker must agree, so ToggleList and CloseList change them together,
 * while ShowChapterList alone leaves the picker as it is.
 */
#include "game/story/map/chapters/chapter_header_base.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/story/map/chapters/chapter_list_item_control.h"
#include "game/story/map/chapters/map_total_score_control.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/widgets/main_stream_bg_size_fitter.h"
#include "game/ui/widgets/select_item_control.h"
#include "game/ui/widgets/simple_scroll_script.h"

namespace game {

using enum ChapterListItemControl::ChapterItemState;

DESCRIBE(ChapterHeaderBase, Component, FIELD(ChapterRewardPopupButton), FIELD(ScrollScript), FIELD(ShowButton), FIELD(BlurObject),
         FIELD(ChapterTitleText), FIELD(ChapterNumberText), FIELD(ChapterImage), FIELD(TotalScorePanel), FIELD(IntiMacyButton),
         FIELD(ChapterInfoButton), FIELD(MemberChangeButton), FIELD(NextChapterButton), FIELD(PrevChapterButton), FIELD(CurrentScore),
         FIELD(TotalScore), FIELD(RewardIcon));

// The item of the show button's picker that stands for the folded list.
static constexpr int ClosedLook = 0;

void ChapterHeaderBase::OnStart() {
    ScrollScript->SetActive(false);
    ShowButton->Bind(this, &Self::ToggleList);
    IntiMacyButton->Bind(this, [] { PlayerPopups::ShowPopupIntimacyList(); });
    // The button on the blur object is optional. Where there is one, a tap beside the list acts
    // like the show button.
    if (Ref<Button> backdrop = BlurObject->Get<Button>()) backdrop->Bind(this, &Self::ToggleList);
}

void ChapterHeaderBase::ToggleList() {
    Ref<SelectItemControl> picker = ShowButton->GetObject().Get<SelectItemControl>();
    // The picker still holds the old look here, so ClosedLook means the list is folded and has to
    // open. Moving the picker first would turn the test around.
    ShowChapterList(picker->GetActiveIndex() == ClosedLook);
    picker->SelectNext(true);
}

// Selects the folded look outright instead of stepping to the next one, so it can also be called
// when the list is already folded.
void ChapterHeaderBase::CloseList() {
    ShowChapterList(false);
    ShowButton->GetObject().Get<SelectItemControl>()->Select(ClosedLook);
}

bool ChapterHeaderBase::FoldList() {
    bool wasOpen = ScrollScript->GetObject().IsActiveSelf();
    if (wasOpen) CloseList();
    return wasOpen;
}

void ChapterHeaderBase::ShowChapterList(bool show) {
    BlurObject->SetActive(show);
    ScrollScript->SetActive(show);
}

void ChapterHeaderBase::HideChapterButtons() {
    // Each of the three may be null, so a head without these buttons can call this too.
    for (Ref<Button> button : {MemberChangeButton, NextChapterButton, PrevChapterButton})
        if (button) button->SetActive(false);
}

void ChapterHeaderBase::ClearRows() {
    // The scroll items and the row references are reset together, because FocusChapter walks the
    // references and FitListToScreen counts them.
    ScrollScript->Init();
    ChapterListItemList.clear();
}

Ref<ChapterListItemControl> ChapterHeaderBase::NewRow() {
    Ref<Object> item = ScrollScript->CreateAndGetNewItem();
    ScrollScript->AddItem(item);
    Ref<ChapterListItemControl> row = ChapterListItemList.emplace_back(item->Get<ChapterListItemControl>());
    row->ClickFunc = {this, [this, row = row.Get()] { OnRowTapped(row); }};
    return row;
}

void ChapterHeaderBase::OnRowTapped(Ref<ChapterListItemControl> row) {
    // A closed row only explains itself, and the list stays open for another choice.
    if (row->State == DISABLED) return row->ExplainClosed();
    SelectRow(*row);
    CloseList();
}

void ChapterHeaderBase::FitListToScreen() {
    constexpr float RowHeight = 164, FrameHeight = 130;
    Object& list = ScrollScript->GetObject();
    // Three rows need 3 * 164 + 130 = 622. With a full height of 1280 and the list at y = -200 the
    // room is 1080: five rows (950) fit, while six (1114) are cut to 1080 and scroll.
    float height = float(ChapterListItemList.size()) * RowHeight + FrameHeight;
    float room = MainStream_BGSizeFitter::GetFullHeightByRatio() + list.GetPlacement().position.y;
    if (height > room) list.InChildren<ScrollView>(true)->y = true;
    GameObjectHelperUtils::SetGameObjectSizeHeight(&list, std::min(height, room));
}

// Closed rows keep their look, except that the row with the given index becomes selected whatever
// its state was. An index without a row leaves no row selected.
void ChapterHeaderBase::FocusChapter(long chapterIndex) {
    for (Ref<ChapterListItemControl> row : ChapterListItemList) {
        if (row->ChapterIndex() == chapterIndex) row->SetState(SELECTED);
        else if (row->State != DISABLED) row->SetState(NORMAL);
    }
}

} // namespace game
