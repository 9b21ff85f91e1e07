// Replaces a rich text by a smaller plain text in the language's font, for the languages that need it.
#pragma once
#include "engine/core/value.h"
#include <string>

namespace engine {
class RichText;
}

namespace game {
using namespace engine;

class ChangeToFontByCountry : public Component {
    COMPONENT(ChangeToFontByCountry)
  private:
    void OnStart() override;
    void OnEnable() override;
    Async<> MakePlain(Ref<RichText> rich);
    void SetFont();
    // The language that was applied last.
    std::string _language;
};

} // namespace game
