#include "game/net/packet/intimacy_popups.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/member_manager.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
namespace {

bool IsFitting() { // missions and the agency show the gains themselves, and the mailbox is not to be disturbed
    switch (CSharedParameter::Instance().CurrentContents) {
        case CONTENTS_TYPE::MAINSTREAM_MISSION:
        case CONTENTS_TYPE::AGENCY:
        case CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION:
        case CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION_INFO: return false;
        default: return !CPopupManager::FindShowPopup(POPUP_TYPE::MAIL);
    }
}

struct IntimacyPopups : Singleton<IntimacyPopups> {
    Async<> Show(std::vector<RewardDB::intimacyReward> gains) {
        co_await NextFrame();
        for (RewardDB::intimacyReward gain : gains) {
            auto type = MEMBER_TYPE(gain.btid);
            Ref<CMember> member = CMemberManager::GetMemberData(type);
            if (!member || !IsFitting()) co_return;
            bool isLevelUp =
                co_await CPopupManager::IntimacyMemberAsObservable(type, member->preIntimacyLevel, member->preIntimacy, gain.amount);
            if (isLevelUp) co_await CPopupManager::IntimacyLevelAsObservable(type, member->preIntimacyLevel, member->IntimacyLevel);
        }
    }
};

} // namespace

void ShowIntimacyPopups(const std::vector<RewardDB::intimacyReward>& gains) {
    IntimacyPopups& popups = IntimacyPopups::Instance();
    if (!gains.empty()) popups.Run(popups.Show(gains));
}

} // namespace game
