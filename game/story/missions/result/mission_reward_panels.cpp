/*
 * Fills two panels of the success page: one announces a costume and plays its effects in turn, the
 * other counts up to an achievement rate. SetUI picks the text from the best rate and the special
 * reward, then starts a tween that writes the score. The rate panel reads the second season's
 * current mission, so it must not be used without one.
 */
#include "game/story/missions/result/mission_reward_panels.h"
#include "engine/core/async.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/player/state/member_manager.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_reward_item_control.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"

namespace game {

DESCRIBE(MissionRewardCostumePanelControl, Component, FIELD(ItemDescText, "Texts/Description"), FIELD(ItemSlot_, "Slot"), FIELD(Eff_List));
DESCRIBE(MissionRewardAchievementRate, Component, FIELD(AnotherTwoTextValue, "Value"), FIELD(AnotherTwoTextDesc2, "Description"),
         FIELD(Icon));

void MissionRewardCostumePanelControl::SetData(Ref<CCosmeticItem> costume) {
    if (!costume) return SetActive(false);
    ItemSlot_->SetItem(ITEM_TYPE::COSMETIC, costume->GetItemID(), 0);
    ItemDescText->SetText(GetStringFormat("Common_New_Costume_Get", CMemberManager::ConvertToMemberName(costume->ItemAttr->MemberType)));
    RunWhileShown(PlayEffects());
}

// Starts the effects half a second apart without waiting for one to end: three of them start at 0,
// 0.5 and 1 second.
Async<> MissionRewardCostumePanelControl::PlayEffects() {
    constexpr double Interval = 0.5;
    for (Ref<Object> effect : Eff_List) {
        GameObjectHelperUtils::PlayAllAnimation(effect);
        co_await Seconds(Interval);
    }
}

void MissionRewardAchievementRate::SetUI(float best, float score) {
    constexpr double CountSeconds = 0.5;
    const AnotherTwoMissionPlayData& play = AnotherTwoMissionManager::Instance().Current;
    SetActive(true);
    // The perfect text needs a best of exactly 100 and no special reward earned in the play data.
    // Otherwise, with a needed rate of 80, a best of 85 gives the complete text and 75 the info
    // text, unless the special reward was earned.
    if (best == PerfectRate && !play.earnedSpecialReward) ShowPerfectText(play.Data->Index);
    else ShowVerdict(play.earnedSpecialReward || best >= float(play.Data->NeededRate()));
    AnotherTwoTextValue->SetText("");
    // An older count has to end here, or it would go on writing into the same text.
    counting.Stop();
    // It counts in whole percent, and ends on the exact rate.
    auto showRate = [this, score](double rate) {
        // With a score of 87.5, a rate of 42.8 shows as 42, and the last step shows the score
        // itself.
        AnotherTwoTextValue->SetText(rate < score ? std::to_string(int(rate)) : Format("{0}", score));
    };
    counting = Tween::Of(this, 0, score, CountSeconds, showRate, Ease::Linear);
}

void MissionRewardAchievementRate::ShowVerdict(bool hasReward) {
    const char* verdict = hasReward ? "Another_S2_Mission_Rate_Complete" : "Another_S2_Mission_Rate_Info";
    AnotherTwoTextDesc2->SetText(GetStringFormat(verdict, AnotherTwoMissionManager::Instance().Current.Data->NeededRate()));
    // The picture belongs to the perfect text, so one left from an earlier call must go. A layout
    // may have no Icon.
    if (Icon) Icon->SetActive(false);
}

void MissionRewardAchievementRate::ShowPerfectText(long mission) {
    std::vector<MissionCompleteTextData> texts = AnotherTwoDataManager::GetMissionCompleteGroupData(mission);
    // Without texts for the mission, the description and the icon stay as they were.
    if (texts.empty()) return;
    // The index has to stay below the size, so this relies on RandomInt leaving out its upper
    // bound.
    const MissionCompleteTextData& text = texts[RandomInt(0, int(texts.size()))];
    AnotherTwoTextDesc2->SetText(GetString(text.ScriptID));
    if (!Icon) return;
    // A ResourceID of 0 means that the text has no picture.
    Icon->SetActive(text.ResourceID != 0);
    if (text.ResourceID != 0) ResourceLookups::GetSprite(text.ResourceID, Icon, false);
}

void MissionRewardAchievementRate::Hide() {
    counting.Stop();
    SetActive(false);
}

void MissionRewardAchievementRate::OnDisable() {
    if (Icon) Icon->SetSprite({});
}

} // namespace game
