#include "server/game.h"
#include "engine/data/files.h"
#include "server/account.h"
#include "server/clock_change.h"
#include "server/replay.h"
#include <algorithm>
#include <chrono>
#include <iostream>

namespace server {

// The host may run faster than the world, or on another day.
static long ClockOf(const Request& request) {
    std::string milliseconds(request.Header("Game-Clock"));
    if (!milliseconds.empty()) return std::atol(milliseconds.c_str()) / 1000;
    return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
}

static Json ReadSavedPlayer(const std::string& file) {
    std::string error;
    Json saved = Json::Parse(engine::ReadFile(file).value_or(""), &error);
    if (!saved) throw std::runtime_error(file + ": " + error);
    return saved;
}

static void PassTime(Call& call) {
    FollowClockBack(call);
    RefillActionPoints(call);
    if (call.player["day"].Int() >= call.Day()) return;
    call.player["day"] = call.Day();
    RunHook(&Feature::onNewDay, call);
}

// A failure changes nothing, and the player may try again.
static void Save(Players& players) {
    try {
        players.Commit();
    } catch (const std::runtime_error& failure) {
        std::cerr << failure.what() << "\n";
        throw Refused{SERVER_ERROR};
    }
}

static bool AlwaysTellsTutorialStep(PacketId id) {
    return id == PacketId::LOGIN || id == PacketId::GAME_SIGN || id == PacketId::ON_LOGIN || id == PacketId::TUTORIAL_STEP_SAVE;
}

// The client replaces its badges as a whole, so all of them go out when one has changed.
static void AddBadges(Call& call) {
    Node badge;
    RunHook(&Feature::countBadges, call, badge);
    bool hasChanged = Json(badge).Print() != Json(call.player["badge"]).Print();
    if (hasChanged || call.common["badge"].Exists()) call.common["badge"].Merge(badge);
    call.player["badge"] = badge;
}

// The client notices a level-up only if the alarm before told of none, so the answer after a level-up takes the alarm back.
static void TakeBackLevelUpAlarm(Call& call) {
    Node& alarm = call.common["alarm"]["lvup"];
    bool isNews = alarm.Exists();
    if (!isNews && call.player["told_level_up"].Int() == 1) alarm = false;
    call.player["told_level_up"] = int(isNews);
}

// The client applies the common data in their order. The player's record of a login clears the log context, and an alarm's
// popups read that record, so both must follow it.
static Json InOrderOfApplication(Json common) {
    for (const char* name : {"zqlog", "alarm"}) {
        Json member = common[name];
        if (!member) continue;
        common.Remove(name);
        common.Set(name, member);
    }
    return common;
}

Game::Game(const Options& options, const Cdn& cdn)
    : options(options), cdn(cdn), handlers(CollectHandlers(AllFeatures())), tables(options.content + "/gd"), players(options.state) {
    if (!options.helpsTours) handlers.erase(PacketId::TOUR_GIVE);
    if (!options.player.empty()) savedPlayer = ReadSavedPlayer(options.player);
}

bool Game::IsPacket(const Request& request) {
    return request.method == "POST" && (request.path.starts_with("/pt/") || request.path.starts_with("/at/"));
}

int Game::PacketIdOf(const Request& request) { return std::atoi(request.path.c_str() + std::string_view("/pt/").size()); }

bool Game::HasHandler(int id) const {
    std::string replacement = options.answers + "/" + std::to_string(id);
    bool isReplaced = !options.answers.empty() && (engine::ReadFile(replacement + ".http") || engine::ReadFile(replacement + ".json"));
    return isReplaced || handlers.contains(PacketId(id));
}

Response Game::Serve(const Request& request) {
    int id = PacketIdOf(request);
    auto replacement = [&](const char* extension) {
        return options.answers.empty() ? std::nullopt : engine::ReadFile(options.answers + "/" + std::to_string(id) + extension);
    };
    if (std::optional<std::string> raw = replacement(".http")) return {.raw = std::move(raw)};
    std::string error;
    Json packet = Json::Parse(request.body, &error);
    if (packet.GetKind() != Json::Kind::Object) return {.status = 400, .body = "not a JSON object: " + error};

    long now = ClockOf(request);
    Node envelope =
        Json::Object({{"e", 0}, {"a", id}, {"n", packet["n"].Int(0)}, {"ts", now}, {"c", Json::Object()}, {"d", Json::Object()}});
    try {
        Json replaced = Json::Parse(replacement(".json").value_or(""));
        Json members = replaced ? replaced : Answer(PacketId(id), packet, now);
        for (int i = 0; i < members.Size(); ++i) envelope[members.Name(i)] = members[i];
    } catch (const Refused& refused) {
        envelope = Json::Object({{"e", int(refused.code)}, {"a", id}});
    }
    return {.type = "application/json", .body = Json(envelope).Print()};
}

Json Game::Answer(PacketId id, const Json& request, long now) {
    auto handler = handlers.find(id);
    if (handler == handlers.end()) {
        std::cerr << "packet " << int(id) << " has no answer yet\n";
        throw Refused{UNKNOWN_ERROR};
    }
    try {
        Call call{request, Sender(id, request), players, tables, cdn, now, options.seed};
        if (savedPlayer && HasOnlyDemoPlayers()) CreateSavedAccount(call, savedPlayer);
        Handle(id, handler->second, call);
        long counter = CountRequest(call);
        Save(players);
        return Json::Object({{"n", counter}, {"c", InOrderOfApplication(call.common)}, {"d", call.data}});
    } catch (...) {
        players.RollBack();
        throw;
    }
}

void Game::Handle(PacketId id, Handler handler, Call& call) {
    Json infoBefore = call.Info();
    if (call.Info().Exists()) PassTime(call);
    bool isRepeat = Replay(call, id);
    if (!isRepeat) handler(call);
    if (!call.Info().Exists()) return;
    AddBadges(call);
    TakeBackLevelUpAlarm(call);
    if (!isRepeat) {
        call.LogContext()["MyBefFreeCrystal"] = infoBefore["gem_e"];
        call.LogContext()["MyBefPaidCrystal"] = infoBefore["gem_p"];
        KeepAnswer(call, id);
    }
    if (!call.common["uinfo"].Exists() && Json(call.Info()).Print() == infoBefore.Print()) return;
    Json record = InfoRecord(call);
    // Tutorials raise the step on the client before they save it; telling the old step again would take them back.
    if (!AlwaysTellsTutorialStep(id) && record["tutorial"].Int() == infoBefore["tutorial"].Int()) record.Remove("tutorial");
    // The members' levels wait for ON_LOGIN: in an earlier answer the client would log them as level-ups.
    if (id < PacketId::TOP || id == PacketId::GAME_SIGN) record.Remove("intimacy");
    call.common["uinfo"] = record;
}

Node& Game::Sender(PacketId id, const Json& request) {
    if (id < PacketId::TOP) {
        std::string account = request["pid"].Text();
        // Nobody begins anew in place of a saved game that can no longer be read, except by signing up, which the player has chosen.
        if (id != PacketId::SIGNIN && players.MayBeDamaged(account)) throw Refused{DB_ERROR};
        return players.EditAccount(account);
    }
    Node* player = players.Edit(request["uid"].Int());
    if (!player) throw Refused{INVALID_UID};
    const char* proof = id == PacketId::GAME_SIGN ? "secret" : "token"; // The first call of a new account has no token yet.
    if (request[proof].Text().empty() || request[proof].Text() != (*player)[proof].Text()) throw Refused{NO_SESSION_ERROR};
    return *player;
}

bool Game::HasOnlyDemoPlayers() const {
    return std::ranges::all_of(players.All(), [](const auto& entry) {
        const Node& player = entry.second;
        return player["demo"].Exists() || !player["uinfo"].Exists();
    });
}

} // namespace server
