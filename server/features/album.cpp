// The photo album: photos that are taken with spare copies of cards, the locks that reserve such copies, and the rewards.
// A player's list "album" holds the sets in the form of their records.
#include "server/feature.h"
#include "server/goods.h"
#include "server/phone_event.h"
#include <algorithm>

namespace server {
namespace {

constexpr int MostPhotosOfASet = 7, MostCardsOfAPhoto = 7;
constexpr long AlbumOpensAtStep = 2100;

enum PhotoState { NotTaken, Taken, Rewarded };

// What the game's log calls the owner of a reward.
enum LoggedPhotoType { OfPhoto = 1, OfSet };

struct NeededCard {
    long id = 0, count = 0;
};

} // namespace

static std::vector<NeededCard> NeededCards(const Row& photo) {
    std::vector<NeededCard> cards;
    for (int n = 1; n <= MostCardsOfAPhoto; ++n) {
        NeededCard card{photo.Int("ItemID" + std::to_string(n)), photo.Int("NeedItemCount" + std::to_string(n))};
        if (card.id > 0 && card.count > 0) cards.push_back(card);
    }
    return cards;
}

// Returns the record of a set, with an entry for each photo that the table gives it.
static Node& SetState(Call& call, const Row& set) {
    Node& state = call.player["album"].FindOrAdd("gdid", set.Id());
    state["rewarded"] = state["rewarded"].Int();
    for (int n = 1; n <= MostPhotosOfASet; ++n) {
        long id = set.Int("PhotoID" + std::to_string(n));
        if (id <= 0) continue;
        Node& photo = state["photo"].FindOrAdd("id", id);
        photo["status"] = photo["status"].Int(NotTaken);
    }
    return state;
}

static std::vector<const Row*> ShownSets(const Call& call) { return call.Table("photoalbum_set").Where("List_OnOff", 1); }

static const Row& RequestedSet(const Call& call) {
    const Row& set = call.Table("photoalbum_set").At(call.request["gdid"].Int());
    if (set.Int("List_OnOff") == 0) throw Refused{INVALID_ARGUMENT};
    return set;
}

// Refuses the packet unless the set holds the requested photo in this state.
static Node& RequestedPhoto(const Call& call, Node& set, PhotoState expected) {
    Node* photo = set["photo"].Find("id", call.request["idx"].Int());
    if (!photo) throw Refused{INVALID_ARGUMENT};
    if ((*photo)["status"].Int() != expected) throw Refused{INVALID_ACTION};
    return *photo;
}

static bool HasSetReward(const Node& set) {
    return set["rewarded"].Int() == 0 &&
           std::ranges::none_of(set["photo"].Items(), [](const Node& photo) { return photo["status"].Int() == NotTaken; });
}

// The copies of a card move along with its evolutions. Returns the stage that has them, or null.
static Node* StageInUse(Call& call, long cardId) {
    Node* card = call.player["mcards"].Find("gdid", cardId);
    while (card && (*card)["status"].Int(1) == 0) card = call.player["mcards"].Find("before", (*card)["gdid"].Int());
    return card;
}

// One copy always stays, and so do those that other photos have locked.
static bool CanSpare(const Node* card, long count, long photoId) {
    if (!card) return false;
    long spare = (*card)["cnt"].Int() - 1;
    for (const Node& lock : (*card)["album_lock"].Items())
        if (lock["gdid"].Int() != photoId) spare -= lock["cnt"].Int();
    return spare >= count;
}

static bool CanBeTaken(Call& call, long photoId) {
    std::vector<NeededCard> cards = NeededCards(call.Table("photoalbum").At(photoId));
    auto isThere = [&](NeededCard need) { return CanSpare(StageInUse(call, need.id), need.count, photoId); };
    return !cards.empty() && std::ranges::all_of(cards, isThere);
}

static void ListSets(Call& call) {
    Node& list = call.data["album"]["list"] = Json::List();
    for (const Row* set : ShownSets(call)) list.Append(SetState(call, *set));
}

static void TakePhoto(Call& call) {
    Node& set = SetState(call, RequestedSet(call));
    Node& photo = RequestedPhoto(call, set, NotTaken);
    long id = photo["id"].Int();
    if (!CanBeTaken(call, id)) throw Refused{INVALID_ACTION};
    for (NeededCard need : NeededCards(call.Table("photoalbum").At(id))) {
        Node& card = *StageInUse(call, need.id);
        card["cnt"] += -need.count;
        card["album_lock"].RemoveAll("gdid", id);
        call.common["rw"]["mcards"].Append(Json::Object({{"gdid", card["gdid"]}, {"cnt", -need.count}, {"inven", card}}));
    }
    photo["status"] = long(Taken);
    call.data["album"]["cur"] = set;
    call.Did({"album_photo_taken", 1, id});
}

// A movie or a story is no possession: the client plays it for whoever has received the reward.
static void GiveReward(Call& call, const Row& owner, LoggedPhotoType type) {
    Goods reward = GoodsOf(owner, "RewardType", "RewardID", "RewardVol");
    if (reward.type != GoodsType::PICTURE && reward.type != GoodsType::CUTSCENE_STORY) Give(call, {reward});
    AnswerWithGivenEvents(call);
    call.LogContext().Merge(Json::Object({{"PhotoType", long(type)},
                                          {"PhotoIdx", call.request["gdid"].Int()},
                                          {"GetPhotoIdx", owner.Id()},
                                          {"GetRewardType", long(reward.type)},
                                          {"GetRewardIdx", reward.id}}));
}

static void ClaimPhotoReward(Call& call) {
    Node& set = SetState(call, RequestedSet(call));
    Node& photo = RequestedPhoto(call, set, Taken);
    photo["status"] = long(Rewarded);
    GiveReward(call, call.Table("photoalbum").At(photo["id"].Int()), OfPhoto);
    call.data["album"]["cur"] = set;
}

static void ClaimSetReward(Call& call) {
    const Row& row = RequestedSet(call);
    Node& set = SetState(call, row);
    if (!HasSetReward(set)) throw Refused{INVALID_ACTION};
    set["rewarded"] = 1;
    GiveReward(call, row, OfSet);
    call.data["album"]["cur"] = set;
}

static bool IsStillToBeTaken(Call& call, long photoId) {
    return std::ranges::any_of(ShownSets(call), [&](const Row* set) {
        const Node* photo = SetState(call, *set)["photo"].Find("id", photoId);
        return photo && (*photo)["status"].Int() == NotTaken;
    });
}

static void LockCard(Call& call) {
    long photoId = call.request["album"].Int();
    std::vector<NeededCard> cards = NeededCards(call.Table("photoalbum").At(photoId));
    auto need = std::ranges::find(cards, call.request["card"].Int(), &NeededCard::id);
    Node* card = need == cards.end() ? nullptr : StageInUse(call, need->id);
    if (!card) throw Refused{INVALID_ARGUMENT};
    Node& locks = (*card)["album_lock"];
    if (call.request["type"].Int() == 1) {
        if (!IsStillToBeTaken(call, photoId) || !CanSpare(card, need->count, photoId)) throw Refused{INVALID_ACTION};
        locks.FindOrAdd("gdid", photoId)["cnt"] = need->count;
    } else {
        locks.RemoveAll("gdid", photoId);
    }
    call.data["mcard"]["result"] = *card;
}

// The badge counts the photos that can be taken and the rewards that wait.
static void CountBadges(Call& call, Node& badge) {
    long count = 0;
    if (call.TutorialStep() >= AlbumOpensAtStep) {
        for (const Row* row : ShownSets(call)) {
            const Node& set = SetState(call, *row);
            count += HasSetReward(set);
            for (const Node& photo : set["photo"].Items())
                count += photo["status"].Int() == Taken || (photo["status"].Int() == NotTaken && CanBeTaken(call, photo["id"].Int()));
        }
    }
    badge["album"] = count;
}

// The hidden challenges have no table in this world, so every player's list is empty.
static void ListChallenges(Call& call) { call.data["achiv"]["list"] = Json::List(); }

static const RegisteredFeature album({.packets = {{PacketId::ALBUM_TOP, ListSets},
                                                  {PacketId::ALBUM_SNAPSHOT, TakePhoto},
                                                  {PacketId::ALBUM_REWARD, ClaimPhotoReward},
                                                  {PacketId::ALBUM_SET_REWARD, ClaimSetReward},
                                                  {PacketId::ALBUM_LOCK, LockCard},
                                                  {PacketId::CHALLENGE_LIST, ListChallenges}},
                                      .countBadges = CountBadges});

} // namespace server
