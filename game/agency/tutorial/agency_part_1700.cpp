// TutorialAgency: the way from the story map to the agency, and the start of the first schedule.
#include "engine/anim/particles.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/schedule/popup_agency_schedule_select.h"
#include "game/agency/screen/agency_member_slot.h"
#include "game/agency/screen/agency_schedule_slot.h"
#include "game/agency/tutorial/tutorial_agency.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// Writes a title where an entry of the open contents matches one of the four buttons. An entry
// numbered GACHA, for example, fills BtnLuckyBox/Text. Entries without a button are passed over,
// and a button without an entry keeps its text.
void TutorialAgency::LabelMenu() {
    using enum CHECK_TYPES;
    constexpr std::pair<CHECK_TYPES, const char*> Labels[] = {
        {MEMBER_CARD, "BtnCard/Text"}, {AGENCY, "BtnPlan/Text"}, {COSTUME, "BtnCostume/Text"}, {GACHA, "BtnLuckyBox/Text"}};
    for (const auto& [index, content] : TutorialManager::GetContentOpenDataList())
        for (auto [type, label] : Labels)
            if (content.ContentsNumber == type) menu->Find(label)->Get<Text>()->SetText(GetString(content.ContentsTitle));
}

// A picture of the map's menu opens, and the agency's lock bursts.
Async<> TutorialAgency::Step0() {
    constexpr double Tick = 1;
    menu->SetActive(true);
    HideChildren(menu);
    LabelMenu();
    Ref<Object> open = menu->Find("BtnOpen"), plan = menu->Find("BtnPlan"), lock = plan->Find("IconLock");
    co_await Seconds(Tick);
    open->SetActive(true);
    co_await Seconds(Tick);
    // Swaps the open button for all the other children of the menu.
    for (Ref<Object> part : menu->Children()) part->SetActive(!(part == open));
    for (const char* part : {"Text", "Icon"}) plan->Find(part)->SetActive(false);
    co_await Seconds(Tick);
    // Only the picture is turned off here, because the burst is a child of the lock and would
    // vanish with it. The lock itself goes a tick later, when the particles have had time to play.
    lock->Get<Image>()->SetEnabled(false);
    lock->Find("Fx_unlock/unlock")->Get<Particles>()->Play();
    co_await Seconds(Tick);
    for (const char* part : {"Text", "Icon"}) plan->Find(part)->SetActive(true);
    lock->SetActive(false);
    co_await Seconds(Tick);

    Glow glow(plan, FxPath::TUTORIAL_BTN_GLOW_07_1);
    co_await GuidedTap(plan);
    // The next shot belongs to the agency's screen, where ContinueFrom chooses it. Step1 must not
    // start over the map.
    StayOnShot();
    menu->SetActive(false);
    dim->SetActive(false);
    CSoundManager::PlayEffect(UI_Common_Button_L);
    NavigationManager::GotoContent(NavigationManager::CHECK_TYPESConvertToCUIId(CHECK_TYPES::AGENCY));
}

Async<> TutorialAgency::Step1() {
    ShowSkipButton();
    co_await SayLine(host, "Tuto_Char_String_042");
}

// Does what SayLine does, but without its first delay, so the second line follows the first
// sooner.
Async<> TutorialAgency::Step2() {
    ShowSkipButton();
    co_await Reveal(host, "Tuto_Char_String_044");
    co_await NextTapWithSound(dim);
}

Async<> TutorialAgency::Step3() {
    scheduleList->SetActive(true);
    std::vector<Ref<AgencyScheduleSlot>> slots = scheduleList->AllInChildren<AgencyScheduleSlot>();
    const CAgencyManager& agency = CAgencyManager::Instance();
    // The slot is chosen by the schedule's kind and not by its place in the list, so the order of
    // the data doesn't matter. The stats below use the same number and so meet their schedule in
    // the same slot. A number beyond the slots throws.
    for (const CAgencyManager::Schedule& schedule : agency.MyScheduleData.Items())
        slots.at(CAgencyManager::GetStatEntryNumber(schedule->kind))->SetScheduleData(schedule);
    for (const AgencyStatData& stat : agency.MyStatData.Items()) slots.at(CAgencyManager::GetStatEntryNumber(stat.kind))->SetStatData(stat);
    // All slots are filled while hidden, then shown one by one. With three slots, the last appears
    // after three delays.
    for (Ref<AgencyScheduleSlot> slot : slots) slot->SetActive(false);
    for (Ref<AgencyScheduleSlot> slot : slots) {
        co_await Seconds(DelayTime);
        slot->SetActive(true);
    }
    co_await SayLine(elvo, "Tuto_Char_String_043", slots.front()->ObjectRef());
}

Async<> TutorialAgency::Step4() {
    Ref<Object> slot = FirstSlot()->ObjectRef();
    Lift(slot, Taps::WatchedOnly);
    co_await Seconds(DelayTime);
    co_await Reveal(elvo, "Tuto_Agency_Textbox_Elvo_1", slot);
    // Returns once the schedule popup is open and the slot is back in its place. The next shots
    // look for their widgets in that popup.
    co_await OpenFirstSchedule();
}

Async<> TutorialAgency::Step5() {
    Ref<Object> members = InSchedulePopup("Memberlist");
    co_await Seconds(DelayTime);
    LiftOnPlate(members);
    co_await SayLine(elvo, "Tuto_Agency_Textbox_Elvo_2", members);
}

// The member list stays lifted, and the speaker beside it.
Async<> TutorialAgency::Step6() { return SayLine(elvo, "Tuto_Agency_Textbox_Elvo_3"); }

Async<> TutorialAgency::Step7() {
    // Ends the lift of the member list, which has lasted since Step5.
    PutBack();
    Ref<Object> slot = InSchedulePopup(ElvoSlot);
    LiftOnPlate(slot, Taps::WatchedOnly);
    co_await Seconds(DelayTime);
    co_await Reveal(host, "Tuto_Agency_Textbox_Elvo_4", slot);
    co_await PointAt(slot);
    CSoundManager::PlayEffect(UI_Common_Button_L);
}

Async<> TutorialAgency::Step8() {
    PutBack();
    // The tap in the shot before was only watched, so the member is selected here by code.
    InSchedulePopup(ElvoSlot)->Get<AgencyMemberSlot>()->SelectMember();
    Ref<Object> buttons = InSchedulePopup("BtnArea");
    Lift(buttons);
    co_await SayLine(elvo, "Tuto_Agency_Textbox_Elvo_5", buttons);
    co_await Step8_1();
    co_await EndGame_1700(false);
}

// The button stays lifted until the schedules have been refilled, so that a refused start can be tried again.
Async<> TutorialAgency::Step8_1() {
    ClearShot();
    PutBack();
    Ref<Object> ok = InSchedulePopup("BtnArea/OkBtn");
    LiftedWidget lifted(ok, dim, Taps::Own);
    // Begun but not awaited, so the glow and the guide run beside the wait below. The tap alone
    // can't end this step, since it doesn't tell whether the start was accepted.
    Async<> pointing = PointAt(ok);
    pointing.Begin();
    const Value<int>& lineCount = CAgencyManager::Instance().MyScheduleData.count;
    // Lower counts, as seen while the list is being refilled, keep the loop going. Only the full
    // number of lines ends it.
    while (co_await lineCount != ScheduleLineCount) {}
}

bool TutorialAgency::IsFirstLineStaffed() {
    // A slot that has no schedule data yet counts as not staffed.
    return FirstSlot()->ScheduleData && FirstSlot()->ScheduleData->State != AgencyScheduleState::STANDBY;
}

static Async<> StartWithElvo() {
    auto check = co_await CAgencyManager::LoadAgencyScheduleForceCheck(AgencyScheduleType::SCHEDULE_1);
    // End must not return to this coroutine, because the next line dereferences the record.
    if (!check) co_await End();
    // The member is sent as text, namely the number of its enum value in decimal.
    co_await CAgencyManager::LoadAgencyScheduleForce(*check, std::to_string(int(MEMBER_TYPE::MEMBER_ELVO)));
}

Async<> TutorialAgency::Skip1700() {
    // The skip may come while this popup is open. It is closed first, and the schedule is then
    // started without it. A line that is already staffed needs no request, and after a refusal
    // each tap on the dim layer checks the line again before another try.
    CPopupManager::RemovePopupType(PopupAgencyScheduleSelect::Kind);
    while (!IsFirstLineStaffed() && !co_await IsAccepted(StartWithElvo())) co_await NextTap(dim);
    co_await EndGame_1700(true);
}

Async<> TutorialAgency::EndGame_1700(bool isSkip) {
    co_await SaveStep(TutorialSteps::AgencyIntro, isSkip, true, dim);
    // This has to stay the last statement: it stops the script, which may be the very coroutine
    // that is running here, and puts the second part in its place.
    EndGame_1700_And_Start_1710();
}

} // namespace game
