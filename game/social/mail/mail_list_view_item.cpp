/*
 * Draws one mail and passes a tap on its receive button on to the listener, without sending a
 * request itself. SetData fills the title, the button and the attachment, and works out the moment
 * of expiry. From then on OnFrame redraws the remaining time against that moment.
 */
#include "game/social/mail/mail_list_view_item.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/sys_defines.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/social/mail/mail_string.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(MailListViewItem, Component, FIELD(slotItem, "ItemSlot"), FIELD(TitleText, "TitleText"), FIELD(DescText, "RewardInfo/Text"),
         FIELD(TimeText, "TimeText/Text"), FIELD(TimeIcon, "TimeText/Image"), FIELD(ReadButton, "BtnGroup/BtnGetReward"),
         FIELD(_txtBtn, "BtnGroup/BtnGetReward/Text"), FIELD(_objBtnOff, "BtnGroup/BtnGetReward/Box_Off"), FIELD(NewMailObj, "RedDot"),
         FIELD(PackageSlot, "PackageSlot"), FIELD(PackageIcon, "PackageSlot/Icon"));

using enum REWARD_TYPE;

// In milliseconds: 24 * 3600 * 1000.
constexpr TimeSpan OneDay{86'400'000};
// From ten years of 365 days on, the remaining time is hidden.
constexpr int EndlessDays = 3650;

// Returns no colour for what is not a currency.
static std::optional<Color> CurrencyColor(REWARD_TYPE type) {
    // Both callers take a colour as the sign that the type is a currency. A type added here
    // therefore also gets a title with its amount, and a line with its name and amount.
    switch (type) {
        case AP: return StyleColor("mail-text");
        case GOLD: return StyleColor("mail-gold");
        case GEM: return StyleColor("mail-gem");
        case ACCOUNT_EXP:
        case GACHA_MILEAGE:
        case PVP_TICKECT:
        case CLOUD: return StyleColor("mail-currency");
        default: return std::nullopt;
    }
}

// Tags without a case, such as PACKAGE, share the empty key. GetMailAutoTitle drops the brackets
// when the text for a key is empty.
static const char* KeyOfTag(MAILDB_TYPE tag) {
    switch (tag) {
        case MAILDB_TYPE::GM_NOTICE: return "Common_Info_Open_Chat";
        case MAILDB_TYPE::QUESTION: return "Common_Info_Inquiry";
        case MAILDB_TYPE::EVENT: return "Common_Info_Mission_Title";
        case MAILDB_TYPE::ATTENDANCE_REWARD: return "Common_Info_Attendance_Reward";
        case MAILDB_TYPE::ERROR_REWARD: return "Common_Info_Error_Reward";
        case MAILDB_TYPE::ACHIEVEMENTS_REWARD: return "Common_Info_Trophy_Reward";
        case MAILDB_TYPE::COMEBACK: return "Common_Info_Return";
        default: return "";
    }
}

void MailListViewItem::OnWake() { ReadButton->Bind(this, &Self::OnReceive, ShortRest); }

void MailListViewItem::OnReceive() { ReceiveTapped(mailDB); }

void MailListViewItem::SetData(CMailManager::Mail mail, MailTab tab) {
    if (!mail) return;
    mailDB = mail;
    const char* packageLabel = mail->IsRead() ? "MailBox_Package_Complete" : "MailBox_Package_Use";
    _txtBtn->SetText(GetString(tab == MailTab::Package ? packageLabel : MailString::STR_GET_MAIL));
    // A mail that has been read can still be listed, since only a receive takes it off. Its button
    // is then dead and covered.
    ReadButton->SetInteractable(!mail->IsRead());
    _objBtnOff->SetActive(mail->IsRead());
    TitleText->SetPlayerText(GetMailAutoTitle(*mail));
    NewMailObj->SetActive(mail->status == 0);
    ShowAttachment(tab);
    // The server sends the seconds left and not a moment, so they are added to the device's clock
    // at listing. That way a device clock that is set wrong does not shift the countdown. A mail
    // listed at 1,000,000 with 90 seconds left expires at 1,090,000.
    _futureTime = mail->curTime + mail->expired_in_secs * MillisecondsPerSecond;
    SetMailTime();
}

void MailListViewItem::SetHeight(bool hasMail) {
    constexpr float MailHeight = 298, EmptyHeight = 276;
    GetObject().SetSize({GetObject().GetPlacement().size.x, hasMail ? MailHeight : EmptyHeight});
    NotifyRowResized(GetObject());
}

std::string MailListViewItem::GetMailAutoTitle(const MailDB& mail) {
    // The subject is a key into the string table, and the arguments fill the places in its text.
    if (!mail.subject.empty())
        return FormatWith(GetString(mail.subject), std::vector<Argument>(mail.arguments.begin(), mail.arguments.end()));
    // Without a subject the arguments are finished texts: the first is the title, and
    // ShowAttachment can show the second as the description.
    if (!mail.arguments.empty()) return mail.arguments.front();

    std::string kind = GetString(KeyOfTag(MAILDB_TYPE(mail.tag)));
    std::string prefix = kind.empty() ? "" : Format("[{0}] ", kind);
    auto type = REWARD_TYPE(mail.att_type);
    // Other attachments add nothing to the title, so it can end up as the bare prefix, or empty.
    if (!CurrencyColor(type)) return prefix;
    // An EVENT mail with 500 GOLD gives the event text in brackets, then the name of gold, 500 and
    // the payout text.
    return prefix +
           Format("{0} {1} {2}", GetString(CSysDefines::GetRewardTypeStringID(type)), mail.att_cnt, GetString("Common_Info_PayOut"));
}

// The attachment.

void MailListViewItem::ShowAttachment(MailTab tab) {
    // The branches below only switch things on, so whatever an earlier mail has left in this row
    // must go first.
    DescText->SetText("");
    slotItem->SetActive(false);
    PackageSlot->SetActive(false);

    auto type = REWARD_TYPE(mailDB->att_type);
    // A mail without an attachment shows its own icon on the package tab. On the other tabs it
    // shows its second argument, or nothing if it has fewer than two.
    if (type == NONE && tab == MailTab::Package) {
        SetItemImage(mailDB->icon_id);
    } else if (type == NONE && mailDB->arguments.size() >= 2) {
        DescText->SetColor(StyleColor("mail-text"));
        DescText->SetPlayerText(mailDB->arguments[1]);
    } else if (type == INTIMACY_EXP) {
        // For this type att_id holds a member and not an item.
        SetItemImage(CSysDefines::GetRewardTypeIconID(type, MEMBER_TYPE(mailDB->att_id)));
        ShowNameAndAmount(CSysDefines::GetRewardTypeStringID(type, MEMBER_TYPE(mailDB->att_id)), StyleColor("mail-intimacy"));
    } else if (std::optional<Color> color = CurrencyColor(type)) {
        SetItemImage(CSysDefines::GetRewardTypeIconID(type));
        ShowNameAndAmount(CSysDefines::GetRewardTypeStringID(type), *color);
    } else if (type == MEMBER_CARD || type == COSTUME || type == ITEM) {
        // Only an ITEM has a picture of its own here, while cards and costumes use the one of
        // their type. If the tables lack the attachment, a card or costume keeps its picture
        // without a name, and an item shows neither.
        CItemManager::Attr thing = CItemManager::GetItemInfo(type, mailDB->att_id);
        if (type != ITEM) SetItemImage(CSysDefines::GetRewardTypeIconID(type));
        else if (thing) SetItemImage(thing->ThumbnailID);
        if (thing) ShowNameAndAmount(thing->Name_ID, StyleColor("mail-text"));
    }
}

void MailListViewItem::ShowNameAndAmount(const std::string& nameKey, Color color) {
    DescText->SetColor(color);
    DescText->SetText(Format("{0} {1}", GetString(nameKey), CountTexts::GetThousandCommaText(mailDB->att_cnt)));
}

void MailListViewItem::SetItemImage(long resourceId) {
    constexpr bool NativeSize = false;
    // With no picture from either source both slots stay hidden, and so does the count.
    if (resourceId == 0 && mailDB->icon_id == 0) return;
    // The mail's tag chooses the slot, whatever tab it is on. A package shows no count.
    if (mailDB->Tag() == MAILDB_TYPE::PACKAGE) {
        PackageSlot->SetActive(true);
        ResourceLookups::GetSprite(resourceId, PackageIcon, NativeSize);
        return;
    }
    slotItem->SetActive(true);
    // An item that is linked to a card is drawn as a piece of it. Otherwise the mail's own icon
    // goes before the one passed in.
    auto item = REWARD_TYPE(mailDB->att_type) == ITEM ? CItemManager::GetNormalItemData(mailDB->att_id) : nullptr;
    if (item && item->LinkCard > 0) slotItem->SetPieceItemImage(*item);
    else slotItem->SetItemImage(mailDB->icon_id != 0 ? mailDB->icon_id : resourceId);
    slotItem->SetCountText(SLOT_ITEM_TYPE::Mail, mailDB->att_cnt);
}

// The remaining time.

void MailListViewItem::OnFrame() {
    // Before the first SetData there is no moment of expiry to count towards.
    if (mailDB) SetMailTime();
}

void MailListViewItem::SetMailTime() {
    TimeSpan remaining{_futureTime - Time::Utc()};
    // Exactly one day left already counts as urgent.
    Color color = StyleColor(remaining > OneDay ? "mail-time" : "mail-time-urgent");
    TimeIcon->SetActive(remaining.Days() < EndlessDays);
    TimeText->SetActive(remaining.Days() < EndlessDays);
    TimeIcon->SetColor(color);
    TimeText->SetColor(color);
    TimeText->SetText(RemainingTimeText(remaining));
}

std::string MailListViewItem::RemainingTimeText(TimeSpan remaining) {
    // The row can outlast its mail, so the negative rest after the expiry is shown as zero.
    if (remaining < OneDay) return TimeTexts::GetHHMMSSTime(std::max(remaining, TimeSpan()));
    // Exactly one day reads as 24 hours. A millisecond less falls into the countdown above, and a
    // millisecond more is given in days and hours.
    if (remaining == OneDay) return GetStringFormat("Mail_Time_Remaining_Hour", HoursPerDay);
    return TimeTexts::DaysAndHours(remaining);
}

} // namespace game
