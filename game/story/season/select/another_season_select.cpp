/*
 * Fills the list of seasons and reports which one is in focus. A tap or a drag changes the list's
 * nearest row, which first runs ActionMoving and then SelectAction without effects; once the list
 * rests, SelectAction runs again with effects allowed. Both actions must be set before Initialize,
 * since the list may report as soon as it is set up.
 */
#include "game/story/season/select/another_season_select.h"
#include "engine/anim/clip_player.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

DESCRIBE(AnotherSeasonSlot, Component, FIELD(Img, "Image"), FIELD(LockObj, "Locked"), FIELD(SeasonText, "Season_Number/Text"),
         FIELD(Btn, "BG"));
DESCRIBE(AnotherSeasonSelect, Component, FIELD(LoopListView, "Scroll View"));

using enum Another_Season;

// The resource ids of the seasons' pictures.
enum Another_Season_IMG { Season1Image = 120000001, Season2Image = 120000002 };

// The first season is open from the start, the second only once its tutorial is completed.
static bool IsUnlocked(Another_Season season) { return season == SEASON1 || TutorialManager::IsCompletedAnotherSeason2Tutorial(); }

void AnotherSeasonSlot::SetUI(Another_Season season) {
    Season = season;
    Btn->Bind(this, &Self::OnTap, LongRest);
    SeasonText->SetText(GetStringFormat("Mainlobby_UI_AS_Season_name", int(season)));
    LockObj->SetActive(!IsUnlocked(season));
    Img->SetSprite(ResourceLookups::GetSprite(season == SEASON1 ? Season1Image : Season2Image));
}

void AnotherSeasonSlot::OnTap() { BtnClick(Season); }

Async<> AnotherSeasonSlot::PlayUnlockAnimation() {
    // SetUI hides the lock of an open season, and the season may already count as open when its
    // lock is to burst.
    LockObj->SetActive(true);
    Ref<ClipPlayer> player = LockObj->Get<ClipPlayer>();
    if (!player) co_return;
    player->Play();
    co_await player->End();
}

void AnotherSeasonSelect::Initialize() {
    if (LoopListView->IsSetUp()) return;
    LoopListView->Bind(this, &Self::OnGetItemByIndex);
    LoopListView->nearest.BindChanges(this, &Self::OnSnapItemNearest);
    LoopListView->rested.Bind(this, [this](int row) { ShowBottomUI(row, true); });
    // Makes four rows: 0 and 3 are spacers, 1 and 2 are the seasons.
    LoopListView->SetCount(SeasonMAX);
}

Component* AnotherSeasonSelect::OnGetItemByIndex(int row) {
    if (row < 1 || row > SeasonCnt) return LoopListView->Take("AnotherSeason_Slot_Empty");
    auto* slot = LoopListView->Take<AnotherSeasonSlot>("AnotherSeason_Slot");
    slot->BtnClick = {this, &Self::OnSeasonTapped};
    slot->SetUI(Another_Season(row));
    return slot;
}

void AnotherSeasonSelect::OnSeasonTapped(Another_Season season) {
    if (!isPlayClearEffect) FocusingScroll(season);
}

void AnotherSeasonSelect::FocusingScroll(Another_Season season) {
    // Without a move no new focus would be reported, so the menu that ActionMoving hides would
    // stay hidden.
    if (LoopListView->nearest == int(season)) return;
    ActionMoving();
    LoopListView->SnapTo(int(season));
}

void AnotherSeasonSelect::OnSnapItemNearest(int row) {
    ActionMoving();
    ShowBottomUI(row, false);
}

// A spacer counts as the season beside it.
void AnotherSeasonSelect::ShowBottomUI(int row, bool isEffectPlay) {
    // Row 0 becomes season 1, and row 3 becomes season 2.
    auto season = Another_Season(std::clamp(row, 1, SeasonCnt));
    SelectAction({season, season == SEASON1 ? MenuType::MemberScroll : MenuType::PlayButton, IsUnlocked(season), isEffectPlay});
}

Async<> AnotherSeasonSelect::PlayUnLockItem(Another_Season season) {
    Ref<Object> row = LoopListView->ShownRow(int(season));
    return row ? row->Get<AnotherSeasonSlot>()->PlayUnlockAnimation() : Async<>();
}

void AnotherSeasonSelect::PlayClearEffect(bool isPlaying) {
    // The flag stops taps on a season, and the list's own switch stops drags.
    isPlayClearEffect = isPlaying;
    LoopListView->scrollable = !isPlaying;
}

} // namespace game
