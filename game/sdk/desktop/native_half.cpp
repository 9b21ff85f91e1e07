/*
 * Installs the desktop's bridge operations and holds the tools that their providers share. A
 * provider creates a BridgeClass and registers callables under prefixed names. Results that come
 * later go through NativeHalf::Answer, which addresses the receiver named by the game.
 */
#include "game/sdk/desktop/native_half.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "game/sdk/desktop/consent.h"
#include <random>
#include <utility>

namespace CorvaneS::Desktop {

static constexpr const char* NativeVersion = "1.0.0-desktop";

void NativeHalf::Install() {
    // The flag is set before anything is provided, so even a call from within a provider would
    // return here.
    if (std::exchange(Instance().isInstalled, true)) return;
    ProvideConfiguration();
    ProvideSession();
    ProvideChannels();
    Consent::Provide();
    ProvideViews();
    ProvidePush();
    ProvideLogs();
    ProvideDevice();
    BridgeClass player("Player", "");
    player.On("containsKit", [](Request request) { return NativeBridge::Has(request.Text(0)); });
    player.Ignores({"currentActivity"});
    BridgeClass("com.google.android.gms.auth.api.signin.GoogleSignIn", "").Ignores({"getLastSignedInAccount"});
}

void NativeHalf::Answer(int handler, Json members) {
    // Request::Handler gives 0 when the last argument is missing or not an integer, so such calls
    // get no answer.
    if (handler == 0) return;
    members.Set("handlerNum", handler);
    NativeBridge::Answer(Instance().ReceiverName, "Callback", members.Print());
}

void NativeHalf::Answer(int handler, const Result& result, Json members) {
    // The result is added beside the caller's own members, not around them.
    members.Set("result", ResultToJson(result));
    Answer(handler, std::move(members));
}

Result NotSupported() { return Result::Failure(Result::NOT_SUPPORTED, "Not supported on a desktop."); }

Json ResultToJson(const Result& result) {
    return Json::Object({{"domain", result.Domain}, {"code", result.Code}, {"detailCode", result.DetailCode}, {"message", result.Message}});
}

std::string NewId() {
    std::random_device random;
    // Each of the four 32-bit numbers gives eight digits, padded with zeros: 255 becomes
    // "000000FF".
    return Format("{0:X8}{1:X8}{2:X8}{3:X8}", random(), random(), random(), random());
}

void Remember(std::string_view key, Json value) {
    Preferences::Set(key, std::move(value));
    Preferences::Save();
}

BridgeClass::BridgeClass(std::string name, std::string prefix) : name(std::move(name)), prefix(std::move(prefix)) {
    // The parameter of the same name has been moved from, so the member has to be named
    // explicitly.
    NativeBridge::Instance().ProvideText(this->name, "VERSION", NativeVersion);
}

void BridgeClass::Provide(std::string_view operation, NativeBridge::Work work) const {
    // The prefix "qtx_log_" and the operation "sendGameLog" give "qtx_log_sendGameLog".
    NativeBridge::Instance().Provide(name, prefix + std::string(operation), std::move(work));
}

void BridgeClass::Returns(std::string_view operation, NativeValue value) const {
    On(operation, [value] { return value; });
}

void BridgeClass::Ignores(std::initializer_list<std::string_view> operations) const {
    // The call returns null and sends no answer, not even to a handler among its arguments. Use
    // Refuses where the game waits for one.
    for (std::string_view operation : operations) Returns(operation, nullptr);
}

void BridgeClass::Refuses(std::initializer_list<std::string_view> operations) const {
    for (std::string_view operation : operations)
        On(operation, [](Request request) { NativeHalf::Answer(request.Handler(), NotSupported()); });
}

void BridgeClass::Stores(std::string_view getter, std::string_view setter, NativeValue initial) const {
    // Both callables outlive this function and must see the same value, so they share its
    // ownership.
    auto value = std::make_shared<NativeValue>(std::move(initial));
    On(getter, [value] { return *value; });
    // The type is not checked against the initial value, and a missing argument stores null.
    On(setter, [value](Request request) { *value = request.Value(0); });
}

} // namespace CorvaneS::Desktop
