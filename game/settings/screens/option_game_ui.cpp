/*
 * Sets up the option screen's controls from the stored settings when it wakes, and opens the
 * publisher's pages on request. The language and vibration controls get their stored value before
 * their change handlers are bound. A new language is stored only after the player confirms it, and
 * the game then restarts. The notification text is not read directly but arrives through
 * NotiChanged.
 */
#include "game/settings/screens/option_game_ui.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "game/app/core/restart.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/settings/option_parameter.h"
#include "game/settings/publisher_sites.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(OptionGameUI, Component, FIELD(language, "Common/Language/Choice"), FIELD(quality, "Common/Quality/Choice"),
         FIELD(_notiState, "Common/Notification/State"), FIELD(vibration, "Common/Vibration/Switch"),
         FIELD(_btnTermofService, "Service/Terms"), FIELD(_btnPolicy, "Service/Policy"), FIELD(_btnPrivacy, "Service/Privacy"));

void OptionGameUI::OnWake() {
    SetLanguage();
    SetQuality();
    SetVibration();
    SetService();
    // Bound before the load, because LoadNotiData raises the event that sets the first text.
    COptionParameter::Instance().NotiChanged.Bind(this, &Self::SetNoteState);
    COptionParameter::LoadNotiData();
}

// The flag leaves the night switch out, so the text can say "on" while that one is off.
void OptionGameUI::SetNoteState(bool isAllOn) {
    _notiState->SetText(GetString("Common_Info_Push_All") + " " + GetString(isAllOn ? "Setting_On" : "Setting_Off"));
}

// The table lists the languages in the order that the whole game has for them.
void OptionGameUI::SetLanguage() {
    language->SetOptions(Split(CDefines::GetConfigureString(CONFIGURE_TYPE::CLIENT_OPTION_LANGUAGE), ","));
    // The list's position serves as the language index, here and in ChangeLanguage.
    language->Select(COptionParameter::GetCurrentLanguageIndex());
    language->selected.BindChanges(this, &Self::ChangeLanguage);
}

Async<> OptionGameUI::ChangeLanguage(int to) {
    int now = COptionParameter::GetCurrentLanguageIndex();
    // Also ends a call caused by Select(now) below, which would otherwise ask the player again.
    if (to == now) co_return;
    Ref<BasePopup> question = CPopupManager::ShowTwoButton("Common_Setting_Change_Language", "Common_Cancel", "Common_OK");
    if (!co_await question->Confirmed()) co_return language->Select(now);
    COptionParameter::SetCurrentLanguage(to);
    RestartGame();
}

// The player can choose a quality, but the choice has no effect and is not stored.
void OptionGameUI::SetQuality() { quality->SetOptions({GetString("Common_Info_High_Quality"), GetString("Common_Info_Standard_Quality")}); }

void OptionGameUI::SetVibration() {
    vibration->SetOn(COptionParameter::UseVib());
    vibration->isOn.BindChanges(this, [](bool on) {
        CSoundManager::PlayTouchSound();
        COptionParameter::UseVib(on);
    });
}

// The publisher has its pages in Korean and English, and others for Japan.
static std::string PageFor(const std::string& country, const std::string& page) {
    // For "terms_of_service", "JP" gives "/terms/terms_of_service_ja_inc" and "KR" gives
    // "/policy/terms_of_service.asp?locale=ko". Any other country, such as "US", gets the second
    // form with "en".
    if (country == "JP") return "/terms/" + page + "_ja_inc";
    return "/policy/" + page + ".asp?locale=" + (country == "KR" ? "ko" : "en");
}

static Async<> ShowPage(std::string page) { return CCorvaneSDK::ShowWebView(PublisherSites::Help() + page); }

void OptionGameUI::SetService() {
    // The joined country is looked up at each press, so the page follows what is known then.
    _btnTermofService->Bind(this, [] { return ShowPage(PageFor(CCorvaneSDK::GetJoinedCountryCode(), "terms_of_service")); });
    _btnPrivacy->Bind(this, [] { return ShowPage(PageFor(CCorvaneSDK::GetJoinedCountryCode(), "privacy_policy")); });
    _btnPolicy->Bind(this, [] { return ShowPage("/web/sarvi/policy"); });
    // Decided once on waking, and by GetCountryCode, not by the joined country that picks the
    // pages above.
    _btnPolicy->SetActive(ToKey(CCorvaneSDK::GetCountryCode()) == "kr");
}

} // namespace game
