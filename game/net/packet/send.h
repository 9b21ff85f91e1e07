// Talking to the server:
//     CS_MISSION_AUTO request{.chapter = chapter, .mission = mission};
//     auto answer = co_await Send(request);
// Throws PacketException when the server refuses; the player has been told by then. A request without an answer is sent
// again, until the player gives up and the game starts anew.
#pragma once
#include "game/net/packet/packet.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/request.h"

namespace game {

// Holds the record that was asked for, and what came with it.
template <class A> class Answered {
  public:
    explicit Answered(PacketAnswer answer) : Id(answer.Id), Data(answer.Data), Reward(std::move(answer.Reward)) {
        if constexpr (std::is_same_v<A, Json>) record = Data;
        else if (Json at = DataAt(Data, Place())) record = at.As<A>();
    }

    explicit operator bool() const { return record.has_value(); } // the answer carries it

    const A& operator*() const {
        if (!record) throw NotFoundPacketResultException(Id, Place());
        return *record;
    }

    const A* operator->() const { return &**this; }

    PACKET_ID Id;
    Json Data;
    RewardDB Reward;

  private:
    static constexpr const char* Place() {
        if constexpr (requires { A::Place; }) return A::Place;
        else return "";
    }

    std::optional<A> record;
};

template <class A> class [[nodiscard]] Sending : public Async<PacketAnswer> {
  public:
    explicit Sending(Async<PacketAnswer> sent) : Async(std::move(sent)) {}

    Answered<A> await_resume() { return Answered<A>(Async::await_resume()); }
};

template <class R> auto Send(const R& request, Indicator indicator = Indicator::Shown) {
    return Sending<typename R::Answer>(Packet::SendData(R::Id, BodyOf(&request, R::Type()), indicator));
}

// For packets that share a record, or need none.
template <class A = Json, class R = CS_BaseSendData2>
auto Send(PACKET_ID id, const R& request = {}, Indicator indicator = Indicator::Shown) {
    return Sending<A>(Packet::SendData(id, BodyOf(&request, R::Type()), indicator));
}

} // namespace game
