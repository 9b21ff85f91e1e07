// Draws the frame back onto itself through the shader of an image effect.
#pragma once
#include "engine/render/filter_kind.h"
#include <map>
#include <string>

namespace engine {

// Compiles and links two shaders of OpenGL ES 3. A mistake in either is logged.
unsigned LinkProgram(const std::string& vertexShader, const std::string& fragmentShader);

class FrameFilters {
  public:
    FrameFilters() = default;
    FrameFilters(const FrameFilters&) = delete;
    ~FrameFilters();

    // Filters the bound frame buffer. It changes the program, the vertex array and the blending, which the caller sets again.
    void Apply(FilterKind kind, int width, int height);

  private:
    void CopyFrame(int width, int height);

    std::map<FilterKind, unsigned> programs;
    // The texture that the shaders read the frame from.
    unsigned copy = 0;
    int copyWidth = 0, copyHeight = 0;
};

} // namespace engine
