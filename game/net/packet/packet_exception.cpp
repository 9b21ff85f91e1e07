/*
 * Composes the texts of the exceptions, in which NameOf turns the packet's id into a readable
 * name.
 */
#include "game/net/packet/packet_exception.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"

namespace game {
using namespace engine;

static std::string NameOf(PACKET_ID id) { return engine::NameOf(NamesOf(id), long(id)); }

PacketException::PacketException(PACKET_ID id) : runtime_error(Format("Error packet: {0}", NameOf(id))), Id(id) {}

PacketException::PacketException(PACKET_ID id, ERROR_CODE code)
    : runtime_error(Format("Error packet: {0}, code: {1}", NameOf(id), int(code))), Id(id), ErrorCode(code) {}

// ErrorCode stays SUCCESS here, so a handler that looks at the code alone takes this for a
// PacketException without a code.
NotFoundPacketResultException::NotFoundPacketResultException(PACKET_ID id)
    : PacketException(id, ERROR_CODE::SUCCESS, Format("[{0}] not found result", NameOf(id))) {}

// Answered throws this one when its record is absent. For ST_Mail the text ends in "not found
// result: mail".
NotFoundPacketResultException::NotFoundPacketResultException(PACKET_ID id, const std::string& member)
    : PacketException(id, ERROR_CODE::NOT_FOUND_RESULT, Format("[{0}] not found result: {1}", NameOf(id), member)) {}

} // namespace game
