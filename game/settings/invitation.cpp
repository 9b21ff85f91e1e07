/*
 * Fetches an invitation link from the ticket service and puts it into a text message. Offer runs
 * the question and calls SmsCall for each attempt, which in turn awaits GetDeepLinkUrl. A failure
 * travels back as an optional without a value, then as false, and leaves the question open for
 * another try.
 */
#include "game/settings/invitation.h"
#include "engine/data/json.h"
#include "engine/device/device.h"
#include "engine/net/address.h"
#include "engine/net/http.h"
#include "game/data/resources/strings.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/service_settings.h"
#include "game/settings/option_parameter.h"
#include "game/settings/publisher_sites.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// The player's id goes in twice, as hostPid and as Pid. It is escaped so that a character such as
// & cannot split the form.
static std::string Form() {
    std::string player = Escaped(CPlayer::GetStatusLoginValue(PLAYER_STATUS::P_ID));
    return "gameCode=sarvi&gameScheme=zqsarvi&appNum=" + ServiceSettings::Get().appNumber +
           "&lang=" + Escaped(CDNConfigManager::GetLanguage(COptionParameter::GetCurrentLanguageIndex())) + "&hostPid=" + player +
           "&Pid=" + player;
}

// Goes through the members by position and takes the first one that reads as true as the grant,
// whatever its name. With {"result": false} the loop finds none and the link is empty.
static std::string LinkIn(const Json& answer) { // {"result": true, "url": "..."}
    for (int i = 0; i < answer.Size(); ++i)
        if (answer[i].Bool()) return answer["url"].Text();
    return "";
}

Async<std::optional<std::string>> Invitation::GetDeepLinkUrl() {
    std::string service = PublisherSites::Tickets();
    if (service.empty()) co_return std::nullopt;
    HttpRequest request(service + "/ver1/ticket/url", Form(), "application/x-www-form-urlencoded");
    request.headers.push_back({"Accept", "application/json"});
    HttpResponse answer = co_await Http::Send(request);
    if (!answer.IsSuccess()) co_return std::nullopt;
    co_return LinkIn(Json::Parse(answer.text));
}

Async<bool> Invitation::SmsCall() {
    NetworkLoading indicator;
    std::optional<std::string> link = co_await GetDeepLinkUrl();
    // This tests the optional and not the text, so an empty link still counts as success and the
    // message opens without one.
    if (!link) co_return false;
    std::string text = GetStringFormat("Friend_Invitation", *link);
    Device::Instance().SetClipboard(text);
    Device::Instance().Open("sms:?body=" + Escaped(text));
    co_return true;
}

Async<> Invitation::Offer() {
    Ref<BasePopup> question =
        CPopupManager::ShowTitleNotice("Common_SMS_Invite", "Common_SMS_Invite_Desc", ButtonLayOutType::TWO, "Common_Cancel", "Common_OK");
    // Any button other than ThirdButton ends the loop. After a failed attempt the same popup is
    // awaited again.
    while (co_await question->WaitForButton() == ThirdButton)
        if (co_await SmsCall()) co_return CPopupManager::RemoveAllPopup();
    question->Close();
}

} // namespace game
