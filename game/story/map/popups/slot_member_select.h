// One member in a list of the members' stories: picture, name, friendship level and a mark once the story is finished.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "engine/ui/image.h"
#include "game/common/types/member_type.h"

namespace engine {
class Button;
class ClipPlayer;
class Text;
} // namespace engine

namespace game {

class PopupMemberSelect;

class SlotMemberSelect : public Component {
    COMPONENT(SlotMemberSelect)
  public:
    void Init();
    void SetEmpty();
    void SetData(MEMBER_TYPE type);
    // Returns the slot's member, or MEMBER_NONE for an empty slot. The clear mark of the given member is left to its effect.
    MEMBER_TYPE SelectSlot(MEMBER_TYPE clearEffectMember = MEMBER_TYPE::MEMBER_NONE);
    void DeselectSlot();
    void ActiveItem(bool active, MEMBER_TYPE clearEffectMember);
    void MemberMusicStart() const;
    // Celebrates the end of the member's story, if the season selection is open.
    void PlayClearAnimation();
    // Gives the slot a new height, and tells the list that holds it.
    void OnExpandChanged(float height);

    MEMBER_TYPE MemberType() const { return _memberType; }

    // The popup that owns the slot. Without one, a tap raises _clickAction.
    Ref<PopupMemberSelect> MemberSelect;
    Event<MEMBER_TYPE> _clickAction;

  private:
    bool IsEmpty() const;
    void ShowPicture(MEMBER_TYPE type);
    void OnDisable() override;
    void OnMemberTapped();
    void OnMomentTapped();
    Async<> RevealClearMark();

    // One picture for each member, in the order of their types.
    std::vector<Ref<Image>> MEMBER_IMAGE;
    Ref<Image> EMPTY_IMAGE, _clear;
    Ref<Text> _name, _intimacy;
    Ref<Button> _memberButton, _momentButton;
    // One clear mark for each member, in the order in which the members are shown. It may be empty.
    std::vector<Sprite> _clearImg;
    Ref<ClipPlayer> _animation;
    Ref<Object> _CloneClearFX;
    MEMBER_TYPE _memberType = MEMBER_TYPE::MEMBER_NONE;
    bool _isSelect = false;
};

} // namespace game
