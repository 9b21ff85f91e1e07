/*
 * Both reveal methods go through Reveal, which fills the card face, switches on the layers of the
 * card's grade and starts a clip. The clip calls back into ShowCard and the two sound methods at
 * moments of its own, so the sounds depend on the grade that ShowLayersOf stored last. Clear sets
 * that grade to 0, which keeps later clip events silent until the next reveal.
 */
#include "game/gacha/result/gacha_card_ani_controller.h"
#include "engine/anim/clip_player.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/cards/widgets/effect_character_card_ui.h"
#include "game/data/resources/strings.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

DESCRIBE(GachaCardAniController, Component, FIELD(singleClip), FIELD(manyClip), FIELD(skipClip), FIELD(gradeLayers), FIELD(player, "."),
         FIELD(face, "Fx_CardGacha01/Fx_CardMaking01"), FIELD(cardName, "Front/Name"), METHOD(ShowCard), METHOD(PlayOmenSound),
         METHOD(PlayBurstSound));

void GachaCardAniController::RevealSingle(Ref<CMemberCardItem> card, ValueCallback<long> onTap) { Reveal(card, onTap, singleClip); }

void GachaCardAniController::RevealOneOfMany(Ref<CMemberCardItem> card) { Reveal(card, {}, manyClip); }

void GachaCardAniController::Reveal(Ref<CMemberCardItem> card, ValueCallback<long> onTap, const std::string& clip) {
    constexpr float RareSpeed = 0.75f, TopSpeed = 0.5f;
    auto attr = card->GetMemberCardItemAttr();
    face->Init(false);
    face->OpenUI(card, onTap);
    face->SetNewIcon(false);
    cardName->SetText(GetString(attr->Name_ID));
    ShowLayersOf(attr->Grade);
    player->Play(clip);
    // Grade 4 plays at 0.75 of the speed and so takes a third longer, and grade 5 at half speed
    // takes twice as long. Lower grades leave the speed alone.
    if (attr->Grade >= RareGrade) player->SetSpeed(attr->Grade == RareGrade ? RareSpeed : TopSpeed);
}

void GachaCardAniController::ShowLayersOf(int grade) {
    shownGrade = grade;
    for (Ref<Object> layer : gradeLayers) {
        // Grade 0 fits none of the three tests, so it turns all the layers off. Clear relies on
        // that.
        layer->Find("Common")->SetActive(grade > 0 && grade < RareGrade);
        layer->Find("Rare")->SetActive(grade == RareGrade);
        layer->Find("Top")->SetActive(grade >= TopGrade);
    }
}

void GachaCardAniController::PlayOmenSound() {
    // A grade 4 card stays silent here and is first heard at the burst.
    if (shownGrade >= TopGrade) CSoundManager::PlayEffect(UI_Common_Gacha_Open);
}

void GachaCardAniController::PlayBurstSound() {
    if (shownGrade >= RareGrade) CSoundManager::PlayEffect(shownGrade == RareGrade ? CardGacha_Galaxy_4 : CardGacha_Galaxy_5);
}

bool GachaCardAniController::IsPlaying() const { return player->IsPlaying(); }

void GachaCardAniController::Skip() { player->Play(skipClip); }

void GachaCardAniController::Clear() {
    Skip();
    ShowLayersOf(0);
    cardName->SetText("");
    face->SetActive(false);
}

void GachaCardAniController::ShowNewMark() { face->SetNewIcon(true); }

void GachaCardAniController::ShowLastFrame(const std::string& clip) {
    if (!player->Has(clip)) return;
    player->Play(clip);
    // Stops one frame short of the end. At 30 frames per second, a clip of 2 seconds is set to
    // about 1.967.
    player->SetTime(player->Length(clip) - 1.0 / Time::FramesPerSecond);
}

Ref<Object> GachaCardAniController::Card() const { return face->ObjectRef(); }

void GachaCardAniController::ShowCard() {
    if (Ref<PopupGachaResult> result = ShownPopup<PopupGachaResult>()) result->ShowCardEvent();
}

} // namespace game
