// A member drawn in the equipped clothes, with background, stickers and speech bubble. The closet has one page a member, and the
// phone shows one behind a call.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/cosmetic_records.h"
#include "game/common/types/cosmetic_item_type.h"
#include "game/common/types/member_type.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace game {
using namespace engine;

class CCosmeticPartsEffectController;
class CMember;
class CosmeticSpeechObj;
class CosmeticStickerObj;

class CCosmeticPageObjInfo : public Component {
    COMPONENT(CCosmeticPageObjInfo)
  public:
    // Returns the page that the closet shows, or null.
    static Ref<CCosmeticPageObjInfo> Current();

    // Fills the page. The phone's page has no speech bubble.
    void SetPageInfoData(Ref<CMember> member, bool isInMobile);
    MEMBER_TYPE GetMemberType() const;
    // Draws a slot with the member's equipped part, or else the default one.
    void SetCurrentCosmeticFrame(COSMETIC_ITEM_TYPE slot);
    void SetClothesPartsSprite(COSMETIC_ITEM_TYPE slot, long itemId);
    // Shows either the one-piece or the top and bottom, whichever the slot belongs to.
    void ChangeClothesObjectActivation(COSMETIC_ITEM_TYPE slot);
    void DisableObjectPartsAlphaColor(COSMETIC_ITEM_TYPE slot, bool isDisable);
    // Redraws the stickers or the speech bubble from the member's equipped records.
    void SetStickerSpeech(COSMETIC_ITEM_TYPE kind);

    // Returns the stickers from the bottom up.
    std::vector<Ref<CosmeticStickerObj>> GetStickers() const;
    // Numbers the stickers' depths from 1, and returns their records.
    std::vector<CosmeticStickerData> ReadStickers();
    // Puts a sticker on top of the others, unselected.
    Ref<CosmeticStickerObj> PlaceSticker(const CosmeticStickerData& record);
    void RemoveStickers();
    // Returns the speech bubble, or null.
    Ref<CosmeticSpeechObj> GetBubble() const;
    // Replaces the speech bubble. A type without a template leaves none.
    void PlaceBubble(const CosmeticSpeechData& speech);
    void RemoveBubble();

    // Plays the effect of a save.
    void EnableChangePartsEffect();
    // Flashes one part and plays its effect.
    void EnablePartsEffect(COSMETIC_ITEM_TYPE slot);
    // These two move the figure aside for a panel, and back.
    void PlayMemberPanel();
    void RewindMemberPanel();
    // A tween of the layout calls this at its end.
    void OnTweenComplete();

  private:
    void OnWake() override;
    Ref<Image> ImageOf(COSMETIC_ITEM_TYPE slot) const;
    void OnBackgroundTapped();
    void OnSpeechBackgroundTapped();
    Async<> Flash(Ref<Image> part);

    Ref<CMember> memberData;
    Ref<Image> current_member_OnePiece, current_member_Head, current_member_Top, current_member_Bottom, current_member_bg;
    Ref<Object> current_member_Speech, sticker_root_objcet, stickerObj, Fx_CostumePartsSelect02;
    Ref<CCosmeticPartsEffectController> change_costum_effect_root_object;
    Ref<Button> BtnSpeechBG;
    Color flashColor;
};

} // namespace game
