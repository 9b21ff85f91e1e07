// The popups of the draws and of the gacha boards.
// Defined in gacha/openers.cpp.
#pragma once
#include "engine/core/ref.h"
#include <string>
#include <vector>

namespace game {
using namespace engine;

class PopupChangeStylingReward;
class PopupGacha;
class PopupGachaBoardItemRate;
class PopupGachaBoardStylingBox;
class PopupGachaItem;
class PopupGachaItemBuy;
class PopupGachaLuckyBox;
class PopupGachaPremiumLuckyBox;
class PopupGachaResult;
// A scoped enum declared without an underlying type is an int. That makes it complete here, so
// ShowChangeStylingReward can take it by value. Its definition must keep int, or the two
// declarations clash.
enum class REWARD_TYPE;
struct GachaBoardRate;
struct GachaData;
struct GachaReward;
struct MailDB;

struct GachaPopups {
    static Ref<PopupGacha> ShowGachaPopup();
    static Ref<PopupGachaItem> ShowGachaItem(const std::vector<GachaReward>& itemList);
    static Ref<PopupGachaItemBuy> ShowGachaItemBuyPopup(const GachaData& gachaData, bool isChallenge);
    static Ref<PopupGachaLuckyBox> ShowGachaLuckyBoxPopup();
    // The three overloads return the same popup type and differ in their source: a GachaData, a
    // mail together with a gachaDataID, or a ready title and card list. The arguments alone decide
    // which one is called.
    static Ref<PopupGachaPremiumLuckyBox> ShowGachaPremiumLuckyBoxPopup(const GachaData& clickGachaData);
    static Ref<PopupGachaPremiumLuckyBox> ShowGachaPremiumLuckyBoxPopup(const MailDB& mailDB, long gachaDataID);
    static Ref<PopupGachaPremiumLuckyBox> ShowGachaPremiumLuckyBoxPopup(std::string title, std::vector<long> cards);
    // Opens the result, in place of one that is already shown.
    static Ref<PopupGachaResult> ShowPopupGachaResult();
    static Ref<PopupGachaBoardItemRate> ShowGachaBoardItemRate(const std::vector<GachaBoardRate>& rateList, long select_card);
    static Ref<PopupGachaBoardStylingBox> ShowGachaBoardStylingBox(const GachaBoardRate& boxInfo);
    static Ref<PopupChangeStylingReward> ShowChangeStylingReward(REWARD_TYPE rw_t2, long rw_i, int rw_cnt);
};

} // namespace game
