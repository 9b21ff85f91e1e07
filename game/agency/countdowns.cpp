/*
 * Names a line's countdowns, reads the time left on them and prices a skip. The name is the sole
 * link to a countdown, so whoever starts one and whoever reads it must build it with the same
 * function.
 */
#include "game/agency/countdowns.h"
#include "game/app/helpers/extensions.h"
#include "game/app/system/defines.h"
#include "game/app/system/global_timer.h"
#include "game/common/time_units.h"
#include "game/common/types/tutorial_step.h"
#include "game/tutorial/tutorial_manager.h"
#include <cmath>

namespace game {

std::string RunCountdownName(AgencyScheduleType line) { return NameOf(NamesOf(line), long(line)); }

std::string UrgentCountdownName(AgencyScheduleType line) {
    constexpr const char* EmergencyKey = "Emergency";
    // The suffix keeps the two countdowns of one line apart on the shared timer.
    return RunCountdownName(line) + EmergencyKey;
}

long SecondsLeftOn(const std::string& countdown) {
    if (!GlobalTimer::HasTimeStream(countdown)) return 0;
    return std::max(0, Extensions::ToInt32(GlobalTimer::GetTimeStream(countdown)->GetTimeStreamData().CurrentTime));
}

std::optional<long> GemPriceOfSkipping(long seconds) {
    long minutesPerUnit = CDefines::GetConfigureValue(CONFIGURE_TYPE::AGENCY_TIME_CASH);
    int gemsPerUnit = Extensions::ToInt32(CDefines::GetConfigureString(CONFIGURE_TYPE::AGENCY_TIME_CASH));
    // The minutes are a divisor below, so 0 has to leave here.
    if (minutesPerUnit == 0) return std::nullopt;
    float minutes = std::ceil(float(seconds) / float(SecondsPerMinute));
    // Started minutes count in full, but the gems are rounded down: 61 seconds are 2 minutes, and
    // at 5 gems for 3 minutes that is 3.33, so 3.
    return long(minutes / float(minutesPerUnit) * float(gemsPerUnit));
}

bool IsAgencyTutorialStep() {
    int step = TutorialManager::Instance().CurrentStep;
    return step == TutorialSteps::Gacha || step == TutorialSteps::AgencyIntro || step == TutorialSteps::AgencySchedule;
}

} // namespace game
