// The player's profile, first things and items.
#include "engine/text/utf.h"
#include "server/account.h"
#include "server/feature.h"
#include "server/goods.h"

namespace server {

// Gives a new account its first items, lists the items at login, and changes profile and name on
// request. The feature registered at the end ties these handlers to packets and hooks, and both
// changes make their checks before they write.
constexpr long PracticeBook = 101600001;
constexpr long NameTag = 101640001;
constexpr int MaxCommentLength = 50;

// The single name tag covers one rename, since ChangeName takes one each time.
static void GiveFirstThings(Call& call) { Give(call, {{GoodsType::ITEM, PracticeBook, 5}, {GoodsType::ITEM, NameTag, 1}}); }

static void ChangeProfile(Call& call) {
    std::string words = call.request["desc"].Text();
    long picture = call.request["pic"].Int(0);
    if (engine::Length(words) > MaxCommentLength) throw Refused{INVALID_ARGUMENT};
    if (IsRude(words)) throw Refused{BAD_PROFILE};
    // An empty text keeps the old comment, so a request can change the picture alone.
    if (!words.empty()) call.Info()["comment"] = words;
    if (picture <= 0) return;
    call.Info()["pic"] = picture;
    // A picture that matches no card's "gdid" is still stored, but marks nothing.
    if (Node* card = call.player["mcards"].Find("gdid", picture)) (*card)["profile_used"] = 1;
}

static void ChangeName(Call& call) {
    std::string name = call.request["nick"].Text();
    if (!HasNickLength(name)) throw Refused{BAD_STRING_FORM};
    if (IsRude(name)) throw Refused{PROHIBITED_WORD};
    if (call.all.HasNick(name)) throw Refused{ALREADY_USED_NICK};
    // Payment follows the checks, so a refused name costs no tag.
    Pay(call, {GoodsType::ITEM, NameTag, 1});
    call.Info()["nick"] = name;
}

static void ListItems(Call& call) { call.data["main"]["inven"] = call.player["items"]; }

// The request's "wanted" is a reward record, as a text.
static void GiveWhatTourWants(Call& call) { Give(call, GoodsOfRecord(Json::Parse(call.request["wanted"].Text()))); }

static const RegisteredFeature player(
    {.packets = {{PacketId::PROFILE, ChangeProfile}, {PacketId::USERNAME_CHANGE, ChangeName}, {PacketId::TOUR_GIVE, GiveWhatTourWants}},
     .onNewAccount = GiveFirstThings,
     .onLogin = ListItems});

} // namespace server
