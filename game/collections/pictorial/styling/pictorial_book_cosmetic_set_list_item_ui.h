// One styling set in the book's grid: its picture, and how many of its pieces the player owns.
#pragma once
#include "engine/core/object.h"
#include "game/collections/pictorial/pictorial_book_manager.h"

namespace engine {
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

struct CItemSet;

// Returns the item set that these entries make up, or null.
const CItemSet* ItemSetOf(const MemberCollectData& set);

class PictorialBookCosmeticSetListItemUI : public Component {
    COMPONENT(PictorialBookCosmeticSetListItemUI)
  public:
    // A set without entries is ignored.
    void SetData(std::shared_ptr<MemberCollectData> set);

  private:
    void UpdateData();
    void OnTapped();

    Ref<Image> _memberImage;
    Ref<Object> _goNewMark, _goDimmed, _goFinish;
    Ref<Slider> _rateGauge;
    Ref<Text> _rateText;
    std::shared_ptr<MemberCollectData> _setData;
};

} // namespace game
