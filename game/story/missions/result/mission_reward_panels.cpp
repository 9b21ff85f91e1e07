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

DESCRIBE(MissionRewardCostumePanelControl, Component, FIELD(TitleText, "Texts/Title"), FIELD(ItemDescText, "Texts/Description"),
         FIELD(ItemSlot_, "Slot"), FIELD(Eff_List));
DESCRIBE(MissionRewardAchievementRate, Component, FIELD(AnotherTwoTxtDesc1, "Caption"), FIELD(AnotherTwoTextValue, "Value"),
         FIELD(AnotherTwoTextDesc2, "Description"), FIELD(Icon));

void MissionRewardCostumePanelControl::SetData(Ref<CCosmeticItem> costume) {
    if (!costume) return SetActive(false);
    ItemSlot_->SetItem(ITEM_TYPE::COSMETIC, costume->GetItemID(), 0);
    TitleText->SetText(GetString("Common_Costume_Get"));
    ItemDescText->SetText(GetStringFormat("Common_New_Costume_Get", CMemberManager::ConvertToMemberName(costume->ItemAttr->MemberType)));
    RunWhileShown(PlayEffects());
}

Async<> MissionRewardCostumePanelControl::PlayEffects() {
    constexpr double Interval = 0.5;
    for (Ref<Object> effect : Eff_List) {
        GameObjectHelperUtils::PlayAllAnimation(effect);
        co_await Seconds(Interval);
    }
}

void MissionRewardAchievementRate::SetUI(float best, float score) {
    constexpr double CountSeconds = 0.5;
    auto mission = AnotherTwoMissionManager::Instance().Current.Data;
    SetActive(true);
    AnotherTwoTxtDesc1->SetText(GetString("Another_S2_UI_Mission_Score_String"));
    const char* verdict = best > float(mission->NeededRate()) ? "Another_S2_Mission_Rate_Complete" : "Another_S2_Mission_Rate_Info";
    if (best == PerfectRate) ShowPerfectText(mission->Index);
    else AnotherTwoTextDesc2->SetText(GetStringFormat(verdict, mission->NeededRate()));
    AnotherTwoTextValue->SetText("");
    counting.Stop();
    auto showRate = [this](double rate) { AnotherTwoTextValue->SetText(Format("{0}", float(rate))); };
    counting = Tween::Of(this, 0, score, CountSeconds, showRate, Ease::Linear);
}

void MissionRewardAchievementRate::ShowPerfectText(long mission) {
    std::vector<MissionCompleteTextData> texts = AnotherTwoDataManager::GetMissionCompleteGroupData(mission);
    if (texts.empty()) return;
    const MissionCompleteTextData& text = texts[RandomInt(0, int(texts.size()))];
    AnotherTwoTextDesc2->SetText(GetString(text.ScriptID));
    if (!Icon) return;
    if (text.ResourceID != 0) ResourceLookups::GetSprite(text.ResourceID, Icon, false);
    else Icon->SetActive(false);
}

void MissionRewardAchievementRate::Hide() {
    counting.Stop();
    SetActive(false);
}

void MissionRewardAchievementRate::OnDisable() {
    if (Icon) Icon->SetSprite({});
}

} // namespace game
