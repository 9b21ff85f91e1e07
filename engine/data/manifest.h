// The manifest lists the packages that each package needs. It is the only asset of the package ManifestPackage.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/data/package.h"

namespace engine {

constexpr const char* ManifestPackage = "android";

// Returns the bytes of the manifest package, given the direct dependencies of every package.
std::string WriteManifest(const OrderedMap<std::string, std::vector<std::string>>& needs);
// Returns the names of the packages that this one needs, directly or indirectly. Each comes after those that it needs itself.
std::vector<std::string> NeedsOf(const Package& manifest, std::string_view name);

} // namespace engine
