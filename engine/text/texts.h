// Where layouts and widgets get the player's language from. The game puts its string tables here.
#pragma once
#include "engine/core/stage.h"
#include <string_view>

namespace engine {

class Texts : public Singleton<Texts> {
  public:
    virtual std::string Find(std::string_view key) { return std::string(key); }

    // Returns the locale tag that selects number formats, faces and line breaking.
    virtual std::string_view LanguageTag() { return "en-US"; }

    // This is raised when the language changes, so that whatever shows keys looks them up again.
    Event<int> Changed;
};

} // namespace engine
