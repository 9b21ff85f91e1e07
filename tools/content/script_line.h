// The grammar of a single line of a script: "keyword subject words name=value | Korean | English | Japanese".
#pragma once
#include "tools/content/art_kit.h"
#include "tools/content/script.h"
#include "tools/content/sounds.h"
#include <deque>

namespace content {

// What a script may name. The sounds also know the cast.
struct ScriptVocabulary {
    const Sounds& sounds;
    const ArtKit& kit;
};

// Returns whether a line that begins with this word starts a new script.
bool IsScriptHeading(const std::string& keyword);

// Reads one line, once, either as a heading or as a step. Everything here throws ContentError.
class ScriptLine {
  public:
    ScriptLine(const ScriptVocabulary& vocabulary, const Path& file, int number, const std::string& text);
    // Returns a script without steps.
    Script ReadHeading();
    ScriptStep ReadStep(const Script& script);

  private:
    std::string TakeWord(const std::string& expected);
    std::string TakeSubject(const struct StepRule& rule);
    std::string TakeCharacter();
    std::string TakeSound(const std::string& folder);
    std::vector<std::string> TakeKitWords();
    LocalizedText TakeText();
    void CheckSettings(const std::string& allowed) const;
    void CheckPhoneLine(const Script& script, const ScriptStep& step) const;
    void CheckNothingIsLeft() const;
    [[noreturn]] void Fail(const std::string& text) const;

    const ScriptVocabulary& vocabulary;
    const Path& file;
    int number;
    std::deque<std::string> words;
    ScriptSettings settings;
    std::vector<std::string> texts;
};

} // namespace content
