// The characters who speak in stories, phone talks and films, from story/cast.txt.
#pragma once
#include "tools/content/babble.h"
#include "tools/content/localized_text.h"

namespace content {

struct Character {
    // The game's MEMBER_TYPE, or 0 for an extra.
    int memberType = 0;
    LocalizedText name;
    BabbleVoice voice;

    // Returns the line in this character's voice. One sound serves all languages, so it follows the one that is slowest to read.
    std::vector<float> Speak(const LocalizedText& line) const;
};

// The characters by the word that scripts and recipes use for them, such as "tovik".
using Cast = std::map<std::string, Character>;

// Reads the cast and reports its errors to the builder.
Cast ReadCast(ContentBuilder& builder);

} // namespace content
