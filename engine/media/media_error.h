// What can be wrong with a sound or film file.
#pragma once

namespace engine {

enum class MediaError { None, LoadFailed, DecodeFailed };
const struct EnumName* NamesOf(MediaError);

} // namespace engine
