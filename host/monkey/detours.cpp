/*
 * Does directly what would take a player many taps: enters a content, opens or closes popups,
 * restarts, or changes the language. All but the plain restart first ask where the player is, and
 * do nothing if the moment does not suit. The functions return an empty Async without waiting for
 * what they have set off; questions whose answers come later are handed to Asker, which keeps
 * their coroutines running.
 */
#include "host/monkey/detours.h"
#include "engine/device/scripted_device.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/common/types/intimacy_reward.h"
#include "game/data/resources/languages.h"
#include "game/sdk/desktop/panel.h"
#include "game/settings/option_parameter.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "host/monkey/dice.h"
#include "host/monkey/whereabouts.h"

namespace host::Detours {
using namespace game;

namespace {

// Waits for the answers to the questions that the detours ask, which nobody needs.
class Asker : public engine::Singleton<Asker> {
  public:
    // The singleton owns the coroutine, so the detour can return while the question is still open.
    static void Ask(Async<> question) { Instance().RunWhileAlive(IgnoreRefusal(std::move(question))); }

  private:
    // Takes the question by value, so that it lives in this coroutine's frame until it is
    // answered. An exception that ends it stops here, as nobody is waiting for the answer.
    static Async<> IgnoreRefusal(Async<> question) {
        try {
            co_await question;
        } catch (const std::exception&) {}
    }
};

} // namespace

static Async<> AskForStorage() {
    auto& device = static_cast<ScriptedDevice&>(Device::Instance());
    // With a permission left over from before, the check could pass without asking.
    device.permissions.clear();
    static constexpr Permission Answers[] = {Permission::Granted, Permission::Denied, Permission::DeniedForGood};
    // The launcher must be granted its own request, or the back key would quit the game there.
    ScopedValue answer(device.answer, AnyOf(Answers), Permission::Granted);
    // The chosen answer sits in the coroutine's frame and so applies until the check is over; then
    // the device grants again.
    co_await DevicePermissionCheckManager::CheckExternalStoragePermissionAndPass();
}

static MEMBER_TYPE AnyMember() { return MEMBER_TYPE(RandomInt(1, 8)); }

using Popups = CPopupManager;

// Lambdas without captures turn into plain function pointers, which lets the table be constexpr.
// As OpenPopup awaits nothing, an opener that yields an Async has to pass it to Asker::Ask.
static constexpr void (*Openers[])() = {
    [] { PlayerPopups::UserInfoProfile(); },
    [] { PlayerPopups::ShowPopupIntimacyList(); },
    [] { CommonPopups::ShowOptionPopup(); },
    [] { PlayerPopups::ShowPopupLevelUp(3, 2); },
    [] { PlayerPopups::ShowPopupLevelNotEnough(9); },
    [] { Popups::ShowTwoButton("A text", "No", "Yes"); },
    [] { Popups::CaptureAlert("A text"); },
    [] { Popups::Alert("Common_Server_Error_006"); },
    [] { Asker::Ask(Popups::ConfirmAsObservable("Go on?")); },
    [] { Asker::Ask(DownloadPopups::AskUseLTE()); },
    [] { Asker::Ask(DownloadPopups::ConfirmAutoDownloadAsObservable()); },
    [] { DownloadPopups::NotEnoughFreeSpace(); },
    [] { CommonPopups::ShowPopupNavigation(RandomInt(1, 6), "Common_Obtain_Way"); },
    [] { CommonPopups::ShowInputTextPopup("A title", "A text", InputKind(0), ButtonLayOutType(RandomInt(0, 3))); },
    [] { Asker::Ask(AskForStorage()); },
    [] { Popups::ShowTitleNotice("A title", "A text", ButtonLayOutType::TWO, "No", "Yes", true); },
    [] { CommonPopups::ShowExitPopup(); },
    [] { Asker::Ask(Popups::PacketRetryPopupByNetwrokError()); },
    [] { Asker::Ask(PlayerPopups::IntimacyLevelAsObservable(AnyMember(), 1, 2)); },
    [] { PlayerPopups::ShowPopupIntimacyMember_Mission(AnyMember(), 1, 10, 500); },
    [] { PlayerPopups::ShowRewardEffect({{REWARD_TYPE::GOLD, 0, 500}, {REWARD_TYPE::GEM, 0, 5}}, RandomFloat(0, 2)); },
    [] { Toast::MakeTextForContent("Saved.", MSG_TYPE::Notice, RandomFloat(0, 4)); },
    [] { Notifications::Show("A letter has come."); },
    [] { PlayerPopups::UserInfoIntroduction(PlayerPopups::UserInfoProfile()); },
    [] { PlayerPopups::UserNameChange(PlayerPopups::UserInfoProfile()); },
    [] { PlayerPopups::UserInfoProfileSelect(); },
    [] { PlayerPopups::ShowPopupItemSlot(); },
};

Async<> VisitContent() {
    // An id that is listed more often comes up more often: with an even pick, MAIN_STREAM_MAP has
    // 3 chances in 16 and CARD_MANAGERMENT 2.
    static constexpr int Contents[] = {CUIId::GACHA_UI,         CUIId::GACHA_BOARD,      CUIId::MAIN_STREAM_MAP,
                                       CUIId::AGENCY,           CUIId::FRIEND,           CUIId::COLLECTIONS,
                                       CUIId::MOBILE,           CUIId::COSMETIC,         CUIId::SHOP,
                                       CUIId::SHOP_MAGIC,       CUIId::PHOTO_ALBUM,      CUIId::ARCHIVE,
                                       CUIId::CARD_MANAGERMENT, CUIId::CARD_MANAGERMENT, CUIId::MAIN_STREAM_MAP,
                                       CUIId::MAIN_STREAM_MAP};
    bool staysInLobby = OneIn(4) || Whereabouts::IsInTutorial();
    // Only an empty reason means that the lobby is idle and may be left.
    if (!staysInLobby && Whereabouts::DescribeWhyLobbyIsNotIdle().empty()) NavigationManager::GotoContent(AnyOf(Contents));
    return {};
}

Async<> OpenPopup() {
    if (Whereabouts::IsInLobby() && !Whereabouts::IsInTutorial()) AnyOf(Openers)();
    return {};
}

Async<> ClosePopup() {
    if (!Whereabouts::IsInLobby() || Whereabouts::IsInTutorial()) return {};
    if (OneIn(4)) CPopupManager::RemoveAllPopup();
    else CPopupManager::RemoveCurrentPopup();
    return {};
}

Async<> Restart() {
    Utility::RestartGame();
    return {};
}

// As in the options, a restart follows: the patch fetches only the current language's texts.
Async<> ChangeLanguage() {
    if (Whereabouts::IsLaunching() || CorvaneS::Desktop::Panel::IsOpen()) return {}; // No player could reach the options now.
    // Set before the restart, because the patch that follows fetches the texts of the language
    // chosen by then. The pick may be the current language, which leaves a plain restart.
    COptionParameter::SetCurrentLanguage(RandomInt(0, LanguageCount));
    return Restart();
}

} // namespace host::Detours
