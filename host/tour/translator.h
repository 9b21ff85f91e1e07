// Translates the English patterns of a tour, so that it takes the same way through the game in another language.
#pragma once
#include "engine/core/stage.h"
#include "host/compiled_texts.h"

namespace host {

class Translator : public engine::Singleton<Translator> {
  public:
    // Returns, as patterns, the translations into the device's language of all English texts that match this pattern.
    const std::vector<std::string>& TranslationsOf(const std::string& pattern);

  private:
    CompiledTexts english{"en"}, translated{engine::Stage::Settings().language};
    std::map<std::string, std::vector<std::string>> known;
};

} // namespace host
