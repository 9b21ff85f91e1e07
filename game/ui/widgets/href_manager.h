// Gives the links of a text a meaning: the one that is tapped is told by its description.
#pragma once
#include "engine/core/value.h"
#include <string>

namespace game {
using namespace engine;

struct HyperLinkDetails {
    RECORD(HyperLinkDetails)
    std::string hyperlinkName, hyperlinkDescription;
};

class HrefManager : public Component {
    COMPONENT(HrefManager)
  public:
    Event<std::string> LinkClickCallback;

  private:
    void OnWake() override;
    void OnLink(std::string name);
    std::vector<HyperLinkDetails> hyperLinkDetails;
};

} // namespace game
