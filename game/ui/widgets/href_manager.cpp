/*
 * Looks up the name of a tapped link in its list and passes on the description found there.
 */
#include "game/ui/widgets/href_manager.h"
#include "engine/ui/text.h"
#include <algorithm>

namespace game {

FIELDS(HyperLinkDetails, hyperlinkName, hyperlinkDescription);
DESCRIBE(HrefManager, Component, FIELD(hyperLinkDetails));

void HrefManager::OnWake() { GetObject().Get<RichText>()->linkTapped.Bind(this, &Self::OnLink); }

void HrefManager::OnLink(std::string name) {
    auto link = std::ranges::find(hyperLinkDetails, name, &HyperLinkDetails::hyperlinkName);
    // Unknown names are dropped, and of duplicates the first counts.
    if (IsEnabled() && link != hyperLinkDetails.end()) LinkClickCallback(link->hyperlinkDescription);
}

} // namespace game
