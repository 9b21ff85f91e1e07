/*
 * Small scripts are written to a temporary folder, read into trees of steps and, for stories,
 * compiled into a scene. The reader's tests compare the steps and the complaints it prints; the
 * compiler's tests look for names, moves and paths in the finished scene. Both fixtures write the
 * cast, words and sounds that a script may refer to before the reader runs. The compiling fixture
 * builds on the reading one and puts its own cast in place of the first.
 */
#include "tests/temp_folder.h"
#include "tools/content/script_reader.h"
#include "tools/content/story_scene.h"
#include <fstream>
#include <gtest/gtest.h>
#include <regex>

using namespace content;

namespace {

namespace fs = std::filesystem;

struct Scripts : testing::Test {
    // The members below are ready before this body runs, so Write can already use folder. The
    // cast, words and sounds written here are what the scripts of the tests may name; anything
    // else, such as tovic or luagh, counts as a misspelling.
    Scripts() {
        Write("story/cast.txt",
              "Who | Member | Pitch | Range | Formants | Legato | EN\n"
              "tovik | 4 | 150 | 7 | 100 | 80 | Tovik\nplayer | 9 | 200 | 7 | 100 | 80 | You\npim | 0 | 400 | 7 | 130 | 80 | Pim\n");
        Write("art/words/all.txt", "Word | Means\nlaugh |\nwave |\nstreet |\n");
        Write("sounds/all.txt", "Sound | Wave | Attack | Fade | Beat | Volume | Notes\nsounds/effects/thud | sine | 0 | 1 | 1 | 50 | D2\n");
    }

    // The file is given relative to the temporary folder. Its parent folders are made first,
    // because a stream does not create them and would fail silently. An existing file is replaced,
    // which lets one test read many sources in turn.
    void Write(const Path& file, const std::string& text) {
        fs::create_directories((folder / file).parent_path());
        std::ofstream(folder / file) << text;
    }

    // An @ in the source stands for a text in three languages, and a ; for a line break.
    std::vector<Script> Read(const std::string& source) {
        // The English text is the length of the source so far, which makes each @ differ from the
        // others: in "story a @" it is 8. Without that, two options written with @ would be
        // refused as the same option.
        std::string text;
        for (char sign : source) {
            if (sign == '@') text += "| 가 | " + std::to_string(text.size()) + " | あ";
            else text += sign == ';' ? '\n' : sign;
        }
        Write("story/scripts/a.txt", text);
        ContentBuilder builder(folder, folder / "out");
        // Sounds and ArtKit are built inside the capture as well, so complaints about the helper
        // files also land in errors and would fail a test that expects none.
        testing::internal::CaptureStderr();
        std::vector<Script> scripts = ReadScripts(builder, {Sounds(builder), ArtKit(builder)});
        errors = testing::internal::GetCapturedStderr();
        return scripts;
    }

    TempFolder temp;
    // It is copied from temp, so it has to be declared after it.
    Path folder = temp.folder;
    std::string errors;
};

TEST_F(Scripts, ALineHasItsSpeakerLookSettingsAndTexts) {
    std::vector<Script> scripts =
        Read("# A comment;story one clear=auto @;;tovik laugh wave at=left | 안녕 | a \\| b = c | やあ;sound thud");
    ASSERT_EQ(errors, "");
    EXPECT_EQ(scripts.at(0).name, "one");
    EXPECT_EQ(scripts.at(0).settings, (ScriptSettings{{"clear", "auto"}}));
    const ScriptStep& line = scripts.at(0).steps.at(0);
    EXPECT_EQ(line.line, 4);
    EXPECT_EQ(line.subject, "tovik");
    EXPECT_EQ(line.words, (std::vector<std::string>{"laugh", "wave"}));
    EXPECT_EQ(line.settings, (ScriptSettings{{"at", "left"}}));
    EXPECT_EQ(line.text, (LocalizedText{{"KR", "안녕"}, {"EN", "a | b = c"}, {"JP", "やあ"}}));
    // The script says only thud; the reader completes it to the path under which the sound is
    // listed.
    EXPECT_EQ(scripts.at(0).steps.at(1).subject, "sounds/effects/thud");
}

// Writes a tree as its line numbers, with children in brackets.
std::string Outline(const std::vector<ScriptStep>& steps) {
    std::string outline;
    for (const ScriptStep& step : steps) {
        outline += (outline.empty() ? "" : " ") + std::to_string(step.line);
        if (!step.children.empty()) outline += "[" + Outline(step.children) + "]";
    }
    return outline;
}

TEST_F(Scripts, ChoicesNestAndRejoin) {
    std::vector<Script> scripts = Read(
        "sms a id=1 with=tovik @;choice;option @;choice;option @;tovik @;option @;tovik @;end;tovik @;option hearts=3 @;player @;end;tovik "
        "@");
    ASSERT_EQ(errors, "");
    EXPECT_EQ(Outline(scripts.at(0).steps), "2[3[4[5[6] 7[8]] 10] 11[12]] 14");
}

TEST_F(Scripts, AFaultIsReportedWithItsLineAndCostsOnlyItsOwnScript) {
    // Each error starts with the line it is reported at, which is not always the last one read: a
    // choice without its end is named at the choice. The options that must clash are spelled out,
    // since two @ would give different texts.
    std::pair<const char*, const char*> cases[] = {
        {"tovik @", "1: expected story, sms"},
        {"story a @;wait 1", "1: expected at least one line"},
        {"story a @;tovic @", "2: expected a character of story/cast.txt, found tovic"},
        {"story a @;tovik luagh @", "2: expected a word of art/words, found luagh"},
        {"story a @;tovik | Hello", "2: expected a text in KR | EN | JP"},
        {"story a @;tovik at=top @", "2: expected at to be one of"},
        {"story a @;tovik typing=1 @", "2: expected no setting typing"},
        {"story a @;music thud", "2: expected a sound, found sounds/music/thud"},
        {"story a @;wait soon", "2: expected a number of seconds"},
        {"story a @;place street @", "2: expected no text"},
        {"story a @;option @", "2: expected a choice before option"},
        {"story a @;tovik @;end", "3: expected a choice before end"},
        {"story a @;choice;tovik @", "3: expected an option after choice"},
        {"story a @;choice;option @;tovik @;end", "2: expected 2 to 4 options, found 1"},
        {"story a @;choice;option @;option @;tovik @;end", "3: expected an answer"},
        {"story a @;choice;option | a | a | a;tovik @;option | a | a | a", "5: expected each option once"},
        {"story a @;choice;option @;tovik @;option @;tovik @", "2: expected an end"},
        {"sms a with=tovik @", "1: expected id= and with="},
        {"sms a id=1 with=tovik @;place street", "2: expected a line or a choice in a phone talk"},
        {"call a id=1 with=tovik @;pim @", "2: expected tovik or player to speak"},
        {"post a id=1 with=tovik @;player @", "2: expected a post to begin with a line by tovik"},
        {"post a id=1 with=tovik @;tovik @;pim @", "3: expected a speaker with a phone"},
        {"sms a id=1 with=tovik @;tovik voice=on picture=x @", "2: expected at most one attachment"},
        {"story good @;tovik @", "3: expected each script once, found good here and at story/scripts/a.txt:1"},
        {"sms a id=7 with=tovik @;tovik @", "3: expected each script once, found 7 here"},
    };
    for (const auto& [source, error] : cases) {
        std::vector<Script> scripts = Read(std::string(source) + ";sms good id=7 with=tovik @;tovik @");
        // The file name is part of what is searched, so that "2:" cannot be found in the middle of
        // a longer number such as 12.
        EXPECT_NE(errors.find(std::string("a.txt:") + error), errors.npos) << source << "\n" << errors;
        EXPECT_EQ(scripts.size(), 1) << source;
    }
}

struct Stories : Scripts {
    // The cast is written before Read, as the reader checks speakers against it; the sources can
    // then use a, b and c. The scene is compiled with a new builder and new kits on the same
    // folder.
    StoryScene Compile(const std::string& source) {
        Write("story/cast.txt",
              "Who | Member | Pitch | Range | Formants | Legato | KR | EN | JP\na | 1 | 150 | 7 | 100 | 80 | A | A | A\n"
              "b | 2 | 150 | 7 | 100 | 80 | B | B | B\nc | 3 | 150 | 7 | 100 | 80 | C | C | C\n");
        // If the reader refuses the source, at(0) throws std::out_of_range, so a mistake in a
        // test's own script does not pass for an error of the compiler.
        Script script = Read(source).at(0);
        ContentBuilder builder(folder, folder / "out");
        return CompileStory(builder, script, {Sounds(builder), ArtKit(builder)});
    }

    // Returns who goes where, and who leaves, in the order of the layout.
    static std::string Moves(const StoryScene& scene) {
        std::string moves;
        // Showing a in the middle gives "a@middle ", and hiding b gives "b- ", because the
        // position is an optional third group that stays unmatched there.
        std::regex move(R"re(display="(Show|Hide)" character="@(\w+)"(?: toPosition="(@\w+)")?)re");
        for (std::sregex_iterator at(scene.layout.begin(), scene.layout.end(), move), end; at != end; ++at)
            moves += at->str(2) + ((*at)[3].matched ? at->str(3) : "-") + " ";
        return moves;
    }
};

TEST_F(Stories, TwoShareTheStage) {
    // When c comes, b makes room and a stays, since a has spoken more recently.
    EXPECT_EQ(Moves(Compile("story x_1 @;a @;b @;a @;c @")), "a@middle a@left b@right a@left b- c@right ");
}

TEST_F(Stories, AfterAChoiceWhoeverIsNotOnStageForEveryAnswerLeavesAsTheNextIsShown) {
    // In the second case one answer ends with a alone and the other with a and b, so b leaves when
    // c is shown. In the third b is the next to be shown and simply takes the right side. In the
    // last one a is missing from one inner answer and b from two others, so both leave and c has
    // the middle to itself.
    std::pair<const char*, const char*> cases[] = {
        {"a @;choice;option @;b @;option @;c @;end;narrator @;a @", "a@middle a@left b@right a@left c@right b- c- a@left "},
        {"a @;choice;option @;a @;option @;b @;end;c @", "a@middle a@middle a@left b@right b- a@left c@right "},
        {"a @;choice;option @;a @;option @;b @;end;b @", "a@middle a@middle a@left b@right a@left b@right "},
        {"choice;option @;choice;option @;a @;option @;b @;end;option @;a @;end;c @", "a@middle b@middle a@middle a- b- c@middle "},
    };
    for (const auto& [source, moves] : cases) EXPECT_EQ(Moves(Compile(std::string("story x_1 @;") + source)), moves) << source;
}

TEST_F(Stories, TheDialogStaysDuringAChoice) {
    for (std::string before : {"a @", "a @;hide a", "a @;b @;hide"}) {
        StoryScene scene = Compile("story x_1 @;" + before + ";choice;option @;a @;option @;b @;end");
        EXPECT_NE(scene.layout.find("fadeWhenDone"), scene.layout.npos) << before;
    }
}

TEST_F(Stories, WhatAnyAnswerHasShownCanBeTakenAway) {
    std::string layout = Compile("story x_1 @;a @;choice;option @;picture p;option @;picture q;end;picture off").layout;
    for (const char* name : {"5|p", "7|q"}) EXPECT_NE(layout.find(name), layout.npos) << name;
}

TEST_F(Stories, FilesLieWhereThePlayerLooksForThem) {
    // The name is taken apart at its underscores: 01 becomes a folder below event_5 in the
    // package, while the film folder splits event and 5 and drops the 01.
    StoryScene scene = Compile("story event_5_01 @;a @");
    EXPECT_EQ(scene.package, "mission/event_5/01/scenario");
    EXPECT_EQ(scene.filmFolder, "mission/event/5/scenario_resource");
    EXPECT_EQ(scene.strings.name, "MTF_String_event_5_Scenario");
}

TEST_F(Stories, WhatThePlayerCouldNotLoadIsAnError) {
    // The first name has no underscore to split at; the other two ask for an effect and a filter
    // that do not exist. Reading succeeds in each case, and compiling has to throw.
    for (const char* source : {"story lonely @;a @", "story x_1 @;a @;effect nothing", "story x_1 @;a @;filter nothing"})
        EXPECT_THROW(Compile(source), ContentError) << source;
}

} // namespace
