// Loads the tables of items, cosmetics and cards.
#include "engine/text/format.h"
#include "game/app/system/defines.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/shop_data.h"
#include "game/data/tables/read_rows.h"
#include "game/player/items/item_manager.h"

namespace game {
using Attrs = OrderedMap<long, CItemManager::Attr>;

// Reads the columns that normal items and cosmetics share.
static void ReadCommon(CItemAttr& item, DataRow row) {
    // ReadCommon leaves Index and Script_ID to its callers, and member cards bypass it because
    // their columns have other names.
    item.Name_ID = row.Text("Name_ID");
    item.Type = row.Int("ITEM_Type");
    item.ResourceID = row.Long("Resource_ID");
    item.ThumbnailID = row.Long("Thumbnail_ID");
}

// Builds one item from one row. The enum casts check nothing, so a rarity or price type outside
// its enum is kept as the number it is.
static std::shared_ptr<CNormalItemAttr> ReadItem(DataRow row) {
    auto item = std::make_shared<CNormalItemAttr>();
    item->Index = row.Long("ID");
    ReadCommon(*item, row);
    item->Script_ID = row.Text("Script_ID");
    item->SubType = row.Int("Item_SubType_ID");
    item->Item_Value = row.Int("Item_Value");
    item->Item_Value2 = row.Int("Item_Value2");
    item->LinkCard = row.Long("Link_MemberCard");
    item->Rare = ITEM_RARE_LIMIT(row.Int("Rare"));
    item->CashPrice = {CASH_TYPE(row.Int("Price_Type")), row.Int("Price_Value")};
    item->StackCount = row.Int("StackCount");
    item->SetItemID = row.Long("SetItem_ID");
    item->Sell = row.Int("Sell");
    item->Navi = row.Int("Item_Navi");
    return item;
}

// Builds one cosmetic from one row. Type counts here as a COSMETIC_ITEM_TYPE, whereas for a normal
// item the same field comes from that table's own numbering.
static std::shared_ptr<CCometicItemAttr> ReadCosmetic(DataRow row) {
    auto item = std::make_shared<CCometicItemAttr>();
    item->Index = row.Long("ID");
    item->MemberType = MEMBER_TYPE(row.Int("Member_Type"));
    ReadCommon(*item, row);
    item->Script_ID = row.Text("Script_ID");
    item->Cosmetic_Navi = row.Int("Cosmetic_Navi");
    // Type is filled in by ReadCommon, so this test has to come after that call. Other kinds of
    // cosmetics keep the default SetId, and their SetLink column is not read.
    if (item->Type == int(COSMETIC_ITEM_TYPE::COSMETIC_STICKER) || item->Type == int(COSMETIC_ITEM_TYPE::COSMETIC_SPEECH))
        item->SetId = row.Long("SetLink");
    return item;
}

// The values of RewardTypeMobile.
constexpr int WithCard = 1, Special = 2, AtHighestLevel = 3;

// An event id of 0 or less adds no tier. A phone tier keeps the default IntimacyIndex of 0, which
// a level tier can have too, so look at RewardTypeMobile before using the index.
static void AddMobileTier(CMemberCardItemAttr& card, int type, long event) {
    if (event > 0) card.CardMossionReward.push_back({.RewardTypeMobile = type, .RewardMobileIdx = event});
}

// Columns count tiers from 1 and IntimacyIndex from 0: tier 3 reads MemberCard_IntimacyLV3 and
// gets index 2.
static void AddLevelTier(CMemberCardItemAttr& card, DataRow row, int tier) {
    CardMissionRewardAttr reward{.IntimacyIndex = tier - 1, .IntimacyLv = row.Int(Format("MemberCard_IntimacyLV{0}", tier))};
    // A tier without a level is left out, but later tiers keep their numbers. If tier 2 is blank,
    // tier 3 still has index 2 although it is the second level tier in the list, so never replace
    // the index by the list position.
    if (reward.IntimacyLv < 1) return;
    // Each entry is added, even one whose cells are blank, so an entry's place in the list is its
    // column number less 1. Entry 2 of tier 3 comes from MemberCard_IntimacyWay3_2 and its two
    // companions.
    for (int entry = 1; entry <= CSysDefines::MAX_STRENGTHEN_REWARD; ++entry)
        reward.IntimacyRewardList.push_back({REWARD_TYPE(row.Int(Format("MemberCard_IntimacyWay{0}_{1}", tier, entry))),
                                             row.Long(Format("MemberCard_IntimacyReward{0}_{1}", tier, entry)),
                                             row.Long(Format("MemberCard_IntimacyRewardVol{0}_{1}", tier, entry))});
    card.CardMossionReward.push_back(reward);
}

// Reads the cell as an unsigned byte, so the result lies within 0 to 255.
static int ReadByte(DataRow row, std::string_view column) {
    unsigned char value; // It becomes 0 where the cell does not fit.
    row.Read(column, value);
    return value;
}

static std::shared_ptr<CMemberCardItemAttr> ReadCard(DataRow row) {
    using enum MEMBER_ABILITY_TYPE;
    auto card = std::make_shared<CMemberCardItemAttr>();
    card->Index = row.Long("index");
    card->Name_ID = row.Text("MemberCard_Name");
    card->ThumbnailID = row.Long("MemberCard_Thumanil");
    card->TutorialThumbnailID = row.Long("MemberCard_Thumanil_tuto");
    card->SmallThumanil = row.Float("MemberCard_SmallThumanil");
    card->ResourceID = row.Long("MemberCard_Image");
    card->MemberType = MEMBER_TYPE(row.Int("MemberCard_Member"));
    card->Grade = ReadByte(row, "MemberCard_Grade");
    card->Temper = ReadByte(row, "MemberCard_Temper");
    card->LvLimit = row.Int("MemberCard_LvLimit");
    card->EvLv = ReadByte(row, "MemberCard_ChangeLV");
    card->EvCard = row.Long("MemberCard_Change");
    card->EvInfo = row.Long("MemberCard_Evolution");
    card->DicBasicAbility[MAT_ACTIVE] = row.Int("MemberCard_Active_Basic");
    card->DicBasicAbility[MAT_MANAGE] = row.Int("MemberCard_Manage_Basic");
    card->DicBasicAbility[MAT_IDEA] = row.Int("MemberCard_Idea_Basic");
    card->DicBasicAbility[MAT_DESIGN] = row.Int("MemberCard_Design_Basic");
    card->LvTableID = row.Long("MemberCard_Lv");
    card->LvLink = row.Int("MemberCard_LvLink");
    card->Navi = row.Int("MemberCard_Navi");
    // The calls from here on fix the order of CardMossionReward: the event that comes with the
    // card, the level tiers by rising number, the special event, and the one for the highest
    // level.
    AddMobileTier(*card, WithCard, row.Long("Get_Mobile"));
    for (int tier = 1; tier <= CSysDefines::MAX_STRENGTHEN_REWARD_LEVEL; ++tier) AddLevelTier(*card, row, tier);
    AddMobileTier(*card, Special, row.Long("Special_Mobile"));
    // This tier's IntimacyLv is still 0 here. SetHighestLevel fills it in when the cards are
    // published.
    AddMobileTier(*card, AtHighestLevel, row.Long("Levelup_Mobile"));
    return card;
}

// Runs as a second pass, because a card's next stage may stand anywhere in the table. If card 10
// names 20 as its EvCard, card 20 gets 10 as its BeforeCard. An EvCard without a row is passed
// over, and if two cards name the same next stage, the one visited later wins. The casts rely on
// ReadCard having made each entry.
static void LinkEvolutions(Attrs& cards) {
    for (auto& [id, card] : cards) {
        long next = static_cast<CMemberCardItemAttr&>(*card).EvCard;
        CItemManager::Attr* evolved = next != 0 ? cards.Find(next) : nullptr; // A damaged row may have the id 0.
        if (evolved) static_cast<CMemberCardItemAttr&>(**evolved).BeforeCard = id;
    }
}

// Touches just the phone tiers of type 3. Level tiers have -1 there and keep the level from their
// row.
static void SetHighestLevel(Attrs& cards, int level) {
    for (auto& [id, card] : cards)
        for (CardMissionRewardAttr& reward : static_cast<CMemberCardItemAttr&>(*card).CardMossionReward)
            if (reward.RewardTypeMobile == AtHighestLevel) reward.IntimacyLv = level;
}

void CItemManager::LoadNormalItemData() {
    // Without the table nothing is published, so the items already held stay as they are.
    if (!CDataManager::GetTable(EDataDefine::DATA_TABLE_ITEM)) return;
    auto items = ReadRowsByKey<Attrs>(EDataDefine::DATA_TABLE_ITEM, "ID", ReadItem, "ID");
    CDataManager::Publish([items] { Keep(ITEM_TYPE::NORMAL_ITEM, items); });
}

void CItemManager::LoadCosmeticItemData() {
    if (!CDataManager::GetTable(EDataDefine::DATA_TABLE_ITEM_COSMETIC)) return;
    // The rows are turned into a finished map before Publish is called, and the lambda carries its
    // own copy of that map.
    auto items = ReadRowsByKey<Attrs>(EDataDefine::DATA_TABLE_ITEM_COSMETIC, "ID", ReadCosmetic, "ID");
    CDataManager::Publish([items] { Keep(ITEM_TYPE::COSMETIC, items); });
}

void CItemManager::LoadMemberCardItemData() {
    if (!CDataManager::GetTable(EDataDefine::DATA_TABLE_MEMBER_CARD)) return;
    auto cards = ReadRowsByKey<Attrs>(EDataDefine::DATA_TABLE_MEMBER_CARD, "index", ReadCard);
    // Needs the complete map, so it comes after the rows are read and before the lambda copies the
    // cards.
    LinkEvolutions(cards);
    // The lambda is mutable because SetHighestLevel takes its captured map by non-const reference.
    CDataManager::Publish([cards]() mutable {
        // The configured level is looked up when the published function runs, not while the rows
        // are read. It must be filled in before Keep stores the cards.
        SetHighestLevel(cards, int(CDefines::GetConfigureValue(CONFIGURE_TYPE::MEMBERCARD_3RD_MOBILE_REWARD_LV)));
        Keep(ITEM_TYPE::MEMBER_CARD, cards);
    });
}

static CItemSet ReadSet(DataRow row) {
    CItemSet set{.Index = row.Long("ID"),
                 .Name_ID = row.Text("Name_ID"),
                 .Script_ID = row.Text("Script_ID"),
                 .MaxPieces = row.Int("Max_piece"),
                 .Set_Default_ID = row.Long("Set_default_ID"),
                 .MemberIndex = row.Int("Member")};
    // The columns run from Set_Item_01_ID to Set_Item_04_ID. A 0 is skipped and the rest close up:
    // with only columns 1 and 3 filled, the list has two ids, and the second is from column 3.
    for (int piece = 1; piece <= CItemSet::ITEM_SET_PIECE_MAX; ++piece)
        if (long item = row.Long(Format("Set_Item_{0:D2}_ID", piece))) set.Set_Item_ID_Dic.push_back(item);
    return set;
}

void CItemManager::LoadItemSetData() {
    if (!CDataManager::GetTable(EDataDefine::DATA_TABLE_ITEM_SET)) return;
    auto sets = ReadRowsByKey<decltype(ItemSetDataDic)>(EDataDefine::DATA_TABLE_ITEM_SET, "ID", ReadSet);
    // Assigns the whole map, so loading the sets again replaces them without a clear, unlike the
    // items that go through Keep.
    CDataManager::Publish([sets] { Instance().ItemSetDataDic = sets; });
}

void CItemManager::ItemDataDicClear() {
    // Empties normal items, cosmetics and cards together, but not the item sets. After it, each of
    // the three loads has to run again.
    CDataManager::Publish([] { Instance().ItemDataDic.clear(); });
}

// try_emplace leaves an existing entry alone, so a second load of the same type changes nothing
// unless ItemDataDicClear was published in between.
void CItemManager::Keep(ITEM_TYPE type, const OrderedMap<long, Attr>& attrs) { Instance().ItemDataDic.try_emplace(type, attrs); }

} // namespace game
