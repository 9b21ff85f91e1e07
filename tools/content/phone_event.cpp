/*
 * Compiles one script into the rows, texts, attachments and voices of a phone event. The lines are
 * gathered in a list first and become rows only at the end, because a line learns its successor
 * when that one is added. Texts, resources and voices are recorded on the way, while the lines are
 * made. A video call takes a path of its own: its whole script becomes the shots of one film,
 * attached to a single line.
 */
#include "tools/content/phone_event.h"
#include "tools/content/film_shot.h"
#include <algorithm>
#include <cmath>

namespace content {
namespace {

using Kind = Script::Kind;
using Steps = std::vector<ScriptStep>;

// The game's own numbers.
enum AttachType { NoAttachment, Picture, Sound, Video };

} // namespace

constexpr int PlayerType = 9;

// Each event has a block of resource ids, found by the last digits of its own id. A member's icon follows FirstIconId.
constexpr long FirstResourceId = 630'000'000, IdsPerEvent = 1000, EventIdDigits = 10'000, FirstIconId = 630'000'001;
constexpr size_t MaxTextOptions = 3;
// Times in seconds. Typing takes a share of the time that it takes to read the line.
constexpr double UsualPause = 0.5, PlayerPause = 0.2, TypingShare = 0.4, LeastTyping = 0.8, MostTyping = 2;
constexpr const char* PhoneStrings = "MTF_String_String_Mobile";

// A setting that is present but empty is returned as it is; only a missing one gives `otherwise`.
static std::string Setting(const ScriptSettings& settings, const std::string& name, const std::string& otherwise = "") {
    auto found = settings.find(name);
    return found == settings.end() ? otherwise : found->second;
}

// Rounds to whole tenths, halves away from zero: 0.5 seconds become "5", and 1.25 become "13".
static std::string TenthsOfASecond(const ScriptSettings& settings, const std::string& name, double usualSeconds) {
    return std::to_string(std::lround(10 * (settings.contains(name) ? std::stod(settings.at(name)) : usualSeconds)));
}

namespace {

// A row of MobileLine.
struct Line {
    // Numbers of lines start at 1, so 0 in `next` means that nothing follows, and 0 in `choice`
    // that the line is no option. An `actor` of 0 marks the line that stands for a choice itself.
    int sourceLine = 0, next = 0, choice = 0, actor = 0;
    std::string key, shortKey, hearts = "0";
    AttachType attachType = NoAttachment;
    long attachFile = 0;
    std::string pause = "0", typing = "0";
};

// The number of a line is its index in `lines` plus 1, and keys, file names, resource ids and
// links all rest on it. Lines may therefore only be appended. The compiler keeps references to the
// script and the cast, so both must outlive it, and it serves for one call of Compile, which moves
// the result out.
class Compiler {
  public:
    Compiler(const Script& script, const Cast& cast) : script(script), cast(cast), id(script.settings.at("id")) {}

    PhoneEvent Compile() {
        if (script.kind == Kind::VideoCall) AddFilm();
        else AddSteps(script.steps.begin(), script.steps.end(), {});
        // Both this check and the event's rows need the finished lines: the check searches them,
        // and AddEventRows looks at the attachments that they brought.
        CheckPostsChoices();
        AddEventRows();
        for (size_t i = 0; i < lines.size(); ++i) AddLineRow(int(i) + 1, lines[i]);
        return std::move(event);
    }

  private:
    [[noreturn]] void Fail(int line, const std::string& text) const { throw ContentError{script.file, line, text}; }

    std::string Tag() const { return "mobile_event/id/" + id; }

    // Lines are numbered in the order in which they are written, so the numbers rise along every path.
    // `ends` are the lines that lead to the first of these steps. It returns those that lead on from the last.
    std::vector<int> AddSteps(Steps::const_iterator step, Steps::const_iterator last, std::vector<int> ends) {
        for (; step != last; ++step) {
            // MakeLine numbers its line by the size that `lines` has before this push, so nothing
            // else may be pushed between the two. A choice takes a number too, but has no text or
            // actor.
            lines.push_back(step->kind == ScriptStep::Kind::Choice ? Line{.sourceLine = step->line} : MakeLine(*step));
            int seq = int(lines.size());
            for (int end : ends) lines[end - 1].next = seq;
            ends = step->kind == ScriptStep::Kind::Choice ? AddOptions(*step, seq) : std::vector{seq};
        }
        return ends;
    }

    // An option is the player's line that it sends.
    std::vector<int> AddOptions(const ScriptStep& choice, int choiceSeq) {
        if (script.kind == Kind::Sms && choice.children.size() > MaxTextOptions) Fail(choice.line, "expected at most three replies");
        std::vector<int> ends;
        for (const ScriptStep& option : choice.children) {
            auto next = option.children.begin();
            ScriptStep label{.kind = ScriptStep::Kind::Line, .line = option.line, .subject = "player", .text = option.text};
            // If the option begins with a line by the player, that line is sent in full and used
            // up here. Otherwise the option's own text is sent.
            Line sent = MakeLine(next->subject == "player" ? *next++ : label);
            // Each option needs an answer before any further choice, so the player's line never
            // leads straight to a choice or to nothing.
            if (next == option.children.end() || next->kind != ScriptStep::Kind::Line)
                Fail(option.line, "expected a line that answers the option");
            sent.choice = choiceSeq;
            sent.hearts = Setting(option.settings, "hearts", "0");
            // The short text is the option's label, even where a longer line is sent. Its key
            // derives from the key of that line, so it is as unique as that.
            sent.shortKey = AddText(PhoneStrings, sent.key + "_short", option.text, option.line);
            lines.push_back(sent);
            // The sent line has just been pushed, so the size is its number, and its answer
            // becomes its next line. The ends of all options together lead on to whatever follows
            // the choice.
            for (int end : AddSteps(next, option.children.end(), {int(lines.size())})) ends.push_back(end);
        }
        return ends;
    }

    Line MakeLine(const ScriptStep& step) {
        int seq = int(lines.size()) + 1;
        Line line{.sourceLine = step.line, .actor = cast.at(step.subject).memberType};
        bool isPlayer = line.actor == PlayerType;
        line.key = AddText(PhoneStrings, script.name + "_" + std::to_string(seq), step.text, step.line);
        line.pause = TenthsOfASecond(step.settings, "pause", isPlayer ? PlayerPause : UsualPause);
        // Only others are seen typing; the player's lines keep "0". A reading time of 3 seconds
        // gives 1.2 and so "12", 1 second is raised to "8", and 10 seconds are cut to "20".
        if (!isPlayer)
            line.typing =
                TenthsOfASecond(step.settings, "typing", std::clamp(TypingShare * LongestReadingTime(step.text), LeastTyping, MostTyping));
        // A line carries one attachment at most: a picture goes before a film, and a film before a
        // voice. In a voice call, each remaining line of the other side is spoken without asking
        // for it.
        if (step.settings.contains("picture")) Attach(line, seq, Picture, step.settings.at("picture"));
        else if (step.settings.contains("film")) Attach(line, seq, Video, step.settings.at("film"));
        else if (step.settings.contains("voice") || (script.kind == Kind::VoiceCall && !isPlayer)) {
            // The voice has the same name as the attachment's source below, which ties the
            // recording to the file made from it.
            event.voices.push_back({FileName(seq), step.subject, step.text, step.line});
            Attach(line, seq, Sound, FileName(seq));
        }
        return line;
    }

    std::string FileName(int seq) const { return "mobile_event/" + id + "/" + script.name + "_" + std::to_string(seq); }

    void Attach(Line& line, int seq, AttachType type, const std::string& source) {
        // Indexed by AttachType, so the order must follow that enum.
        constexpr const char* Endings[] = {"", "png", "ogg", "mp4"};
        line.attachType = type;
        line.attachFile =
            AddResource(seq, FileName(seq), Endings[type], type == Picture ? ResourceOrigin::InPackage : ResourceOrigin::OwnFile);
        // The tag equals the group id in BackgroundDownloadTable, by which the event's files
        // belong to its row there.
        event.attachments.push_back({FileName(seq), source, {Tag()}});
        // The phone has no download button for these two, so they come with the first download.
        if ((script.kind == Kind::Post && type == Sound) || (script.kind == Kind::Sms && type == Video))
            for (const char* tag : {"download/on_start", "update/on_start"}) event.attachments.back().tags.push_back(tag);
    }

    long AddResource(int number, const Path& name, const std::string& ending, const std::string& from) {
        long resource = FirstResourceId + std::stol(id) % EventIdDigits * IdsPerEvent + number;
        AddRow("ResourceData", script.line,
               {{"ID", std::to_string(resource)},
                {"str_Resource_Path", name.parent_path()},
                {"str_Resource_Name", name.filename()},
                {"str_Resource_Extension", ending},
                {"From", from}});
        return resource;
    }

    // A video call is one line, whose film has a shot for each line of the script.
    void AddFilm() {
        std::string scene = "upright " + Setting(script.settings, "background", "practice");
        // The setting joins its words with +, as names of pictures do, while a scene has spaces
        // between them.
        std::ranges::replace(scene, '+', ' ');
        event.film = {.file = script.file, .columns = {"Film", "Seconds", "Camera", "Scene", "Figures", "Captions", "KR", "EN", "JP"}};
        for (const ScriptStep& step : script.steps) {
            if (step.kind != ScriptStep::Kind::Line || step.subject != script.settings.at("with"))
                Fail(step.line, "expected only lines by the caller in a video call");
            std::string figure = step.subject + " talking";
            for (const std::string& word : step.words) figure += " " + word;
            // The cells follow the order of the columns above. Every shot names the film
            // FileName(1), which is also the source of the attachment below.
            event.film.rows.push_back(
                {script.file,
                 step.line,
                 {FileName(1), "2", "still", scene, figure, PhoneStrings, step.text.at("KR"), step.text.at("EN"), step.text.at("JP")}});
        }
        // The line must be in the list before Attach fills it in. It is the only one, hence the
        // number 1, and it has no text of its own.
        lines.push_back({.sourceLine = script.line, .actor = cast.at(script.settings.at("with")).memberType});
        Attach(lines.back(), 1, Video, FileName(1));
    }

    void CheckPostsChoices() const {
        if (script.kind != Kind::Post || script.settings.at("with") != "player") return;
        // Finds the first choice by its actor 0, so no member of the cast may have 0 as type.
        auto choice = std::ranges::find(lines, 0, &Line::actor);
        if (choice != lines.end()) Fail(choice->sourceLine, "expected no choice below the player's own post");
    }

    void AddEventRows() {
        std::string title = AddText("MTF_String_String", "Mobile_Title_" + script.name, script.title, script.line);
        int member = cast.at(script.settings.at("with")).memberType;
        // The background lies behind a veil, and a small one is decoded within the frame that opens the conversation.
        std::string background = "kit/screen+width=450+height=600+" + Setting(script.settings, "background", "launderette");
        // Only a text conversation gets a background. Its resource takes number 0 of the event's
        // block, which no line uses, as lines count from 1.
        AddRow("Mobile", script.line,
               {{"Index", id},
                {"Mobile_Type", std::to_string(int(script.kind))},
                {"Icon", std::to_string(FirstIconId + member)},
                {"Title", title},
                {"Member", std::to_string(member)},
                {"Background", std::to_string(script.kind == Kind::Sms ? AddResource(0, background, "png", ResourceOrigin::BuiltIn) : 0)},
                {"Day", Setting(script.settings, "day", "0")},
                {"Mission", Setting(script.settings, "mission", "0")}});
        // Without files there is nothing to download, so the event gets no group.
        if (event.attachments.empty()) return;
        AddRow("BackgroundDownloadTable", script.line,
               {{"Index", id},
                {"str_Group_Id", Tag()},
                {"str_Main_Category_String_Id", "Download_Group_phone"},
                {"str_Sub_Category_String_Id", title},
                {"Download_Center_Visibility", "0"},
                {"Priority", "1"}});
    }

    void AddLineRow(int seq, const Line& line) {
        using std::to_string;
        AddRow("MobileLine", line.sourceLine,
               {{"GroupID", id},
                {"Seq", to_string(seq)},
                {"Next", to_string(line.next)},
                {"Choice", to_string(line.choice)},
                {"Actor", to_string(line.actor)},
                {"StringKey", line.key},
                {"ShortKey", line.shortKey},
                {"Hearts", line.hearts},
                {"AttachType", to_string(line.attachType)},
                {"AttachFile", to_string(line.attachFile)},
                {"MemberDelayTime", line.pause},
                {"DelayTime", line.typing}});
    }

    TextTable OneRow(const std::string& table, int line, const std::map<std::string, std::string>& cells) const {
        TextTable result{.name = table, .file = script.file, .headerLine = line, .rows = {{script.file, line, {}}}};
        // The map yields the columns in alphabetical order, and each cell is added together with
        // its column, so the two lists match.
        for (const auto& [column, cell] : cells) {
            result.columns.push_back(column);
            result.rows.front().cells.push_back(cell);
        }
        return result;
    }

    void AddRow(const std::string& table, int line, const std::map<std::string, std::string>& cells) {
        event.rows.push_back(OneRow(table, line, cells));
    }

    // Returns the key.
    std::string AddText(const std::string& table, const std::string& key, LocalizedText text, int line) {
        // The text is a copy, because the key joins the languages as one more column.
        text["STR_KEY"] = key;
        event.strings.push_back(OneRow(table, line, text));
        return key;
    }

    const Script& script;
    const Cast& cast;
    const std::string id;
    std::vector<Line> lines;
    PhoneEvent event;
};

} // namespace

// The kinds of scripts are numbered as the game numbers its phone events.
static_assert(int(Kind::Sms) == 1 && int(Kind::VoiceCall) == 2 && int(Kind::VideoCall) == 3 && int(Kind::Post) == 4);

PhoneEvent CompilePhoneEvent(const Script& script, const Cast& cast) { return Compiler(script, cast).Compile(); }

} // namespace content
