// The detail view's ability rows, with today's condition, and its evolution effects.
#include "engine/anim/animator.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/time.h"
#include "engine/scene/styles.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/cards/detail/card_action_move.h"
#include "game/cards/detail/detail_parts.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/data/shared_parameter.h"
#include "game/player/items/ability_buff.h"
#include "game/quests/today_condition_data_manager.h"
#include "game/shared_ui/hud/hud_timer_manager.h"

namespace game {

// The effects lie in pairs: 0 and 1 belong to the first evolution, 2 and 3 to the second.
constexpr int EffectsPerEvolution = 2;

// Abilities.

void ManagementCardInfoUI::SetTodayConditionBuff(int lv) {
    Abilities values = CardManagementManager::GetCardAbility(*_stMCard, lv);
    const Value<bool>& hasTimedOut = HUDTimerManager::Instance().IsTodayconditionTimeOut;
    // Comes before the early return, so that a binding made for an earlier card or level cannot
    // redraw the rows with its old values.
    hasTimedOut.Unbind(this);
    const auto& condition = CSharedParameter::Instance().CurrentTodayConditionInfo;
    if (!condition || condition->gdid <= 0 || !FavoursMember(*condition, Attr()->MemberType)) return ShowAbilities(values, false);
    // The values are captured by copy, so when the timer's state changes the rows are redrawn for
    // this same level, with or without the raise.
    hasTimedOut.Bind(this, [this, values](bool isOver) { ShowAbilities(values, !isOver); });
}

void ManagementCardInfoUI::ShowAbilities(Abilities values, bool isBuffed) {
    const auto& condition = CSharedParameter::Instance().CurrentTodayConditionInfo;
    for (int i = 0; i < AbilityCount; ++i) {
        // The condition is read again and checked for null because this also runs later, from the
        // timer's binding, when it may have changed.
        bool isRaised = isBuffed && condition && FavoursAbility(*condition, i);
        uiAbility[i]->ShowValue(isRaised ? RaiseAbility(*condition, values[i]) : values[i]);
        uiAbility[i]->buffObj->SetActive(isRaised);
        if (isRaised) uiAbility[i]->buffText->SetText(CTodayConditionDataManager::GetEffectValue());
    }
}

void ManagementCardInfoUI::SetAbilityUI(int lv) {
    Abilities values = CardManagementManager::GetCardAbility(*_stMCard, lv);
    // Shows the plain values. Unlike ShowAbilities, it neither applies today's condition nor
    // touches the buff marks.
    for (int i = 0; i < AbilityCount; ++i) uiAbility[i]->ShowValue(values[i]);
}

void ManagementCardInfoUI::SetAddAbilityByLevel(int lv) {
    // The increase is measured from the card's current level, so without a card or a real level
    // there is nothing to compare.
    if (lv <= 0 || !_stMCard) return;
    SetAddAbilityByEvo(CardManagementManager::GetCardAbility(*_stMCard, _stMCard->CurLv),
                       CardManagementManager::GetCardAbility(*_stMCard, lv));
}

void ManagementCardInfoUI::SetAddAbilityByEvo(const Abilities& pre, const Abilities& cur) {
    for (int i = 0; i < AbilityCount; ++i) uiAbility[i]->ShowIncrease(pre[i], cur[i]);
}

void ManagementCardInfoUI::StartAddAbilityTween(const Abilities& pre, const Abilities& cur) {
    // The colour is borrowed from the first row's increase text, so the risen numbers match it.
    // ResetAddAbilityTween puts the normal colour back.
    Color increaseColor = uiAbility.front()->AddAbility->GetColor();
    for (int i = 0; i < AbilityCount; ++i) {
        // Only abilities that grow are coloured and animated. A change from 40 to 40 is skipped.
        if (pre[i] >= cur[i]) continue;
        uiAbility[i]->ability->SetColor(increaseColor);
        for (Ref<StoredTween> tween : StoredTween::On(*uiAbility[i]->goTweenAddValue)) tween->Restart();
    }
}

void ManagementCardInfoUI::ResetAddAbilityTween() {
    for (Ref<stCardAbility> row : uiAbility) {
        row->ability->SetColor(StyleColor("card-text"));
        // Also clears the increase that SetAddAbilityByEvo has written, so no old gain stays
        // beside the new value.
        row->AddAbility->SetText("");
        for (Ref<StoredTween> tween : StoredTween::On(*row->goTweenAddValue)) tween->Rewind();
    }
}

void ManagementCardInfoUI::SetCardUILevel(int lv) {
    stageWidgets[BaseStage]->SetLevelText(lv);
    if (Attr()->IsEvoCard()) stageWidgets[FirstStage]->SetLevelText(lv);
}

// Evolution effects.

void ManagementCardInfoUI::ActiveFxEvoltion(bool isEv1) {
    // A timer left from an earlier run would otherwise hide the effects that start now.
    evolutionEffectEnd.Stop();
    if (!isEv1) CopyStagesIntoEffect();
    int first = isEv1 ? 0 : EffectsPerEvolution;
    for (int i = first; i < first + EffectsPerEvolution; ++i) {
        Object& effect = *_goFxEvolution.at(i);
        Ref<Animator> animator = effect.Child(0)->Get<Animator>();
        // An effect that is already active would not start again by being activated, so its
        // animator is triggered instead.
        if (!effect.IsActiveSelf()) effect.SetActive(true);
        else if (animator) animator->Trigger("play");
        bool holdsCopies = !isEv1 && i == first;
        // Only the first effect of the second pair sets the timer, with the length of its
        // animator's first clip. That effect's end also removes the copies.
        if (holdsCopies && animator && !animator->Names().empty())
            evolutionEffectEnd = DeactiveFxEvolutionAfter(animator->Length(animator->Names().front()));
    }
}

// The second evolution's effect animates copies of the two stages. The view still shows the earlier one.
void ManagementCardInfoUI::CopyStagesIntoEffect() {
    // The player may have turned to another stage, and the last one still stands where an earlier card has left it.
    stageMovers[BaseStage]->SetPositionByIndex(CARD_MOVE::LEFT);
    for (int stage : {FirstStage, SecondStage}) stageMovers[stage]->SetPositionByIndex(CARD_MOVE::CENTER);
    Ref<Object> copy;
    for (int stage : {FirstStage, SecondStage}) {
        Ref<Object> anchor = _goFxEvolution2Card.at(stage - FirstStage);
        Object& original = stageWidgets[stage]->GetObject();
        // Copies of an earlier run go first, or they would pile up under the anchor.
        ObjectHelpers::DestroyAllChild(anchor);
        copy = ObjectHelpers::AddChild(anchor, &original);
        // The anchor's own place and scale differ from the stage's, so the copy is reset and laid
        // exactly over its original.
        copy->SetScale({1, 1, 1});
        copy->SetWorldPosition(original.GetWorldPosition());
    }
    // After the loop, copy is the second stage's. It alone is given the evolved card's data, while
    // the original keeps showing the earlier card.
    Ref<CharacterCardItemUI> evolved = copy->Get<CharacterCardItemUI>();
    evolved->Init();
    evolved->SetData(Attr()->EvCard, _stMCard->CurLv, false);
}

Async<> ManagementCardInfoUI::DeactiveFxEvolutionAfter(float seconds) {
    co_await Seconds(seconds);
    DeactiveFxEvolution();
}

void ManagementCardInfoUI::DeactiveFxEvolution() {
    for (Ref<Object> effect : _goFxEvolution) effect->SetActive(false);
    for (Ref<Object> anchor : _goFxEvolution2Card) ObjectHelpers::DestroyAllChild(anchor);
    // When the timer calls this, the task stopped here is the one that is running, so the hiding
    // and clearing come first.
    evolutionEffectEnd.Stop();
}

} // namespace game
