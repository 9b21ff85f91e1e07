/*
 * Fills a row from a call record and links it to that call's media. SetUI passes the call to a
 * MobileMedia on the same object, whose State comes back through SetUIState to set icons and
 * colours, also when a download or deletion changes it later. The swipe keeps its own state in
 * deleteWidth, which is changed through SetDeleteWidth so that the button's size, visibility and
 * response to taps stay in step. Init has to run before SetUI, since it provides media.
 */
#include "game/phone/home/mobile_scroll_call_item.h"
#include "engine/core/describe.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"
#include "game/common/types/mobile_type.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/items/mobile_media.h"
#include "game/shared_ui/player/mobile_sprites.h"
#include <algorithm>

namespace game {
using enum DownloadItemState;

// A swipe that has opened less than this share of the delete button closes it again.
constexpr float OpeningShare = 0.1f;

DESCRIBE(MobileScrollCallItem, MobileScrollItem, FIELD(mBtn, "."), FIELD(mBg, "Body"), FIELD(mBtnCallIcon, "Body/Kind"),
         FIELD(mBtnDownLoad, "Body/Download"), FIELD(mObjDownloadIcon, "Body/Download/Icon"),
         FIELD(mObjDownLoadingIcon, "Body/Download/Progress"), FIELD(mObjDeleteBtn, "Swipe"), FIELD(mBtnDelete, "Swipe/Delete"),
         FIELD(D_BG), FIELD(D_Name), FIELD(D_Title), FIELD(A_BG), FIELD(A_Name), FIELD(A_Title), FIELD(voiceTop), FIELD(voiceBottom),
         FIELD(videoTop), FIELD(videoBottom));

void MobileScrollCallItem::Init() {
    MobileScrollItem::Init();
    media = GetObject().GetOrAdd<MobileMedia>();
    // An outdated copy then counts as CAN_UPDATE, so the row offers the download and IsOnDevice is
    // false.
    media->wantsNewest = true;
    media->State.BindChanges(this, &Self::SetUIState);
    mBtn->Bind(this, &Self::OnClick);
    mBtnDownLoad->Bind(this, [this] { return media->Download(); });
    mBtnDelete->Bind(this, [this] { media->Delete(); });
    GetObject().GetOrAdd<PointerEvents>()->down.Bind(this, [this] { touched(); });
}

void MobileScrollCallItem::SetUI(const MobileGroupDB& call, Callback onClick, Callback onTouched) {
    _ActItemClick = onClick;
    touched = onTouched;
    mCallDB = call;
    SetUI();
}

void MobileScrollCallItem::SetUI() {
    SetName(MobileMemberName(mCallDB.Member), false);
    SetInfo(EventTitle(mCallDB.Title), true);
    SetProfile(mCallDB.Member);
    // Having been read is not enough: Read 1, Done 0 and ResetCnt 0 still give true, while
    // ResetCnt 1 gives false.
    IsNew = mCallDB.Read == 0 || (mCallDB.Done != 1 && mCallDB.ResetCnt < 1);
    bool isVoice = mCallDB.Type_ == MOBILE_TYPE::VOICE_CALL;
    mBtnCallIcon->SetSprite(MobileSprite(isVoice ? "06_Mobile_Call" : "06_Mobile_Camera"));
    mBtnCallIcon->SetColor(isVoice ? voiceTop : videoTop);
    mBtnCallIcon->SetBottomColor(isVoice ? voiceBottom : videoBottom);
    GetObject().SetName(std::to_string(mCallDB.GroupID));
    media->Follow(mCallDB.GroupID);
    SetUIState(media->State); // A recycled row is drawn again even if its new call is in the same state.
}

void MobileScrollCallItem::OnClick() {
    if (IsDragging) return;
    // With the delete button fully open, the first tap only closes it, and the next one runs the
    // row's action.
    if (IsActivateDeleteButton()) CloseDeleteButton();
    else _ActItemClick();
}

// The media.

bool MobileScrollCallItem::IsOnDevice() const { return media->IsOnDevice(); }

void MobileScrollCallItem::SetUIState(DownloadItemState state) {
    bool isPresent = state == CAN_DELETE;
    mBtnDownLoad->SetActive(!isPresent);
    mObjDownloadIcon->SetActive(state == CAN_DOWNLOAD || state == CAN_UPDATE);
    mObjDownLoadingIcon->SetActive(state == DOWNLOADING);
    // A recycled row must not inherit an open button. This also asks IsOnDevice again for the
    // button's visibility.
    CloseDeleteButton();
    mTxtName->SetColor(isPresent ? A_Name : D_Name);
    mTxtInfo->SetColor(isPresent ? A_Title : D_Title);
    mBg->SetColor(isPresent || state == DOWNLOADING ? A_BG : D_BG);
}

// The swipe.

void MobileScrollCallItem::OnDragingEvent(Vec2 start, Vec2 current) {
    // The position is compared with the start of the drag, not with the last frame, so a finger
    // left of the start keeps opening the button even while it moves back.
    mDeleteDir = current.x > start.x ? -1 : 1;
    SetDeleteWidth(std::min(deleteWidth + mDeleteDir * mLayoutWidth, DELETE_MAX_LAYOUT));
}

void MobileScrollCallItem::OnDragEndEvent() {
    if (!mBtn->interactable || !IsOnDevice()) return;
    // The limit is 0.1 * 19.8 = 1.98, so one step from the closed width of 1 to 2 is enough, if
    // the finger was last left of its start.
    bool opens = deleteWidth >= OpeningShare * DELETE_MAX_LAYOUT && mDeleteDir > 0;
    SetDeleteWidth(opens ? DELETE_MAX_LAYOUT : DELETE_MIN_LAYOUT);
}

void MobileScrollCallItem::SetDeleteWidth(float width) {
    deleteWidth = width;
    mObjDeleteBtn->SetGrow(std::max(0.f, width));
    // The room that a closed button keeps would show its edge on a wide screen.
    mBtnDelete->SetActive(IsOnDevice() && width > DELETE_MIN_LAYOUT);
    mBtnDelete->SetInteractable(IsActivateDeleteButton());
}

} // namespace game
