/*
 * Turns milestones of play into named marketing events and passes each to the registered adapters.
 * Initialize fills the adapter list once; while the list is empty, events are lost, not queued.
 * Key, chapter and stage events take their lower-case names from SendInLowerCase, while advert
 * events keep the name they are given. All these paths meet in the SendEvents that takes a
 * MarketingData, and MarketingSingular turns its arguments into JSON text for the attribution
 * service.
 */
#include "game/publisher/marketing_manager.h"
#include "engine/device/attribution.h"
#include "engine/input/pointer.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/publisher/service_settings.h"
#include <algorithm>

namespace game {

// Hands events to the device's attribution service.
class MarketingSingular : public IMarketingSDK {
    COMPONENT(MarketingSingular)
  public:
    void Initialize() override {
        Object::Create("SingluarSDK", ObjectRef());
        const ServiceSettings& settings = ServiceSettings::Get();
        Attribution& service = Attribution::Instance();
        // Both switches are set before Start, so they already apply when the service begins to
        // run.
        service.startsByItself = false;
        service.reportsPurchases = false;
        service.Start(settings.attributionKey, settings.attributionSecret);
    }

    // A list stays one argument, as its JSON text.
    void SendEvent(const MarketingData& data) override {
        std::vector<std::string> arguments;
        for (const Json& argument : data.Args) arguments.push_back(argument.Text());
        Attribution::Instance().Send(data.EventName, arguments);
    }
};

// Receives the presses on a native advert view and does nothing with them.
class NativeAdClickHandler : public Component {
    COMPONENT(NativeAdClickHandler)

    void OnWake() override {
        GetObject().GetOrAdd<PointerEvents>()->down.Bind(this, [] {});
    }
};

DESCRIBE(CCorvaneMarketingManager, Component);
DESCRIBE(MarketingSingular, Component);
DESCRIBE(NativeAdClickHandler, Component);

// The names come from the same list as MARKETING_KEY, in the same order, so a key's number is also
// the index of its name.
constexpr const char* KeyNames[] = {
#define MARKETING_EVENT(name) #name,
#include "game/publisher/marketing_keys.def"
#undef MARKETING_EVENT
};

// Reaching one of these levels sends an event of its own besides the general one.
constexpr int userLevelUpArr[] = {2, 3, 4, 5, 10, 15, 20, 25, 30, 35, 40, 45, 50};
constexpr int quelt1ChapterStageArr[] = {1, 2, 3, 4, 5, 6, 14, 15, 16, 18};
constexpr int LastGroupChapter = 6, LastMemberChapter = 3;

static const char* ShortName(MEMBER_TYPE member) {
    // Member numbers start at 1, hence the index minus 1: member 3 gives "Dovi". The order must
    // follow MEMBER_TYPE. The mixed case does no harm, since SendInLowerCase evens it out.
    constexpr const char* Names[] = {"BEXO", "PELUN", "Dovi", "TOVIK", "Elsi", "FENRO", "Zuvi"};
    return IsMember(member) ? Names[int(member) - 1] : "";
}

static void SendInLowerCase(std::string_view name, std::vector<Json> args = {}) {
    CCorvaneMarketingManager::SendEvents(MarketingData{ToKey(name), std::move(args)});
}

void CCorvaneMarketingManager::Initialize(bool canUseMarketingSDK) {
    Ref<CCorvaneMarketingManager> manager = Instance();
    // The flag is set even when marketing is not allowed, so a first call with false rules out a
    // later call with true. It also keeps a second adapter from being added.
    if (!manager || manager->isInitialized) return;
    if (canUseMarketingSDK) manager->marketings.push_back(Object::Create("Singular", manager->ObjectRef())->Add<MarketingSingular>());
    for (Ref<IMarketingSDK> service : manager->marketings) service->Initialize();
    manager->isInitialized = true;
}

void CCorvaneMarketingManager::SendEvents(const MarketingData& data) {
    Ref<CCorvaneMarketingManager> manager = Instance();
    if (!manager) return;
    for (Ref<IMarketingSDK> service : manager->marketings) service->SendEvent(data);
}

void CCorvaneMarketingManager::SendEvents(MARKETING_KEY eventName, std::vector<Json> args) {
    if (eventName == MARKETING_KEY::LEVEL_ACHIEVED) {
        // The level is the second argument, so at least one full name and value pair is needed.
        // With fewer than two arguments or an odd number, the general event is not sent either.
        if (args.size() < 2 || args.size() % 2 != 0) return;
        long level = args[1].Int();
        // Level 5 sends level_achieved_05 and then level_achieved, while level 11 sends only the
        // latter.
        if (std::ranges::count(userLevelUpArr, level)) SendInLowerCase(Format("LEVEL_ACHIEVED_{0:00}", level));
    }
    // The arguments are moved only here, after the level has been read from them.
    SendInLowerCase(KeyNames[int(eventName)], std::move(args));
}

void CCorvaneMarketingManager::SendMarketingChapterClear(MEMBER_TYPE member_type, int chapterNum) {
    bool isGroupStory = member_type == MEMBER_TYPE::MEMBER_QUELT;
    // The group story reports chapters 1 to 6 and a member's story 1 to 3. Chapter 2 of the group
    // gives qs_ch02_20_clear, and chapter 3 of member 1 gives as_bexo_ch03_clear.
    if (chapterNum < 1 || chapterNum > (isGroupStory ? LastGroupChapter : LastMemberChapter)) return;
    if (isGroupStory) SendInLowerCase(Format("QS_CH{0:00}_20_CLEAR", chapterNum));
    else SendInLowerCase(Format("AS_{0}_CH{1:00}_CLEAR", ShortName(member_type), chapterNum));
}

void CCorvaneMarketingManager::SendMarketingStageClear(int stageNum) {
    // The name is fixed to chapter 1, so callers must pass stages of that chapter only. Stage 14
    // gives qs_ch01_14_clear, and stage 7 sends nothing.
    if (std::ranges::count(quelt1ChapterStageArr, stageNum)) SendInLowerCase(Format("QS_CH01_{0:00}_CLEAR", stageNum));
}

void CCorvaneMarketingManager::SendMarketingAdRewarded(std::string eventName, std::vector<Json> args) {
    SendEvents(MarketingData{std::move(eventName), std::move(args)});
}

} // namespace game
