/*
 * Warns about an operation only while its name is not yet in a shared set.
 */
#include "game/common/not_built.h"
#include "engine/core/stage.h"
#include <set>
#include <string>

namespace game {
using namespace engine;

namespace {

struct Reported : Singleton<Reported> {
    std::set<std::string, std::less<>> operations;
};

} // namespace

void NotBuilt(std::string_view operation) {
    // The flag second is true only for a newly inserted name.
    if (Reported::Instance().operations.emplace(operation).second) Log(LogLevel::Warning, std::string(operation) + " is not built yet");
}

} // namespace game
