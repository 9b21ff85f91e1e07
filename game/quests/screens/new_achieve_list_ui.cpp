/*
 * Shows the achievements of one category as a scrolling list and claims their rewards. The panel
 * copies the manager's entries into _mList, and the list view then asks RowAt for the row of an
 * index, so the list and its count have to change together. Each row keeps the entry it was filled
 * with and claims by its UniqueID. When the claim is over, the shared row code calls UpdateList,
 * which has the panel build its list from the manager again.
 */
#include "game/quests/screens/new_achieve_list_ui.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/player/state/member_manager.h"
#include "game/quests/quest_manager.h"
#include "game/quests/screens/achieve_main_menu.h"
#include "game/quests/screens/achievements.h"
#include "game/quests/screens/popup_daily_quest.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_data_manager.h"

namespace game {

DESCRIBE(NewAchieveListUI, Component, FIELD(_listView, "ScrollView"), FIELD(m_BackButton, "Top/BtnBack"),
         FIELD(AchieveTitle, "Top/TextGroup/Text"), FIELD(_EvnetIcon, "Top/TextGroup/EventIcon"), FIELD(Count, "Top/CountInfo/Count"),
         FIELD(TotalCount, "Top/CountInfo/TotalCount"));
DESCRIBE(AchieveListItem, QuestRow);

// The panel.

void NewAchieveListUI::OnWake() {
    _listView->Bind(this, &Self::RowAt);
    m_BackButton->Bind(this, &Self::ActionBackEvent);
}

void NewAchieveListUI::Open(int categoryIdx, const std::string& title, bool isEvent) {
    // Hide sets the category back to NoCategory, so opening the same category afterwards fills the
    // emptied header again. While the panel stays open on one category, its title and counts are
    // left as they are.
    if (categoryIdx != _currentCategory) {
        _currentCategory = categoryIdx;
        AchieveTitle->SetText(GetString(title));
        ShowEventIcon(_EvnetIcon, isEvent);
        SetAchieveCount();
    }
    SetAchieveList();
}

void NewAchieveListUI::SetAchieveList() {
    CAchievementManager& manager = CAchievementManager::Instance();
    _mList = manager.GetOnGoingList(_currentCategory);
    // The received entries follow the ongoing ones: with three ongoing and two received, the count
    // is 5 and the received ones are rows 3 and 4.
    for (const auto& received : manager.GetAchievementList(_currentCategory)) _mList.push_back(received);
    // The count is set only once _mList is complete, because RowAt indexes it without a check of
    // its own.
    _listView->SetCount(int(_mList.size()));
    _listView->MoveTo(0);
}

void NewAchieveListUI::SetAchieveCount() {
    auto [completed, total] = CAchievementManager::Instance().GetCount(_currentCategory);
    Count->SetText(Format("<color=#7362d8>{0}</color>", completed));
    TotalCount->SetText(Format("/{0}", total));
}

Component* NewAchieveListUI::RowAt(int index) {
    auto* row = _listView->Take<AchieveListItem>("New_QuestList");
    row->SetData(_mList[index]);
    return row;
}

void NewAchieveListUI::Hide() {
    // Without a category the header has nothing to clear, but the panel is still switched off
    // below.
    if (_currentCategory != NoCategory) {
        ObjectHelpers::DestroyAllChild(_EvnetIcon);
        for (Ref<Text> text : {AchieveTitle, Count, TotalCount}) text->SetText("");
    }
    _currentCategory = NoCategory;
    SetActive(false);
}

void NewAchieveListUI::ActionBackEvent() {
    if (Ref<PopupDailyQuest> popup = CQuestManager::GetPopupDailyQuest()) popup->UpdateNewIcons();
    Achievements::Instance()->SetAchievement();
}

// A row.

static std::string MemberMissionTitle(const AchieveMissionData& row) {
    auto mission = MissionDataManager::GetMissionData(row.AchieveMissionOpenTypeValue1);
    // The chapter is read below, so a mission without one gets an empty title, as does an unknown
    // mission or one that is no member scenario.
    if (!mission || !mission->IsMemberScenario() || !mission->Chapter) return "";
    std::string member = CMemberManager::ConvertToMemberName(mission->Chapter->GetChapterMemberType());
    return GetStringFormat(row.AchieveMissionName, member, mission->Chapter->Chapter_No, mission->Mission_Branch, row.AchieveMissionValue);
}

std::string AchieveListItem::TitleOf(const AchieveMissionInfo& info) {
    const AchieveMissionData& row = info.MissionAttr;
    const std::string& key = row.AchieveMissionName;
    // A hidden achievement keeps its secret only while nothing has been accrued. From the first
    // progress on, its real title appears.
    if (row.AchieveMissionHide > 0 && info.AccrueValue == 0) return GetString("Common_Info_Hidden_Trophy");
    switch (row.AchieveMissionOpenType) {
        case AchieveMissionData::MemberMission: return MemberMissionTitle(row);
        case AchieveMissionData::Group:
            return GetStringFormat(key, row.GroupDesc_0, row.GroupDesc_1, row.GroupDesc_2, row.AchieveMissionValue);
        case AchieveMissionData::Hundredths:
            // The cast comes before the division to keep the fraction: 250 becomes 2.5, where
            // whole numbers would give 2.
            return GetStringFormat(key, float(row.AchieveMissionOpenTypeValue1) / 100, row.AchieveMissionOpenTypeValue2);
        default: return row.AchieveMissionOpenTypeValue2 < 1 ? GetString(key) : GetStringFormat(key, row.AchieveMissionOpenTypeValue2);
    }
}

void AchieveListItem::SetData(CAchievementManager::Achievement info) {
    // This has to come before ShowState, which ends in IsReceived and so reads _info. ShowRewards
    // also has to come before it, since only slots that are active get a look.
    _info = info;
    _title->SetText(TitleOf(*info));
    std::string count = CountTexts::GetThousandCommaText(info->AccrueValue) + "/" + CountTexts::GetThousandCommaText(info->TargetValue);
    ShowProgress(info->AccrueValue, info->TargetValue, count);
    ShowRewards(info->MissionAttr.Rewards);
    ShowState(info->IsAchieve, info->IsRecieve);
}

void AchieveListItem::SetRewardData(int idx, const QuestRewardData& rewardData) {
    QuestRow::SetRewardData(idx, rewardData);
    if (rewardData.Reward_Type != REWARD_TYPE::INTIMACY_EXP) return;
    // The base call has already set amount, icon and tooltip. This replaces the icon and clears
    // the tooltip, while the amount stays.
    _rewardTrf[idx]->ShowIcon(CSysDefines::GetIntimacyIconID(MEMBER_TYPE::MEMBER_DRAVO)); // This heart stands for any member.
}

Async<bool> AchieveListItem::GetReward() {
    CAchievementManager& manager = CAchievementManager::Instance();
    // The list may fill this row with another achievement during the requests, so the claimed
    // entry is held here and _info is not read again.
    CAchievementManager::Achievement claimed = _info;
    if (!co_await manager.SendPacket_GetAchieveReward(claimed->UniqueID)) co_return false;
    co_await IsGranted(manager.SendPacket_GetAchieveTop()); // The reward has been received, even if this is refused.
    // If the row still holds this entry, IsReceived now turns true for an achieved one, and a
    // further click claims nothing.
    claimed->IsRecieve = true;
    co_return true;
}

void AchieveListItem::UpdateList() {
    if (Ref<NewAchieveListUI> list = NewAchieveListUI::Instance()) list->SetAchieveList();
}

} // namespace game
