// The texts of one language, read from the compiled string tables beside the built-in content, for when no server is asked for them.
#pragma once
#include "engine/text/texts.h"
#include <map>

namespace host {

class CompiledTexts : public engine::Texts {
  public:
    // Takes a language tag such as "ko". A language that the game does not have gives English.
    explicit CompiledTexts(std::string language);

    std::string Find(std::string_view key) override;

    std::string_view LanguageTag() override { return language; }

    // Returns every text by its key.
    const std::map<std::string, std::string>& All() const { return texts; }

  private:
    std::string language;
    std::map<std::string, std::string> texts;
};

} // namespace host
