// One member tab of a card list. Its layout is UI/CardManagement/CardManagementTab.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/value_callback.h"
#include "game/common/types/member_type.h"

namespace engine {
class Image;
}

namespace game {

class MemberCardTab : public Component {
    COMPONENT(MemberCardTab)
  public:
    using Component::SetActive;

    void Init();
    // Index 0 is the whole group. The styling pages (`isCometicUI`) keep the red dot for themselves.
    void SetData(int index, MEMBER_TYPE curType, ValueCallback<MEMBER_TYPE> action, bool isCometicUI);
    static MEMBER_TYPE ChangeIndexToMemberType(int index);
    // Lights the red dot if one of the member's cards can evolve, can be crafted or has a reward to claim.
    void CheckRedDot(MEMBER_TYPE selectType);
    // Shows the tab as selected if it is this member's.
    void SetActive(MEMBER_TYPE selectType);

  private:
    Ref<Image> _img;
    Ref<Object> _goOff, _goOn, _goRedDot;
    MEMBER_TYPE _eMemberType = MEMBER_TYPE::MEMBER_QUELT;
    ValueCallback<MEMBER_TYPE> _action;
};

} // namespace game
