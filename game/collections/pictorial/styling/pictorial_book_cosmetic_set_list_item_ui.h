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
    // Shows the set again, with its present marks.
    void UpdateData();

    // Returns the owned share of the set's pieces, from 0 to 1.
    float GetCollectRate() const { return _setData ? _setData->CollectedShare() : 0; }

    // Returns whether the set has a piece that the player has not seen in the book.
    bool IsNewIcon() const { return _setData && _setData->HasNewEntry(); }

    // Forgets the set.
    void Release() { _setData = nullptr; }

  private:
    void OnRecycle() override { Release(); }

    void OnTapped();

    Ref<Image> _memberImage;
    Ref<Object> _goNewMark, _goDimmed, _goFinish;
    Ref<Slider> _rateGauge;
    Ref<Text> _rateText;
    std::shared_ptr<MemberCollectData> _setData;
};

} // namespace game
