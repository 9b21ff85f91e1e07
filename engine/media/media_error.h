// The reasons why a sound or film file cannot be played.
#pragma once

namespace engine {

enum class MediaError { None, LoadFailed, DecodeFailed };
const struct EnumName* NamesOf(MediaError);

} // namespace engine
