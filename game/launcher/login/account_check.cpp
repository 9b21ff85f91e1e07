// The title's account check, between the publisher's sign-in and the patch.
#include "engine/data/preferences.h"
#include "game/app/core/restart.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/login/auth_manager.h"
#include "game/launcher/title/auth_canvas_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/refusals.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/publisher/corvane_sdk.h"
#include "game/sdk/session/channels.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/widget_steps.h"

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
    CAuthManager::Instance()->RunWhileAlive(LookForLinkedAccount());
}

// It plays for a new player, too, who has a few questions to answer before the intro brings its own music.
static void PlayTitleMusic() {
    CSoundManager::StopSound(SoundCategory::Background);
    CLauncherManager::GetCLauncherCanvasManager()->GetLandingIntro()->PlayBGSound(LANDING_INTRO_STEP::CHECK_SIGN);
}

static Async<> ShowCheckError(ERROR_CODE code) {
    return CPopupManager::ShowClientErrorByCode(int(code), std::to_string(int(PACKET_ID::CHECK)));
}

static Async<> ShowRefusal(ERROR_CODE refusal) {
    if (!CPopupManager::HasErrorPopup()) co_await ShowCheckError(refusal);
    co_await Until([] { return !CPopupManager::HasErrorPopup(); });
}

// Asks what to do about a saved game that the server cannot read. It stays there for repair in either case.
static Async<bool> WantsNewGame() {
    Ref<BasePopup> question =
        CPopupManager::ShowTwoButton("Error_Saved_Game_Start_New", "Common_Server_Error_BTN_001", "Common_Launcher_NewGame");
    IgnoreTapsAtFirst(question->GetObject()); // "New game" lies where the message before had its button.
    co_return co_await question->Confirmed();
}

// A device that has lost its preferences signs in as somebody new. To its player, this is a saved game that cannot be read.
static ERROR_CODE WithoutLostPreferences(ERROR_CODE refusal) {
    if (refusal != ERROR_CODE::NOT_EXIST_ACCOUNT || !Preferences::Has(Preferences::LostKey)) return refusal;
    ShowErrorPopup(int(PACKET_ID::CHECK), ERROR_CODE::DB_ERROR, {});
    return ERROR_CODE::DB_ERROR;
}

// Returns whether the sign-in goes on as for a player without an account.
static Async<bool> GoesOnAfter(ERROR_CODE refusal) {
    refusal = WithoutLostPreferences(refusal);
    if (refusal == ERROR_CODE::NOT_EXIST_ACCOUNT) co_return true;
    co_await ShowRefusal(refusal);
    if (refusal != ERROR_CODE::DB_ERROR) co_return false;
    if (!co_await WantsNewGame()) co_return false;
    Preferences::Delete(Preferences::LostKey);
    co_return true;
}

Async<> CAuthCanvasManager::SignProcessingCompleted() {
    CCorvaneSDK::SetCommonLogUpdateEventDelegate();
    CS_AUTH_CHECK request{.pid = CCorvaneSDK::GetPlayerID(), .region = CCorvaneSDK::GetRegion()};
    Json account;
    std::optional<ERROR_CODE> refusal;
    try {
        auto answer = co_await Send(request, Indicator::Hidden);
        account = answer.Data[AccountCheck::Place];
    } catch (const PacketException& failure) {
        refusal = failure.ErrorCode;
    }
    if (refusal) {
        // Sending the check again would not do: the server may have moved, and only a restart reads its address anew.
        if (!co_await GoesOnAfter(*refusal)) co_return RestartGame();
        PlayTitleMusic();
        co_return GoOnWithoutAccount();
    }

    Preferences::Delete(Preferences::LostKey); // The player has an account again, perhaps a linked one.

    // A missing nickname is not an empty one, which would send an existing player through the sign-up.
    if (!account["nick"]) co_await ShowCheckError(ERROR_CODE::UNKNOWN_ERROR);

    AccountCheck checked = account.As<AccountCheck>();
    auth_check_nick_name = checked.nick;
    CAuthManager::Instance()->ChinaRNAuth = checked.china_name_check;
    PlayTitleMusic();
    CAuthManager::WhetherServerChecked();
}

} // namespace game
