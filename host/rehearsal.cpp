// Where tours try what no road leads to yet. A new player is signed in at the local server, with all tables and cards on the
// device; then whatever is wanted is given or shown by name.
//     --look dev/rehearsal --server-program build/server/local_server --tour tests/tours/profile.tour
#include "engine/data/files.h"
#include "engine/data/packages.h"
#include "engine/scene/template.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/records/reward_db.h"
#include "game/common/types/ids.h"
#include "game/common/types/intimacy_reward.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_manager.h"
#include "game/net/packet/packet_define.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/popup/popup_manager.h"
#include "host/download.h"
#include "host/tour/give.h"

using namespace game;

namespace host {

class Rehearsal : public Component {
    COMPONENT(Rehearsal)
  public:
    Async<> SignIn(std::string nick);
    Async<> Give(std::string wanted); // as the server's Reward takes it; shown as a package
    Async<> GiveFlying(std::string gold); // shown as icons that fly to the header
    void Options();
    void Header(std::string form); // "MAIN" or "SUB"

    void Say(std::string text) { Toast::MakeTextForContent(text, MSG_TYPE::Notice, 2); }

    void Warn(std::string text) { Notifications::Show(text); }

    void Profile() { CPopupManager::UserInfoProfile(); }

    void Friendships() { CPopupManager::ShowPopupIntimacyList(); }

    void LevelUp() { CPopupManager::ShowPopupLevelUp(CPlayer::Instance().Level, CPlayer::GetStatusValue(PLAYER_STATUS::PRE_LV)); }
};

DESCRIBE(Rehearsal, Component, METHOD(SignIn), METHOD(Give), METHOD(GiveFlying), METHOD(Options), METHOD(Header), METHOD(Say), METHOD(Warn),
         METHOD(Profile), METHOD(Friendships), METHOD(LevelUp));

Async<> Rehearsal::SignIn(std::string nick) {
    Download();
    for (const std::string& file : FilesBelow(Packages::Folder() + "/cards")) Packages::LoadNow(file.substr(Packages::Folder().size() + 1));
    if (!CStaticCanvas::Instance()) { // on the title there is one
        CResourceManager::Prepare();
        Template::Load("static_canvas")->Copy({}, "static_canvas")->Get<CStaticCanvas>()->SetSubPreProcessObject();
    }
    CDataManager::PreloadOnEditor();
    PacketDefine::Instance().SetServers(Stage::Settings().server, Stage::Settings().server);
    CS_AUTH_SIGNIN account{.pid = nick, .nick = nick};
    auto signedIn = co_await Send(account);
    CPlayer::SetStatusValue(PLAYER_STATUS::USER_ID, signedIn.Data["sign"]["uid"].Text());
    CS_AUTH_GAME_SIGNIN first{.uid = signedIn.Data["sign"]["uid"].Text(), .secret = signedIn.Data["sign"]["secret"].Text()};
    co_await Send(first);
    CS_MAIN_ON_LOGIN login;
    auto main = co_await Send(login);
    for (int i = 0; i < main.Data["main"]["inven"].Size(); ++i)
        CInventoryManager::SetNormalInvenItem(main.Data["main"]["inven"][i].As<ITEMDB>());
    co_await CInventoryManager::SendPacket_GetMCardList(0);
    co_await CInventoryManager::ReqCosmeticInvenList();
    Object::Create("Ready"); // for the tour to wait for
}

void Rehearsal::Header(std::string form) {
    if (!HUDManager::Instance()) {
        Template::Load(CPrefabPath::HUD)->Copy(CStaticCanvas::Instance()->ScreenRootObject)->SetSiblingIndex(0);
        HUDManager::Instance()->InitObserve();
    }
    HUDManager::Instance()->Show(form == "SUB" ? HUD_TYPE::SUB : HUD_TYPE::MAIN, "Common_Obtain_Way");
}

Async<> Rehearsal::Give(std::string wanted) {
    RewardDB reward = co_await AskForGoods(wanted);
    if (reward.intimacy.empty()) CPopupManager::ShowPopupItemPackage(reward, "", "");
}

Async<> Rehearsal::GiveFlying(std::string gold) {
    RewardDB reward = co_await AskForGoods("{\"gold\": " + gold + "}");
    CPopupManager::ShowRewardEffect({{REWARD_TYPE::GOLD, 0, reward.gold.value_or(0)}}, 0);
}

void Rehearsal::Options() {
    Object::Create("Director")->Add<CDirector>()->SetEnabled(false); // another language clears the screen, and no scene follows
    CPopupManager::ShowOptionPopup();
}

} // namespace host
