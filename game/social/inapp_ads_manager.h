// Adverts that pay.
#pragma once

namespace game {

class CInappAdsManager {
  public:
    static void LoadInappADTableData();
};

} // namespace game
