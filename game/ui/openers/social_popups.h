// The popups of the mailbox and of friends.
// Defined in social/openers.cpp.
#pragma once
#include "engine/core/async.h"
#include "engine/core/ref.h"
#include <string>

namespace game {
using namespace engine;

class PopupFriendInformation;
class PopupMail;
class PopupMailReward;
struct FriendIntimacyDB;

struct SocialPopups {
    // Opens the mailbox, or returns the one that is already open.
    static Ref<PopupMail> ShowMail(int tabType);
    static Ref<PopupMailReward> ShowMailPopupRewardAsObservable();
    static Ref<PopupFriendInformation> ShowFriendIntimacy(const FriendIntimacyDB& value, std::string fbName);
};

} // namespace game
