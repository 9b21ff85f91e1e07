/*
 * Builds the name and JSON data that describe a page, entering the type and the param only when
 * they are given.
 */
#include "game/sdk/services/views/contents.h"
#include "game/sdk/session/bridge/utils.h"

namespace CorvaneS {

using engine::Json;

Contents::Contents(std::string name, const char* type, Json param) : name(std::move(name)) {
    if (type) data.Set(KEY_TYPE, type);
    if (param.GetKind() != Json::Kind::None) data.Set(KEY_PARAM, param);
}

Json Contents::TextOrNull(const std::string& text) { return text.empty() ? Internal::Utils::Null() : Json(text); }

} // namespace CorvaneS
