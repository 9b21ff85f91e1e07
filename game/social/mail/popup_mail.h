// The mailbox: three tabs of mail that load page by page, receiving one or all, and an advert on the first tab.
#pragma once
#include "game/social/mail/mail_manager.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {

class BasePopup;
class ClosedNotice;
class MailBoxAdSlot;

class PopupMail : public Popup {
    POPUP(PopupMail)
  public:
    // Returns the mailbox, or null while it is closed.
    static Ref<PopupMail> Instance();

    // Shows a tab, and refreshes the HUD's currencies.
    void open(MailTab tab);

    MailTab CurrentTab() const { return TabIdx; }

    // Does what the mail's receive button does. Defined in receive_mail.cpp.
    Async<> ReadMail(CMailManager::Mail mail);
    // Shows or hides the advert's row, and gives the list the rest of the room.
    void SetScrollRectSize(bool hasAdvert);
    void OnBackKeyPress() override;
    // Plays the effect of the record's gold, gems and action points alone. Defined in receive_mail.cpp.
    static void MailAllReadHUDcurrencyEffect(const RewardDB& reward);

  private:
    // The state of the gesture that loads the next page.
    enum class LoadingTipStatus { None, WaitRelease, WaitLoad };

    static bool HasJoinedInKorea();

    void OnWake() override;
    void OnDestroy() override;
    void Init(MailTab tab);
    Async<> WarnIfNearlyFull(float percent);
    void OnTabButton(MailTab tab);
    Async<> ShowTab();
    Async<> RequestMailList();
    void CheckAndShowAdSlot();
    // Shows the model's list, from its start if asked to.
    void ResetScroll(bool toStart);
    void ShowCount();
    void UpdateUI();
    void ShowRefusedList();
    void SetReceiveAllUsable(bool isUsable);
    Component* OnGetItemByIndex(int index);
    void OnDraging();
    void OnEndDrag();
    Async<> SetRequest();

    // Receiving; defined in receive_mail.cpp.
    Async<bool> ConfirmPackage(CMailManager::Mail mail);
    Async<> SendMailReward(CMailManager::Mail mail, int gachaGdid);
    // Throws a MailException if the receipt has no reward to show.
    void ShowReceipt(const CMailManager::Receipt& receipt);
    void OnReceiveAll();
    Async<> AskAndReceiveAll();
    // Closes the question once the answer has come. Throws PacketException.
    Async<> OnAllRead(Ref<BasePopup> question);
    Async<> ShowRewardPages(std::shared_ptr<const RewardDB> reward);

    Ref<ListView> _loopListView;
    Ref<Text> Count, _emptyText;
    Ref<Button> CloseButton, OKButton;
    std::vector<Ref<Button>> tabButtons;
    Ref<Object> EmptyMail, _oldMsgObj, mObjPackageInfo, mTxtPackageInfoKR;
    Ref<MailBoxAdSlot> AdSlot;
    Ref<ClosedNotice> closedNotice;

    MailTab TabIdx = MailTab::None;
    LoadingTipStatus mLoadingTipStatus = LoadingTipStatus::None;
    // The mail that is being received, or 0.
    long CurMailReadID = 0;
    // The server has refused this tab's list. Another tap on the tab asks again.
    bool isListRefused = false;
    bool isDragging = false;
    Routine loading, nearlyFullNotice;
};

} // namespace game
