// Some languages need plain, somewhat smaller words where the others have a rich text.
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
    std::string _language; // that it has last followed
};

} // namespace game
