#include "engine/render/pixel_buffers.h"
#include <algorithm>
#include <mutex>

namespace engine {

constexpr size_t MaxKeptBuffers = 4; // As many pictures as a film decodes ahead.

namespace {
struct Pool {
    std::mutex mutex;
    int openFilms = 0;
    std::vector<std::vector<unsigned char>> kept;
};
} // namespace

// It is never destroyed, since a decoding thread may still run while the program exits.
static Pool& ThePool() {
    static Pool& pool = *new Pool;
    return pool;
}

PixelBuffers::PixelBuffers() {
    Pool& pool = ThePool();
    std::lock_guard lock(pool.mutex);
    ++pool.openFilms;
}

PixelBuffers::~PixelBuffers() {
    Pool& pool = ThePool();
    std::lock_guard lock(pool.mutex);
    if (--pool.openFilms == 0) pool.kept = {};
}

std::vector<unsigned char> PixelBuffers::Take(size_t size) {
    Pool& pool = ThePool();
    std::vector<unsigned char> buffer;
    {
        std::lock_guard lock(pool.mutex);
        auto found = std::ranges::find_if(pool.kept, [size](const auto& candidate) { return candidate.capacity() >= size; });
        if (found != pool.kept.end()) {
            buffer = std::move(*found);
            pool.kept.erase(found);
        }
    }
    buffer.resize(size);
    return buffer;
}

void PixelBuffers::Return(std::vector<unsigned char> buffer) {
    Pool& pool = ThePool();
    std::lock_guard lock(pool.mutex);
    if (pool.openFilms == 0) return;
    pool.kept.push_back(std::move(buffer));
    if (pool.kept.size() > MaxKeptBuffers)
        pool.kept.erase(pool.kept.begin()); // The oldest may be too small for the films that are open now.
}

} // namespace engine
