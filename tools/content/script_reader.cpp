/*
 * Reads the files of scripts into trees of steps. SplitIntoScripts cuts a file at its headings,
 * and ReadScript passes each line to a ScriptLine of its own and the resulting step to a
 * BranchBuilder. The builder hangs the step on the branch that is open, and Finish checks what can
 * only be judged at the end. Each script is read in its own Try and joins the result only when it
 * is whole and new.
 */
#include "tools/content/script_reader.h"
#include <algorithm>
#include <span>
#include <sstream>

namespace content {

namespace {

using Kind = ScriptStep::Kind;

// The message in CheckOptions spells these numbers out, so change them together.
constexpr size_t FewestOptions = 2, MostOptions = 4;

struct SourceLine {
    int number;
    std::string text;
};

} // namespace

// Cuts a file into the lines of each script, without blank lines and comments.
static std::vector<std::vector<SourceLine>> SplitIntoScripts(const Path& file) {
    std::vector<std::vector<SourceLine>> scripts;
    std::istringstream text(ReadFile(file));
    std::string line;
    // Skipped lines are counted too, so that faults point to the right line of the file.
    for (int number = 1; std::getline(text, line); ++number) {
        std::vector<std::string> words = SplitWords(line);
        if (words.empty() || words.front().starts_with('#')) continue;
        // Lines before the first heading form a group of their own, which ReadHeading then
        // refuses. No group is ever empty, so ReadScript may take its first line.
        if (scripts.empty() || IsScriptHeading(words.front())) scripts.emplace_back();
        scripts.back().push_back({number, line});
    }
    return scripts;
}

namespace {

// Builds the tree of one script from its steps. Branches nest and always rejoin, so none can loop or lead nowhere.
class BranchBuilder {
  public:
    // Steps go straight into this script, which must outlive the builder.
    explicit BranchBuilder(Script& script) : script(script) {}

    void Add(ScriptStep step) {
        if (step.kind == Kind::Option) return AddOption(std::move(step));
        // CurrentBranch relies on this: it takes the last option of the innermost choice, so
        // nothing but an option may follow a choice directly.
        if (!openChoices.empty() && openChoices.back().children.empty()) Fail(step.line, "expected an option after choice");
        if (step.kind == Kind::Choice) openChoices.push_back(std::move(step));
        else CurrentBranch().push_back(std::move(step));
    }

    void EndChoice(int line) {
        if (openChoices.empty()) Fail(line, "expected a choice before end");
        ScriptStep choice = std::move(openChoices.back());
        // The choice must be off the stack before CurrentBranch is asked, so that it lands in the
        // branch around it and not in its own last option.
        openChoices.pop_back();
        CheckOptions(choice);
        CurrentBranch().push_back(std::move(choice));
    }

    void Finish() const {
        if (!openChoices.empty()) Fail(openChoices.back().line, "expected an end for this choice");
        // Only the outermost steps count, so text that stands only inside choices is not enough. A
        // script without steps fails here as well, which makes front() below valid.
        if (std::ranges::all_of(script.steps, [](const ScriptStep& step) { return step.text.empty(); }))
            Fail(script.line, "expected at least one line of text in " + script.name);
        if (script.kind == Script::Kind::Post && script.steps.front().subject != script.settings.at("with"))
            Fail(script.steps.front().line, "expected a post to begin with a line by " + script.settings.at("with"));
    }

  private:
    // After choice, option A, choice, option B, a line goes under B. The first end moves the inner
    // choice under A, and the next line follows it there.
    std::vector<ScriptStep>& CurrentBranch() { return openChoices.empty() ? script.steps : openChoices.back().children.back().children; }

    // A new option also closes the one before it, because steps go to the last.
    void AddOption(ScriptStep option) {
        if (openChoices.empty()) Fail(option.line, "expected a choice before option");
        std::vector<ScriptStep>& options = openChoices.back().children;
        if (std::ranges::count(options, option.text, &ScriptStep::text)) Fail(option.line, "expected each option once");
        options.push_back(std::move(option));
    }

    void CheckOptions(const ScriptStep& choice) const {
        size_t count = choice.children.size();
        if (count < FewestOptions || count > MostOptions) Fail(choice.line, "expected 2 to 4 options, found " + std::to_string(count));
        for (const ScriptStep& option : choice.children)
            if (option.children.empty()) Fail(option.line, "expected an answer to this option");
    }

    [[noreturn]] void Fail(int line, const std::string& text) const { throw ContentError{script.file, line, text}; }

    Script& script;
    std::vector<ScriptStep> openChoices; // The innermost is the last.
};

} // namespace

static Script ReadScript(ContentBuilder& builder, const ScriptVocabulary& vocabulary, const Path& file,
                         const std::vector<SourceLine>& lines) {
    Script script = ScriptLine(vocabulary, file, lines.front().number, lines.front().text).ReadHeading();
    CheckTranslations(builder, script.title, script.name, file, script.line);
    BranchBuilder branches(script);
    // The first line was the heading and is skipped.
    for (const auto& [number, text] : std::span(lines).subspan(1)) {
        // The word must stand alone. With anything after it the line goes to ScriptLine, which
        // takes end for a speaker.
        if (SplitWords(text) == std::vector<std::string>{"end"}) {
            branches.EndChoice(number);
            continue;
        }
        ScriptStep step = ScriptLine(vocabulary, file, number, text).ReadStep(script);
        CheckTranslations(builder, step.text, builder.Locate(file, number), file, number);
        branches.Add(std::move(step));
    }
    branches.Finish();
    return script;
}

// Names must be unique across all kinds of scripts, and ids among those that have one. Only
// scripts that were read without a fault are compared.
static void CheckIsNew(const ContentBuilder& builder, const Script& script, const std::vector<Script>& earlier) {
    auto id = script.settings.find("id");
    for (const Script& other : earlier) {
        bool sharesId = id != script.settings.end() && other.settings.contains("id") && other.settings.at("id") == id->second;
        if (!sharesId && other.name != script.name) continue;
        std::string repeated = sharesId ? id->second : script.name;
        throw ContentError{script.file, script.line,
                           "expected each script once, found " + repeated + " here and at " + builder.Locate(other.file, other.line)};
    }
}

std::vector<Script> ReadScripts(ContentBuilder& builder, const ScriptVocabulary& vocabulary) {
    std::vector<Script> scripts;
    for (const Path& file : builder.Files("story/scripts", ".txt"))
        for (const std::vector<SourceLine>& lines : SplitIntoScripts(file))
            builder.Try([&] {
                // An exception from either call leaves the script out of the list, and reading
                // goes on with the next one.
                Script script = ReadScript(builder, vocabulary, file, lines);
                CheckIsNew(builder, script, scripts);
                scripts.push_back(std::move(script));
            });
    return scripts;
}

} // namespace content
