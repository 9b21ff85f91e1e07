// The logs of the shops, the gacha and the gacha board.
#include "engine/text/format.h"
#include "game/common/records/gacha_records.h"
#include "game/common/records/magic_shop_records.h"
#include "game/common/types/shop_data.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/logs/game_log.h"

namespace game {
using enum LOG_KEY;

// Maps the game's cash types to the numbers of the log. The tutorial flag matters for FREE alone;
// the other types ignore it.
CorvaneLog::LOG_CASH_TYPE CorvaneLog::Convert_Log_CashType(CASH_TYPE cashType, bool isTutorial) {
    switch (cashType) {
        // A purchase without a cash type is logged as free, even in the tutorial.
        case CASH_TYPE::NULL_: return LOG_CASH_TYPE::FREE;
        case CASH_TYPE::EVENT_CURRENCY_ITEM: return LOG_CASH_TYPE::EVENT_CURRENCY_ITEM;
        case CASH_TYPE::INAPP_PURCHASE: return LOG_CASH_TYPE::INAPP_PURCHASE;
        case CASH_TYPE::FREE: return isTutorial ? LOG_CASH_TYPE::TUTORIAL : LOG_CASH_TYPE::FREE;
        // The remaining types are shifted so that GOLD becomes 0 and the type one above it becomes
        // 1. This holds only while both enums keep these types in the same order without gaps, so
        // a type that breaks the order needs a case of its own above.
        default: return LOG_CASH_TYPE(int(cashType) - int(CASH_TYPE::GOLD));
    }
}

void CorvaneLog::SendCorvaneLog_Shop_INGame(const RewardDB* reward) {
    GameLog log(reward);
    log.Write({GetItemIdx, MyItemIdx, GetDNA, MyDNA, UseDNA, GetMailbox, MailboxMapping, ProductIdx, ProductCnt, GetGold, GetWing});
    log.Write({UseItemIdx, UseFreeCrystal, UsePaidCrystal, UseGold, MyFreeCrystal, MyPaidCrystal, MyGold, MyWing});
    log.Write({MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, UseEventMoney, MyBefEventMoney, MyEventMoney});
    log.Send(LogIds::ShopInGame);
}

// Lists UserPayment and the two IAP keys but no Use keys, whereas the in-game shop log above lists
// the items and currencies used and no payment.
void CorvaneLog::SendCorvaneLog_Shop_UsePackage(const RewardDB* reward) {
    GameLog log(reward);
    log.Write({UserPayment, GetItemIdx, MyItemIdx, GetDNA, MyDNA, GetMailbox, MailboxMapping, IAPItemID, IAPItemType});
    log.Write({GetFreeCrystal, GetPaidCrystal, MyFreeCrystal, MyPaidCrystal, MyBefFreeCrystal, MyBefPaidCrystal});
    log.Write({GetEventMoney, MyBefEventMoney, MyEventMoney});
    log.Send(LogIds::ShopUsePackage);
}

void CorvaneLog::SendCorvaneLog_Shop_Gacha(const RewardDB* reward, CASH_TYPE cashType, long useGatchaTicketIdx, bool selectGacha,
                                           bool isEventGacha, long lGachaTableID, bool isTutorial) {
    const LogInfoDB& context = CPlayer::GetLogInfo();
    GameLog log(reward);
    // The group joins the product and the converted cash type. Product 1203 bought with GOLD gives
    // "1203-0", and a missing product index counts as 0.
    log.SetLogKey(GatchaGroupIdx, Format("{0}-{1}", context.ProductIdx.value_or(0), int(Convert_Log_CashType(cashType, isTutorial))));
    // A positive ticket index leaves out the gained items, cards and mileage. Zero or less means
    // that no ticket was used, and the gains are written. The ticket index itself is set further
    // down in both cases.
    if (useGatchaTicketIdx <= 0) log.Write({GetItemIdx, MyItemIdx, GetCardIdx, MyCardIdx, GetMileage});
    log.Write({UseFreeCrystal, UsePaidCrystal, UseGold, UseMileage});
    log.SetDecimal(UseGatchaTicketIdx, useGatchaTicketIdx);
    log.SetLogKey(GatchaType, int(selectGacha));
    // A negative FreeBuy leaves the key out altogether, so 0 still reaches the log as a value of
    // its own.
    if (context.FreeBuy >= 0) log.SetLogKey(IsFreeGatcha, context.FreeBuy);
    log.Write({MyFreeCrystal, MyPaidCrystal, MyGold, MyMileage, MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefMileage});
    log.SetLogKey(EventGatcha, int(isEventGacha));
    // Table ids start at 1 here; 0 or less leaves the key out.
    if (lGachaTableID >= 1) log.SetLogKey(GachaTableID, lGachaTableID);
    log.Send(LogIds::ShopGacha);
}

void CorvaneLog::SendCorvaneLog_Shop_GachaBoardStart(int evtIdx, long boardId, long cardIndex) {
    GameLog log;
    // The start log joins three parts, so event 4, board 12 and card 3 give "4-12-3". The pick log
    // below uses the same key with only the first two, "4-12", and puts the position under
    // GachaBoardPickNumber.
    log.SetLogKey(GachaBoardType, Format("{0}-{1}-{2}", evtIdx, boardId, cardIndex));
    log.Send(LogIds::ShopGachaBoardStart);
}

void CorvaneLog::SendCorvaneLog_Shop_GachaBoardPick(const RewardDB* reward, int evtIdx, long boardId, const GachaBoardSelection* selection,
                                                    bool autoOpen) {
    GameLog log(reward);
    log.SetLogKey(GachaBoardType, Format("{0}-{1}", evtIdx, boardId));
    // The selection may be null, in which case the pick is logged without its number and without
    // the reward text below.
    if (selection) log.SetLogKey(GachaBoardPickNumber, selection->position);
    log.Write({UseFreeCrystal, UsePaidCrystal, UseGold, MyFreeCrystal, MyPaidCrystal, MyGold});
    log.Write({MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold});
    log.Write({GetItemIdx, MyItemIdx, GetCardIdx, MyCardIdx, GetGold, GetDNA, MyDNA, GetWing, MyWing});
    // Each part is checked before the next is read, since both the selection and its reward can be
    // absent. A count below 1 also leaves the key out. Type 3, id 501 and count 2 give "3-501-2".
    if (selection && selection->real && selection->real->rw_cnt >= 1) {
        const auto& real = *selection->real;
        log.SetLogKey(LOG_KEY::ChangeStylingReward, Format("{0}-{1}-{2}", real.rw_t, real.rw_i, real.rw_cnt));
    }
    log.SetLogKey(AutoOpen, int(autoOpen));
    log.Send(LogIds::ShopGachaBoardPick);
}

void CorvaneLog::SendCorvaneLog_MagicShop_Buy(const RewardDB* reward, MEMBER_TYPE member, int remainCount) {
    GameLog log(reward);
    log.SetLogKey(MemberType, int(member));
    log.Write({UseItemIdx, GetItemIdx});
    log.WriteOwnedItemsAndCostumes();
    // The remaining count comes from the caller, not from the reward.
    log.SetLogKey(RemainCount, remainCount);
    log.Send(LogIds::MagicShopBuy);
}

void CorvaneLog::SendCorvaneLog_MagicShop_Reset(const std::vector<MagicShopServerData>& list, bool isFree, const RewardDB* reward) {
    GameLog log(reward);
    log.SetLogKey(IsFree, isFree ? 0 : 1); // The log service reads 0 as free and 1 as paid.
    log.Write({UseItemIdx, MyItemIdx});
    // The key names are built at run time, so they go in as text through Add and not as a LOG_KEY.
    // Numbering starts at 1: two entries give MagicShopItem1, MagicShopDiscount1, MagicShopItem2
    // and MagicShopDiscount2. An empty list adds none.
    for (size_t i = 0; i < list.size(); ++i) {
        log.Add(Format("MagicShopItem{0}", i + 1), list[i].gdid);
        log.Add(Format("MagicShopDiscount{0}", i + 1), list[i].discount);
    }
    log.Send(LogIds::MagicShopReset);
}

} // namespace game
