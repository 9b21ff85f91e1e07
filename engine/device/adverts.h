// Films that a player watches for a reward. Each has a unit, by which its news are told apart.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"
#include <string>

namespace engine {

struct AdvertNews {
    enum Kind { Ready, Loaded, LoadFailed, Expired, Shown, PlayFailed, Rewarded, Closed, LeftGame, Counted } What;

    std::string Unit;
    std::string Text; // why it failed; what the reward is called; of a counted one its id
    int Amount = 0; // of the reward
};

class Adverts : public Singleton<Adverts> {
  public:
    static std::unique_ptr<Adverts> Create();
    virtual void Start(std::string unit, std::string network, std::string zones) = 0; // the usual unit; who delivers the films
    virtual bool IsReady() const = 0;
    virtual void Load(std::string unit) = 0;
    virtual bool Has(const std::string& unit) const = 0; // loaded, and not yet shown
    virtual void Show(std::string unit, std::string player) = 0;

    // Returns the identifier by which advertisers know this device, or an empty text if it has none.
    virtual Async<std::string> AdvertisingId() { return std::string(); }

    Event<AdvertNews> News; // never inside the call that caused them
};

} // namespace engine
