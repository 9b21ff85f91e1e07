// Reports the description of the link that is tapped in a rich text. The program does not use it.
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
