// Fetches files from the content network.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {
using namespace engine;

class FileDownloader {
  public:
    static Async<std::string> GetText(std::string address); // throws a FileDownloadException
};

} // namespace game
