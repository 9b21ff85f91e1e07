/*
 * Splits a score range into three bands, each with its own graph and dust effect. InitAchieveValue
 * stores the two lower marks that BandOf compares with, so it must run before SetValue and
 * PlayEffect.
 */
#include "game/story/missions/widgets/mission_progress_controls.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/agency/plan/parts_graph_control.h"
#include "game/app/core/callback.h"
#include "game/story/missions/widgets/moving_dust_effect.h"

namespace game {

DESCRIBE(MissionProgressBarControl, Component, FIELD(graphs, "Graphs"), FIELD(effects, "Effects"));
DESCRIBE(MissionProgressGraphControl, Component, FIELD(Graph, "."), FIELD(PercentText), FIELD(ScoreText), FIELD(AchieveBarList));

void MissionProgressBarControl::InitAchieveValue(long score1, long score2, long score3) {
    constexpr int KeepCount = -1;
    Score1 = score1;
    Score2 = score2;
    graphs.at(0)->SetMinxMax(0, score1);
    // Each band starts one above the last mark, so none overlap: marks 100, 200, 300 give 0 to
    // 100, 101 to 200 and 201 to 300.
    graphs.at(1)->SetMinxMax(score1 + 1, score2);
    graphs.at(2)->SetMinxMax(score2 + 1, score3);
    for (Ref<PartsGraphControl> graph : graphs) graph->SetValue(0);
    for (Ref<MovingDustEffect> effect : effects) effect->Init(KeepCount);
}

int MissionProgressBarControl::BandOf(long value) const {
    // A value equal to a mark stays in the lower band: with marks 100 and 200, 200 is in band 1
    // and 201 in band 2.
    if (value > Score2) return 2;
    return value > Score1 ? 1 : 0;
}

void MissionProgressBarControl::SetValue(long value) {
    // Bands above the value are not touched, so a smaller value does not empty them.
    for (int band = 0; band <= BandOf(value); ++band) graphs.at(band)->SetValue(value);
}

void MissionProgressBarControl::PlayEffect(long value, Callback onComplete) { effects.at(BandOf(value))->Play(onComplete); }

void MissionProgressGraphControl::SetGraph(float value) { Graph->SetValue(value); }

} // namespace game
