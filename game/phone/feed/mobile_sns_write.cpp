/*
 * Lists the player's prepared posts and reports the one to publish. The rows come from the shared
 * manager's draft list, framed by a spacer at each end. A tap on a row's write button stores the
 * post's id and then takes the same path as the OK button, which raises Chosen; the publishing
 * itself is up to whoever binds that event. Leaving goes through the canvas manager's back
 * handling.
 */
#include "game/phone/feed/mobile_sns_write.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/common/types/member_type.h"
#include "game/common/types/mobile_type.h"
#include "game/phone/feed/mobile_article_view.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"

namespace game {

constexpr int SpacerCount = 2;

DESCRIBE(MobileScrollWirteItem, Component, FIELD(mtxtNick, "Top/Name"), FIELD(ImgProfile, "Top/Avatar/Round/Player"),
         FIELD(ImgProfileBG, "Top/Avatar/Round/Image"), FIELD(mBtnWirte, "Top/Write"), FIELD(article, "Article"));
DESCRIBE(MovileScrollWirteItem, Component);
DESCRIBE(MobileSNSWrite, MobileUI, FIELD(mLoopListView, "List"), FIELD(mBtnOK, "Header/Ok", Optional), FIELD(mBtnCancel, "Header/Cancel"));

void MobileScrollWirteItem::OnWake() {
    mBtnWirte->Bind(this, &Self::OnWrite);
    mtxtNick->SetText(MobileMemberName(MEMBER_TYPE::USER));
    ShowPlayerPicture(ImgProfile, ImgProfileBG);
}

void MobileScrollWirteItem::SetItem(const MobileBaseDB& draft, int index, Callback onWrite, Callback onResized) {
    // The row keeps a copy, from which SetUI can draw again without the list.
    mDB = draft;
    IDX = index;
    DBUniqID = draft.GroupID;
    mClickEvent = onWrite;
    resized = onResized;
    SetUI();
}

void MobileScrollWirteItem::SetUI() { article->SetArticle(mDB, true, resized); }

void MobileScrollWirteItem::OnWrite() { mClickEvent(); }

void MobileSNSWrite::Show(const MobileAnswer& param) {
    MobileUI::Show(param);
    // An earlier choice must not be told again when the sheet is reopened.
    SelectDBIdx = -1;
    if (mBtnOK) mBtnOK->Bind(this, &Self::OnClickOK);
    mBtnCancel->Bind(this, &Self::OnClickCancel);
    CMobileCanvasManager::Instance()->SetHUDCallEvent(this, &Self::OnClickBack);
    const auto& drafts = CMobileManager::Instance().mListSNSWirte;
    mLoopListView->Bind(this, &Self::OnGetItemByIndex);
    ResetScroll(drafts.Size(), true);
    // An empty list has no first entry to log.
    if (drafts.Size() == 0) return;
    const MobileBaseDB& first = drafts.begin()->second;
    CMobileManager::SetLogMobileGameStart(MOBILE_TYPE::SNS, first.Actor, first.GroupID, 0);
}

Component* MobileSNSWrite::OnGetItemByIndex(int row) {
    const auto& drafts = CMobileManager::Instance().mListSNSWirte;
    // With 3 drafts there are 5 rows: 0 and 4 are spacers, and rows 1 to 3 show drafts 0 to 2.
    if (row == 0 || row > drafts.Size()) return GetScrollDummy(row == 0);
    const MobileBaseDB& draft = drafts.begin()[row - 1].second;
    auto* item = mLoopListView->Take<MobileScrollWirteItem>("Item00");
    // The id is captured by value, since the draft is a reference into the manager's list. The
    // resize callback keeps the list row, spacer included, and not the draft's index.
    item->SetItem(draft, row, {this, [this, gdid = draft.GroupID] { OnClickItem(gdid); }},
                  {this, [this, row] { mLoopListView->Resized(row); }});
    return item;
}

Component* MobileSNSWrite::GetScrollDummy(bool isTop) { return mLoopListView->Take<MovileScrollWirteItem>(isTop ? "dummy00" : "dummy01"); }

void MobileSNSWrite::ResetScroll(int draftCount, bool toTop) {
    mLoopListView->SetCount(draftCount + SpacerCount);
    if (toTop) mLoopListView->MoveTo(0);
}

void MobileSNSWrite::OnClickCancel() { CMobileCanvasManager::Instance()->BackEventProcess(); }

void MobileSNSWrite::OnClickBack() { CMobileCanvasManager::Instance()->ShowPreUI(); }

void MobileSNSWrite::OnClickItem(long gdid) {
    // The id has to be stored first, because OnClickOK tells whatever SelectDBIdx holds.
    SelectDBIdx = gdid;
    OnClickOK();
}

} // namespace game
