/*
 * Runs the card screen from opening to teardown. Initialize prepares the list, detail and two
 * effect layers, then asks the server to mark the cards as read, and only after the answer opens
 * the list. What it opens on depends on a request left in CardManagementManager by navigation, or
 * else on the tutorial step. The back key is held off by two separate means, a flag and a count of
 * BackKeyBlocked objects, and both must be clear before it works.
 */
#include "game/cards/card_management_canvas_manager.h"
#include "engine/scene/styles.h"
#include "game/app/core/core_services.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/loading/resource_load_helper.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/effects/card_exchange_effect_ui.h"
#include "game/cards/effects/card_making_effect_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/data/assets/asset_service.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/player/items/inventory_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/tutorial_popups.h"
#include <utility>

namespace game {

DESCRIBE(CardManagementCanvasManager, LayeredCanvasManager, FIELD(list, "PnlSafe/CardList"), FIELD(detail, "PnlSafe/CardManagement"),
         FIELD(makingEffect, "PnlSafe/CardReward_Making"), FIELD(exchangeEffect, "PnlSafe/CardReward_ExChange"));

void CardManagementCanvasManager::Initialize() {
    CSoundManager::PlayBGMSound(SoundLocationType::OST_017);
    // Stays set until RefreshAndOpenList has opened the list, so the player cannot go back from a
    // half-built screen.
    _bBlockBackBtn = true;
    RemoveAllBackEvent();
    InitUI();
    RunWhileAlive(RefreshAndOpenList());
}

void CardManagementCanvasManager::InitUI() {
    list->Initialize();
    detail->Initialize();
    makingEffect->Initilize();
    exchangeEffect->Initilize();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ChangeTitleColor(StyleColor("card-title"));
}

Async<> CardManagementCanvasManager::RefreshAndOpenList() {
    constexpr int MarkAsRead = 1;
    // After a refusal the player goes on with the cards that the inventory already has.
    co_await IsGranted(CInventoryManager::SendPacket_ReadMCard(MarkAsRead));
    OpenList();
    _bBlockBackBtn = false;
}

// A navigation request wins over the tutorial. Both of its fields are emptied as they are read, so
// that the next visit does not jump to the same card again.
void CardManagementCanvasManager::OpenList() {
    CardManagementManager& cards = CardManagementManager::Instance();
    if (cards._NaviMemberType != MEMBER_TYPE::MEMBER_NONE) {
        list->OpenUI(std::exchange(cards._NaviMemberType, MEMBER_TYPE::MEMBER_NONE));
        if (Ref<CMemberCardItem> card = std::exchange(cards._NaviMemberData, {})) list->OpenCardInfo(card, true, SortType::HaveCard);
        return;
    }
    const TutorialManager& tutorial = TutorialManager::Instance();
    int step = tutorial.CurrentStep;
    // The lesson covers the steps from PhoneHome up to, but not including, CardLevelUp. During it
    // the list opens on one member instead of all.
    bool isLevelUpLesson = tutorial.IsTutorial && step >= TutorialSteps::PhoneHome && step < TutorialSteps::CardLevelUp;
    list->OpenUI(isLevelUpLesson ? MEMBER_TYPE::MEMBER_PELUN : MEMBER_TYPE::MEMBER_QUELT);
    if (isLevelUpLesson) TutorialPopups::ShowCardLevelUpTutorial(step == TutorialSteps::PhoneHome);
}

void CardManagementCanvasManager::BackEventProcess() {
    if (_bBlockBackBtn || backKeyGuards > 0) return;
    // Goes from the innermost layer outwards: an open layer's back event first, then the sort
    // menu, and the screen itself only when neither is open.
    if (HasBackEvent()) RemoveBackEvent();
    else if (!list->CloseSortMenu()) ForceBackFromContent();
}

void CardManagementCanvasManager::ForceBackFromContent() {
    // Keeps a second key press from starting another exit while this one is under way.
    _bBlockBackBtn = true;
    NavigationManager::BackEventFromContent();
}

// The cards go with the scene, so that they stay in sight while the screen fades.
void CardManagementCanvasManager::OnDestroy() {
    // On quitting, the other objects may already be gone, so nothing is released.
    if (Stage::IsQuitting()) return;
    ReleaseUI();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
}

void CardManagementCanvasManager::ReleaseUI() {
    list->Release();
    detail->Release();
    makingEffect->Release();
    exchangeEffect->Release();
    ResourceLookups::ReleaseChildImg(ObjectRef());
    ResourceLoadHelper::UnloadCardThumbNailAssetBundles();
    RemoveAllBackEvent();
}

BackKeyBlocked::BackKeyBlocked() : screen(CardManagementCanvasManager::Instance()) {
    // A count rather than a flag lets guards overlap: with two alive, the key works again only
    // after both are destroyed.
    if (screen) ++screen->backKeyGuards;
}

BackKeyBlocked::~BackKeyBlocked() {
    // Tests the handle again, because the screen may have been unloaded during the guard's life.
    if (screen) --screen->backKeyGuards;
}

} // namespace game
