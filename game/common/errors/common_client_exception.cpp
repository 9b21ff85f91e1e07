/*
 * Composes a client failure's text from the code's name and an optional extra code.
 */
#include "game/common/errors/common_client_exception.h"
#include "engine/core/describe.h"

namespace game {
using namespace engine;

const EnumName* NamesOf(ERROR_CODE);

static std::string Message(ERROR_CODE code, const std::string& extra) {
    std::string text = std::string("[Error] ") + NameOf(NamesOf(code), long(code));
    return extra.empty() ? text : text + " - " + extra;
}

// The base is initialised first, so Message reads extraCode before it is moved.
CommonClientException::CommonClientException(ERROR_CODE code, std::string extraCode)
    : runtime_error(Message(code, extraCode)), Code(code), ExtraCode(std::move(extraCode)) {}

} // namespace game
