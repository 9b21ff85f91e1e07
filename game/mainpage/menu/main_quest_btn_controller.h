// Draws the lobby's main-quest button in one of four states, and asks the server for the quest at a tap.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace game {
using namespace engine;

class MainQuestBtnController : public Component {
    COMPONENT(MainQuestBtnController)
  public:
    enum class MAINQUEST_STATE {
        NONE = 0,
        QUEST_OPEN = 1, // the opening animation is owed
        QUEST_ING = 2,
        QUEST_COMPLETE = 3, // the reward waits
    };

    // Binds the tap, and hides the button while the tutorial has not reached it.
    void Initialized();

    bool IsInit() const { return mInit; }

    MAINQUEST_STATE mainQuestState() const { return _mainQuestState; }

    // Stores the state for the next SetState. A number that is no state hides the button.
    void SetInfoData(int state);
    // Draws the button at once. In QUEST_OPEN it opens the opening popup instead, and the result ends when that has closed.
    Async<> SetState();
    Async<> ShowOpenAni();
    // Shows the button at the end of the opening popup's animation.
    void EndOpenAni();
    void SetBadgeDataChangeState(int state);
    // Asks for the current quest and opens its popup. Does nothing while a request is in flight.
    void SendQuestInfo();

  private:
    void OnTap();
    Async<> RequestQuest();
    void ShowFace(bool isComplete, const char* animation);
    void ClearEffects();

    Ref<Button> BtnMainQuest;
    Ref<Image> background;
    Ref<Object> icon, iconNew, effectTrs;
    MAINQUEST_STATE _mainQuestState = MAINQUEST_STATE::NONE;
    bool mInit = false;
    bool m_isSendPacket = false;
};

} // namespace game
