#include "game/ui/openers/gacha_popups.h"
#include "game/ui/openers/later.h"

namespace game {
using enum POPUP_TYPE;

Ref<PopupGacha> GachaPopups::ShowGachaPopup() { return Later(GACHA_POPUP); }

Ref<PopupGachaItem> GachaPopups::ShowGachaItem(const std::vector<GachaReward>&) { return Later(REWARD_GACHA_ITEM); }

Ref<PopupGachaItemBuy> GachaPopups::ShowGachaItemBuyPopup(const GachaData&, bool) { return Later(GACHA_ITEMBUY_POPUP); }

Ref<PopupGachaLuckyBox> GachaPopups::ShowGachaLuckyBoxPopup() { return Later(GACHA_LUCKYBOX_POPUP); }

Ref<PopupGachaPremiumLuckyBox> GachaPopups::ShowGachaPremiumLuckyBoxPopup(const GachaData&) { return Later(GACHA_PREMIUM_POPUP); }

Ref<PopupGachaPremiumLuckyBox> GachaPopups::ShowGachaPremiumLuckyBoxPopup(const MailDB&, long) { return Later(GACHA_PREMIUM_POPUP); }

Ref<PopupGachaPremiumLuckyBox> GachaPopups::ShowGachaPremiumLuckyBoxPopup(std::string, std::vector<long>) {
    return Later(GACHA_PREMIUM_POPUP);
}

Ref<PopupGachaResult> GachaPopups::ShowPopupGachaResult() { return Later(GACHA_RESULT); }

Ref<PopupGachaBoardItemRate> GachaPopups::ShowGachaBoardItemRate(const std::vector<GachaBoardRate>&, long) {
    return Later(GACHA_BOARD_RATE);
}

Ref<PopupGachaBoardStylingBox> GachaPopups::ShowGachaBoardStylingBox(const GachaBoardRate&) { return Later(GACHA_BOARD_STYLING_BOX); }

Ref<PopupChangeStylingReward> GachaPopups::ShowChangeStylingReward(REWARD_TYPE, long, int) { return Later(CHANGE_STYLING_REWARD); }

} // namespace game
