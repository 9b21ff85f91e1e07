/*
 * Keeps one shared list of weak handles to the claimed paths. Destroying a DestinationClaim ends
 * its claim, with no call to release it. The constructor does not look for a rival claim, so
 * IsTaken has to be asked first.
 */
#include "game/patch/transfer/destination_claim.h"
#include "engine/core/stage.h"
#include "game/common/singleton.h"
#include <algorithm>
#include <vector>

namespace game {
namespace {

// The handles are weak, so that a claim may outlive the stage.
struct Claims : Singleton<Claims, Forgets::Nothing> {
    std::vector<std::weak_ptr<const std::string>> paths;
};

} // namespace

DestinationClaim::DestinationClaim(std::string path) : claimedPath(std::make_shared<const std::string>(std::move(path))) {
    auto& paths = Claims::Instance().paths;
    // Handles of ended claims are dropped here, so the list does not grow with every download.
    std::erase_if(paths, [](const auto& claim) { return claim.expired(); });
    paths.push_back(claimedPath);
}

bool DestinationClaim::IsTaken(const std::string& path) {
    return std::ranges::any_of(Claims::Instance().paths, [&path](const auto& claim) { return !claim.expired() && *claim.lock() == path; });
}

} // namespace game
