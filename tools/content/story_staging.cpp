#include "tools/content/story_staging.h"
#include <algorithm>

namespace content {

static pugi::xml_node AddPortrait(pugi::xml_node block, const char* display, const std::string& who) {
    return AddElement(block, "Portrait", {{"display", display}, {"character", "@" + who}});
}

static pugi::xml_node AddShow(pugi::xml_node block, const StoryStaging::Figure& figure) {
    pugi::xml_node show = AddPortrait(block, "Show", figure.who);
    show.append_attribute("portrait") = figure.portrait.c_str();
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
    const Figure* shown = Find(figure.who);
    bool enters = !shown;
    if (figure.portrait.empty()) figure.portrait = shown ? shown->portrait : "kit/portrait/" + figure.who;
    figure.isPinned = !figure.position.empty() || (shown && shown->isPinned);
    if (figure.position.empty()) figure.position = shown ? shown->position : MakeRoom(block);
    if (const Figure* other = At(figure.position); other && other->who != figure.who) Hide(block, std::string(other->who));

    pugi::xml_node show = AddShow(block, figure);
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

// A face may differ between branches until its owner speaks again.
void StoryStaging::Match(pugi::xml_node block, const StoryStaging& other) {
    for (const Figure& figure : figures)
        if (!other.Find(figure.who)) AddPortrait(block, "Hide", figure.who);
    for (const Figure& wanted : other.figures)
        if (const Figure* shown = Find(wanted.who); !shown || shown->position != wanted.position) AddShow(block, wanted);
    figures = other.figures;
}

} // namespace content
