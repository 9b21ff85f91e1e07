// Adverts that pay.
#pragma once

namespace game {

class CInappAdsManager {
  public:
    static void LoadInappADTableData();
    // Starts the advert service. The title calls it after the login of an adult.
    static void InitilizeAds();
};

} // namespace game
