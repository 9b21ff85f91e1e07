// The table of the phone events that other contents hand out as rewards.
#pragma once
#include "engine/core/stage.h"
#include "game/common/types/mobile_type.h"
#include <memory>
#include <string>
#include <vector>

namespace game {
using namespace engine;

struct MobileData {
    long Index = 0;
    MOBILE_TYPE Type = MOBILE_TYPE::NONE;
    long Icon = 0;
    // A key of the main string table.
    std::string Title;
    // Where the event is obtained: 180 is the photo album, and 151 a chapter of the group story.
    int Att2 = 0;
};

class CMobileDataManager : public Singleton<CMobileDataManager> {
  public:
    // Reads the table "Mobile", on a worker.
    static void LoadMobile();
    // Returns the first row with this id, or null.
    static std::shared_ptr<const MobileData> GetMobileDataByIndex(long index);

    std::vector<MobileData> Mobiles;
};

} // namespace game
