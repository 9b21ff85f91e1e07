// The texts of the story scenes.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace game {

struct CSrtData;

class CScenarioStringManager {
  public:
    static void LoadStringData(const std::string& sceneName);
    // Returns the key itself if no loaded table has it.
    static std::string GetString(const std::string& key);
    // Returns the empty text if no key has exactly this text.
    static std::string GetKeyByString(const std::string& text, int itemId);
    static void InitLoadRewardVideo();
    static void LoadRewardVideoData();
    static void ReleaseStringData();
    static std::shared_ptr<const std::vector<CSrtData>> GetSrtData(std::string key); // a video's subtitles; none: no such key
};

} // namespace game
