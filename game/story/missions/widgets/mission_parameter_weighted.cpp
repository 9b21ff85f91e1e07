/*
 * Draws the four part scores and the marks around them, each mark being a child object found by
 * name and switched on or off. ShowPartScoreStrongly_ByMission records which parts the mission
 * emphasises, and ShowGreat_ByCard reads that record, so it plays nothing until the former has
 * run. ShowPartScoreStrong_ByHighest2nd reuses the same "Stroke" children for a card's abilities
 * and leaves the record alone.
 */
#include "game/story/missions/widgets/mission_parameter_weighted.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(MissionParameter_Weighted, Component, FIELD(Score_Part_List, "Parts"), FIELD(Great_Animations), FIELD(BonusText));

using Helper = GameObjectHelperUtils;

void MissionParameter_Weighted::Init() {
    // Four zeros also clear the highlights, since a score of 0 never counts as the top.
    SetScore({});
    for (int part = 0; part < PartCount; ++part) {
        HidePartBonusScore(part);
        Helper::SetGameObjectActive(GetObject(part)->Find("Great"), false);
        Helper::SetGameObjectActive(GetObject(part)->Find("Great2"), false);
    }
}

void MissionParameter_Weighted::InitToolTip() {
    for (int part = 0; part < PartCount; ++part) {
        // Ability types are numbered one above the parts, so part 0 takes type 1. GetOrAdd keeps a
        // second call from adding another tooltip.
        GetObject(part)->GetOrAdd<EventToolTip>()->SetAbilityType(MEMBER_ABILITY_TYPE(part + 1));
        for (const char* side : {"left", "right"})
            if (Ref<Object> image = GetObject(part)->Find(side)) image->Get<Image>()->SetTouchable(true);
    }
}

void MissionParameter_Weighted::SetScore(const Scores& scores) {
    long top = std::ranges::max(scores);
    // Ties share the highlight: scores 5, 9, 9, 0 mark parts 1 and 2.
    for (int part = 0; part < PartCount; ++part) SetScore_part(part, scores[part], scores[part] != 0 && scores[part] == top);
}

void MissionParameter_Weighted::SetScore_part(int part, long score, bool isStrong) {
    GetObject(part)->Find("TextArea/ScoreText")->Get<Text>()->SetNumber(score);
    ShowPartScoreStrongly_ByCard(part, isStrong);
}

void MissionParameter_Weighted::SetBonusScore(long score) {
    if (BonusText) BonusText->SetNumber(score);
}

void MissionParameter_Weighted::HidePartBonusScore(int part) {
    if (Ref<Object> text = GetObject(part)->Find("BonusScoreText")) text->Get<Text>()->SetText("");
}

void MissionParameter_Weighted::ShowPartScoreStrongly_ByCard(const Flags& strong) {
    for (int part = 0; part < PartCount; ++part) ShowPartScoreStrongly_ByCard(part, strong[part]);
}

void MissionParameter_Weighted::ShowPartScoreStrongly_ByCard(int part, bool isStrong) {
    Helper::SetGameObjectActive(GetObject(part)->Find("Select"), isStrong);
}

void MissionParameter_Weighted::ShowPartScoreStrongly_ByMission() {
    for (int part = 0; part < PartCount; ++part) {
        // The flag is kept as well as shown, because ShowGreat_ByCard needs it later.
        strong_parts_mission[part] = IsEmphasised(CurrentConcept().Concept_Params[part]);
        Helper::SetGameObjectActive(GetObject(part)->Find("Stroke"), strong_parts_mission[part]);
    }
}

void MissionParameter_Weighted::ShowPartScoreStrong_ByHighest2nd(std::vector<int> scores, Ref<CMemberCardItem> card) {
    // Ties can give more than two strokes: 70, 50, 50, 10 has 50 as its second highest, so three
    // parts reach it. The list needs at least four scores, as at() throws otherwise.
    int second = SecondHighest<int>({scores.at(0), scores.at(1), scores.at(2), scores.at(3)});
    for (int part = 0; part < PartCount; ++part) {
        GetObject(part)->Find("Stroke")->SetActive(scores[part] >= second);
        Ref<Text> text = GetObject(part)->FindDeep("ScoreText")->Get<Text>();
        // A raised ability takes its part's own colour, and the others are set back to the plain
        // title colour, so a reused panel keeps no old tint.
        text->SetColor(card->IsAbilityRaised(part) ? PartColor(part) : StyleColor("card-title"));
        text->SetNumber(scores[part]);
    }
}

void MissionParameter_Weighted::ShowGreat_ByCard(int part, bool effect, bool end) {
    Ref<Object> great = GetObject(part)->Find("Great");
    // The second effect sits behind this check too, so `end` by itself plays nothing.
    if (!strong_parts_mission.at(part) || !great || !effect || !Great_Animations) return;
    RestartEffect(great);
    if (end) RestartEffect(GetObject(part)->Find("Great2"));
    // Effect names count from 1: part 0 plays "Fx_01PropertyMatchGlow". PlayTweensForward accepts
    // a null object, so a part may lack this child.
    PlayTweensForward(great->Find(Format("Fx_0{0}PropertyMatchGlow", part + 1)));
}

void MissionParameter_Weighted::ShowGreat_ByCard(const Flags& effects, bool end) {
    for (int part = 0; part < PartCount; ++part) ShowGreat_ByCard(part, effects[part], end);
}

} // namespace game
