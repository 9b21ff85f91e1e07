// The marker of one mission on the second season's map. A cloud drifts over it while it is locked.
#pragma once
#include "game/story/map/wheel/map_marker.h"

namespace game {

struct AnotherTwoData;

class AnotherTwoMapObjectControl : public MapMarker {
    COMPONENT(AnotherTwoMapObjectControl)
  public:
    void Init();
    void SetData(std::shared_ptr<const AnotherTwoData> mission);

    std::shared_ptr<const AnotherTwoData> GetData() const { return Data; }

    void SetMapStageSlot(SlotState state, bool isOn, bool isNew);
    void SetScore();
    void ShowPlaysLeft() override;
    // Marks it as the newly reached mission, and plays the opening sequence.
    void SetNew();
    // Ends the opening sequence, and destroys its effects.
    void Remove();

  private:
    void OnEnable() override;

    void OnDisable() override { opening.Stop(); }

    void OnDestroy() override;
    void SetTitle();
    void SetIcons(SlotState state, bool isUnplayed);
    void ShowCloud(bool show);
    void ShowPlaysAndCrown();
    Async<> PlayOpening();
    void OnTap();
    void OpenMission();
    Async<> EnterStory();

    Ref<Object> m_objCrown;
    // The effects are made when they are first needed.
    Ref<Object> m_Obj_Default_Fx_ClearLight, m_obj_Fx_Default_ObjLight, m_Obj_Fx_New_CloudClear, m_Obj_Fx_New_StageOpenStar;

    std::shared_ptr<const AnotherTwoData> Data;
    Routine opening;
};

} // namespace game
