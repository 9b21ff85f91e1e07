// What things are, and which of them the player owns.
#include "engine/data/json.h"
#include "engine/net/scripted_http.h"
#include "engine/scene/template.h"
#include "game/app/system/defines.h"
#include "game/cards/card_management_manager.h"
#include "game/collections/closet/cosmetic_manager.h"
#include "game/common/records/mail_db.h"
#include "game/data/tables/data_manager.h"
#include "game/net/packet/packet_define.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include "tests/game/data_table_bytes.h"
#include <gtest/gtest.h>

namespace game {
namespace {

// Gives each test the same small tables, already loaded. Their rows are chosen for their edge
// cases: repeated ids, ids of 0 and below, an id shared by an item and a costume, and a number too
// large for its field.
class Items : public testing::Test {
  protected:
    Items() {
        // Loaded before the cards, because the 70 becomes the level of the last reward tier of a
        // card.
        Table(EDataDefine::DATA_TABLE_CONFIGURE, {"str_Type", "value_ID", "str_value"},
              {{"MEMBERCARD_2ND_MOBILE_REWARD_LV", "50", ""}, {"MEMBERCARD_3RD_MOBILE_REWARD_LV", "70", ""}});
        CDefines::LoadConfigure();
        // Id 1 comes twice, 0 and -5 are not valid ids, and 7 is also the id of a costume. Items
        // 21 to 23 are the card draws that the mail cases below use.
        Table(EDataDefine::DATA_TABLE_ITEM, {"ID", "Name_ID", "ITEM_Type", "Item_SubType_ID", "Item_Value", "Resource_ID"},
              {{"1", "one", "2", "1", "0", "11"},
               {"0", "none", "2", "1"},
               {"1", "again", "2", "1"},
               {"-5", "none", "2", "1"},
               {"7", "seven", "2", "3"},
               {"21", "draw", "1", "2", "5"},
               {"22", "pick", "1", "3", "6"},
               {"23", "empty", "1", "2", "0"}});
        // Type 5 rows are backgrounds and type 6 rows are stickers. The shirt has a SetLink as
        // well, to show that it is taken over for stickers and not for clothes.
        Table(EDataDefine::DATA_TABLE_ITEM_COSMETIC, {"ID", "Member_Type", "Name_ID", "ITEM_Type", "SetLink"},
              {{"7", "4", "shirt", "3", "12"},
               {"31", "0", "city", "5", "0"},
               {"32", "0", "beach", "5", "0"},
               {"41", "0", "star", "6", "12"},
               {"42", "0", "heart", "6", "11"},
               {"43", "0", "moon", "6", "12"}});
        Table(EDataDefine::DATA_TABLE_ITEM_SET, {"ID", "Set_Item_01_ID", "Set_Item_02_ID", "Set_Item_03_ID", "Set_Item_04_ID"},
              {{"0", "800", "0", "900", "0"}});
        // MemberCard_Change names the card that a card turns into: 101 becomes 102 and 102 becomes
        // 103. With -1 or 0 there is no further card, so 103 ends the chain and 201 stands alone.
        Table(EDataDefine::DATA_TABLE_MEMBER_CARD,
              {"index", "MemberCard_Member", "MemberCard_Grade", "MemberCard_LvLimit", "MemberCard_ChangeLV", "MemberCard_Change",
               "Get_Mobile", "Special_Mobile", "Levelup_Mobile", "MemberCard_IntimacyLV1", "MemberCard_IntimacyLV2",
               "MemberCard_IntimacyLV3", "MemberCard_IntimacyReward2_3"},
              {{"101", "1", "2", "30", "30", "102", "5", "6", "7", "0", "20", "40", "99"},
               {"102", "1", "3", "50", "50", "103"},
               {"103", "1", "4", "70", "300", "-1"},
               {"201", "2", "3", "30", "30", "0"}});
        Load();
    }

    // Kept apart from the constructor so that a test can load the same tables again, with or
    // without clearing the items first.
    static void Load() {
        CItemManager::LoadNormalItemData();
        CItemManager::LoadItemSetData();
        CItemManager::LoadCosmeticItemData();
        CItemManager::LoadMemberCardItemData();
    }

    // Fills short rows with empty cells up to the number of columns, which lets the tables above
    // leave out what a test does not need. A row with too many cells would be cut without notice.
    static void Table(const char* name, const std::vector<std::string>& columns, std::vector<std::vector<std::string>> rows) {
        for (auto& row : rows) row.resize(columns.size());
        SetTable(name, columns, rows);
    }

    // Hands over all records in one call, as one answer of the server would. R decides which part
    // of the inventory they go to: items, costumes or cards.
    template <class R> static void Take(std::vector<const char*> records) {
        std::vector<R> all;
        for (const char* record : records) all.push_back(Json::Parse(record).As<R>());
        CInventoryManager::SetInvenItems(all);
    }

    // An empty inventory gives an empty text. Each entry ends with a space, the last one too, so
    // the expected texts end with one as well.
    static std::string Owned(ITEM_TYPE type) { // "number:id x count"
        std::string all;
        for (Ref<CItem> item : CInventoryManager::GetInventoryItems(type))
            all += std::to_string(item->UniqueID) + ":" + std::to_string(item->GetItemID()) + "x" + std::to_string(item->ItemCount) + " ";
        return all;
    }

    // Members are built before the constructor body runs, so the stage is there when the tables
    // are set and loaded.
    Stage stage{{.content = "content"}};
};

TEST_F(Items, AreWhatTheirTablesSay) {
    // The first row of an id counts, so the later row named "again" changes nothing.
    EXPECT_EQ(CItemManager::GetNormalItemData(1)->Name_ID, "one");
    EXPECT_FALSE(CItemManager::IsExistItem(0));
    EXPECT_FALSE(CItemManager::IsExistItem(-5));
    // Gold is no item, so nothing is found although an item with id 1 exists.
    EXPECT_FALSE(CItemManager::GetItemInfo(REWARD_TYPE::GOLD, 1));
    EXPECT_EQ(CItemManager::GetItemInfoAll(7)->Name_ID, "seven") << "an item goes before a costume of the same id";
    EXPECT_EQ(CItemManager::GetItemInfo(REWARD_TYPE::COSTUME, 7)->Name_ID, "shirt");
    EXPECT_EQ(CItemManager::GetCosmeticData(7)->SetId, 0);
    EXPECT_EQ(CItemManager::GetCosmeticData(41)->SetId, 12);
    // Empty places in a set are skipped, which leaves 800 and 900. Unlike an item, a set may have
    // the id 0.
    EXPECT_EQ(CItemManager::GetItemSetInfo(0)->Set_Item_ID_Dic, (std::vector<long>{800, 900}));
    EXPECT_EQ(CItemManager::GetItemMemberType(ITEM_TYPE::COSMETIC, 7), MEMBER_TYPE::MEMBER_TOVIK);
    EXPECT_EQ(CItemManager::GetAllStickerItems().size(), 3u);

    // Attachment kind 12 is needed for a draw, so item 21 fails under kind 5. Subtype 2 is drawn
    // at once and subtype 3 lets the player pick, with Item_Value 6 as the result. Item 23 has the
    // value 0 and item 1 is no draw, so both count as neither. Picked is 0 where there is no pick.
    struct {
        int Kind, Item;
        bool Any, AtOnce;
        long Picked;
    } mails[] = {
        {12, 21, true, true, 0}, {12, 22, true, false, 6}, {12, 23, false, false, 0}, {12, 1, false, false, 0}, {5, 21, false, false, 0}};

    for (const auto& each : mails) {
        MailDB mail;
        mail.att_type = each.Kind;
        mail.att_id = each.Item;
        EXPECT_EQ(CItemManager::IsCardGachaItem(mail), each.Any) << each.Item;
        EXPECT_EQ(CItemManager::IsNormalGachaItem(mail), each.AtOnce) << each.Item;
        EXPECT_EQ(CItemManager::IsSelectCardGachaItem(mail).value_or(0), each.Picked) << each.Item;
    }

    // Holding on to the old item also keeps its address in use, so the comparison after the
    // clearing cannot be fooled by a new item at the same place.
    std::shared_ptr<CNormalItemAttr> known = CItemManager::GetNormalItemData(1);
    Load();
    EXPECT_EQ(CItemManager::GetNormalItemData(1), known) << "a second load keeps the items that are there";
    // Loading keeps what is there, so only a clearing makes the next load build new items.
    CItemManager::ItemDataDicClear();
    EXPECT_FALSE(CItemManager::GetItemInfoAll(1));
    Load();
    EXPECT_TRUE(CItemManager::GetNormalItemData(1));
    EXPECT_TRUE(CItemManager::GetNormalItemData(1) != known);
}

TEST_F(Items, CardsEvolveAndGiveRewardsOnTheWay) {
    auto day = CItemManager::GetMemberCardData(101), night = CItemManager::GetMemberCardData(102),
         top = CItemManager::GetMemberCardData(103);
    EXPECT_TRUE(day->CanFirstEvolution());
    EXPECT_FALSE(day->IsEvoCard());
    EXPECT_EQ(day->BeforeCard, 0);
    EXPECT_TRUE(night->CanSecondEvolution());
    EXPECT_TRUE(night->IsEvoCard());
    // The table only names the next card. BeforeCard is worked out backwards from it: 101 names
    // 102, so 102 gets 101.
    EXPECT_EQ(night->BeforeCard, 101);
    EXPECT_TRUE(top->IsEvo2Card());
    EXPECT_TRUE(top->IsEvoMax());
    EXPECT_EQ(top->BeforeCard, 102);
    EXPECT_EQ(top->EvLv, 0); // The cell does not fit a byte.
    std::string tiers;
    // Writes each tier as mobile reward type, intimacy index and intimacy level; a type of -1
    // marks a tier without a mobile reward.
    for (const CardMissionRewardAttr& tier : day->CardMossionReward)
        tiers +=
            std::to_string(tier.RewardTypeMobile) + "/" + std::to_string(tier.IntimacyIndex) + "/" + std::to_string(tier.IntimacyLv) + " ";
    // The 20 and 40 come from MemberCard_IntimacyLV2 and LV3, and the 70 from the configured level
    // of the third mobile reward.
    EXPECT_EQ(tiers, "1/0/0 -1/1/20 -1/2/40 2/0/0 3/0/70 ");
    EXPECT_EQ(day->CardMossionReward[1].IntimacyRewardList.size(), 3u);
    // The column names count from 1 and the lists from 0, so IntimacyReward2_3 is found at tier 1,
    // reward 2.
    EXPECT_EQ(day->CardMossionReward[1].IntimacyRewardList[2].IntimacyReward, 99);

    EXPECT_EQ(CItemManager::GetMCardDataDic(MEMBER_TYPE::MEMBER_QUELT).size(), 4u);
    // Cards that evolve into each other share a stack: 101, 102 and 103 make one and 201 the
    // other. Hiding 201 therefore leaves one.
    EXPECT_EQ(CItemManager::GetCardStackCount(MEMBER_TYPE::MEMBER_QUELT), 2);
    CInventoryManager::Instance().HideCardList = {201};
    EXPECT_EQ(CItemManager::GetCardStackCount(MEMBER_TYPE::MEMBER_QUELT), 1);
}

TEST_F(Items, TheServersRecordsAreWhatThePlayerOwns) {
    // Records 5, 6 and 9 are good, and the unknown field in 9 is ignored. The others are dropped:
    // a number that is no number, an item that no table has, and a record without either.
    Take<ITEMDB>({R"({"idx": "5", "gdid": 1, "cnt": 3})", R"({"idx": "6", "gdid": 1, "cnt": 4})", R"({"idx": "many", "gdid": 1, "cnt": 9})",
                  R"({"idx": "8", "gdid": 999, "cnt": 1})", R"({"idx": "9", "gdid": 7, "cnt": 2, "colour": [1]})",
                  R"({"idx": null, "cnt": "x"})"});
    // A count that cannot be read leaves the old one in place, so 3 and 4 remain.
    Take<ITEMDB>({R"({"idx": "5", "gdid": 1, "cnt": "many"})", R"({"idx": "6", "gdid": 1, "cnt": null})"});
    EXPECT_EQ(Owned(ITEM_TYPE::NORMAL_ITEM), "5:1x3 6:1x4 9:7x2 ");
    EXPECT_EQ(CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, 1), 3) << "the first record of an item counts";
    // Item 0 stands for any item, so the counts of type 2 are added up: 3 + 4 + 2 = 9. With
    // subtype 3 only item 7 is left, with 2.
    EXPECT_EQ(CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, 0, 2), 9);
    EXPECT_EQ(CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, 0, 2, 3), 2);
    Ref<CItem> kept = CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, 1), gone = CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, 7);
    // A count of 0 removes record 9 and does not create record 77. Record 6 is not mentioned and
    // stays, so an answer is a change and not the full list.
    Take<ITEMDB>({R"({"idx": "9", "gdid": 7, "cnt": 0})", R"({"idx": "77", "gdid": 7, "cnt": 0})", R"({"idx": "5", "gdid": 1, "cnt": 1})"});
    EXPECT_EQ(Owned(ITEM_TYPE::NORMAL_ITEM), "5:1x1 6:1x4 ");
    // Record 5 was updated in place, so the reference taken before still holds, while the one to
    // the removed item has turned empty.
    EXPECT_TRUE(kept);
    EXPECT_FALSE(gone);

    // Costumes follow other rules than items: a second record with the same number changes
    // nothing, so read stays 0 and the count of 0 does not remove the shirt.
    Take<COSTUMEDB>({R"({"idx": "5", "gdid": 7, "read": 0})", R"({"idx": "5", "gdid": 7, "read": 1, "cnt": 0})"});
    EXPECT_EQ(CItemManager::GetCosmeticData(7)->read, 0);
    // Called twice to show that the backgrounds are not added again. They come from the table and
    // not from the server, and their numbers count down from -1.
    for (int i = 0; i < 2; ++i) CInventoryManager::SetCostumeBGItem();
    EXPECT_EQ(Owned(ITEM_TYPE::COSMETIC), "5:7x1 -1:31x1 -2:32x1 ");

    // Card 5 is in no table and is dropped. The third record updates the first, as both carry the
    // number 5.
    Take<CARDDB>({R"({"idx": "5", "gdid": 101, "cnt": 1, "lv": 2, "album_lock": [{"gdid": 3, "cnt": 2}, {"gdid": 4, "cnt": 1}]})",
                  R"({"idx": "6", "gdid": 5, "cnt": 1})",
                  R"({"idx": "5", "gdid": 101, "cnt": 3, "lv": 4, "album_lock": [{"gdid": 3, "cnt": 2}, {"gdid": 4, "cnt": 1}]})"});
    EXPECT_EQ(Owned(ITEM_TYPE::MEMBER_CARD), "5:101x3 ");
    EXPECT_EQ(CInventoryManager::GetMemberCard(101)->CurLv, 4);
    // The first argument 0 adds up all albums: 2 + 1 = 3. The locks came twice, so 6 would mean
    // that an update adds to the old ones instead of replacing them.
    EXPECT_EQ(CInventoryManager::GetMemberCardLockCount(0, 101), 3);
    EXPECT_EQ(CInventoryManager::GetMemberCardLockCount(4, 101), 1);
    EXPECT_EQ(CInventoryManager::GetMemberCardLockCount(0, 103), 0);
}

TEST_F(Items, StickersStandBySets) {
    // Taken in mixed order, since the lists below must come out sorted by id.
    Take<COSTUMEDB>({R"({"idx": "1", "gdid": 43})", R"({"idx": "2", "gdid": 41})", R"({"idx": "3", "gdid": 42})"});
    CItemManager::Instance().HaveStickerTabSetList = {12};
    // Groups the stickers the player owns by set, so it runs after they are taken and the tabs are
    // chosen.
    CItemManager::SetStickerSpeechInvenData();
    auto ids = [](long set) {
        std::vector<long> all;
        for (const auto& item : CItemManager::GetStickerSetList(set)) all.push_back(item->Index);
        return all;
    };
    EXPECT_EQ(ids(12), (std::vector<long>{41, 43}));
    // Set 11 has no tab but can still be asked for by its own number.
    EXPECT_EQ(ids(11), (std::vector<long>{42}));
    EXPECT_EQ(ids(0), (std::vector<long>{41, 43})) << "set 0 lists only the stickers that have a tab";
    EXPECT_TRUE(ids(5).empty());
}

// The lists that the lobby asks for, one after another: it goes on whatever comes.
struct Lobby : Host {
    std::string told;

    // Each request has its own try block, so a refusal of the cards does not keep the costumes
    // from being asked for. What came of each is added to told in order.
    Async<> Load(int read) {
        try {
            co_await CInventoryManager::SendPacket_ReadMCard(read);
            told += "cards ";
        } catch (const PacketException&) {
            told += "refused ";
        }
        try {
            co_await CInventoryManager::ReqCosmeticInvenList();
            told += "costumes ";
        } catch (const PacketException&) {
            told += "refused ";
        }
    }
};

TEST_F(Items, CardsAndCostumesAreLoadedOrRefused) {
    // The static canvas shows the refusals.
    Template::Load("static_canvas")->Copy({}, "static_canvas");
    PacketDefine::Instance().SetServers("http://here", "http://here");
    const char *cards = "", *costumes = "";
    // The lambda reads the two pointers by reference, so each case can change the answers without
    // a new Http. Requests with "/300/" in their address are for the cards, and the others get the
    // costume answer.
    auto http = std::make_unique<ScriptedHttp>([&](const HttpRequest& request) {
        bool isCards = request.url.find("/300/") != std::string::npos;
        return HttpResponse{.status = 200, .text = isCards ? cards : costumes};
    });
    // Taken before the pointer is moved: the object itself stays where it is, so the reference
    // remains usable while the stage holds it.
    ScriptedHttp& requests = *http;
    Stage::Use<Http>(std::move(http));

    // Requests is the running total over all cases, because the log is not emptied in between.
    // Three cases add two each and the last one adds only the request for costumes, which gives 7.
    // Owned carries over from case to case in the same way.
    struct {
        const char *Cards, *Costumes, *Told, *Owned;
        size_t Requests;
    } cases[] = {
        {R"({"e": 130, "a": 300})", R"({"e": 130, "a": 1002})", "refused refused ", "", 2},
        {R"({"e": 0, "a": 300, "c": {}, "d": {}})", R"({"e": 0, "a": 1002, "c": {}, "d": {}})", "cards costumes ", "", 4},
        {R"({"e": 0, "a": 300, "c": {}, "d": {"mcard": {"list": [{"idx": "1", "gdid": 101, "cnt": 1, "read": 1}],
             "ghost": [{"idx": "2", "gdid": 102, "cnt": 1, "read": 1}], "no_show_list": [103]}}})",
         R"({"e": 0, "a": 1002, "c": {}, "d": {"costums": {"cos_list": [{"idx": "3", "gdid": 7}]}}})", "cards costumes ",
         "1:101x1 2:102x1 ", 6},
        // All cards have been seen, so the game does not ask for them again.
        {R"({"e": 130, "a": 300})", R"({"e": 0, "a": 1002, "c": {}, "d": {}})", "cards costumes ", "1:101x1 2:102x1 ", 7},
    };

    for (const auto& each : cases) {
        cards = each.Cards;
        costumes = each.Costumes;
        // A new lobby for each case, so told starts empty. Load belongs to this object and has to
        // finish within the steps below.
        Lobby lobby;
        lobby.RunWhileAlive(lobby.Load(0));
        for (int i = 0; i < 30; ++i) stage.Step();
        EXPECT_EQ(lobby.told, each.Told);
        EXPECT_EQ(Owned(ITEM_TYPE::MEMBER_CARD), each.Owned);
        EXPECT_EQ(requests.requests.size(), each.Requests);
    }
    // Card 103 came in no_show_list, so it is hidden and not owned.
    EXPECT_EQ(CInventoryManager::Instance().HideCardList, (std::vector<long>{103}));
    // The last costume answer was empty, and the costume from the case before is still there.
    EXPECT_TRUE(CInventoryManager::GetItem(ITEM_TYPE::COSMETIC, 7));
}

} // namespace
} // namespace game
