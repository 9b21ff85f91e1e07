// The rows of the photo album's two tables.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/reward_type.h"
#include <array>
#include <memory>
#include <string>
#include <vector>

namespace game {

struct stNeedItem {
    // The id of a member card.
    long NeedItemId = 0;
    int NeedItemCount = 0;
};

struct PhotoAlbumData {
    RECORD(PhotoAlbumData)
    static constexpr int TallImage = 1;

    long Index = 0;
    // A string key.
    std::string Name;
    int ImageType = 0;
    // The resource ids of the full picture and of the thumbnail.
    long Image = 0, ImageThum = 0;
    REWARD_TYPE RewardType = REWARD_TYPE::NONE;
    long RewardID = 0, RewardVol = 0;
    std::vector<stNeedItem> NeedItem;
};

struct PhotoAlbumSetData {
    RECORD(PhotoAlbumSetData)
    long Index = 0;
    // A string key.
    std::string SetName;
    // The number of the tab that shows the set, from 1.
    int TabInfo = 0;
    int GridLayout = 0;
    REWARD_TYPE RewardType = REWARD_TYPE::NONE;
    long RewardID = 0, RewardVol = 0;
    // An id of 0 or less leaves its place empty.
    std::array<long, CSysDefines::MAX_PHOTOALBUM_SET_CONFIGURATIONS> PhotoID{};
};

// A photo as one set lists it. The same photo may stand in several sets, with a state of its own in each.
struct ListedPhoto {
    long setIndex = 0;
    std::shared_ptr<const PhotoAlbumData> data;
};

} // namespace game
