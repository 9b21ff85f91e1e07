// The main quest: the rows of "mainquest", one after another. The player's record "main_quest" says how many are done.
#include "server/feature.h"
#include "server/goals.h"

namespace server {

namespace {

// Leads the player through the quest table in row order, with "done" as the index of the current
// row. CurrentQuest finds that row, or null, and the other functions build on it: TellQuest shows
// it, ClaimQuest pays its reward and moves on, and TellState reports it as a badge.
constexpr long OpeningTutorialStep = 1600;

enum ButtonState { Hidden, JustOpened, InProgress, Complete };

} // namespace

static const Row* CurrentQuest(Call& call) {
    const std::vector<Row>& quests = call.Table("mainquest").Rows();
    // Rows whose deed is not possible are counted as done without a reward, so even a lookup can
    // change the player's record.
    Node& done = call.player["main_quest"]["done"];
    while (done.Int() < std::ssize(quests) && !IsPossible(call, quests[size_t(done.Int())].Text("Deed"))) done += 1;
    return call.TutorialStep() >= OpeningTutorialStep && done.Int() < std::ssize(quests) ? &quests[size_t(done.Int())] : nullptr;
}

static GoalProgress ProgressOf(Call& call, const Row& quest) {
    // The goal is at least 1, so a row with an IntVariable1 of 0 still asks for one deed.
    return {quest.Id(), 0, DeedsEver(call, quest.Text("Deed")), std::max(1L, quest.Int("IntVariable1")), false};
}

static ButtonState StateOf(Call& call) {
    const Row* quest = CurrentQuest(call);
    if (!quest) return Hidden;
    return ProgressOf(call, *quest).IsComplete() ? Complete : InProgress;
}

static void TellQuest(Call& call) {
    Node& answer = call.data["mquest"] = Json::Object();
    const Row* quest = CurrentQuest(call);
    if (!quest) return;
    Node& seen = call.player["main_quest"]["seen"];
    answer["cur"] = ProgressOf(call, *quest).Record();
    // Compared before "seen" is overwritten below; the quest is therefore new in one answer.
    answer["cur"]["is_new"] = seen.Int() != quest->Id();
    seen = quest->Id();
}

static void ClaimQuest(Call& call) {
    const Row* quest = CurrentQuest(call);
    // StateOf is Hidden when there is no quest, so testing it first guards the dereference. The id
    // check keeps a repeated claim from taking the next quest's reward.
    if (StateOf(call) != Complete || quest->Id() != call.request["gdid"].Int()) throw Refused{INVALID_ACTION};
    call.player["main_quest"]["done"] += 1;
    Give(call, RewardsOfRow(*quest, "RewardType#", "RewardID#", "RewardValue#"));
    // The pointer still names the quest just claimed, while the badge below already describes the
    // one after it.
    call.data["mquest"]["cur"] = ProgressOf(call, *quest).Record();
    call.data["mquest"]["badge"] = int(StateOf(call));
}

// One answer alone says JustOpened: the client remembers that it owes the animation.
static void TellState(Call& call, Node& badge) {
    ButtonState state = StateOf(call);
    Node& isOpened = call.player["main_quest"]["opened"];
    if (state != Hidden && isOpened.Int() == 0) {
        state = JustOpened;
        isOpened = 1;
    }
    badge["mquest"] = int(state);
}

static void ReadSavedPlayer(Call& call, const Json& file) {
    // Without a current quest this stays 0, so the opening is still announced later.
    call.player["main_quest"]["opened"] = int(CurrentQuest(call) && !file["main_quest"]["opens"].Bool());
}

static const RegisteredFeature mainQuest({.packets = {{PacketId::MAINQUEST_INFO, TellQuest}, {PacketId::MAINQUEST_REWARD, ClaimQuest}},
                                          .onSavedPlayer = ReadSavedPlayer,
                                          .countBadges = TellState});

} // namespace server
