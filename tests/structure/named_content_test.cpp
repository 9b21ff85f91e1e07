// The texts, pictures, layouts, clips and sounds that C++ names exist in the demo world.
// The content compiler checks those of layouts and tables.
#include "tests/source_tree.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <regex>
#include <set>

namespace {

namespace fs = std::filesystem;
using Names = std::set<std::string>;

// These look like text keys and are something else.
const Names NoTextKeys = {"Mission_Score", "Popup_PhotoCardSlot", "Sdk_Achievements", "Sdk_Leaderboard"};
// The member stories have a UI id and so a path, but they are played on the story map.
const Names PathsWithoutFile = {"UI/scenes/MainStream_ScenarioUI"};
// A folder, and the names that PopupGachaResult offers to its layout, which has other clips for the grades.
const Names NoClips = {"Fx_Kesh", "Fx_CardGacha01_dev01", "Fx_CardGacha01_dev02", "Fx_CardGacha01_dev03"};

struct Literal {
    const SourceLine* line;
    std::string text;
    // The code appends to it, or fills a place such as {0}. The text is what stands before that.
    bool isStem;
    bool isPassedToGetString;
};

std::string Lower(std::string text) {
    for (char& letter : text) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    return text;
}

std::string FirstPart(const std::string& text, char separator) { return text.substr(0, text.find(separator)); }

bool Contains(const Names& names, const std::string& wanted, bool isStem) {
    auto nearest = names.lower_bound(wanted);
    return nearest != names.end() && (isStem ? nearest->starts_with(wanted) : *nearest == wanted);
}

bool IsAmong(const Literal& literal, const Names& lowerCaseNames) { return Contains(lowerCaseNames, Lower(literal.text), literal.isStem); }

std::vector<SourceLine> LayoutLines() {
    std::vector<SourceLine> lines = LinesBelow("content");
    std::erase_if(lines, [](const SourceLine& line) { return !line.file.ends_with(".xml"); });
    return lines;
}

// Returns the quoted values that follow a text such as `name="`.
Names ValuesAfter(const std::string& opening, const std::vector<SourceLine>& lines) {
    Names values;
    for (const SourceLine& line : lines)
        for (size_t at = line.text.find(opening); at != std::string::npos; at = line.text.find(opening, at + 1))
            values.insert(FirstPart(line.text.substr(at + opening.size()), '"'));
    return values;
}

// A layout may leave the name of a clip to its users: <clips name="$entry">, or with a default, "$change=Change".
Names ClipsOf(const std::vector<SourceLine>& layouts) {
    Names clips;
    for (const std::string& name : ValuesAfter("<clips name=\"", layouts)) {
        if (name.starts_with('$')) clips.merge(ValuesAfter(" " + FirstPart(name.substr(1), '=') + "=\"", layouts));
        else clips.insert(name);
    }
    return clips;
}

class NamedContent : public testing::Test {
  protected:
    NamedContent() {
        std::ranges::copy(LinesBelow("server"), std::back_inserter(code));
        std::map<std::string, int> mentions = CountWords(code);
        for (const SourceLine& line : code)
            if (!line.text.starts_with('#') && !DeclaresUnusedConstant(line.text, mentions)) AddLiterals(line);
    }

    std::vector<SourceLine> code = LinesBelow("game");
    std::vector<Literal> literals;

  private:
    // What no code asks for need not exist yet.
    static bool DeclaresUnusedConstant(const std::string& line, const std::map<std::string, int>& mentions) {
        static const std::regex constant(R"((?:constexpr const char\* |POPUP_KIND\()(\w+))");
        if (line.find("constexpr const char*") == line.npos && !line.starts_with("POPUP_KIND")) return false;
        std::smatch found;
        return std::regex_search(line, found, constant) && mentions.at(found[1]) == 1;
    }

    void AddLiterals(const SourceLine& line) {
        static const std::regex quoted(R"re((GetString(?:Format)?\()?"((?:[^"\\]|\\.)*)"( \+)?)re");
        if (line.text.find('"') == std::string::npos) return;
        std::string statement = line.text.substr(0, line.text.find(" // "));
        for (std::sregex_iterator found(statement.begin(), statement.end(), quoted), end; found != end; ++found) {
            std::string whole = (*found)[2], text = FirstPart(whole, '{');
            bool isStem = (*found)[3].matched || text != whole || text.ends_with('_') || text.ends_with('/');
            literals.push_back({&line, text, isStem, (*found)[1].matched});
        }
    }
};

// A key is known by its form, "Area_Name", and by an area that other keys have too.
TEST_F(NamedContent, EveryTextKeyHasAText) {
    static const std::regex keyForm(R"([A-Za-z0-9]+_\w*)");
    std::vector<SourceLine> content = LinesBelow("content");
    Names keys, areas, otherNames;
    for (const SourceLine& line : content) {
        if (line.number == 1) otherNames.insert(Lower(fs::path(line.file).stem()));
        if (line.file.starts_with("content/strings/")) keys.insert(Lower(FirstPart(FirstPart(line.text, '|'), ' ')));
    }
    for (const std::string& key : keys) areas.insert(FirstPart(key, '_'));
    std::erase_if(content, [](const SourceLine& line) { return line.file.starts_with("content/strings/"); });
    // These words name columns, objects and clips.
    for (const auto& [word, count] : CountWords(content)) otherNames.insert(Lower(word));

    int checked = 0;
    for (const Literal& literal : literals) {
        bool hasKeyArea = areas.contains(Lower(FirstPart(literal.text, '_'))) && std::isupper(static_cast<unsigned char>(literal.text[0]));
        bool isCapitals = std::ranges::none_of(literal.text, [](unsigned char letter) { return std::islower(letter); });
        if (!(hasKeyArea || literal.isPassedToGetString) || isCapitals || !std::regex_match(literal.text, keyForm)) continue;
        ++checked;
        if (IsAmong(literal, keys) || NoTextKeys.contains(literal.text)) continue;
        if (!literal.isPassedToGetString && IsAmong(literal, otherNames)) continue;
        ADD_FAILURE_AT(literal.line->file.c_str(), literal.line->number)
            << literal.text << " has no text; if it is no key, add it to NoTextKeys";
    }
    EXPECT_GT(checked, 0);
}

// A path is told from the path of a child object by its first two folders, or by a first folder in lower case.
TEST_F(NamedContent, EveryPictureAndLayoutExists) {
    Names pictureFolders = {"brand", "icons", "kit", "maps", "members", "rewards", "ui"};
    Names paths;
    for (const fs::path& root : {fs::path(BUILT_CONTENT) / "builtin", fs::path(BUILT_CONTENT) / "packed"})
        for (const auto& entry : fs::recursive_directory_iterator(root))
            paths.insert(Lower(entry.path().lexically_relative(root).replace_extension()));

    int checked = 0;
    for (const Literal& literal : literals) {
        if (std::ranges::count(literal.text, '/') == 0) continue;
        std::string first = FirstPart(literal.text, '/');
        size_t secondSlash = literal.text.find('/', first.size() + 1);
        bool isInLayoutFolder = (first == "UI" || first == "Fx_Kesh") && secondSlash != std::string::npos &&
                                paths.contains(Lower(literal.text.substr(0, secondSlash)));
        if (!isInLayoutFolder && !pictureFolders.contains(first) && first != "StaticCanvasSubObject") continue;
        ++checked;
        if (IsAmong(literal, paths) || PathsWithoutFile.contains(literal.text)) continue;
        ADD_FAILURE_AT(literal.line->file.c_str(), literal.line->number) << literal.text << " is not in content/";
    }
    EXPECT_GT(checked, 0);
}

// A clip name is known by the call or constant that takes it, or by the prefix that it shares with the effects' objects.
// Whether the clip is on the very object that plays it shows at run time, where a tour fails if it is not.
TEST_F(NamedContent, EveryClipExists) {
    static const std::regex takesClip(R"((\b(Play|Queue|IsPlaying|PlayWhenShown|ClipReaches)\([^()]*|(Clip|State) = )$)");
    std::vector<SourceLine> layouts = LayoutLines();
    Names clips = ClipsOf(layouts);
    Names objects = ValuesAfter(" name=\"", layouts);

    int checked = 0;
    for (const Literal& literal : literals) {
        if (literal.text.empty() || literal.text.find('/') != std::string::npos) continue;
        const std::string& line = literal.line->text;
        bool isPlayed = std::regex_search(line.substr(0, line.find('"' + literal.text)), takesClip);
        if (!isPlayed && !Lower(literal.text).starts_with("fx_")) continue;
        ++checked;
        if (Contains(clips, literal.text, literal.isStem) || NoClips.contains(literal.text)) continue;
        if (!isPlayed && Contains(objects, literal.text, literal.isStem)) continue;
        ADD_FAILURE_AT(literal.line->file.c_str(), literal.line->number) << literal.text << " is no clip of any layout";
    }
    EXPECT_GT(checked, 0);
}

// C++ names a sound by its enumerator, so the compiler finds a misspelt use. That leaves the list of enumerators.
TEST(DemoWorld, HasEverySoundEffect) {
    Names rows;
    for (const SourceLine& line : LinesBelow("content/tables"))
        if (line.file.starts_with("content/tables/SoundData")) rows.insert(FirstPart(FirstPart(line.text, '|'), ' '));

    std::string opening = "SOUND_EFFECT(";
    int checked = 0;
    for (const SourceLine& line : LinesBelow("game/media")) {
        if (!line.text.starts_with(opening)) continue;
        ++checked;
        std::string name = FirstPart(line.text.substr(opening.size()), ')');
        if (!rows.contains(name)) ADD_FAILURE_AT(line.file.c_str(), line.number) << name << " is no ID of SoundData";
    }
    EXPECT_GT(checked, 0);
}

TEST(DemoWorld, HasNoPlaceholderAndNoUntranslatedText) {
    std::ifstream list(BUILT_CONTENT "/unfinished.txt");
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(list), {}), "");
}

} // namespace
