/*
 * Requests the daily quests, lists them and claims their rewards. SetDailyQuest waits for the
 * manager's request, and UpdateList then copies the manager's list, from which RowAt fills the
 * rows. A claim requests the list again, and the shared row code calls UpdateList afterwards to
 * show the result.
 */
#include "game/quests/screens/quest_menu_ui.h"
#include "engine/text/format.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/shared_ui/helpers/daily_reset.h"

namespace game {

DESCRIBE(QuestMenuUI, Component, FIELD(_questInfoText, "QuestTimeInfo/TimeCount/Text"), FIELD(_listView, "ScrollView"));
DESCRIBE(QuestListItem, QuestRow);

void QuestMenuUI::OnWake() { _listView->Bind(this, &Self::RowAt); }

Async<> QuestMenuUI::SetDailyQuest() {
    // If the request yields false, the reset time and the rows stay as they were.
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
    // ShowState below reads _info through IsReceived, so it must already be the new quest.
    _info = info;
    const QuestData& quest = *info->QuestAttr;
    _title->SetText(quest.Value2 < 1 ? GetString(quest.Name_ID) : GetStringFormat(quest.Name_ID, quest.Value2));
    ShowProgress(info->CurrentValue, info->TargetValue, Format("{0}/{1}", info->CurrentValue, info->TargetValue));
    ShowRewards(quest.Rewards);
    ShowState(info->IsAchieve, info->IsReceive);
}

Async<bool> QuestListItem::GetReward() {
    CQuestManager& quests = CQuestManager::Instance();
    // _info is read before the wait and not after it, so it does no harm if the list gives this
    // row to another quest meanwhile.
    if (!co_await quests.SendPacket_GetQuestReward(_info->UniqueID)) co_return false;
    co_await IsGranted(quests.SendPacket_GetQuestList()); // The reward has been received, even if this is refused.
    co_return true;
}

void QuestListItem::UpdateList() {
    if (Ref<QuestMenuUI> list = QuestMenuUI::Instance()) list->UpdateList();
}

} // namespace game
