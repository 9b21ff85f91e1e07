// An SDK whose native half is the test: it records the bridge calls and gives the answers.
#pragma once
#include "engine/device/native_bridge.h"
#include "engine/text/format.h"
#include "game/sdk/session/bridge/callback_manager.h"
#include "game/sdk/session/bridge/class_loader.h"
#include <gmock/gmock.h>

namespace CorvaneS {
using namespace engine;

// Plays the native side of the bridge for the SDK facades. Each call is turned into text in calls,
// and its last integer argument stays in lastHandler. Answer puts that number into its JSON as
// handlerNum, so a test makes its request first and answers it afterwards. Deliver sends the text
// to the receiving object and steps the stage once, which gives callbacks a frame to run in.
struct ScriptedSdk : testing::Test {
    explicit ScriptedSdk(Internal::Platform platform = Internal::Platform::Android, StageSettings settings = {}) : stage(settings) {
        Internal::ClassLoader::SetPlatform(platform);
        NativeBridge::Instance().called = [this](const NativeCall& call) { Record(call); };
        NativeBridge::Instance().Provide("Configuration", "qtx_configuration_getUseLog", [this](auto&) { return useLog; });
        Stage::Logged().Bind(&Stage::Get<Host>(), [this](const LogLine& line) { log += line.text + "\n"; });
    }

    void Returns(const char* bridgeClass, const char* operation, NativeValue value) {
        NativeBridge::Instance().Provide(bridgeClass, operation, [value](auto&) { return value; });
    }

    // Answers the handler of the last call, or the one given, with these members.
    void Answer(const std::string& members, int handler = 0) {
        Json answer = Json::Parse("{" + members + "}");
        ASSERT_TRUE(answer) << members;
        answer.Set("handlerNum", handler ? handler : lastHandler);
        Deliver(answer.Print());
    }

    void Deliver(const std::string& text) {
        Internal::CallbackManager::CorvaneGameObject();
        NativeBridge::Send("ZQGameObject", "Callback", text);
        stage.Step();
    }

    const std::string& Logged() {
        stage.Step();
        return log;
    }

    // Writes a call as "operation(5|text|<none>)".
    void Record(const NativeCall& call) {
        // Left out so that calls.back() and exact lists of calls show only what a test asked for.
        if (call.operation == "qtx_configuration_getUseLog") return;
        std::string arguments;
        for (const NativeValue& value : call.arguments) {
            if (&value != call.arguments.data()) arguments += "|";
            // A later integer overwrites an earlier one: "2|5|p|c|KR|0" leaves 0. A call without
            // integers leaves the old number standing.
            if (auto* number = std::get_if<int>(&value)) arguments += std::to_string(lastHandler = *number);
            else if (auto* flag = std::get_if<bool>(&value)) arguments += *flag ? "true" : "false";
            else if (auto* text = std::get_if<std::string>(&value)) arguments += *text;
            else arguments += "<none>";
        }
        calls.push_back(call.operation + "(" + arguments + ")");
    }

    std::vector<std::string> calls;
    std::string log;
    int lastHandler = 0;
    bool useLog = false;
    // Declared last so that it is destroyed first, while the log that its listener appends to
    // still exists.
    Stage stage;
};

} // namespace CorvaneS
