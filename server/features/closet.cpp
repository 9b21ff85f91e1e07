// The styling closet. A player's "styling" lists what each member wears, and "collections" the styling collections that were claimed.
#include "engine/text/utf.h"
#include "server/account.h"
#include "server/feature.h"
#include "server/goods.h"

namespace server {
namespace {

// Keeps what players own and wear: "costumes" holds the owned items with their "read" marks, and
// "styling" one outfit for each member, keyed by "btid". New accounts, logins and saved players
// get their clothes through the hooks registered at the end, while packets list, save and mark
// them. SaveOutfit builds a complete outfit and passes what is worn through CheckItem before it
// replaces the saved one. Collections are computed from the owned costumes whenever they are asked
// for, and only the claim is stored. Bubbles and stickers belong to no single member and are
// checked against the value below.
constexpr long WholeGroup = 0;
// Both are compared with engine::Length, and the text is measured without its line breaks.
constexpr int MaxBubbleName = 20, MaxBubbleText = 100;

// The numbers run from 1 to 7 and are compared with the column "ITEM_Type" and written to the log,
// so the order must not change.
enum CosmeticType { OnePiece = 1, Head, Top, Bottom, Background, Sticker, Bubble };

// The column "Start" of "CosmeticData" says what a new player gets.
enum Start { NotGiven, GivenAsNew, Worn };

} // namespace

// Ties the keys of requests and outfits to the item types. Stickers and bubbles are left out
// because an outfit stores them as a list and as several fields, which have their own readers.
constexpr std::pair<const char*, CosmeticType> Slots[] = {
    {"suit", OnePiece}, {"head", Head}, {"upper", Top}, {"bottom", Bottom}, {"bg", Background}};

// Skips what is already owned, so it can run at every login without giving anything twice.
static void GiveMissingFirstClothes(Call& call) {
    for (const Row* item : call.Table("CosmeticData").Where("Start", GivenAsNew))
        if (Owned(call, GoodsType::COSTUME, item->Id()) == 0) Give(call, {{GoodsType::COSTUME, item->Id(), 1}});
}

// An account may be older than some of the first clothes. They are no reward, and the closet's list brings them.
static void CompleteFirstWardrobe(Call& call) {
    // This must be a copy. A reference would also show the gifts that are about to be added, and
    // restoring it would change nothing.
    const Node reward = call.common["rw"];
    GiveMissingFirstClothes(call);
    call.common["rw"] = reward;
}

static void GiveFirstWardrobe(Call& call) {
    GiveMissingFirstClothes(call);
    for (const Row* item : call.Table("CosmeticData").Where("Start", Worn)) {
        // A background is put on without being given, as MayWear lets everybody use it. Other worn
        // items are given and marked as read, so they do not count for the badge, unlike the gifts
        // above.
        if (item->Int("ITEM_Type") != Background) {
            Give(call, {{GoodsType::COSTUME, item->Id(), 1}});
            (*call.player["costumes"].Find("gdid", item->Id()))["read"] = 1;
        }
        // Items of the same member meet in one outfit, each writing only the slot of its type: an
        // item of type 3 sets "upper".
        Node& outfit = call.player["styling"].FindOrAdd("btid", item->Int("Member_Type"));
        for (auto [slot, type] : Slots)
            if (type == item->Int("ITEM_Type")) outfit[slot] = item->Id();
    }
}

// The game adds the backgrounds itself, and would list one twice if the player owned it too.
static void GiveWholeWardrobe(Call& call, const Json& file) {
    if (!file["everything"].Bool()) return;
    for (const Row& item : call.Table("CosmeticData").Rows()) {
        // Leaves out what the player already has, so the first wardrobe is not doubled.
        if (item.Int("ITEM_Type") == Background || Owned(call, GoodsType::COSTUME, item.Id()) > 0) continue;
        Give(call, {{GoodsType::COSTUME, item.Id(), 1}});
    }
}

static void ListCostumes(Call& call) { call.data["costums"]["cos_list"] = call.player["costumes"]; }

static void ListOutfits(Call& call) {
    // Set first, so that the answer has a list even if no outfit is saved.
    call.data["costums"]["cur"] = Json::List();
    for (const Node& outfit : call.player["styling"].Items()) call.data["costums"]["cur"].Append(outfit);
}

// Reads ids separated by commas and drops empty pieces: "12,,15" gives 12 and 15.
static std::vector<long> IdsOf(const Json& list) {
    std::vector<long> ids;
    for (const std::string& text : engine::Split(list.Text(), ","))
        if (!text.empty()) ids.push_back(Json(text).Int(0));
    return ids;
}

// Everybody has the backgrounds, and a member's default clothes fill a slot that is empty.
static bool MayWear(const Call& call, const Row& item) {
    return item.Int("ITEM_Type") == Background || item.Int("Default") || Owned(call, GoodsType::COSTUME, item.Id()) > 0;
}

static void CheckItem(const Call& call, long id, CosmeticType type, long member) {
    const Row& item = call.Table("CosmeticData").At(id);
    // The type keeps a hat out of the slot for bottoms, and the member keeps one member's clothes
    // off another. Shared items pass only if the caller asks for WholeGroup.
    if (item.Int("ITEM_Type") != type || item.Int("Member_Type") != member || !MayWear(call, item)) throw Refused{INVALID_ARGUMENT};
}

// A bubble's type is the resource id of its item.
static void ReadBubble(const Call& call, Node& outfit) {
    long type = call.request["txt_box"].Int(0);
    // Zero or less means no bubble. The outfit then stores 0 and gets neither a name nor a text,
    // and what the request says about them is not looked at.
    outfit["txt_box"] = std::max(type, 0L);
    if (type <= 0) return;
    std::vector<const Row*> items = call.Table("CosmeticData").Where("Resource_ID", type);
    if (items.empty()) throw Refused{INVALID_ARGUMENT};
    CheckItem(call, items.front()->Id(), Bubble, WholeGroup);
    std::string name = call.request["nick"].Text(), text = call.request["txt"].Text();
    // Without the line breaks, 98 characters on five lines still fit the limit, and a word split
    // over two lines is joined again for IsRude. The text is saved with its breaks.
    std::string unwrapped = engine::Replaced(text, "\n", "");
    if (engine::Length(name) > MaxBubbleName || engine::Length(unwrapped) > MaxBubbleText) throw Refused{INVALID_ARGUMENT};
    if (IsRude(name) || IsRude(unwrapped)) throw Refused{PROHIBITED_WORD};
    outfit["nick"] = name;
    outfit["txt"] = text;
}

static void ReadStickers(const Call& call, Node& outfit) {
    std::vector<long> stickers = IdsOf(call.request["sticker"]);
    // Repeated stickers count each time, and the limit itself is still allowed.
    if (std::ssize(stickers) > call.SettingValue("STYLING_STICKER_MAX")) throw Refused{INVALID_ARGUMENT};
    outfit["sticker"] = Json::List();
    for (long sticker : stickers) {
        CheckItem(call, sticker, Sticker, WholeGroup);
        outfit["sticker"].Append(sticker);
    }
}

static long MemberOf(const Call& call) {
    long member = call.request["btid"].Int();
    // Members count from 1, so WholeGroup is refused here and can never become an outfit's key.
    if (member < 1 || member > MemberCount) throw Refused{INVALID_ARGUMENT};
    return member;
}

static void SaveOutfit(Call& call) {
    long member = MemberOf(call);
    // A separate record, so a refusal in any later check leaves the saved outfit as it was.
    Node outfit = Json::Object({{"btid", member}});
    for (auto [slot, type] : Slots) {
        // A missing or negative id becomes 0, which is stored as an empty slot and needs no check.
        long id = std::max(call.request[slot].Int(0), 0L);
        outfit[slot] = id;
        if (id == 0) continue;
        CheckItem(call, id, type, member);
        call.LogContext()["CosmeticType"].Append(int(type));
        call.LogContext()["CosmeticID"].Append(id);
    }
    ReadBubble(call, outfit);
    ReadStickers(call, outfit);
    // Replaces the whole record, so nothing of the previous outfit remains. The new one must carry
    // its "btid", or the next search would not find it.
    call.player["styling"].FindOrAdd("btid", member) = Json(outfit);
    call.data["costums"]["cur"].Append(outfit);
    call.Did({"costume_saved", 1, member});
}

static void MarkSeen(Call& call) {
    // Ids that the player does not own are passed over without an error.
    for (long id : IdsOf(call.request["gdids"]))
        if (Node* owned = call.player["costumes"].Find("gdid", id)) (*owned)["read"] = 1;
}

static void RegisterShare(Call& call) { call.Did({"styling_shared", 1, MemberOf(call)}); }

static void CountUnseen(Call& call, Node& badge) {
    long unseen = 0;
    // Each comparison adds 1 for an unread costume, so five costumes of which two are read give 3.
    for (const Node& owned : call.player["costumes"].Items()) unseen += owned["read"].Int() == 0;
    badge["costume"] = unseen;
}

// A collection counts the complete costume sets that carry its hashtag.
static bool OwnsSet(const Call& call, const Row& set) {
    // A set is complete with at least one of each piece. With a "Max_piece" of 3 this reads
    // "Set_Item_01_ID" to "Set_Item_03_ID"; the fixed zero fits piece numbers of one digit.
    for (long piece = 1; piece <= set.Int("Max_piece"); ++piece)
        if (Owned(call, GoodsType::COSTUME, set.Int("Set_Item_0" + std::to_string(piece) + "_ID")) == 0) return false;
    return true;
}

static Json CollectionRecord(Call& call, const Row& collection) {
    Node definition = Json::Object();
    for (const char* column : {"Index", "NeedHashTagID", "NeedHashTagClearValue", "RewardType", "RewardID", "RewardVol"})
        definition[column] = collection.Int(column);
    for (const char* column : {"CollectionTitle", "CollectionDesc"}) definition[column] = collection.Text(column);
    long owned = 0;
    for (const Row* tag : call.Table("Hashtag").Where("GroupID", collection.Int("NeedHashTagID"))) {
        const Row& set = call.Table("ItemSetData").At(tag->Int("TypeInfoID"));
        // Flags each member who has a set in the group, whether or not the player owns it: member
        // 3 gives "MemberType3".
        definition["MemberType" + set.Text("Member")] = 1;
        owned += OwnsSet(call, set);
    }
    // The reported value stops at the target, so five complete sets for a target of 3 show 3.
    long target = collection.Int("NeedHashTagClearValue");
    bool isClaimed = call.player["collections"].Find("gdid", collection.Id());
    return Json::Object(
        {{"gdid", collection.Id()}, {"value", std::min(owned, target)}, {"target", target}, {"rewarded", isClaimed}, {"z", definition}});
}

static void ListCollections(Call& call) {
    for (const Row& collection : call.Table("CosmeticCollection").Rows())
        call.data["costums"]["collection"].Append(CollectionRecord(call, collection));
}

static void ClaimCollection(Call& call) {
    const Row& collection = call.Table("CosmeticCollection").At(call.request["gdid"].Int());
    Json state = CollectionRecord(call, collection);
    // Comparing for equality is enough, because the value never exceeds the target.
    if (state["rewarded"].Bool() || state["value"].Int() != state["target"].Int()) throw Refused{INVALID_ACTION};
    // The record's mere presence means claimed. It has to be added before the answer is computed
    // again below, so that this shows the collection as rewarded.
    call.player["collections"].FindOrAdd("gdid", collection.Id());
    Goods reward = GoodsOf(collection, "RewardType", "RewardID", "RewardVol");
    if (reward.type != GoodsType::PICTURE) Give(call, {reward}); // A film is watched from the claimed collection.
    call.data["costums"]["cur"] = CollectionRecord(call, collection);
}

static const RegisteredFeature closet({.packets = {{PacketId::COSTUME_GET_COS, ListOutfits},
                                                   {PacketId::COSTUME_SET_COS, SaveOutfit},
                                                   {PacketId::COSTUME_LIST, ListCostumes},
                                                   {PacketId::COSTUME_READ, MarkSeen},
                                                   {PacketId::COLLECTION_LIST, ListCollections},
                                                   {PacketId::COLLECTION_REWARD, ClaimCollection},
                                                   {PacketId::COSTUME_SHARE, RegisterShare}},
                                       .onNewAccount = GiveFirstWardrobe,
                                       .onSavedPlayer = GiveWholeWardrobe,
                                       .onLogin = CompleteFirstWardrobe,
                                       .countBadges = CountUnseen});

} // namespace server
