/*
 * Drives one card slot: it decodes a slot type into a wanted member and card type, takes in a
 * card, and lets the card go again. Leaving is split in two: the data and the owner's callback are
 * dealt with at once, while the closing tweens run on in a routine whose last act is to reset the
 * slot. IsEmptyState turns true at the first of these, ahead of the picture. A card placed during
 * the tweens must therefore stop that routine first.
 */
#include "game/story/missions/select/mission_member_card_selected_slot_control.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/async.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/core/value_callback.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/system/sys_defines.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/select/member_slot_type.h"
#include "game/story/missions/select/mission_member_card_select_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(MissionMemberCardSelectedSlotControl, Component, FIELD(cardArea, "MemberSelectList"), FIELD(SlotBG, "MemberSelectList/SlotBg"),
         FIELD(cardColor, "MemberSelectList/SlotBg/CardColor"), FIELD(memberLabel, "MemberSelectList/SlotBg/Member"),
         FIELD(CardSlot, "MemberSelectList/New_CharacterCard/Thum"), FIELD(Fx_MissionCardSelect, "MemberSelectList/Fx_MissionCardSelect"),
         FIELD(matchingEffect, "MemberSelectList/Fx_MissionCardSelect_matching"), FIELD(AppearEffects), FIELD(DisappearEffects));

void MissionMemberCardSelectedSlotControl::SetData(MEMBER_SLOT_TYPE type) {
    SetActive(type != MEMBER_SLOT_TYPE::MEMBER_NONE);
    if (type == MEMBER_SLOT_TYPE::MEMBER_NONE) return;
    MemberSlotType = type;
    SetEmptyState();
    // SetEmptyState hides this effect in the second season alone, so it is switched off here for
    // play outside that season.
    matchingEffect->SetActive(false);
    // From MEMBER_BEXO_NO_FILTER upwards the number packs two wishes: 203 would give member 2 and
    // card type 3. Below it both fields keep their former values, so the two flags have to be
    // asked before the numbers are used.
    bool hasRequirement = type >= MEMBER_SLOT_TYPE::MEMBER_BEXO_NO_FILTER;
    if (hasRequirement) {
        MemberType = int(type) / 100;
        CardType = int(type) % 10;
    }
    IsMemberTypeRequire = hasRequirement && IsMember(MemberType);
    IsCardTypeRequire = hasRequirement && CardType != 0;
    ShowRequirement();
}

void MissionMemberCardSelectedSlotControl::ShowRequirement() {
    cardColor->SetActive(IsCardTypeRequire);
    for (int type = 1; type <= PartCount; ++type) cardColor->Find(Format("Icon{0}", type))->SetActive(type == CardType);
    if (!IsCardTypeRequire) SlotBG->SetColor(StyleColor(IsMemberTypeRequire ? "card-title" : "paper"));
    else if (CardType <= PartCount) SlotBG->SetColor(PartColor(CardType - 1));
    memberLabel->SetActive(IsMemberTypeRequire);
    if (IsMemberTypeRequire) memberLabel->SetText(GetString(CSysDefines::MEMBER_NAME_ID[MemberType]));
}

// A requirement that is not set counts as met, so a slot without any takes every card.
bool MissionMemberCardSelectedSlotControl::IsMetBy(const CMemberCardItem& card) const {
    auto attr = card.GetMemberCardItemAttr();
    return (!IsMemberTypeRequire || int(attr->MemberType) == MemberType) && (!IsCardTypeRequire || attr->Temper == CardType);
}

void MissionMemberCardSelectedSlotControl::SetCardSlot(Card card) {
    MemberCardData = card;
    CardSlot->SetActive(bool(card));
    if (!card) return;
    CardSlot->SetData(card, {this, &Self::DeselectFunction});
    CardSlot->isMission(true);
    CardSlot->PlayEffect();
}

void MissionMemberCardSelectedSlotControl::SetCardSelectedState(Card card, ValueCallback<Card> onDeselect) {
    // A closing routine still at work would end in SetEmptyState and wipe out the card placed
    // here.
    disappearing.Stop();
    for (Ref<StoredTween> tween : DisappearEffects) tween->Rewind();
    IsEmptyState = false;
    SetCardSlot(card);
    RefreshFunc = onDeselect;
    SlotBG->SetActive(false);
    Fx_MissionCardSelect->SetActive(true);
    GameObjectHelperUtils::SetCanvasGroupAlpha(cardArea, 1);
    for (Ref<StoredTween> tween : AppearEffects) tween->Restart();
    // In the second season the card decides, outside it the mere presence of a requirement does.
    // IsMetBy is not asked here, so the caller has to have matched the card.
    bool matches = IsSecondSeason() ? card && IsBonusCard(card->GetItemID()) : IsExtraRequireType();
    if (matches) RestartEffect(matchingEffect);
}

// The slot is free before its owner hears of it, so that the owner filters its list for this slot.
void MissionMemberCardSelectedSlotControl::DeselectFunction() {
    // A second tap during the closing tweens ends here, so the owner hears of one card once.
    if (IsEmptyState) return;
    IsEmptyState = true;
    RefreshFunc(std::exchange(MemberCardData, {}));
    CSoundManager::PlayEffect(UI_Card_Cancel);
    SlotBG->SetActive(true);
    if (auto screen = MissionMemberCardSelectControl::Instance()) screen->AllMatchObjectEffectOff();
    disappearing = EmptyStateAndRefresh();
}

Async<> MissionMemberCardSelectedSlotControl::EmptyStateAndRefresh() {
    // All tweens start before the first wait, so they run side by side and the loop below lasts as
    // long as the longest.
    for (Ref<StoredTween> tween : DisappearEffects) tween->Restart();
    for (Ref<StoredTween> tween : DisappearEffects) co_await tween->End();
    SetEmptyState();
}

// Does not run RefreshFunc, so an owner that calls this must update its own list.
void MissionMemberCardSelectedSlotControl::SetEmptyState() {
    constexpr float AreaScale = 0.42f;
    IsEmptyState = true;
    DissbleHashTagEffect();
    SetCardSlot({});
    SlotBG->SetActive(true);
    Fx_MissionCardSelect->SetActive(false);
    GameObjectHelperUtils::SetCanvasGroupAlpha(cardArea, 1);
    cardArea->SetScale({AreaScale, AreaScale, 1});
    for (Ref<StoredTween> tween : DisappearEffects) tween->Rewind();
}

void MissionMemberCardSelectedSlotControl::DissbleHashTagEffect() {
    if (IsSecondSeason()) matchingEffect->SetActive(false);
}

} // namespace game
