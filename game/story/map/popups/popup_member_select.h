// Lets the player pick the member whose story to play, from a list that snaps to its middle. It slides in over the lobby.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/common/types/member_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {

class PopupMemberSelect : public Popup {
    POPUP(PopupMemberSelect)
  public:
    // The list has two empty slots at each end, so that every member can stand in the middle.
    static constexpr int MEMBER_COUNT = 11;
    static constexpr float DIRECTION_SECOND = 1;

    void Initialize();
    // Brings a member's slot to the middle: at once, or slot by slot from the first.
    void FocusingMember(MEMBER_TYPE type, bool isMoving);
    void AllDeselect();
    // Slides out and closes, unless a slide is running.
    void Close();

    void OnBackKeyPress() override { Close(); }

    // Restores the header of the screen below.
    static void DefaultCloseAction();
    void Release();

    // When set, the close buttons run it in place of DefaultCloseAction.
    Callback ForceCloseAction;
    // Carries the member whom the player has chosen.
    Event<MEMBER_TYPE> SelectAndCloseFunc;
    Callback OnCloseAction;
    // The member whose story has just been cleared. Set it before Initialize.
    MEMBER_TYPE _clearMemberType = MEMBER_TYPE::MEMBER_NONE;
    // The member in the middle.
    MEMBER_TYPE _selectedMember = MEMBER_TYPE::MEMBER_NONE;

  private:
    void OnDestroy() override;
    void Init();
    void OnCloseTapped();
    Async<> PlayIntro();
    void ShowContents();
    void SetUpList();
    Component* SlotAt(int item);
    void OnListRested(int item);
    Async<> StepTo(int item);
    Async<> SetClear();
    Async<> SlideIn();
    Async<> SlideOut();

    Ref<Button> CloseButton, SwitchButton;
    // Hidden while the tutorial's introduction runs.
    std::vector<Ref<Object>> _activeList;
    Ref<ListView> _listView;
    Ref<Object> _clearFx;
    bool _bDirectioning = true;
    Routine _coroutineMove;
};

} // namespace game
