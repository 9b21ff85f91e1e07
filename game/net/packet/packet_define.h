// Where requests go, how long they wait, and the names in answers. The CDN configuration sets the first two before anything is sent.
#pragma once
#include "game/common/singleton.h"
#include "game/net/packet/answer_keys.h"
#include <string>

namespace game {
using namespace engine;

class PacketDefine : public Singleton<PacketDefine, Forgets::Nothing>, public AnswerKeys {
  public:
    PacketDefine();
    static constexpr int RETRY_COUNT_FOR_NETWORK_ERROR = 3;
    // All times here are in seconds.
    static constexpr double RETRY_DELAY_FOR_NETWORK_ERROR = 1, UsualTimeOut = 60;

    // Takes the addresses of the game server and the login server.
    void SetServers(const std::string& game, const std::string& login);
    // Nothing can be sent while these are empty.
    std::string HOST_NAME_GAME, HOST_NAME_LOGIN;
    // The country's "retry" setting. Requests themselves count with RETRY_COUNT_FOR_NETWORK_ERROR.
    int RETRY_COUNT_FOR_ERROR_POPUP = 3;
    double HTTP_CONNECT_TIMEOUT = UsualTimeOut, HTTP_TIMEOUT = UsualTimeOut;
};

} // namespace game
