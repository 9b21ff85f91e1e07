// The marker of one mission on the second season's map. A cloud drifts over it while it is locked.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"

namespace engine {
class Button;
class ClipPlayer;
class Image;
class Text;
} // namespace engine

namespace game {

struct AnotherTwoData;

class AnotherTwoMapObjectControl : public Component {
    COMPONENT(AnotherTwoMapObjectControl)
  public:
    // These are the values of a mission's Mission_Att.
    enum SlotState { None = -1, CutScene, Movie, Mission };

    void Init();
    void SetData(std::shared_ptr<const AnotherTwoData> mission);

    std::shared_ptr<const AnotherTwoData> GetData() const { return Data; }

    void SetMapStageSlot(SlotState state, bool isOn, bool isNew);
    void SetScore();
    // Marks it as the newly reached mission, and plays the opening sequence.
    void SetNew();
    // Ends the opening sequence, and destroys its effects.
    void Remove();
    void Hide();
    void FadeIn(Callback onComplete);

  private:
    void OnEnable() override;

    void OnDisable() override { opening.Stop(); }

    void OnDestroy() override;
    void OnLate() override;
    void SetTitle();
    void SetIcons(SlotState state, bool isUnplayed);
    void ShowCloud(bool show);
    void ShowPlaysAndCrown();
    Async<> PlayOpening();
    Async<> OnTap();
    Async<> EnterStory();

    Ref<Button> ButtonSlot;
    Ref<Image> SlotOnImage, SlotOffImage, MissionStar, MissionPlayCount;
    Ref<Object> MissionStarObjOn, m_objMissionPlayCount, m_objCrown;
    Ref<Text> MissionNumberText;
    Ref<ClipPlayer> SlotAni;
    // The effects are made when they are first needed.
    Ref<Object> m_Obj_Default_Fx_ClearLight, m_obj_Fx_Default_ObjLight, m_Obj_Fx_New_CloudClear, m_Obj_Fx_New_StageOpenStar;

    std::shared_ptr<const AnotherTwoData> Data;
    bool bLockState = false, isNew = false;
    bool isNewEffect = false; // the opening sequence has begun and not finished
    Routine opening;
    Callback afterFadeIn;
};

} // namespace game
