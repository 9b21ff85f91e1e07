// The presentation of a team: card by card and part by part, its score is counted into the gauge.
// Line 0 belongs to the card itself, lines 1 to 4 to its parts, and line 5, if the layout has one, to an event stage's bonus.
#pragma once
#include "game/app/core/callback.h"
#include "game/media/music_guards.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/widgets/mission_ui.h"

namespace engine {
class Button;
class ClipPlayer;
class Slider;
class Text;
} // namespace engine

namespace game {

class CMemberCardItem;
class MissionCardStage;
class MissionKeywordPanelControl;
class MissionParameter_Weighted;

class MissionMemberCardResultControl : public Component {
    COMPONENT(MissionMemberCardResultControl)
  public:
    // Starts the presentation. In a tutorial it waits for a tap on the skip button.
    virtual void Init();
    void Close();

    // Returns the first entry of the event stage's bonus list that has this card, or -1.
    static int EventStageCardCurretnBonusCheck(long cardId);

    // The gauge is linear in the score.
    static float RealValueToGraphValue(float value) { return value; }

    Callback CloseAction;

  protected:
    void OnDisable() override;

    static constexpr int CardLine = 0, BonusLine = PartCount + 1;

    void ResetLines();
    void BindSkipButton();
    Async<> Effect();
    virtual Async<> PresentCard(Ref<CMemberCardItem> card);
    // These return the weights and the weighted abilities that the lines of the parts show.
    virtual PartWeights LineWeights() const;
    virtual std::array<long, PartCount> LineValues(const CMemberCardItem& card) const;
    Async<> CountLine(int line, long target);
    long ScoreEventBonus(const CMemberCardItem& card);
    void TextEffect(int line, long target);
    void ShowCount(int line, double value);
    virtual void UpdateSlider();
    void Clear();
    // Waits in five slices, so that the skip button shortens a wait that has begun.
    Async<> SlicedWait(float seconds, int slices = 5);

    Ref<MissionCardStage> cardStage;
    Ref<Slider> m_moveSlider;
    Ref<Text> TotalScoreText, SuccessScoreText;
    Ref<Object> SuccessFlagObject, MovingEffectObject, m_SliderSaveFill, m_MainCardImageTween;
    Ref<MissionParameter_Weighted> MissionParameterObject;
    Ref<MissionKeywordPanelControl> KeywordPanel;
    std::vector<Ref<Text>> m_Text_AttributeArray, m_Text_AttributeAddArray;
    std::vector<float> m_TweenTimeArray;
    float m_StartTime = 0.4f;
    Ref<ClipPlayer> m_effect_Bonus;
    std::vector<Ref<Object>> tutoAni_list;
    Ref<Button> SkipButtonObject;

    float skipRatio = 1;
    long accumValue = 0;
    std::array<long, PartCount> partTotals{};

    // The count-up that runs, and the values that it started from.
    struct Count {
        Tween tween;
        long totalBefore = 0, partBefore = 0, target = 0;
    } count;

    ScoreTicker ticker;
    std::optional<MusicLowered> music; // from the start of the presentation until it is hidden
};

} // namespace game
