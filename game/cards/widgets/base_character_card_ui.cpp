/*
 * Drives the decorations of a small card: marks, level, copy counter, bonus item, outline and
 * particles. Init puts them into a hidden state, SetData then derives marks, level and particles
 * from a card, and the single setters adjust the rest. Layouts differ in which parts they contain,
 * so nearly every step tests for its part first. The card is remembered in _tData, which the red
 * dot depends on.
 */
#include "game/cards/widgets/base_character_card_ui.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/cards/card_management_manager.h"
#include "game/data/shared_parameter.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_manager.h"
#include <algorithm>

namespace game {

// Parts marked Optional may be null after loading, so new code must test them or use
// SetActiveIfPresent.
DESCRIBE(BaseCharacterCardUI, CardFace, FIELD(_trsBase), FIELD(_goIconCheck), FIELD(_goNewIcon, "Card/IconNew", Optional),
         FIELD(_goArrStar, "Card/StarGrade", Optional), FIELD(_goCover, "Card/CardCover", Optional),
         FIELD(_frameName, "Card/CardName/Name", Optional), FIELD(_goLevelUi, "Card/LevelCount", Optional),
         FIELD(_textLevel, "Card/LevelCount/Text/Text", Optional), FIELD(_txtCount, "Card/CardCount/Num", Optional),
         FIELD(_frameProprety, "Card/CardColor/01", Optional), FIELD(_imgOutLine, "Card/CardLine", Optional),
         FIELD(_image, "Card/CardImg", Optional), FIELD(_imageBonusItem, "Card/Item/ItemImage", Optional),
         FIELD(_imageCover, "Card/CardCover", Optional), FIELD(_imageShadow, "Card/Shadow", Optional),
         FIELD(_goEfx, "Card/Fx_CardEvolutionPaticleB01", Optional), FIELD(_goEfxEvo, "Card/Fx_CardEvolutionPaticle01", Optional),
         FIELD(_goRedDot, "Card/NewIcon", Optional), FIELD(_BonusIcon, "Card/BonusIcon", Optional),
         FIELD(anotherBonusIcon, "Card/AnotherBonusIcon", Optional), FIELD(_goSelectCard, "Card/CardSelect", Optional),
         FIELD(_cardSelectCount, "Card/CardSelect/Count/Text", Optional), FIELD(_goPhotoAlbumIcon, "Card/PhotoAlbumIcon", Optional),
         FIELD(_goEvo2Icon, "Card/ExpansionIcon", Optional));

constexpr int LowestSparklingGrade = 4;
constexpr float ParticleDepth = 50;

// A particle object has a child of its own name, whose two children are the looks of grade 4 and of the grades above.
static void ShowParticles(Ref<Object> particles, const char* childName, int grade) {
    if (!particles) return;
    // The particle object is switched on before its looks are searched, so it shows even if it
    // lacks the named child.
    particles->SetActive(true);
    Ref<Object> looks = particles->Find(childName);
    if (!looks) return;
    // Grade 4 picks child 0 and grade 5 picks child 1; the other child is switched off, which also
    // clears the look of an earlier card.
    int shown = grade == LowestSparklingGrade ? 0 : 1;
    for (int i = 0; i < looks->ChildCount(); ++i) looks->Child(i)->SetActive(i == shown);
}

// Switches the object around a part, so that the frame of a number or icon disappears together
// with it.
static void SetParentActive(Ref<Component> part, bool active) {
    if (part) part->GetObject().Parent().SetActive(active);
}

void BaseCharacterCardUI::Init() {
    if (IsInit) return;
    IsInit = true;
    for (Ref<Object> part : {_goNewIcon, _goRedDot, _goCover, _goSelectCard}) SetActiveIfPresent(part, false);
    SetActiveIfPresent(_imageShadow, false);
    // A count below 1 hides the counter and brings up the member's name.
    SetCardCount(-1);
    SetBonusItem(0);
    HideParticles();
    if (_cardSelectCount) _cardSelectCount->SetText("");
    for (Ref<Object> particles : {_goEfx, _goEfxEvo}) {
        if (!particles) continue;
        Vec3 position = particles->GetPlacement().position;
        // Only the depth changes; x and y stay as the layout placed them.
        particles->SetPosition({position.x, position.y, ParticleDepth});
    }
}

void BaseCharacterCardUI::SetData(Ref<CMemberCardItem> card, CardClickCallback onClick) {
    auto attr = card->GetMemberCardItemAttr();
    SetNewIcon(card->Read == 0);
    SetRedDotIcon(false);
    SetBonusIcon(*card);
    // A placeholder has an ItemCount of 0. It gets no particles, and those of a card shown earlier
    // are removed.
    if (card->ItemCount >= 1) SetSignIcon(attr->IsEvoCard(), attr->Grade);
    else HideParticles();
    // An earlier SetHideUI may have switched the level off, so it is switched on again.
    if (_textLevel) SetLevelObject(true);
    SetLevelText(card->CurLv);
    if (onClick) {
        _onClick = onClick;
        _callbackData = {.Card = card, .Widget = this, .CardId = attr->Index};
    }
    _tData = card;
}

// An event stage marks its bonus cards on every screen, and the second season only in a mission.
void BaseCharacterCardUI::SetBonusIcon(const CMemberCardItem& card) {
    bool isMission = CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::MAINSTREAM_MISSION;
    // At most one of the two icons shows. A bonus card in a mission on an event stage gets only
    // the event icon, because the other one requires that no event stage is active.
    bool isMarked = (IsEventStage() || isMission) && IsBonusCard(card.GetItemID());
    SetActiveIfPresent(_BonusIcon, isMarked && IsEventStage());
    SetActiveIfPresent(anotherBonusIcon, isMarked && !IsEventStage());
}

// May return null if the chosen index has no card data, so callers test the result before they
// draw it.
std::shared_ptr<CMemberCardItemAttr> BaseCharacterCardUI::RepresentativeOf(const CMemberCardItem& card) {
    return CItemManager::GetMemberCardData(CardManagementManager::GetRepresentCardIndex(card, card.represent));
}

void BaseCharacterCardUI::SetNewIcon(bool on) { SetActiveIfPresent(_goNewIcon, on && !_isMission && !MissionManager::IsTutorial()); }

void BaseCharacterCardUI::isMission(bool on) {
    _isMission = on;
    // Turning the flag off does not bring the mark back; that takes another call of SetNewIcon.
    if (on) SetNewIcon(false);
}

void BaseCharacterCardUI::SetRedDotIcon(bool set) {
    // The test uses the card stored by SetData, so a call with true has to come after it. Without
    // a card the dot stays hidden.
    SetActiveIfPresent(_goRedDot, set && _tData && CardManagementManager::HasPendingAction(*_tData));
}

void BaseCharacterCardUI::SetCardCount(int count) {
    // Name and counter take turns: 0 shows the name, 1 shows the counter. Counts above
    // MAX_CARD_HAVE_COUNT are displayed as that maximum.
    SetActiveIfPresent(_frameName, count < 1);
    SetParentActive(_txtCount, count > 0);
    if (_txtCount) _txtCount->SetNumber(std::min(count, CSysDefines::MAX_CARD_HAVE_COUNT));
}

void BaseCharacterCardUI::SetBonusItem(long resourceId) {
    SetParentActive(_imageBonusItem, resourceId != 0);
    if (_imageBonusItem && resourceId != 0) ResourceLookups::GetSprite(resourceId, _imageBonusItem, false);
}

void BaseCharacterCardUI::SetCardFrame(const CMemberCardItemAttr& attr, bool isThumbnail) {
    ShowFace(attr, isThumbnail);
    // The outline is reserved for the highest grade, and is switched off again when a recycled
    // widget gets a lower one.
    SetActiveIfPresent(_imgOutLine, attr.Grade == CSysDefines::MAX_GRADE_STAR);
}

void BaseCharacterCardUI::HideParticles() {
    SetActiveIfPresent(_goEfx, false);
    SetActiveIfPresent(_goEfxEvo, false);
}

void BaseCharacterCardUI::SetSignIcon(bool isEvolution, int grade) {
    // Both effects go first, so a widget that changes between an evolved and a normal card never
    // keeps two. Grade 3 stops after this step, while an evolved card of grade 4 gets _goEfxEvo
    // with its first look.
    HideParticles();
    if (grade < LowestSparklingGrade) return;
    if (isEvolution) return ShowParticles(_goEfxEvo, "Fx_CardEvolutionPaticle01", grade);
    // This overrides SetCardCount, which hides the name while it shows a number. If the name
    // should stay hidden, SetCardCount has to run afterwards.
    SetActiveIfPresent(_frameName, true);
    ShowParticles(_goEfx, "Fx_CardEvolutionPaticleB01", grade);
}

void BaseCharacterCardUI::SetFxEvolution(long cardId, bool isEvolution) {
    Ref<CMemberCardItem> owned = CInventoryManager::GetMemberCard(cardId);
    // Only the grade comes from the owned card; the caller decides which of the two effects is
    // used.
    if (owned) SetSignIcon(isEvolution, owned->GetMemberCardItemAttr()->Grade);
    else HideParticles();
}

void BaseCharacterCardUI::SetCheckIcon(bool on) { SetActiveIfPresent(_goIconCheck, on); }

void BaseCharacterCardUI::SetLevelObject(bool on) { SetActiveIfPresent(_goLevelUi, on); }

void BaseCharacterCardUI::SetLevelText(int level) {
    if (!_textLevel) return;
    _textLevel->SetActive(true);
    _textLevel->SetText(std::to_string(level));
}

void BaseCharacterCardUI::SetHideUI() {
    SetLevelObject(false);
    SetParentActive(_frameProprety, false);
    SetActiveIfPresent(_frameName, false);
    SetParentActive(_txtCount, false);
    // Zero stars clears the whole row.
    SetImageStar(0);
}

void BaseCharacterCardUI::EnablePhotoalbumIcon(bool on) { SetActiveIfPresent(_goPhotoAlbumIcon, on); }

void BaseCharacterCardUI::EnableEvo2Icon(bool on) { SetActiveIfPresent(_goEvo2Icon, on); }

} // namespace game
