// Lets a test name a widget without spelling out the whole way to it.
#pragma once
#include "engine/core/object.h"
#include <string>

namespace game {

// Returns an object by the name of an ancestor anywhere below the root, and the path below that: "Mail/NewIcon". It may be null.
inline engine::Ref<engine::Object> FindObject(const engine::Object& root, const std::string& path) {
    size_t slash = path.find('/');
    engine::Ref<engine::Object> top = root.FindDeep(path.substr(0, slash));
    return !top || slash == path.npos ? top : top->Find(path.substr(slash + 1));
}

} // namespace game
