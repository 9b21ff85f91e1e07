// The panel that lists the conversations with one member, page by page.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/member_type.h"
#include "game/phone/frame/mobile_ui.h"
#include <optional>

namespace engine {
class Button;
class ClipPlayer;
class Image;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileSMSPastListUI : public MobileUI {
    COMPONENT(MobileSMSPastListUI)
  public:
    void Show(const MobileAnswer& param) override;
    void Hide() override;
    // Shows the panel again, as it was.
    void OnClickPast();

  private:
    void Initialized();
    Component* RowAt(int row);
    Async<> Open(int row);
    Async<> LoadNextPage();
    void OnClickBack();

    Ref<ClipPlayer> Panel;
    Ref<Button> closeButton, closeTouchArea;
    Ref<ListView> mLoopListView;
    MEMBER_TYPE CurMemType = MEMBER_TYPE::MEMBER_NONE;
    std::optional<long> CurGroupID;
    // More pages exist, and none is being asked for.
    bool IsGetMore = false;
    int CurPage = 0;
};

// A row of that list.
class PastItem : public Component {
    COMPONENT(PastItem)
  public:
    // Shows a conversation, and takes the action of a tap. The row ignores taps while that action runs.
    void SetUI(const MobileGroupDB& group, const Handler& onTap);

  private:
    void OnWake() override;
    Async<> OnTap();

    Handler mAct;
    Ref<Text> mtxtTitle;
    Ref<Image> mimgCardBg, mimgCardIcon, mimgNormalIcon;
    Ref<Object> mObjComplete, mobjIconPast;
};

} // namespace game
