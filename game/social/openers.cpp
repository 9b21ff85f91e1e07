/*
 * Opens the mailbox, its reward window and the friend window through CPopupManager. The mailbox is
 * reused if it is already open, while the other two are requested anew and filled by a callback
 * that SetPopupUI receives.
 */
#include "game/social/friends/popup_friend_information.h"
#include "game/social/mail/popup_mail.h"
#include "game/social/mail/popup_mail_reward.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupMail> SocialPopups::ShowMail(int tabType) {
    Ref<PopupMail> mailbox = PopupMail::Instance();
    if (!mailbox) mailbox = CPopupManager::SetPopupUI<PopupMail>();
    // Without a window nothing is registered or opened, so callers have to expect null.
    if (!mailbox) return nullptr;
    CPopupManager::SetCurrentMailPopup(mailbox);
    mailbox->open(MailTab(tabType));
    return mailbox;
}

Ref<PopupMailReward> SocialPopups::ShowMailPopupRewardAsObservable() {
    return CPopupManager::SetPopupUI<PopupMailReward>([](PopupMailReward& popup) {
        CMailManager::Instance().CurrentRewardsPage = 0;
        // With no rewards the window is left unfilled; ShowRewardPages checks for that before it
        // calls this.
        if (!CMailManager::GetRewards().empty()) popup.SetAllRewards(CMailManager::GetRewards().begin()->second);
    });
}

Ref<PopupFriendInformation> SocialPopups::ShowFriendIntimacy(const FriendIntimacyDB& value, std::string) {
    return CPopupManager::SetPopupUI<PopupFriendInformation>([&value](PopupFriendInformation& popup) { popup.Init(value); });
}

} // namespace game
