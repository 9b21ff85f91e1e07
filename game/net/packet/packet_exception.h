// The server has refused a request, or its answer lacks what was asked for. The player has been told by then, if there is
// anything to tell.
#pragma once
#include "game/common/errors/error_code.h"
#include <stdexcept>
#include <string>

namespace engine {
struct EnumName;
}

namespace game {

enum class PACKET_ID;
const engine::EnumName* NamesOf(PACKET_ID);

class PacketException : public std::runtime_error {
  public:
    explicit PacketException(PACKET_ID id);
    PacketException(PACKET_ID id, ERROR_CODE code);
    PACKET_ID Id;
    ERROR_CODE ErrorCode = ERROR_CODE::SUCCESS;

  protected:
    PacketException(PACKET_ID id, ERROR_CODE code, const std::string& message) : runtime_error(message), Id(id), ErrorCode(code) {}
};

class NotFoundPacketResultException : public PacketException {
  public:
    explicit NotFoundPacketResultException(PACKET_ID id);
    NotFoundPacketResultException(PACKET_ID id, const std::string& member);
};

} // namespace game
