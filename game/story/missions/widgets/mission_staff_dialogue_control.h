// The character who speaks about a mission: the opening line on the entry page, and the closing line on the result pages.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class DialogueTextControl;

class MissionStaffDialogueControl : public Component {
    COMPONENT(MissionStaffDialogueControl)
  public:
    // Shows the opening line of the mission or event stage in play.
    void SetData();
    void EventStagaSetData();
    // Show the closing line that suits the stars.
    void SetDataCloseMent();
    void EventStageSetDataCloseMent();
    Ref<Object> GetButtonObject() const;
    void Release();

    Callback NextButtonFunc;

  private:
    void SayAsMissionStaff(const std::string& lineKey);
    void Say(const std::string& nameKey, long picture, const std::string& lineKey);

    Ref<Image> MaskImage_, StaffImage;
    Ref<Text> NameText;
    Ref<DialogueTextControl> DialogueText;
};

} // namespace game
