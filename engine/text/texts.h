// Where layouts and widgets get the player's language from. The game puts its string tables here.
#pragma once
#include "engine/core/stage.h"
#include <string_view>

namespace engine {

class Texts : public Singleton<Texts> {
  public:
    virtual std::string Find(std::string_view key) { return std::string(key); }

    virtual std::string_view LanguageTag() { return "en-US"; } // of number formats, faces and line breaks

    Event<int> Changed; // another language: what shows keys asks for them anew
};

} // namespace engine
