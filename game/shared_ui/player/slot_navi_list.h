// One place where an item can be obtained, with a button that leads there or a lock.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

enum class CONTENTS_TYPE;
struct tNavigation;

class SlotNaviBtn : public Component {
    COMPONENT(SlotNaviBtn)
  public:
    void SetDefaultUI(CONTENTS_TYPE type, long value);
    // The value is a member for a member's story, or a mission. Defined in wiring/ui.cpp.
    void SetScenarioUI(CONTENTS_TYPE type, long value);

  private:
    void OnWake() override;
    void OnClickBtn();
    void Show(std::string_view label, bool isOpen);
    Ref<Text> _btnName, _goLockName;
    Ref<Button> _goBtns;
    Ref<Object> _goLockIcon;
    CONTENTS_TYPE _eType{};
    long _iValue = 0;
};

class SlotNaviList : public Component {
    COMPONENT(SlotNaviList)
  public:
    void SetUI(const tNavigation& place);
    // Titles the row by its kind: a member's story, a draw or a mission. Other kinds keep their title.
    void GetContentsIcon(CONTENTS_TYPE type);
    float HeightSize() const;

  private:
    Ref<Text> _contentsName;
    Ref<SlotNaviBtn> _csSlotBtn;
};

} // namespace game
