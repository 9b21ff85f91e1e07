// Layouts: what their XML says, what it gives, and how mistakes are told.
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include <gtest/gtest.h>
#include <random>

using namespace engine;

namespace {

// Reads layouts from XML and checks the objects that copies of them give, the sizes they get and
// the messages for mistakes. Template::Read gives a layout that is in no scene, or throws a
// LayoutError; Copy then puts objects with filled fields under the screen. Page is the component
// that the main layout fills, with fields for references, lists of records, pairs and colours.
struct Page : Component {
    COMPONENT(Page)
  public:
    struct Entry {
        RECORD(Entry)
        std::string name;
        int count = 0;
        Ref<Image> star;
    };

    Ref<Text> Title;
    Ref<Button> Ok;
    // The page layout has no such object; as the field is optional, it stays empty and that is no
    // mistake.
    Ref<Object> Extra;
    // This takes the children of Box/Stars that have an Image, so the one called "none" is passed
    // over.
    std::vector<Ref<Image>> Stars;
    std::vector<Entry> entries;
    OrderedMap<std::string, int> prices;
    std::vector<Color> colors;
    std::string seen;

  private:
    void OnWake() override { seen = Title->GetText(); } // its fields are filled by then
};

FIELDS(Page::Entry, name, count, star);
// A path given here is used when the XML names none. Title and Stars get theirs this way, while Ok
// gets its path from the XML.
DESCRIBE(Page, Component, FIELD(Title, "Box/Title"), FIELD(Ok), FIELD(Extra, "Extra", Optional), FIELD(Stars, "Box/Stars"), FIELD(entries),
         FIELD(prices), FIELD(colors));

const char* const page = R"(<Object name="Page">
  <Page Ok="Box/Ok" prices="gold=5|gems=7" colors="sun|#123456|sun/20"><entries name="a" count="2" star="Box/Stars/1"/><entries name="b"/></Page>
  <Image name="Box" style="panel" width="900">
    <Text name="Title" style="title" text="Hello"/>
    <Object name="Stars" style="row">
      <Image name="1" size="40 40"/><Image name="2" size="40 40"/><Object name="none"/>
    </Object>
    <Button name="Ok" style="primary" text="Yes" height="100"/>
  </Image>
</Object>)";

struct Layouts : testing::Test {
    // The stage has to stand before the screen: members are made in this order and go in the
    // reverse one, so the screen's object is created while the stage is there.
    Stage stage{{.content = "content"}};
    Ref<Object> screen = Object::Create("screen");

    Layouts() { screen->FillParent(); }

    // Gives the message, or an empty text when the layout is read without a mistake. "t.xml" is
    // just the name that the messages show. Nothing is copied here, so the mistakes must be found
    // in reading.
    std::string ContentError(const std::string& xml) {
        try {
            Template::Read(xml, "t.xml");
        } catch (const LayoutError& error) {
            return error.what();
        }
        return "";
    }
};

TEST_F(Layouts, AListCanRunAcross) {
    Ref<ListView> list = Template::Read(R"(<ListView name="Pages" axis="X"/>)", "t.xml")->Copy(screen)->Get<ListView>();
    EXPECT_TRUE(list->x);
    EXPECT_FALSE(list->y);
}

TEST_F(Layouts, AnObjectTakesAnyNumberOfComponents) {
    std::string groups;
    for (int i = 0; i < 100; ++i) groups += "<Group/>";
    EXPECT_EQ(Template::Read("<Object name='Story'>" + groups + "</Object>", "t.xml")->Copy(screen)->All<Group>().size(), 100u);
}

TEST_F(Layouts, GiveObjectsWithTheirFieldsFilled) {
    Ref<Template> layout = Template::Read(page, "page.xml");
    EXPECT_FALSE(Stage::Find<Page>(true)) << "the layout itself is in no scene";
    // The second copy shows that the first has left the layout as it was.
    for (int copy = 0; copy < 2; ++copy) {
        Ref<Page> made = layout->Copy(screen, "Made")->Get<Page>();
        EXPECT_EQ(made->seen, "Hello");
        EXPECT_TRUE(made->Ok);
        EXPECT_FALSE(made->Extra);
        EXPECT_EQ(made->Stars.size(), 2);
        EXPECT_TRUE(made->Stars[1] == made->Find<Image>("Box/Stars/2"));
        ASSERT_EQ(made->entries.size(), 2u);
        EXPECT_EQ(made->entries[0].count, 2);
        EXPECT_EQ(made->entries[1].name, "b");
        EXPECT_EQ(made->entries[0].star, made->Stars[0]);
        EXPECT_FALSE(made->entries[1].star);
        // The opacity is in percent: 20 of 100 gives 255 * 0.2 = 51.
        EXPECT_EQ(made->colors, (std::vector<Color>{0xFFC83D, 0x123456, {0xFF, 0xC8, 0x3D, 51}}))
            << "colours are read by name, value and opacity";
        EXPECT_EQ(made->prices.Size(), 2);
        EXPECT_EQ(made->prices["gems"], 7);
        EXPECT_EQ(made->Ok->Find<Text>("Text")->GetText(), "Yes");
        EXPECT_EQ(made->Stars[0]->GetObject().GetSize(), (Vec2{40, 40}));
        Vec2 box = made->GetObject().Find("Box")->GetSize();
        // From the top: 56 of padding, 76 for the title, 32 of gap, 40 for the row, 32 of gap, 100
        // for the button and 56 again, which makes 392.
        EXPECT_EQ(box, (Vec2{900, 56 + 76 + 32 + 40 + 32 + 100 + 56})) << "the box is as wide as it says, and as high as its content";
    }
}

TEST_F(Layouts, ExtendAndEditTheirTemplates) {
    // An edit renames the template's child Host to Picture. The toggle names Picture before that
    // edit comes, so its path has to be looked up after the edits.
    const char* xml = R"(<Use name="Mine" template="UI/Kit/EmptyList" text="7">
      <Toggle on="true" onObject="Picture"/>
      <Edit path="Host" name="Picture" size="40 50"><Text name="Inner" text="added"/></Edit>
      <Edit path="Text" color="#123456"/>
      <Use name="Last" template="UI/Kit/MenuButton"><Edit path="IconLock" alpha="0.5"/></Use>
    </Use>)";
    Ref<Object> made = Template::Read(xml, "t.xml")->Copy(screen);
    EXPECT_FALSE(made->Find("Host"));
    EXPECT_TRUE(made->Get<Toggle>()->onObject == made->Find("Picture"));
    EXPECT_EQ(made->Find("Picture")->GetSize(), (Vec2{40, 50}));
    EXPECT_EQ(made->Find("Picture/Inner")->Get<Text>()->GetText(), "added");
    EXPECT_EQ(made->Find("Text")->Get<Text>()->GetText(), "7");
    EXPECT_EQ(made->Find("Text")->Get<Text>()->GetColor(), Color(0x123456));
    EXPECT_EQ(made->Find("Text")->GetSize().y, 176) << "an edit without placement keeps the template's";
    EXPECT_EQ(made->Children().back()->GetName(), "Last");
    EXPECT_FALSE(made->Find("Last/IconLock")->IsActiveSelf()) << "the parameter's default holds, also through an edit";
}

TEST_F(Layouts, TellTheirMistakesWithFileAndLine) {
    std::pair<const char*, const char*> cases[] = {
        {"<Object name='a'>\n<Text", "t.xml:2: "},
        {"<Object name='a'>\n  <Text name='b' style='titel'/></Object>", "t.xml:2: no style \"titel\""},
        {"<Object name='a'>\n<Text name='b' fontSiz='3'/></Object>", "t.xml:2: nothing here has a field \"fontSiz\""},
        {"<Text name='a' fontSize='big'/>", "t.xml:1: fontSize=\"big\" cannot be read"},
        {"<Text name='a' fontSize='nan'/>", "t.xml:1: fontSize=\"nan\" cannot be read"},
        {"<Text name='a' alpha='nan'/>", "t.xml:1: alpha=\"nan\" cannot be read"},
        {"<Text name='a' size='10 inf'/>", "t.xml:1: size=\"10 inf\" cannot be read"},
        {"<Object name='a'><Pagee/></Object>", "t.xml:1: no component or list \"Pagee\""},
        {"<Object name='a'><Slider><Pagee/></Slider></Object>", "t.xml:1: no component or list \"Pagee\" for Slider"},
        {"<Object name='a'>\n\n<Use name='b' template='UI/none'/></Object>", "t.xml:3: no layout \"UI/none\""},
        {"<Object name='a'><Slider fill='Gone'/></Object>", "t.xml:1: Slider.fill: no object at \"Gone\""},
        {"<Object name='a'><Slider fill='@gone'/></Object>", "t.xml:1: Slider.fill: no object at \"@gone\""},
        {"<Object name='a' ref='x'>\n<Text ref='x'/></Object>", "t.xml:2: ref=\"x\" is used twice"},
        {"<Object name='a'><Slider><Text/></Slider></Object>", "t.xml:1: Slider cannot hold a Text"},
        {"<Object name='a'>\n<Edit path='Gone'/></Object>", "t.xml:2: nothing to edit at \"Gone\""},
        {"<Page name='a' prices='gold'/>", "t.xml:1: prices=\"gold\" cannot be read"},
        {"<Object name='a'><Page/><Template name='b'/></Object>", "t.xml:1: only a list has templates"},
    };
    // Only as much of the message as the case gives is compared, so the first case holds whatever
    // is said after the file and line. A layout that is read without a mistake gives an empty text
    // and fails here.
    for (auto& [xml, mistake] : cases) EXPECT_EQ(ContentError(xml).substr(0, std::string(mistake).size()), mistake) << xml;
}

TEST_F(Layouts, GroupsShareTheirRoom) {
    Ref<Object> row = Template::Read(R"(<Object name="row" layout="row" gap="10" padding="5 20" size="400 100">
      <Image name="fixed" size="50 50"/><Image name="a" grow="1"/><Image name="b" grow="2"/><Image name="off" grow="5" active="false"/>
    </Object>)",
                                     "row.xml")
                          ->Copy(screen);
    EXPECT_EQ(row->Find("fixed")->GetSize(), (Vec2{50, 50}));
    // Of 400, the padding takes 20 on each side, the fixed image 50 and the two gaps 20, which
    // leaves 290 for shares of 1 and 2. The inactive image takes neither room nor a gap.
    EXPECT_NEAR(row->Find("a")->GetSize().x, 290 / 3.f, 0.01f);
    row->Find("b")->Get<LayoutElement>()->SetGrow(-2);
    EXPECT_EQ(row->Find("a")->GetSize().x, 290) << "a negative growth counts as none";
    row->Find("b")->Get<LayoutElement>()->SetGrow(2);
    row->Find("off")->SetActive(true);
    // A third gap leaves 280 for shares of 1, 2 and 5, so this one gets 35.
    EXPECT_LT(row->Find("a")->GetSize().x, 40);
}

TEST_F(Layouts, AShortLastRowIsAlignedAsTheGridIs) {
    // Three columns of 100 with gaps of 10 fill the 320 exactly, and the fourth object stands
    // alone in the second row. Its middle is then at -110, 0 or 110 from the middle of the grid.
    for (auto [align, last] : {std::pair("top-left", -110.f), {"center", 0.f}, {"right", 110.f}}) {
        Ref<Object> grid =
            Template::Read("<Object name=\"g\" layout=\"grid\" columns=\"3\" cell=\"100 50\" gap=\"10\" size=\"320 110\" align=\"" +
                               std::string(align) +
                               "\"><Object name=\"1\"/><Object name=\"2\"/><Object name=\"3\"/><Object name=\"4\"/></Object>",
                           "g")
                ->Copy(screen);
        // The object's origin is taken to the world and back into the grid's own space, so the
        // grid's place on the screen does not matter.
        Vec2 place = grid->ToWorld().Inverse() * (grid->Find("4")->ToWorld() * Vec2{});
        EXPECT_NEAR(place.x, last, 0.01) << align;
    }
}

// Anything but a LayoutError fails the test, and so does a crash.
TEST_F(Layouts, DamagedOnesDoNoHarm) {
    std::mt19937 chance(7);
    for (int round = 0; round < 1500; ++round) {
        std::string xml = page;
        // Odd rounds cut the text, perhaps down to nothing; even ones overwrite three characters,
        // mostly with signs that mean something in XML or in field values.
        if (round % 2) xml.resize(chance() % xml.size());
        else
            for (int i = 0; i < 3; ++i) xml[chance() % xml.size()] = "<>\"/='a $|0"[chance() % 11];
        try {
            Template::Read(xml, "t.xml");
        } catch (const LayoutError&) {}
    }
}

} // namespace
