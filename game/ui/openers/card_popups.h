// The popups of the member cards.
// Defined in cards/openers.cpp.
#pragma once
#include "engine/core/ref.h"
#include <map>

namespace game {
using namespace engine;

class CMemberCardItem;
class PopupCardAll;
class PopupCardBigScreen;
class PopupCardExchange;
class PopupCardMission;
struct CardExchangeData;

struct CardPopups {
    static Ref<PopupCardMission> ShowPopupCardMissionUI(Ref<CMemberCardItem> data);
    static Ref<PopupCardBigScreen> ShowPopupCardBigScreen(Ref<CMemberCardItem> data);
    // Finds the card by its id instead of an item; isAll has no default, so both arguments must be
    // given.
    static Ref<PopupCardBigScreen> ShowPopupCardBigScreen(long cardId, bool isAll);
    static Ref<PopupCardAll> ShowPopupCardAll();
    // Code that builds this map needs the full definition of CardExchangeData, which is only
    // declared here.
    static Ref<PopupCardExchange> ShowPopupCardExchange(const std::map<long, CardExchangeData>& list);
};

} // namespace game
