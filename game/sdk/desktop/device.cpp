// The desktop half of the device utilities, the app events and the TCP session.
#include "engine/device/device.h"
#include "engine/data/preferences.h"
#include "engine/net/address.h"
#include "engine/text/format.h"
#include "game/sdk/desktop/native_half.h"

namespace CorvaneS::Desktop {

namespace {

constexpr const char* DeviceKey = "corvane_device_key";

// Tells every registered listener of the link that opened the game, and of each later one.
class DeepLinks : public Singleton<DeepLinks> {
  public:
    DeepLinks() : pending(Device::Instance().link) { Device::Instance().link.BindChanges(this, &DeepLinks::OnLink); }

    void Listen(int handler) {
        listeners.push_back(handler);
        DeliverLink(handler, Device::Instance().link);
    }

    // Returns the query of the last link if it is for this host, and then forgets the link.
    std::string TakeQuery(const std::string& host) {
        Address address = Address::Parse(pending);
        if (address.host != host) return "";
        pending.clear();
        return address.query;
    }

  private:
    static void DeliverLink(int handler, const std::string& link) {
        if (!link.empty()) NativeHalf::Answer(handler, Json::Object({{"uri", link}}));
    }

    void OnLink(const std::string& link) {
        pending = link;
        for (int handler : listeners) DeliverLink(handler, link);
    }

    std::vector<int> listeners;
    std::string pending;
};

} // namespace

static std::string TimeZone() {
    int minutes = std::abs(Time::ZoneMinutes());
    return Format("{0}{1:00}:{2:00}", Time::ZoneMinutes() < 0 ? "-" : "+", minutes / 60, minutes % 60);
}

// There is no server to hold a TCP session with, so it never connects and no event arrives.
static void ProvideTcpSession() {
    BridgeClass tcp("TCPSession", "qtx_tcpsession_");
    for (const char* operation :
         {"setTCPSessionListener", "removeTCPSessionListener", "setTCPSessionExecuteListener", "removeTCPSessionExecuteListener"})
        tcp.Returns(operation, true);
    for (const char* operation : {"isConnected", "disconnect"}) tcp.Returns(operation, false);
    for (const char* operation : {"connectWithUserData", "execute"}) tcp.Returns(operation, Result::NOT_SUPPORTED);
}

void ProvideDevice() {
    ProvideTcpSession();

    BridgeClass util("Util", "qtx_util_");
    util.On("getTimeZone", TimeZone);
    util.On("getZQDeviceKey", [] {
        if (!Preferences::Has(DeviceKey)) Remember(DeviceKey, NewId());
        return Preferences::Text(DeviceKey);
    });

    BridgeClass events("AppEvents", "qtx_appEvents_");
    events.On("setDeepLinkDelegate", [](Request request) { DeepLinks::Instance().Listen(request.Handler()); });
    events.Ignores({"setRewardDelegate"});

    NativeBridge::Instance().Provide("com.corvane.sarvi.DeepLink", "getDeepLink", [](const NativeCall& call) -> NativeValue {
        return DeepLinks::Instance().TakeQuery(std::get<std::string>(call.arguments.at(0)));
    });
}

} // namespace CorvaneS::Desktop
