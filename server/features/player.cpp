// The player's profile, cards and costumes.
#include "server/belongings.h"
#include "server/packets.h"

namespace server {

namespace {

constexpr long NameTag = 101640001;
constexpr int MaxCommentLength = 50;
constexpr int MinNameLength = 2;
constexpr int MaxNameLength = 10;

bool IsRude(const std::string& text) { return text.find("stupid") != std::string::npos; } // the word to try it with

int Length(const std::string& text) { // in UTF-16 units, as the game counts
    int units = 0;
    for (unsigned char byte : text) {
        units += (byte & 0xC0) != 0x80;
        units += byte >= 0xF0;
    }
    return units;
}

void ChangeProfile(Call& call) {
    std::string words = call.Request["desc"].Text();
    long picture = call.Request["pic"].Int(0);
    if (Length(words) > MaxCommentLength) throw Refused{INVALID_ARGUMENT};
    if (IsRude(words)) throw Refused{BAD_PROFILE};
    if (!words.empty()) call.Player.SetInfo("comment", words);
    if (picture > 0) call.Player.SetInfo("pic", picture);
}

void ChangeName(Call& call) {
    std::string name = call.Request["nick"].Text();
    int length = Length(name);
    if (length < MinNameLength || length > MaxNameLength) throw Refused{BAD_STRING_FORM};
    if (IsRude(name)) throw Refused{PROHIBITED_WORD};
    if (call.All.HasNick(name)) throw Refused{ALREADY_USED_NICK};
    Json tag = GiveItem(call.Player, NameTag, -1);
    if (!tag) throw Refused{INVALID_ACTION};
    call.Player.SetInfo("nick", name);
    call.Common.Set("rw",
                    Json::Object({{"items", Json::List({Json::Object({{"gdid", NameTag}, {"cnt", 0}, {"inven", tag}})})}})); // one less
}

void ListCards(Call& call) {
    Json cards = Belongings(call.Player, "mcards"), seen = Json::List();
    call.Data.Set("mcard", Json::Object({{"list", cards}, {"ghost", Json::List()}, {"no_show_list", Json::List()}}));
    if (call.Request["read"].Int(0) != 1) return;
    for (int i = 0; i < cards.Size(); ++i) {
        Json card = cards[i];
        card.Set("read", 1);
        seen.Add(card);
    }
    call.Player.State.Set("mcards", seen);
}

void ListCostumes(Call& call) { call.Data.Set("costums", Json::Object({{"cos_list", Belongings(call.Player, "costumes")}})); }

// No packet of the game: tours ask for what they need. {"wanted": ...} as Reward takes it.
void GiveWhatIsWanted(Call& call) { call.Common.Set("rw", Reward(call.Player, Json::Parse(call.Request["wanted"].Text()))); }

const Packets table{{PacketId::PROFILE, ChangeProfile},
                    {PacketId::USERNAME_CHANGE, ChangeName},
                    {PacketId::CHARCARD_LIST, ListCards},
                    {PacketId::COSTUME_LIST, ListCostumes},
                    {PacketId::TOUR_GIVE, GiveWhatIsWanted}};

} // namespace

} // namespace server
