// From the first check of an account to the lobby.
#include "server/belongings.h"
#include "server/packets.h"

#include <iomanip>
#include <random>
#include <sstream>

namespace server {

namespace {

constexpr const char* NewPlayer = R"({
    "comment": "", "pic": 0, "lv": 1, "exp": 0, "exp_total": 0, "exp_max": 100, "achv": {"lv": 1, "exp": 0, "exp_max": 100},
    "gold": 10000, "gem": 300, "gem_e": 300, "gem_p": 0, "mileage": 0, "mileage_max": 100, "starpt": 0, "cloud": 0,
    "ap": 60, "ap_max": 60, "ap_leave_secs": 0, "ap_loop_secs": 300, "coppa_status": 2, "tutorial": 0, "tutorial_random": [],
    "intimacy": [{"btid": 1, "lv": 1, "exp": 0, "exp_max": 100}, {"btid": 2, "lv": 1, "exp": 0, "exp_max": 100},
                 {"btid": 3, "lv": 1, "exp": 0, "exp_max": 100}, {"btid": 4, "lv": 1, "exp": 0, "exp_max": 100},
                 {"btid": 5, "lv": 1, "exp": 0, "exp_max": 100}, {"btid": 6, "lv": 1, "exp": 0, "exp_max": 100},
                 {"btid": 7, "lv": 1, "exp": 0, "exp_max": 100}]
})";

std::string Secret() {
    std::random_device random;
    std::ostringstream text;
    for (int i = 0; i < 4; ++i) text << std::hex << std::setfill('0') << std::setw(8) << random();
    return text.str();
}

std::string Date(long seconds) {
    std::ostringstream text;
    text << std::put_time(std::gmtime(&seconds), "%Y-%m-%d %H:%M:%S");
    return text.str();
}

void Check(Call& call) {
    if (!call.Player.Info()) throw Refused{NOT_EXIST_ACCOUNT};
    call.Data.Set("chk", Json::Object({{"nick", call.Player.Info()["nick"]}, {"lv", call.Player.Info("lv")}, {"china_name_check", 0}}));
}

void SignIn(Call& call) {
    std::string nick = call.Request["nick"].Text();
    if (nick.empty()) throw Refused{BAD_STRING_FORM};
    if (call.Player.Info()) throw Refused{ALREADY_JOINED};
    if (call.All.HasNick(nick)) throw Refused{ALREADY_USED_NICK};
    Json info = Json::Parse(NewPlayer);
    info.Set("uid", call.Player.State["uid"]);
    info.Set("sovel", "S" + call.Player.State["uid"].Text());
    info.Set("nick", nick);
    call.Player.State.Set("uinfo", info);
    call.Player.State.Set("joined", call.Now);
    call.Player.State.Set("secret", Secret());
    GiveFirstThings(call.Player);
    call.Data.Set("sign", Json::Object({{"uid", call.Player.State["uid"]}, {"secret", call.Player.State["secret"]}}));
}

void Greet(Call& call) { // what the client must know from now on
    call.Common.Set("tkn", Json::Object({{"new", call.Player.State["token"]}}));
    call.Common.Set("cdate", Date(call.Player.State["joined"].Int()));
    call.Common.Set("uinfo", call.Player.Info());
}

void GameSign(Call& call) {
    call.Player.State.Set("token", Secret());
    Greet(call);
}

void LogIn(Call& call) {
    if (!call.Player.Info()) throw Refused{NOT_EXIST_ACCOUNT};
    call.Player.State.Set("token", Secret());
    call.Data.Set("login", Json::Object({{"uid", call.Player.State["uid"].Int()}}));
    Greet(call);
}

void OnLogin(Call& call) {
    call.Common.Set("uinfo", call.Player.Info());
    call.Data.Set("main", Json::Object({{"inven", Belongings(call.Player, "items")}}));
}

void Versions(Call& call) {
    call.Data.Set("rev", Json::Object({{"gd", call.Content.TableVersion()}, {"res", call.Content.ResourceVersion()}}));
}

void Top(Call& call) {
    call.Common.Set("uinfo", call.Player.Info());
    call.Data.Set("main", Json::Object({{"scrollBanner", Json::List()}, {"buff", Json::List()}, {"attendance", Json::List()}}));
}

const Packets table{{PacketId::LOGIN, LogIn},
                    {PacketId::SIGNIN, SignIn},
                    {PacketId::CHECK, Check},
                    {PacketId::TOP, Top},
                    {PacketId::RESOURCE_DATA_VERSION, Versions},
                    {PacketId::ON_LOGIN, OnLogin},
                    {PacketId::GAME_SIGN, GameSign}};

} // namespace

} // namespace server
