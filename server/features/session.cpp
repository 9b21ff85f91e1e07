// From the first check of an account to the lobby.
#include "server/account.h"
#include "server/cdn.h"
#include "server/feature.h"
#include <iomanip>
#include <random>
#include <sstream>

namespace server {

static std::string Secret() {
    std::random_device random;
    std::ostringstream text;
    for (int i = 0; i < 4; ++i) text << std::hex << std::setfill('0') << std::setw(8) << random();
    return text.str();
}

static std::string Date(long seconds) {
    std::tm* date = std::gmtime(&seconds);
    if (!date) return ""; // A damaged file can hold a time whose year fits into no date.
    std::ostringstream text;
    text << std::put_time(date, "%Y-%m-%d %H:%M:%S");
    return text.str();
}

static void Check(Call& call) {
    if (!call.Info().Exists()) throw Refused{NOT_EXIST_ACCOUNT};
    long isRealNameVerified = call.player["real_name"].Int(0);
    call.data["chk"] = Json::Object({{"nick", call.Info()["nick"]}, {"lv", call.Info()["lv"]}, {"china_name_check", isRealNameVerified}});
}

// Keeps a child's answer to the age question, which closes friends and adverts. An account is an adult's otherwise.
static void NoteAge(Call& call) {
    constexpr long ChildWaits = 3; // The values from here on stand for a child.
    long answer = call.request["coppa_status"].Int(0);
    if (answer >= ChildWaits) call.Info()["coppa_status"] = answer;
}

static void SignIn(Call& call) {
    std::string nick = call.request["nick"].Text();
    // The launcher has no message of its own for a rude name.
    if (!HasNickLength(nick) || IsRude(nick)) throw Refused{BAD_STRING_FORM};
    // An account that has never had a session may sign up again: the second half of its sign-up was lost.
    if (call.player["token"].Exists()) throw Refused{ALREADY_JOINED};
    if (call.all.HasNick(nick) && call.Info()["nick"].Text() != nick) throw Refused{ALREADY_USED_NICK};
    if (call.Info().Exists()) call.Info()["nick"] = nick;
    else CreateAccount(call, nick);
    NoteAge(call);
    call.player["secret"] = Secret();
    call.data["sign"] = Json::Object({{"uid", call.player["uid"]}, {"secret", call.player["secret"]}});
}

static void StartSession(Call& call) {
    call.player["token"] = Secret();
    call.common["tkn"]["new"] = call.player["token"];
    call.common["cdate"] = Date(call.player["joined"].Int());
    call.common["uinfo"] = call.Info();
}

// A player is banned by the member "ban" of the saved state: {"until": seconds since 1970, "code": the reason}.
static void LogIn(Call& call) {
    if (!call.Info().Exists()) throw Refused{NOT_EXIST_ACCOUNT};
    call.data["login"]["uid"] = call.player["uid"].Int();
    long banSeconds = call.player["ban"]["until"].Int() - call.now;
    if (banSeconds > 0) call.data["chk"] = Json::Object({{"ban_ts", banSeconds}, {"ban_code", call.player["ban"]["code"]}});
    else StartSession(call);
}

// The day password opens nothing on this server. It is the date, as in "2026-01-31".
static void CheckDayPassword(Call& call) {
    std::string now = Date(call.now);
    if (call.request["pwd"].Text() != now.substr(0, now.find(' '))) throw Refused{INVALID_ACCESS};
}

static void OnLogin(Call& call) {
    call.common["uinfo"] = call.Info();
    RunHook(&Feature::onLogin, call);
}

static void Versions(Call& call) {
    call.data["rev"] = Json::Object({{"gd", call.content.TableVersion()}, {"res", call.content.ResourceVersion()}});
}

static void Top(Call& call) {
    call.common["uinfo"] = call.Info();
    call.common["badge"] = Json::Object();
    call.data["main"] = Json::Object({{"scrollBanner", Json::List()}, {"buff", Json::List()}, {"attendance", Json::List()}});
    RunHook(&Feature::onTop, call);
}

static const RegisteredFeature session({.packets = {{PacketId::LOGIN, LogIn},
                                                    {PacketId::SIGNIN, SignIn},
                                                    {PacketId::CHECK, Check},
                                                    {PacketId::DAILYPWD, CheckDayPassword},
                                                    {PacketId::TOP, Top},
                                                    {PacketId::RESOURCE_DATA_VERSION, Versions},
                                                    {PacketId::ON_LOGIN, OnLogin},
                                                    {PacketId::GAME_SIGN, StartSession}}});

} // namespace server
