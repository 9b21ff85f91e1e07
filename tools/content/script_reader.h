// Reads and checks the scripts of stories and phone talks.
#pragma once
#include "tools/content/script_line.h"

namespace content {

// Returns every script of story/scripts/, in the order of the files. Each error is reported to the builder with its file
// and line, and a script with an error is left out, so that what is returned needs no further checks of its form.
std::vector<Script> ReadScripts(ContentBuilder& builder, const ScriptVocabulary& vocabulary);

} // namespace content
