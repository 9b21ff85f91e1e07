// The styling closet's screen: a page for each member, the clothes list, the sticker panel, and the buttons that save, restore
// and take pictures.
#pragma once
#include "engine/core/stage.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/collections/closet/cosmetic_manager.h"

namespace engine {
class Button;
class ListView;
class Slider;
class Text;
} // namespace engine

namespace game {

class CCosmeticBotMenu;
class CCosmeticPageObjInfo;
class CCosmeticTab;
class StickerViewController;

class CCosmeticCanvasManager : public ICanvasManager {
    COMPONENT(CCosmeticCanvasManager)
  public:
    // Says what must end before the next save, share or screenshot: a request, or a capture.
    enum class Activity { None, SendingPacketData, TakingPicture };

    // Returns the screen, or null while the closet is not loaded.
    static Ref<CCosmeticCanvasManager> Instance();

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::COSMETIC; }

    void Initialize() override;
    void BackEventProcess() override;
    // Leaves the closet.
    void ClosetBackContent();
    // Shows or hides the closet's own UI, for the collection book.
    void SetCosmeticDefaultMenuStatus(bool isActive);
    // Makes the back key return to the member page.
    void EnableDetailSetInfoPage();

    // The member pages.

    // Returns the page of the current member, or null if it is not on show.
    Ref<CCosmeticPageObjInfo> GetCurrentCosmeticPage() const;
    void UpdateClothesPartsInClosetPage(COSMETIC_ITEM_TYPE slot, long itemId);
    void ChangePageScrolling(bool isActive);
    void UpdateFaceDot();
    void SetPageNameText(MEMBER_TYPE member);
    void SetCollectStatusBar(int count, int maxCount);
    void SetMainCollectBtnReddot(bool isActive);
    // Shows or hides the page dots and the buttons that must not be in a screenshot.
    void ScreenEventSetBottomObject(bool isActive);
    void ShowUI();
    void HideMemberPageUI(bool isHideHUD);

    static bool CheckIosPermission() { return true; }

    // The ways to the inner pages, and back.

    // Opens the clothes list of a tab.
    void OnClickCloset(COSMETIC_TAB_TYPE tab);
    // Previews what is equipped, and reads the page into the model's working copies.
    void SetPreviewClothesPartsItems();
    // Draws a picked part, previews it, and offers to save it.
    void TryOn(COSMETIC_ITEM_TYPE slot, long itemId);
    void ReturnCosmeticMemberPage();
    // Returns after a save or a restore, when the page already shows what is worn.
    void ReturnCosmeticMemberPageActiveState();
    void ReturnCosmeticSticker();
    void ReturnCosmeticStickerPanel();

    // The clothes list and its menus.

    void RecycleClothesList(int count);
    void EmptyClothesSlotList(bool isActive);
    void UnselectClothesSlotListView();
    void ReflashEquipSlotIcon();
    // Selects the slot of the worn item of the current category.
    void RevertSelectClothesSlot();
    void ShowCosmeticViewRootLayer();
    // Closes the tabs of the bottom menu.
    void HideCosmeticViewRootLayer();
    void InitCosmeticViewLayer();
    // Slides the clothes list out, and nothing else.
    void RewindCosmeticViewRootLayer();
    void PlaySideMenuPanel();
    void RewindSideMenuPanel(bool keepsSaveButton);
    void PlayHideDotGroupObject();
    void RewindHideDotGroupObject();
    void SetCometicBotMenu(bool isActive, bool isStickerMode);
    void DisplayDivisionToggle(bool isShow, COSMETIC_TAB_TYPE tab);
    void ChangeClosetBtnReddotState();

    Ref<CCosmeticBotMenu> GetCosmeticBotMenu() const { return CosmeticBotMenu; }

    Ref<CCosmeticTab> GetCosmeticTabObject() const { return CosmeticTab; }

    // The sticker page.

    Ref<StickerViewController> GetStickerViewController() const;
    // Reads the page's stickers and speech bubble into the model's working copies.
    void ReadPage();
    // Returns whether clothes, stickers or the speech bubble wait to be saved or restored.
    bool HasPendingChanges();
    void ShowStickerViewArea();
    void HideStickerViewArea();
    void ShowStickerEditMode();
    void HideStickerEditMode();
    void PlayStickerMenuPanel();
    void RewindStickerMenuPanel();

    // Saving and restoring.

    // Shows the save and restore buttons if this part is not the worn one, and hides them if nothing at all has changed.
    void ChangeClothesButtonStatus(COSMETIC_ITEM_TYPE slot, long itemId);
    // Shows the save and restore buttons if anything waits to be saved. They are hidden while a decoration is being edited.
    void UpdateClothesSystemButton();
    void ActivationClothesSystemButton();
    void InactiveClothesSystemButton();
    bool IsSaveButtonShown() const;
    void RestoreClothesParts();
    void RevertClothesParts(COSMETIC_ITEM_TYPE slot);
    void RestoreStickerSpeech();
    // Tells the player that the device has no room for the sticker layout, and ends when that has been confirmed.
    Async<> HasEnoughFreeSpace();

    int ClosetPartsTotalCount = 0;
    // The closet shows the member alone, or is on its way there.
    bool isHideAnimationPlaying = false;
    Activity activity = Activity::None;

  private:
    void OnWake() override;
    void OnDestroy() override;
    Async<> Load();
    void InitPageScrollView();
    void InitCosmeticPageScene();
    Component* PageAt(int index);
    Component* OnGetCosmeticPartsItemByIndex(int row);
    void OnPageDragBegan();
    void OnPageChanged(int index);
    void OnPageRested();
    // Shows whose page it is, and how many parts the player owns.
    void ShowCurrentMember();
    Async<> ReportSeenAndLeave();
    bool IsPageAtRest() const;
    void ShowCaptureButtons(bool isShown);
    Async<> SlideStickerPanelIn();
    void SetFullScreenMode(bool isOn);
    void ShowStickerResetButton(bool isShown);
    void OnHideUITapped();
    void OnShowUITapped();
    void OnCollectionTapped();

    void ShowSaveAndRestore(bool isShown);
    void OnRestoreTapped();
    void OnSaveTapped();
    Async<> SendSaveServerData();
    Async<> SetClothesServerData();
    void OnSaved(MEMBER_TYPE member, const std::vector<CostumeDB>& outfits);
    void ClickScreenShotBtn();
    void ClickSharingBtn();
    Async<> ReqSendPacket_StylingShare();
    void StartCapture(bool isSharing);

    Ref<Object> CosmeticUIObject, CosmeticBotUIObject, CosmeticClosetUIObject;
    Ref<ListView> cosmeticPageLoopListView, mClothesListView;
    Ref<Object> CollectionUIRootObject, FaceDotList, FaceDotObject, ClosetButtonObject, UIViewChangeObject, HideDotGroupObject;
    Ref<Button> CollectionUIBtnObject, HideUIButtonObject, ShowUIButtonObject, ScreenShotButtonObject, SharingButton;
    Ref<Object> CosmeticViewRootLayer, ChangeClothesButtonRootObject, RestoreButtonRootObject;
    Ref<Button> ChangeClothesButtonObject, RestoreButtonObject;
    Color SelectedColor, NonSelectedColor;
    Ref<Object> EmptyListObject, ClothesUIObjectBottom;
    Ref<Slider> CollectBarSliderObj;
    Ref<Text> CollectBarCountObj, CollectBarMaxObj, PageNameObject;
    Ref<Object> MenuCollectionUIObject, StickerViewArea, StickerViewRootLayer, editHint;
    Ref<Object> CosmeticScreenShotObject, RootSafeAreaObject, WaterMark;
    Ref<CCosmeticTab> CosmeticTab;
    Ref<CCosmeticBotMenu> CosmeticBotMenu;

    Routine stickerPanelSlide;
};

} // namespace game
