#include "tools/content/story_staging.h"
#include <algorithm>
#include <utility>

namespace content {

static pugi::xml_node AddPortrait(pugi::xml_node block, const char* display, const std::string& who) {
    return AddElement(block, "Portrait", {{"display", display}, {"character", "@" + who}});
}

// Without a portrait, a figure keeps the face that it has: after a choice, that depends on the answer.
static pugi::xml_node AddShow(pugi::xml_node block, const StoryStaging::Figure& figure) {
    pugi::xml_node show = AddPortrait(block, "Show", figure.who);
    show.append_attribute("toPosition") = ("@" + figure.position).c_str();
    show.append_attribute("move") = true;
    return show;
}

pugi::xml_node AddElement(pugi::xml_node parent, const char* tag, std::initializer_list<std::pair<const char*, std::string>> attributes) {
    pugi::xml_node element = parent.append_child(tag);
    for (const auto& [name, value] : attributes) element.append_attribute(name) = value.c_str();
    return element;
}

const StoryStaging::Figure* StoryStaging::Find(const std::string& who) const {
    auto found = std::ranges::find(figures, who, &Figure::who);
    return found == figures.end() ? nullptr : &*found;
}

const StoryStaging::Figure* StoryStaging::At(const std::string& position) const {
    auto found = std::ranges::find(figures, position, &Figure::position);
    return found == figures.end() ? nullptr : &*found;
}

// Returns the position for a newcomer.
std::string StoryStaging::MakeRoom(pugi::xml_node block) {
    if (figures.empty()) return "middle";
    if (Figure& only = figures.front(); figures.size() == 1 && only.position == "middle" && !only.isPinned) {
        only.position = "left";
        AddShow(block, only);
    }
    for (const char* side : {"right", "left"})
        if (!At(side)) return side;
    return figures.front().position;
}

void StoryStaging::Show(pugi::xml_node block, Figure figure, bool hops) {
    Settle(block, figure.who);
    const Figure* shown = Find(figure.who);
    bool enters = !shown;
    if (figure.portrait.empty()) figure.portrait = shown ? shown->portrait : "kit/portrait/" + figure.who;
    figure.isPinned = !figure.position.empty() || (shown && shown->isPinned);
    bool keepsPlace = shown && At(shown->position) == shown;
    if (figure.position.empty()) figure.position = keepsPlace ? shown->position : MakeRoom(block);
    if (const Figure* other = At(figure.position); other && other->who != figure.who) Hide(block, std::string(other->who));

    pugi::xml_node show = AddShow(block, figure);
    show.append_attribute("portrait") = figure.portrait.c_str();
    if (enters) {
        show.append_attribute("shiftIntoPlace") = true;
        show.append_attribute("offset") = figure.position == "left" ? "OffsetLeft" : "OffsetRight";
    } else if (hops) {
        show.append_attribute("bounce") = true;
        show.append_attribute("bounceHeight") = 44;
    }
    AddPortrait(block, "MoveToFront", figure.who);
    std::erase_if(figures, [&](const Figure& earlier) { return earlier.who == figure.who; });
    figures.push_back(figure);
}

void StoryStaging::Hide(pugi::xml_node block, const std::string& who) {
    std::erase_if(figures, [&](const Figure& figure) {
        bool leaves = who.empty() || figure.who == who;
        if (leaves) AddPortrait(block, "Hide", figure.who);
        return leaves;
    });
}

void StoryStaging::Join(StoryStaging other) {
    if (At("middle")) std::swap(figures, other.figures); // Where two are on stage, both stand at the sides.
    for (Figure& figure : figures) {
        const Figure* there = other.Find(figure.who);
        figure.mayBeAbsent |= !there || there->mayBeAbsent;
        figure.mayStandElsewhere |= there && (there->mayStandElsewhere || there->position != figure.position);
    }
    for (Figure& figure : other.figures) {
        if (Find(figure.who)) continue;
        figure.mayBeAbsent = true;
        figures.push_back(figure);
    }
}

// The game ignores the command to hide a character who is not on the stage.
void StoryStaging::Settle(pugi::xml_node block, const std::string& who) {
    std::erase_if(figures, [&](const Figure& figure) {
        bool leaves = figure.mayBeAbsent && figure.who != who;
        if (leaves) AddPortrait(block, "Hide", figure.who);
        return leaves;
    });
    for (Figure& figure : figures)
        if (std::exchange(figure.mayStandElsewhere, false) && figure.who != who) AddShow(block, figure);
}

} // namespace content
