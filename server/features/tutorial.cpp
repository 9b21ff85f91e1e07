// The saved tutorial step with its gifts, and the side tutorials.
#include "server/feature.h"
#include "server/goods.h"
#include <algorithm>

namespace server {

static long RequestedTutorial(const Call& call) {
    long tutorial = call.request["tutorial"].Int(0);
    if (tutorial <= 0 || tutorial > call.SettingValue("MAX_TUTORIAL_STEP")) throw Refused{INVALID_ARGUMENT};
    return tutorial;
}

// The step never goes back. A save that is sent again gives nothing, but tells the last gift again: its answer may have been lost.
static void SaveStep(Call& call) {
    long step = RequestedTutorial(call);
    call.common["uinfo"] = call.Info();
    Node& lastGift = call.player["tutorial_gift"];
    if (step <= call.TutorialStep()) return RestateGoods(call, lastGift);
    call.Info()["tutorial"] = step;
    std::vector<Goods> gifts;
    for (const Row* gift : call.Table("TutorialGifts").Where("Step", step)) {
        if (long card = gift->Int("Card")) gifts.push_back({GoodsType::MEMBER_CARD, card, 1});
        if (long item = gift->Int("Item")) gifts.push_back({GoodsType::ITEM, item, 1});
    }
    lastGift = Give(call, gifts);
}

static void SaveSideTutorial(Call& call) {
    long tutorial = RequestedTutorial(call);
    Node& completed = call.Info()["tutorial_random"];
    if (std::ranges::none_of(completed.Items(), [tutorial](const Node& id) { return id.Int() == tutorial; })) completed.Append(tutorial);
}

static const RegisteredFeature tutorial({.packets = {{PacketId::TUTORIAL_STEP_SAVE, SaveStep},
                                                     {PacketId::TUTORIAL_RANDOM_SAVE, SaveSideTutorial}}});

} // namespace server
