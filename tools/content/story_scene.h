// Turns the script of a story into what the story player loads. docs/stories.md describes the result.
#pragma once
#include "tools/content/script_line.h"

namespace content {

struct StoryScene {
    struct Voice {
        std::string name, speaker;
        LocalizedText text;
        int line;
    };

    // The mask that every portrait has, and the script that runs every story.
    static constexpr const char *PortraitMask = "story/portrait_mask", *LuaFile = "Story/story.lua";

    Path file;
    std::string name;
    // The package that holds the layout, the script, the masks and the voices; and the folder of the films.
    std::string package, filmFolder;
    std::string layout;
    TextTable strings;
    std::vector<Voice> voices;
    std::set<std::string> pictures, masks, films;
};

// Throws ContentError for a name that the player could not load, and for an unknown effect or filter.
StoryScene CompileStory(const ContentBuilder& builder, const Script& script, const ScriptVocabulary& vocabulary);

} // namespace content
