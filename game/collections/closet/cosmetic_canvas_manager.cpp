/*
 * Runs the closet screen: a page for each member, the clothes list, the sliding panels and a
 * full-screen mode for photos. OnWake binds the buttons, lists and model events while both lists
 * are empty; Initialize resets the screen and starts Load, which fetches the data and then builds
 * the pages. The model's CurrentPageIndex ties the parts together: turning a page writes it, and
 * the dots and the page lookup read it. The model offers clothes through an event that refills the
 * list. The back key leads through BackEventProcess to ClosetBackContent.
 */
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/closet/editor/cosmetic_speech_obj.h"
#include "game/collections/closet/editor/sticker_view_controller.h"
#include "game/collections/closet/menus/cosmetic_bot_menu.h"
#include "game/collections/closet/menus/cosmetic_slots.h"
#include "game/collections/closet/menus/cosmetic_tab.h"
#include "game/collections/closet/page/cosmetic_page_obj_info.h"
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_ui.h"
#include "game/common/singleton.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/widget_steps.h"
#include <utility>

namespace game {
using enum CCosmeticManager::COSMETIC_STATE;
using PanelState = StickerViewController::StickerPanelState;

// The object "Pages" is bound twice, as CosmeticUIObject for showing and hiding and as the list
// view of the member pages, so hiding the one hides the other.
DESCRIBE(CCosmeticCanvasManager, ICanvasManager, FIELD(CosmeticUIObject, "Pages"), FIELD(CosmeticBotUIObject, "SafeArea/Bottom"),
         FIELD(CosmeticClosetUIObject, "SafeArea/Closet"), FIELD(cosmeticPageLoopListView, "Pages"),
         FIELD(mClothesListView, "SafeArea/Closet/SidePanel/Clothes"), FIELD(CollectionUIRootObject, "SafeArea/Bottom/CollectionRoot"),
         FIELD(CollectionUIBtnObject, "SafeArea/Bottom/CollectionRoot/Collection"), FIELD(FaceDotList, "SafeArea/Bottom/Dots"),
         FIELD(FaceDotObject, "Dot"), FIELD(ClosetButtonObject, "SafeArea/Bottom/MenuRoot"),
         FIELD(UIViewChangeObject, "SafeArea/Bottom/ViewChange"), FIELD(HideDotGroupObject, "SafeArea/Bottom/ViewChange/HideDotGroup"),
         FIELD(HideUIButtonObject, "SafeArea/Bottom/ViewChange/HideDotGroup/HideUIButtonObject/HideUI"),
         FIELD(ShowUIButtonObject, "SafeArea/Bottom/ViewChange/HideDotGroup/HideUIButtonObject/ShowUI"),
         FIELD(ScreenShotButtonObject, "SafeArea/Bottom/ViewChange/HideDotGroup/HideUIButtonObject/ScreenshotButton"),
         FIELD(SharingButton, "SafeArea/Bottom/ViewChange/HideDotGroup/HideUIButtonObject/SharingButton"),
         FIELD(CosmeticViewRootLayer, "SafeArea/Closet/SidePanel"), FIELD(ChangeClothesButtonRootObject, "SafeArea/Closet/Decision"),
         FIELD(ChangeClothesButtonObject, "SafeArea/Closet/Decision/Save"),
         FIELD(RestoreButtonRootObject, "SafeArea/Closet/Decision/RestoreRoot"),
         FIELD(RestoreButtonObject, "SafeArea/Closet/Decision/RestoreRoot/Restore"), FIELD(SelectedColor), FIELD(NonSelectedColor),
         FIELD(EmptyListObject, "SafeArea/Closet/SidePanel/Empty"), FIELD(ClothesUIObjectBottom, "SafeArea/Bottom/NamePlate"),
         FIELD(CollectBarSliderObj, "SafeArea/Bottom/NamePlate/Bar"), FIELD(CollectBarCountObj, "SafeArea/Bottom/NamePlate/Count"),
         FIELD(CollectBarMaxObj, "SafeArea/Bottom/NamePlate/Max"), FIELD(PageNameObject, "SafeArea/Bottom/NamePlate/Name"),
         FIELD(MenuCollectionUIObject, "CollectionBook"), FIELD(StickerViewArea, "SafeArea/Closet/StickerArea", Optional),
         FIELD(StickerViewRootLayer, "SafeArea/Closet/StickerArea/Panel"), FIELD(editHint, "SafeArea/Closet/EditHint"),
         FIELD(CosmeticScreenShotObject, "Capture"), FIELD(RootSafeAreaObject, "SafeArea"), FIELD(WaterMark, "SafeArea/WaterMark"),
         FIELD(CosmeticTab, "SafeArea/Closet/SidePanel/Category"), FIELD(CosmeticBotMenu, "SafeArea/Bottom/MenuRoot/BotMenu"));

static CCosmeticManager& Model() { return CCosmeticManager::Instance(); }

// Searches the stage only while no closet is known, and keeps the result for later calls.
Ref<CCosmeticCanvasManager> CCosmeticCanvasManager::Instance() {
    struct Known : Singleton<Known, Forgets::Nothing> {
        Ref<CCosmeticCanvasManager> closet;
    };

    Ref<CCosmeticCanvasManager>& closet = Known::Instance().closet;
    if (!closet) closet = Stage::Find<CCosmeticCanvasManager>(true);
    return closet;
}

void CCosmeticCanvasManager::OnWake() {
    CSoundManager::PlayBGMSound(SoundLocationType::STYLING);
    // Switched off again in OnDestroy, so that it does not outlast the closet.
    Input::SetMultiTouch(true);
    ScreenShotButtonObject->SetActive(false);
    ScreenShotButtonObject->Bind(this, &Self::ClickScreenShotBtn, ShortRest);
    HideUIButtonObject->Bind(this, &Self::OnHideUITapped, ShortRest);
    ShowUIButtonObject->Bind(this, &Self::OnShowUITapped, ShortRest);
    RestoreButtonObject->Bind(this, &Self::OnRestoreTapped, ShortRest);
    ChangeClothesButtonObject->Bind(this, &Self::OnSaveTapped, ShortRest);
    CollectionUIBtnObject->Bind(this, &Self::OnCollectionTapped, ShortRest);
    SharingButton->Bind(this, &Self::ClickSharingBtn, ShortRest);
    // Binds both lists without rows, since the pages wait for Load and the clothes for an offer
    // from the model.
    InitPageScrollView();
    Model().ClothesOffered.Bind(this, &Self::RecycleClothesList);
    Model().MarksChanged.Bind(this, &Self::ChangeClosetBtnReddotState);
    Model().CollectionRewardWaits.Bind(this, &Self::SetMainCollectBtnReddot);
}

// A link can take the player out of the closet too, so the model is ended here as well.
void CCosmeticCanvasManager::OnDestroy() {
    if (Stage::IsQuitting()) return;
    Input::SetMultiTouch(false);
    // ClosetBackContent ends the model too, so on the usual way out this is a second call, which
    // has to do no harm.
    Model().CosmeticProcessTermination();
}

// Opening.

void CCosmeticCanvasManager::Initialize() {
    activity = Activity::None;
    Model().CollectOwnedSets();
    HideUIButtonObject->SetActive(true);
    // BackEventProcess takes an active show button as the sign of full-screen mode, so it has to
    // start hidden.
    ShowUIButtonObject->SetActive(false);
    EmptyClothesSlotList(false);
    PictorialBookManager::SetActiveCollectionList();
    if (CDirector::GetCurrentSceneID() == CSceneId::MAIN_PAGE_SCENE) MainPageMenuBottom::FoldingState() = false;
    if (Ref<StickerViewController> panel = GetStickerViewController()) panel->Initialized();
    RunWhileAlive(Load());
}

// The closet uncovers the screen itself. It must do so after a refusal too, or the player is left in the dark.
Async<> CCosmeticCanvasManager::Load() {
    constexpr float FadeSeconds = 0.2f;
    // Carries a refusal out of the handler, because C++ allows no co_await inside a catch block.
    bool isLoaded = true;
    try {
        co_await CInventoryManager::ReqCosmeticInvenList();
        co_await CCosmeticManager::ReqCosmeticMemberEquipItemID();
        // Runs after the worn items have been requested, because PreloadWornParts reads them from
        // the members.
        InitCosmeticPageScene();
        // Not awaited, so the screen is uncovered without waiting for it, and a refusal here does
        // not close the closet.
        RunWhileAlive(UnlessRefused(*this, CCosmeticManager::ReqCosmeticCollectionList())); // For the mark on the book.
    } catch (const PacketException&) {
        isLoaded = false;
    }
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) canvas->Fade->StartFadeAnim(FADE_TYPE::IN, FadeSeconds);
    if (isLoaded) co_return;
    co_await Until([] { return !CPopupManager::HasSomePopup(); }); // The player reads why first.
    ClosetBackContent();
}

// On a screen taller than 9:16 the pages stand further apart.
static float PageGap(Vec2 screen) {
    constexpr float ReferenceRatio = 0.5625f;
    // A screen of 1080 by 2400 has the ratio 0.45, and 1080 * (0.5625 / 0.45) - 1080 = 270, which
    // makes page and gap together as wide as a 9:16 page of that height. At 1080 by 1920 the
    // reference ratio is met and the gap is 0. The test for ratio > 0 also guards the division.
    float ratio = DivideOrZero(screen.x, screen.y);
    return ratio > 0 && ratio < ReferenceRatio ? screen.x * (ReferenceRatio / ratio) - screen.x : 0;
}

void CCosmeticCanvasManager::InitPageScrollView() {
    Ref<ListView> pages = cosmeticPageLoopListView;
    pages->gap = PageGap(GetObject().GetSize());
    pages->Bind(this, &Self::PageAt);
    pages->dragBegan.Bind(this, &Self::OnPageDragBegan);
    pages->nearest.BindChanges(this, &Self::OnPageChanged);
    pages->rested.Bind(this, &Self::OnPageRested);
    pages->SetCount(0);
    mClothesListView->Bind(this, &Self::OnGetCosmeticPartsItemByIndex);
    mClothesListView->SetCount(0);
}

// Loads the pictures of what every member wears, so that turning a page waits for none.
static void PreloadWornParts() {
    for (Ref<CMember> member : CMemberManager::GetMemberDataList())
        for (COSMETIC_ITEM_TYPE slot : ClothesSlots) {
            auto item = CItemManager::GetCosmeticData(member->GetEquipCosmeticID(slot));
            if (!item) continue;
            ResourceLookups::GetSprite(item->ResourceID);
            ResourceLookups::GetSprite(item->ThumbnailID);
        }
}

// Builds the screen from the loaded data, and the order matters: the model is set up before its
// CurrentPageIndex is read, the list has its rows before it moves to one, and the dots exist
// before ShowCurrentMember colours them.
void CCosmeticCanvasManager::InitCosmeticPageScene() {
    int memberCount = CMemberManager::GetMemeberCount();
    PreloadWornParts();
    Model().InitCosmeticManager();
    SetCosmeticDefaultMenuStatus(true);
    cosmeticPageLoopListView->SetCount(memberCount);
    cosmeticPageLoopListView->MoveTo(Model().CurrentPageIndex);
    // Old dots go first, so that a second run does not add a second set.
    ObjectHelpers::DestroyAllChild(FaceDotList);
    for (int page = 0; page < memberCount; ++page) FaceDotObject->Copy(FaceDotList)->SetActive(true);
    ShowCurrentMember();
    Model().InitStickerSpeechData();
}

// The member pages.

Component* CCosmeticCanvasManager::PageAt(int index) {
    if (index < 0 || index >= CMemberManager::GetMemeberCount()) return nullptr;
    auto* page = cosmeticPageLoopListView->Take<CCosmeticPageObjInfo>("MemberCosmetic");
    // The index is only a position in the list; GetMemberType turns it into the member.
    if (Ref<CMember> member = CMemberManager::GetMemberData(CMemberManager::GetMemberType(index))) page->SetPageInfoData(member, false);
    return page;
}

void CCosmeticCanvasManager::OnPageDragBegan() {
    CSoundManager::PlayEffect(SE_Member_Change);
    // In full-screen mode the capture buttons leave while a page turns, and OnPageRested brings
    // them back. Despite its name, isHideAnimationPlaying stays true for as long as that mode
    // lasts.
    if (isHideAnimationPlaying) ShowCaptureButtons(false);
}

void CCosmeticCanvasManager::OnPageRested() {
    if (isHideAnimationPlaying) ShowCaptureButtons(true);
}

void CCosmeticCanvasManager::OnPageChanged(int index) {
    if (index < 0) return;
    CCosmeticManager& model = Model();
    // Comes first, because ShowCurrentMember below marks the dot of this page.
    model.CurrentPageIndex = index;
    ShowCurrentMember();
    model.CheckClothPartsReddot();
    // What was tried on or edited for the last member must not pass to the next one.
    model.ResetPreviewClothesPartsDictionary();
    model.ResetStickerSpeechData();
    Ref<StickerViewController> panel = GetStickerViewController();
    if (panel && panel->eStickerPanelState != PanelState::STICKER) panel->SetTabMode(PanelState::STICKER);
    // A second finger can open a tab while the first one still turns the page.
    if (model.CosmeticState == CLOSET_EQUIP_PAGE) model.OfferClothes(CosmeticBotMenu->current_cosmetic_tab_type);
}

// Brings the dots, the name and the collection bar in line with the model's current page, after
// the first build and after each turn.
void CCosmeticCanvasManager::ShowCurrentMember() {
    UpdateFaceDot();
    SetPageNameText(Model().GetCurrentMemberType());
    SetCollectStatusBar(Model().GetCosmeticPartsCurrentCount(), Model().GetCosmeticPartsMaxCount());
}

// Returns null while the list shows no row for the current page, so callers must check it.
Ref<CCosmeticPageObjInfo> CCosmeticCanvasManager::GetCurrentCosmeticPage() const {
    Ref<Object> row = cosmeticPageLoopListView->ShownRow(Model().CurrentPageIndex);
    return row ? row->Get<CCosmeticPageObjInfo>() : nullptr;
}

void CCosmeticCanvasManager::UpdateClothesPartsInClosetPage(COSMETIC_ITEM_TYPE slot, long itemId) {
    if (Ref<CCosmeticPageObjInfo> page = GetCurrentCosmeticPage()) page->SetClothesPartsSprite(slot, itemId);
}

void CCosmeticCanvasManager::ChangePageScrolling(bool isActive) { cosmeticPageLoopListView->scrollable = isActive; }

// Both full-screen buttons wait for this, so that the mode does not change in the middle of a
// swipe.
bool CCosmeticCanvasManager::IsPageAtRest() const { return cosmeticPageLoopListView->GetVelocity().x == 0; }

void CCosmeticCanvasManager::UpdateFaceDot() {
    // A dot's place among its siblings is its page number, so FaceDotList must hold nothing but
    // dots.
    for (Ref<Object> dot : FaceDotList->Children())
        dot->Get<Graphic>()->SetColor(dot->SiblingIndex() == Model().CurrentPageIndex ? SelectedColor : NonSelectedColor);
}

void CCosmeticCanvasManager::SetPageNameText(MEMBER_TYPE member) {
    constexpr int KeyNumberOffset = 7; // The names of members 1 to 7 have the numbers 8 to 14.
    PageNameObject->SetText(GetString(Format("Common_Item_Name_{0}", int(member) + KeyNumberOffset)));
}

void CCosmeticCanvasManager::SetCollectStatusBar(int count, int maxCount) {
    CollectBarCountObj->SetText(std::to_string(count));
    CollectBarMaxObj->SetText(Format("/{0}", maxCount));
    // 12 of 48 parts fill a quarter of the bar.
    CollectBarSliderObj->SetValue(DivideOrZero(float(count), float(maxCount)));
}

void CCosmeticCanvasManager::SetMainCollectBtnReddot(bool isActive) {
    CollectionUIBtnObject->GetObject().Find("NewIcon")->SetActive(isActive);
}

void CCosmeticCanvasManager::SetCosmeticDefaultMenuStatus(bool isActive) {
    for (Ref<Object> root : {CosmeticUIObject, CosmeticBotUIObject, CosmeticClosetUIObject}) root->SetActive(isActive);
}

void CCosmeticCanvasManager::OnCollectionTapped() {
    // In full-screen mode the tap is ignored. Otherwise the book is set up first, and then the
    // three closet roots are hidden, the member pages among them.
    if (!isHideAnimationPlaying) {
        MenuCollectionUIObject->Get<PictorialBookCosmeticUI>()->Initialize();
        SetCosmeticDefaultMenuStatus(false);
    }
}

// Full-screen mode.

void CCosmeticCanvasManager::ScreenEventSetBottomObject(bool isActive) {
    FaceDotList->SetActive(isActive);
    UIViewChangeObject->SetActive(isActive);
}

// Sharing needs an adult player as well as isShown; the screenshot needs only isShown.
void CCosmeticCanvasManager::ShowCaptureButtons(bool isShown) {
    ScreenShotButtonObject->SetActive(isShown);
    SharingButton->SetActive(isShown && CPlayer::GetCoppaState() == COPPA_STATUS::ADULT);
}

// Sets the flag and the parts that change at once. The sliding parts are moved by HideMemberPageUI
// and ShowUI, which the two tap handlers call just before this.
void CCosmeticCanvasManager::SetFullScreenMode(bool isOn) {
    isHideAnimationPlaying = isOn;
    CosmeticBotMenu->SetActive(!isOn);
    ShowCaptureButtons(isOn);
    WaterMark->SetActive(isOn);
}

void CCosmeticCanvasManager::OnHideUITapped() {
    if (IsPageAtRest() && !isHideAnimationPlaying) {
        HideMemberPageUI(true);
        SetFullScreenMode(true);
    }
}

void CCosmeticCanvasManager::OnShowUITapped() {
    if (IsPageAtRest()) {
        ShowUI();
        SetFullScreenMode(false);
    }
}

// With isHideHUD false, the HUD and the name plate stay and only the menu and the collection
// button slide away; either way the show button appears.
void CCosmeticCanvasManager::HideMemberPageUI(bool isHideHUD) {
    if (isHideHUD) {
        if (Ref<HUDManager> hud = HUDManager::Instance()) hud->HideAnimation();
        PlayTweens(ClothesUIObjectBottom);
    }
    PlayTweens(ClosetButtonObject);
    PlayTweens(CollectionUIRootObject);
    ShowUIButtonObject->SetActive(true);
}

void CCosmeticCanvasManager::ShowUI() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ShowAnimation();
    for (Ref<Object> part : {ClothesUIObjectBottom, ClosetButtonObject, CollectionUIRootObject}) RewindTweens(part);
    ChangePageScrolling(true);
    ShowUIButtonObject->SetActive(false);
}

// The clothes list.

Component* CCosmeticCanvasManager::OnGetCosmeticPartsItemByIndex(int row) {
    if (row < 0 || row >= ClosetPartsTotalCount) return nullptr;
    // The list has two kinds of rows: single items, or whole sets while the model offers sets.
    // Both fill only the first slot of a row.
    if (!Model().OffersSets()) {
        auto* items = mClothesListView->Take<CCosmeticItemList>("CosmeticItemInfo");
        Ref<CCosmeticSlotInfo> slot = items->mItemList.at(0);
        slot->GetObject().SetName(Format("SubItem{0}", row));
        slot->SetSlotData(Model().GetClosetItem(row));
        return items;
    }
    const auto& sets = Model().GetMemberCollectData();
    // The row count comes from the last offer but the sets are read from the model now, so the row
    // is checked against them as well.
    if (row >= std::ssize(sets)) return nullptr;
    auto* setRow = mClothesListView->Take<CCosmeticItemSetList>("CosmeticSet");
    setRow->mItemList.at(0)->SetData(sets[row]);
    return setRow;
}

void CCosmeticCanvasManager::RecycleClothesList(int count) {
    // Stored before SetCount, because OnGetCosmeticPartsItemByIndex refuses rows from this count
    // on.
    ClosetPartsTotalCount = count;
    mClothesListView->SetCount(count);
    if (count > 0) mClothesListView->MoveTo(0);
    EmptyClothesSlotList(count == 0);
}

void CCosmeticCanvasManager::EmptyClothesSlotList(bool isActive) { EmptyListObject->SetActive(isActive); }

// Walks only the rows on show, as do the two methods below.
void CCosmeticCanvasManager::UnselectClothesSlotListView() {
    for (Ref<Object> row : mClothesListView->ShownRows()) row->InChildren<CosmeticSlot>()->DisableSelectIcon();
}

void CCosmeticCanvasManager::ReflashEquipSlotIcon() {
    for (Ref<Object> row : mClothesListView->ShownRows()) row->InChildren<CosmeticSlot>()->ReflashEquipIcon();
}

void CCosmeticCanvasManager::RevertSelectClothesSlot() {
    // The worn item is found by its id, so a list that does not show it gets no mark. A row
    // without a CCosmeticSlotInfo is passed over.
    long worn = Model().CurrentMember()->GetEquipCosmeticID(Model().CurrentSlotListViewClothesItemType());
    for (Ref<Object> row : mClothesListView->ShownRows())
        if (auto slot = row->InChildren<CCosmeticSlotInfo>(); slot && slot->GetSlotItemID() == worn) slot->ActiveSelectIcon();
}

void CCosmeticCanvasManager::ShowCosmeticViewRootLayer() { CosmeticViewRootLayer->SetActive(true); }

// Does not switch the layer off itself, but leaves the closing to the bottom menu.
void CCosmeticCanvasManager::HideCosmeticViewRootLayer() { CosmeticBotMenu->ClosetDirection(false); }

void CCosmeticCanvasManager::InitCosmeticViewLayer() {
    // With this layer open a swipe must not turn the page; ShowUI allows scrolling again.
    ChangePageScrolling(false);
    ShowCosmeticViewRootLayer();
    // Lays the rows out again with the count of the last offer.
    mClothesListView->SetCount(ClosetPartsTotalCount);
}

void CCosmeticCanvasManager::RewindCosmeticViewRootLayer() { RewindTweens(CosmeticViewRootLayer); }

// The sticker panel is moved against the side panel: it is rewound here, where the side panel
// would play, and played in RewindSideMenuPanel.
void CCosmeticCanvasManager::PlaySideMenuPanel() {
    PlayTweens(ChangeClothesButtonRootObject);
    if (Model().CosmeticState == CLOSET_STICKER_PAGE) RewindStickerMenuPanel();
    else PlayTweens(CosmeticViewRootLayer);
}

// keepsSaveButton leaves the save and restore buttons where they are. The side panel is rewound in
// either case; the sticker panel plays only on the sticker page, and only while its area is
// inactive.
void CCosmeticCanvasManager::RewindSideMenuPanel(bool keepsSaveButton) {
    if (!keepsSaveButton) RewindTweens(ChangeClothesButtonRootObject);
    RewindCosmeticViewRootLayer();
    if (Model().CosmeticState == CLOSET_STICKER_PAGE && !StickerViewArea->IsActiveSelf()) PlayStickerMenuPanel();
}

// The buttons beside the member slide out before a panel comes in there.
void CCosmeticCanvasManager::PlayHideDotGroupObject() {
    PlayTweens(HideDotGroupObject);
    PlayTweens(CollectionUIRootObject);
}

void CCosmeticCanvasManager::RewindHideDotGroupObject() {
    RewindTweens(HideDotGroupObject);
    RewindTweens(CollectionUIRootObject);
}

void CCosmeticCanvasManager::SetCometicBotMenu(bool isActive, bool isStickerMode) {
    if (isStickerMode) CosmeticBotMenu->ClosetDirectionWithSticker(isActive);
    else CosmeticBotMenu->SetActive(isActive);
}

void CCosmeticCanvasManager::DisplayDivisionToggle(bool isShow, COSMETIC_TAB_TYPE tab) { CosmeticTab->DisplayDivisionToggle(isShow, tab); }

void CCosmeticCanvasManager::ChangeClosetBtnReddotState() { CosmeticBotMenu->CheckTabRedDot(); }

// Leaving.

void CCosmeticCanvasManager::EnableDetailSetInfoPage() { _BackEvent = {this, &Self::ReturnCosmeticMemberPage}; }

// The lists go with the scene, so that the member stays in sight while the screen fades.
void CCosmeticCanvasManager::BackEventProcess() {
    // The order decides who gets the back key: a running send swallows it, then a _BackEvent that
    // has been set takes it, then full-screen mode ends, and only after that is the closet left.
    if (activity == Activity::SendingPacketData) return;
    if (_BackEvent) return _BackEvent();
    if (ShowUIButtonObject->GetObject().IsActiveSelf()) { // The member stands alone for a photo.
        if (ShowUIButtonObject->CanBeTapped()) ShowUIButtonObject->Click();
        return;
    }
    // Without seen marks to report, the closet is left at once; otherwise ReportSeenAndLeave sends
    // them first and leaves afterwards.
    if (Model().GetReddotClearListCount() < 1) ClosetBackContent();
    else RunWhileAlive(ReportSeenAndLeave());
    CPopupManager::RemoveAllPopup();
}

Async<> CCosmeticCanvasManager::ReportSeenAndLeave() {
    co_await Model().SendPacketClearReddotList();
    ClosetBackContent();
}

// The back key and a failed load both end here. The model is ended before the resource pool is
// emptied, the HUD is brought back if there is one, and the navigation away comes last.
void CCosmeticCanvasManager::ClosetBackContent() {
    Model().CosmeticProcessTermination();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        hud->Show(HUD_TYPE::SUB);
        hud->ShowAnimation();
    }
    NavigationManager::BackEventFromContent();
}

} // namespace game
