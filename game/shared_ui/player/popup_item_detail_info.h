// Describes an item, a costume or a card, and lists where it can be obtained.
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
    POPUP(PopupItemDetailInfo)
  public:
    // The picture of something that the player does not own is dimmed.
    enum class Shade : bool { Clear, Dimmed };

    void SetItemDetailInfo(const Sprite& picture, std::string nameKey, std::string descriptionKey, Shade shade);
    void SetItemDetailInfo(const Sprite& picture, const CItemAttr& item, Shade shade);
    // Shows the card of which the item is a piece.
    void SetPieceDetailInfo(long item, std::string nameKey, std::string descriptionKey, Shade shade);
    void SetItemDetailInfoStyling(const Sprite& picture, const CItemAttr& costume, MEMBER_TYPE member);
    // Lists the costumes of a set.
    void SetInfoStatus(std::string titleKey, const PictorialBook::MemberCollectData& set);
    // Describes a member card. An unknown card closes the popup.
    void SetPhotoInfo(long card);
    // Lists the places of a row of the navigation table. Without such a row the list stays hidden.
    void GetItemInfoStatus(int navigation);
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void ShowPicture(Ref<Object> shown);
    void ShowTexts(std::string_view name, std::string_view description, Shade shade);

    Ref<Object> ItemInfoRootObject, PhotoInfoRootObject, SetInfoRootObject, GetInfoRootObject;
    Ref<Object> ItemInfoPieceObject, ItemInfoItemObject, Opacity;
    Ref<Image> PieceImage, ItemImage, PhotoImage;
    Ref<Text> ItemInfoNameObject, ItemInfoTextObject, SetInfoTitleObject, PhotoName;
    // The views of a set's costumes.
    std::vector<Ref<Object>> InfoPartsList;
    // The list of places.
    Ref<Object> _goContent;
    Ref<Button> ButtonClose;
    // The badge of a costume's type.
    Ref<Object> _goCategory;
    Ref<Image> CategoryIconImage;
    Ref<Text> MemberNameTag;
    // The icons of the types, beginning with type 1.
    std::vector<Sprite> CategoryIcon;
};

} // namespace game
