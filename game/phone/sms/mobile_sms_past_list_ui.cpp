/*
 * Lists a member's conversations in a panel and opens the one that is tapped. The rows come from
 * the manager's ListSMSGroup, whose first page the conversation screen requests before it shows
 * this panel; the end of a drag asks for the next page. A tap travels from PastItem through the
 * handler made in RowAt to Open, which fetches the conversation, closes the panel and hands the
 * result to the conversation screen beneath.
 */
#include "game/phone/sms/mobile_sms_past_list_ui.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/net/packet/is_granted.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/sms/mobile_sms_ui.h"
#include "game/shared_ui/helpers/utility.h"
#include <utility>

namespace game {

DESCRIBE(MobileSMSPastListUI, MobileUI, FIELD(Panel, "Panel"), FIELD(closeButton, "Panel/Close"), FIELD(closeTouchArea, "Outside"),
         FIELD(mLoopListView, "Panel/List"));
DESCRIBE(PastItem, Component, FIELD(mtxtTitle, "TitleText"), FIELD(mimgCardBg, "Image/Icon/CardBG"),
         FIELD(mimgCardIcon, "Image/Icon/CardIcon"), FIELD(mimgNormalIcon, "Image/Icon/Normal"), FIELD(mObjComplete, "Complete", Optional),
         FIELD(mobjIconPast, "IconPastSMS"));

static CMobileManager& Model() { return CMobileManager::Instance(); }

void MobileSMSPastListUI::Show(const MobileAnswer& param) {
    MobileUI::Show(param);
    IsGetMore = Model().sms_groups_next;
    // Page 0 is the one already loaded, so the first drag asks for page 1.
    CurPage = 0;
    // Without a parameter the member and the open conversation of the last visit are kept.
    if (param) {
        CurMemType = param->btid;
        CurGroupID = param->CurGroupID;
    }
    Initialized();
    Panel->Play();
}

void MobileSMSPastListUI::Hide() {
    Panel->Stop();
    MobileUI::Hide();
}

void MobileSMSPastListUI::OnClickPast() {
    MobileUI::Show();
    Panel->Play();
}

void MobileSMSPastListUI::Initialized() {
    for (Ref<Button> close : {closeButton, closeTouchArea}) close->Bind(this, [] { CMobileCanvasManager::Instance()->BackEventProcess(); });
    CMobileCanvasManager::Instance()->SetHUDCallEvent(this, &Self::OnClickBack);
    mLoopListView->Bind(this, &Self::RowAt);
    mLoopListView->dragEnded.Bind(this, [this] { return UnlessRefused(*this, LoadNextPage()); });
    mLoopListView->SetCount(int(Model().ListSMSGroup.size()));
}

void MobileSMSPastListUI::OnClickBack() {
    Hide();
    CMobileCanvasManager::Instance()->HideMobilePopupUI();
}

Component* MobileSMSPastListUI::RowAt(int row) {
    // A row beyond the list gets no item.
    if (row >= int(Model().ListSMSGroup.size())) return nullptr;
    auto* item = mLoopListView->Take<PastItem>("PastSMSList_Item");
    item->SetUI(Model().ListSMSGroup[row], Handler::Of<int>(this, [this, row] { return UnlessRefused(*this, Open(row)); }));
    return item;
}

Async<> MobileSMSPastListUI::Open(int row) {
    // Until a Show has passed the open conversation's id there is nothing to compare with, and the
    // tap does nothing.
    if (!CurGroupID) co_return;
    // A copy, because the group is used again after the request. An index outside the list throws
    // here.
    MobileGroupDB group = Model().ListSMSGroup.at(row);
    MobileAnswer conversation;
    // Tapping the conversation that is already open sends no request. The answer stays empty, so
    // the panel just closes and the screen goes on as it was.
    if (group.GroupID != *CurGroupID) conversation = co_await Model().ReqMobileSMSList(group.Member, group.GroupID);
    OnClickBack();
    Ref<MobileSMSUI> screen = CMobileCanvasManager::Instance()->CurrentMainUI()->GetObject().Get<MobileSMSUI>();
    if (screen && conversation && conversation->gdid != 0) screen->ShowPastConversation(group, *conversation);
}

Async<> MobileSMSPastListUI::LoadNextPage() {
    // The order matters: a list that shows nothing returns before the flag is touched. Taking the
    // flag stops a second drag from asking for another page while this request runs.
    if (mLoopListView->FirstShown() < 0 || !std::exchange(IsGetMore, false)) co_return;
    co_await Model().ReqSMSGroupList(CurMemType, ++CurPage);
    mLoopListView->SetCount(int(Model().ListSMSGroup.size()));
    IsGetMore = Model().sms_groups_next;
}

void PastItem::OnWake() { GetObject().GetOrAdd<Button>()->Bind(this, &Self::OnTap); }

Async<> PastItem::OnTap() {
    // A handler built for an int is called with the address of one. The action that RowAt makes
    // does not read it.
    int noArgument = 0;
    return mAct ? mAct(&noArgument) : Async<>();
}

void PastItem::SetUI(const MobileGroupDB& group, const Handler& onTap) {
    mAct = onTap;
    mtxtTitle->SetText(EventTitle(group.Title));
    bool showsCard = group.Card != 0;
    mimgCardBg->SetActive(showsCard);
    mimgCardIcon->SetActive(showsCard);
    Utility::GetSprite(showsCard ? 0 : group.Icon, mimgNormalIcon, false);
    if (showsCard) Utility::GetProfileSprite(group.Card, mimgCardIcon, mimgCardBg, ITEM_TYPE::MEMBER_CARD, true, CUIPackerPath::MOBILE);
    // Done at 0 shows this icon and at 1 the completed mark; another value shows neither. The mark
    // is optional in the layout, hence the check below.
    mobjIconPast->SetActive(group.Done == 0);
    if (mObjComplete) mObjComplete->SetActive(group.Done == 1);
}

} // namespace game
