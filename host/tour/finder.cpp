/*
 * Follows a tour's path through the live object tree, one segment at a time. SplitPath cuts the
 * path into names and selectors, StartsOf gives the first candidates, and Select and ChildrenOf
 * take turns to narrow them and go one level down. Find returns the first object left at the end;
 * DescribeMissing takes the same way to learn which segment leaves nothing. Apart from that,
 * NoteNames gathers names over time, so that UnknownName can tell a name that was never there from
 * one that is only absent now.
 */
#include "host/tour/finder.h"
#include "engine/text/utf.h"
#include "engine/ui/text.h"
#include "host/tour/script.h"
#include "host/tour/translator.h"
#include <cstdio>

namespace host {
using namespace engine;

namespace {

using Objects = std::vector<Ref<Object>>;

struct Segment {
    std::string name;
    std::string selector; // The text between the brackets.
};

} // namespace

// Splits /root/Row["A/B"]/Ok into root, Row with the selector "A/B", and Ok. The selector keeps
// its quotes, by which Select tells a text from an index.
static std::vector<Segment> SplitPath(std::string_view path) {
    std::vector<Segment> segments(1);
    bool isInSelector = false, isQuoted = false;
    // Skips a leading slash, which would otherwise make an empty first segment.
    for (char letter : path.substr(path.starts_with('/'))) {
        if (letter == '"') isQuoted = !isQuoted;
        // Between quotes, brackets are ordinary letters of the text.
        if (!isQuoted && (letter == '[' || letter == ']')) isInSelector = letter == '[';
        else if (isInSelector) segments.back().selector += letter;
        else if (letter == '/') segments.emplace_back();
        else segments.back().name += letter;
    }
    return segments;
}

static void CollectShown(Ref<Object> object, Objects& all) {
    // An object that is off hides everything beneath it, so the whole branch is left out.
    if (!object->IsActive()) return;
    all.push_back(object);
    for (int i = 0; i < object->ChildCount(); ++i) CollectShown(object->Child(i), all);
}

static Objects StartsOf(std::string_view path) {
    if (path.starts_with('/')) return Stage::Roots();
    Objects all;
    for (Ref<Object> root : Stage::Roots()) CollectShown(root, all);
    return all;
}

static Objects ChildrenOf(const Objects& parents) {
    Objects children;
    for (Ref<Object> parent : parents) std::ranges::copy(parent->Children(), std::back_inserter(children));
    return children;
}

static bool ShowsText(Object& object, std::string_view pattern) {
    return std::ranges::any_of(object.AllInChildren<Text>(), [=](Ref<Text> text) { return Matches(text->GetText(), pattern); });
}

static Objects SelectByText(const Objects& candidates, const std::string& pattern, bool ignoresTexts) {
    std::vector<std::string> patterns;
    if (ignoresTexts) patterns = Translator::Instance().TranslationsOf(pattern);
    // This must be settled before the pattern itself is added, because after that the list is
    // never empty.
    bool isUntranslatable = ignoresTexts && patterns.empty();
    patterns.push_back(pattern); // A number reads the same in every language.
    Objects showing;
    for (Ref<Object> object : candidates)
        if (std::ranges::any_of(patterns, [&](const std::string& translated) { return ShowsText(*object, translated); }))
            showing.push_back(object);
    return showing.empty() && isUntranslatable ? candidates : showing;
}

// Rows of a list are recycled, so their order among their siblings says nothing.
static std::pair<float, float> ReadingOrder(Ref<Object> object) {
    // Since y points up, it is negated to put the top first. Rounding keeps a row together:
    // middles at (300, 100.2) and (100, 99.9) both count as height 100, so the one at x = 100
    // comes first.
    Vec2 middle = MiddleOf(*object);
    return {-std::round(middle.y), middle.x};
}

static Objects Select(Objects candidates, const Segment& segment, bool ignoresTexts) {
    std::erase_if(candidates, [&](Ref<Object> object) { return !object->IsActive() || !Matches(object->GetName(), segment.name); });
    // Without a selector the candidates keep the order of the tree, so Find takes the first in the
    // tree and not the one nearest the top left.
    if (segment.selector.empty()) return candidates;
    if (segment.selector.starts_with('"'))
        return SelectByText(candidates, segment.selector.substr(1, segment.selector.size() - 2), ignoresTexts);
    // With no candidates, "last" wraps around to the largest size_t, which the comparison below
    // turns into an empty result. Any selector but "last" must be a number here, or std::stoul
    // throws.
    size_t index = segment.selector == "last" ? candidates.size() - 1 : std::stoul(segment.selector);
    std::ranges::stable_sort(candidates, {}, ReadingOrder);
    return index < candidates.size() ? Objects{candidates[index]} : Objects{};
}

// Those that share the longest beginning with the wanted name come first.
static std::string NearestNames(const Objects& candidates, const std::string& wanted) {
    constexpr size_t MaxNames = 8;
    // The count of shared letters is stored negated, so the set runs from the best match down, and
    // equal ones by name. For "OkButton", "OkBtn" ranks at -3 and "Cancel" at 0. Objects with the
    // same name and state appear once.
    std::set<std::pair<long, std::string>> ranked;
    for (Ref<Object> object : candidates) {
        const std::string& name = object->GetName();
        long shared = std::ranges::mismatch(name, wanted).in1 - name.begin();
        ranked.emplace(-shared, object->IsActive() ? name : name + " (off)");
    }
    std::string names;
    size_t count = 0;
    for (auto name = ranked.begin(); name != ranked.end() && count < MaxNames; ++name) names += (count++ ? ", " : "") + name->second;
    return names;
}

// Unlike CollectShown, this also goes into objects that are off.
static void CollectNames(Object& object, std::set<std::string>& names) {
    names.insert(object.GetName());
    for (int i = 0; i < object.ChildCount(); ++i) CollectNames(*object.Child(i), names);
}

Ref<Object> Finder::Find(std::string_view path) const {
    std::vector<Segment> segments = SplitPath(path);
    Objects found = Select(StartsOf(path), segments[0], ignoresTexts);
    // Every match is carried on, not just the first, so Row/Ok is found even if only the second
    // Row has an Ok.
    for (size_t i = 1; i < segments.size(); ++i) found = Select(ChildrenOf(found), segments[i], ignoresTexts);
    return found.empty() ? nullptr : found.front();
}

std::string Finder::DescribeMissing(std::string_view path) const {
    std::string description = "nothing is shown at \"" + std::string(path) + "\"";
    Objects candidates = StartsOf(path);
    for (const Segment& segment : SplitPath(path)) {
        Objects found = Select(candidates, segment, ignoresTexts);
        if (found.empty()) return description + "; nearest to \"" + segment.name + "\": " + NearestNames(candidates, segment.name);
        candidates = ChildrenOf(found);
    }
    // Reached only if each segment finds something after all, for example when the object has
    // appeared since the search.
    return description;
}

// Names are only ever added, so those of destroyed objects stay known.
void Finder::NoteNames() {
    for (Ref<Object> root : Stage::Roots()) CollectNames(*root, namesSeen);
}

std::string Finder::UnknownName(std::string_view path) const {
    // Each name is looked up by itself; whether the objects were ever parent and child plays no
    // part.
    for (const Segment& segment : SplitPath(path))
        if (std::ranges::none_of(namesSeen, [&](const std::string& name) { return Matches(name, segment.name); })) return segment.name;
    return "";
}

std::string PathOf(Object& object) { return (object.IsRoot() ? "" : PathOf(object.Parent())) + "/" + object.GetName(); }

Vec2 MiddleOf(Object& object) { return object.ToWorld() * object.GetRect().Center(); }

void Dump(Object& object, int depth) {
    std::string line = std::string(size_t(depth) * 2, ' ') + object.GetName();
    // Asks for the object's own switch, so only the object that was turned off is marked, not
    // those hidden beneath it.
    if (!object.IsActiveSelf()) line += " (off)";
    if (!object.All().empty()) line += " :";
    for (Ref<Component> component : object.All()) line += std::string(" ") + component->GetType().name;
    if (Ref<Text> text = object.Get<Text>()) line += " = " + text->GetText();
    std::puts(line.c_str());
    for (Ref<Object> child : object.Children()) Dump(*child, depth + 1);
}

} // namespace host
