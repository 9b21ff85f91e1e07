#pragma once

namespace engine {

// The image effects of a camera. Black makes the picture black and white.
enum class FilterKind { Black, Sepia, OldTvScreen, OldTvTube, Bloom };

} // namespace engine
