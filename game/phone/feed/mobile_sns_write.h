// The sheet on which the player publishes one of the prepared posts.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/app/core/callback.h"
#include "game/common/records/mobile_records.h"
#include "game/phone/frame/mobile_ui.h"

namespace engine {
class Button;
class Image;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileArticleView;

// The preview of one such post.
class MobileScrollWirteItem : public Component {
    COMPONENT(MobileScrollWirteItem)
  public:
    void SetItem(const MobileBaseDB& draft, Callback onResized);

    Ref<Button> mBtnWirte;

  private:
    Ref<Text> mtxtNick, mtxtWirte;
    Ref<Image> ImgProfile, ImgProfileBG;
    Ref<MobileArticleView> article;
};

class MobileSNSWrite : public MobileUI {
    COMPONENT(MobileSNSWrite)
  public:
    void Show(const MobileAnswer& param) override;

    // Tells the post that the player wants to publish. The OK button tells -1 while no row has been tapped.
    Event<long> Chosen;

  private:
    Component* OnGetItemByIndex(int row);
    void OnClickItem(long gdid);

    void OnClickOK() { Chosen(SelectDBIdx); }

    Ref<ListView> mLoopListView;
    Ref<Button> mBtnOK, mBtnCancel;
    long SelectDBIdx = -1;
};

} // namespace game
