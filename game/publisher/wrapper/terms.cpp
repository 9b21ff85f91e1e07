// The age question, the terms of service, and the link that resets the session.
#include "engine/text/utf.h"
#include "game/common/types/player_status.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/marketing_manager.h"
#include "game/publisher/wrapper/launcher_steps.h"
#include "game/publisher/wrapper/sdk_views.h"
#include "game/sdk/services/app_events.h"
#include "game/sdk/session/terms_of_service.h"

namespace game {
using CorvaneS::TermsOfService;

// A view that fails is opened again without limit, a frame later, so that one that fails at once cannot exhaust the stack.
static Async<> ShowUntilClosed(int location, std::function<void()> next) {
    while (co_await ShowNativeView(location) == CorvaneS::UIViewState::FAILED) co_await NextFrame();
    CCorvaneSDK::FacebookInitiailze();
    next();
}

// Applies the server's child rule. With the rule on, or while no server data is present, a status
// ordered at CHILD_WAIT or above gets no marketing; with it off, the status does not matter.
static bool AllowsMarketing(COPPA_STATUS status) {
    const std::optional<ServerListData>& server = CDNConfigManager::Instance().curServerData;
    bool protectsChildren = !server || server->notAllowMarketingSDKWhoCOPPAChild;
    return !protectsChildren || status < COPPA_STATUS::CHILD_WAIT;
}

// Takes the answer to getCoppaStatus and ignores other kinds of response. The status is stored
// before CheckCoppa may open the terms view, and the same status then decides how marketing is
// initialized.
static void OnTermsResponse(int responseType, TermsOfService::Info info) {
    if (responseType != TermsOfService::Response::GET_COPPA_STATUS) return;
    auto status = COPPA_STATUS(info.coppaStatus.value_or(0));
    CCorvaneSDK::Instance()->CoppaStatus = int(status);
    CCorvaneSDK::CheckCoppa(status);
    CCorvaneMarketingManager::Initialize(AllowsMarketing(status));
}

static void OnDeepLink(std::optional<Address> uri) {
    if (!uri) return;
    // For example, "/coppa/resetsession" splits into "", "coppa" and "resetsession", and dropping
    // the empty piece lets it match. A query stays attached, so "/coppa/resetsession?a=1" ends in
    // "resetsession?a=1" and is ignored.
    std::vector<std::string> pieces = Split(uri->query.empty() ? uri->path : uri->path + "?" + uri->query, "/");
    std::erase(pieces, "");
    if (pieces.empty() || pieces.front() != "coppa" || pieces.back() != "resetsession") return;
    CCorvaneSDK::ResetSession();
    CCorvaneSDK::RestartGame();
}

void CCorvaneSDK::SetTermsDelegate() { TermsOfService::TermsOfServiceDelegate::GetInstance()->Received = OnTermsResponse; }

// Starts the chain of age view, status request, OnTermsResponse, CheckCoppa, terms view and
// sign-in. SetTermsDelegate must have run before the answer comes, since the chain continues from
// there.
void CCorvaneSDK::ShowTermsOfServiceCOPPA() {
    Instance()->ForgetSignIn(); // A restart may have begun while it was under way.
    Instance()->consentView = ShowUntilClosed(TermsOfService::COPPA(), getCoppaStatus);
}

void CCorvaneSDK::getCoppaStatus() { TermsOfService::Execute(TermsOfService::Action::GET_COPPA_STATUS, Json::Object()); }

// With a status other than these two the chain stops here, and the terms view does not open.
void CCorvaneSDK::CheckCoppa(COPPA_STATUS status) {
    if (status == COPPA_STATUS::ADULT || status == COPPA_STATUS::CHILD_ALLOW) ShowTermsOfService();
}

void CCorvaneSDK::ShowTermsOfService() {
    Instance()->consentView = ShowUntilClosed(TermsOfService::TERMS_OF_SERVICE(), LauncherSteps::StartSignIn);
}

void CCorvaneSDK::SetDeepLinkDelegate() { CorvaneS::AppEvents::SetDeepLinkDelegate(OnDeepLink); }

} // namespace game
