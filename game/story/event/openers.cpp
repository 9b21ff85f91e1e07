/*
 * Opens the popups of the event stage for callers that know only EventPopups. Each function gives
 * SetPopupUI a callback that fills the popup, and returns what SetPopupUI returns. Two of them
 * check their input first, and return an empty reference without opening anything if there is
 * nothing to show.
 */
#include "game/common/records/event_records.h"
#include "game/player/items/item_manager.h"
#include "game/story/event/event_stage_popups.h"
#include "game/story/event/packets.h"
#include "game/story/event/popup_accumulate_reward.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupEventStageSceneTitle> EventPopups::ShowEventStageSceneTitle(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& data) {
    // The callback holds data by reference, so it must run before this function returns and cannot
    // be kept for later.
    return CPopupManager::SetPopupUI<PopupEventStageSceneTitle>([&data](auto& popup) {
        popup.Init();
        popup.SetData(data);
    });
}

Ref<PopupEventStageNeedCard> EventPopups::ShowEventStageMissionNeedCard(std::vector<long> cardList, std::string titleDesc, float percent) {
    return CPopupManager::SetPopupUI<PopupEventStageNeedCard>([&](auto& popup) { popup.SetData(cardList, titleDesc, percent); });
}

Ref<PopupEventStageHelp> EventPopups::ShowEventStageHelp(std::string title, std::string desc) {
    return CPopupManager::SetPopupUI<PopupEventStageHelp>([&](auto& popup) { popup.Init(title, desc); });
}

Ref<PopupAccumulateReward> EventPopups::ShowAccumulateReward(const MissionEventStage& event, int index) {
    // With 5 steps the indexes 0 to 4 pass, while -1 and 5 open nothing.
    if (index < 0 || index >= int(event.achieve_list.size())) return {};
    // The index goes along with the step because the popup needs it later to tell the front page
    // which step to update.
    return CPopupManager::SetPopupUI<PopupAccumulateReward>([&](auto& popup) { popup.Init(event.achieve_list[index], index); });
}

Ref<PopupEventStageCardInfo> EventPopups::ShowPopupEventStageCardInfo(long card) {
    auto attr = CItemManager::GetMemberCardData(card);
    if (!attr) return {};
    return CPopupManager::SetPopupUI<PopupEventStageCardInfo>([&attr](auto& popup) { popup.Init(*attr); });
}

} // namespace game
