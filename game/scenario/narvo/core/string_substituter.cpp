#include "game/scenario/narvo/core/string_substituter.h"
#include "engine/text/utf.h"
#include "game/common/singleton.h"

namespace game::Narvo {

namespace {

struct Registry : Singleton<Registry, Forgets::Nothing> {
    std::vector<Ref<Component>> substitutionHandlers;
};

} // namespace

constexpr std::string_view Opening = "{$";

// A marker ends at the next closing brace of its line.
static std::vector<std::string> MarkerNamesIn(std::string_view text) {
    std::vector<std::string> names;
    for (size_t at = text.find(Opening); at != text.npos; at = text.find(Opening, at)) {
        size_t first = at + Opening.size();
        at = text.find_first_of("}\n", first);
        if (at != text.npos && text[at] == '}') names.emplace_back(text.substr(first, at - first));
    }
    return names;
}

void ReplaceAll(std::string& text, std::string_view part, std::string_view replacement) {
    if (!part.empty()) text = engine::Replaced(std::move(text), part, replacement);
}

void StringSubstituter::RegisterHandler(Ref<Component> handler) {
    auto& handlers = Registry::Instance().substitutionHandlers;
    if (!std::ranges::count(handlers, handler)) handlers.push_back(handler);
}

void StringSubstituter::UnregisterHandler(Ref<Component> handler) { std::erase(Registry::Instance().substitutionHandlers, handler); }

bool StringSubstituter::SubstituteStrings(std::string& buffer) const {
    for (int pass = 0; pass < recursionDepth; ++pass) {
        bool changed = false;
        for (Ref<Component> component : std::vector(Registry::Instance().substitutionHandlers))
            if (auto* handler = dynamic_cast<ISubstitutionHandler*>(component.Get())) changed |= handler->SubstituteStrings(buffer);
        if (!changed) return pass > 0;
    }
    return recursionDepth > 0;
}

std::string StringSubstituter::Substituted(std::string text) const {
    SubstituteStrings(text);
    return text;
}

bool StringSubstituter::ReplaceMarkers(std::string& buffer,
                                       const std::function<std::optional<std::string>(const std::string& name)>& valueOf) {
    bool replaced = false;
    for (const std::string& name : MarkerNamesIn(buffer)) {
        std::optional<std::string> value = valueOf(name);
        if (!value) continue;
        ReplaceAll(buffer, std::string(Opening) + name + "}", *value);
        replaced = true;
    }
    return replaced;
}

} // namespace game::Narvo
