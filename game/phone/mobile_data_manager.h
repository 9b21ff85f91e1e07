// The table of the phone's contents.
#pragma once
#include "game/common/types/mobile_type.h"
#include <memory>

namespace game {

// One phone event, as its table describes it.
struct MobileData {
    long Index = 0;
    MOBILE_TYPE Type = MOBILE_TYPE::NONE;
    long Icon = 0;
    std::string Title; // a string key
};

class CMobileDataManager {
  public:
    static void LoadMobile();
    static std::shared_ptr<const MobileData> GetMobileDataByIndex(long index); // none: no such content
};

} // namespace game
