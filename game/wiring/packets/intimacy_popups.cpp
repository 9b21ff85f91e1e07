#include "game/net/packet/intimacy_popups.h"
#include "game/common/singleton.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/member_manager.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <deque>

namespace game {

// Missions and the agency show the gains themselves, and the mailbox is not to be disturbed.
static bool IsFitting() {
    switch (CSharedParameter::Instance().CurrentContents) {
        case CONTENTS_TYPE::MAINSTREAM_MISSION:
        case CONTENTS_TYPE::AGENCY:
        case CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION:
        case CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION_INFO: return false;
        default: return !CPopupManager::FindShowPopup(POPUP_TYPE::MAIL);
    }
}

namespace {

// The member's levels are noted with the answer, because the next answer overwrites them.
struct Gain {
    MEMBER_TYPE member;
    long amount;
    long intimacyBefore;
    long levelBefore;
    long levelAfter;
};

class IntimacyPopups : public Singleton<IntimacyPopups, Forgets::Nothing> {
  public:
    void Add(Gain gain) {
        waiting.push_back(gain);
        if (!showing.IsRunning()) showing = ShowAll();
    }

  private:
    Async<> ShowAll() {
        co_await NextFrame();
        // When the popups are removed from outside, as by a restart, the gains that wait go with them.
        ScopedValue<std::deque<Gain>> dropped(waiting, waiting, {});
        while (!waiting.empty() && IsFitting()) {
            Gain gain = waiting.front();
            waiting.pop_front();
            bool isLevelUp = co_await PlayerPopups::IntimacyMemberAsObservable(gain.member, gain.levelBefore, gain.intimacyBefore,
                                                                               gain.amount, gain.levelAfter);
            if (isLevelUp) co_await PlayerPopups::IntimacyLevelAsObservable(gain.member, gain.levelBefore, gain.levelAfter);
        }
    }

    std::deque<Gain> waiting;
    Routine showing;
};

} // namespace

void IntimacyProcess(const std::vector<RewardDB::intimacyReward>& gains) {
    for (const RewardDB::intimacyReward& gain : gains) {
        auto type = MEMBER_TYPE(gain.btid);
        Ref<CMember> member = CMemberManager::GetMemberData(type);
        if (!member) return;
        IntimacyPopups::Instance().Add({type, gain.amount, member->preIntimacy, member->preIntimacyLevel, member->IntimacyLevel});
    }
}

} // namespace game
