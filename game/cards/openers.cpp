#include "game/ui/openers/card_popups.h"
#include "game/ui/openers/later.h"

namespace game {
using enum POPUP_TYPE;

Ref<PopupCardMission> CardPopups::ShowPopupCardMissionUI(Ref<CMemberCardItem>) { return Later(CARD_MISSION); }

Ref<PopupCardBigScreen> CardPopups::ShowPopupCardBigScreen(Ref<CMemberCardItem>) { return Later(CARD_BIG_SCREEN); }

Ref<PopupCardBigScreen> CardPopups::ShowPopupCardBigScreen(long, bool) { return Later(CARD_BIG_SCREEN); }

Ref<PopupCardAll> CardPopups::ShowPopupCardAll() { return Later(CARD_ALLVIEW); }

Ref<PopupCardExchange> CardPopups::ShowPopupCardExchange(const std::map<long, CardExchangeData>&) { return Later(CARD_EXCHANGE_PREV); }

} // namespace game
