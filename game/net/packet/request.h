// What request and answer records are made of.
#pragma once
#include "engine/core/describe.h"
#include "engine/data/json.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/packet_id.h"

namespace game {
using namespace engine;

// The first line of a request record: its packet, and the record of the answer, where there is one.
#define PACKET(T, id, ...)                         \
    RECORD(T)                                      \
    static constexpr PACKET_ID Id = PACKET_ID::id; \
    using Answer = game::AnswerOf<__VA_ARGS__>;
// The first line of an answer record: where in the answer's data it stands, one of AnswerKeys.
#define ANSWER(T, key) \
    RECORD(T)          \
    static constexpr const char* Place = game::AnswerKeys::key;
// A request's members in the order in which they go out; those of its base follow.
#define REQUEST(T, ...) DESCRIBE(T, game::CS_BaseSendData2, ENGINE_EACH(FIELD, __VA_ARGS__))

template <class A = Json> using AnswerOf = A;

// Identifies the sender. It is the base of nearly all requests.
struct CS_BaseSendData2 {
    RECORD(CS_BaseSendData2)
    CS_BaseSendData2(); // Defined in wiring/packets/sender.cpp.
    std::string uid;
    // The request counter: the number in the last answer, plus 1.
    int n;
    std::string token;
};

// What requests tell of the player's device and account.
struct Sender {
    static int Counter(); // "n", for requests without the base
    static std::string Language();
    // These three are defined in wiring/packets/sender.cpp.
    static std::string Region();
    static std::string JoinedCountry();
    static int CoppaStatus();
    static constexpr const char* Store = "googleplay";
};

// The id of the advert that was watched for the request, or "0".
struct ImpressionId {
    ImpressionId(std::string id = "") : id(std::move(id)) {}

    std::string id;
};

bool Parse(std::string_view text, ImpressionId& value);
std::string Print(const ImpressionId& value);

std::string BodyOf(const void* request, const TypeInfo& type);
Json DataAt(const Json& data, std::string_view place); // "mcard/check"
std::string JoinIds(const std::vector<long>& ids); // "1,2,3"

} // namespace game
