// Video adverts that a player watches for a reward. The events of an advert carry the id of its advert unit.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"
#include <string>

namespace engine {

struct AdvertNews {
    enum Kind { Ready, Loaded, LoadFailed, Expired, Shown, PlayFailed, Rewarded, Closed, LeftGame, Counted } event;

    std::string unit;
    // Holds the reason of a failure, the name of a reward, or the id of a counted impression.
    std::string text;
    // Holds the amount of a reward.
    int amount = 0;
};

class Adverts : public Singleton<Adverts> {
  public:
    static std::unique_ptr<Adverts> Create();
    // Initialises the service with the default advert unit and the network that delivers the videos.
    virtual void Start(std::string unit, std::string network, std::string zones) = 0;
    virtual bool IsReady() const = 0;

    // The defaults of these three suit a service that has no log, counts no app starts and does not use the device's location.
    virtual void SilenceLog() {}

    virtual void ReportAppOpen(const std::string& /*storeAppId*/) {}

    virtual void SetLocationSupport(bool /*isOn*/) {}

    virtual void Load(std::string unit) = 0;
    // Returns whether an advert is loaded for this unit and not yet shown.
    virtual bool Has(const std::string& unit) const = 0;
    virtual void Show(std::string unit, std::string player) = 0;

    // Returns the identifier by which advertisers know this device, or an empty text if it has none.
    virtual Async<std::string> AdvertisingId() { return std::string(); }

    // Raised with every event, but never inside the call that caused it.
    Event<AdvertNews> news;
};

} // namespace engine
