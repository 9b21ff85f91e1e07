// The real-name check. No outcome stops the login: only the server can enforce it.
#include "engine/core/together.h"
#include "engine/text/format.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/wrapper/launcher_steps.h"
#include "game/publisher/wrapper/sdk_views.h"
#include "game/sdk/session/reply.h"
#include "game/ui/canvas/network_loading.h"

namespace game {

namespace {

// The result codes of the SDK's check, and the types of instruction that ask for the web view.
constexpr int FollowInstructions = 0, Verified = 1, HighestResultCode = 3;
constexpr int ShowNotice = 2, ShowVerification = 3;
constexpr int Modal = 1;
constexpr double RecheckSeconds = 5;

// LogStep turns both enums into bools, so the order of their values matters: Verified and Regular
// must stay second to be logged as true.
enum class State : bool { Unverified, Verified };
enum class Entry : bool { Irregular, Regular };

} // namespace

static void LogStep(State state, Entry entry, const Json& data, const std::string& info) {
    CorvaneLog::SendCorvaneLog_ChinaRNAuth_Info(true, bool(state), bool(entry), data["traceId"].Text(), "CheckAuthentication :: " + info);
}

// Returns what is wrong with the SDK's data, or null if it has an instruction.
static const char* FlawOf(const std::string& text, const Json& data) {
    // A timeout leaves the text empty and the result code 0, which equals FollowInstructions. The
    // caller must therefore look for flaws before it looks at the code, or silence would pass for
    // an instruction.
    if (text.empty()) return "!result.IsSuccess()";
    if (text == "null") return "authData == Null";
    if (data.GetKind() != Json::Kind::Object) return "resultJsonData == Null";
    if (!data["instructions"]) return "resultJsonData[instructions] == null";
    if (data["instructions"].Size() <= 0) return "resultJsonData[instructions].Count <= 0";
    return nullptr;
}

static Async<std::tuple<int, std::string, std::string>> AskSdk() {
    NetworkLoading loading;
    CorvaneS::Reply<int, std::string, std::string> reply;
    CorvaneS::Contents::ChinaRNAuth::CheckAuthentication(reply);
    co_await FirstOf(reply, SdkTimeout());
    co_return reply.AnswerOr({}); // Without data the login goes on.
}

// The server is told until it has once accepted: after that, a further success of the SDK's check
// is logged and sends no packet.
static Async<> TellServer(Json data) {
    if (LauncherSteps::IsRealNameVerified())
        co_return LogStep(State::Verified, Entry::Regular, data, "resultCode : [1], Successful User of ChinaRNAuth");
    LogStep(State::Unverified, Entry::Regular, data, "resultCode : [1], Send CS_AUTH_CHINARNAUTH_CHECK Packet");
    try {
        CS_AUTH_CHINARNAUTH_CHECK request{.pid = CCorvaneSDK::GetPlayerID(), .region = CCorvaneSDK::GetRegion()};
        co_await Send(request);
        // This is reached only if Send has not thrown, so after a refusal the next check sends the
        // packet again.
        LauncherSteps::SetRealNameVerified();
        LogStep(State::Verified, Entry::Regular, data, "resultCode : [1], Packet Success");
    } catch (const PacketException& refusal) {
        LogStep(State::Verified, Entry::Irregular, data, Format("resultCode : [1], Packet ErrorID : [{0}]", int(refusal.ErrorCode)));
    }
}

// Starts a whole new check after the pause. If that one again asks for a modal verification, it
// arranges the next, so the rounds go on until the SDK answers something else.
static Async<> CheckAgainLater(Json data) {
    co_await Outlive(); // It is due even if the player has closed the view by then.
    LogStep(State::Unverified, Entry::Regular, data, "instructions.type == 3, modal == 1. Call ChinaRNAuth.CheckAuthentication");
    co_await RealSeconds(RecheckSeconds);
    co_await CCorvaneSDK::ShowChinaRNAuthCheck();
}

static Async<> FollowFirstInstruction(std::string text, Json data) {
    // Only the first instruction is followed; later ones in the list are ignored.
    Json instruction = data["instructions"][0];
    if (!instruction["type"]) co_return LogStep(State::Unverified, Entry::Irregular, data, "instructions[type] == null");
    long type = instruction["type"].Int();
    // Other types open no view. A type of 5 is logged as "resultCode == 0, type : [5]", and the
    // check is over.
    if (type != ShowNotice && type != ShowVerification)
        co_return LogStep(State::Unverified, Entry::Regular, data, Format("resultCode == 0, type : [{0}]", type));

    bool isModal = type == ShowVerification && instruction["modal"].Int() == Modal;
    // A modal verification waits for the view and the later check together, and the first to end
    // releases the caller. A notice, or a verification that is not modal, waits for the view
    // alone.
    if (isModal) co_await FirstOf(CCorvaneSDK::ShowChinaRNAuth(text), CheckAgainLater(data));
    else co_await CCorvaneSDK::ShowChinaRNAuth(text);
}

// Asks the SDK and sorts its answer. Code 0 follows the instructions, 1 tells the server, and 2
// and 3 are logged as regular. Anything else, such as 4 or -1, is logged as irregular.
Async<> CCorvaneSDK::ShowChinaRNAuthCheck() {
    auto [resultCode, message, text] = co_await AskSdk();
    Json data = Json::Parse(text);
    if (const char* flaw = FlawOf(text, data)) LogStep(State::Unverified, Entry::Irregular, data, flaw);
    else if (resultCode == FollowInstructions) co_await FollowFirstInstruction(text, data);
    else if (resultCode == Verified) co_await TellServer(data);
    else if (resultCode > Verified && resultCode <= HighestResultCode)
        LogStep(State::Unverified, Entry::Regular, data, Format("resultCode : [{0}].", resultCode));
    else LogStep(State::Unverified, Entry::Irregular, data, Format("resultCode : [{0}]", resultCode));
}

Async<> CCorvaneSDK::ShowChinaRNAuth(std::string authData) {
    // The view also counts as over once it reports a reward, so the login need not wait for the
    // player to close it.
    co_await ShowWebContents(CorvaneS::Contents::ChinaRNAuth(authData), OnReward::End);
}

} // namespace game
