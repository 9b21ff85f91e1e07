// The SDK's native half for the desktop. It provides every bridge operation, and answers through the bridge on a later frame.
// What a desktop cannot do is answered with NOT_SUPPORTED.
#pragma once
#include "engine/data/json.h"
#include "engine/device/native_bridge.h"
#include "game/sdk/session/result.h"

namespace CorvaneS::Desktop {
using namespace engine;

class NativeHalf : public Singleton<NativeHalf> {
  public:
    // Provides all operations. Later calls do nothing.
    static void Install();
    // These send an answer to the game's receiver, unless the handler number is 0.
    static void Answer(int handler, Json members);
    static void Answer(int handler, const Result& result, Json members = Json::Object());

    std::string ReceiverName = "ZQGameObject";

  private:
    bool isInstalled = false;
};

Result NotSupported();
Json ResultToJson(const Result& result);
// Returns 32 hexadecimal digits that do not depend on the stage's seed, so that two installations never share an id.
std::string NewId();
// Stores a value of the native half in the preferences, and saves them at once.
void Remember(std::string_view key, Json value);

// The arguments of one bridge call. One that is missing or of another type reads as empty.
class Request {
  public:
    explicit Request(const NativeCall& call) : arguments(call.arguments) {}

    NativeValue Value(size_t index) const { return index < arguments.size() ? arguments[index] : nullptr; }

    std::string Text(size_t index) const { return As<std::string>(index); }

    int Int(size_t index) const { return As<int>(index); }

    int Handler() const { return Int(arguments.size() - 1); }

  private:
    template <class T> T As(size_t index) const {
        NativeValue value = Value(index);
        return std::holds_alternative<T>(value) ? std::get<T>(value) : T();
    }

    const std::vector<NativeValue>& arguments;
};

// Provides the operations of one bridge class, whose names share a prefix.
class BridgeClass {
  public:
    BridgeClass(std::string name, std::string prefix);

    // The work takes a Request or nothing, and returns the call's result or nothing.
    template <class Work> void On(std::string_view operation, Work work) const {
        Provide(operation, [work](const NativeCall& call) -> NativeValue {
            auto run = [&] {
                if constexpr (std::is_invocable_v<Work>) return work();
                else return work(Request(call));
            };
            if constexpr (std::is_void_v<decltype(run())>) {
                run();
                return nullptr;
            } else return run();
        });
    }

    void Returns(std::string_view operation, NativeValue value) const;
    // Provides operations that have no effect on a desktop.
    void Ignores(std::initializer_list<std::string_view> operations) const;
    // Provides operations that answer NOT_SUPPORTED.
    void Refuses(std::initializer_list<std::string_view> operations) const;
    // Provides a getter and a setter for a value that is kept while the game runs.
    void Stores(std::string_view getter, std::string_view setter, NativeValue initial) const;

  private:
    void Provide(std::string_view operation, NativeBridge::Work work) const;
    std::string name, prefix;
};

// Each source file of the desktop half provides its share of the operations.
void ProvideConfiguration();
void ProvideSession();
void ProvideChannels();
void ProvideViews();
void ProvidePush();
void ProvideLogs();
void ProvideDevice();

} // namespace CorvaneS::Desktop
