// What the device does for the game: the desktop's half with true files and programs, and the way to the other half.
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/device/native_bridge.h"
#include "engine/device/notifications.h"
#include "engine/device/scripted_device.h"
#include "engine/device/scripted_services.h"
#include "engine/net/address.h"
#include "tests/temp_folder.h"
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <thread>
#include <unistd.h>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

class Environment { // one variable of it
  public:
    // The old value is copied into a string before setenv runs, because the pointer from getenv
    // need not outlive the change.
    Environment(const char* name, const std::string& value) : name(name), before(std::getenv(name) ? std::getenv(name) : "") {
        setenv(name, value.c_str(), 1);
    }

    ~Environment() { setenv(name, before.c_str(), 1); }

  private:
    // Not copied, and needed again by the destructor: the name must live as long as the object.
    const char* name;
    std::string before;
};

// Keeps what reaches a component from outside: pauses, texts from the bridge and the results of
// its own coroutines.
struct Receiver : Component {
    COMPONENT(Receiver)
  public:
    std::vector<std::string> texts;
    std::string saved;
    bool answered = false;

    void OnPause(bool paused) override { texts.push_back(paused ? "pause" : "resume"); }

    void Callback(std::string text) { texts.push_back(text); }

    // The name is taken by value, since the coroutine goes on after its caller's statement has
    // ended. The result is stored before the flag is set, so whoever sees the flag finds the
    // result.
    Async<> Save(std::string name) {
        saved = co_await Device::Instance().SavePicture("The Game", name, "png");
        answered = true;
    }

    Async<> SignIn() {
        // EXPECT fits here, while ASSERT would not compile: it leaves with a plain return, which a
        // coroutine may not contain.
        EXPECT_FALSE(co_await GameCentre::Instance().SignIn());
        answered = true;
    }
};

// Callback is listed because the bridge test reaches it by its name as a text.
DESCRIBE(Receiver, Component, METHOD(Callback));

// The folder is declared before the stage, so its path is there when the stage is made and it is
// destroyed after the stage. The data folder itself is made in the constructor's body, when the
// stage already exists.
struct DeviceTest : testing::Test {
    TempFolder temp;
    Stage stage{{.data = temp.folder + "/data"}};

    DeviceTest() { std::filesystem::create_directories(temp.folder + "/data"); }
};

TEST_F(DeviceTest, OpensAddressesWithoutAShell) {
    std::string opened = temp.folder + "/opened";
    // A small program in place of the desktop's own writes down its arguments. It writes to
    // another name and then renames the file, so the waiting test cannot read half an address.
    std::ofstream(temp.folder + "/xdg-open") << "#!/bin/sh\nprintf '%s' \"$*\" > " << opened << ".new && mv " << opened << ".new " << opened
                                             << "\n";
    std::filesystem::permissions(temp.folder + "/xdg-open", std::filesystem::perms::owner_all);
    // The temporary folder comes first in the search path, so its xdg-open is found before a real
    // one.
    Environment path("PATH", temp.folder + ":" + std::getenv("PATH"));
    Device& device = Device::Instance();
    // The first address is full of signs that a shell would act on; it must arrive unchanged, sign
    // for sign.
    for (const char* address : {"https://a.example/?q=$(touch x);`id`&b='", "sms:?body=Come%20in", "market://details?id=game"}) {
        // Otherwise the loop below would be content with the file of the address before.
        std::filesystem::remove(opened);
        EXPECT_TRUE(device.Open(address)) << address;
        // The program runs beside the test, so wait for its file, for at least two seconds before
        // giving up.
        for (int i = 0; i < 2000 && !ReadFile(opened); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EXPECT_EQ(ReadFile(opened), address);
    }
    // Refused are schemes for files and scripts, a text that a program would read as an option,
    // one without a scheme, and an empty one.
    for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "--help", "a.example", ""})
        EXPECT_FALSE(device.Open(address)) << address;
}

TEST_F(DeviceTest, KeepsPicturesInTheGalleryAndACopyForTheGame) {
    // The gallery is looked for below the home folder, so the pictures land in the temporary one.
    Environment home("HOME", temp.folder);
    Ref<Receiver> receiver = Object::Create("receiver")->Add<Receiver>();
    // The second name would climb out of the folder; it must give an empty path and leave the
    // files of the first as they were.
    for (const char* name : {"Shot.png", "../Shot.png"}) {
        receiver->answered = false;
        receiver->RunWhileAlive(receiver->Save(name));
        while (!receiver->answered) stage.Step(0);
        bool isSafe = name[0] != '.';
        EXPECT_EQ(receiver->saved, isSafe ? temp.folder + "/data/Shot.png" : "");
    }
    EXPECT_EQ(ReadFile(temp.folder + "/Pictures/The Game/Shot.png"), "png");
    EXPECT_EQ(ReadFile(temp.folder + "/data/Shot.png"), "png");
    EXPECT_GT(Device::Instance().FreeStorage(), 0);
    EXPECT_NE(Device::Instance().GetNetwork(), Network::None) << "at least this machine can be reached";
}

TEST_F(DeviceTest, NotificationsOutliveTheGame) {
    auto& notes = Notifications::Instance();
    // This one falls due within the Step(2) below, the other two long after it.
    int first = notes.Set({.kind = 9, .title = "Full", .at = Time::Utc() + 1000});
    int second = notes.Set({.kind = 9, .title = "Fuller", .at = Time::Utc() + 100000});
    notes.Set({.kind = 1, .title = "Done", .at = Time::Utc() + 100000});
    notes.SetBadge(3);
    EXPECT_EQ(notes.List(9).size(), 2u);
    stage.Step(2);
    ASSERT_EQ(notes.List(9).size(), 1u) << "a notification that was shown leaves the list";
    // Neither call removes anything: the first notification has already been shown, and the second
    // belongs to kind 9, not 1.
    notes.Cancel(9, first);
    notes.Cancel(1, second);

    // A second object beside the running one knows just what was stored, as after a new start of
    // the game.
    Notifications later;
    ASSERT_EQ(later.List(9).size(), 1u) << "a notification is cancelled only under its own kind";
    EXPECT_EQ(later.List(9)[0].title, "Fuller");
    EXPECT_EQ(later.Badge(), 3);
    later.Cancel(9, second);
    EXPECT_TRUE(later.List(9).empty());
    EXPECT_EQ(later.List(1).size(), 1);
    // The code of a cancelled notification is not used again, not even by an object that has read
    // its state from storage.
    EXPECT_GT(later.Set({.kind = 9}), second) << "no code is given twice";
}

TEST_F(DeviceTest, NotificationCodesBeginAgainAfterTheLargest) {
    // The stored code is the largest an int can hold, so one more would overflow; counting starts
    // again at 1. The file has to be there before the notifications are first used.
    WriteFile(temp.folder + "/data/notifications.json", R"({"LastCode": 2147483647})");
    EXPECT_EQ(Notifications::Instance().Set({}), 1);
}

TEST_F(DeviceTest, TheBridgeCallsByNameAndAnswersLater) {
    auto& bridge = NativeBridge::Instance();
    std::vector<std::string> calls;
    // Hears of each call, also of those to a class that nobody provides, such as Alarm below.
    bridge.called = [&](const NativeCall& call) {
        calls.push_back(call.className + "." + call.operation + "/" + std::to_string(call.arguments.size()));
    };
    bridge.Provide("Session", "signIn", [](const NativeCall& call) -> NativeValue {
        // at() throws if there are fewer than three arguments, so the plain indexes after it are
        // within bounds.
        int handler = std::get<int>(call.arguments.at(2));
        EXPECT_TRUE(std::holds_alternative<std::nullptr_t>(call.arguments[0]));
        EXPECT_TRUE(std::get<bool>(call.arguments[1]));
        NativeBridge::Answer("Receiver", "Callback", "{\"handlerNum\":" + std::to_string(handler) + "}");
        // This text breaks off and the next one names an object that does not exist; both are
        // dropped without harm to the answers around them.
        NativeBridge::Answer("Receiver", "Callback", "{\"handlerNum\":");
        NativeBridge::Answer("Nobody", "Callback", "{}");
        // The two sides also exchange texts in other formats.
        NativeBridge::Send("Receiver", "Callback", "tag|a.bundle|3");
        return "done";
    });
    bridge.ProvideText("Session", "VERSION", "4.7");
    // The object sits below another one, so it must be found by name deeper in the tree too.
    Ref<Receiver> receiver = Object::Create("Receiver", Object::Create("root"))->Add<Receiver>();

    EXPECT_EQ(NativeBridge::Call<std::string>("Session", "signIn", {nullptr, true, 7}), "done");
    EXPECT_TRUE(receiver->texts.empty()) << "an answer never comes inside the call";
    stage.Step();
    EXPECT_THAT(receiver->texts, ElementsAre("{\"handlerNum\":7}", "tag|a.bundle|3"));
    // The operation still runs and is counted in the calls; just its text is not turned into a
    // number, and 0 comes back.
    EXPECT_EQ(NativeBridge::Call<int>("Session", "signIn", {nullptr, true, 7}), 0) << "the answer has another type than was asked for";
    EXPECT_EQ(NativeBridge::Call<int>("Alarm", "setAlarm", {std::vector<int>{1, 2}}), 0);
    EXPECT_THAT(calls, ElementsAre("Session.signIn/3", "Session.signIn/3", "Alarm.setAlarm/1"));
    EXPECT_TRUE(NativeBridge::Has("Session"));
    EXPECT_FALSE(NativeBridge::Has("Alarm"));
    // A missing text is empty, so the sum is the version of Session alone.
    EXPECT_EQ(NativeBridge::Text("Session", "VERSION") + NativeBridge::Text("Alarm", "VERSION"), "4.7");
}

TEST_F(DeviceTest, WhoeverWasPausedResumes) {
    Ref<Receiver> shown = Object::Create("shown")->Add<Receiver>(), later = Object::Create("later")->Add<Receiver>();
    later->SetActive(false);
    // Pausing twice in a row is told once, and so is resuming.
    for (int i = 0; i < 2; ++i) Stage::Pause(true);
    // The two swap places during the pause: the one that heard "pause" must hear "resume" though
    // it is now inactive, and the one that missed the first must not get the second.
    shown->SetActive(false);
    later->SetActive(true);
    for (int i = 0; i < 2; ++i) Stage::Pause(false);
    EXPECT_THAT(shown->texts, ElementsAre("pause", "resume"));
    EXPECT_THAT(later->texts, ElementsAre());
}

TEST_F(DeviceTest, AServiceThatIsNotThereSaysSoLater) {
    Ref<Receiver> receiver = Object::Create("receiver")->Add<Receiver>();
    receiver->RunWhileAlive(receiver->SignIn());
    // The coroutine has started but must not finish inside the call; the answer comes with the
    // next step.
    EXPECT_FALSE(receiver->answered);
    stage.Step();
    EXPECT_TRUE(receiver->answered);
}

TEST(Logs, HideSecrets) {
    // Each pair holds a line and its masked form. Quoted values keep their quotes, also the
    // escaped ones of JSON inside JSON; objects and lists are replaced whole, and one that breaks
    // off is masked to its end. Empty values and the bare word "token" in a sentence stay, as does
    // "key" as an attribute of a tag.
    struct {
        const char *text, *masked;
    } cases[] = {
        {"GET /a?uid=1&token=abc&n=2", "GET /a?uid=1&token=***&n=2"},
        {R"({"accessToken": "a b,c", "userName":"7"})", R"({"accessToken": "***", "userName":"7"})"},
        {R"({"password":"a\"b","n":1})", R"({"password":"***","n":1})"},
        {R"({"data":"{\"tkn\":\"x y\",\"n\":1}"})", R"({"data":"{\"tkn\":\"***\",\"n\":1}"})"},
        {R"({"tkn":{"new":"A}C"},"key":"K","iv":"I","n":1})", R"({"tkn":***,"key":"***","iv":"***","n":1})"},
        {R"({"c":"{\"tkn\":{\"new\":\"A}\"},\"iv\":\"I\"}"})", R"({"c":"{\"tkn\":***,\"iv\":\"***\"}"})"},
        {R"({"tokens": [["A"], "B"], "n":1})", R"({"tokens": ***, "n":1})"},
        {R"({"tkn":{"new":"AB)", R"({"tkn":***)"},
        {R"(<Text key="Common_OK"/>)", R"(<Text key="Common_OK"/>)"},
        {"userKey=7, channelKey=8, aesInitialVector=9, authData=1", "userKey=***, channelKey=***, aesInitialVector=***, authData=***"},
        {"GameToken: 12345", "GameToken: ***"},
        {"clientSecret=a, otp=1234", "clientSecret=***, otp=***"},
        {"the token has run out", "the token has run out"},
        {R"({"token":"","n":1})", R"({"token":"","n":1})"},
        {"token=", "token="},
        {"token", "token"},
        {"", ""}};

    for (auto& [text, masked] : cases) EXPECT_EQ(Masked(text), masked);
}

TEST(Addresses, AreReadInParts) {
    Address link = Address::Parse("narvo://enterroom/a/b?Pid=A%20b%26c&x&y=");
    EXPECT_EQ(link.scheme + " " + link.host + " " + link.path, "narvo enterroom /a/b");
    EXPECT_EQ(link.Value("Pid"), "A b&c");
    // A name without "=", one with nothing behind it and one in other capitals all give an empty
    // text.
    EXPECT_EQ(link.Value("x") + link.Value("y") + link.Value("pid"), "");
    // A text without a usable scheme yields an empty one: nothing before the colon, a leading dash
    // or a blank inside.
    for (const char* text : {"", "enterroom", "://a", "-a:b", "a b:c"}) EXPECT_EQ(Address::Parse(text).scheme, "") << text;
    // A blank becomes %20 and not a plus sign; the ü is two bytes in UTF-8 and so gives two codes.
    EXPECT_EQ(Escaped("Komm & schau: ü"), "Komm%20%26%20schau%3A%20%C3%BC");
}

} // namespace
