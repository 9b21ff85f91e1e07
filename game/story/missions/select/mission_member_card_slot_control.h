// A slot that fills itself: its button opens the card popup, and the card chosen there goes in.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/story/missions/select/member_slot_type.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItem;
class CharacterCardItemUI;

class MissionMemberCardSlotControl : public Component {
    COMPONENT(MissionMemberCardSlotControl)
  public:
    // MEMBER_NONE hides the slot.
    void SetData(MEMBER_SLOT_TYPE type);
    void SetEmptyState();
    void SetCard(Ref<CMemberCardItem> card);

    Ref<CMemberCardItem> GetSelectedCard() const { return MemberCardData; }

    void ShowMemberPopup(MEMBER_SLOT_TYPE type);
    // A slot for a new member leaves out those who have a slot of their own or a selected card.
    std::vector<MEMBER_TYPE> GetFilteredList(MEMBER_SLOT_TYPE type) const;
    // Takes the free card with the smallest sum of the abilities that the concept marks with the weight 1.
    void AutoSelect();

    // Runs after every change.
    Callback RefreshFunc;
    bool IsEmptyState = true;

  private:
    void OnWake() override;
    void SetLabel();

    Ref<Text> CardLabel;
    Ref<Button> CardButton;
    Ref<CharacterCardItemUI> CharacterCard;
    Ref<CMemberCardItem> MemberCardData;
    MEMBER_SLOT_TYPE MemberType{};
};

} // namespace game
