/*
 * Adds a save point when its command runs, and starts blocks again when a scene or a save point
 * has been loaded. The key links the two: OnEnter stores it with the point, and ExecuteBlocks
 * later looks for the command that yields the same key. Handlers with a list of keys can start
 * blocks of their own at both moments.
 */
#include "game/scenario/narvo/saves/save_point.h"
#include "engine/data/words.h"
#include "game/common/time_units.h"
#include "game/scenario/narvo/core/event_handler.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/saves/save_manager.h"
#include <ctime>

namespace game::Narvo {

NAMES(SavePoint::KeyMode, BlockName, Custom, BlockNameAndCustom);
NAMES(SavePoint::DescriptionMode, Timestamp, Custom);
DESCRIBE(SavePoint, Command, FIELD(isStartPoint), FIELD(keyMode), FIELD(customKey), FIELD(keySeparator), FIELD(descriptionMode),
         FIELD(customDescription), FIELD(fireEvent), FIELD(resumeOnLoad));

namespace {

class SavePointLoaded : public EventHandler {
    COMPONENT(SavePointLoaded)
  public:
    static void NotifyEventHandlers(const std::string& savePointKey) {
        auto isKey = [&savePointKey](const std::string& key) { return EqualsIgnoreCase(key, savePointKey); };
        // A handler runs its block once, even if several of its keys match.
        for (Ref<SavePointLoaded> handler : engine::Stage::FindAll<SavePointLoaded>())
            if (std::ranges::any_of(handler->savePointKeys, isKey)) handler->ExecuteBlock();
    }

  private:
    std::vector<std::string> savePointKeys;
};

DESCRIBE(SavePointLoaded, EventHandler, FIELD(savePointKeys));

} // namespace

std::string SavePoint::SavePointKey() const {
    if (keyMode == KeyMode::Custom) return customKey;
    // A block "Intro" with the separator "_" and the custom key "2" gives "Intro_2".
    return keyMode == KeyMode::BlockName ? ParentBlock->blockName : ParentBlock->blockName + keySeparator + customKey;
}

std::string SavePoint::SavePointDescription() const {
    if (descriptionMode == DescriptionMode::Custom) return customDescription;
    std::time_t seconds = Time::Utc() / MillisecondsPerSecond;
    std::tm utc;
    char text[64];
    // strftime returns the length, which the string takes together with the buffer. A time of
    // 1,000,000,000,000 milliseconds gives "01:46 09 September, 2001" with English month names.
    return {text, std::strftime(text, sizeof text, "%H:%M %d %B, %Y", gmtime_r(&seconds, &utc))};
}

Step SavePoint::OnEnter() {
    NarvoManager::Instance()->GetSaveManager()->AddSavePoint(SavePointKey(), SavePointDescription());
    if (fireEvent) SavePointLoaded::NotifyEventHandlers(SavePointKey());
    return Continue();
}

void SavePoint::ExecuteBlockFrom(int index) const { GetFlowchart()->ExecuteBlock(ParentBlock, index); }

void SavePoint::ExecuteStartBlock() {
    // The start point itself runs, so it also adds its save point.
    for (Ref<SavePoint> point : engine::Stage::FindAll<SavePoint>())
        if (point->isStartPoint) return point->ExecuteBlockFrom(point->CommandIndex);
}

void SavePoint::ExecuteBlocks(const std::string& savePointKey) {
    SavePointLoaded::NotifyEventHandlers(savePointKey);
    // Resuming at the next index keeps the loaded point from being added again: a command at 3
    // resumes at 4.
    for (Ref<SavePoint> point : engine::Stage::FindAll<SavePoint>())
        if (point->resumeOnLoad && EqualsIgnoreCase(point->SavePointKey(), savePointKey))
            return point->ExecuteBlockFrom(point->CommandIndex + 1);
}

} // namespace game::Narvo
