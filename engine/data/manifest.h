// Which packages each package needs. It is the one asset of a package of its own.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/data/package.h"

namespace engine {

constexpr const char* ManifestPackage = "android";

// Returns the bytes of the manifest package, given the direct dependencies of every package.
std::string WriteManifest(const OrderedMap<std::string, std::vector<std::string>>& needs);
// Returns the package's dependencies, indirect ones included, each after its own.
std::vector<std::string> NeedsOf(const Package& manifest, std::string_view name);

} // namespace engine
