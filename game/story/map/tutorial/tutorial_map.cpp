/*
 * Runs the story map's greeting as a chain of numbered steps. Init prepares the effects and sets
 * the first step, and Process starts it. PlayStep presents a step, records it in m_ResultStep and
 * goes on through NextProcess, except after the three messages, which wait for a touch. The last
 * step and the skip button end alike: they uncover the map, start the save and call Remove.
 */
#include "game/story/map/tutorial/tutorial_map.h"
#include "engine/anim/animator.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/main_stream_map_control.h"
#include "game/story/map/map_helpers.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

DESCRIBE(TutorialMap, Component, FIELD(m_DimButton), FIELD(m_ButtonSkip), FIELD(m_SlotButton, "."), FIELD(m_DelayActiveTime),
         FIELD(m_DelayTextTime), METHOD(OnPlayEnd));

static Ref<Object> AddEffect(Object& parent, int assetId) { return AddTemplate(&parent, CAssetPathFinder::Get_Path(assetId)); }

// Only sets the first step; nothing plays until Process is called. The text effect has to be added
// before the animator and the labels can be found in it.
void TutorialMap::Init(Ref<MainStreamMapControl> mapPanel) {
    m_MapControl = mapPanel;
    m_FxSlot = AddEffect(GetObject(), CAssetPathFinder::STAGE_MAP_TUTO_SLOT_EFF);
    m_FxSlot->SetActive(false);
    m_TextEffect = AddEffect(GetObject(), CAssetPathFinder::STAGE_MAP_TUTO_TEXT_EFF);
    m_TextEffect->SetActive(false);
    m_Ani = m_TextEffect->Find("Fx_messageTutorial01")->Get<Animator>();
    m_Text1 = m_Ani->Find<Text>("Fx_Text01_1");
    m_Text2 = m_Ani->Find<Text>("Fx_Text02_1");
    m_Text3 = m_Ani->Find<Text>("Fx_Text03_1");
    m_CurrentStep = StageIconON;
    m_DimButton->GetObject().Parent().SetActive(true);
    m_DimButton->Bind(this, &Self::OnTouch);
    m_SlotButton->Bind(this, &Self::OnTouch, ShortRest);
    m_ButtonSkip->Bind(this, &Self::TutoSkip);
}

void TutorialMap::OnTouch() {
    CSoundManager::PlayEffect(UI_Common_Button_L);
    NextProcess();
}

// Steps.

void TutorialMap::Process() { m_StageMapTutoCoroutine = PlayStep(); }

void TutorialMap::NextProcess() {
    // The two are equal only once a step has been presented. While Text2 (3) plays, m_ResultStep
    // is still 2, so a touch is dropped. Before Init both are None and thus equal, hence the
    // second test.
    if (m_CurrentStep != m_ResultStep || m_CurrentStep == None) return;
    ++m_CurrentStep;
    Process();
}

void TutorialMap::OnPlayEnd() {
    // Makes the two steps equal, so that NextProcess does not refuse.
    m_ResultStep = m_CurrentStep;
    NextProcess();
}

Async<> TutorialMap::PlayStep() {
    // Tests with >= because OnPlayEnd can still count past Complate after the end, from 8 to 9.
    if (m_CurrentStep >= Complate) co_return;
    // Text4 is not among them: it only plays an animation state and goes on by itself.
    bool waitsForTouch = m_CurrentStep >= Text1 && m_CurrentStep <= Text3;
    co_await PresentStep();
    m_ResultStep = m_CurrentStep;
    if (!waitsForTouch) NextProcess();
}

Async<> TutorialMap::PresentStep() {
    switch (m_CurrentStep) {
        case StageIconON: return ShowSlot();
        case Text1: return Greet();
        case Text2: return ShowMessage(m_Text2, "Tuto_Stage_String_002", "Fx_Play02_1");
        case Text3: return ShowMessage(m_Text3, "Tuto_Stage_String_003", "Fx_Play03_1");
        case Text4: return PlayState("Fx_Play04_1");
        case StageIconMove: return MoveOntoSlot();
        case StageChange: return FadeAndSave();
        default: return {};
    }
}

Async<> TutorialMap::ShowSlot() {
    m_FxSlot->SetActive(true);
    co_await Seconds(m_DelayActiveTime);
}

Async<> TutorialMap::Greet() {
    co_await Seconds(m_DelayTextTime);
    std::string nickname = CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK);
    m_TextEffect->SetActive(true);
    m_Text1->SetPlayerText(GetStringFormat("Tuto_Stage_String_001", nickname));
    // Unlike the later messages, this one is not waited for, so a touch counts as soon as it
    // starts to play.
    m_Ani->Play("Fx_Play01_1");
}

Async<> TutorialMap::ShowMessage(Ref<Text> label, std::string key, std::string state) {
    label->SetText(GetString(key));
    co_await PlayState(state);
}

Async<> TutorialMap::PlayState(std::string state) {
    m_Ani->Play(state);
    co_await m_Ani->Reach();
}

Async<> TutorialMap::MoveOntoSlot() {
    constexpr float MoveSeconds = 1.5f;
    Ref<Object> slot = m_MapControl->GetTutoTargetSlot();
    // Without a target the step just ends, and the tutorial still goes on to StageChange and its
    // save.
    if (!slot) co_return;
    Ref<Object> picture = slot->Parent().Find("Image");
    // Moves this component's own object, and the effects travel along as its children. Remove sets
    // the position back.
    co_await MoveToWorld(GetObject(), (picture ? picture : slot)->GetWorldPosition(), MoveSeconds);
}

Async<> TutorialMap::FadeAndSave() {
    constexpr float FadedAt = 0.99f;
    UncoverMap();
    m_UiObject = AddEffect(GetObject(), CAssetPathFinder::STAGE_MAP_TUTO_CHANGE_EFF);
    co_await m_UiObject->Find("Fx_MemberscenarioBGFade05")->Get<Animator>()->Reach(FadedAt);
    // Runs apart from the step's coroutine, which Remove stops on the next line.
    RunWhileAlive(Save());
    Remove();
}

// The end.

void TutorialMap::TutoSkip() {
    CSoundManager::PlayEffect(UI_Common_Button_L);
    UncoverMap();
    RunWhileAlive(Save());
    Remove();
}

void TutorialMap::UncoverMap() {
    m_DimButton->GetObject().Parent().SetActive(false);
    CMainStreamManager::HideMapUI(true, MAIN_STREAM_TYPE::Main_Stream);
    ShowStoryHeader();
}

// The map leads nowhere until the step is saved, so after a refusal the dim layer comes back and a tap sends it again.
Async<> TutorialMap::Save() {
    if (co_await IsAccepted(TutorialManager::SaveTutorialStep(TutorialSteps::StoryMap, false, true))) co_return;
    // Remove has hidden this parent, so it must be shown again for the dim layer to appear.
    GetObject().Parent().SetActive(true);
    m_DimButton->GetObject().Parent().SetActive(true);
    // OnTouch could present nothing more, since m_CurrentStep is already Complate. TutoSkip saves
    // again instead.
    for (Ref<Button> button : {m_DimButton, m_SlotButton}) button->Bind(this, &Self::TutoSkip);
}

void TutorialMap::Remove() {
    // Emptied as it is read, so that a Remove after a repeated save does not play the slot effect
    // twice.
    if (Ref<MainStreamMapControl> map = std::exchange(m_MapControl, {})) map->PlayLastSlotEffect();
    // Stopped before the effects are destroyed, so that no step goes on using them.
    m_StageMapTutoCoroutine.Stop();
    m_CurrentStep = Complate;
    for (Ref<Object> effect : {m_UiObject, m_TextEffect, m_FxSlot})
        if (effect) effect->Destroy();
    GetObject().SetPosition({});
    GetObject().Parent().SetActive(false); // Its buttons would catch the map's drags.
}

} // namespace game
