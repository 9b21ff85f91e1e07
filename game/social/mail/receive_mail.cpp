// How the mailbox receives one mail, and all at once.
#include "engine/text/format.h"
#include "game/app/helpers/time_span.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"
#include "game/gacha/boxes/popup_gacha_premium_lucky_box.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/player/popup_mobile_result.h"
#include "game/social/mail/mail_exceptions.h"
#include "game/social/mail/mail_string.h"
#include "game/social/mail/popup_mail.h"
#include "game/social/mail/popup_mail_reward.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

static bool HasHitReceiveLimit() { return CMailManager::GetReciveLimit().receive_limit == 1; }

static std::string ReceiveLimitText() {
    TimeSpan wait = TimeSpan::FromSeconds(CMailManager::GetReciveLimit().remain_ts);
    // A remain_ts of 3900 seconds is shown as 01 hours and 05 minutes.
    return Format(GetString(MailString::STR_LIMIT_WING), Format("{0:D2}", wait.Hours()), Format("{0:D2}", wait.Minutes()));
}

static Ref<BasePopup> ShowNotice(const std::string& message) { return CPopupManager::ShowOneButton(message, MailString::STR_OK); }

static Ref<BasePopup> Ask(const std::string& title, const std::string& message) {
    return CPopupManager::ShowTitleNotice(title, message, ButtonLayOutType::TWO, MailString::STR_CANCEL, MailString::STR_OK);
}

static std::string GiftsReceivedText() { return GetStringFormat(MailString::STR_GOT_MAIL_REWARD, CMailManager::Instance().receive_cnt); }

static std::vector<CIntimacyReward> GainsOf(const RewardDB& reward) {
    using enum REWARD_TYPE;
    // Types missing from this list are not played as gains.
    return RewardEntries(reward, {GOLD, GEM, AP, GACHA_MILEAGE, ITEM, MEMBER_CARD, COSTUME, INTIMACY_EXP});
}

// Both parameters are taken by value, because the routine resumes after the player's answer, when
// the caller's temporaries are gone.
static Async<> ShowNoticeThenGains(std::string message, std::vector<CIntimacyReward> gains) {
    co_await ShowNotice(message)->Answer();
    PlayRewardEntries(gains);
}

// One mail.

Async<> PopupMail::ReadMail(CMailManager::Mail mail) {
    if (mail->Tag() == MAILDB_TYPE::GM_UNABLE_TO_DELETE) {
        std::vector<std::string> keys = mail->arguments;
        // Guarantees that both indexes below exist; missing arguments become empty strings.
        keys.resize(2);
        CPopupManager::Alert(keys[1], MailString::STR_OK, keys[0]);
        co_return;
    }
    // Stays 0 for mail without a card choice and is sent along with the request all the same.
    int chosenCard = 0;
    if (mail->Tag() == MAILDB_TYPE::PACKAGE) {
        if (!co_await ConfirmPackage(mail)) co_return;
    } else if (std::optional<long> draw = CItemManager::IsSelectCardGachaItem(*mail)) {
        chosenCard = co_await GachaPopups::ShowGachaPremiumLuckyBoxPopup(*mail, *draw)->Answer();
        // Leaving the choice without an answer sends nothing, so the mail stays in the list.
        if (chosenCard == NoButton) co_return;
    }
    co_await SendMailReward(mail, chosenCard);
}

Async<bool> PopupMail::ConfirmPackage(CMailManager::Mail mail) {
    std::string question = GetStringFormat(MailString::STR_PACKAGE_DESC, mail->subject);
    if (HasJoinedInKorea()) question += "\n" + GetString(MailString::STR_PACKAGE_DESC2);
    return Ask(MailString::STR_PACKAGE_TITLE, question)->Confirmed();
}

Async<> PopupMail::SendMailReward(CMailManager::Mail mail, int gachaGdid) {
    // Drops a second tap on a mail whose request is still running. Another mail's tap gets
    // through.
    if (mail->idx == CurMailReadID) co_return;
    // Returns the id to 0 on each way out, exceptions included, so that the mail can be tried
    // again after a failure.
    ScopedValue<long> receiving(CurMailReadID, mail->idx, 0);
    try {
        // ShowReceipt is called inside the try because its exceptions choose between the handlers
        // below: the receive limit ends here with a notice, while a gacha receipt goes on to
        // refresh the list.
        ShowReceipt(co_await CMailManager::Instance().SendPacket_MailRead(TabIdx, mail, gachaGdid));
    } catch (const PacketException&) {
        co_return; // The player has been told.
    } catch (const MailMsgExecption&) {
        ShowNotice(ReceiveLimitText());
        co_return;
    } catch (const GachaMailRewardException&) {} // The mail has left the list all the same.
    ResetScroll(false);
    UpdateUI();
}

void PopupMail::ShowReceipt(const CMailManager::Receipt& receipt) {
    // These two checks come before any popup, so a receipt that throws has shown nothing yet. The
    // gacha check goes first and wins if both apply.
    if (receipt.isGacha) throw GachaMailRewardException("gacha not show result popup.");
    if (HasHitReceiveLimit()) throw MailMsgExecption("receive_limit");

    const RewardDB& reward = receipt.reward;
    if (!receipt.message.empty()) {
        // Started as a routine of its own, so that SendMailReward can refresh the list without
        // waiting for the player to close the notice. A message from the receipt takes precedence
        // over the package and intimacy popups.
        RunWhileAlive(ShowNoticeThenGains(receipt.message, GainsOf(reward)));
    } else if (TabIdx == MailTab::Package) {
        CorvaneLog::SendCorvaneLog_Shop_UsePackage(&reward);
        PlayerPopups::ShowPopupItemPackage(reward, MailString::STR_PACKAGE_RESULT_TITLE, MailString::STR_PACKAGE_RESULT_DESC);
    } else if (!reward.intimacy.empty() && reward.intimacy.front().btid > 0) {
        // A first intimacy entry with a positive btid picks the member whose result popup is
        // shown. With 0 or no entry, the general notice below is used.
        auto member = MEMBER_TYPE(reward.intimacy.front().btid);
        PhonePopups::ShowPopupMobileResult(member, CMemberManager::GetMemberData(member), "", reward.intimacy.front().amount)
            ->UseOnlyAgency();
    } else {
        RunWhileAlive(ShowNoticeThenGains(GiftsReceivedText(), GainsOf(reward)));
    }
}

// All at once.

void PopupMail::MailAllReadHUDcurrencyEffect(const RewardDB& reward) {
    PlayRewardEntries(RewardEntries(reward, {REWARD_TYPE::GOLD, REWARD_TYPE::GEM, REWARD_TYPE::AP}));
}

void PopupMail::OnReceiveAll() {
    CSoundManager::PlayEffect(SE_BTN_Mail_All);
    RunWhileAlive(AskAndReceiveAll());
}

Async<> PopupMail::AskAndReceiveAll() {
    long featherLimit = CDefines::GetConfigureValue(CONFIGURE_TYPE::FEATHER_RECEIVE_LIMIT);
    std::string forFriends = GetStringFormat(MailString::STR_GET_ALL_MSG_FRIEND, featherLimit);
    Ref<BasePopup> question = Ask(MailString::STR_GET_ALL, TabIdx == MailTab::FriendMail ? forFriends : MailString::STR_GET_ALL_MSG);

    // OK arrives as ThirdButton even in the two-button layout. Another answer ends the loop and
    // closes the question.
    while (co_await question->WaitForButton() == ThirdButton) {
        try {
            co_await OnAllRead(question);
            // OnAllRead has closed the question by now, so the Close below is left to the player's
            // refusal.
            co_return;
        } catch (const PacketException&) {} // The question stays open.
    }
    question->Close();
}

Async<> PopupMail::OnAllRead(Ref<BasePopup> question) {
    // Shared ownership keeps the record alive across the waits in ShowRewardPages. If the request
    // throws, nothing below runs, and AskAndReceiveAll waits on the same question again.
    auto reward = std::make_shared<const RewardDB>(co_await CMailManager::Instance().SendPacket_MailReadAll(TabIdx));
    // The question may have gone during the request, hence the check.
    if (question) question->Close();

    bool hasReceived = CMailManager::Instance().receive_cnt > 0;
    // Returns to the top only if something was received; otherwise the player's position is
    // normally kept.
    ResetScroll(hasReceived);
    UpdateUI();
    if (hasReceived) co_await ShowRewardPages(reward);
    else ShowNotice(HasHitReceiveLimit() ? ReceiveLimitText() : MailString::STR_NOT_MAIL_ALL);
}

Async<> PopupMail::ShowRewardPages(std::shared_ptr<const RewardDB> reward) {
    // A local copy, so that the iterators below stay valid across the waits even if the manager's
    // pages are replaced.
    CMailManager::RewardPages pages = CMailManager::GetRewards();
    if (pages.empty()) { // Cards, costumes and intimacy have no page.
        CorvaneLog::SendCorvaneLog_Mail(reward.get(), true);
        co_await ShowNoticeThenGains(GiftsReceivedText(), GainsOf(*reward));
        co_return;
    }
    // The opener has already filled in the first page, which is why the loop begins by waiting
    // instead of setting one.
    Ref<PopupMailReward> popup = SocialPopups::ShowMailPopupRewardAsObservable();
    for (auto page = pages.begin(); page != pages.end();) {
        co_await popup->GetAllRewards();
        CorvaneLog::SendCorvaneLog_Mail(reward.get(), true);
        // Only the card piece page is merged first; the others play their entries as listed.
        PlayerPopups::ShowRewardEffect(page->first == MailRewardPage::CardPiece_Item ? MergeCardPieces(page->second) : page->second, 0);
        RefreshHudCurrencies();
        // Leaves before the next page is set. Three pages therefore take three confirmations but
        // only two calls of SetAllRewards.
        if (++page == pages.end()) break;
        // Keeps the manager's page number in step with the page about to be shown.
        ++CMailManager::Instance().CurrentRewardsPage;
        popup->SetAllRewards(page->second);
    }
    popup->Close();
}

} // namespace game
