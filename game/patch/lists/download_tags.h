// A download tag names a group of files in the resource list. These are the tags with a meaning of their own.
#pragma once
#include <string>
#include <vector>

namespace game {

// The files that the launcher fetches before play, and those whose updates it fetches.
inline constexpr const char* TAG_FOR_DOWNLOAD_ON_START = "download/on_start";
inline constexpr const char* TAG_FOR_UPDATE_ON_START = "update/on_start";
// Files that a tag brings along on its first download only.
inline constexpr const char* TAG_FOR_UPDATE_NONE = "update/none";
inline constexpr const char* TAG_FOR_DOWNLOAD_ALL = "download/all";

// The tags of story files and of phone events begin with these.
inline constexpr const char* MissionTagPrefix = "mission";
inline constexpr const char* MobileEventTagPrefix = "mobile_event";

// Names several tags in an error message: "tag 1: a,tag 2: b".
inline std::string DescribeTags(const std::vector<std::string>& tags) {
    std::string text;
    for (size_t i = 0; i < tags.size(); ++i) text += (i ? ",tag " : "tag ") + std::to_string(i + 1) + ": " + tags[i];
    return text;
}

} // namespace game
