// PNG and JPG pictures, from bytes or from a file. Plain functions: they work on any thread.
#pragma once
#include "engine/render/sprite.h"

namespace engine {

class PictureError : public std::exception { // what is wrong with it, for the log
  public:
    explicit PictureError(std::string text) : text(std::move(text)) {}
    const char* what() const noexcept override { return text.c_str(); }

  private:
    std::string text;
};

constexpr long MostPixels = 4096 * 4096; // of one picture; a larger one is refused before any memory is taken
Pixels DecodePicture(std::string bytes);
Pixels LoadPicture(std::string file);
std::string EncodePng(Pixels pixels);
void SavePng(Pixels pixels, std::string file);

} // namespace engine
