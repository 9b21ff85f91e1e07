#include "engine/core/handler_failures.h"
#include "engine/core/world.h"
#include <cstdlib>
#include <cxxabi.h>

namespace engine {

RefTarget::RefTarget() {
    if (world->freeSlots.empty()) {
        slot = unsigned(world->things.size());
        world->things.push_back(this);
        world->generations.push_back(1);
    } else {
        slot = world->freeSlots.back();
        world->freeSlots.pop_back();
        world->things[slot] = this;
    }
    generation = world->generations[slot];
    ++world->alive.things;
}

RefTarget::~RefTarget() {
    --world->alive.things;
    world->things[slot] = nullptr;
    ++world->generations[slot];
    world->freeSlots.push_back(slot);
}

RefTarget* Handle::Resolve() const {
    return world && slot < world->generations.size() && world->generations[slot] == generation ? world->things[slot] : nullptr;
}

RefTarget* Handle::Need(const std::type_info& type) const {
    if (RefTarget* target = Resolve()) return target;
    throw NullRefError(type);
}

std::string FullName(const std::type_info& type) {
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : type.name();
}

NullRefError::NullRefError(const std::type_info& type) : std::runtime_error("a " + FullName(type) + " is none") {}

void LogFailure(const Host* place) {
    try {
        throw;
    } catch (const Cancelled&) {
    } catch (const std::exception& e) {
        ++world->failures;
        std::string owner = place ? FullName(typeid(*place)) : "";
        Log(LogLevel::Error, (place ? owner : "a handler") + ": " + e.what());
        HandlerFailure failure{FullName(typeid(e)) + ": " + e.what(), place ? "  at " + owner : ""};
        Stage::Post([failure] { HandlerFailures::Instance().Raised(failure); });
    }
}

} // namespace engine
