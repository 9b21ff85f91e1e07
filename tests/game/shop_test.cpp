// The shop's screen, slots and popups, against a scripted server.
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/system/global_timer.h"
#include "game/common/records/item_db.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/widgets/price_label_button.h"
#include "game/shop/currency/buy_money_slot.h"
#include "game/shop/currency/popup_buy_ap.h"
#include "game/shop/currency/popup_shop_money_buy.h"
#include "game/shop/currency/popup_with_draw.h"
#include "game/shop/magic/magic_shop_ui.h"
#include "game/shop/magic_shop_data_manager.h"
#include "game/shop/popup_sell_slider.h"
#include "game/shop/popup_shop_item_buy.h"
#include "game/shop/screen/shop_canvas_manager.h"
#include "game/shop/screen/shop_item_slot.h"
#include "game/shop/screen/shop_ui_manager.h"
#include "game/shop/shop_data_manager.h"
#include "game/shop/stones/popup_buy_evolution.h"
#include "game/shop/stones/shop_evo_item_slot.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"

using namespace game;

namespace {

struct Shop : ScriptedServer {
    static constexpr long Heart = 101602001;

    Shop() {
        SetTable("ItemData", {"ID", "ITEM_Type"}, {{std::to_string(Heart), "2"}});
        CItemManager::LoadNormalItemData();
        SetTexts(
            {{"Shop_BonusCash_Percentage", "+{0}%"}, {"Mail_Time_Remaining_Day", "{0}d {1}h"}, {"Shop_Time_Remaining_2", "{0}h {1}m"}});
    }

    // The fixed idx makes a second call replace the first count, not add to it: 10 hearts and then
    // 2 leave 2.
    static void OwnHearts(int count) { CInventoryManager::SetNormalInvenItem({.idx = "1", .gdid = Heart, .cnt = count}); }

    // Builds a product that costs 3 hearts and has one package row. The default of 90000 seconds
    // is 25 hours, just over a day. The gdid is fixed at 1, so a second product that must be told
    // apart needs another.
    static ShopData ProductIn(SUB_CATEGORY tab, PRODUCT_TYPE type, long secondsLeft = 90000) {
        ShopTableData terms{.Product_Type = type, .Category = CATEGORY::SHOP, .SubCategory = tab};
        terms.Price_Type = CASH_TYPE::EVENT_CURRENCY_ITEM;
        terms.Price_ID = Heart;
        terms.Price_Value = 3;
        return {.gdid = 1, .remain_ts = secondsLeft, .TableData = terms, .PackageData = {{.Reward_Value = 1}}};
    }

    // Scripts the answer to later list requests, so it has to run before Open or before the reload
    // that should see these products.
    void Sell(std::vector<ShopData> products) { Answer(SHOP_LIST, R"({"shop": )" + ToJson(ShopDataList{products}) + "}"); }

    // Makes a copy of the layout the root that TextAt and Shows search. Only a layout with a
    // canvas manager is entered; a single slot or label is left for the test to fill.
    void Open(const char* layout) {
        root = Template::Load(layout)->Copy({}, "Root");
        if (Ref<ICanvasManager> screen = root->Get<ICanvasManager>()) screen->EnterContent();
        Play(0.3);
    }

    std::string TextAt(const char* path) const { return root->Find(path)->Get<Text>()->GetText(); }

    bool Shows(const char* path) const { return root->Find(path)->IsActive(); }

    // Counts from the start of the test, as no test here clears sent, so expected numbers include
    // the requests made by Open.
    long Sent(PACKET_ID packet) const { return std::ranges::count(sent, packet); }

    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }

    Ref<Object> root;
};

TEST(ShopEvent, SalePricesRoundTowardZeroAndCopiesClampTheRate) {
    ShopEventDB sale;
    // The event needs Turn as well as IsEvent, and the rate of 250 is cut to 100.
    sale.Copy({.IsEvent = true, .Turn = false, .SaleRate = 250});
    EXPECT_FALSE(sale.IsEvent);
    EXPECT_EQ(sale.SaleRate, 100);
    sale.SaleRate = 15;
    // A rate of 15 leaves 85 percent: 999 becomes 849.15 and then 849, and -10 becomes -8.5 and
    // then -8, where rounding down would give -9.
    for (auto [price, reduced] : {std::pair{999, 849}, {-10, -8}}) {
        sale.CalSalePrice(price);
        EXPECT_EQ(sale.SalePrice, reduced);
    }
}

TEST_F(Shop, APriceThatPassesThirtyTwoBitsIsNotAffordable) {
    ShopData product = ProductIn(SUB_CATEGORY::DNA, PRODUCT_TYPE::SHOP_DNA_PRODUCT);
    OwnHearts(6);
    EXPECT_TRUE(ShopManager::CheckMyMoney(product, 2));
    // The total is 4 times 2^30, or 2^32, which wraps to 0 in 32 bits and would look affordable to
    // a player with 6 hearts.
    product.TableData->Price_Value = 1 << 30;
    EXPECT_FALSE(ShopManager::CheckMyMoney(product, 4));
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP));
}

TEST_F(Shop, ThePriceLabelShowsDiscountsAndSurvivesOddProducts) {
    Open("UI/Shop/PriceLabelButton");
    Ref<PriceLabelButton> label = root->Get<PriceLabelButton>();
    ShopData product{.TableData = ShopTableData{.Price_Type = CASH_TYPE::FREE, .Tag_Type = TAG_TYPE::SALE}};
    label->Init(product);
    EXPECT_TRUE(label->IsBtnInteractable);
    EXPECT_TRUE(Shows("Free"));
    product.TableData->Price_Type = CASH_TYPE::GACHA_MILEAGE;
    label->Init(product);
    EXPECT_FALSE(Shows("Free"));
    product.TableData->Price_Type = CASH_TYPE::GEM;
    // The discount is the saving divided by the old price: 300 of 1000 is 30%, and 300 of 900 is
    // shown with its float digits, not rounded to a whole percent.
    for (auto [before, now, percent] : {std::tuple{1000, 700, "30%"}, {900, 600, "33.33334%"}}) {
        product.TableData->Price_Before_Value = before;
        product.TableData->Price_Value = now;
        label->Init(product);
        EXPECT_EQ(TextAt("Gem/Sale/RatioText"), percent);
    }
    // An old price of 0 gives nothing to divide by. The discount and the sale tag stay hidden,
    // although the product still has the SALE tag.
    product.TableData->Price_Before_Value = 0;
    label->Init(product);
    EXPECT_FALSE(Shows("Gem/Sale"));
    EXPECT_FALSE(Shows("SaleTag"));
}

TEST_F(Shop, AnOwnedCostumeHasNoPriceButton) {
    Open("UI/Shop/BuyMoneyGridSlot");
    ShopData costume = ProductIn(SUB_CATEGORY::EVENT, PRODUCT_TYPE::EVENT_SHOP_PRODUCT);
    costume.PackageData = {{.Reward_Type = PACKAGE_REWARD_TYPE::COSTUME, .is_costume_have = true}};
    // The list holds one product, so the right half of the row has nothing to show. The left half
    // swaps its price for the owned mark.
    root->Get<BuyMoneyGridSlot>()->Show({std::make_shared<ShopData>(costume)}, 0);
    EXPECT_TRUE(Shows("Left/Owned"));
    EXPECT_FALSE(Shows("Left/Price"));
    EXPECT_FALSE(Shows("Right"));
}

TEST_F(Shop, ABonusPercentageTakesAHalfToTheEvenNeighbour) {
    Open("UI/Shop/BuyMoneyGridSlot");
    ShopData gems = ProductIn(SUB_CATEGORY::CRYSTAL, PRODUCT_TYPE::INAPP_CRYSTAL);
    // 1 of 8 is 12.5 percent and 3 of 8 is 37.5; they go to the even neighbours 12 and 38. An
    // amount of 0 must give 0 and not a division by zero.
    for (auto [amount, bonus, percent] : {std::tuple{8, 1, "+12%"}, {8, 3, "+38%"}, {0, 5, "+0%"}}) {
        gems.PackageData = {{.Reward_Value = amount}, {.Reward_Type = PACKAGE_REWARD_TYPE::CRYSTAL, .Reward_Value = bonus}};
        root->Get<BuyMoneyGridSlot>()->Show({std::make_shared<ShopData>(gems)}, 0);
        EXPECT_EQ(TextAt("Left/Bonus/MoneyBonus/BonusText"), percent);
    }
}

TEST_F(Shop, ThePriceLabelMultipliesAndEndsItsCountdown) {
    Open("UI/Shop/PriceLabelButton");
    Ref<PriceLabelButton> label = root->Get<PriceLabelButton>();
    label->Init({.TableData = ShopTableData{.Name = "sale", .Price_Type = CASH_TYPE::GOLD, .Price_Before_Value = 80, .Price_Value = 50}});
    label->SetChange(3);
    EXPECT_EQ(TextAt("Gold/Price"), "150");
    EXPECT_EQ(TextAt("Gold/Sale/OriginPrice"), "240");
    label->SetMagicSaleIcon(20);
    EXPECT_EQ(TextAt("Sale/Text"), "20%");
    // The stream, kept under the product's name, still has 60 seconds to run, so it is Remove that
    // has to end it.
    label->GetTimeStream()->SetTime(60, 0, TimeStreamType::DECREASE);
    label->Remove();
    EXPECT_FALSE(GlobalTimer::HasTimeStream("sale"));
}

TEST_F(Shop, OnlyTheFirstRowOfAHotPackageIsMarked) {
    Open("UI/Shop/PackageRowIcon");
    ShopData product = ProductIn(SUB_CATEGORY::PACKAGE, PRODUCT_TYPE::INAPP_PACKAGE);
    product.TableData->Tag_Type = TAG_TYPE::HOT;
    // The same slot serves both passes, so the second also proves that the mark from index 0 is
    // taken away.
    for (int index : {0, 1}) {
        root->Get<BuyMoneySlotInIconSlot>()->Init();
        root->Get<BuyMoneySlotInIconSlot>()->SetData(product, product.PackageData[0], index);
        EXPECT_EQ(Shows("Bonus"), index == 0);
    }
}

TEST_F(Shop, AContainersRowsShareACountdownAndItsEndAsksForAReload) {
    Open("UI/Shop/SlotShopList");
    Ref<ShopItemSlotListContainer> container = Object::Create("Container")->GetOrAdd<ShopItemSlotListContainer>();
    container->SlotItemPrefab = root;
    // The products differ only in their time. After 1 second no reload is asked for; after 3 the
    // shorter one has ended and asks, though the other has minutes left.
    ShopData brief = ProductIn(SUB_CATEGORY::LIMIT, PRODUCT_TYPE::INAPP_PACKAGE, 2), longer = brief;
    longer.remain_ts = 600;
    container->SetItemSlotList({std::make_shared<ShopData>(brief), std::make_shared<ShopData>(longer)});
    EXPECT_EQ(container->GetObject().ChildCount(), 2);
    Play(1);
    EXPECT_FALSE(ShopManager::Instance().ForceUpdateShopListObserver);
    Play(2);
    EXPECT_TRUE(ShopManager::Instance().ForceUpdateShopListObserver);
}

TEST_F(Shop, OnlyAPackageWithARandomRowShowsTheOdds) {
    ShopData product = ProductIn(SUB_CATEGORY::PACKAGE, PRODUCT_TYPE::INAPP_PACKAGE);
    for (int receiveType : {1, 2}) {
        product.PackageData[0].Receive_Type = receiveType;
        root = &ShopPopups::ShowShopItemBuyPopup(product, false)->GetObject();
        EXPECT_EQ(Shows("Box/String0"), receiveType == 2);
    }
}

TEST_F(Shop, APurchaseAnswerWithoutAProductClosesThePopupAndAsksForAReload) {
    OwnHearts(3);
    root = &ShopPopups::BuyMoneyDatail(ProductIn(SUB_CATEGORY::GOLD, PRODUCT_TYPE::GOLD))->GetObject();
    Play(0.3);
    root->Find("Box/Price")->Get<Button>()->Click();
    Play(0.5);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    EXPECT_TRUE(ShopManager::Instance().ForceUpdateShopListObserver);
}

TEST_F(Shop, ATabWithNothingToListIsHiddenAndThePackagesOpenInstead) {
    ShopData empty = ProductIn(SUB_CATEGORY::EVENT, PRODUCT_TYPE::EVENT_SHOP_PRODUCT);
    // Neither product can be listed: this one has no package rows, the other no time left.
    empty.PackageData.clear();
    Sell({empty, ProductIn(SUB_CATEGORY::LIMIT, PRODUCT_TYPE::INAPP_PACKAGE, 0)});
    // The wanted tab is shared state that the shop reads on opening, so it is set first. It is
    // NONE again afterwards.
    ShopCanvasManager::TabKind() = SUB_CATEGORY::EVENT;
    Open("UI/scenes/ShopUI");
    EXPECT_FALSE(Shows("Content/Tabs/Event"));
    EXPECT_FALSE(Shows("Content/Tabs/Limited"));
    EXPECT_TRUE(Shows("Content/Tabs/Packages/On"));
    EXPECT_EQ(ShopCanvasManager::TabKind(), SUB_CATEGORY::NONE);
    EXPECT_EQ(Sent(SHOP_LIST), 1);
}

TEST_F(Shop, AReloadAskedForBeforeTheShopOpenedDoesNotBlockLaterOnes) {
    Sell({});
    ShopManager::ForceUpdateShopList();
    Open("UI/scenes/ShopUI");
    // Opening makes request 1. The early call adds none, and each later call must add exactly one.
    for (int requests : {2, 3}) {
        ShopManager::ForceUpdateShopList();
        Play(0.2);
        EXPECT_EQ(Sent(SHOP_LIST), requests);
    }
}

TEST_F(Shop, ATabChosenAfterARefusedReloadStaysSelected) {
    Sell({ProductIn(SUB_CATEGORY::LIMIT, PRODUCT_TYPE::INAPP_PACKAGE)});
    Open("UI/scenes/ShopUI");
    Refuse(SHOP_LIST, PURCHASE_LIMIT_EXCEED);
    ShopManager::ForceUpdateShopList();
    Play(0.3);
    // A good answer replaces the refusal before the tap. The reload that failed must not draw the
    // player back to the Limited tab.
    Sell({ProductIn(SUB_CATEGORY::LIMIT, PRODUCT_TYPE::INAPP_PACKAGE)});
    root->Find("Content/Tabs/Packages")->Get<Button>()->Click();
    Play(0.3);
    EXPECT_TRUE(Shows("Content/Tabs/Packages/On"));
    EXPECT_FALSE(Shows("Content/Tabs/Limited/On"));
}

TEST_F(Shop, ATapOnTheSelectedTabAsksAgainAfterARefusal) {
    Sell({ProductIn(SUB_CATEGORY::LIMIT, PRODUCT_TYPE::INAPP_PACKAGE)});
    Open("UI/scenes/ShopUI");
    Refuse(SHOP_LIST, PURCHASE_LIMIT_EXCEED);
    ShopManager::ForceUpdateShopList();
    Play(0.3);
    EXPECT_FALSE(Shows("Content/ScrollView"));
    Sell({ProductIn(SUB_CATEGORY::LIMIT, PRODUCT_TYPE::INAPP_PACKAGE)});
    Ref<Button> tab = root->Find("Content/Tabs/Limited")->Get<Button>();
    // Request 1 came from opening and 2 was refused, so the first tap makes 3. By the second tap
    // the list is there and nothing is asked.
    for (int taps = 0; taps < 2; ++taps) {
        tab->Click();
        Play(0.5);
        EXPECT_TRUE(Shows("Content/ScrollView"));
        EXPECT_EQ(Sent(SHOP_LIST), 3) << "only the first tap asks";
    }
}

TEST_F(Shop, AFullDayAndAFullHourAreShownInTheirOwnUnits) {
    // Both values lie on a limit: 86400 seconds already use the day format and 3600 the hour
    // format.
    for (auto [seconds, text] : {std::pair{86400L, "1d 0h"}, {3600L, "1h 0m"}}) {
        Open("UI/scenes/ShopUI");
        auto product = std::make_shared<ShopData>(ProductIn(SUB_CATEGORY::DNA, PRODUCT_TYPE::SHOP_DNA_PRODUCT, seconds));
        Ref<ShopUIManager> content = root->Find("Content")->Get<ShopUIManager>();
        content->Show();
        content->SetScrollData({product}, SUB_CATEGORY::DNA);
        EXPECT_EQ(TextAt("Content/Info/Top/Time/TimeCount/Time"), text);
    }
}

TEST_F(Shop, TheEndOfTheHeartShopsCountdownLeadsToAnotherTab) {
    Sell({ProductIn(SUB_CATEGORY::DNA, PRODUCT_TYPE::SHOP_DNA_PRODUCT, 2)});
    ShopCanvasManager::TabKind() = SUB_CATEGORY::DNA;
    Open("UI/scenes/ShopUI");
    EXPECT_TRUE(Shows("Content/Tabs/Hearts/On"));
    // The empty list is scripted before the 2 seconds run out, because the reload that follows the
    // countdown must find no heart product.
    Sell({});
    Play(3);
    auto notices = CPopupManager::PopupsOn(PopupPlace::Errors);
    ASSERT_EQ(notices.size(), 1u);
    notices[0]->OnBackKeyPress();
    Play(0.3);
    EXPECT_FALSE(Shows("Content/Tabs/Hearts"));
    EXPECT_TRUE(Shows("Content/Tabs/Packages/On"));
}

TEST_F(Shop, AClosedShopEndsItsTilesCountdownsAndCanBeFilledAgain) {
    ShopData brief = ProductIn(SUB_CATEGORY::LIMIT, PRODUCT_TYPE::INAPP_PACKAGE, 600);
    // The name identifies the tile's countdown in GlobalTimer. Close has to end it long before its
    // 600 seconds are over.
    brief.TableData->Name = "brief";
    Sell({brief});
    Open("UI/scenes/ShopUI");
    EXPECT_TRUE(GlobalTimer::HasTimeStream("brief"));
    root->Find("Content")->Get<ShopUIManager>()->Close();
    Play(0.2);
    EXPECT_FALSE(GlobalTimer::HasTimeStream("brief"));
    root->Get<ICanvasManager>()->EnterContent();
    Play(0.3);
    EXPECT_TRUE(root->Find("Content/ScrollView")->Get<ListView>()->ShownRow(0)->Find("Slot/Price")->IsActive());
}

// Opens the evolution popup with two products, gdid 1 on tile 0 and gdid 2 on tile 1, and 10
// hearts to share between them. List and hearts are set before the popup opens, and the tiles are
// collected after Play, once the answer has filled it.
struct Stones : Shop {
    Stones() {
        ShopData first = ProductIn(SUB_CATEGORY::NONE, PRODUCT_TYPE::CARD_EVOL), second = first;
        second.gdid = 2;
        Sell({first, second});
        OwnHearts(10);
        popup = ShopPopups::BuyEvolution({});
        Play(0.5);
        tiles = popup->GetObject().AllInChildren<ShopEvoItemSlot>();
    }

    Ref<PopupBuyEvolution> popup;
    std::vector<Ref<ShopEvoItemSlot>> tiles;
};

TEST_F(Stones, ATypedCountIsLimitedToTheHeartsThatOtherTilesLeave) {
    tiles.at(0)->CheckDNAAmount(4, false);
    // Tile 0 holds 4 of the 10 hearts, so 6 are left: 5 fits and 20 is cut to 6. A negative entry
    // becomes 0, while text that is no number gives the full 6. A count is compared with the
    // hearts directly, without the product's price of 3.
    for (auto [typed, count] : {std::pair{"5", 5}, {"20", 6}, {"-3", 0}, {"many", 6}, {"", 6}}) {
        tiles.at(1)->GetInputItemCount(typed);
        EXPECT_EQ(popup->GetSelectItemCnt(2), count) << typed;
    }
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 2u) << "one shortage notice at a time";
}

TEST_F(Stones, ACountCanBeLoweredAfterTheHeartsHaveShrunk) {
    tiles.at(0)->CheckDNAAmount(8, false);
    OwnHearts(2);
    // Only 2 hearts are left, yet going down from 8 to 7 is accepted. The other tile then has 2 -
    // 7 to spend, which has to count as 0.
    tiles[0]->CheckDNAAmount(7, false);
    EXPECT_EQ(popup->GetSelectItemCnt(1), 7);
    tiles.at(1)->GetInputItemCount("1");
    EXPECT_EQ(popup->GetSelectItemCnt(2), 0);
}

TEST_F(Stones, TheButtonsStayOffWhileTheFocusMovesToAnotherTile) {
    // EditingCount is false here while a field has the focus and true once none has. Tile 1 is
    // focused before tile 0, so the second pass covers one field losing the focus as another gains
    // it.
    for (int typing : {1, 0}) {
        tiles.at(typing)->Find<InputField>("ItemCount/Count_InputField")->Focus();
        Play(0.5);
        for (Ref<ShopEvoItemSlot> tile : tiles) EXPECT_FALSE(tile->EditingCount());
    }
    tiles[0]->Find<InputField>("ItemCount/Count_InputField")->Unfocus();
    Play(0.5);
    EXPECT_TRUE(tiles[0]->EditingCount());
}

TEST_F(Stones, ADoubleTapBuysOnceAndARefusalFreesTheButton) {
    Refuse(SHOP_BUY, PURCHASE_LIMIT_EXCEED);
    tiles.at(0)->CheckDNAAmount(2, false);
    Ref<Button> buy = tiles[0]->Find<Button>("Currency/Purpleheart");
    // The two taps of a pass may send one request between them. The second pass reaches 2 only if
    // the refusal of the first has freed the button.
    for (int requests : {1, 2}) {
        buy->Click();
        buy->Click();
        Play(0.5);
        EXPECT_EQ(Sent(SHOP_BUY), requests);
    }
}

TEST_F(Shop, AFailedRenewalIsNotRepeatedUntilThePlayerActs) {
    CPlayer::SetTutorialRandom({70});
    // With a reset time of 0 the stock is already over when the screen opens, so it asks for a new
    // one by itself. The tap below makes the second request.
    Answer(SHOP_MAGIC_LIST, Format(R"({{"shop": {{"reset_time": 0, "now": {0}, "magic_shop_list": [{{"btid": 1}}]}}}})", Now));
    Refuse(SHOP_MAGIC_OPEN, PURCHASE_LIMIT_EXCEED);
    Open("UI/scenes/MagicShopUI");
    Play(5);
    EXPECT_EQ(Sent(SHOP_MAGIC_OPEN), 1);
    root->FindDeep("BtnOpen")->Get<Button>()->Click();
    Play(5);
    EXPECT_EQ(Sent(SHOP_MAGIC_OPEN), 2);
}

TEST_F(Shop, OnlySevenSoldOutDoorsBringANewStock) {
    CPlayer::SetTutorialRandom({70});
    // The other doors have no pieces, so the last one decides: with 1 piece left nothing is
    // opened, and -1 counts as sold out like 0.
    for (auto [lastDoorsPieces, openings] : {std::pair{1, 0}, {-1, 1}}) {
        MagicShopList stock;
        stock.reset_time = 600;
        stock.now = Now;
        stock.magic_shop_list.resize(7);
        stock.magic_shop_list.back().remain_cnt = lastDoorsPieces;
        Answer(SHOP_MAGIC_LIST, R"({"shop": )" + ToJson(stock) + "}");
        Open("UI/scenes/MagicShopUI");
        EXPECT_EQ(Sent(SHOP_MAGIC_OPEN), openings);
    }
}

// The screen is taken by value so that the coroutine keeps its own handle while it waits for the
// answer.
Async<> BuyFrom(Ref<MagicShopUI> screen) {
    CS_SHOP_MAGIC_BUY request;
    auto answer = co_await Send(request);
    screen->OnPurchased(answer);
}

TEST_F(Shop, ThePurchaseThatSellsOutTheSeventhDoorBringsANewStock) {
    CPlayer::SetTutorialRandom({70});
    MagicShopList stock;
    stock.reset_time = 600;
    stock.now = Now;
    stock.magic_shop_list.resize(7);
    // The purchase answer is written while the seven doors are still empty. Only then does the
    // first door get its one piece for the list, so the purchase appears to take it.
    Answer(SHOP_MAGIC_BUY, R"({"shop": )" + ToJson(stock) + "}");
    stock.magic_shop_list[0] = {.btid = 4, .gdid = 1, .price = 1, .remain_cnt = 1};
    Answer(SHOP_MAGIC_LIST, R"({"shop": )" + ToJson(stock) + "}");
    Open("UI/scenes/MagicShopUI");
    ASSERT_EQ(Sent(SHOP_MAGIC_OPEN), 0);
    Ref<MagicShopUI> screen = root->Get<CMagicShopCanvasManager>()->GetMagicShopUI();
    screen->RunWhileAlive(BuyFrom(screen));
    Play(1);
    EXPECT_EQ(Sent(SHOP_MAGIC_OPEN), 1);
}

TEST_F(Shop, ADoorWithoutStockIsSoldOutAndADoorWithoutAMemberIsHidden) {
    CPlayer::SetTutorialRandom({70});
    // The table gives door 1 to member 4 and leaves door 2 without a member. The answer stocks
    // only btid 1, so door 1 has nothing to sell.
    SetTable("magic_shop_slot", {"order", "member_id"}, {{"1", "4"}});
    CMagicShopDataManager::LoadMagicShopSlotTableData();
    Answer(SHOP_MAGIC_LIST,
           Format(R"({{"shop": {{"reset_time": 600, "now": {0}, "magic_shop_list": [{{"btid": 1, "remain_cnt": 1}}]}}}})", Now));
    Open("UI/scenes/MagicShopUI");
    EXPECT_TRUE(root->Find("MagicShop/UI/Door/1")->FindDeep("SoldOut")->IsActive());
    EXPECT_FALSE(root->Find("MagicShop/UI/Door/2")->Child(0)->IsActive());
}

TEST_F(Shop, DoorFlagsBelongToOnePlayer) {
    CPlayer::Instance().PID = "first";
    CMagicShopDataManager::SetShopOpen(MEMBER_TYPE::MEMBER_TOVIK, true);
    EXPECT_TRUE(CMagicShopDataManager::GetShopOpen(MEMBER_TYPE::MEMBER_TOVIK));
    CPlayer::Instance().PID = "second";
    EXPECT_FALSE(CMagicShopDataManager::GetShopOpen(MEMBER_TYPE::MEMBER_TOVIK));
}

TEST_F(Shop, ThePlainPopupsOpenAndTheBackKeyClosesThem) {
    std::vector<Ref<Popup>> popups{ShopPopups::BuyAP(), ShopPopups::ShowPopSellItemSlider(5), ShopPopups::ShowPopupWithDraw()};
    Play(0.3);
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 3u);
    // The popups are closed in the order they opened, the lowest first, and must be gone at once,
    // without a further Play.
    for (Ref<Popup> popup : popups) popup->OnBackKeyPress();
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

} // namespace
