// The rows of the photo album's two tables.
#pragma once
#include "game/app/system/sys_defines.h"
#include "game/common/types/reward_type.h"
#include <array>
#include <memory>
#include <string>
#include <vector>

namespace game {

struct stNeedItem {
    long NeedItemId = 0; // a member card
    int NeedItemCount = 0;
};

struct PhotoAlbumData {
    static constexpr int TallImage = 1;

    long Index = 0;
    std::string Name; // a string key
    int ImageType = 0;
    long Image = 0, ImageThum = 0; // resource ids
    REWARD_TYPE RewardType = REWARD_TYPE::NONE;
    long RewardID = 0, RewardVol = 0;
    std::vector<stNeedItem> NeedItem;
};

struct PhotoAlbumSetData {
    long Index = 0;
    std::string SetName; // a string key
    int TabInfo = 0; // the tab that shows it, from 1
    int GridLayout = 0;
    REWARD_TYPE RewardType = REWARD_TYPE::NONE;
    long RewardID = 0, RewardVol = 0;
    std::array<long, CSysDefines::MAX_PHOTOALBUM_SET_CONFIGURATIONS> PhotoID{}; // 0 or less leaves the place empty
};

// A photo as one set lists it. The same photo may stand in several sets, with a state of its own in each.
struct ListedPhoto {
    long setIndex = 0;
    std::shared_ptr<const PhotoAlbumData> data;
};

} // namespace game
