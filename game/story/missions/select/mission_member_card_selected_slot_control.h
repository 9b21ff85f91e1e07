// One slot of the card selection's strip: what it asks for, and the card that lies in it. A tap takes the card away.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/value_callback.h"
#include "game/story/missions/select/member_slot_type.h"

namespace engine {
class Image;
class StoredTween;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItem;
class CharacterCardThumItemUI;

class MissionMemberCardSelectedSlotControl : public Component {
    COMPONENT(MissionMemberCardSelectedSlotControl)
  public:
    using Card = Ref<CMemberCardItem>;

    // Empties the slot and shows its requirement. MEMBER_NONE hides it.
    void SetData(MEMBER_SLOT_TYPE type);

    Card GetData() const { return MemberCardData; }

    bool IsExtraRequireType() const { return IsCardTypeRequire || IsMemberTypeRequire; }

    // Returns whether the card is of the member and the type that the slot asks for.
    bool IsMetBy(const CMemberCardItem& card) const;

    // The callback is given the card when it has been taken away; the slot is empty by then.
    void SetCardSelectedState(Card card, ValueCallback<Card> onDeselect);
    void DeselectFunction();
    void SetEmptyState();
    // Hides the second season's matching effect.
    void DissbleHashTagEffect();

    void SetSelectingState() {}

    MEMBER_SLOT_TYPE MemberSlotType{};
    bool IsEmptyState = true, IsCardTypeRequire = false, IsMemberTypeRequire = false;
    int CardType = -1, MemberType = -1;

  private:
    void ShowRequirement();
    void SetCardSlot(Card card);
    Async<> EmptyStateAndRefresh();

    Ref<Object> cardArea, Fx_MissionCardSelect, matchingEffect, cardColor;
    Ref<Image> SlotBG;
    Ref<Text> memberLabel;
    Ref<CharacterCardThumItemUI> CardSlot;
    std::vector<Ref<StoredTween>> AppearEffects, DisappearEffects;
    Card MemberCardData;
    ValueCallback<Card> RefreshFunc;
    Routine disappearing;
};

} // namespace game
