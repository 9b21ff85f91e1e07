// The buffers of film pictures, which are used again while a film is open. New memory for each picture would be cleared twice, by the
// system and by the vector. Any thread may call these functions.
#pragma once
#include <cstddef>
#include <vector>

namespace engine {

// Each open film has one of these. When the last is destroyed, the kept buffers are freed.
class PixelBuffers {
  public:
    PixelBuffers();
    PixelBuffers(const PixelBuffers&) = delete;
    ~PixelBuffers();

    // Returns a buffer of so many bytes, whose contents are arbitrary.
    std::vector<unsigned char> Take(size_t size);
    // Takes back a buffer that is no longer needed. It is freed at once if no film is open.
    static void Return(std::vector<unsigned char> buffer);
};

} // namespace engine
