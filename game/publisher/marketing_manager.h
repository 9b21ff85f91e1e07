// Reports the player's milestones to the attribution services. Events are dropped until Initialize has allowed one.
#pragma once
#include "engine/data/json.h"
#include "game/app/core/singleton_mono.h"
#include "game/common/types/member_type.h"

namespace game {

enum class MARKETING_KEY {
#define MARKETING_EVENT(name) name,
#include "game/publisher/marketing_keys.def"
#undef MARKETING_EVENT
};

struct MarketingData {
    std::string EventName;
    // Either texts in which names and values alternate, or one list of such texts.
    std::vector<Json> Args;
};

// The adapter of one attribution service.
class IMarketingSDK : public Component {
  public:
    virtual void Initialize() = 0;
    virtual void SendEvent(const MarketingData& data) = 0;
};

class CCorvaneMarketingManager : public SingletonMono<CCorvaneMarketingManager, Forgets::Nothing> {
    COMPONENT(CCorvaneMarketingManager)
  public:
    // Settles whether events go out in this run. Only the first call counts.
    static void Initialize(bool canUseMarketingSDK);

    static void SendEvents(const MarketingData& data);
    // Sends the key's name in lower case. LEVEL_ACHIEVED takes "level" and the level as a text.
    static void SendEvents(MARKETING_KEY eventName, std::vector<Json> args = {});
    // These two report only the chapters and stages that the campaigns measure.
    static void SendMarketingChapterClear(MEMBER_TYPE member_type, int chapterNum);
    static void SendMarketingStageClear(int stageNum);
    // Sends the name as it is.
    static void SendMarketingAdRewarded(std::string eventName, std::vector<Json> args);

  private:
    bool isInitialized = false;
    std::vector<Ref<IMarketingSDK>> marketings;
};

} // namespace game
