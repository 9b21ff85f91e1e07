// One row of the mailbox: title, attachment, the time until it expires, and the receive button.
#pragma once
#include "game/app/helpers/time_span.h"
#include "game/social/mail/mail_manager.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class SlotItem;

class MailListViewItem : public Component {
    COMPONENT(MailListViewItem)
  public:
    // Shows a mail. Null changes nothing.
    void SetData(CMailManager::Mail mail, MailTab tab);
    // Gives the row the height of a mail, or the lower one of an empty row, and tells the list.
    void SetHeight(bool hasMail);

    // Returns the subject with its arguments, or else the first argument, or else a title made from the tag and the attachment.
    static std::string GetMailAutoTitle(const MailDB& mail);
    static std::string RemainingTimeText(TimeSpan remaining);

    // Raised with the mail when its receive button is tapped.
    Event<CMailManager::Mail> ReceiveTapped;

  private:
    void OnWake() override;
    void OnFrame() override;
    void OnReceive();
    void ShowAttachment(MailTab tab);
    void ShowNameAndAmount(const std::string& nameKey, Color color);
    void SetItemImage(long resourceId);
    void SetMailTime();

    Ref<SlotItem> slotItem;
    Ref<Text> TitleText, DescText, TimeText, _txtBtn;
    Ref<Image> TimeIcon, PackageIcon;
    Ref<Button> ReadButton;
    Ref<Object> _objBtnOff, NewMailObj, PackageSlot;
    CMailManager::Mail mailDB;
    // When the mail expires, in the device's milliseconds.
    std::int64_t _futureTime = 0;
};

} // namespace game
