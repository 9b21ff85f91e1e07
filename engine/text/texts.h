// Gives layouts and widgets the texts of the player's language. The game installs its own Texts, which read its string tables.
#pragma once
#include "engine/core/stage.h"
#include <string_view>

namespace engine {

class Texts : public Singleton<Texts> {
  public:
    // Returns the text for a key, or the key itself if there is none.
    virtual std::string Find(std::string_view key) { return std::string(key); }

    // Returns the locale tag that selects number formats, faces and line breaking.
    virtual std::string_view LanguageTag() { return "en-US"; }

    // Raised when the language changes, so that whatever shows keys looks them up again.
    Event<int> changed;
};

} // namespace engine
