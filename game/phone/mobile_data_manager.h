// The table of the phone's contents.
#pragma once
#include <memory>

namespace game {

struct MobileData;

class CMobileDataManager {
  public:
    static void LoadMobile();
    static std::shared_ptr<const MobileData> GetMobileDataByIndex(long index); // none: no such content
};

} // namespace game
