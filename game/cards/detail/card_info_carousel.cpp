// The detail view's carousel: the stages of an evolved card stand side by side, and the player picks the one that represents it.
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "game/cards/card_answer.h"
#include "game/cards/detail/card_action_move.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/net/packet/send.h"
#include "game/player/items/item_manager.h"
#include "game/ui/openers/card_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

static long StageBefore(long card) {
    auto attr = CItemManager::GetMemberCardData(card);
    // A result of 0 stands for no earlier stage, and also for a card without data.
    return attr ? attr->BeforeCard : 0;
}

void ManagementCardInfoUI::InitSwapCard() {
    for (int stage = BaseStage; stage < StageCount; ++stage) {
        // Each handler captures its own stage, because the limits of a drag depend on the picture
        // that was grabbed.
        auto source = CARD_EVOLUTION_TYPE(stage);
        Ref<PointerEvents> picture = stageWidgets.at(stage)->GetObject().Find("Card/CardImg")->GetOrAdd<PointerEvents>();
        picture->dragBegan.Bind(this, [this](Touch touch) { OnDragBegan(touch.position.x); });
        picture->dragged.Bind(this, [this, source](Touch touch) { OnDragged(touch.position.x, source); });
        picture->dragEnded.Bind(this, [this, source] { OnDragEnded(source); });
    }
}

int ManagementCardInfoUI::ShownStageCount() const {
    // The count is also one past the last shown stage, which is how the loops here use it: 1 for a
    // plain card, 2 after one evolution and 3 after two.
    if (!Attr()->IsEvoCard()) return BaseStage + 1;
    return Attr()->IsEvo2Card() ? SecondStage + 1 : FirstStage + 1;
}

int ManagementCardInfoUI::RepresentativeStage() const {
    int stage = _stMCard->represent;
    // A stored choice that the card does not have falls back to the base stage. With two stages
    // shown, a value of 2 gives 0.
    return stage > BaseStage && stage < ShownStageCount() ? stage : BaseStage;
}

Ref<CharacterCardItemUI> ManagementCardInfoUI::GetCurCardUI() const { return stageWidgets[RepresentativeStage()]; }

void ManagementCardInfoUI::SetCharacterCardUI() {
    int ownStage = ShownStageCount() - 1;
    // With a single stage there is nothing to turn, so this flag makes all three drag handlers
    // return at once.
    _isMoveCard = ownStage > BaseStage;
    for (int stage = FirstStage; stage < StageCount; ++stage) stageMovers[stage]->SetActive(stage <= ownStage);
    _btnCheck->SetActive(_isMoveCard);
    _goCheckOn->SetActive(true);

    long id = _stMCard->GetItemID();
    // Runs from the card's own stage downwards, since each card knows only the one before it.
    for (int stage = ownStage; stage >= BaseStage; --stage) {
        CharacterCardItemUI& widget = *stageWidgets[stage];
        // The top stage of an evolved card passes false below, whatever the count. The other
        // stages depend on whether a copy is held.
        bool isEvolvedTop = _isMoveCard && stage == ownStage;
        widget.SetData(id, _stMCard->CurLv, false, {this, &Self::OnBtnDetailCard});
        widget.SetCardCoverAndLevelObj(!isEvolvedTop && _stMCard->ItemCount < 1);
        widget.SetFxEvolution(id, isEvolvedTop);
        // The first step down uses the id stored with the card, and later steps look it up in the
        // card data.
        id = stage == ownStage ? _stMCard->before : StageBefore(id);
    }
    SetCardPosition();
}

void ManagementCardInfoUI::SetCardPosition() {
    // The chosen stage lands on the centre and the others keep their order around it. With three
    // stages and stage 1 chosen, the positions are 1, 2 and 3.
    for (int stage = BaseStage; stage < ShownStageCount(); ++stage)
        stageMovers[stage]->SetPositionByIndex(CARD_MOVE::CENTER + stage - RepresentativeStage());
}

void ManagementCardInfoUI::SetCheckButton() {
    _btnCheck->SetActive(true);
    // The mark is on only while the representing stage stands at the centre, so it goes off when
    // the player turns to another.
    _goCheckOn->SetActive(stageMovers[RepresentativeStage()]->CurIndex() == CARD_MOVE::CENTER);
}

// Dragging.

bool ManagementCardInfoUI::CheckCardMove(float gap, CARD_EVOLUTION_TYPE source) const {
    int stage = int(source);
    int position = stageMovers[stage]->CurIndex();
    int lastStage = ShownStageCount() - 1;
    // The stages can move until the first or the last of them stands at the centre.
    if (gap < 0) return position < CARD_MOVE::CENTER + stage;
    if (source == CARD_EVOLUTION_TYPE::FIRST && lastStage != SecondStage) return false;
    return gap > 0 && position > CARD_MOVE::CENTER + stage - lastStage;
}

void ManagementCardInfoUI::OnDragBegan(float x) {
    if (!_isMoveCard) return;
    _startX = x;
    // The button stays hidden during the drag. SetCheckButton shows it again once the pictures
    // have settled.
    _btnCheck->SetActive(false);
}

void ManagementCardInfoUI::OnDragged(float x, CARD_EVOLUTION_TYPE source) {
    // A pointer moving right gives a negative gap, which leads to the next higher position.
    float gap = _startX - x;
    if (!_isMoveCard || !CheckCardMove(gap, source)) return;
    // All stages follow the same gap, so they stay one position apart.
    for (int stage = BaseStage; stage < ShownStageCount(); ++stage) stageMovers[stage]->MoveToPosition(gap);
}

void ManagementCardInfoUI::OnDragEnded(CARD_EVOLUTION_TYPE source) {
    if (!_isMoveCard) return;
    // Only one stage gets the callback, so SetCheckButton is not run once for each picture.
    int reporting = source == CARD_EVOLUTION_TYPE::SECOND ? SecondStage : BaseStage;
    for (int stage = BaseStage; stage < ShownStageCount(); ++stage)
        stageMovers[stage]->SetResultPosition(stage == reporting ? Callback(this, &Self::SetCheckButton) : Callback());
}

// Taps.

Async<> ManagementCardInfoUI::SendRepresentCard(bool isOn) {
    if (!isOn) {
        CPopupManager::Alert("Card_Swap_Guide_004", "Common_OK", "Card_Swap_Guide_003");
        co_return;
    }
    // While an evolution's effect plays, the view still shows the stage that has been replaced. A linked card need not be owned.
    Ref<CMemberCardItem> owned = CardManagementManager::FindFinalCard(_stMCard->GetItemID());
    long card = (owned ? owned : _stMCard)->GetItemID();
    // The base stage's distance from the centre tells which stage stands there: at position 1, it
    // is stage 2 - 1 = 1. It is read before the question, so the request holds what the player saw
    // when asking.
    int centredStage = CARD_MOVE::CENTER - stageMovers[BaseStage]->CurIndex();
    Ref<BasePopup> question = CPopupManager::ShowTitleNotice("Card_Swap_Guide_001", "Card_Swap_Guide_002", ButtonLayOutType::TWO,
                                                             "Common_Cancel", "Card_Swap_BTN_OK");
    if (!co_await question->Confirmed()) co_return;
    CS_REPRESENT_CARD request{.gdid = card, .type = centredStage};
    auto answer = co_await AwaitCardChange(Send(request));
    // The view may have moved to another card, or to none, while the answer was awaited. Only the
    // card that was asked about is redrawn.
    if (answer && answer->Result && _stMCard && _stMCard->GetItemID() == card) SetCharacterCardUI();
}

void ManagementCardInfoUI::OnBtnDetailCard(CardClick click) {
    // Taps are ignored while a gauge is moving, so that no popup opens over the animation.
    if (_isUpdateGauge) return;
    if (_stMCard->ItemCount >= 1) CardPopups::ShowPopupCardBigScreen(click.CardId, CurrentSortType == SortType::HaveCard);
    else
        CPopupManager::ShowTitleNotice("Error_Card_Image_Cannot_Load", "Error_Card_Image_Cannot_LoadDesc", ButtonLayOutType::ONE,
                                       "Common_OK");
}

} // namespace game
