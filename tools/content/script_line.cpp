/*
 * Reads one line of a script as a heading or a step, and throws at the first thing that is out of
 * place. The constructor sorts the line into words, settings and cells of text. The Take methods
 * then remove what they read, so their order is the order of the words in the line, and
 * CheckNothingIsLeft rejects the rest. Most of the grammar lies in the constant tables: ReadStep
 * picks a StepRule by the first word and follows it.
 */
#include "tools/content/script_line.h"
#include <algorithm>

namespace content {

using Kind = ScriptStep::Kind;

// What may follow a keyword. The settings are lists of names; null means that the keyword is not allowed there.
struct StepRule {
    // CharacterOrStage is the only subject that may be missing. Music and Effect differ only in
    // the folder in which the sound is looked up.
    enum Subject { None, Character, CharacterOrStage, Name, Music, Effect, Seconds };

    Kind kind;
    // These defaults describe a keyword that stands alone, takes no settings and is allowed in
    // stories only. Entries below name just what differs.
    Subject subject = None;
    bool hasKitWords = false, hasText = false;
    const char *storySettings = "", *phoneSettings = nullptr;
};

const std::map<std::string, Script::Kind> Headings{
    {"story", Script::Kind::Story},         {"sms", Script::Kind::Sms},   {"call", Script::Kind::VoiceCall},
    {"videocall", Script::Kind::VideoCall}, {"post", Script::Kind::Post},
};

// A line that begins with no keyword begins with its speaker.
const StepRule SpokenLine{Kind::Line, StepRule::Character, true, true, "at", "picture film voice pause typing"};
// Keywords are looked up before speakers, so a character with one of these names could not speak a
// line. The word end is not here because ReadScript takes it before a line gets this far.
const std::map<std::string, StepRule> Keywords{
    {"narrator", {.kind = Kind::Narration, .hasText = true}},
    {"caption", {.kind = Kind::Caption, .hasText = true}},
    {"choice", {.kind = Kind::Choice, .phoneSettings = ""}},
    {"option", {.kind = Kind::Option, .hasText = true, .phoneSettings = "hearts"}},
    {"show", {.kind = Kind::Show, .subject = StepRule::Character, .hasKitWords = true, .storySettings = "at"}},
    {"hide", {Kind::Hide, StepRule::CharacterOrStage}},
    {"shake", {Kind::Shake, StepRule::CharacterOrStage}},
    {"zoom", {Kind::Zoom, StepRule::CharacterOrStage}},
    {"place", {.kind = Kind::Place, .hasKitWords = true, .storySettings = "by"}},
    {"picture", {Kind::Picture, StepRule::Name}},
    {"film", {Kind::Film, StepRule::Name}},
    {"effect", {Kind::Effect, StepRule::Name}},
    {"filter", {Kind::Filter, StepRule::Name}},
    {"music", {Kind::Music, StepRule::Music}},
    {"sound", {Kind::Sound, StepRule::Effect}},
    {"wait", {Kind::Wait, StepRule::Seconds}},
};

// The settings that take one of a few values, and those that take a number. Any other takes a name.
const std::map<std::string, std::string> SettingValues{
    {"at", "left middle right"}, {"by", "fade cut dissolve wipe"},
    {"clear", "tap auto"},       {"hearts", "1 2 3"},
    {"season", "1 2"},           {"voice", "on"},
};
// These are checked by IsPositiveNumber, so 0 is refused and a fraction such as 1.5 is accepted.
const std::set<std::string> NumericSettings{"id", "day", "mission", "pause", "typing"};

// The order is that of the cells in a line. TakeText also takes the number of cells from here.
const std::vector<std::string> Languages{"KR", "EN", "JP"};
constexpr const char *Off = "off", *Player = "player";

// Whole words are compared, so mid is not found in "left middle right". An empty list contains
// nothing, which is how a rule with "" refuses all settings.
static bool IsListed(const std::string& word, const std::string& list) { return std::ranges::count(SplitWords(list), word) > 0; }

static bool IsPositiveNumber(const std::string& text) {
    char* end = nullptr;
    // The first test keeps out signs, exponents and words such as inf, which strtod would read.
    // The last one needs strtod to reach the end of the text: 0.5 passes, but 1.2.3 stops at the
    // second dot and fails. An empty text gives 0 and fails too.
    return text.find_first_not_of("0123456789.") == text.npos && std::strtod(text.c_str(), &end) > 0 && !*end;
}

bool IsScriptHeading(const std::string& keyword) { return Headings.contains(keyword); }

// The line "anna smile at=left | A | B | C" gives the words anna and smile, the setting at with
// the value left, and three texts. File and number are set before the body runs, so Fail can
// already use them here.
ScriptLine::ScriptLine(const ScriptVocabulary& vocabulary, const Path& file, int number, const std::string& text)
    : vocabulary(vocabulary), file(file), number(number) {
    std::vector<std::string> cells = SplitCells(text);
    texts.assign(cells.begin() + 1, cells.end());
    for (const std::string& word : SplitWords(cells.front())) {
        // The first equals sign divides the word, so a=b=c has the value b=c. Settings may stand
        // anywhere among the words, as they are taken out here.
        size_t equals = word.find('=');
        if (equals == word.npos) words.push_back(word);
        else if (!settings.emplace(word.substr(0, equals), word.substr(equals + 1)).second) Fail("expected each setting once: " + word);
    }
}

// Settings are checked only after the name and title, since the kind of the script decides which
// are allowed.
Script ScriptLine::ReadHeading() {
    std::string keyword = TakeWord("a heading");
    if (!IsScriptHeading(keyword)) Fail("expected story, sms, call, videocall or post, found " + keyword);
    Script script{Headings.at(keyword), file, number, TakeWord("a name"), settings, TakeText()};
    CheckNothingIsLeft();
    if (script.kind == Script::Kind::Story) {
        CheckSettings("clear season");
        return script;
    }
    CheckSettings("id with background day mission");
    // Other code relies on this: CheckPhoneLine and BranchBuilder read the setting with by at(),
    // without asking whether it is there.
    if (!settings.contains("id") || !settings.contains("with")) Fail("expected id= and with= on a phone talk");
    if (!vocabulary.sounds.Characters().contains(settings.at("with"))) Fail("expected a character as with, found " + settings.at("with"));
    return script;
}

ScriptStep ScriptLine::ReadStep(const Script& script) {
    // A line without words, such as one that begins with its texts, counts as spoken and then
    // fails for want of a character.
    auto keyword = words.empty() ? Keywords.end() : Keywords.find(words.front());
    const StepRule& rule = keyword == Keywords.end() ? SpokenLine : keyword->second;
    // Only a keyword is removed. On a spoken line the first word is the speaker, and TakeSubject
    // still needs it.
    if (keyword != Keywords.end()) words.pop_front();
    bool isPhoneTalk = script.kind != Script::Kind::Story;
    // The rule for spoken lines has phone settings, so keyword cannot be the end of the map when
    // its name is read here.
    if (isPhoneTalk && !rule.phoneSettings) Fail("expected a line or a choice in a phone talk, found " + keyword->first);
    CheckSettings(isPhoneTalk ? rule.phoneSettings : rule.storySettings);

    ScriptStep step{.kind = rule.kind, .line = number, .subject = TakeSubject(rule), .settings = settings};
    // This takes all words that are left, so it must come after the subject.
    if (rule.hasKitWords) step.words = TakeKitWords();
    if (rule.hasText) step.text = TakeText();
    CheckNothingIsLeft();
    // Other steps may go without kit words: a spoken line need not change the figure.
    if (step.kind == Kind::Place && step.words.empty()) Fail("expected the words of a place");
    if (step.kind == Kind::Line && isPhoneTalk) CheckPhoneLine(script, step);
    return step;
}

std::string ScriptLine::TakeWord(const std::string& expected) {
    if (words.empty()) Fail("expected " + expected);
    std::string word = std::move(words.front());
    words.pop_front();
    return word;
}

std::string ScriptLine::TakeSubject(const StepRule& rule) {
    switch (rule.subject) {
        case StepRule::None: return "";
        case StepRule::Character: return TakeCharacter();
        // The empty subject stands for the whole stage.
        case StepRule::CharacterOrStage: return words.empty() ? "" : TakeCharacter();
        case StepRule::Name: return TakeWord("a name");
        case StepRule::Music: return TakeSound("sounds/music/");
        case StepRule::Effect: return TakeSound("sounds/effects/");
        case StepRule::Seconds: break;
    }
    std::string seconds = TakeWord("a number of seconds");
    if (!IsPositiveNumber(seconds)) Fail("expected a number of seconds, found " + seconds);
    return seconds;
}

std::string ScriptLine::TakeCharacter() {
    std::string who = TakeWord("a character");
    if (!vocabulary.sounds.Characters().contains(who)) Fail("expected a character of story/cast.txt, found " + who);
    return who;
}

std::string ScriptLine::TakeSound(const std::string& folder) {
    std::string name = TakeWord("a sound");
    // The word off is returned without a folder and not looked up. So "music off" gives off, while
    // "music calm" gives sounds/music/calm.
    if (name == Off) return name;
    if (!vocabulary.sounds.Has(folder + name)) Fail("expected a sound, found " + folder + name);
    return folder + name;
}

std::vector<std::string> ScriptLine::TakeKitWords() {
    std::vector<std::string> taken(words.begin(), words.end());
    words.clear();
    for (const std::string& word : taken)
        if (!vocabulary.kit.FindWord(word)) Fail("expected a word of art/words, found " + word);
    return taken;
}

LocalizedText ScriptLine::TakeText() {
    // The cells must be there even if they are empty. Only the English one must have content; the
    // reader passes the whole text to CheckTranslations.
    if (texts.size() != Languages.size()) Fail("expected a text in KR | EN | JP, found " + std::to_string(texts.size()) + " cells");
    LocalizedText text;
    for (size_t i = 0; i < Languages.size(); ++i) text[Languages[i]] = texts[i];
    texts.clear();
    if (text.at("EN").empty()) Fail("expected an English text");
    return text;
}

// An unknown name is refused first, then a value outside its list, then a bad number. The last
// test is left for settings that take a name, as an empty value has already failed the others.
void ScriptLine::CheckSettings(const std::string& allowed) const {
    for (const auto& [name, value] : settings) {
        if (!IsListed(name, allowed)) Fail("expected no setting " + name + " here");
        auto values = SettingValues.find(name);
        if (values != SettingValues.end() && !IsListed(value, values->second))
            Fail("expected " + name + " to be one of: " + values->second + ", found " + value);
        if (NumericSettings.contains(name) && !IsPositiveNumber(value)) Fail("expected a number as " + name + ", found " + value);
        if (value.empty()) Fail("expected a value for " + name);
    }
}

// The phone names a speaker by member type, shows one attachment a line, and has only two people in a talk that is no post.
void ScriptLine::CheckPhoneLine(const Script& script, const ScriptStep& step) const {
    const std::string& partner = script.settings.at("with");
    if (script.kind != Script::Kind::Post && step.subject != partner && step.subject != Player)
        Fail("expected " + partner + " or player to speak, found " + step.subject);
    // The speaker is sure to be in the cast, since TakeCharacter has checked it. A member type of
    // 0 marks one who cannot write on the phone.
    if (vocabulary.sounds.Characters().at(step.subject).memberType == 0) Fail("expected a speaker with a phone, found " + step.subject);
    // Each count is 0 or 1, so picture=a with voice=on makes 2 and is refused.
    if (settings.count("picture") + settings.count("film") + settings.count("voice") > 1) Fail("expected at most one attachment");
}

void ScriptLine::CheckNothingIsLeft() const {
    if (!words.empty()) Fail("expected nothing more, found " + words.front());
    if (!texts.empty()) Fail("expected no text on this line");
}

void ScriptLine::Fail(const std::string& text) const { throw ContentError{file, number, text}; }

} // namespace content
