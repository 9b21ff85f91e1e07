// The title's account check, between the publisher's sign-in and the patch.
#include "engine/data/preferences.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/login/auth_manager.h"
#include "game/launcher/title/auth_canvas_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/publisher/corvane_sdk.h"
#include "game/sdk/session/channels.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

static constexpr const char* FirstRunKey = "FIRST_RUN_OF_APP";

static Async<> LookForLinkedAccount() {
    co_await CCorvaneSDK::ConnectToChannel(CorvaneS::Google::CHANNEL_CODE); // Its outcome moves the launcher on.
}

// On a fresh installation, a player without an account may have one that is linked to the device's own sign-in.
static void GoOnWithoutAccount() {
    if (Preferences::Has(FirstRunKey)) return CAuthManager::WhetherServerChecked();
    Preferences::Set(FirstRunKey, "first_time_user_running_app");
    Preferences::Save();
    CAuthManager::Instance()->Run(LookForLinkedAccount());
}

static Async<> ShowCheckError(ERROR_CODE code) {
    return CPopupManager::ShowClientErrorByCode(int(code), std::to_string(int(PACKET_ID::CHECK)));
}

// Returns the answer's data, or no value if there is no such account.
// Nothing else leads on from here, so a refused check is sent again once the player has closed its message.
static Async<std::optional<Json>> SendCheck() {
    for (;;) {
        CS_AUTH_CHECK request{.pid = CCorvaneSDK::GetPlayerID(), .region = CCorvaneSDK::GetRegion()};
        ERROR_CODE refusal = ERROR_CODE::SUCCESS;
        try {
            auto answer = co_await Send(request, Indicator::Hidden);
            co_return answer.Data;
        } catch (const PacketException& failure) {
            refusal = failure.ErrorCode;
        }
        if (refusal == ERROR_CODE::NOT_EXIST_ACCOUNT) co_return std::nullopt;
        if (!CPopupManager::HasErrorPopup()) co_await ShowCheckError(refusal);
        co_await Until([] { return !CPopupManager::HasErrorPopup(); });
        co_await NextFrame(); // A message that restarts the game has ended this by then.
    }
}

Async<> CAuthCanvasManager::SignProcessingCompleted() {
    CCorvaneSDK::SetCommonLogUpdateEventDelegate();
    std::optional<Json> answer = co_await SendCheck();
    if (!answer) co_return GoOnWithoutAccount();

    Json account = (*answer)[AccountCheck::Place];
    // A missing nickname is not an empty one, which would send an existing player through the sign-up.
    if (!account["nick"]) co_await ShowCheckError(ERROR_CODE::UNKNOWN_ERROR);

    AccountCheck checked = account.As<AccountCheck>();
    auth_check_nick_name = checked.nick;
    CAuthManager::Instance()->ChinaRNAuth = checked.china_name_check;
    CSoundManager::StopSound(SoundCategory::Background);
    CLauncherManager::GetCLauncherCanvasManager()->GetLandingIntro()->PlayBGSound(LANDING_INTRO_STEP::CHECK_SIGN);
    CAuthManager::WhetherServerChecked();
}

} // namespace game
