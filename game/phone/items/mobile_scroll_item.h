// What the rows of the home screen's three lists have in common.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "engine/render/sprite.h"
#include "game/common/types/member_type.h"
#include <string>

namespace engine {
class Image;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileScrollItem : public Component {
    COMPONENT(MobileScrollItem)
  public:
    void EnableBG(bool isShown);

  protected:
    void OnWake() override;
    void SetName(const std::string& name, bool isMe);
    // With `cut`, only what fits of the first line is shown.
    virtual void SetInfo(const std::string& text, bool cut);
    void SetProfile(MEMBER_TYPE member);
    void SetProfileBG(const Sprite& sprite);
    // Tells the list that the row's height has changed.
    void NotifyResized(int index);
    Ref<ListView> List() const;

    Value<bool> IsNew;
    Ref<Object> mObjNew;
    Ref<Text> mTxtName, mTxtInfo;
    Ref<Image> mProfile, mProfileBg, mImgBG;
    Color mColorMe, mColorMember;
};

} // namespace game
