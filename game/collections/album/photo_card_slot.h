// One card that a photo needs: how many spare copies the player has, and whether they are locked for this photo.
#pragma once
#include "engine/core/object.h"
#include "game/collections/album/album_tables.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CharacterCardItemUI;
struct CardClick;

class PhotoCardSlot : public Component {
    COMPONENT(PhotoCardSlot)
  public:
    void SetData(stNeedItem need, int photoState, long photoId);

  private:
    void ShowCounts();
    void ShowCardLine();
    void OnBtnCard(CardClick click);

    Ref<Object> _goCollectOn, _goCollectOff, _goNumber;
    Ref<Text> _haveCount, _needCount;
    Ref<CharacterCardItemUI> _card;
    Ref<Object> _objCardLine, _goLock; // either may be null
    stNeedItem _needData;
    long _albumIdx = 0;
};

} // namespace game
