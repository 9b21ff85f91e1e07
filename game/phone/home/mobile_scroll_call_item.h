// A call in the home screen's list. It downloads the call's media, and a swipe reveals the button that deletes them.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/app/core/callback.h"
#include "game/common/records/mobile_records.h"
#include "game/patch/lists/resource_update_data.h"
#include "game/phone/items/mobile_scroll_item.h"
#include <string>

namespace engine {
class Button;
class Image;
class LayoutElement;
} // namespace engine

namespace game {
using namespace engine;

class MobileMedia;

class MobileScrollCallItem : public MobileScrollItem {
    COMPONENT(MobileScrollCallItem)
  public:
    // The callbacks run when the row is tapped, and when a finger comes down on it.
    void SetUI(const MobileGroupDB& call, Callback onClick, Callback onTouched);

    bool IsOnDevice() const;

    // The home screen calls these during a sideways drag, and at its end.
    void OnDragingEvent(Vec2 start, Vec2 current);
    void OnDragEndEvent();

    void CloseDeleteButton() { SetDeleteWidth(DELETE_MIN_LAYOUT); }

    bool IsActivateDeleteButton() const { return deleteWidth >= DELETE_MAX_LAYOUT; }

    bool IsDragging = false;
    MobileGroupDB mCallDB;

  private:
    // The delete button's share of the row when it is closed and open, and its change in a frame of the swipe.
    static constexpr float DELETE_MIN_LAYOUT = 1, DELETE_MAX_LAYOUT = 19.8f, mLayoutWidth = 1;

    void Init() override;
    void SetUI() override;
    void OnClick();
    void SetUIState(DownloadItemState state);
    void SetDeleteWidth(float width);

    Ref<Button> mBtn, mBtnDownLoad, mBtnDelete;
    Ref<Object> mObjDownloadIcon, mObjDownLoadingIcon;
    Ref<LayoutElement> mObjDeleteBtn;
    Ref<Image> mBtnCallIcon, mBg;
    // The colours while the media are missing (D) and while they are there (A).
    Color D_BG, D_Name, D_Title, A_BG, A_Name, A_Title;
    Color voiceTop, voiceBottom, videoTop, videoBottom;

    Ref<MobileMedia> media;
    Callback _ActItemClick, touched;
    float deleteWidth = DELETE_MIN_LAYOUT, mDeleteDir = 1;
};

} // namespace game
