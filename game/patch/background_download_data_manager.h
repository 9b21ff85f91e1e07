// Knows what is to be downloaded when the player has come to some point.
#pragma once
#include "engine/core/value.h"
#include "game/app/core/singleton_mono.h"
#include "game/common/types/member_type.h"

namespace game {

struct MobileAlarm;

class BackgroundDownloadDataManager : public SingletonMono<BackgroundDownloadDataManager> {
    COMPONENT(BackgroundDownloadDataManager)
  public:
    static void LoadFromDataFile();
    static void OnReceivedMobileEvent(const MobileAlarm& alarm);
    static void ChangeIntimacy(MEMBER_TYPE member, long exp);
    static void GainMemeberCard(MEMBER_TYPE member, long cardId);
    Event<std::string> onValidate; // a tag whose resources are there
};

} // namespace game
