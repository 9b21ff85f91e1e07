// Rewarded adverts for the desktop: a short spot in a panel. Watching to the end earns the reward; closing early does not.
#pragma once
#include "engine/device/adverts.h"
#include <set>

namespace CorvaneS::Desktop {

class Panel;

class DemoAdverts : public engine::Adverts {
  public:
    void Start(std::string unit, std::string network, std::string zones) override;

    bool IsReady() const override { return isReady; }

    void Load(std::string unit) override;

    bool Has(const std::string& unit) const override { return loaded.contains(unit); }

    void Show(std::string unit, std::string player) override;

  private:
    engine::Async<> Play(std::string unit);
    // Shows the shots one after another, and then offers the reward.
    engine::Async<> PlayShots(engine::Ref<Panel> panel);
    void RaiseLater(engine::AdvertNews news);

    std::set<std::string> loaded;
    bool isReady = false;
    bool isPlaying = false;
    bool wasWatched = false;
};

} // namespace CorvaneS::Desktop
