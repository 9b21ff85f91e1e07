// The table of the phone events that other contents hand out as rewards.
#pragma once
#include "game/common/singleton.h"
#include "game/common/types/mobile_data.h"
#include <vector>

namespace game {
using namespace engine;

class CMobileDataManager : public Singleton<CMobileDataManager, Forgets::Nothing> {
  public:
    using Mobile = MobileData;

    // Reads the table "Mobile", on a worker.
    static void LoadMobile();
    // Returns the first row with this id, or an empty row whose Index is 0.
    static Mobile GetMobileDataByIndex(long index);

    std::vector<Mobile> Mobiles;
};

} // namespace game
