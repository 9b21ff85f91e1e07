// Commands that fill the menu dialog. All continue at once: the options stay until the player or a timer chooses.
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "game/scenario/narvo/commands/text_commands.h"
#include "game/scenario/narvo/core/block.h"
#include "game/scenario/narvo/core/localizable.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/dialog/menu_dialog.h"
#include "game/scenario/scenario_string_manager.h"

namespace game::Narvo {

namespace {

class MenuCommand : public Command {
    Color GetButtonColor() const override { return NarvoConstants::DialogColor; }
};

// Adds one option to the menu dialog and goes on, so several of these commands in a row fill the
// same menu. The target block is handed over with the option and is not run here.
class Menu : public MenuCommand, public ILocalizable {
    COMPONENT(Menu)
    std::string stringKey, text = "Option Text", description;
    Ref<Block> targetBlock;
    bool hideIfVisited = false;
    BooleanData interactable = true, hideThisOption;
    Ref<MenuDialog> setMenuDialog;

    Step OnEnter() override {
        // The choice comes before GetMenuDialog so that it can take effect for this option, and it
        // is not undone afterwards.
        if (setMenuDialog) MenuDialog::SetActiveMenuDialog(setMenuDialog);
        bool isVisited = targetBlock && targetBlock->GetExecutionCount() > 0;
        if (Ref<MenuDialog> dialog = MenuDialog::GetMenuDialog()) {
            dialog->SetActive(true);
            // A hidden option is still passed on, marked as hidden. hideThisOption hides it
            // regardless of visits, while hideIfVisited does so only once the target block has run
            // at least once.
            dialog->AddOption(Substitute(text), interactable, (hideIfVisited && isVisited) || hideThisOption, targetBlock);
        }
        return Continue();
    }

    void GetConnectedBlocks(std::vector<Ref<Block>>& blocks) const override {
        // The check keeps null out of the list when no target is chosen.
        if (targetBlock) blocks.push_back(targetBlock);
    }

    std::string GetStandardText() const override { return text; }

    void SetStandardText() override {
        // Without a key the text typed into the command stays as it is.
        if (!stringKey.empty()) SetStringText();
    }

    std::string GetDescription() const override { return description; }

    // Item 7 of a flowchart with the id Intro gets "MENU.Intro.7". The id changes with either
    // part, so strings stored under it depend on both staying the same.
    std::string GetStringId() const override { return Format("MENU.{0}.{1}", GetFlowchartLocalizationId(), itemId); }

    void SetStringText() override { text = CScenarioStringManager::GetString(stringKey); }

    void SetTextAsKey() override { stringKey = StringKeyOf(text, itemId); }

    void OnBtnApplyStringKey() { SetStandardText(); }

    std::string GetSummary() const override {
        // The target is checked first because its name is read below. If the text is missing too,
        // only the target is reported.
        if (!targetBlock) return "Error: No target block selected";
        return text.empty() ? "Error: No button text selected" : text + " : " + targetBlock->blockName;
    }
};

DESCRIBE(Menu, Command, FIELD(stringKey), FIELD(text), FIELD(description), FIELD(targetBlock), FIELD(hideIfVisited), FIELD(interactable),
         FIELD(setMenuDialog), FIELD(hideThisOption), METHOD(OnBtnApplyStringKey));

// Starts the countdown of the menu dialog and hands it the block that belongs to it. Without a
// target block no timer is shown, and the story simply goes on.
class MenuTimer : public MenuCommand {
    COMPONENT(MenuTimer)
    FloatData _duration = 1;
    Ref<Block> targetBlock;
    float durationOLD = 0;

    void OnEnable() override { MigrateOld(_duration, durationOLD); }

    Step OnEnter() override {
        if (Ref<MenuDialog> dialog = MenuDialog::GetMenuDialog(); dialog && targetBlock) dialog->ShowTimer(_duration, targetBlock);
        return Continue();
    }

    void GetConnectedBlocks(std::vector<Ref<Block>>& blocks) const override {
        if (targetBlock) blocks.push_back(targetBlock);
    }

    std::string GetSummary() const override { return targetBlock ? targetBlock->blockName : "Error: No target block selected"; }
};

DESCRIBE(MenuTimer, Command, FIELD(_duration), FIELD(targetBlock), FIELD(durationOLD));

enum class ShuffleMode { Every, Once };
NAMES(ShuffleMode, Every, Once);

// Has the menu dialog shuffle its options with a generator seeded here. The seed is kept in a
// field, so a later run can start the generator from the same state.
class MenuShuffle : public MenuCommand {
    COMPONENT(MenuShuffle)
    static constexpr int NoSeed = -1, SeedCount = 1'000'000;

    ShuffleMode shuffleMode = ShuffleMode::Once;
    int seed = NoSeed;

    Step OnEnter() override {
        // Every draws a new seed on each run, even over one set in the layout. Once draws only
        // while the seed is NoSeed: a preset seed of 42 is used from the first run, and a drawn
        // one is reused in later runs.
        if (shuffleMode == ShuffleMode::Every || seed == NoSeed) seed = RandomInt(0, SeedCount);
        std::mt19937 random(seed);
        if (Ref<MenuDialog> dialog = MenuDialog::GetMenuDialog()) dialog->Shuffle(random);
        return Continue();
    }

    std::string GetSummary() const override { return NameOf(NamesOf(shuffleMode), long(shuffleMode)); }
};

DESCRIBE(MenuShuffle, Command, FIELD(shuffleMode), FIELD(seed));

// Clears the dialog named in its field, which need not be the active one. With none chosen it does
// nothing, and the summary shows the error.
class ClearMenu : public MenuCommand {
    COMPONENT(ClearMenu)
    Ref<MenuDialog> menuDialog;

    Step OnEnter() override {
        if (menuDialog) menuDialog->Clear();
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(menuDialog, "Error: No menu dialog object selected"); }
};

DESCRIBE(ClearMenu, Command, FIELD(menuDialog));

// Makes a dialog the active one for the commands that follow, without opening it or adding
// options. If none is chosen, the active dialog stays as it was.
class SetMenuDialog : public MenuCommand {
    COMPONENT(SetMenuDialog)
    Ref<MenuDialog> menuDialog;

    Step OnEnter() override {
        if (menuDialog) MenuDialog::SetActiveMenuDialog(menuDialog);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(menuDialog, "Error: No menu dialog selected"); }
};

DESCRIBE(SetMenuDialog, Command, FIELD(menuDialog));

} // namespace

} // namespace game::Narvo
