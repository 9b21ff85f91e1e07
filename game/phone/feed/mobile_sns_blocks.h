// Blocks from which a themed layout may build its posts. The usual layout needs none of them.
#pragma once
#include "engine/core/object.h"
#include <string>

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

enum class ATTACH_TYPE;
class MobileSNSResSound;
class MobileScrollItemVideo;

// A text that takes no room while it is empty.
class MobileSNSInfo : public Component {
    COMPONENT(MobileSNSInfo)
  public:
    void SetInfo(const std::string& info);

  private:
    Ref<Text> text;
};

// A picture that is as tall as its width asks for.
class MobileSNSResImg : public Component {
    COMPONENT(MobileSNSResImg)
  public:
    void SetHeight();

    void Show(bool isShown) { SetActive(isShown); }

  private:
    Ref<Image> image;
};

// Holds the templates of the attachments.
class MobileResourcesCtrl : public Component {
    COMPONENT(MobileResourcesCtrl)
  public:
    // Does nothing: the owner fills the copies that it makes of the templates.
    void SetUI(long, ATTACH_TYPE) {}

    Ref<MobileScrollItemVideo> video;
    Ref<MobileSNSResImg> image;
    Ref<MobileSNSResSound> sound;
    Ref<Object> videoObject;
};

} // namespace game
