/*
 * Shows the star rewards of a chapter as rows and lets the player claim them. Both Init methods
 * pass their data to ShowStarRewards, which keeps it in `rewards`; the rows are filled from it and
 * taps are checked against it. A claim goes to the server first, and only a granted one changes
 * the rows, `rewards` and the opener's view through UpdateAction. The film row differs: it unlocks
 * a video and takes no products.
 */
#include "game/story/map/popups/popup_chapter_reward.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/story/missions/mission_reward_item_control.h"
#include "game/story/missions/packets.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE Popup_ChapterReward::Kind = POPUP_TYPE::CHAPTER_REWARD_POPUP;
DESCRIBE(Popup_ChapterReward, Popup, FIELD(CloseButton, "Box/CloseBtn"), FIELD(rows, "Box/Rows"), FIELD(NumberTotalText, "Box/Score/Total"),
         FIELD(NumberCurrentText, "Box/Score/Current"), FIELD(Text_SpecialVideTitle), FIELD(Obj_Video_On), FIELD(Obj_Video_Off),
         FIELD(PlayerObject));

static Ref<Button> ButtonOf(Ref<Object> row, const char* name) { return row->Find("Buttons")->Find(name)->Get<Button>(); }

std::vector<Ref<MissionRewardItemControl>> Popup_ChapterReward::SlotsOf(int row) const {
    return rows[row]->Find("Rewards")->AllInChildren<MissionRewardItemControl>(true);
}

// Filling.

void Popup_ChapterReward::Init() { ShowStarRewards(StarRewards::OfCurrentChapter()); }

void Popup_ChapterReward::AnotherTwoInit() {
    // Kept for the claim's log entry as well. It may be null, in which case the title stays as it
    // is and the log gets 0 as the reward's id.
    secondSeasonChapter = AnotherTwoMissionManager::GetCurrentChapter();
    ShowStarRewards(StarRewards::OfSecondSeason());
    if (secondSeasonChapter) Text_SpecialVideTitle->SetText(GetString(secondSeasonChapter->Special_Reward_Title));
    Obj_Video_On->Bind(this, &Popup_ChapterReward::PlayVideo);
}

void Popup_ChapterReward::ShowStarRewards(StarRewards chapterRewards) {
    rewards = std::move(chapterRewards);
    CloseButton->Bind(this, [this] { Close(); });
    NumberTotalText->SetText(std::to_string(rewards.totalStars));
    NumberCurrentText->SetText(std::to_string(rewards.stars));
    for (int row = 0; row < int(rows.size()); ++row) {
        // Rows without a tier are hidden and not filled: with 3 tiers, the row at index 3
        // disappears.
        rows[row]->SetActive(row < int(rewards.tiers.size()));
        if (rows[row]->IsActiveSelf()) FillRow(row);
    }
}

void Popup_ChapterReward::FillRow(int row) {
    const StarRewards::Tier& tier = rewards.tiers[row];
    rows[row]->Find("Stars/Text")->Get<Text>()->SetText(std::to_string(tier.stars));
    size_t product = 0;
    for (Ref<MissionRewardItemControl> slot : SlotsOf(row)) {
        // Slots take the products in order. `at` throws if a row has more slots than its tier has
        // products, so the layout must not exceed the data.
        if (row != FilmRow) slot->SetData(tier.products.at(product++));
        if (tier.isTaken) slot->RewardReveived();
    }

    // With 24 stars against a tier of 30, the glow, the box and the badge are off. The button can
    // still be tapped, and OnReceiveTapped then answers with a sound only.
    bool isReached = rewards.stars >= tier.stars;
    Object& receive = ButtonOf(rows[row], "Receive")->GetObject();
    receive.Find("Fx_BtnGlass02s")->SetActive(isReached);
    GameObjectHelperUtils::SetCanvasGroupAlpha(receive.Find("Box"), isReached ? 1 : 0);
    GameObjectHelperUtils::SetBadge(&receive, isReached);
    ShowTaken(row, tier.isTaken);
    ButtonOf(rows[row], "Receive")->Bind(this, [this, row] { OnReceiveTapped(row); });
    ButtonOf(rows[row], "Received")->Bind(this, [] { CPopupManager::Alert("QueltStory_UI_006"); });
}

void Popup_ChapterReward::ShowTaken(int row, bool isTaken) {
    ButtonOf(rows[row], "Receive")->SetActive(!isTaken);
    ButtonOf(rows[row], "Received")->SetActive(isTaken);
    // The other rows have no video, so only the film row may switch these two objects.
    if (row != FilmRow) return;
    Obj_Video_On->SetActive(isTaken);
    Obj_Video_Off->SetActive(!isTaken);
}

// Claiming.

void Popup_ChapterReward::OnReceiveTapped(int row) {
    // Too few stars end the tap here, without a request to the server.
    if (rewards.stars < rewards.tiers[row].stars) return CSoundManager::PlayTouchSound();
    RunWhileAlive(ReceiveReward(row));
    CSoundManager::PlayEffect(UI_chapter_Reward);
}

Async<> Popup_ChapterReward::ReceiveReward(int row) {
    // Disabled before the request is sent, so a second tap cannot claim the same row while the
    // answer is pending.
    ButtonOf(rows[row], "Receive")->SetEnabled(false);
    CS_CHAPTER_REWARD request;
    request.mode = rewards.mode;
    request.chapter = rewards.chapter;
    // Rows count from 0 and the request from 1, so the first row asks for reward 1.
    request.reward = row + 1;
    try {
        auto answer = co_await Send(request);
        CorvaneLog::SendCorvaneLog_StageChapterReward(&answer.Reward, row == FilmRow,
                                                      secondSeasonChapter ? secondSeasonChapter->Special_RewardID : 0);
    } catch (const PacketException& refusal) {
        CPopupManager::Alert(Format("error code : {0}", int(refusal.ErrorCode)));
        // A refusal leaves before the row is shown as taken, so `rewards` stays unchanged and
        // UpdateAction is not called.
        co_return;
    }
    ShowTaken(row, true);
    if (row != FilmRow) Celebrate(row);
    rewards.MarkTaken(row);
    // Comes last, when `rewards` already records the claim.
    UpdateAction();
}

void Popup_ChapterReward::Celebrate(int row) {
    constexpr float DelayPerSlot = 0.1f;
    std::vector<CIntimacyReward> given;
    // Slots without a reward are left out of the shared effect, but every slot plays its own
    // below, starting at 0, 0.1, 0.2 seconds and so on.
    for (Ref<MissionRewardItemControl> slot : SlotsOf(row))
        if (slot->intimacyReward.IntimacyWay != REWARD_TYPE::NONE) given.push_back(slot->intimacyReward);
    PlayerPopups::ShowRewardEffect(given, 0);
    int order = 0;
    for (Ref<MissionRewardItemControl> slot : SlotsOf(row)) slot->EffectStart(DelayPerSlot * float(order++));
}

void Popup_ChapterReward::OnBackKeyPress() {
    // While a video player exists, the back key goes to it and does not close the popup directly.
    if (VideoPlayer) OnBackPlayer();
    else Close();
}

} // namespace game
