/*
 * Opens the popups of the gacha, its board and its tutorials through CPopupManager, which gets the
 * popup's type and, where data is needed, a lambda that fills it. Most of these lambdas capture
 * the arguments by reference, so they are meant to run within the SetPopupUI call and must not be
 * stored. The popup is returned for callers that set more on it, such as a callback, and they test
 * it for null first.
 */
#include "game/gacha/board/popups/popup_gacha_board_item_rate.h"
#include "game/gacha/board/popups/popup_gacha_board_tutorial.h"
#include "game/gacha/board/popups/styling_popups.h"
#include "game/gacha/boxes/popup_gacha_lucky_box.h"
#include "game/gacha/boxes/popup_gacha_premium_lucky_box.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/gacha/popup_gacha_tutorial.h"
#include "game/gacha/purchase/popup_gacha.h"
#include "game/gacha/purchase/popup_gacha_item_buy.h"
#include "game/gacha/result/popup_gacha_item.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupGacha> GachaPopups::ShowGachaPopup() { return CPopupManager::SetPopupUI<PopupGacha>(); }

Ref<PopupGachaItem> GachaPopups::ShowGachaItem(const std::vector<GachaReward>& itemList) {
    return CPopupManager::SetPopupUI<PopupGachaItem>([&](auto& popup) { popup.OpenUI(itemList); });
}

// The popup only asks. GachaButtonClick sets OnConfirm on the returned popup, so without that step
// a confirmation would start no draw from there.
Ref<PopupGachaItemBuy> GachaPopups::ShowGachaItemBuyPopup(const GachaData& gachaData, bool isChallenge) {
    return CPopupManager::SetPopupUI<PopupGachaItemBuy>([&](auto& popup) { popup.SetData(gachaData, isChallenge); });
}

Ref<PopupGachaLuckyBox> GachaPopups::ShowGachaLuckyBoxPopup() {
    return CPopupManager::SetPopupUI<PopupGachaLuckyBox>([](auto& popup) { popup.SetData(); });
}

// The three overloads open the same popup from different sources: a pressed product, a mail with
// its product id, or a ready title with a list of cards.
Ref<PopupGachaPremiumLuckyBox> GachaPopups::ShowGachaPremiumLuckyBoxPopup(const GachaData& clickGachaData) {
    return CPopupManager::SetPopupUI<PopupGachaPremiumLuckyBox>([&](auto& popup) { popup.SetData(clickGachaData); });
}

Ref<PopupGachaPremiumLuckyBox> GachaPopups::ShowGachaPremiumLuckyBoxPopup(const MailDB& mailDB, long gachaDataID) {
    return CPopupManager::SetPopupUI<PopupGachaPremiumLuckyBox>([&](auto& popup) { popup.SetData(mailDB, gachaDataID); });
}

Ref<PopupGachaPremiumLuckyBox> GachaPopups::ShowGachaPremiumLuckyBoxPopup(std::string title, std::vector<long> cards) {
    return CPopupManager::SetPopupUI<PopupGachaPremiumLuckyBox>([&](auto& popup) { popup.SetData(title, cards); });
}

Ref<PopupGachaResult> GachaPopups::ShowPopupGachaResult() {
    // An earlier result goes first, so that a retry does not pile up results. The old popup's
    // OnDestroy looks for another popup of this Kind and, if it finds the new one, leaves the
    // gacha screen hidden.
    CPopupManager::RemovePopupType(PopupGachaResult::Kind);
    return CPopupManager::SetPopupUI<PopupGachaResult>();
}

Ref<PopupGachaBoardItemRate> GachaPopups::ShowGachaBoardItemRate(const std::vector<GachaBoardRate>& rateList, long select_card) {
    return CPopupManager::SetPopupUI<PopupGachaBoardItemRate>([&](auto& popup) { popup.SetData(rateList, select_card); });
}

// Only the sub-list of the box is handed on.
Ref<PopupGachaBoardStylingBox> GachaPopups::ShowGachaBoardStylingBox(const GachaBoardRate& boxInfo) {
    return CPopupManager::SetPopupUI<PopupGachaBoardStylingBox>([&](auto& popup) { popup.SetData(boxInfo.sub); });
}

Ref<PopupChangeStylingReward> GachaPopups::ShowChangeStylingReward(REWARD_TYPE rw_t2, long rw_i, int rw_cnt) {
    return CPopupManager::SetPopupUI<PopupChangeStylingReward>([&](auto& popup) { popup.SetData(rw_t2, rw_i, rw_cnt); });
}

Ref<PopupGachaTutorial> TutorialPopups::ShowGachaTutorial(bool isGachaPage) {
    return CPopupManager::SetPopupUI<PopupGachaTutorial>([isGachaPage](PopupGachaTutorial& popup) {
        // Init comes before OpenUI here and in the board's tutorial below; keep this order in
        // both.
        popup.Init();
        popup.OpenUI(isGachaPage);
    });
}

Ref<PopupGachaBoardTutorial> TutorialPopups::ShowGachaBoardTutorial() {
    return CPopupManager::SetPopupUI<PopupGachaBoardTutorial>([](PopupGachaBoardTutorial& popup) {
        popup.Init();
        popup.OpenUI();
    });
}

} // namespace game
