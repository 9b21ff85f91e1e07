// The body of a post: its attachment and its text. The feed and the list of drafts both show one.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/common/records/mobile_records.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileSNSResSound;
class MobileScrollItemImg;
class MobileScrollItemVideo;

class MobileArticleView : public Component {
    COMPONENT(MobileArticleView)
  public:
    // The callback runs when a picture has come and changed the height. A preview neither plays nor opens anything.
    void SetArticle(const MobileBaseDB& article, bool isPreview, Callback onResized);

  private:
    void ShowPicture();
    void OnPictureChanged();
    Async<> OnVideoTap();

    Ref<MobileScrollItemImg> mResImg;
    Ref<MobileSNSResSound> mAudio;
    Ref<MobileScrollItemVideo> mVideo;
    Ref<Text> text;
    // The room above the text of a post without an attachment.
    float fIntervalNoteTypeNotResource = 25;

    long attachFile = 0;
    Callback resized;
};

} // namespace game
