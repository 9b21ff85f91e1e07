/*
 * Runs a text through the registered handlers, pass after pass, until a pass changes nothing or
 * the depth is reached. Handlers can use ReplaceMarkers for their own pass, which builds the new
 * text beside the old one and looks up each name through a callback. The handler list is shared by
 * all substituters.
 */
#include "game/scenario/narvo/core/string_substituter.h"
#include "engine/text/utf.h"
#include "game/common/singleton.h"

namespace game::Narvo {

namespace {

struct Registry : Singleton<Registry, Forgets::Nothing> {
    std::vector<Ref<Component>> substitutionHandlers;
};

} // namespace

void ReplaceAll(std::string& text, std::string_view part, std::string_view replacement) {
    if (!part.empty()) text = engine::Replaced(std::move(text), part, replacement);
}

void StringSubstituter::RegisterHandler(Ref<Component> handler) {
    auto& handlers = Registry::Instance().substitutionHandlers;
    // A second registration is ignored, so a handler runs once in each pass and one
    // UnregisterHandler removes it.
    if (!std::ranges::count(handlers, handler)) handlers.push_back(handler);
}

void StringSubstituter::UnregisterHandler(Ref<Component> handler) { std::erase(Registry::Instance().substitutionHandlers, handler); }

bool StringSubstituter::SubstituteStrings(std::string& buffer) const {
    // The limit also ends a value that contains its own marker, which would change the text in
    // every pass.
    for (int pass = 0; pass < recursionDepth; ++pass) {
        bool changed = false;
        // The loop runs over a copy of the list, so a handler may register or unregister others
        // meanwhile.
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

// A marker ends at the next closing brace of its line.
bool StringSubstituter::ReplaceMarkers(std::string& buffer,
                                       const std::function<std::optional<std::string>(const std::string& name)>& valueOf) {
    constexpr std::string_view Opening = "{$";
    constexpr size_t MaxBytes = 1 << 20; // Many markers for a long text would fill the memory.
    std::string replaced;
    size_t copied = 0;
    // In "Hi {$name}!" marker is 3, name is 5 and at becomes 9, so copied moves to 10 and the "!"
    // is appended at the end. A marker that is skipped leaves copied alone, and so goes into the
    // result unchanged with the next piece.
    for (size_t at = buffer.find(Opening); at != buffer.npos; at = buffer.find(Opening, at)) {
        size_t marker = at, name = at + Opening.size();
        at = buffer.find_first_of("}\n", name);
        if (at == buffer.npos || buffer[at] != '}') continue;
        std::optional<std::string> value = valueOf(buffer.substr(name, at - name));
        if (!value || replaced.size() + value->size() > MaxBytes) continue;
        replaced.append(buffer, copied, marker - copied).append(*value);
        copied = at + 1;
    }
    if (copied == 0) return false;
    buffer = replaced.append(buffer, copied);
    return true;
}

} // namespace game::Narvo
