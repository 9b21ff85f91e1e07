#include "game/net/packet/packet.h"
#include "engine/net/http.h"
#include "engine/text/format.h"
#include "game/common/server_time_mgr.h"
#include "game/common/singleton.h"
#include "game/common/time_units.h"
#include "game/data/shared_parameter.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/packet/common_data.h"
#include "game/net/packet/intimacy_popups.h"
#include "game/net/packet/packet_define.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/refusals.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include <limits>
#include <optional>
#include <utility>

namespace game {
using enum ERROR_CODE;
using Key = AnswerKeys;

namespace {

constexpr int SilentRetries = PacketDefine::RETRY_COUNT_FOR_NETWORK_ERROR, MaxRetries = 2 * SilentRetries;
constexpr int MostCounter = std::numeric_limits<int>::max() - 1;

// All requests of one start of the game. They end with it, and so do their indicators and questions.
struct Session : Host {
    Async<PacketAnswer> Exchange(PACKET_ID id, std::string body, Indicator showLoadingUI);
};

struct Sessions : Singleton<Sessions, Forgets::AtRestart> {
    // Aborts all pending requests.
    void OnRestart() { current = std::make_unique<Session>(); }

    std::unique_ptr<Session> current = std::make_unique<Session>();
};

} // namespace

// A check of an account that lives in another region goes to that region's login server.
static std::string ServerOf(PACKET_ID id, const std::string& body) {
    const PacketDefine& servers = PacketDefine::Instance();
    if (!IsForLoginServer(id)) return servers.HOST_NAME_GAME;
    const auto& server = CDNConfigManager::Instance().curServerData;
    std::string other = id == PACKET_ID::CHECK && server ? server->GetLoginServerByRegion(Json::Parse(body)["region"].Text()) : "";
    return other.empty() ? servers.HOST_NAME_LOGIN : other + "/at";
}

// Returns a number of the envelope, unless it is unreadable or too large for an int.
static int IntOr(const Json& value, int otherwise) {
    long number = value.Int(otherwise);
    return std::in_range<int>(number) ? int(number) : otherwise;
}

[[noreturn]] static void Refuse(PACKET_ID id, ERROR_CODE code, const Json& answer = {}) {
    ShowErrorPopup(IntOr(answer[Key::STR_RESP_ID], int(id)), code, answer);
    throw PacketException(id, code);
}

static HttpRequest RequestOf(PACKET_ID id, const std::string& body) {
    std::string server = ServerOf(id, body);
    if (server.empty()) Refuse(id, UNKNOWN_ERROR); // The configuration has not named one yet.
    const PacketDefine& times = PacketDefine::Instance();
    HttpRequest request(server + "/" + std::to_string(int(id)) + "/", body);
    request.connectTimeOut = times.HTTP_CONNECT_TIMEOUT;
    request.timeOut = times.HTTP_TIMEOUT;
    request.tag = int(id);
    request.isSentOnce = id == PACKET_ID::SHOP_BUY; // The server may have carried it out.
    return request;
}

// Parses a value that came as a text holding JSON. Any other value is returned as it is.
static Json Opened(const Json& value) {
    Json inside = value.GetKind() == Json::Kind::Text ? Json::Parse(value.Text()) : Json();
    return inside ? inside : value;
}

// Whatever closes the question counts as a yes: a request must not wait for ever.
static Async<> PlayerAsksAgain() {
    Async<> asked = CPopupManager::PacketRetryPopupByNetwrokError();
    asked.Begin();
    co_await Until([&asked] { return asked.Ended(); });
}

// Waits until a request that has failed this often may be sent again. After the last retry the game restarts instead.
static Async<> CheckNetworkError(int retryCount) {
    if (retryCount < SilentRetries) co_await RealSeconds(PacketDefine::RETRY_DELAY_FOR_NETWORK_ERROR);
    else if (retryCount < MaxRetries) co_await PlayerAsksAgain();
    else co_await CPopupManager::RestartGamePopupByNetworkError();
}

// Applies an answer's envelope and common data, or throws PacketException.
static PacketAnswer OnFinish(PACKET_ID id, const std::string& text, std::int64_t sentAt) {
    Json answer = Json::Parse(text);
    auto code = ERROR_CODE(IntOr(answer[Key::STR_RESP_ERROR], int(UNKNOWN_ERROR)));
    if (code != SUCCESS) Refuse(id, code, answer);
    // If the device has slept since the request, the answer's time may be hours old.
    bool hasSlept = Time::Utc() - sentAt >= SecondsPerMinute * MillisecondsPerSecond;
    if (Json time = answer[Key::STR_RESP_TIME]; time && !hasSlept) ServerTimeMgr::SetServerTime(time.Int());
    if (Json counter = answer[Key::STR_RESP_NEXT]) CSharedParameter::Instance().ResponseN = std::min(IntOr(counter, 0), MostCounter) + 1;

    PacketAnswer result{PACKET_ID(IntOr(answer[Key::STR_RESP_ID], 0)), Opened(answer[Key::STR_RESP_SYSTEM_DATA])};
    Json common = Opened(answer[Key::STR_RESP_COMMON_DATA]);
    if (!answer[Key::STR_RESP_ID] || common.GetKind() != Json::Kind::Object) Refuse(id, UNKNOWN_ERROR, answer);
    try {
        ResponseCommonProcess(result, common);
    } catch (const std::exception& failure) {
        Log(LogLevel::Error, Format("the common data of packet {0}: {1}", int(id), failure.what()));
        Refuse(id, UNKNOWN_ERROR, answer);
    }
    if (!answer.Has(Key::STR_RESP_SYSTEM_DATA)) Refuse(id, UNKNOWN_ERROR, answer);
    IntimacyProcess(result.Reward.intimacy);
    return result;
}

Async<PacketAnswer> Session::Exchange(PACKET_ID id, std::string body, Indicator showLoadingUI) {
    co_await Outlive(); // The answer counts even if its sender has gone.
    HttpRequest request = RequestOf(id, body);
    std::optional<NetworkLoading> loading;
    if (showLoadingUI == Indicator::Shown) loading.emplace();

    for (int retryCount = 0;; ++retryCount) {
        std::int64_t sentAt = Time::Utc();
        HttpResponse response = co_await Http::Send(request);
        if (response.state == HttpState::Finished) {
            loading.reset();
            co_return OnFinish(id, response.text, sentAt);
        }
        if (request.isSentOnce) {
            loading.reset();
            Refuse(id, SHOP_CANT_BUYABLE);
        }
        if (retryCount >= MaxRetries) loading.reset();
        co_await CheckNetworkError(retryCount);
        if (!loading) loading.emplace(); // A retry shows the indicator, even for a request that began without it.
    }
}

Async<PacketAnswer> Packet::SendData(PACKET_ID packetID, std::string sendData, Indicator showLoadingUI) {
    return Sessions::Instance().current->Exchange(packetID, std::move(sendData), showLoadingUI);
}

} // namespace game
