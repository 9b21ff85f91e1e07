/*
 * Writes game events into local log files and provides the bridge operations for logging.
 * WriteGameLog, which both log classes share, builds one record from the call's arguments and
 * hands it to AppendEvent. The common log also registers a handler through ElementsListener, which
 * is told when the player changes and can then ask for the elements again.
 */
#include "game/sdk/desktop/event_log.h"
#include "engine/data/files.h"
#include "engine/data/log_file.h"
#include "engine/text/format.h"
#include "game/sdk/desktop/local_session.h"
#include "game/sdk/session/bridge/utils.h"

namespace CorvaneS::Desktop {

void AppendEvent(std::string_view name, Json event) {
    // Without a data folder there is no place for the logs, so the event is dropped without a
    // warning.
    if (Stage::Settings().data.empty()) return;
    event.Set("time", long(Time::Utc()));
    try {
        AppendToLogFile(Format("{0}/logs/{1}.jsonl", Stage::Settings().data, name), Internal::Utils::MaskSecrets(event).Print());
    } catch (const FileError& error) {
        engine::Log(LogLevel::Warning, error.what());
    }
}

namespace {

// The elements name the player, so they change whenever the player does.
class ElementsListener : public Singleton<ElementsListener> {
  public:
    ElementsListener() { LocalSession::Instance().PlayerChanged.Bind(this, &ElementsListener::Notify); }

    // Stays 0 until the game registers its delegate. Answer drops a handler of 0, so earlier
    // player changes go unreported.
    int Handler = 0;

  private:
    // The empty answer only signals the change. The new values come from getElements.
    void Notify() { NativeHalf::Answer(Handler, Json::Object()); }
};

} // namespace

static void WriteGameLog(Request request) {
    Json log = Json::Object({{"logId", request.Int(0)}, {"detailId", request.Int(1)}, {"pcSeq", request.Text(2)}});
    // If the fourth argument does not parse, the record is still written, just without "data".
    if (Json data = Json::Parse(request.Text(3))) log.Set("data", data);
    AppendEvent("game", log);
}

void ProvideLogs() {
    BridgeClass("Log", "qtx_log_").On("sendGameLog", WriteGameLog);

    BridgeClass common("CommonLog", "qtx_commonLog_");
    common.On("sendGameLog", WriteGameLog);
    common.On("setCommonLogUpdateEventDelegate", [](Request request) { ElementsListener::Instance().Handler = request.Handler(); });
    common.On("getElements", [](Request request) {
        Json elements = Json::Object({{"playerId", LocalSession::PlayerId()}, {"countryCode", LocalSession::CountryCode()}});
        // The elements go out as printed JSON inside a JSON string, so the receiver has to parse
        // twice.
        NativeHalf::Answer(request.Handler(), Json::Object({{"elements", elements.Print()}}));
    });
}

} // namespace CorvaneS::Desktop
