// Replaces the {$name} markers of a text with values.
#pragma once
#include "engine/core/component.h"
#include "game/scenario/narvo/core/constants.h"
#include <functional>
#include <optional>

namespace game::Narvo {

// A component that knows the values of some markers.
class ISubstitutionHandler {
  public:
    // Replaces markers in place, and tells whether it changed anything.
    virtual bool SubstituteStrings(std::string& buffer) = 0;

  protected:
    ~ISubstitutionHandler() = default;
};

class StringSubstituter {
  public:
    static constexpr int UsualDepth = 5;

    explicit StringSubstituter(int recursionDepth = UsualDepth) : recursionDepth(recursionDepth) {}

    // The component implements ISubstitutionHandler. Handlers are asked in the order in which they registered.
    static void RegisterHandler(Ref<Component> handler);
    static void UnregisterHandler(Ref<Component> handler);

    // Asks all handlers, and again while a pass changes something, so that a value may hold markers itself.
    bool SubstituteStrings(std::string& buffer) const;
    std::string Substituted(std::string text) const;

    // One handler's pass: replaces every marker whose name has a value, and tells whether there was one.
    static bool ReplaceMarkers(std::string& buffer, const std::function<std::optional<std::string>(const std::string& name)>& valueOf);

  private:
    int recursionDepth;
};

// Replaces every occurrence of a part of a text.
void ReplaceAll(std::string& text, std::string_view part, std::string_view replacement);

} // namespace game::Narvo
