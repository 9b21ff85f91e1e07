// What layouts put on their objects: texts by key, looks that follow a finger, lists without ends, links.
#include "engine/anim/animator.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "game/data/resources/languages.h"
#include "game/settings/option_parameter.h"
#include "game/ui/feedback/dissolve_ui.h"
#include "game/ui/feedback/fade_fx_animation_control.h"
#include "game/ui/feedback/fade_in.h"
#include "game/ui/widgets/button_tables.h"
#include "game/ui/widgets/change_to_font_by_country.h"
#include "game/ui/widgets/href_manager.h"
#include "game/ui/widgets/infinity_scroll.h"
#include "game/ui/widgets/observable_long_pointer_down_trigger.h"
#include "game/ui/widgets/simple_vertical_scroll_center_sorted.h"
#include "game/ui/widgets/text_from_code.h"
#include "game/ui/widgets/video_seek_bar.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// This screen's buttons get their pictures from its layout.
class PicturedMenu : public Component {
    COMPONENT(PicturedMenu)
  public:
    ButtonSpriteTables Pictures;
    ButtonStringIndexTables Names;
};

// The lists inside the two tables are described under their dotted names, which is what lets a
// layout fill them with elements such as Pictures.list.
DESCRIBE(PicturedMenu, Component, FIELD(Pictures.list), FIELD(Names.list));

// These cases need a stage with the game's content but not the whole game screen. Each object is
// made from a few lines of layout.
struct Layouts : testing::Test {
    Stage stage{{.content = "content"}};

    Ref<Object> Make(std::string_view xml) { return Template::Read(xml, "test")->Copy(); }

    // Counts whole frames, unlike the Play of the game screen, which the other cases call with
    // seconds.
    void Play(int frames) {
        while (frames-- > 0) stage.Step();
    }
};

TEST_F(Layouts, TextsComeFromTheirKeys) {
    // No text has this key, so the key itself is shown, without the spaces around it because trim
    // is set.
    Ref<Text> text = Make(R"(<Text name="Text"><TextFromCode Code=" none such " trim="true"/></Text>)")->Get<Text>();
    EXPECT_EQ(text->GetText(), "none such");
    TextFromCode::SetThousondCommaText(text, 12345, "x", "!");
    EXPECT_EQ(text->GetText(), "x12,345!");
    // A missing text must simply be passed over. There is nothing to compare: the call just has to
    // return.
    TextFromCode::SetText({}, "nowhere");
}

TEST_F(Layouts, SomeLanguagesHavePlainerTexts) {
    for (auto [language, size] : {std::pair{English, 40.f}, {2, 34.f}}) {
        // The language has to be set before the object is made. For language 2 the rich text gives
        // way to a plain one, its size drops from 40 to 34, and the words and the component itself
        // stay.
        COptionParameter::SetCurrentLanguage(language);
        Ref<Object> title = Make(R"(<RichText name="Text" text="Hello" fontSize="40"><ChangeToFontByCountry/></RichText>)");
        Play(3);
        EXPECT_EQ(title->Get<Text>()->GetText(), "Hello");
        EXPECT_FLOAT_EQ(title->Get<Text>()->fontSize, size);
        EXPECT_EQ(bool(title->Get<RichText>()), language == English);
        EXPECT_TRUE(title->Get<ChangeToFontByCountry>());
    }
}

TEST_F(Layouts, LinksAreToldByTheirDescription) {
    Ref<Object> terms = Make(R"(<RichText name="Terms"><HrefManager>
        <hyperLinkDetails hyperlinkName="a" hyperlinkDescription="first"/><hyperLinkDetails hyperlinkName="b" hyperlinkDescription="second"/>
        </HrefManager></RichText>)");
    std::string told;
    terms->Get<HrefManager>()->LinkClickCallback.Bind(terms->Get<HrefManager>().Get(), [&told](std::string link) { told += link; });
    terms->Get<RichText>()->linkTapped("b");
    // No entry has the name "c", so the callback must stay silent. The name "b" is told as its
    // description, "second".
    terms->Get<RichText>()->linkTapped("c");
    EXPECT_EQ(told, "second");
}

TEST_F(Layouts, AListOfPairsIsATable) {
    // Each repeated element adds one pair to its list, and GetTable then offers the pairs by key.
    PicturedMenu& menu = *Make(R"(<Object name="Menu"><PicturedMenu><Pictures.list Key="MAIN_LOBBY" Value="icons/back"/>
        <Names.list Key="MAIN_LOBBY" Value="Common_OK"/></PicturedMenu></Object>)")
                              ->Get<PicturedMenu>();
    EXPECT_TRUE(menu.Pictures.GetTable().at(CHECK_TYPES::MAIN_LOBBY));
    EXPECT_EQ(menu.Names.GetTable().at(CHECK_TYPES::MAIN_LOBBY), "Common_OK");
}

TEST_F(Layouts, AHeldFingerCountsUntilItGoes) {
    Ref<Object> plus = Make(R"(<Button name="Plus" size="200 200"><ObservableLongPointerDownTrigger/></Button>)");
    Ref<ObservableLongPointerDownTrigger> hold = plus->Get<ObservableLongPointerDownTrigger>();
    int downs = 0, counts = 0, ups = 0;
    hold->onLongPointerDown.Bind(hold.Get(), [&downs] { ++downs; });
    hold->onLongPointerDownUpdate.Bind(hold.Get(), [&counts] { ++counts; });
    hold->onLongPointerUp.Bind(hold.Get(), [&ups] { ++ups; });
    Play(1);
    // Holds a finger on the button for the given number of frames, lifts it and runs one more
    // frame so that the end can be reported.
    auto press = [&](int frames) {
        Input::Down(0, {0, 0});
        Play(frames);
        Input::Up(0, {0, 0});
        Play(1);
    };
    press(10);
    // Ten frames are too short for a long press, so neither a start nor a count comes. The end is
    // reported all the same.
    EXPECT_EQ(downs + counts, 0);
    EXPECT_EQ(ups, 1);
    press(61);
    EXPECT_EQ(downs, 1);
    // Of the 61 frames held, about 39 are counted, so counting begins some 22 frames after the
    // touch. The tolerance allows for a frame or two at either end.
    EXPECT_NEAR(counts, 39, 2);
    EXPECT_EQ(ups, 2);
    plus->SetActive(false);
    // No finger is down at this point. Switching the button off reports an end anyway, which makes
    // three.
    EXPECT_EQ(ups, 3) << "whoever counts must hear of an end";
}

TEST_F(Layouts, AFingerThatScrollsTheListDoesNotCount) {
    Ref<Object> list = Make(R"(<ScrollView name="List" size="300 400"><Object name="Content" anchor="top" height="1000">
        <Button name="Plus" size="200 900"><Image/><ObservableLongPointerDownTrigger/></Button></Object></ScrollView>)");
    Ref<ObservableLongPointerDownTrigger> hold = list->FindDeep("Plus")->Get<ObservableLongPointerDownTrigger>();
    int counts = 0, ups = 0;
    hold->onLongPointerDownUpdate.Bind(hold.Get(), [&counts] { ++counts; });
    hold->onLongPointerUp.Bind(hold.Get(), [&ups] { ++ups; });
    Play(1);
    Input::Down(0, {0, 0});
    Play(5);
    // The move comes after 5 frames, before the hold has begun to count. The finger then stays
    // down for 60 more, long enough for a long press, so the zero count shows that scrolling ended
    // the hold.
    Input::Move(0, {0, 100});
    Play(60);
    EXPECT_GT(list->Get<ScrollView>()->GetOffset().y, 0);
    EXPECT_EQ(ups, 1);
    EXPECT_EQ(counts, 0);
    list->SetActive(false); // A trigger that is switched off reports an end, and the counters live only this long.
}

TEST_F(Layouts, LooksFollowAFingerOnAButton) {
    Ref<Object> button = Make(R"(<Button name="Button" size="200 200">
        <ButtonStateEvent mObjPress="Press" mObjDisable="Dim" mText="Text" mNormalTextColor="#000000" mPressTextColor="#FF0000"/>
        <Object name="Press"/><Object name="Dim"/><Text name="Text"/><Object name="Glow"><ActiveObjectByButtonPress/></Object>
        <Image name="Icon" color="#00FF00" touchable="false"><ChangeColorBySelectableState pressedColor="#0000FF" disabledColor="#808080"/></Image>
        </Button>)");
    // Describes the whole look in one string: the names of the objects that are active, then the
    // colour of the text and the colour of the icon.
    auto look = [&button] {
        std::string shown;
        for (const char* name : {"Press", "Dim", "Glow"})
            if (button->Find(name)->IsActive()) shown += name;
        return shown + Print(button->Find("Text")->Get<Text>()->GetColor()) + Print(button->Find("Icon")->Get<Image>()->GetColor());
    };
    Play(2);
    EXPECT_EQ(look(), "#000000FF#00FF00FF");
    Input::Down(0, {0, 0});
    Play(1);
    EXPECT_EQ(look(), "PressGlow#FF0000FF#0000FFFF");
    Input::Move(0, {900, 0});
    Play(1);
    EXPECT_EQ(look(), "#000000FF#00FF00FF") << "a finger that leaves the button releases its look";
    Input::Up(0, {900, 0});
    button->Get<Button>()->SetInteractable(false);
    Play(1);
    // The text keeps its normal colour, since the layout names none for the disabled state. The
    // icon takes its own disabled colour.
    EXPECT_EQ(look(), "Dim#000000FF#808080FF");
}

TEST_F(Layouts, AToggleWithTintsMayKeepItsOwnLook) {
    for (bool tints : {true, false}) {
        Ref<Object> toggle = Make(std::string(R"(<Toggle name="Toggle" tints=")") + (tints ? "true" : "false") +
                                  R"("><ButtonStateEvent IsUsed="false" mObjPress="Press"/><Object name="Press"/></Toggle>)");
        Play(1);
        // The object starts out active, and the press look would hide it as long as no finger is
        // down. If it still shows, the look was not applied.
        EXPECT_EQ(toggle->Find("Press")->IsActive(), tints) << "only a toggle without tints gets the press look";
    }
}

TEST_F(Layouts, TheImagesOfAToggleTakeItsTints) {
    Ref<Object> toggle = Make(R"(<Toggle name="Toggle" size="200 200" tints="true" pressedColor="#0000FF" disabledColor="#808080">
        <SwapImageByToggleState on="On" off="Off"/><Image name="On"/><Image name="Off"/></Toggle>)");
    // Runs a frame so that the tint can take effect, then prints both pictures' colours. They have
    // to agree, whichever of the two stands for the toggle's present state.
    auto tints = [&] {
        Play(1);
        return Print(toggle->Find("On")->Get<Image>()->GetColor()) + Print(toggle->Find("Off")->Get<Image>()->GetColor());
    };
    Play(1);
    Input::Down(0, {0, 0});
    EXPECT_EQ(tints(), "#0000FFFF#0000FFFF");
    Input::Up(0, {0, 0});
    EXPECT_EQ(tints(), "#FFFFFFFF#FFFFFFFF");
    toggle->Get<Toggle>()->SetInteractable(false);
    EXPECT_EQ(tints(), "#808080FF#808080FF");
}

TEST_F(Layouts, SomeListsHaveNoEnds) {
    std::string rows;
    for (int i = 0; i < 10; ++i) rows += "<Object name=\"" + std::to_string(i) + "\" height=\"100\"/>";
    Ref<Object> list =
        Make(R"(<InfinityScroll name="List" size="300 400"><Object name="Content" layout="column" anchor="top" height="1000">)" + rows +
             "</Object></InfinityScroll>");
    Ref<InfinityScroll> scroll = list->Get<InfinityScroll>();
    // Returns the name of the row at the frame's upper edge.
    auto top = [&]() -> std::string {
        // The frame is 400 high around 0, so its upper edge is at 200 and the middle of the first
        // row, 100 high, is at 150. Half a row of tolerance picks a single row.
        for (Ref<Object> row : list->Find("Content")->Children())
            if (std::abs(row->GetWorldPosition().y - 150) < 50) return row->GetName();
        return "none";
    };
    EXPECT_EQ(top(), "0");
    // Each step is one row. 23 steps over ten rows end at row 3, and 25 steps back lead to 3 - 25
    // = -22, which is row 8 after going round.
    for (int i = 0; i < 23; ++i) scroll->SetOffset(scroll->GetOffset() + Vec2(0, 100));
    EXPECT_EQ(top(), "3");
    for (int i = 0; i < 25; ++i) scroll->SetOffset(scroll->GetOffset() - Vec2(0, 100));
    EXPECT_EQ(top(), "8");
}

TEST_F(Layouts, AListGivesWayBelowAsItIsScrolled) {
    Ref<Object> list = Make(R"(<ScrollView name="List" size="300 400"><ChangeScrollViewHeightByScroll/>
        <Object name="Content" anchor="top" height="1000"/></ScrollView>)");
    Play(2);
    Ref<ScrollView> scroll = list->Get<ScrollView>();
    // Works out the edge from the middle of the rectangle and half its height, so it holds
    // wherever the object's pivot lies.
    auto upperEdge = [&list] { return list->GetWorldPosition().y + list->GetRect().Center().y + list->GetSize().y / 2; };
    scroll->SetNormalizedOffset({0, 1});
    // Shrinking takes some frames, down to about 210, and the upper edge has to stay at 200.
    // Scrolling back restores the full 400 without a frame.
    Play(30);
    EXPECT_NEAR(list->GetSize().y, 210, 1);
    EXPECT_NEAR(upperEdge(), 200, 0.1f);
    scroll->SetNormalizedOffset({});
    EXPECT_NEAR(list->GetSize().y, 400, 0.1f);
}

TEST_F(Layouts, AListRestsWithARowInItsMiddle) {
    Ref<Object> object = Make(R"(<ScrollView name="List" size="300 400"><SimpleVerticalScrollCenterSorted/>
        <Object name="Content" layout="column" anchor="top"><SizeFitter y="true"/></Object><Object name="CopyItem" height="100"/></ScrollView>)");
    Ref<SimpleVerticalScrollCenterSorted> list = object->Get<SimpleVerticalScrollCenterSorted>();
    for (int i = 0; i < 5; ++i) list->AddItem(list->CreateAndGetNewItem());
    int others = 0;
    list->otherItemAction.Bind(list.Get(), [&others] { ++others; });
    for (int row : {0, 4, 3}) {
        list->SetCenterPositionIndex(row);
        EXPECT_EQ(list->CenterPositionIndex(), row);
        EXPECT_NEAR(list->GetItemList()[row]->GetWorldPosition().y, 0, 1);
    }
    // Centring one of five rows calls the action for the other four, so the total is a multiple of
    // 4 however many times it happened.
    EXPECT_EQ(others % 4, 0);
    Ref<ScrollView> scroll = object->Get<ScrollView>();
    // Row 3 is in the middle. Going back by 130, with rows 100 high, leaves the middle at about
    // 1.7, so row 2 is the nearest and has to settle there.
    scroll->SetOffset(scroll->GetOffset() - Vec2(0, 130));
    // The offset was set without a finger, so the end of the drag is reported by hand. This is
    // what starts the settling.
    scroll->dragEnded(1);
    Play(10);
    EXPECT_NEAR(list->GetItemList()[2]->GetWorldPosition().y, 0, 1);
}

TEST_F(Layouts, PicturesFadeAndDissolve) {
    Ref<Object> picture = Make(R"(<Image name="Picture" size="200 100"><DissolveUI/></Image>)");
    Ref<DissolveUI> dissolve = picture->Get<DissolveUI>();
    // The location is limited to 1, where the picture has dissolved completely and its alpha is 0.
    dissolve->SetLocation(1.5f);
    EXPECT_FLOAT_EQ(dissolve->GetLocation(), 1);
    EXPECT_EQ(picture->Get<Image>()->GetColor().a, 0);
    // Each number packs four values from 0 to 63, with the weights 1, 64, 4096 and 262144. The
    // point (100, -50) is the lower right corner of the 200 by 100 picture, so the lowest value is
    // 63 across and 0 up.
    EXPECT_EQ(dissolve->Packed({100, -50}), Vec2(63 + 63 * 4096 + 31 * 262144, 15 * 64 + 63 * 4096 + 31 * 262144));
    dissolve->SetEnabled(false);
    EXPECT_EQ(picture->Get<Image>()->GetColor().a, 255);

    Ref<Text> text = Make(R"(<Text name="Text"><FadeIn/></Text>)")->Get<Text>();
    // Despite its name, this component makes the text disappear: its alpha is near one half after
    // 5 frames and 0 after 11.
    text->GetObject().Get<FadeIn>()->StartFadeAnim();
    Play(5);
    EXPECT_NEAR(text->GetColor().Alpha(), 0.5f, 0.2f);
    Play(6);
    EXPECT_EQ(text->GetColor().a, 0);
}

TEST_F(Layouts, AnEffectMayHaveItsAnimatorBelow) {
    Ref<Object> page = Make(R"(<Object name="Page"><Object name="Fx" active="false"><Object name="Inner"><Animator>
        <clips name="Fx_Play" length="0.5"/></Animator></Object></Object></Object>)");
    Ref<FadeFXAnimationControl> fx = page->Find("Fx")->Add<FadeFXAnimationControl>();
    // The animator sits on a child of the object that carries the effect, so it is assigned by
    // hand.
    fx->animator = page->Find("Fx/Inner")->Get<Animator>();
    Async<> play = fx->Play();
    play.Begin();
    // The parent starts out switched off. Beginning the effect has to switch it on at once, or the
    // animator below it could not run.
    EXPECT_TRUE(page->Find("Fx/Inner")->IsActive());
    // Twenty frames are enough for the clip of half a second. Afterwards the effect switches its
    // object off again.
    Play(20);
    EXPECT_TRUE(play.Ended());
    EXPECT_FALSE(page->Find("Fx")->IsActive());
}

TEST_F(Layouts, AFilmsBarShowsWhatIsThere) {
    Ref<Object> bar =
        Make(R"(<Slider name="Bar" size="400 20"><VideoSeekBar handleRect="There"/><Object name="There" anchor="fill"/></Slider>)");
    bar->Get<VideoSeekBar>()->SetSecondaryValue(0.25f);
    // The value is set last to show that it does not move the inner bar, which follows the
    // secondary value: a quarter of 400 is 100.
    bar->Get<VideoSeekBar>()->SetValue(0.5f);
    EXPECT_FLOAT_EQ(bar->Find("There")->GetSize().x, 100);
    EXPECT_FLOAT_EQ(bar->Get<VideoSeekBar>()->GetValue(), 0.5f);
}

} // namespace
