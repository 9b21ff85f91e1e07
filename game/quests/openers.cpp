/*
 * Implements the quest-related openers of EventPopups. Each asks the popup manager for one popup
 * type and passes a callback that fills the popup with its data or starts it.
 */
#include "game/quests/mainquest/popup_main_quest_info.h"
#include "game/quests/mainquest/popup_main_quest_open.h"
#include "game/quests/screens/popup_daily_quest.h"
#include "game/quests/todaycondition/popup_today_condition.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// The second object is ignored; only the icon matters, as the target of the emblem's flight.
Ref<PopupMainQuestOpen> EventPopups::ShowMainQuestOpen(Ref<Object> icon, Ref<Object>) {
    return CPopupManager::SetPopupUI<PopupMainQuestOpen>([icon](PopupMainQuestOpen& popup) { popup.ShowOpenAni(icon); });
}

Ref<PopupMainQuestInfo> EventPopups::ShowMainQuestInfo(const MainQuestCurrntInfo& data) {
    // The callback refers to the caller's record instead of copying it, so the record must live
    // until the callback has run.
    return CPopupManager::SetPopupUI<PopupMainQuestInfo>([&data](PopupMainQuestInfo& popup) { popup.SetData(data); });
}

Ref<PopupDailyQuest> EventPopups::ShowPopupDailyQuest(int tabIdx) {
    return CPopupManager::SetPopupUI<PopupDailyQuest>([tabIdx](PopupDailyQuest& popup) { popup.Init(tabIdx); });
}

Ref<PopupTodayCondition> EventPopups::ShowPopupTodayCondition() {
    return CPopupManager::SetPopupUI<PopupTodayCondition>([](PopupTodayCondition& popup) { popup.SetData(); });
}

} // namespace game
