// The rules of the shop and the magic shop, on the demo's tables.
#include "server/goods.h"
#include "tests/server/account_fixture.h"

using namespace server;
using enum PacketId;

namespace {

struct ShopRules : AccountFixture {
    static constexpr long FirstRelay = 2002, SecondRelay = 2003, MorningTreat = 2101, Key = 101608002;

    ErrorCode Buy(long product, long count = 1) {
        return RefusalOf([&] { Send(SHOP_BUY, Json::Object({{"gdid", product}, {"cnt", count}})); });
    }
};

TEST_F(ShopRules, ADailyLimitHoldsUntilTheNextDay) {
    // A refused count does not use up the day's limit, as the next purchase shows.
    EXPECT_EQ(Buy(MorningTreat, -1), INVALID_ARGUMENT);
    EXPECT_EQ(Buy(MorningTreat), SUCCESS);
    EXPECT_EQ(Buy(MorningTreat), PURCHASE_LIMIT_EXCEED);
    // The limit ends with the account's day, at five in the morning, and not 24 hours after the
    // purchase.
    call.now += call.SecondsToNextDay();
    EXPECT_EQ(Buy(MorningTreat), SUCCESS);
}

TEST_F(ShopRules, AnOfferEndsADayAfterItWasFirstSeen) {
    // Seeing the list starts the offer's clock; 86400 seconds later, to the second, it is over.
    Send(SHOP_LIST, Json::Object({{"kind", 2}}));
    call.now += 86400;
    EXPECT_EQ(Buy(FirstRelay), SHOP_TIME_OVER);
}

TEST_F(ShopRules, AnOffersClockStopsWhereItsWeekEnds) {
    // One hour before the week ends, an offer seen for the first time gets that hour and not its
    // full day.
    call.now += call.SecondsToNextWeek() - 3600;
    const Node products(Send(SHOP_LIST, Json::Object({{"kind", 2}}))["shop"]["shop_list"]);
    EXPECT_EQ((*products.Find("gdid", FirstRelay))["remain_ts"].Int(), 3600);
}

TEST_F(ShopRules, ARelayPackageGoesToTheMailboxAndAnnouncesTheNext) {
    // The second package cannot be bought before the first.
    EXPECT_EQ(Buy(SecondRelay), SHOP_CANT_BUYABLE);
    long gold = Owned(call, GoodsType::GOLD);
    EXPECT_EQ(Buy(FirstRelay), SUCCESS);
    // The contents wait in the mail, so the gold stays as it was until that is opened.
    EXPECT_EQ(Owned(call, GoodsType::GOLD), gold);
    EXPECT_TRUE(call.player["mail"].Find("tab", 2));
    EXPECT_TRUE(call.common["alarm"]["shop_list"].Find("gdid", SecondRelay));
}

TEST_F(ShopRules, TheLogContextFollowsAPackageFromThePurchaseToItsOpening) {
    Buy(FirstRelay);
    EXPECT_EQ(call.LogContext()["ProductIdx"].Int(), FirstRelay);
    EXPECT_EQ(call.LogContext()["ProductCnt"].Int(), 1);
    // Copied before the mail is read, because that request writes its own log context, which must
    // list the very same mail.
    Json sent = Json(call.LogContext())["GetMailbox"][0];
    ASSERT_GT(sent["cnt"].Int(), 0);

    Send(MAIL_READ, Json::Object({{"idx", sent["idx"]}, {"tab", 2}}));
    Json opened = call.LogContext();
    EXPECT_EQ(opened["GetMailbox"].Print(), Json::List({sent}).Print());
    EXPECT_EQ(opened["MailType"].Print(), "[16]");
    // The opening names the product again, here as text, so the goods can be traced to their
    // purchase.
    EXPECT_EQ(opened["IAPItemID"].Text(), std::to_string(FirstRelay));
    EXPECT_EQ(opened["UserPayment"].Int(), 1);
}

TEST_F(ShopRules, AnOutfitThatCameWithAWardrobeIsNoLongerSold) {
    constexpr long WinterWardrobe = 2153, BexosWinterOutfit = 2531, ElvosWinterOutfit = 2535, Heart = 101602001;
    // Has to cover both purchases that are meant to succeed, the wardrobe and the other outfit.
    Give(call, {{GoodsType::GOLD, 0, 6000}, {GoodsType::ITEM, Heart, 40}});
    EXPECT_EQ(Buy(WinterWardrobe), SUCCESS);
    Node listed(Send(SHOP_LIST, Json::Object({{"kind", 2}}))["shop"]["shop_list"]);
    EXPECT_FALSE(listed.Find("gdid", WinterWardrobe));
    EXPECT_FALSE(listed.Find("gdid", BexosWinterOutfit));
    // The wardrobe already brought this outfit, so it counts as bought although it never was on
    // its own. The next line shows that another winter outfit stays on sale.
    EXPECT_EQ(Buy(BexosWinterOutfit), PURCHASE_LIMIT_EXCEED);
    EXPECT_EQ(Buy(ElvosWinterOutfit), SUCCESS);
}

TEST_F(ShopRules, TheMagicStockChangesOnlyByTimeOrForKeys) {
    Json first = Send(SHOP_MAGIC_OPEN)["shop"]["magic_shop_list"];
    EXPECT_EQ(first.Size(), 7);
    // Opening the shop again must not draw a new stock.
    EXPECT_EQ(Send(SHOP_MAGIC_OPEN)["shop"]["magic_shop_list"].Print(), first.Print());
    // Type 1 asks for a new stock at once, which costs keys that the account does not have yet.
    EXPECT_NE(RefusalOf([&] { Send(SHOP_MAGIC_OPEN, Json::Object({{"type", 1}})); }), SUCCESS);
    // With keys in hand, the refusal below can only come from the time: after an hour the purchase
    // still names goods of the old stock.
    Give(call, {{GoodsType::ITEM, Key, 100}});
    call.now += 3600;
    Json purchase = Json::Object({{"btid", first[0]["btid"]}, {"gdid", first[0]["gdid"]}, {"cnt", 1}});
    EXPECT_EQ(RefusalOf([&] { Send(SHOP_MAGIC_BUY, purchase); }), MAGIC_SHOP_TIME_RESET);
}

} // namespace
