// The phone's own texts.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace game {

struct CSrtData;

class CMobileStringManager {
  public:
    static void LoadStringData();
    static std::shared_ptr<const std::vector<CSrtData>> GetSrtData(std::string key); // a video's subtitles; none: no such key
};

} // namespace game
