/*
 * Gives each handle target a slot in the world's table and lets handles find it there. Slots are
 * reused, and a generation number tells a slot's present target from earlier ones. Failures in
 * handlers, including the use of a null handle, are logged and counted here.
 */
#include "engine/core/handler_failures.h"
#include "engine/core/world.h"
#include <cstdlib>
#include <cxxabi.h>

namespace engine {

RefTarget::RefTarget() {
    if (world->freeSlots.empty()) {
        slot = unsigned(world->targets.size());
        world->targets.push_back(this);
        // Generations start at 1, so a default handle, which holds 0, does not match slot 0.
        world->generations.push_back(1);
    } else {
        slot = world->freeSlots.back();
        world->freeSlots.pop_back();
        world->targets[slot] = this;
    }
    generation = world->generations[slot];
    ++world->alive.targets;
}

RefTarget::~RefTarget() {
    --world->alive.targets;
    world->targets[slot] = nullptr;
    // A handle to slot 3, generation 1 stops matching here, even after another target takes slot 3
    // with generation 2.
    ++world->generations[slot];
    world->freeSlots.push_back(slot);
}

RefTarget* Handle::Resolve() const {
    if (!world || slot >= world->generations.size()) return nullptr;
    return world->generations[slot] == generation ? world->targets[slot] : nullptr;
}

RefTarget* Handle::Need(const std::type_info& type) const {
    if (RefTarget* target = Resolve()) return target;
    throw NullRefError(type);
}

std::string FullName(const std::type_info& type) {
    // The demangler allocates with malloc, so the name is released with free.
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : type.name();
}

NullRefError::NullRefError(const std::type_info& type) : std::runtime_error("a " + FullName(type) + " is none") {}

void LogFailure(const Host* owner) {
    try {
        // This rethrows the exception being handled, so LogFailure must be called from within a
        // catch block. Cancelled is an ordinary end and is not counted.
        throw;
    } catch (const Cancelled&) {
    } catch (const std::exception& error) {
        ++world->failures;
        std::string ownerName = owner ? FullName(typeid(*owner)) : "";
        Log(LogLevel::Error, (owner ? ownerName : "a handler") + ": " + error.what());
        HandlerFailure failure{FullName(typeid(error)) + ": " + error.what(), owner ? "  at " + ownerName : ""};
        // Listeners hear of the failure later, from the queue, not in the middle of the handler
        // that failed.
        Stage::Post([failure] { HandlerFailures::Instance().raised(failure); });
    }
}

} // namespace engine
