// The texts of the story scenes.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace game {

struct CSrtData;

class CScenarioStringManager {
  public:
    static std::shared_ptr<const std::vector<CSrtData>> GetSrtData(std::string key); // a video's subtitles; none: no such key
};

} // namespace game
