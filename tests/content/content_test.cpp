// What people write and what the game reads, from folder to folder.
#include "engine/data/package.h"
#include "tests/temp_folder.h"
#include "tools/content/media_file.h"
#include "tools/content/resources.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

using namespace content;

// LeakSanitizer looks this function up by its C name and leaves out leaks whose call stack passes
// through the library named here.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }

namespace {

namespace fs = std::filesystem;

// Gives each test a temporary folder with the sources in "in" and the results in "out". The
// constructor writes a small project that compiles without complaint, so that whatever Compile
// returns comes from the files that the test adds.
struct Content : testing::Test {
    Content() {
        Write("downloads.txt", "File | Tags\ncards/* | download/on_start\n");
        Write("config.json", R"({"server_list": [{"applied_language": "KR,EN"}]})");
        // Many tests lean on the key Hello: it is the text that their tables and layouts can name
        // without an error.
        Write("strings/MTF_String_String_Launcher/a.txt", "STR_KEY | KR | EN\nHello | 안녕 | Hello\n");
    }

    void Write(const Path& file, const std::string& text) {
        fs::create_directories((folder / "in" / file).parent_path());
        // The stream is a temporary, so the file is closed at the end of this statement and
        // complete before Compile reads it. An existing file is replaced.
        std::ofstream(folder / "in" / file) << text;
    }

    std::string Made(const Path& file) { return ReadFile(folder / "out" / file); }

    // Returns what the compilation complains about.
    std::string Compile() {
        testing::internal::CaptureStderr();
        testing::internal::CaptureStdout();
        // Each call makes a new builder, as a new run of the compiler would, while the "out"
        // folder of earlier calls remains.
        ContentBuilder builder(folder / "in", folder / "out");
        BuildAll(builder);
        builder.Close();
        // The standard output holds the report, not the mistakes. Tests read it from here after
        // Compile has returned.
        said = testing::internal::GetCapturedStdout();
        std::string text = testing::internal::GetCapturedStderr();
        // The 4 further characters are "/in/", so that a message starts with a path such as
        // tables/A.txt, whatever the temporary folder is called.
        for (size_t at; (at = text.find(folder.string())) != text.npos;) text.erase(at, folder.string().size() + 4);
        return text;
    }

    bool IsMade(const Path& file) { return fs::exists(folder / "out" / file); }

    std::string said;
    TempFolder temp;
    Path folder = temp.folder;
};

// The packed form of a count: four bytes, lowest first. Only the lowest is filled, so n must stay
// below 256.
std::string Number(int n) { return {char(n), 0, 0, 0}; }

// The length counts bytes, not letters: 안녕 is preceded by 6.
std::string Text(const std::string& text) { return Number(int(text.size())) + text; }

TEST_F(Content, ATableBecomesItsBytesAndAnEntryInTheList) {
    // Neither the comment, the line about Name nor the blank lines become rows. The Name of row 2
    // is only spaces, which makes an empty cell and is not reported as an unknown text.
    Write("tables/Box.txt", "# a comment\nName -> strings\n\nID | Name\n1 | Hello\n2  |  \n");
    EXPECT_EQ(Compile(), "");
    std::string bytes = Number(2) + Number(2) + Text("id") + Text("name") + Text("1") + Text("Hello") + Text("2") + Text("");
    EXPECT_EQ(Made("cdn/gd/box.bytes"), bytes);
    // The listed size is that of the packed file, here 8 bytes of counts, 14 of column names and
    // 23 of cells: 45.
    EXPECT_NE(Made("cdn/gd/table_list.cn").find(R"("Filename":"box","Size":)" + std::to_string(bytes.size())), std::string::npos);
    Write("tables/Box.txt", "");
    Compile();
    // An empty source still makes a table, of 0 columns and 0 rows. Only when the source is gone,
    // as below, does the table go too.
    EXPECT_EQ(Made("cdn/gd/box.bytes"), std::string(8, 0));
    fs::remove(folder / "in/tables/Box.txt");
    Compile();
    EXPECT_FALSE(fs::exists(folder / "out/cdn/gd/box.bytes"));
}

TEST_F(Content, TextsMakeATableForEachLanguage) {
    Write("strings/MTF_String_String/b.txt", "STR_KEY | KR | EN\nBye | | Bye\n");
    EXPECT_EQ(Compile(), "");
    EXPECT_EQ(Made("cdn/gd/mtf_string_string_kr.bytes"), // English where there is no Korean yet; the launcher's texts go along
              Number(2) + Number(2) + Text("str_key") + Text("kr") + Text("Bye") + Text("Bye") + Text("Hello") + Text("안녕"));
    // No source has a column for this language, so its table is filled with the English text.
    EXPECT_EQ(Made("builtin/Data_Table/mtf_string_string_launcher_de.bytes"),
              Number(2) + Number(1) + Text("str_key") + Text("de") + Text("Hello") + Text("Hello"));
}

TEST_F(Content, EveryMistakeIsToldWithItsPlace) {
    // Row 3 is not reported although B has no 0: a reference of 0 leads nowhere on purpose.
    Write("tables/A.txt", "Other -> B.ID\nID | Other\n1 | 7\n2 | 8\n3 | 0\n");
    Write("tables/B.txt", "ID\n7\n");
    Write("tables/C.txt", "ID | Name\n1\n");
    // This differs from the launcher's Hello only in case and lies in another folder, yet it
    // counts as the same key. HELLO in the layout below is found for the same reason.
    Write("strings/MTF_String_String/b.txt", "STR_KEY | KR | EN\nhello | | Again\n");
    Write("UI/Screen.xml",
          "<Object name='Screen'>\n  <Text key=\"HELLO\"/>\n  <Text key=\"$key\"/><Text key=\"Helo\"/>\n"
          "  <Row title=\"Info/Title\"/><Use template=\"Box\" title=\"Hallo\"/>\n</Object>");
    // One run tells all five mistakes, so the compilation goes on after the first. The key "$key"
    // and the title "Info/Title" are not looked up as texts.
    EXPECT_EQ(
        Compile(),
        "tables/C.txt:2: expected 2 cells, found 1\n"
        "strings/MTF_String_String_Launcher/a.txt:2: expected each key once, found Hello here and at strings/MTF_String_String/b.txt:2\n"
        "tables/A.txt:4: expected Other to lead to B.ID, where there is no 8\n"
        "UI/Screen.xml:3: expected the key of a text, found Helo\n"
        "UI/Screen.xml:4: expected the key of a text, found Hallo\n");
}

TEST_F(Content, TheFilesOfAFolderAddRowsWithSomeOfTheColumns) {
    Write("tables/Box.txt", "Size = 5\nID | Name | Size\n");
    Write("tables/Box/shop.txt", "Name | ID\nTin | 2\n");
    EXPECT_EQ(Compile(), "");
    // The added row names its columns in another order and leaves out Size. It is packed in the
    // order of Box.txt, with the 5 that is given there for Size.
    EXPECT_EQ(Made("cdn/gd/box.bytes"),
              Number(3) + Number(1) + Text("id") + Text("name") + Text("size") + Text("2") + Text("Tin") + Text("5"));
    EXPECT_FALSE(IsMade("cdn/gd/shop.bytes"));
}

TEST_F(Content, WhatAMergeOrATypoBreaksIsReportedWithItsPlace) {
    struct Case {
        const char *file, *text, *error;
    };

    // Each error begins after the file's name, which the loop puts in front. In the first case the
    // row "1 | 2" passes, because the key is ID and Step together, and only "1 | 1" repeats a row
    // of Box.txt. In the case of the arguments, text A passes although its languages differ in the
    // order and format of {0} and {1}.
    Case cases[] = {
        {"tables/Box/a.txt", "ID | Step\n1 | 2\n1 | 1", ":3: expected each key once, found 1, 1 here and at tables/Box.txt:4"},
        {"tables/Box/a.txt", "ID | Step | Nmae", ":1: expected a column of Box, found Nmae"},
        {"tables/Box/a.txt", "ID | Name", ":1: expected a column Step"},
        {"tables/Box/a.txt", "ID | Step | Name\n2 | 1 | Helo", ":2: expected Name to lead to strings, where there is no Helo"},
        {"tables/Bxo/a.txt", "ID", ":1: expected tables/Bxo.txt, which declares the columns"},
        {"tables/Plain.txt", "ID\n1\n1", ":3: expected each key once, found 1 here and at tables/Plain.txt:2"},
        {"strings/MTF_String_String/a.txt", "STR_KEY | KR | EN\nA | {1}, {0:N0} | {0} {1}\nB | {1} | {0}",
         ":3: expected the arguments of EN in KR: {0}, found {1}"},
        {"strings/MTF_String_String/a.txt", "STR_KEY | KR | EN\nCommon_Go | Go | Go",
         ":2: expected shared keys in common.txt, found Common_Go"},
        {"UI/A.xml", "<Button sound=\"SE_Tap\"/>\n<Button sound=\"SE_Tpa\"/>", ":2: expected an ID of SoundData, found SE_Tpa"},
        {"tables/ResourceData.txt",
         "ID | str_Resource_Path | str_Resource_Name | str_Resource_Extension | str_Sprite_Name | From\n1 | sounds | pnig | ogg | 0 | 1",
         ":2: expected a sound of sounds/, found sounds/pnig"},
    };
    Write("tables/Box.txt", "key: ID Step\nName -> strings\nID | Step | Name\n1 | 1 | Hello\n");
    // With "key: none" the second SE_Tap is no mistake. Otherwise it would turn up in the errors
    // of every case.
    Write("tables/SoundData.txt", "key: none\nID\nSE_Tap\nSE_Tap\n");
    for (const auto& [file, text, error] : cases) {
        Write(file, text);
        EXPECT_EQ(Compile(), std::string(file) + error + "\n");
        // The next case must not meet this one's mistake again.
        fs::remove(folder / "in" / file);
    }
}

TEST_F(Content, UntranslatedTextsAreListedByKey) {
    // Bye lacks its Korean and is listed, but its missing {0} is not an error. Blank has no
    // English either, so there is nothing to translate and the count stays 1.
    Write("strings/MTF_String_String/b.txt", "STR_KEY | KR | EN\nBye | | Bye {0}\nBlank | | \n");
    EXPECT_EQ(Compile(), "");
    EXPECT_TRUE(said.ends_with("untranslated texts: 1\n  Bye (KR)\n")) << said;
    EXPECT_EQ(Made("unfinished.txt"), "untranslated texts: 1\n  Bye (KR)\n");
}

constexpr const char* Resource = "ID | str_Resource_Path | str_Resource_Name | str_Resource_Extension | str_Sprite_Name | From\n";

TEST_F(Content, ResourcesGoWhereTheirTableSays) {
    // Both drawings below use the sun of this file by its id, though neither contains it. Its
    // color comes from the class that style.xml defines.
    Write("art/parts/sky.svg", "<svg><circle id='sun' r='4' class='gold'/></svg>");
    Write("style.xml", "<Styles><Color name='gold' value='#ffcc00'/></Styles>");
    Write("art/ui/panel.svg",
          "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8' border=\"1 2 3 4\" density=\"2\"><use href='#sun'/></svg>");
    Write("art/cards/a/normal/Sun.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'><use href='#sun'/></svg>");
    Write("sounds/a.txt", "Sound | Wave | Attack | Fade | Beat | Volume | Notes\nsounds/ping | bell | 0 | 0.1 | 0.1 | 50 | A5 C6+E6\n");
    Write("tables/ResourceData.txt",
          std::string(Resource) +
              "1 | cards/a/normal | Sun | png | 0 | 2\n2 | sounds | ping | ogg | 0 | 1\n3 | movies | later | png | 0 | 4\n");
    EXPECT_EQ(Compile(), "");
    // The density of 2 turns the 8 by 8 drawing into 16 by 16 pixels and doubles the border 1 2 3
    // 4 as well. The sheet gives the border's fourth number first: 8 4 2 6.
    EXPECT_EQ(Made("builtin/ui/panel.sheet"), ". 0 0 16 16 8 4 2 6 2\n");
    EXPECT_TRUE(Made("builtin/ui/panel.png").starts_with("\x89PNG"));
    EXPECT_TRUE(Made("builtin/sounds/ping.ogg").starts_with("OggS"));
    // The table's row 1 sends this picture into a package to be downloaded, so it must not lie
    // among the built-in files too. The package's name is in lower case although the drawing is
    // Sun.svg.
    EXPECT_FALSE(IsMade("builtin/cards/a/normal/Sun.png"));
    auto package = engine::Package::Open(folder / "out/cdn/resources/android/cards/a/normal/sun.ab");
    EXPECT_TRUE(package->Read(engine::AssetKind::Sprite, "cards/a/normal/sun/sun"));
    std::string list = Made("cdn/resources/android/resources_list.json");
    EXPECT_NE(list.find(R"("Filename":"movies/later.png")"), list.npos) << list;
    EXPECT_NE(list.find(R"("IsAssetBundle":true,"Tags":["download/on_start","resources/id/1"])"), list.npos) << list;
    // Row 3 names a picture for which there is no drawing. It is made as a placeholder and
    // reported, but is not an error.
    EXPECT_NE(said.find("placeholders for pictures and films: 1\n  movies/later\n"), said.npos) << said;
    Compile();
    // Nothing has changed since the first run, so the second has nothing to make again.
    EXPECT_TRUE(said.starts_with("0 of ")) << said;
}

TEST_F(Content, ADrawingOrARecipeThatCannotBeReadIsToldToo) {
    Write("art/a.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'>\n  <rect\n</svg>");
    Write("sounds/a.txt", "Sound | Wave | Attack | Fade | Beat | Volume | Notes\nx | bell | 0 | 0.1 | 0.1 | 50 | A5 H5\n");
    std::string errors = Compile();
    EXPECT_NE(errors.find("art/a.svg:3: "), errors.npos) << errors;
    EXPECT_NE(errors.find("sounds/a.txt:2: expected a note such as C#4, C4*2, C4+E4 or -, found H5\n"), errors.npos) << errors;
}

// A kit in which a figure is a square of its colour, and a scene is a row of such squares.
struct Kit : Content {
    Kit() {
        // The placeholders in braces are filled from the settings of the words that describe a
        // figure, so "shape=disc x=16" draws the part #disc at 16.
        Write("art/parts/picture.svg",
              "<svg><use id='picture' href='#figures'/>"
              "<g id='figure'><use href='#{shape}' x='{x}' fill='{color}'/></g></svg>");
        WriteShapes("16");
        // A word stands for settings, for other words, or for a name built from a setting:
        // {shape}-dress becomes square-dress for ann. The word loop contains itself, which is a
        // mistake only in a recipe that uses it.
        Write("art/words/words.txt",
              "Word | Means\nscene | width=32 height=16\nthumbnail | width=16\nboth | ann bob\n"
              "ann | shape=square color=red x=0\nbob | shape=disc color=blue x=16\n"
              "party | {shape}-dress\nsquare-dress | color=lime\ndisc-dress | color=red\n"
              "talking | color=lime\nsilent | color=red\nblinking | color=black\nloop | loop\n");
    }

    void WriteShapes(const std::string& radius) {
        // Only the disc depends on the argument, so a test can change one part and leave the
        // square of the same file as it was.
        Write("art/parts/shapes.svg", "<svg><rect id='square' width='16' height='16'/><circle id='disc' r='" + radius + "'/></svg>");
    }

    // Returns the color at this place of the middle row, named after its brightest channel.
    static std::string ColorAt(const Bitmap& bitmap, int x) {
        // A pixel is four bytes in the order blue, green, red, alpha. In a picture of 48 by 16, x
        // = 14 lies at (8 * 48 + 14) * 4 = 1592.
        const unsigned char* pixel = &bitmap.pixels[size_t(bitmap.height / 2 * bitmap.width + x) * 4];
        if (pixel[3] == 0) return "clear";
        if (pixel[0] > 200) return "blue";
        if (pixel[1] > 200) return "lime";
        return pixel[2] > 200 ? "red" : "black";
    }
};

TEST_F(Kit, EachFigureHasItsOwnSettingsAndLaterWordsWin) {
    // With this radius a disc at 16 would cover about 8 to 24 of the middle row. Were bob still a
    // disc, 14 would be blue and 30 clear; as a square he covers 16 to 32.
    WriteShapes("12");
    ContentBuilder builder(folder / "in", folder / "out");
    Bitmap bitmap = RenderSvg(Pictures(builder).Compose({.scene = "width=48", .figures = {"ann", "bob shape=square"}}), "");
    EXPECT_EQ(bitmap.width, 48);
    EXPECT_EQ(ColorAt(bitmap, 14), "red");
    EXPECT_EQ(ColorAt(bitmap, 30), "blue");
    EXPECT_EQ(ColorAt(bitmap, 40), "clear");
}

TEST_F(Kit, AWordCanNameAnotherByASetting) {
    ContentBuilder builder(folder / "in", folder / "out");
    Bitmap bitmap = RenderSvg(Pictures(builder).Compose({.scene = "", .figures = {"ann party", "bob x=24 party"}}), "");
    // The same word party leads ann to square-dress and bob to disc-dress. It comes last, so the
    // color of the dress replaces the figure's own.
    EXPECT_EQ(ColorAt(bitmap, 4), "lime");
    EXPECT_EQ(ColorAt(bitmap, 28), "red");
}

TEST_F(Kit, ARecipeLineMakesPicturesThumbnailsAndTheirResourceRows) {
    // The $ stands for each word of "both" in turn and the # for its number, so ann gets the IDs
    // 110 and 210, bob 120 and 220.
    Write("art/recipes/cards.txt",
          "Picture | For | ID | Thumbnail | From | Scene | Figures\ncards/$/normal/day | both | 1#0 | 2#0 | 4 | | $\n");
    Write("tables/Card.txt", "Image -> ResourceData.ID\nImage\n110\n120\n210\n220\n");
    // Card.txt refers to all four IDs, so silence here shows that the recipe has added their rows
    // to ResourceData.
    EXPECT_EQ(Compile(), "");
    std::string picture = Made("cdn/resources/android/cards/bob/normal/day.png");
    std::string thumbnail = Made("cdn/resources/android/cards/bob/thumbnail/day_s.png");
    // A PNG has 8 bytes of signature and 8 of chunk header before the width, whose four bytes
    // start with the highest. The lowest is therefore byte 19.
    constexpr size_t LowByteOfWidth = 19;
    EXPECT_EQ(picture.at(LowByteOfWidth), 32);
    EXPECT_EQ(thumbnail.at(LowByteOfWidth), 16);
    EXPECT_NE(picture, Made("cdn/resources/android/cards/ann/normal/day.png"));
}

TEST_F(Kit, ALayoutCanNameAPictureByItsRecipe) {
    Write("art/recipes/a.txt", "Picture | Scene | Figures\npair | thumbnail | ann + bob x=8\n");
    // The path spells out a recipe: after kit come the scene and then one part for each figure,
    // with + between a figure's words. It must give the same picture as the row above.
    Write("a.xml", "<Use picture=\"kit/thumbnail/ann/bob+x=8\"/>");
    EXPECT_EQ(Compile(), "");
    EXPECT_TRUE(IsMade("builtin/pair.png"));
    EXPECT_EQ(Made("builtin/kit/thumbnail/ann/bob+x=8.png"), Made("builtin/pair.png"));
    Write("a.xml", "<Object>\n<Use picture=\"kit/thumbnail/anne\"/></Object>");
    EXPECT_EQ(Compile(), "a.xml:2: expected a word of art/words, found anne\n");
}

TEST_F(Kit, PeopleComeWithTheirFacesAndALivingSceneWithItsFigures) {
    Write("art/words/crops.txt", "Word | Means\nportrait |\nliving |\nalone |\n");
    Write("art/recipes/a.txt", "Picture | Scene | Figures\nbob | portrait | bob x=8 shape=square\npair | living | ann + ann x=16\n");
    EXPECT_EQ(Compile(), "");
    // The square covers 8 to 24 and gets a margin of 3 on both sides, so each face is 22 wide and
    // belongs at x = 5. The second starts at 24, which leaves a gap of 2 in the sheet.
    EXPECT_EQ(Made("builtin/bob_face.sheet"), "blink 0 0 22 16 5 0\ntalk 24 0 22 16 5 0\n");
    // Here the picture's edges cut off one margin of each figure: the first reaches from 0 to 19,
    // the second from 13 to 32. Both are 19 wide, and the second starts at 19 + 2 = 21.
    EXPECT_EQ(Made("builtin/pair_figures.sheet"), "1 0 0 19 16 0 0\n2 21 0 19 16 13 0\n");
    EXPECT_TRUE(IsMade("builtin/pair_figures/2_face.png"));
    // In a living scene the faces belong to the single figures, not to the picture as a whole.
    EXPECT_FALSE(IsMade("builtin/pair_face.png"));
}

TEST_F(Kit, OnlyTheUsersOfAChangedPartOrColorAreRenderedAgain) {
    Write("art/recipes/a.txt", "Picture | For | Scene | Figures\n$ | both | | $\n");
    Write("art/sun.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'><use href='#square' class='gold'/></svg>");
    Write("style.xml", "<Styles><Color name='gold' value='#ffcc00'/></Styles>");
    // Overwrites the finished pictures with "old", compiles, and returns the names of those that
    // no longer read "old". The first Compile must have run before, or everything would be
    // rendered.
    auto renderedAgain = [&] {
        std::vector<std::string> names = {"ann", "bob", "sun"};
        for (const std::string& name : names) std::ofstream(folder / "out/builtin" / (name + ".png")) << "old";
        Compile();
        std::string rendered;
        for (const std::string& name : names) rendered += Made("builtin/" + name + ".png") == "old" ? "" : name;
        return rendered;
    };
    Compile();
    EXPECT_EQ(renderedAgain(), "");
    // The square that ann and the sun use is in the same file, so this also shows that changes are
    // followed by part and not by file.
    WriteShapes("4");
    EXPECT_EQ(renderedAgain(), "bob");
    // Only the sun has the class gold. The figures get their colors from words.
    Write("style.xml", "<Styles><Color name='gold' value='#eebb00'/></Styles>");
    EXPECT_EQ(renderedAgain(), "sun");
}

TEST_F(Kit, ADrawingsOwnElementsHideThePartsOfTheSameId) {
    ContentBuilder builder(folder / "in", folder / "out");
    std::string svg = ArtKit(builder).Expand(
        "<svg xmlns='http://www.w3.org/2000/svg' width='48' height='16'>"
        "<use href='#square' fill='blue'/><use href='#figure' with='ann x=32'/>"
        "<defs><rect id='square' width='8' height='16'/></defs></svg>",
        "");
    Bitmap bitmap = RenderSvg(svg, "");
    // The drawing's own square ends at 8, the kit's would reach to 16. So 4 is blue and 12 is
    // clear only if the drawing's own is used.
    EXPECT_EQ(ColorAt(bitmap, 4), "blue");
    EXPECT_EQ(ColorAt(bitmap, 12), "clear");
    // The figure starts at 32. With the drawing's narrow square it would end at 40 and leave 44
    // clear.
    EXPECT_EQ(ColorAt(bitmap, 44), "red") << "a part still uses the kit's square";
}

TEST_F(Kit, AFaultyRecipeIsReportedWithItsLine) {
    std::pair<const char*, const char*> cases[] = {
        {"a | | anne", "expected a word of art/words, found anne"},
        {"a | | ann shape=star", "expected a part of art/parts, found #star"},
        {"a | | x=0", "expected a word that sets shape"},
        {"a | loop |", "expected words that do not contain themselves, found loop"},
        {"a | | ann shape=figure", "expected parts that do not contain themselves, found #figure"},
        {"fine | | bob", "expected each picture once, found fine again"},
    };
    for (const auto& [line, error] : cases) {
        // The faulty line is the third, after the heading and a good recipe, which the last case
        // repeats by name. Each case replaces the whole file, so no mistake is carried over.
        Write("art/recipes/a.txt", std::string("Picture | Scene | Figures\nfine | | ann\n") + line);
        EXPECT_EQ(Compile(), std::string("art/recipes/a.txt:3: ") + error + "\n");
    }
}

TEST_F(Kit, AFilmsLinesBecomeCaptionsTimedByTheirShots) {
    Write("films/a.txt",
          "Film | Seconds | Camera | Scene | Figures | KR | EN\n"
          "Movie/hi | 0.5 | in | | ann | |\nMovie/hi | 2.25 | left | | bob | 안녕 | Hello\n");
    EXPECT_EQ(Compile(), "");
    // An MP4 file has a box of the type ftyp near its start.
    EXPECT_NE(Made("builtin/Movie/hi.mp4").find("ftyp"), std::string::npos);
    // The two rows share a name and make one film. The first shot has no line, so the only caption
    // has the sequence 2 and runs from 0.5 to 0.5 + 2.25 = 2.75 seconds.
    EXPECT_EQ(Made("cdn/gd/mtf_string_reward_video_kr.bytes"),
              Pack({.columns = {"FILE_NAME", "STR_KEY", "SEQUENCE", "START_TIME/END_TIME", "KR"},
                    .rows = {{.cells = {"hi", "", "2", "00:00:00,500/00:00:02,750", "안녕"}}}}));
}

TEST_F(Kit, AShotLastsUntilItsLineHasBeenSaidInTheSpeakersVoice) {
    auto filmAtPitch = [&](const std::string& pitch) {
        Write("story/cast.txt", "Who | Member | Pitch | Range | Formants | Legato | EN\nann | 0 | " + pitch + " | 4 | 100 | 80 | Ann\n");
        EXPECT_EQ(Compile(), "");
        return Made("builtin/hi.mp4");
    };
    Write("films/a.txt",
          "Film | Seconds | Camera | Scene | Figures | EN\nhi | 0.1 | still | | bob + ann talking | Good morning, all of you!\n");
    std::string low = filmAtPitch("100");
    // Nothing but the pitch has changed between the two films. Comparing inside EXPECT_TRUE keeps
    // a failure from printing the bytes of both.
    EXPECT_TRUE(filmAtPitch("400") != low) << "the voice is in the film";
    // A caption's time is written as start/end, so this text would mean an end within the first
    // second. The shot asks for only 0.1 seconds and has to be lengthened to hold the line.
    EXPECT_EQ(Made("cdn/gd/mtf_string_reward_video_en.bytes").find("/00:00:00,"), std::string::npos)
        << "the caption stays for over a second";
}

TEST_F(Kit, InAShotEveryoneBlinksAndOnlyTheSpeakerTalks) {
    ContentBuilder builder(folder / "in", folder / "out");
    Pictures pictures(builder);
    ShotRenderer shot(pictures, {.recipe = {.figures = {"ann talking", "bob shape=square"}}, .seconds = 3});
    std::set<std::string> speaker, listener;
    // Walks through the shot at 24 frames a second and gathers the colors that each figure shows
    // at some time. The moments of blinking and talking are left open.
    for (double time = 0; time < 3; time += 1.0 / 24) {
        Bitmap frame = shot.Frame(time);
        speaker.insert(ColorAt(frame, 8));
        listener.insert(ColorAt(frame, 24));
    }
    // The kit's words give each state a color: silent is red, talking lime and blinking black. The
    // listener has no lime, and his blue is the color of bob himself.
    EXPECT_EQ(speaker, (std::set<std::string>{"red", "lime", "black"}));
    EXPECT_EQ(listener, (std::set<std::string>{"blue", "black"}));
}

TEST_F(Kit, TheCameraPansAcrossAShot) {
    ContentBuilder builder(folder / "in", folder / "out");
    Pictures pictures(builder);
    TextTable table{.columns = {"Camera"}};
    ShotRenderer shot(
        pictures,
        {.recipe = {.figures = {"ann", "bob shape=square"}}, .camera = ReadCameraMove(table, {.cells = {"right"}}), .seconds = 1});
    // In a still picture ann ends at 16 and bob begins there, so 16 would be blue and 15 red. Both
    // checks expect the opposite, which only a view that moves from left to right can give.
    EXPECT_EQ(ColorAt(shot.Frame(0), 16), "red");
    EXPECT_EQ(ColorAt(shot.Frame(1), 15), "blue");
}

TEST_F(Content, AVoiceLastsAsLongAsItsSlowestLanguageAndIsWrittenOnce) {
    Write("story/cast.txt", "Who | Member | Pitch | Range | Formants | Legato | EN\nann | 1 | 200 | 7 | 100 | 80 | Ann\n");
    Write("sounds/a.txt", "Sound | Who | KR | EN\nhello | ann | 안녕하세요, 매니저님 | Hi\n");
    Write("sounds/b.txt", "Sound | Who | EN\nhello | ann | Hello\n");
    Write("sounds/c.txt", "Sound | Who | EN\nbye | anne | Bye\n");
    // The same sound in two files is a mistake even though the texts differ. Both files are
    // removed below, because Sounds reads the folder again.
    EXPECT_EQ(Compile(),
              "sounds/b.txt:2: expected each sound once, found hello here and at sounds/a.txt:2\n"
              "sounds/c.txt:2: expected a character of story/cast.txt, found anne\n");
    fs::remove(folder / "in/sounds/b.txt");
    fs::remove(folder / "in/sounds/c.txt");
    ContentBuilder builder(folder / "in", folder / "out");
    // The sound has a Korean and an English text but one length, that of the longer Korean line.
    EXPECT_NEAR(double(Sounds(builder).Play("hello").FrameCount()) / SoundRate, ReadingTime("안녕하세요, 매니저님"), .001);
}

TEST(PackageLocation, FollowsFromThePath) {
    // Joins the package and the asset's path within it by a colon, so that one string checks both.
    auto locate = [](const char* path, const char* name) {
        PackageLocation location = PackageLocation::Of(path, name);
        return location.package + ":" + location.asset;
    };
    EXPECT_EQ(locate("costumes/s01", "top"), "costumes:costumes/top");
    // A card gets a package of its own, and its path is put into lower case. The paths of the
    // other assets here keep their case, and only their package names are lowered.
    EXPECT_EQ(locate("cards/x/normal", "Card_A"), "cards/x/normal/card_a:cards/x/normal/card_a/card_a");
    EXPECT_EQ(locate("UI/Common/Prefabs", "NewHUD"), "ui/common:UI/Common/Prefabs/NewHUD");
    EXPECT_EQ(locate("UI/scenes", "GachaUI"), "ui/scenes:UI/scenes/GachaUI");
    EXPECT_EQ(locate("Fx_Kesh/Fx_Landing", "Fx_A"), "fx/fx_landing:Fx_Kesh/Fx_Landing/Fx_A");
    EXPECT_EQ(locate("items/supplies", "a"), "items/supplies:items/supplies/a");
}

} // namespace
