// The closet's buttons that change what a member wears, or take a picture of it.
#include "engine/ui/button.h"
#include "game/app/helpers/file_helpers.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/editor/sticker_view_controller.h"
#include "game/collections/closet/page/cosmetic_page_obj_info.h"
#include "game/collections/closet/screenshot.h"
#include "game/collections/packets.h"
#include "game/common/records/saved_styling.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/player/state/member.h"
#include "game/publisher/corvane_log.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum COSMETIC_ITEM_TYPE;
using enum CCosmeticManager::COSMETIC_STATE;

// Free space required before changed stickers are saved, and before a picture is taken.
constexpr double LayoutMegabytes = 1, PictureMegabytes = 5;

// A part other than the worn one shows the buttons at once. Going back to the worn part hides them
// only if no other preview, sticker or speech change is left. With top 12 worn, trying on 15 shows
// them, and 12 again hides them if nothing else differs. ReadPage comes before the comparisons,
// which look at the model and not at the page.
void CCosmeticCanvasManager::ChangeClothesButtonStatus(COSMETIC_ITEM_TYPE slot, long itemId) {
    CCosmeticManager& model = CCosmeticManager::Instance();
    if (itemId != model.CurrentMember()->GetEquipCosmeticID(slot)) return ActivationClothesSystemButton();
    ReadPage();
    if (!model.HasChangedPreview() && !model.CheckChangeStickerData() && !model.CheckChangeSpeechData()) InactiveClothesSystemButton();
}

void CCosmeticCanvasManager::ShowSaveAndRestore(bool isShown) {
    ChangeClothesButtonObject->SetActive(isShown);
    RestoreButtonRootObject->SetActive(isShown);
    RestoreButtonObject->SetActive(isShown);
}

void CCosmeticCanvasManager::UpdateClothesSystemButton() {
    CCosmeticManager& model = CCosmeticManager::Instance();
    // While stickers are being edited the buttons stay hidden, even with changes pending.
    if (model.CosmeticState != CLOSET_STICKER_EDIT_PAGE && HasPendingChanges()) ActivationClothesSystemButton();
    else InactiveClothesSystemButton();
}

void CCosmeticCanvasManager::ActivationClothesSystemButton() {
    ChangePageScrolling(false);
    ShowSaveAndRestore(true);
}

// Page scrolling stays off here, although ActivationClothesSystemButton turned it off. Whoever
// hides the buttons has to see to it separately.
void CCosmeticCanvasManager::InactiveClothesSystemButton() { ShowSaveAndRestore(false); }

bool CCosmeticCanvasManager::IsSaveButtonShown() const { return ChangeClothesButtonObject->GetObject().IsActive(); }

// Restoring.

void CCosmeticCanvasManager::RestoreClothesParts() {
    // The previews are emptied first, and each revert below then enters the current part as the
    // preview of its slot.
    CCosmeticManager::Instance().ResetPreviewClothesPartsDictionary();
    UnselectClothesSlotListView();
    RevertClothesParts(COSMETIC_HEAD);
    // The page shows either a one-piece or a top and bottom, so only the worn kind is reverted.
    // Reverting the other as well would switch the figure to clothes that are not worn.
    if (CCosmeticManager::CurrentMember()->GetEquipCosmeticID(COSMETIC_ONEPIECE) > 0) {
        RevertClothesParts(COSMETIC_ONEPIECE);
    } else {
        RevertClothesParts(COSMETIC_TOP);
        RevertClothesParts(COSMETIC_BOTTOM);
    }
    RevertClothesParts(COSMETIC_BG);
    // Sticker or speech changes may still be pending at this point and keep
    // ChangeClothesButtonStatus from hiding the buttons, so they are hidden outright.
    InactiveClothesSystemButton();
}

void CCosmeticCanvasManager::RevertClothesParts(COSMETIC_ITEM_TYPE slot) {
    long part = CCosmeticManager::GetCurrentClothesPartsItemID(CCosmeticManager::GetCurrentMemberType(), slot);
    UpdateClothesPartsInClosetPage(slot, part);
    ChangeClothesButtonStatus(slot, part);
    CCosmeticManager::Instance().SetPreviewClothesPartsItemID(slot, part);
}

void CCosmeticCanvasManager::RestoreStickerSpeech() {
    // The data is reset before the page redraws from it, and is reset even when there is no page
    // to redraw.
    CCosmeticManager::Instance().ResetStickerSpeechData();
    Ref<CCosmeticPageObjInfo> page = GetCurrentCosmeticPage();
    if (!page) return;
    page->SetStickerSpeech(COSMETIC_SPEECH);
    page->SetStickerSpeech(COSMETIC_STICKER);
}

void CCosmeticCanvasManager::OnRestoreTapped() {
    RestoreClothesParts();
    RestoreStickerSpeech();
    CCosmeticManager& model = CCosmeticManager::Instance();
    // On the sticker page the open panel has to be closed too, and its state put back to NONE.
    if (model.CosmeticState == CLOSET_STICKER_PAGE) {
        HideStickerViewArea();
        GetStickerViewController()->eStickerPanelState = StickerViewController::StickerPanelState::NONE;
    }
    ReturnCosmeticMemberPageActiveState();
}

// Saving.

Async<> CCosmeticCanvasManager::HasEnoughFreeSpace() { co_await CPopupManager::Alert("Styling_Popup_Fail_Change")->Answer(); }

void CCosmeticCanvasManager::OnSaveTapped() {
    // Taps are ignored while a request is being sent or a picture is being taken.
    if (activity != Activity::None) return;
    // Space matters only when stickers have changed, because their layout is stored on the device,
    // while the other parts go to the server alone.
    bool lacksSpace = CCosmeticManager::Instance().CheckChangeStickerData() && !FileHelpers::HasEnoughFreeSpace(LayoutMegabytes);
    // Despite its name, HasEnoughFreeSpace measures nothing: it shows the alert and waits for the
    // player's answer.
    if (lacksSpace) RunWhileAlive(HasEnoughFreeSpace());
    else RunWhileAlive(SendSaveServerData());
}

Async<> CCosmeticCanvasManager::SendSaveServerData() {
    // The previews must be completed before SaveRequest reads the model. The buttons are hidden
    // without waiting for the answer, and a refusal brings them back.
    CCosmeticManager::Instance().CompletePreviewsForSave();
    InactiveClothesSystemButton();
    return SetClothesServerData();
}

static CS_COSTUME_SET_COS SaveRequest() {
    CCosmeticManager& model = CCosmeticManager::Instance();
    CS_COSTUME_SET_COS request;
    request.btid = int(model.GetCurrentMemberType());
    request.suit = model.GetClothesItemIDSendToServer(COSMETIC_ONEPIECE);
    request.head = model.GetClothesItemIDSendToServer(COSMETIC_HEAD);
    request.upper = model.GetClothesItemIDSendToServer(COSMETIC_TOP);
    request.bottom = model.GetClothesItemIDSendToServer(COSMETIC_BOTTOM);
    request.bg = model.GetClothesItemIDSendToServer(COSMETIC_BG);
    request.SetSpeech(model.GetClothesSpeechDataSendToServer());
    request.sticker = model.GetClothesStickerDataSendToServer();
    return request;
}

Async<> CCosmeticCanvasManager::SetClothesServerData() {
    // The activity returns to None however this coroutine ends, so a refused save does not leave
    // the closet's buttons blocked.
    ScopedValue sending(activity, Activity::SendingPacketData, Activity::None);
    // Brings the page's stickers and speech into the model, from which SaveRequest builds the
    // request.
    ReadPage();
    CS_COSTUME_SET_COS request = SaveRequest();
    // This is written before sending. If the answer never arrives, SettleUnconfirmedStickers can
    // still match the layout with the ids that the server holds.
    CCosmeticManager::KeepUnconfirmedStickers(MEMBER_TYPE(request.btid));
    try {
        auto answer = co_await Send(request);
        Json listed = CostumeAnswer(answer.Data, "cur");
        std::vector<CostumeDB> outfits;
        for (int i = 0; i < listed.Size(); ++i) outfits.push_back(listed[i].As<CostumeDB>());
        // The member comes from the request, so the result goes to the one it was sent for. All
        // outfits have been read by now, so a malformed answer changes nothing half way.
        OnSaved(MEMBER_TYPE(request.btid), outfits);
    } catch (const PacketException& refusal) {
        // The changes are still unsaved, so the buttons return for another try. Only a prohibited
        // word gets an alert here.
        ActivationClothesSystemButton();
        if (refusal.ErrorCode == ERROR_CODE::PROHIBITED_WORD) CPopupManager::Alert("Common_Launcher_Language_Filter");
    }
}

void CCosmeticCanvasManager::OnSaved(MEMBER_TYPE member, const std::vector<CostumeDB>& outfits) {
    CCosmeticManager& model = CCosmeticManager::Instance();
    ReadPage();
    // The server has accepted the stickers, so their layout can now be stored for this member.
    model.SaveStickersData(member);
    model.isChangeStickersInfo = false;
    CorvaneLog::SendCorvaneLog_Cosmetic(&outfits);
    CorvaneLog::SendCorvaneLog_Cosmetic_SaveCosmetic();
    for (const CostumeDB& outfit : outfits) {
        CCosmeticManager::ApplyPartsAndSpeech(outfit);
        UnselectClothesSlotListView();
        ReflashEquipSlotIcon();
        Toast::MakeTextForContent(GetString("Styling_Popup_MobileBG_Complete"));
    }
    if (Ref<CCosmeticPageObjInfo> page = GetCurrentCosmeticPage()) {
        // What has been saved can differ from what was tried on: a one-piece displaces a lone top, and blank texts are dropped.
        page->SetPageInfoData(model.CurrentMember(), false);
        page->EnableChangePartsEffect();
    }
    if (model.CosmeticState == CLOSET_STICKER_PAGE) HideStickerViewArea();
    ReturnCosmeticMemberPageActiveState();
}

// Pictures.

// Returns whether a picture fits on the device, and tells the player if it does not.
static bool CheckSpaceForPicture() {
    bool hasSpace = FileHelpers::HasEnoughFreeSpace(PictureMegabytes);
    if (!hasSpace) Toast::MakeTextForContent(GetString("Download_UI_010"));
    return hasSpace;
}

// Every capture works on a fresh copy, because Screenshot destroys its own object at the end and
// the template must survive. The copy is activated before Capture_Button starts a coroutine that
// runs only while it is shown.
void CCosmeticCanvasManager::StartCapture(bool isSharing) {
    Ref<Object> capture = CosmeticScreenShotObject->Copy(RootSafeAreaObject, CosmeticScreenShotObject->GetName());
    capture->SetActive(true);
    capture->Get<Screenshot>()->SetPanelObject();
    capture->Get<Screenshot>()->Capture_Button(isSharing);
}

void CCosmeticCanvasManager::ClickScreenShotBtn() {
    // Space is checked first, so the player is told of a lack of it even when the page is still
    // moving. ClickSharingBtn looks at the activity first and stays silent while the closet is
    // busy.
    if (CheckSpaceForPicture() && IsPageAtRest() && activity == Activity::None) StartCapture(false);
}

void CCosmeticCanvasManager::ClickSharingBtn() {
    if (activity == Activity::None && CheckSpaceForPicture() && IsPageAtRest()) RunWhileAlive(ReqSendPacket_StylingShare());
}

Async<> CCosmeticCanvasManager::ReqSendPacket_StylingShare() {
    CS_COSTUME_SHARE request;
    request.btid = int(CCosmeticManager::GetCurrentMemberType());
    {
        // The inner block ends the sending state before StartCapture. Otherwise the reset to None
        // would come after Capture_Button has set TakingPicture and wipe it out. Without the
        // server's grant no picture is taken.
        ScopedValue sending(activity, Activity::SendingPacketData, Activity::None);
        if (!co_await IsGranted(Send(request))) co_return;
    }
    StartCapture(true);
}

} // namespace game
