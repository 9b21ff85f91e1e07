// A feature of the server is one file in features/, with its functions and one registration of them:
//     const RegisteredFeature quests({.packets = {{PacketId::QUEST_LIST, ListQuests}}, .onNewDay = ResetQuests});
#pragma once
#include "server/call.h"

namespace server {

struct Goods;
using Handler = void (*)(Call& call);

// Every hook is optional. Features are called in no particular order.
struct Feature {
    std::vector<std::pair<PacketId, Handler>> packets;
    // Gives a new account what it starts with.
    Handler onNewAccount = nullptr;
    // Reads this feature's members of a saved player's file (tests/players/), after onNewAccount.
    void (*onSavedPlayer)(Call& call, const Json& file) = nullptr;
    // Runs before the first packet of each game day, the account's first included.
    Handler onNewDay = nullptr;
    // Add this feature's share to the answers of ON_LOGIN and TOP, below call.data["main"].
    Handler onLogin = nullptr;
    Handler onTop = nullptr;
    // Sets this feature's counters in the record "badge". It runs after every packet.
    void (*countBadges)(Call& call, Node& badge) = nullptr;
    void (*onDeed)(Call& call, const Deed& deed) = nullptr;
    // Hears of everything that Give has handed out, and hands out the kinds that Give does not know, such as phone events.
    void (*onGiven)(Call& call, const Goods& goods) = nullptr;
};

struct RegisteredFeature {
    explicit RegisteredFeature(Feature feature);
};

const std::vector<Feature>& AllFeatures();

// Calls one hook of every feature that has it.
template <class Hook, class... Arguments> void RunHook(Hook Feature::* hook, Call& call, Arguments&... arguments) {
    for (const Feature& feature : AllFeatures())
        if (feature.*hook) (feature.*hook)(call, arguments...);
}

// Returns the handlers of all features. Throws std::runtime_error if two of them answer the same packet.
std::map<PacketId, Handler> CollectHandlers(const std::vector<Feature>& features);

} // namespace server
