#include "game/ui/openers/later.h"
#include "game/ui/openers/social_popups.h"

namespace game {
using enum POPUP_TYPE;

Ref<PopupMail> SocialPopups::ShowMail(int) { return LaterWithMessage(MAIL); }

Ref<PopupMailReward> SocialPopups::ShowMailPopupRewardAsObservable() { return Later(MAIL_REWARD_POPUP); }

Ref<PopupFriendInformation> SocialPopups::ShowFriendIntimacy(const FriendIntimacy&, std::string) { return Later(FRIEND_INTIMEAY); }

} // namespace game
