/*
 * Shows the lines of the story log in a scroll view, which a toggle fades in and out. The text is
 * rebuilt from the log of NarvoManager when a block ends and when the save is reset. The instance
 * and the open state live in a singleton, so a further menu finds the place taken when it wakes
 * and destroys itself.
 */
#include "engine/media/audio_source.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/block.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/dialog/narrative_log.h"
#include "game/scenario/narvo/saves/save_manager.h"

namespace game::Narvo {

namespace {

// Shows the narrative log. There is one, which survives scene changes.
class NarrativeLogMenu : public Component {
    COMPONENT(NarrativeLogMenu)
    static constexpr float FadeSeconds = 0.2f;

    struct Shared : Singleton<Shared, Forgets::Nothing> {
        Ref<NarrativeLogMenu> instance;
        bool narrativeLogActive = false;
    };

    bool showLog = true, previousLines = true;
    Ref<ScrollView> narrativeLogView;
    Ref<Group> narrativeLogMenuGroup;
    Ref<AudioSource> clickAudioSource;

    void OnWake() override {
        // Tested before the instance is claimed, so a menu that is switched off does not keep the
        // place from another one.
        if (!showLog) {
            if (Ref<Object> view = FindActiveObject("NarrativeLogView")) view->SetActive(false);
            return SetEnabled(false);
        }
        if (Shared::Instance().instance) return GetObject().Destroy();
        Shared::Instance().instance = this;
        GetObject().KeepAlive();
    }

    void OnStart() override {
        // A log that is already open keeps its look; otherwise the group starts out invisible and
        // lets touches through.
        if (!narrativeLogMenuGroup || Shared::Instance().narrativeLogActive) return;
        narrativeLogMenuGroup->SetAlpha(0);
        narrativeLogMenuGroup->SetTouchable(false);
    }

    void OnEnable() override {
        BlockSignals::Instance().OnBlockEnd.Bind(this, &Self::UpdateNarrativeLogText);
        SaveManagerSignals::Instance().OnSaveReset.Bind(this, &Self::OnSaveReset);
    }

    void OnDisable() override {
        BlockSignals::Instance().OnBlockEnd.Unbind(this);
        SaveManagerSignals::Instance().OnSaveReset.Unbind(this);
    }

    void OnSaveReset() {
        // The log is emptied before the text is rebuilt, or the old lines would stay on view until
        // the next block ends.
        if (Ref<NarvoManager> manager = NarvoManager::Instance()) manager->GetNarrativeLog()->Clear();
        UpdateNarrativeLogText();
    }

    void UpdateNarrativeLogText() {
        Ref<NarvoManager> manager = NarvoManager::Instance();
        if (!manager || !narrativeLogView) return;
        narrativeLogView->GetObject().InChildren<Text>(true)->SetText(manager->GetNarrativeLog()->GetPrettyHistory(previousLines));
        narrativeLogView->SetNormalizedOffset({0, 1});
    }

    // Needs narrativeLogMenuGroup to be set. Touches change at once while the alpha takes
    // FadeSeconds, so a closing log stops taking them before it has faded.
    void ToggleNarrativeLogView() {
        bool& isActive = Shared::Instance().narrativeLogActive;
        isActive = !isActive;
        narrativeLogMenuGroup->SetTouchable(isActive);
        narrativeLogMenuGroup->FadeTo(isActive ? 1 : 0, FadeSeconds, Ease::OutQuint);
    }
};

DESCRIBE(NarrativeLogMenu, Component, FIELD(showLog), FIELD(previousLines), FIELD(narrativeLogView), FIELD(narrativeLogMenuGroup),
         FIELD(clickAudioSource), METHOD(ToggleNarrativeLogView));

} // namespace

} // namespace game::Narvo
