#include "game/quests/screens/quest_menu_ui.h"
#include "engine/text/format.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/quests/screens/popup_daily_quest.h"
#include "game/shared_ui/helpers/daily_reset.h"

namespace game {

DESCRIBE(QuestMenuUI, Component, FIELD(_questInfoText, "QuestTimeInfo/TimeCount/Text"), FIELD(_listView, "ScrollView"));
DESCRIBE(QuestListItem, QuestRow);

void QuestMenuUI::OnWake() { _listView->Bind(this, &QuestMenuUI::RowAt); }

Async<> QuestMenuUI::SetDailyQuest() {
    if (!co_await CQuestManager::Instance().SendPacket_GetQuestList()) co_return;
    SetQuestTime();
    UpdateList();
}

void QuestMenuUI::SetQuestTime() { _questInfoText->SetText(DailyResetText("Common_Notification_Reset_Time")); }

void QuestMenuUI::UpdateList() {
    listQuestInfo = CQuestManager::Instance().GetQuestInfoList();
    _listView->SetCount(int(listQuestInfo.size()));
    _listView->MoveTo(0);
}

Component* QuestMenuUI::RowAt(int index) {
    auto* row = _listView->Take<QuestListItem>("New_QuestList");
    row->SetData(listQuestInfo[index]);
    return row;
}

void QuestListItem::SetData(CQuestManager::Quest info) {
    _info = info;
    const QuestData& quest = *info->QuestAttr;
    _title->SetText(quest.Value2 < 1 ? GetString(quest.Name_ID) : GetStringFormat(quest.Name_ID, quest.Value2));
    ShowProgress(info->CurrentValue, info->TargetValue, Format("{0}/{1}", info->CurrentValue, info->TargetValue));
    ShowRewards(quest.Rewards);
    ShowState(info->IsAchieve, info->IsReceive);
}

Async<> QuestListItem::GetReward() {
    CQuestManager& quests = CQuestManager::Instance();
    const CQuestManager::Quest claimed = _info;
    if (!co_await quests.SendPacket_GetQuestReward(claimed->UniqueID)) co_return;
    // The reward has been received, even if this is refused.
    co_await IsGranted(quests.SendPacket_GetQuestList());
    if (_info == claimed && GetObject().IsActive()) Start(EffectOn());
    else if (Ref<QuestMenuUI> list = QuestMenuUI::Instance()) list->UpdateList(); // The row was refilled during the claim.
}

Async<> QuestListItem::EffectOn() {
    constexpr double ExtraSeconds = 1.2;
    if (Ref<PopupDailyQuest> popup = CQuestManager::GetPopupDailyQuest()) popup->SetTitleCount();
    co_await PlayClaim(ExtraSeconds);
    QuestMenuUI::Instance()->UpdateList();
}

} // namespace game
