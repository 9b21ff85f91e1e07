// Says what unlocks an archive video, and whether the player can go there.
#pragma once
#include "game/collections/archive/archive_records.h"
#include <optional>

namespace game {

struct ArchiveProgress {
    long now = 0, target = 1;
    // The bar's label, with a count that is too low in red.
    std::string label;
};

// Returns the requirement in the player's language, or null if the tables lack what it refers to.
std::optional<std::string> RequirementText(const ArchiveInfo& video);
ArchiveProgress RequirementProgress(const ArchiveInfo& video);
// Returns whether the content to which the video's shortcut leads is open.
bool IsShortcutOpen(const ArchiveDataInfo& video);

} // namespace game
