// A story or phone talk as it stands in story/scripts/. The form is described in docs/scripts.md.
#pragma once
#include "tools/content/localized_text.h"

namespace content {

// The name=value pairs of a line.
using ScriptSettings = std::map<std::string, std::string>;

// One line of a script. A choice holds its options as children, and an option the steps that follow from it.
struct ScriptStep {
    enum class Kind {
        Line,
        Narration,
        Caption,
        Choice,
        Option,
        Show,
        Hide,
        Shake,
        Zoom,
        Place,
        Picture,
        Film,
        Effect,
        Filter,
        Music,
        Sound,
        Wait,
    };
    Kind kind;
    int line;
    // What the step acts on: a character, the full name of a sound, a picture, film, effect or filter, or a number of
    // seconds. It is "off" where the step ends something, and empty where it acts on the whole stage.
    std::string subject;
    // Words of the character kit: a figure's face, pose and dress, or a place with its time and weather.
    std::vector<std::string> words;
    ScriptSettings settings;
    // Empty for a step without a text.
    LocalizedText text;
    std::vector<ScriptStep> children;
};

struct Script {
    enum class Kind { Story, Sms, VoiceCall, VideoCall, Post };
    Kind kind;
    Path file;
    int line;
    // For a story, this is the name of its scene.
    std::string name;
    ScriptSettings settings;
    LocalizedText title;
    std::vector<ScriptStep> steps;
};

} // namespace content
