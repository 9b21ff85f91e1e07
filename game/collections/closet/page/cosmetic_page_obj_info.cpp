/*
 * Draws one member's styling page: background, clothes, head, stickers and speech bubble.
 * SetPageInfoData stores the member and then draws slot by slot through SetCurrentCosmeticFrame,
 * which sends clothes, head and background to an image and stickers and speech to copied objects.
 * Clothes share the figure, so drawing a one-piece hides the top and bottom, and drawing either of
 * those hides the one-piece. Taps on the background step back through the closet according to the
 * manager's state, and the part effects run only on the plain member page.
 */
#include "game/collections/closet/page/cosmetic_page_obj_info.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/editor/cosmetic_speech_obj.h"
#include "game/collections/closet/editor/cosmetic_sticker_obj.h"
#include "game/collections/closet/page/cosmetic_parts_effect_controller.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/resources/resource_data.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using enum COSMETIC_ITEM_TYPE;

DESCRIBE(CCosmeticPageObjInfo, Component, FIELD(current_member_bg, "Background"), FIELD(current_member_Bottom, "Figure/Bottom"),
         FIELD(current_member_Top, "Figure/Top"), FIELD(current_member_OnePiece, "Figure/OnePiece"),
         FIELD(current_member_Head, "Figure/Head"), FIELD(current_member_Speech, "Speech"),
         FIELD(sticker_root_objcet, "Sticker/StickerList"), FIELD(stickerObj, "Sticker/StickerImageObject"),
         FIELD(Fx_CostumePartsSelect02, "Fx_CostumePartsSelect02"), FIELD(change_costum_effect_root_object, "SaveEffect"),
         FIELD(BtnSpeechBG, "SpeechBG"), FIELD(flashColor), METHOD(OnTweenComplete));

Ref<CCosmeticPageObjInfo> CCosmeticPageObjInfo::Current() {
    // The result is null while there is no closet, so callers have to check it.
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    return closet ? closet->GetCurrentCosmeticPage() : nullptr;
}

void CCosmeticPageObjInfo::OnWake() {
    current_member_bg->GetObject().Get<Button>()->Bind(this, &Self::OnBackgroundTapped, LongRest);
    constexpr double LockSeconds = 0.3;
    BtnSpeechBG->Bind(this, &Self::OnSpeechBackgroundTapped, LockSeconds);
    // Watching drags keeps a finger of a pinch from ending as a tap on the background.
    GetObject().GetOrAdd<PointerEvents>()->dragBegan.Bind(this, [] {});
}

void CCosmeticPageObjInfo::SetPageInfoData(Ref<CMember> member, bool isInMobile) {
    // A page can be filled more than once. The effect is copied only while its root has no child,
    // so later calls do not pile up copies.
    if (Object& effectRoot = change_costum_effect_root_object->GetObject(); effectRoot.ChildCount() == 0)
        change_costum_effect_root_object->InitPatsEffectController(Fx_CostumePartsSelect02->Copy(&effectRoot));
    // The member is stored before anything is drawn, since the drawing below reads its type,
    // stickers and speech from memberData.
    memberData = member;
    GetObject().GetOrAdd<Group>()->SetTouchable(!isInMobile); // A call can ring while the closet is being decorated.
    SetCurrentCosmeticFrame(COSMETIC_HEAD);
    // Only one of the two outfits is drawn, because the last one drawn decides which images are
    // visible. An equipped one-piece ID of 0 leads to the top and bottom.
    if (member->GetEquipCosmeticID(COSMETIC_ONEPIECE) > 0) {
        SetCurrentCosmeticFrame(COSMETIC_ONEPIECE);
    } else {
        SetCurrentCosmeticFrame(COSMETIC_TOP);
        SetCurrentCosmeticFrame(COSMETIC_BOTTOM);
    }
    SetCurrentCosmeticFrame(COSMETIC_BG);
    // With isInMobile the speech bubble is left out, while the stickers are still placed.
    if (!isInMobile) SetCurrentCosmeticFrame(COSMETIC_SPEECH);
    SetCurrentCosmeticFrame(COSMETIC_STICKER);
}

MEMBER_TYPE CCosmeticPageObjInfo::GetMemberType() const { return memberData->MemberType; }

// The parts.

void CCosmeticPageObjInfo::SetCurrentCosmeticFrame(COSMETIC_ITEM_TYPE slot) {
    // These two are built from records and copied objects rather than one sprite, so they take
    // their own path.
    if (slot == COSMETIC_STICKER || slot == COSMETIC_SPEECH) return SetStickerSpeech(slot);
    ChangeClothesObjectActivation(slot);
    long part = CCosmeticManager::GetCurrentClothesPartsItemID(GetMemberType(), slot);
    // An ID of 0 or less loads no sprite, so the image keeps its last one. The visibility of the
    // clothes has been switched by then.
    if (part > 0) SetClothesPartsSprite(slot, part);
}

// The background keeps covering the page, whatever the shape of the screen.
void CCosmeticPageObjInfo::SetClothesPartsSprite(COSMETIC_ITEM_TYPE slot, long itemId) {
    // After SetCurrentCosmeticFrame this repeats the same switch without effect, but a direct call
    // needs it to hide the clothes that the new part replaces.
    ChangeClothesObjectActivation(slot);
    auto item = CItemManager::GetCosmeticData(itemId);
    // Slots without an image are skipped. An item that cannot be found asks for resource 0.
    if (Ref<Image> image = ImageOf(slot)) ResourceLookups::GetSprite(item ? item->ResourceID : 0, image, slot != COSMETIC_BG);
}

void CCosmeticPageObjInfo::ChangeClothesObjectActivation(COSMETIC_ITEM_TYPE slot) {
    if (slot != COSMETIC_ONEPIECE && slot != COSMETIC_TOP && slot != COSMETIC_BOTTOM) return;
    // For a one-piece the alphas become 1 for the one-piece and 0 for top and bottom. For a top or
    // a bottom they are the reverse, so both halves appear together.
    bool isOnePiece = slot == COSMETIC_ONEPIECE;
    DisableObjectPartsAlphaColor(COSMETIC_ONEPIECE, !isOnePiece);
    DisableObjectPartsAlphaColor(COSMETIC_TOP, isOnePiece);
    DisableObjectPartsAlphaColor(COSMETIC_BOTTOM, isOnePiece);
}

void CCosmeticPageObjInfo::DisableObjectPartsAlphaColor(COSMETIC_ITEM_TYPE slot, bool isDisable) {
    // Only the alpha changes. The object stays active and its sprite is kept, so showing the part
    // again needs no new load.
    if (Ref<Image> image = ImageOf(slot)) image->SetAlpha(isDisable ? 0 : 1);
}

Ref<Image> CCosmeticPageObjInfo::ImageOf(COSMETIC_ITEM_TYPE slot) const {
    switch (slot) {
        case COSMETIC_ONEPIECE: return current_member_OnePiece;
        case COSMETIC_HEAD: return current_member_Head;
        case COSMETIC_TOP: return current_member_Top;
        case COSMETIC_BOTTOM: return current_member_Bottom;
        case COSMETIC_BG: return current_member_bg;
        // Callers test for the empty reference, which is how slots such as stickers and speech
        // pass through without effect.
        default: return {};
    }
}

// Stickers and speech bubble.

void CCosmeticPageObjInfo::SetStickerSpeech(COSMETIC_ITEM_TYPE kind) {
    if (kind == COSMETIC_SPEECH) PlaceBubble(memberData->equip_cosmetic_speech_Data);
    if (kind != COSMETIC_STICKER) return;
    // The old stickers are removed first, since PlaceSticker only adds and a second call would
    // double them.
    RemoveStickers();
    for (const CosmeticStickerData& record : memberData->equip_cosmetic_sticker_Data) PlaceSticker(record);
}

std::vector<Ref<CosmeticStickerObj>> CCosmeticPageObjInfo::GetStickers() const {
    return sticker_root_objcet->AllInChildren<CosmeticStickerObj>(true);
}

std::vector<CosmeticStickerData> CCosmeticPageObjInfo::ReadStickers() {
    std::vector<CosmeticStickerData> records;
    for (Ref<CosmeticStickerObj> sticker : GetStickers()) {
        // The depth is renumbered from the order in which the stickers are found, starting at 1,
        // so three stickers get 1, 2 and 3. The number is written to the sticker itself as well as
        // to the returned record.
        sticker->_data.depth = int(records.size()) + 1;
        records.push_back(sticker->_data);
    }
    return records;
}

Ref<CosmeticStickerObj> CCosmeticPageObjInfo::PlaceSticker(const CosmeticStickerData& record) {
    // The name is made of the next position and the record's gdid: with two stickers present, a
    // record with gdid 40 becomes 3_40.
    Ref<Object> copy = stickerObj->Copy(sticker_root_objcet, Format("{0}_{1}", sticker_root_objcet->ChildCount() + 1, record.gdid));
    // The copy is switched on explicitly, so it shows even if the object it was copied from is
    // inactive.
    copy->SetActive(true);
    Ref<CosmeticStickerObj> sticker = copy->Get<CosmeticStickerObj>();
    sticker->SetData(record);
    sticker->Selected(false);
    return sticker;
}

void CCosmeticPageObjInfo::RemoveStickers() { ObjectHelpers::DestroyAllChild(sticker_root_objcet); }

Ref<CosmeticSpeechObj> CCosmeticPageObjInfo::GetBubble() const { return current_member_Speech->InChildren<CosmeticSpeechObj>(true); }

void CCosmeticPageObjInfo::PlaceBubble(const CosmeticSpeechData& speech) {
    // The old bubble goes before any of the early returns, so a type of 0 or a missing prefab
    // leaves the page without a bubble.
    RemoveBubble();
    if (speech.Type_ <= 0) return;
    // The type is the last part of the prefab's name, so type 3 loads styling_textbox_set1_3.
    std::string path = Format("{0}styling_textbox_set1_{1}", CPrefabPath::STYLING_TEXT_BOX, speech.Type_);
    Ref<Template> style = ResourceLookups::LoadPrefab(CResourceData::FromPrefabPath(path, false));
    if (!style) return;
    Ref<Object> bubble = ObjectHelpers::AddChild(current_member_Speech, style);
    bubble->SetName(Format("textbox_{0}", speech.Type_));
    // The component is added if the prefab lacks it, then filled with the nickname and the text.
    bubble->GetOrAdd<CosmeticSpeechObj>()->SetData(speech.Nick, speech.Txt);
}

void CCosmeticPageObjInfo::RemoveBubble() { ObjectHelpers::DestroyAllChild(current_member_Speech); }

// Taps.

void CCosmeticPageObjInfo::OnBackgroundTapped() {
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    if (!closet) return;
    CCosmeticManager& model = CCosmeticManager::Instance();
    // Each state goes back by one step of its own, and states not listed ignore the tap.
    switch (model.CosmeticState) {
        using enum CCosmeticManager::COSMETIC_STATE;
        case CLOSET_STICKER_PAGE: closet->ReturnCosmeticSticker(); break;
        case CLOSET_STICKER_EDIT_PAGE: closet->ReturnCosmeticStickerPanel(); break;
        case CLOSET_EQUIP_PAGE:
            // While the save button is shown, the tap only rewinds the side menu and hides the
            // view's root layer. Without the button it returns to the member page.
            if (closet->IsSaveButtonShown()) {
                closet->RewindSideMenuPanel(true);
                closet->HideCosmeticViewRootLayer();
            } else {
                closet->ReturnCosmeticMemberPage();
            }
            break;
        default: break;
    }
}

void CCosmeticPageObjInfo::OnSpeechBackgroundTapped() { BtnSpeechBG->SetActive(false); }

// Effects.

// Returns the closet if it is on its plain member page, else null.
static Ref<CCosmeticCanvasManager> ClosetOnMemberPage() {
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    bool isOnMemberPage = CCosmeticManager::Instance().CosmeticState == CCosmeticManager::COSMETIC_STATE::CLOSET_MEMBER_PAGE;
    // Callers get both checks in one, as null can mean another state or no closet at all.
    return isOnMemberPage ? closet : nullptr;
}

void CCosmeticPageObjInfo::EnableChangePartsEffect() { change_costum_effect_root_object->EnablePartsEffect(); }

Async<> CCosmeticPageObjInfo::Flash(Ref<Image> part) {
    constexpr double FlashSeconds = 0.2;
    // The flash keeps the part's alpha, so a part that is hidden by its alpha does not appear.
    part->SetColor(flashColor.WithAlpha(part->GetColor().Alpha()));
    co_await Seconds(FlashSeconds);
    // The alpha is read again after the 0.2 seconds, because the outfit may have changed
    // meanwhile. Using the earlier value could bring back a part that has since been hidden.
    part->SetColor(Color().WithAlpha(part->GetColor().Alpha()));
}

void CCosmeticPageObjInfo::EnablePartsEffect(COSMETIC_ITEM_TYPE slot) {
    Ref<Image> part = ImageOf(slot);
    if (!part || !ClosetOnMemberPage()) return;
    // The flash is not awaited, so the effect below starts along with it.
    RunWhileAlive(Flash(part));
    // The effect is used without a check, so each image that ImageOf returns needs a
    // PartsEffectRoot with this controller.
    auto effect = part->Find<CCosmeticPartsEffectController>("PartsEffectRoot");
    // The background is large, so its effect starts where the first finger is. With no finger down
    // it falls back to the call without a position.
    if (slot == COSMETIC_BG && !Input::Fingers().empty()) effect->EnablePartsEffect(Input::Fingers().front().position);
    else effect->EnablePartsEffect();
}

void CCosmeticPageObjInfo::PlayMemberPanel() { PlayTweens(ObjectRef()); }

void CCosmeticPageObjInfo::RewindMemberPanel() { RewindTweens(ObjectRef()); }

// METHOD in the description above registers this function, so a new name has to be changed there
// too.
void CCosmeticPageObjInfo::OnTweenComplete() {
    Ref<CCosmeticCanvasManager> closet = ClosetOnMemberPage();
    // On another page, or without a closet, the animation flag and the scrolling are left alone.
    // On the member page the end of the tween clears the flag and turns page scrolling on.
    if (!closet) return;
    closet->isHideAnimationPlaying = false;
    closet->ChangePageScrolling(true);
}

} // namespace game
