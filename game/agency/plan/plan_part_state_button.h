// The button under a department, with one face for each study state and the countdown of a running study.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include "game/agency/plan/plan_part.h"
#include "game/app/system/time_stream.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class PlanPartStateButton : public Component {
    COMPONENT(PlanPartStateButton)
  public:
    // Shows the face of the department's state. Without a record the faces stay as they are.
    void SetData(Ref<PlanPart> part);
    // Forgets the department, and ends the tap binding and the countdown.
    void Remove();

  private:
    void OnDestroy() override;
    void ShowFace(Ref<Object> face, const std::string& label);
    void StartCountdown();
    void OnTick(TimeStreamData time);
    void Unbind();
    void OnTap();
    Async<> CheckStudy();

    Ref<Object> DoStudy, Studying, StudyComplete, MaxLevel; // each is optional
    std::vector<Color> DoStudyBtnColorList, MaxLevelColorList; // by department
    Ref<Image> MaxLevelLeft, MaxLevelCenter, MaxLevelRight;
    Ref<PlanPart> Part;
    Ref<TimeStream> OnTimeStream;
    Ref<Button> Btn;
    Ref<Text> BtnText;
};

} // namespace game
