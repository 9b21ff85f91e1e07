/*
 * Plays a phone event from its table rows and from what is saved of it, such as the options chosen
 * and the furthest line read. The path through the lines is not saved: Walk works it out anew from
 * the chosen options, and reading, completing and several records start from it. Choose and
 * ReadUpTo move the event on, and CompleteIfRead pays for it once the path has ended and its last
 * line is read. Reset opens it for another play, but the options already rewarded stay known.
 */
#include "server/phone_event.h"
#include "server/goods.h"
#include <algorithm>
#include <utility>

namespace server {

// The friendship for the first completion, and for each heart of an option that is completed for the first time.
constexpr long CompletionIntimacy = 10, IntimacyPerHeart = 5;

// Only pointers to the state and the rows are kept, so the event must not outlive the item it was
// made from.
PhoneEvent::PhoneEvent(const Call& call, Node& state)
    : state(&state), row(&call.Table("Mobile").At(state["gdid"].Int())), lines(call.Table("MobileLine").Where("GroupID", row->Id())) {}

// The const operator[] is asked for, since the other one would add an empty member for each name
// that is read.
long PhoneEvent::Saved(std::string_view member) const { return std::as_const(*state)[member].Int(); }

// "chosen" lists the options of this play, and "rewarded" those of the completed ones.
bool PhoneEvent::IsListed(std::string_view list, const Row& option) const {
    return std::as_const(*state)[list].Find("seq", option.Int("Seq"));
}

std::vector<const Row*> PhoneEvent::OptionsOf(long choiceSeq) const {
    std::vector<const Row*> options = lines;
    // Ordinary lines have 0 in "Choice", so a choiceSeq of 0 would match all of them; it gives no
    // options instead.
    std::erase_if(options, [choiceSeq](const Row* line) { return choiceSeq == 0 || line->Int("Choice") != choiceSeq; });
    return options;
}

PhoneEvent::Path PhoneEvent::Walk() const {
    Path path;
    for (long seq = 1; seq != 0; seq = path.lines.back()->Int("Next")) {
        // Seq counts from 1 and the index from 0. A "Next" beyond the last line throws
        // std::out_of_range.
        const Row* line = lines.at(seq - 1);
        if (line->Int("Actor") == 0) {
            std::vector<const Row*> options = OptionsOf(seq);
            auto chosen = std::ranges::find_if(options, [this](const Row* option) { return IsListed("chosen", *option); });
            if (chosen == options.end()) return {path.lines, line};
            line = *chosen;
        }
        path.lines.push_back(line);
    }
    return path;
}

const Row& PhoneEvent::Choose(long seq, long branch) {
    std::vector<const Row*> options = OptionsOf(seq);
    if (branch < 1 || branch > long(options.size())) throw Refused{INVALID_ARGUMENT};
    const Row& option = *options[branch - 1];
    // A repeated option has to be caught here, because Walk has already gone past its choice and
    // would no longer report it as pending.
    if (IsListed("chosen", option)) return option;
    const Row* pending = Walk().choice;
    if (!pending || pending->Int("Seq") != seq) throw Refused{INVALID_ACTION};
    (*state)["chosen"].FindOrAdd("seq", option.Int("Seq"));
    // This must come after the option is listed as chosen, since only then does the path contain
    // it.
    ReadUpTo(option.Int("Seq"));
    return option;
}

// Only lines on the path count, and "read" never goes down. With a path of 1, 2 and 5, a seq of 4
// marks up to 2, and a seq of 9 up to 5.
void PhoneEvent::ReadUpTo(long seq) {
    for (const Row* line : Walk().lines)
        if (line->Int("Seq") <= seq) (*state)["read"] = std::max(Saved("read"), line->Int("Seq"));
}

void PhoneEvent::ReadAll() { ReadUpTo(long(lines.size())); }

// The game logs an event's result when it is complete, so that answer lists all of its choices.
void PhoneEvent::LogChoices(Call& call, const Path& path) const {
    for (const Row* line : path.lines) {
        long seq = line->Int("Choice");
        if (seq == 0) continue;
        std::vector<const Row*> options = OptionsOf(seq);
        // The place among the options, counted from 1, is the same number that Choose takes as its
        // branch.
        long branch = std::ranges::find(options, line) - options.begin() + 1;
        call.LogContext()["MobileSelectEvent"].Append(Json::Object({{"gdid", Id()}, {"seq", seq}, {"sel", branch}}));
    }
}

void PhoneEvent::CompleteIfRead(Call& call) {
    Path path = Walk();
    // The pending choice is tested before back() is called: a path without one has at least one
    // line, while a path that stops at its first line is empty.
    if (IsDone() || path.choice || Saved("read") < path.lines.back()->Int("Seq")) return;
    // Asked before "done" is set, as the event is no longer new after that.
    long intimacy = IsNew() ? CompletionIntimacy : 0;
    (*state)["done"] = 1;
    LogChoices(call, path);
    for (const Row* line : path.lines) {
        if (line->Int("Choice") == 0 || IsListed("rewarded", *line)) continue;
        (*state)["rewarded"].FindOrAdd("seq", line->Int("Seq"));
        // A first completion through an option of 2 hearts gives 10 + 2 * 5 = 20. After a reset
        // the same option gives nothing, and another one of 1 heart gives 5.
        intimacy += IntimacyPerHeart * line->Int("Hearts");
    }
    // An event of the player's own has the member 9, which is outside 1 to 7, so it gives no
    // friendship.
    if (intimacy > 0 && Member() >= 1 && Member() <= MemberCount) Give(call, {{GoodsType::INTIMACY_EXP, Member(), intimacy}});
    call.Did({"phone_event_completed", 1, Id()});
}

// "rewarded" is left alone so that no option pays twice, and the raised "resets" keeps IsNew false
// from now on.
void PhoneEvent::Reset() {
    (*state)["chosen"] = Json::List();
    (*state)["read"] = 0;
    (*state)["done"] = 0;
    (*state)["resets"] += 1;
}

// Records.

// A post counts its options, since the feed offers a reset only where there is more than one way to go.
long PhoneEvent::CountChoices() const {
    bool isPost = Type() == PhoneEventType::Post;
    // One choice with three options counts as 3 in a post, but as 1 in a conversation or call.
    return std::ranges::count_if(lines, [isPost](const Row* line) { return isPost ? line->Int("Choice") != 0 : line->Int("Actor") == 0; });
}

Json PhoneEvent::LineRecord(const Row& line) const {
    Json record = Json::Object({{"StringKey", line.Text("StringKey")}, {"Read", int(line.Int("Seq") <= Saved("read"))}});
    for (const char* column : {"GroupID", "Seq", "Actor", "AttachType", "AttachFile", "MemberDelayTime", "DelayTime"})
        record.Set(column, line.Int(column));
    return record;
}

Json PhoneEvent::ChoiceRecord(const Row* choice) const {
    // Without a choice the seq is 0, which makes the list of branches empty.
    long seq = choice ? choice->Int("Seq") : 0;
    Json options = Json::List();
    for (const Row* option : OptionsOf(seq))
        options.Add(Json::Object(
            {{"Short", option->Text("ShortKey")}, {"Preview", option->Text("StringKey")}, {"Hit", int(IsListed("rewarded", *option))}}));
    return Json::Object({{"GroupID", Id()}, {"seq", seq}, {"Branch", options}});
}

Json PhoneEvent::GroupRecord() const {
    return Json::Object({{"Type", int(Type())},
                         {"GroupID", Id()},
                         {"Member", Member()},
                         {"Icon", row->Int("Icon")},
                         {"Title", row->Text("Title")},
                         {"Read", int(IsOpened())},
                         {"ResetCnt", Saved("resets")},
                         {"Done", int(IsDone())}});
}

// The preview is the last line that has been read, or else the first.
Json PhoneEvent::ThreadRecord() const {
    Path path = Walk();
    const Row* preview = path.lines.empty() ? nullptr : path.lines.front();
    for (const Row* line : path.lines)
        if (line->Int("Seq") <= Saved("read")) preview = line;
    if (preview) return LineRecord(*preview);
    // The path is empty only when the first line is a choice still open, so the text of its first
    // option stands in as the player's line.
    return Json::Object({{"GroupID", Id()}, {"Seq", 1}, {"Actor", Player}, {"StringKey", OptionsOf(1).front()->Text("StringKey")}});
}

Json PhoneEvent::TalkRecord(long fromSeq) const {
    Path path = Walk();
    Json list = Json::List();
    // `fromSeq` shortens only the list; the open choice and the counts are still those of the
    // whole event.
    for (const Row* line : path.lines)
        if (line->Int("Seq") >= fromSeq) list.Add(LineRecord(*line));
    return Json::Object({{"list", list},
                         {"branches", ChoiceRecord(path.choice)},
                         {"BG", row->Int("Background")},
                         {"Done", int(IsDone())},
                         {"BranchCnt", CountChoices()},
                         {"ResetCnt", Saved("resets")}});
}

Json PhoneEvent::ArticleRecord() const {
    // Taken from the rows and not from the path, so there is an article even while the path is
    // empty.
    Json article = LineRecord(*lines.front());
    article.Set("BranchCnt", CountChoices());
    article.Set("ResetCnt", Saved("resets"));
    return article;
}

Json PhoneEvent::PostRecord() const {
    Path path = Walk();
    Json replies = Json::List();
    for (size_t i = 1; i < path.lines.size(); ++i) replies.Add(LineRecord(*path.lines[i]));
    Json post = Json::Object({{"article", ArticleRecord()}, {"replies", replies}});
    if (path.choice) post.Set("branches", ChoiceRecord(path.choice));
    return post;
}

void AnswerWithGivenEvents(Call& call) {
    Node& events = call.common["alarm"]["mobile"];
    // The exchange leaves an empty node behind, which stays out of the common JSON, so the events
    // are sent once.
    if (events.Exists()) call.data["alarm"]["mobile"] = std::exchange(events, {});
}

} // namespace server
