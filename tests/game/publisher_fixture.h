// A game whose native half and login server are played by the test.
#pragma once
#include "engine/device/native_bridge.h"
#include "engine/device/scripted_services.h"
#include "engine/net/scripted_http.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/common/types/ids.h"
#include "game/launcher/launcher_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/sdk/session/bridge/class_loader.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/empty_scene.h"
#include "tests/game/game_logs.h"
#include <gmock/gmock.h>

namespace game {

struct ScriptedPublisher : testing::Test {
    static constexpr int Google = 5, Twitter = 12;

    ScriptedPublisher() {
        CorvaneS::Internal::ClassLoader::SetPlatform(CorvaneS::Internal::Platform::Android);
        NativeBridge::Instance().called = [this](const NativeCall& call) { calls.push_back(call); };
        // The stage takes ownership of these services through the unique_ptr, while the raw
        // members stay behind as the tests' way to reach them. They must not be deleted here.
        Stage::Use(std::unique_ptr<Attribution>(marketing));
        Stage::Use(std::unique_ptr<GameCentre>(gameCentre));
        Stage::Use(std::unique_ptr<SocialSignIn>(facebook));
        // The packet is stored before the server function runs, so a test's server may look at
        // packets.back(). A test that causes a request must set server first, because calling an
        // empty std::function throws.
        Stage::Use<Http>(std::make_unique<ScriptedHttp>([this](const HttpRequest& request) {
            packets.push_back(Json::Parse(request.body));
            return HttpResponse{.status = 200, .text = server(packets.back())};
        }));
        Template::Load("static_canvas")->Copy({}, "static_canvas");
        CCorvaneSDK::Prepare();
        Play();
    }

    // The end is measured in real time, so the number of steps varies with the machine. A length
    // of zero or less takes no step.
    void Play(double seconds = 0.2) {
        for (double end = Time::Real() + seconds; Time::Real() < end;) stage.Step();
    }

    // Makes an empty scene the launcher's, and sets the launcher's state.
    void EnterLauncher(LAUNCHER_MGR_STATE state) {
        // The director and the scene are set up on the first call alone. A later call in the same
        // test just changes the state.
        if (!CDirector::Instance()) {
            Object::Create("Director")->Add<CDirector>();
            CDirector::RegisterScene(CSceneId::LAUNCHER, std::make_unique<EmptyScene>());
            CDirector::ChangeScene(CSceneId::LAUNCHER);
            Play(1);
        }
        CLauncherManager::SetLauncherState(state);
    }

    // Matches the end of the name, so a short operation also finds longer ones that end in it. The
    // result holds copies in call order, which stay valid while Play adds to calls.
    std::vector<NativeCall> CallsOf(std::string_view operation) const {
        std::vector<NativeCall> found;
        for (const NativeCall& call : calls)
            if (call.operation.ends_with(operation)) found.push_back(call);
        return found;
    }

    // Answers the last call of an operation, whose last argument is its handler number.
    void Answer(std::string_view operation, Json members) {
        std::vector<NativeCall> asked = CallsOf(operation);
        ASSERT_FALSE(asked.empty()) << operation;
        // The handler number goes back with the answer, which ties it to the latest matching call.
        // std::get throws if the last argument is not an int.
        members.Set("handlerNum", std::get<int>(asked.back().arguments.back()));
        NativeBridge::Answer("ZQGameObject", "Callback", members.Print());
        Play();
    }

    static Json ResultOf(int code, int detailCode = -1) {
        return Json::Object({{"result", Json::Object({{"domain", "D"}, {"code", code}, {"detailCode", detailCode}, {"message", ""}})}});
    }

    static void Provide(const char* type, const char* operation, NativeValue value) {
        NativeBridge::Instance().Provide(type, operation, [value](const NativeCall&) { return value; });
    }

    // Returns the values of the game logs with these ids.
    std::vector<Json> Logs(int logId, int detailId) const { return GameLogsAmong(calls, logId, detailId); }

    // Returns the message of the top popup, which is its key, since no texts are loaded. Without a popup it is empty.
    static std::string Message() {
        Ref<Popup> popup = CPopupManager::GetCurrentPopup();
        return popup ? popup->Find<Text>("Box/String2/Text")->GetText() : "";
    }

    void Press(int button = FirstButton) {
        // Without a popup the press is skipped but time still passes. The cast is unchecked, so
        // the top popup has to be a BasePopup.
        if (Ref<Popup> popup = CPopupManager::GetCurrentPopup()) static_cast<BasePopup&>(*popup).m_ButtonLayOut->Pressed(button);
        Play();
    }

    static bool LauncherWentOn() { return CLauncherManager::GetLauncherState() == LAUNCHER_MGR_STATE::CHECK_SERVER_STATUS; }

    std::vector<NativeCall> calls;
    std::vector<Json> packets;
    std::function<std::string(const Json& request)> server;
    // Declared after packets and server, and so destroyed before them, because its HTTP handler
    // uses both.
    Stage stage{{.content = "content", .server = "http://here"}};
    ScriptedAttribution* marketing = new ScriptedAttribution;
    ScriptedGameCentre* gameCentre = new ScriptedGameCentre;
    ScriptedSocialSignIn* facebook = new ScriptedSocialSignIn;
};

} // namespace game
