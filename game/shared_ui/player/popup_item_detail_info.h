// Tells what an item, a costume or a card is, and where it can be had.
#pragma once
#include "engine/render/sprite.h"
#include "game/common/types/member_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class CItemAttr;
class SlotNaviList;

namespace PictorialBook {
struct MemberCollectData;
}

class PopupItemDetailInfo : public Popup {
    POPUP(PopupItemDetailInfo, ITEM_DETAIL_INFO)
  public:
    enum class Shade : bool { Clear, Dimmed }; // dimmed: the player has none

    void SetItemDetailInfo(const Sprite& picture, std::string nameKey, std::string descriptionKey, Shade shade);
    void SetItemDetailInfo(const Sprite& picture, const CItemAttr& item, Shade shade);
    void SetPieceDetailInfo(long item, std::string nameKey, std::string descriptionKey, Shade shade); // of a card
    void SetItemDetailInfoStyling(const Sprite& picture, const CItemAttr& costume, MEMBER_TYPE member);
    void SetInfoStatus(std::string titleKey, const PictorialBook::MemberCollectData& set); // the costumes that belong together
    void SetPhotoInfo(long card);
    void GetItemInfoStatus(int navigation); // where it can be had

  private:
    void OnWake() override;
    void ShowPicture(Ref<Object> shown);
    void ShowTexts(std::string_view name, std::string_view description, Shade shade);

    Ref<Object> ItemInfoRootObject, PhotoInfoRootObject, SetInfoRootObject, GetInfoRootObject;
    Ref<Object> ItemInfoPieceObject, ItemInfoItemObject, Opacity;
    Ref<Image> PieceImage, ItemImage, PhotoImage;
    Ref<Text> ItemInfoNameObject, ItemInfoTextObject, SetInfoTitleObject, PhotoName;
    std::vector<Ref<Object>> InfoPartsList; // of a set: each with its picture and what dims it
    Ref<Object> _goContent; // the places where it can be had
    Ref<Button> ButtonClose;
    Ref<Object> _goCategory; // of a costume
    Ref<Image> CategoryIconImage;
    Ref<Text> MemberNameTag;
    std::vector<Sprite> CategoryIcon; // by kind of costume, from 1
};

} // namespace game
