// Opens the popups about the player: the profile, items, levels, intimacy and rewards.
// Defined in shared_ui/player/openers.cpp.
#pragma once
#include "engine/core/async.h"
#include "engine/core/ref.h"
#include <string>
#include <vector>

namespace game {
using namespace engine;

class CCosmeticItem;
class PopupIntimacyList;
class PopupIntimacyMember;
class PopupIntroduction;
class PopupItemDetailInfo;
class PopupItemPackage;
class PopupItemSlot;
class PopupLevelNotEnough;
class PopupLevelUp;
class PopupPfofileSelect;
class PopupRewardCostume;
class PopupRewardEffect;
class PopupUserInfoProfile;
class PopupUserNameChange;
class SlotItem;
enum class MEMBER_TYPE;
struct CIntimacyReward;
struct RewardDB;

struct PlayerPopups {
    static Ref<PopupUserInfoProfile> UserInfoProfile();
    static Ref<PopupPfofileSelect> UserInfoProfileSelect(); // Defined in cards/openers.cpp.
    static Ref<PopupIntroduction> UserInfoIntroduction(Ref<PopupUserInfoProfile> parent);
    static Ref<PopupUserNameChange> UserNameChange(Ref<PopupUserInfoProfile> parent);
    // Opens an empty item slot as a popup of its own.
    static Ref<game::SlotItem> SlotItem();
    static Ref<PopupItemSlot> ShowPopupItemSlot();
    static Ref<PopupItemDetailInfo> ShowPopupItemDetailInfo();
    static Ref<PopupItemPackage> ShowPopupItemPackage(const RewardDB& reward, std::string strTitle, std::string strDesc);
    static Ref<PopupLevelUp> ShowPopupLevelUp(long curlevel, long preLevel);
    // Defined in story/missions/openers.cpp.
    static Ref<PopupLevelNotEnough> ShowPopupLevelNotEnough(int level);
    static Ref<PopupRewardCostume> ShowPopupRewardCostume(Ref<CCosmeticItem> item);
    static Ref<PopupIntimacyList> ShowPopupIntimacyList();
    static Ref<PopupIntimacyMember> ShowPopupIntimacyMember_Mission(MEMBER_TYPE memberType, long curLV, long curValue, long addValue);
    static Ref<PopupRewardEffect> ShowRewardEffect(const std::vector<CIntimacyReward>& rewards, float fDeleyTime);

    // These two end when the popup has closed, or at once in contents that do not show it.
    // Returns true when the popup was shown and the gain led from curLV to a higher newLV.
    static Async<bool> IntimacyMemberAsObservable(MEMBER_TYPE memberType, long curLV, long curValue, long addValue, long newLV);
    static Async<> IntimacyLevelAsObservable(MEMBER_TYPE memberType, long preLV, long curLV);
};

} // namespace game
