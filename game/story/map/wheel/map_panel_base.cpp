/*
 * Turns a map's decorations along with its wheel, decides from the wheel's angle which chapter
 * button to offer, and shows the effect at a chapter's end. ObjectsRotate takes each movement of
 * the wheel and leaves it to the derived panel whether a neighbouring chapter really exists. The
 * end effect carries its own small component, which passes the player's tap back as a callback.
 */
#include "game/story/map/wheel/map_panel_base.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/data/resources/fx_path.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/helpers/account_link_offer.h"
#include "game/story/map/wheel/circle_scroll_view_control.h"
#include "game/ui/canvas/static_canvas.h"
#include <cmath>
#include <utility>

namespace game {

DESCRIBE(MapPanelBase, Component, FIELD(Objects), FIELD(NextChapterButton), FIELD(PrevChapterButton));

void MapPanelBase::ChannelConnect() { RunWhileAlive(OfferAccountLinkIfUnlinked()); }

// The wheel.

void MapPanelBase::ObjectsRotate(WheelTurn turn) {
    constexpr float Slack = 0.01f; // The wheel comes to rest within a thousandth of a degree of its ends.
    TurnDecorations(turn.delta);
    // The angle falls from 0 at the start to maxAngle at the end. With a maxAngle of -40, -39.995
    // offers the next chapter, -20 offers neither and 0 the previous one. A wheel too short to
    // turn is at both ends at once, and the end wins.
    bool isAtEnd = turn.angle <= turn.maxAngle + Slack;
    ShowNextChapterButton(isAtEnd);
    ShowPrevChapterButton(!isAtEnd && turn.angle >= -Slack);
}

void MapPanelBase::TurnDecorations(float delta) {
    constexpr float AxisY = 0.2f, AxisZ = 1;
    int count = 0;
    for (Ref<Object> decoration : Objects) {
        // The divisor grows by 2 with each decoration, and the hypot scales the tilted axis to
        // length one. A delta of 10 turns the first by about 4.9 degrees and the second by about
        // 2.45.
        float degrees = delta / float(2 * ++count) / std::hypot(AxisY, AxisZ);
        Vec3 angles = decoration->GetPlacement().angles;
        decoration->SetAngles({angles.x, angles.y + AxisY * degrees, angles.z + AxisZ * degrees});
    }
}

void MapPanelBase::HideChapterButtons() {
    for (Ref<Button> button : {NextChapterButton, PrevChapterButton})
        if (button) button->SetActive(false);
}

// The end of a chapter.

class ChapterEndEffect : public Component {
    COMPONENT(ChapterEndEffect)
  public:
    Callback Dismissed;

  private:
    void OnWake() override { Find<Button>("FX_BG")->Bind(this, &Self::OnTap); }

    void OnTap() {
        GetObject().Destroy();
        // Dismissed is emptied before the callback runs, so this component holds on to nothing
        // that the callback may replace or tear down.
        std::exchange(Dismissed, {})();
    }
};

DESCRIBE(ChapterEndEffect, Component);

void MapPanelBase::ShowChapterEndEffect(long chapterNumber, Callback onDismissed) {
    // An effect that is replaced takes its callback with it: only a tap on the newest one is
    // reported.
    if (chapterEffect) chapterEffect->Destroy();
    chapterEffect = AddTemplate(CStaticCanvas::Instance()->PopupLayer, FxPath::LAST_MISSION_EFFECT);
    CSoundManager::PlayEffect(effect_chapter_clear);
    chapterEffect->Find("chapter/Top/TextNumber")->Get<Text>()->SetText(Format("#{0}", chapterNumber));
    chapterEffect->GetOrAdd<ChapterEndEffect>()->Dismissed = onDismissed;
}

// The effect lies on the popup layer, which outlives the map.
void MapPanelBase::OnDestroy() {
    if (chapterEffect) chapterEffect->Destroy();
}

} // namespace game
