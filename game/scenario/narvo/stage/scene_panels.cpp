// The panels at the two ends of a story, their commands, and the logo that gives way to them.
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/scenario/narvo/commands/text_commands.h"
#include "game/scenario/narvo/core/block.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/dialog/dialog_input.h"
#include "game/scenario/narvo/dialog/say.h"
#include "game/scenario/narvo/stage/play_video.h"
#include "game/scenario/narvo/stage/stage.h"
#include "game/scenario/scenario_controller.h"
#include "game/scenario/scenario_director.h"
#include "game/scenario/scenario_scene_manager.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/scenario/story_number.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game::Narvo {

namespace {

// Fills in the end panel of a story and holds the completion callback until the press that leaves
// the panel. The canvas, when there is one, is given OnBtnNext as its clear action, so whatever
// triggers that action meets the same guards and the same save as a direct call.
class SceneClear : public Component {
    COMPONENT(SceneClear)
  public:
    // Without waitForClick, the completion runs at once.
    void SetData(bool waitForClick, Callback onComplete) {
        sceneTitle->SetText(CResourceManager::GetString("story_end_ui_002"));
        btnNext->SetText(CResourceManager::GetString("QueltStory_BTN_003"));
        SetSceneNumber();
        Ref<ScenarioSceneCanvasManager> canvas = ScenarioSceneCanvasManager::Instance();
        if (canvas) canvas->SetStoryOver();
        // The texts are filled in and the canvas is told that the story is over in both modes, so
        // those steps stand above this return. The stored callback, the clear action and the
        // report to the ScenarioController belong to the waiting mode.
        if (!waitForClick) return onComplete();
        // This must be set before OnBtnNext can be reached, because that method returns at once
        // when it finds no callback.
        _onComplete = onComplete;
        if (canvas) canvas->SetSceneClearAction({this, &Self::OnBtnNext});
        if (Ref<ScenarioController> story = ScenarioController::Instance()) story->OnEndScenarioScene();
    }

    // After a refused save the panel stays, and the player can try again.
    Async<> OnBtnNext() {
        CSoundManager::PlayEffect(SE_BTN_Touch);
        // An empty callback means that nothing waits for this press, or that an earlier one has
        // already finished the panel. The flag drops a second press that comes while the coroutine
        // is suspended in the save.
        if (!_onComplete || isSaving) co_return;
        // The flag falls back to false however the coroutine ends. If the save throws, _onComplete
        // has not been taken yet, and that is what makes another try possible.
        ScopedValue saving(isSaving, true, false);
        co_await ScenarioSceneCanvasManager::SaveTutorialStep();
        if (Ref<ScenarioSceneCanvasManager> canvas = ScenarioSceneCanvasManager::Instance()) canvas->SetSceneClearAction({});
        // The exchange empties the field before the callback runs. A later press then finds
        // nothing to call, and a callback stored by a new SetData during the call would not be
        // wiped afterwards.
        std::exchange(_onComplete, {})();
    }

  private:
    // Without a current story number, the text and both icon lists stay as they are. Otherwise
    // endedStory is preferred, and the plain text stands in when it is empty.
    void SetSceneNumber() {
        std::optional<StoryNumber> number = StoryNumber::Current();
        if (!number) return;
        sceneNumber->SetText(number->endedStory.empty() ? number->text : number->endedStory);
        ShowOnly(sceneIcon, number->attribute);
        // The numeric value of the member is used directly as the index, so the order of hosts has
        // to follow the values of that enumeration: value 3 picks the fourth entry.
        ShowOnly(hosts, int(number->member));
    }

    std::vector<Ref<Object>> sceneIcon;
    std::vector<Ref<Object>> hosts; // the group's, and then the members' in their order
    Ref<Text> sceneNumber, sceneTitle, btnNext;
    bool isSaving = false;
    Callback _onComplete;
};

DESCRIBE(SceneClear, Component, FIELD(hosts), FIELD(sceneIcon), FIELD(sceneNumber), FIELD(sceneTitle), FIELD(btnNext), METHOD(OnBtnNext));

// Runs the end panel as a step of the story. It polls a flag, which the panel's callback sets,
// once per frame, and moves on to the next command afterwards. A stage without the chosen panel,
// or no active stage at all, ends the command at once instead of blocking the story.
class SceneClearCommand : public Command {
    COMPONENT(SceneClearCommand)
    bool waitForClick = true, another2 = false;
    FloatData delayForNextCommand = 2, delayForDestroy = 0.5f;
    bool isComplete = false;

    Step OnEnter() override {
        Ref<Object> titleObject = Stage::FindOnActiveStage(another2 ? "Screen/SafeArea/SceneClear_Another2" : "Screen/SafeArea/SceneClear");
        if (!titleObject) co_return Continue();
        Shown panel(titleObject);
        // The reset has to come before SetData. Without waitForClick the callback runs inside that
        // call, and a later reset would wipe its result and leave the loop below waiting forever.
        isComplete = false;
        titleObject->Get<SceneClear>()->SetData(waitForClick, {this, [this] { isComplete = true; }});
        while (!isComplete) co_await NextFrame();
        // Nobody presses anything in this mode, so the two delays decide how long the command
        // lasts: with the defaults, 2 + 0.5 = 2.5 seconds.
        if (!waitForClick) co_await Seconds(delayForNextCommand + delayForDestroy);
        co_return Continue();
    }

    // For item 12 this gives "SceneTitle.", the flowchart's localization id and ".12".
    std::string GetStringId() const { return Format("SceneTitle.{0}.{1}", GetFlowchartLocalizationId(), itemId); }

    std::string GetSummary() const override { return Format("#[{0}] - Clear", itemId); }
};

DESCRIBE(SceneClearCommand, Command, FIELD(waitForClick), FIELD(another2), FIELD(delayForNextCommand), FIELD(delayForDestroy),
         METHOD(GetStringId));

// Fills in the title card from the current mission and chapter, with the title passed in by the
// caller. Its button does not close anything itself: it passes the press on to the DialogInput on
// the same object.
class SceneTitle : public Component {
    COMPONENT(SceneTitle)
    Ref<Text> sceneName, sceneNumber, sceneTitle;
    Ref<Image> background;
    std::vector<Ref<Object>> icons;

    void SetData(const std::string& title) {
        SetSceneNumber();
        SetSceneTitle(title);
        SetBackground();
        GetObject().Find("BtnNext")->GetOrAdd<Button>()->Bind(this, &Self::OnNext);
        Find<Text>("BtnNext/Text/Title")->SetText(CResourceManager::GetString("Common_BTN_Ok_003"));
    }

    // Without mission data, the number, the icons and the story name keep their earlier state.
    void SetSceneNumber() {
        std::shared_ptr<const MissionData> mission = ScenarioDirector::tMissionData();
        if (!mission) return;
        sceneNumber->SetText(mission->GetMissionNumberTitle());
        // A card mission skips the icon choice, so the icons stay as they were set before.
        if (!mission->IsCardMission()) ShowOnly(icons, mission->GetIcon());
        // Every scene type other than the mainstream one gets the member story heading, so a new
        // type would fall under it too unless it is handled here.
        bool isMemberStory = MissionManager::Mission_SceneType() != SCENE_MISSION_MAINSTREAM;
        sceneName->SetText(CResourceManager::GetString(isMemberStory ? "Common_MemberStory_Title" : "QueltStory_Title_001"));
    }

    void SetSceneTitle(const std::string& title) { sceneTitle->SetText(title); }

    // Without a current chapter, the image already on the card stays.
    void SetBackground() {
        if (auto chapter = MissionManager::GetCurrentChapter())
            ResourceLookups::GetSprite(chapter->GetSceneTitleImageID(), background, false);
    }

    void OnNext() {
        Ref<DialogInput> input = GetObject().Get<DialogInput>();
        // The mode is switched first, so that the input is already waiting for a button when the
        // flag of the press arrives.
        input->clickMode = ClickMode::ClickOnButton;
        input->SetButtonClickedFlag();
    }
};

DESCRIBE(SceneTitle, Component, FIELD(sceneName, "SceneName"), FIELD(sceneNumber, "ScenarioIcon/NumberText"),
         FIELD(sceneTitle, "Title/Text"), FIELD(background, "Background"), FIELD(icons, "ScenarioIcon/Icon_1|ScenarioIcon/Icon_2"),
         METHOD(SetData), METHOD(SetSceneNumber), METHOD(SetSceneTitle), METHOD(SetBackground));

enum class TitleType { TYPE_1, TYPE_2 };
NAMES(TitleType, TYPE_1, TYPE_2);

// Only carries the title for localisation: the map shows the title card before the story.
class SceneTitleCommand : public Command, public ILocalizable {
    COMPONENT(SceneTitleCommand)
    TitleType titleType = TitleType::TYPE_1;
    std::string stringKey, description;
    StringDataMulti sceneTitle;
    bool waitForClick = true;
    FloatData writingSpeed = 60, delayForNextCommand = 2, delayForDestroy = 0.5f;

    // Does nothing when there is no active stage or the stage has no such panel.
    void InvokeDeActive() {
        if (Ref<Object> panel = Stage::FindOnActiveStage("Screen/SafeArea/SceneTitle")) panel->SetActive(false);
    }

    std::string GetStandardText() const override { return sceneTitle; }

    // A command without a key keeps the title written in it; otherwise the looked-up string
    // replaces that title.
    void SetStandardText() override {
        if (!stringKey.empty()) sceneTitle.SetValue(CScenarioStringManager::GetString(stringKey));
    }

    std::string GetDescription() const override { return description; }

    std::string GetStringId() const override { return Format("SceneTitle.{0}.{1}", GetFlowchartLocalizationId(), itemId); }

    void SetStringText() override { SetStandardText(); }

    void OnBtnApplyStringKey() { SetStandardText(); }

    // Derives the key from the current title and the item id, so a later SetStandardText looks the
    // title up under that key.
    void SetTextAsKey() override { stringKey = StringKeyOf(sceneTitle, itemId); }

    // Item 12 with the title "Dawn" is summed up as "#[12] - Dawn". An empty title gives the error
    // text instead, so that the gap shows up in the list of commands.
    std::string GetSummary() const override {
        return sceneTitle.Value().empty() ? "Error: Set scene title!" : Format("#[{0}] - {1}", itemId, sceneTitle.Value());
    }
};

DESCRIBE(SceneTitleCommand, Command, FIELD(titleType), FIELD(stringKey), FIELD(sceneTitle), FIELD(description), FIELD(waitForClick),
         FIELD(writingSpeed), FIELD(delayForNextCommand), FIELD(delayForDestroy), METHOD(InvokeDeActive), METHOD(OnBtnApplyStringKey));

// Shows the image on its object during every command but a title, a film or a full-screen narration.
class BIController : public Component {
    COMPONENT(BIController)
    Value<bool> isShowBI;

    // The binding ties the value to the image, so the handler below just assigns isShowBI and the
    // image is switched on or off with it.
    void OnWake() override { isShowBI.Bind(GetObject().Get<Image>().Get(), &Image::SetEnabled); }

    // The subscription lasts as long as the component is enabled. Commands that run while it is
    // disabled do not change the image, which keeps its last state until the next command after
    // enabling.
    void OnEnable() override { BlockSignals::Instance().OnCommandExecute.Bind(this, &Self::OnCommandExecute); }

    void OnDisable() override { BlockSignals::Instance().OnCommandExecute.Unbind(this); }

    void OnCommandExecute(const BlockSignals::CommandExecution& execution) {
        // An execution that carries no command matches none of the types, so the image is shown
        // for it.
        auto is = [&](const TypeInfo& type) { return execution.command && execution.command->GetType().Is(type); };
        isShowBI = !is(SceneTitleCommand::Type()) && !is(PlayVideo::Type()) && !is(FullScreenNarration::Type());
    }
};

DESCRIBE(BIController, Component);

} // namespace

} // namespace game::Narvo
