/*
 * Puts a panel on the title screen whose named actions each exercise one part of the client, such
 * as requests, popups, tables or packages. Keep makes sure the panel is there, and Try runs the
 * action of a given name and shows how it ended. An action reports success through the text it
 * returns and failure by throwing. Some actions prepare others: Damage cuts the package that
 * Package then loads.
 */
#include "host/desk.h"
#include "engine/core/describe.h"
#include "engine/data/files.h"
#include "engine/data/packages.h"
#include "engine/device/native_bridge.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/loading/object_transaction.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/errors/common_client_exception.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_service.h"
#include "game/data/tables/data_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/cdn/cdn_exceptions.h"
#include "game/net/packet/packet_define.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/patch/lists/game_data_updater.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/shop/packets.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include "host/tour.h"
#include <algorithm>
#include <iterator>

namespace host {
using namespace game;

namespace {

constexpr const char* DamagedPackage = "cards/bexo/normal/bexo_day";

std::string Nick() { return CPlayer::Instance().NickName; }

// Reads the CDN configuration again, and tells what follows from it.
Async<std::string> Settings() {
    co_await CDNConfigManager::CDNConfigDataSave();
    CDNConfigManager::CheckCDNConfig();
    CDNConfigManager::CheckCDNConfig_Region();
    const ServerListData& server = *CDNConfigManager::Instance().curServerData;
    auto pathOf = [](const std::string& address) { return address.substr(address.find('/', 8)); };
    co_return Format("{0}, {1}, {2} s, {3}, {4}", server.type, server.corvaneZone, server.timeout, pathOf(server.cdnAddress),
                     pathOf(PacketDefine::Instance().HOST_NAME_GAME));
}

Async<std::string> Korea() {
    // Both getters are replaced, so that region and country agree. The replacements stay in place
    // after the action has ended.
    for (const char* getter : {"qtx_session_getRegion", "qtx_session_getCountryCode"})
        NativeBridge::Instance().Provide("Session", getter, [](const NativeCall&) { return std::string("KR"); });
    co_return "the player is in Korea";
}

Async<std::string> LogIn() {
    CS_AUTH_LOGIN request{.pid = CCorvaneSDK::GetPlayerID()};
    co_await Send(request);
    co_return Nick() + " is back";
}

Async<std::string> Top() {
    CS_MAIN_TOP request;
    co_await Send(request);
    co_return Format("{0} has {1} gems", Nick(), long(CPlayer::Instance().Gem));
}

Async<std::string> Quietly() {
    CS_RESOURCE_DATA_VERSION request;
    // The request runs without the loading indicator, unlike those of the other actions.
    auto answer = co_await Send(request, Indicator::Hidden);
    co_return answer->gd.empty() ? "no version" : "the versions are known";
}

Async<std::string> Buy() {
    CS_SHOP_BUY request;
    request.cnt = 1;
    co_await Send(request);
    co_return "bought";
}

Async<std::string> Popups() {
    // The alert is not awaited, so the question opens while it is still there, and both popups are
    // on screen together.
    CPopupManager::Alert("This one lies below.");
    co_await CPopupManager::ConfirmAsObservable("Go on?", "A question");
    co_return "agreed";
}

Async<std::string> Map() { co_return CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE) ? "on the way" : "refused"; }

Async<std::string> Gacha() {
    NavigationManager::GotoContent(CUIId::GACHA_UI);
    co_return "on the way";
}

Async<std::string> Damage() { // half a table, half a package
    for (const std::string& file : {GameDataUpdater::SavePath() + "/configure", Packages::Folder() + "/" + DamagedPackage}) {
        std::string bytes = ReadFile(file).value_or("");
        // A file of 1001 bytes keeps its first 500. A file that cannot be read counts as empty and
        // is written as such.
        WriteFile(file, bytes.substr(0, bytes.size() / 2));
    }
    // A package that is already in memory would hide the damage, so all are unloaded and the next
    // use has to read the file.
    Packages::UnloadAll();
    co_return "a table and a package are cut in half";
}

Async<std::string> Tables() {
    co_await CDataManager::RxPrealoadByThread();
    co_return "all tables are loaded";
}

Async<std::string> Picture() {
    constexpr long card = 310001001;
    co_return Utility::GetSprite(card) ? "the card has its picture" : "the card has no picture";
}

// What a scene loads before it enters. Where that fails, the game tells the player itself.
Async<std::string> Package() {
    CCoreServices::GetAssetService().Add_AssetBundle_To_LoadQueue({DamagedPackage});
    // The list of objects is empty, because only the package queued above is to be loaded.
    QueueTransactions()->AddTransaction<CObjectTransaction>(std::vector<std::string>());
    co_await LoadScene();
    co_return "the package is loaded";
}

Async<std::string> Missing() {
    // The path leads to no object, so this shows how a scene load deals with a missing one.
    QueueTransactions()->AddTransaction<CObjectTransaction>("UI/Nowhere");
    co_await LoadScene();
    co_return "it is there";
}

// Links the name that Try receives to a coroutine function. Nothing starts until that function is
// called.
struct Feature {
    std::string_view name;
    Async<std::string> (*use)();
};

constexpr Feature Features[] = {{"Settings", Settings}, {"LogIn", LogIn}, {"Top", Top},         {"Quietly", Quietly}, {"Buy", Buy},
                                {"Popups", Popups},     {"Map", Map},     {"Gacha", Gacha},     {"Damage", Damage},   {"Tables", Tables},
                                {"Picture", Picture},   {"Korea", Korea}, {"Package", Package}, {"Missing", Missing}};

} // namespace

DESCRIBE(Desk, Component, FIELD(Outcome, "Outcome"), METHOD(Try));

// Runs without end and checks once per frame. The panel appears only when the title waits for a
// touch, no fade is under way and no panel is shown yet. The copy is named "Desk" so that the next
// check finds it under "/Desk".
Async<> Desk::Keep() {
    for (;; co_await NextFrame())
        if (FindShown("/LauncherUI/Title/Auth/Touch") && !CStaticCanvas::Instance()->Fade->isFadeing && !FindShown("/Desk"))
            Template::Load("dev/desk")->Copy({}, "Desk");
}

// The name must be one of those in Features. It is taken by value, so the coroutine has its own
// copy while it is suspended.
Async<> Desk::Try(std::string name) {
    auto feature = std::find_if(std::begin(Features), std::end(Features), [&](const Feature& known) { return known.name == name; });
    Outcome->SetText("...");
    std::string outcome;
    // C++ does not allow co_await inside a catch block, so the error is copied here and its popup
    // is shown after the block.
    std::optional<CommonClientException> own; // a failure of the client's own
    try {
        outcome = co_await feature->use();
    } catch (const std::exception& failure) {
        outcome = failure.what();
        // An exception without a message is shown by its type's name, so the outcome is not blank.
        if (outcome.empty()) outcome = FullName(typeid(failure));
        if (auto* client = dynamic_cast<const CommonClientException*>(&failure)) own = *client;
        // A configuration error carries only a code, from which the client error for the popup is
        // built.
        if (auto* config = dynamic_cast<const CDNConfigException*>(&failure)) own.emplace(config->Code);
    }
    Outcome->SetText(outcome);
    // The outcome is written before this wait, so it can be read while the popup is open. Other
    // kinds of failure appear only as text.
    if (own) co_await CPopupManager::ShowClientErrorByCode(int(own->Code), own->ExtraCode);
}

} // namespace host
