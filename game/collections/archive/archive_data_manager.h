// The tables of the video archive.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace game {

struct CSrtData;

class CArchiveDataManager {
  public:
    static void LoadArchiveVideoTable();
    static void LoadArchiveChannelTable();
    static std::shared_ptr<const std::vector<CSrtData>> GetSrtData(std::string key); // a video's subtitles; none: no such key
};

} // namespace game
