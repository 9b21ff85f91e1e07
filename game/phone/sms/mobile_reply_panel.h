// The bottom of a conversation: the input field with its send button, and the panel of replies that slides up below it.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/common/records/mobile_records.h"
#include <vector>

namespace engine {
class Button;
} // namespace engine

namespace game {
using namespace engine;

class MobileSelectedItem;
class MobileTypingField;

class MobileReplyPanel : public Component {
    COMPONENT(MobileReplyPanel)
  public:
    // Offers the first three options of a choice. A chosen reply can be sent at once, or only when it has been typed out.
    void SetSelectData(const MobileBranchDB& choice, bool sendsOnlyTyped);
    // Closes the panel and takes the choice away.
    void Withdraw();
    void StopTyping();

    Ref<Object> Sheet() const { return BottomUI; }

    // The chosen reply, or -1.
    Value<int> SelectedIndex = -1;
    Value<bool> isShowSelectedUI;
    // Raised when the panel has slid up, when a reply is tapped, and when the send button is.
    Event<bool> Opened, Picked, SendTapped;

  private:
    void OnWake() override;
    void ShowPrompt();
    void EnableBottomSeletUI(bool isOpen);

    // Returns whether the panel is still sliding up.
    bool IsBottomShowUI() const { return sliding.IsRunning(); }

    Async<> SlideUp();
    Async<> OnFieldTap();
    Async<> OnOutsideTap();
    void OnReplyTap(int index);
    void OnSendTap();
    void ClickSelected(int index);
    // Waits until the reply has been typed out, if the choice asks for that, and makes it ready to be sent.
    Async<> OfferToSend(int index);
    void SetSendButtonState(bool isActive);

    Ref<Object> BottomUI, SelectedObj, SelectedChildObj, SelectEffObj, SendButtonOff;
    Ref<Button> SelectTouchArea, TouchArea, SelectedButton;
    Ref<MobileTypingField> mTypeWirte;
    std::vector<Ref<MobileSelectedItem>> SelectObjectList;

    bool isEnbleBottomUI = false;
    bool sendsOnlyTyped = false;
    Routine sliding, offering;
};

} // namespace game
