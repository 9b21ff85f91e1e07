// What the player writes and chooses: input fields, drop-downs and links in texts.
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "tests/engine/touch.h"

using namespace engine;

namespace {

// Plays a player who types, taps and chooses, and checks the texts, carets and choices that
// result. Fields builds the controls below one root and binds a field's events to Listener, which
// keeps what it was last told. Keys and Type put input in and then step the stage, so its effect
// can be read as soon as they return. Where a tap must hit a certain letter, its place is reckoned
// from the left edge of the text and the measured width of the words.
struct Listener : Component {
    COMPONENT(Listener)
  public:
    std::string ended, submitted, link, logged;

    void OnEnded(const std::string& text) { ended = text; }

    void OnSubmitted(const std::string& text) { submitted = text; }

    void OnLink(const std::string& name) { link = name; }

    // Adds to what is there, so that an earlier message is not lost when another follows.
    void OnLog(const LogLine& line) { logged += line.text; }

    // A filter is asked for each unit typed and returns the one to take; zero leaves it out.
    char16_t NoVowels(const std::u16string&, int, char16_t unit) { return unit == u'a' ? u'A' : unit == u'e' ? u'\0' : unit; }
};

DESCRIBE(Listener, Component);

// The order of the members matters: the listener is added to the root, which must exist by then.
struct Fields : Touching {
    Ref<Object> root = Object::Create("root");
    Ref<Listener> listener = root->Add<Listener>();

    Fields() { root->FillParent(); }

    // Left-aligned and as large as its parent, so that a text in the field begins at x = -300.
    Ref<Text> MakeText(const char* name, Ref<Object> parent) {
        Ref<Object> object = Object::Create(name, parent);
        object->FillParent();
        return object->Add<Text>([](Text& text) { text.align = Anchor::Left; });
    }

    // The field covers x from -300 to 300 and y from 260 to 340, which the taps below rely on. The
    // caller's settings come after the label is set and may still change it.
    template <class F> Ref<InputField> MakeField(F fill) {
        Ref<Object> object = MakePlate("field", {0, 300}, {600, 80}, root);
        Ref<Text> label = MakeText("label", object);
        Ref<InputField> field = object->Add<InputField>([&](InputField& field) {
            field.label = label;
            fill(field);
        });
        field->ended.Bind(listener.Get(), &Listener::OnEnded);
        field->submitted.Bind(listener.Get(), &Listener::OnSubmitted);
        return field;
    }

    void Keys(std::initializer_list<Key> keys) {
        // All keys go into one frame and must be worked off in their order.
        for (Key key : keys) Input::Press(key);
        stage.Step();
    }

    void Type(const char* text) {
        Input::Type(text);
        stage.Step();
    }
};

TEST_F(Fields, TakeWhatIsTypedWhileTheyHaveTheFocus) {
    Ref<InputField> field = MakeField([](InputField& field) { field.limit = 12; });
    // No field has the focus yet, so this goes nowhere.
    Type("lost");
    Tap({0, 300});
    EXPECT_TRUE(field->IsFocused());
    Type("ab😀한");
    // Two steps to the left pass 한 and the emoji, which counts as one; Erase then takes the b, and
    // Delete takes the a from the beginning.
    Keys({Key::Left, Key::Left, Key::Erase, Key::Home, Key::Delete});
    EXPECT_EQ(field->GetText(), "😀한");
    Type("<b>");
    EXPECT_EQ(field->label->GetText(), "<b>😀한");
    // The tag is shown as the three characters typed and not read as markup.
    EXPECT_EQ(field->label->CharacterCount(), 6);
    // The limit counts UTF-16 units: the text has 3 + 2 + 1 = 6, the digits make it 11, and the
    // emoji needs two where one is left.
    Type("12345😀");
    EXPECT_EQ(field->GetText(), "<b>12345😀한") << "a character of which only half would fit is left out";
    Keys({Key::Enter});
    EXPECT_FALSE(field->IsFocused());
    EXPECT_EQ(listener->submitted, field->GetText());
    EXPECT_EQ(listener->ended, field->GetText());
    // A tap at the left edge puts the caret before the first character, so the sign lands there.
    Tap({-299, 300});
    Type("!");
    EXPECT_EQ(field->GetText()[0], '!');
    Tap({0, -300});
    EXPECT_FALSE(field->IsFocused());
    EXPECT_EQ(listener->ended[0], '!');
}

TEST_F(Fields, FilterWhatIsTyped) {
    Ref<InputField> field = MakeField([](InputField&) {});
    field->SetFilter(listener.Get(), &Listener::NoVowels);
    field->Focus();
    Type("banane\n");
    // The filter turns each a into A and drops the e; the line break is not taken either.
    EXPECT_EQ(field->GetText(), "bAnAn");
    std::pair<InputKind, const char*> cases[] = {
        {InputKind::Digits, "12"}, {InputKind::Letters, "aé한"}, {InputKind::Name, "a é한-"}, {InputKind::Email, "a12@-"}};
    for (auto& [kind, taken] : cases) {
        Ref<InputField> one = MakeField([kind](InputField& field) { field.kind = kind; });
        // The fields lie on top of each other, so the focus is given by call and not by a tap.
        one->Focus();
        Type("a é한12@-,");
        EXPECT_EQ(one->GetText(), taken);
    }
    Ref<InputField> secret = MakeField([](InputField& field) { field.kind = InputKind::Password; });
    secret->SetText("pass");
    EXPECT_EQ(secret->label->GetText(), "••••");
}

// Begins a new line after every two characters.
std::string InPairs(std::string text) {
    // Goes on by three, two characters and the break just set: "abcde" gets breaks at 2 and 5. A
    // text that ends with a full pair gets none behind it.
    for (size_t end = 2; end < text.size(); end += 3) text.insert(end, "\n");
    return text;
}

TEST_F(Fields, KeepWhatIsTypedWhenTheyShowItInAnotherForm) {
    Ref<InputField> field = MakeField([](InputField&) {});
    field->SetShownForm(InPairs);
    field->Focus();
    Type("abcde");
    EXPECT_EQ(field->GetText(), "abcde");
    EXPECT_EQ(field->label->GetText(), "ab\ncd\ne");
    // Text still being composed is shown in the same form as the rest, and composing an empty one
    // takes it away again.
    field->Compose("f");
    EXPECT_EQ(field->label->GetText(), "ab\ncd\nef");
    field->Compose("");
    Tap({299, 300}); // This is behind the second line.
    // The caret counts in the text itself, without the breaks of the form: behind "abcd" it is 4,
    // not 5.
    EXPECT_EQ(field->GetCaret(), 4);
}

// Moves the last word into a line of its own if there are more than four characters.
std::string LastWordBelow(std::string text) {
    // Earlier breaks go first, so that there is at most one. Without a blank, rfind gives npos,
    // and npos + 1 is 0: the break then stands in front.
    std::erase(text, '\n');
    if (text.size() > 4) text.insert(text.rfind(' ') + 1, "\n");
    return text;
}

TEST_F(Fields, PlaceTheCaretInAWordThatTheirFormHasMovedDown) {
    Ref<InputField> field = MakeField([](InputField&) {});
    field->SetShownForm(LastWordBelow);
    field->SetText("ab cde");
    EXPECT_EQ(field->label->GetText(), "ab \ncde");
    // Behind the c in the lower line. Before it come a, b and the blank, so the caret is 4.
    Tap({-300 + field->label->SizeOf("c").x, 280});
    EXPECT_EQ(field->GetCaret(), 4);
    Tap({299, 320});
    // Place 3 belongs both to the end of the first line and to the start of the second, so the
    // caret stays before the blank.
    EXPECT_EQ(field->GetCaret(), 2) << "behind the blank, the caret would stand in the second line";

    // The caret stands behind the break. One Erase takes the break and the b before it.
    field->SetText("a b\ncd", 4);
    Keys({Key::Erase});
    EXPECT_EQ(field->GetText(), "a cd") << "a line break that the form sets anew takes no key press of its own";
}

TEST_F(Fields, OfferChoices) {
    Ref<Object> object = MakePlate("dropdown", {0, 0}, {400, 100}, root), row = MakePlate("row", {}, {400, 100}, object);
    // The row is the pattern for the choices, and its button lets them be tapped.
    row->Add<Button>();
    MakeText("text", row);
    Ref<Text> label = MakeText("label", object);
    Ref<Dropdown> dropdown = object->Add<Dropdown>([&](Dropdown& made) {
        made.row = row;
        made.label = label;
        made.options = {"one", "two", "three"};
    });
    EXPECT_EQ(label->GetText(), "one");
    Tap({0, 0});
    EXPECT_TRUE(dropdown->IsOpen());
    stage.Step();
    // The dropdown's lower edge is at -50, and the tap at -194 falls on the second choice.
    Tap({0, -50 - 96 * 1.5f});
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_EQ(dropdown->selected, 1);
    EXPECT_EQ(label->GetText(), "two");
    dropdown->SetOptions({"two", "four"});
    // "two" now stands first, so the number goes from 1 to 0 while the label reads the same.
    EXPECT_EQ(dropdown->selected, 0);
    EXPECT_EQ(label->GetText(), "two");
    dropdown->Open();
    Tap({0, 800});
    EXPECT_FALSE(dropdown->IsOpen());
    // The list of choices is gone from the tree only after a step, though the dropdown already
    // counts as closed.
    stage.Step();
    EXPECT_FALSE(root->Find("Choices"));

    Tap({0, 0});
    EXPECT_TRUE(dropdown->IsOpen());
    Input::Press(Key::Back);
    stage.Step();
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_FALSE(Input::IsPressed(Key::Back)) << "the key does not leave the screen as well";

    dropdown->SetOptions(std::vector<std::string>(20, "more"));
    dropdown->Open();
    stage.Step();
    // Held by a Ref, since the list is still to be moved after the dropdown has closed.
    Ref<ListView> list = root->Find("Choices/List")->Get<ListView>();
    Stage::Logged().Bind(listener.Get(), &Listener::OnLog);
    dropdown->Close();
    list->MoveTo(15);
    stage.Step();
    EXPECT_EQ(listener->logged, "") << "another finger may drag the list in the frame in which it closes";
}

TEST_F(Fields, TellWhichLinkIsTapped) {
    Ref<Object> object = Object::Create("rich", root);
    object->SetSize({600, 100});
    Ref<RichText> text = object->Add<RichText>([](RichText& made) { made.align = Anchor::Left; });
    text->linkTapped.Bind(listener.Get(), &Listener::OnLink);
    text->SetText("plain <link=Terms>words</link> plain");
    float before = text->SizeOf("plain ").x, words = text->SizeOf("words").x;
    // 20 units before the link begins, still on plain text, so nothing is told.
    Tap({-300 + before - 20, 0});
    EXPECT_EQ(listener->link, "");
    Tap({-300 + before + words / 2, 0});
    // Told is the name from the tag, not the word that is shown.
    EXPECT_EQ(listener->link, "Terms");
}

} // namespace
