// Shows the cards that a photo needs, and offers to take the photo once they are all there.
#pragma once
#include "game/app/core/callback.h"
#include "game/collections/album/album_tables.h"
#include "game/ui/popup/popup.h"
#include <span>

namespace engine {
class Text;
} // namespace engine

namespace game {

struct CardClick;

class PopupAlbumNeedCard : public Popup {
    POPUP(PopupAlbumNeedCard)
  public:
    void OpenUI(long setGdid, long photoId);
    // Takes the photo. On success this popup gives way to the big view; otherwise it stays.
    Async<> OnBtnSnapShot();
    void OnBackKeyPress() override;

    // The tutorial's hook. While it is set, every button and the back key run it in place of their own work.
    Callback OnTutorial;

  private:
    void InitUI();
    void ShowRow(Object& row, std::span<const stNeedItem> cards);
    void ShowCard(Object& slot, stNeedItem need);
    void OnBtnCard(CardClick click);

    Ref<Text> _title;
    Ref<Object> _goSlot1, _goSlot2, _goBtn1, _goBtn2, _goTextDec;
    std::shared_ptr<const PhotoAlbumData> _photoData;
    long _setGdid = -1;
    bool _isWaitPacket = false;
};

} // namespace game
