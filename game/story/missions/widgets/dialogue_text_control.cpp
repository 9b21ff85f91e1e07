/*
 * Shows a speech either at once, through SetText, or letter by letter from `dialogueText`, through
 * StartProgress. Both ways end up offering the next button, which hides the box and runs
 * CloseFunction. SetText also refreshes the bonus list outside the main stream: the conditions
 * come from the event stage or from the second season, are kept in `conditions`, and are written
 * into the rows. A row's button later looks up its cards there by row number.
 */
#include "game/story/missions/widgets/dialogue_text_control.h"
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/data/utf8.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/event_popups.h"
#include <cstdio>

namespace game {

DESCRIBE(DialogueTextControl, Component, FIELD(TextScroll), FIELD(TextField), FIELD(NextButton), FIELD(Speed), FIELD(objBonus),
         FIELD(TitleList), FIELD(ButtonHashTagList), FIELD(RequiredConditionList), FIELD(m_TitleDesc));

// Returns the number without trailing zeros: "15", "12.5".
static std::string PercentText(int hundredths) { return Format("{0}", hundredths / 100.0); }

void DialogueTextControl::OnWake() {
    if (NextButton) NextButton->Bind(this, &Self::OnNext);
}

void DialogueTextControl::OnNext() {
    // The box is hidden before the callback runs, so a CloseFunction that shows it again for the
    // next line is not undone here.
    SetActive(false);
    CloseFunction();
}

void DialogueTextControl::SetText(const std::string& text) {
    TextField->SetText(text);
    NextButtonActive(true);
    SetRequiredCondition();
    RunWhileShown(AdjustTextScroll());
}

void DialogueTextControl::NextButtonActive(bool active) {
    if (NextButton) NextButton->SetActive(active);
}

Ref<Object> DialogueTextControl::GetButtonObject() const { return NextButton->ObjectRef(); }

void DialogueTextControl::Release() { ResourceLookups::ReleaseChildImg(ObjectRef()); }

Async<> DialogueTextControl::AdjustTextScroll() {
    constexpr int LinesInView = 3;
    // The lines are counted one fixed step after the text was set, not in the same call. Three
    // lines stay fixed and four scroll; in both cases the view goes back to its start, so a new
    // text does not open where the last one was left.
    co_await FixedStep();
    bool scrolls = TextField->LineCount() > LinesInView;
    TextField->SetTouchable(scrolls);
    if (!TextScroll) co_return;
    TextScroll->scrollable = scrolls;
    TextScroll->SetOffset({});
}

std::string DialogueTextControl::SetCardSlotCondition3(int number) {
    if (number >= 1 && number <= PartCount) return GetString(CSysDefines::ABILITY_NAME_KEY[number - 1]);
    return number == PartCount + 1 ? GetString("Event_Stage_Card_Status_All") : "";
}

// Bonus conditions.

std::vector<DialogueTextControl::Condition> DialogueTextControl::EventConditions() {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
    std::vector<Condition> conditions;
    for (const auto& bonus : stage.bonus_Info) {
        // The bonus is stored in hundredths of a percent: 1250 puts "12.5" into the line and hands
        // 12.5 to the card popup.
        std::string line = GetStringFormat(stage.required_condition, PercentText(bonus.para));
        conditions.push_back({GetString(bonus.title), line, bonus.cards, float(bonus.para) / 100});
    }
    return conditions;
}

std::vector<DialogueTextControl::Condition> DialogueTextControl::SecondSeasonConditions() {
    std::shared_ptr<const AnotherTwoData> mission = AnotherTwoMissionManager::Instance().Current.Data;
    std::vector<Condition> conditions;
    if (!mission) return conditions;
    for (const std::vector<long>& cards : mission->GetHashTagCards()) {
        // The number of conditions built so far doubles as the index of the group, because each
        // pass adds exactly one. A pass that skipped a group without adding anything would pair
        // all later cards with the wrong points and title.
        size_t group = conditions.size();
        int points = mission->HashTagAddPoint.at(group);
        std::string title = GetString(HashTagDataManager::GetHashTitleListByGroupID(mission->HashTagGroupID.at(group)));
        conditions.push_back(
            {title, GetStringFormat("AnotherStory2_Condition_Buff_Percent", PercentText(points)), cards, float(points) / 100});
    }
    return conditions;
}

void DialogueTextControl::SetRequiredCondition() {
    if (!objBonus || StoryInPlay() == MAIN_STREAM_TYPE::Main_Stream) return;
    objBonus->SetActive(true);
    m_TitleDesc->SetText(GetString(IsEventStage() ? "Event_Stage_Condition_Buff_Info" : "AnotherStory2_Condition_Buff_Info"));
    conditions = IsEventStage() ? EventConditions() : SecondSeasonConditions();
    // The shorter list sets the limit, so conditions for which the layout has no title are left
    // out.
    for (int row = 0; row < int(std::min(conditions.size(), TitleList.size())); ++row) ShowCondition(row);
}

// A button sits in its row, and the rows sit in a block. An empty last condition hides that whole block.
void DialogueTextControl::ShowCondition(int row) {
    const Condition& condition = conditions[row];
    // The layout may have fewer buttons than titles. A row without a button gets its title alone,
    // even if its condition has no cards.
    Ref<Button> button = row < int(ButtonHashTagList.size()) ? ButtonHashTagList[row] : nullptr;
    if (button && condition.cards.empty()) {
        Object& rowObject = button->GetObject().Parent();
        bool isLast = row + 1 == int(conditions.size());
        (isLast ? rowObject.Parent() : rowObject).SetActive(false);
        return;
    }
    TitleList[row]->SetText(condition.title);
    if (!button) return;
    RequiredConditionList.at(row)->SetText(condition.line);
    button->GetObject().Parent().SetActive(true);
    SetButton(button, row);
}

void DialogueTextControl::SetButton(Ref<Button> button, int row) {
    constexpr double LockSeconds = 1.2;
    // The button captures the row number and not the condition, since SetRequiredCondition
    // replaces the whole list. A press therefore shows the cards that the list holds at that
    // moment.
    button->Bind(this, [this, row] { ShowCardsOf(row); }, LockSeconds);
}

void DialogueTextControl::ShowCardsOf(int row) {
    const Condition& condition = conditions.at(row);
    EventPopups::ShowEventStageMissionNeedCard(condition.cards, condition.title, condition.percent);
}

// Typing.

void DialogueTextControl::StartProgress() { typing = TextProgress(); }

// The whole text is set first, because both its length and the part that fits the box are measured
// on it, and only then hidden for typing. If 30 of 50 characters fit, typing stops at 30 and the
// next button appears with the rest unseen.
Async<> DialogueTextControl::TextProgress() {
    bPlay = true;
    bEnd = false;
    Vec2 box = (TextScroll ? TextScroll->GetObject() : TextField->GetObject()).GetSize();
    TextField->SetText(dialogueText);
    int length = TextField->CharacterCount();
    int fitting = TextField->CountThatFits(dialogueText, box);
    TextField->SetShown(0);
    for (int shown = 0; shown <= std::min(length, fitting); ++shown) {
        // Speed is read anew for each letter, so a change takes effect while the text is being
        // typed. It has to stay above zero; 20 gives a wait of 0.05 seconds.
        co_await RealSeconds(1 / Speed);
        TextField->SetShown(shown);
    }
    // Both flags end up true if the whole text was typed, and both false if the box was full
    // before that, which lets a caller tell the two endings apart.
    bEnd = fitting >= length;
    bPlay = bEnd;
    if (bEnd) TextField->SetShown(-1);
    NextButtonActive(true);
}

} // namespace game
