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
    // Fills the row from the record that it has been given.
    virtual void SetItem() { SetUI(); }

    // Makes the row's background opaque or invisible.
    void EnableBG(bool isShown);

  protected:
    // Sets the row up, once, when it wakes.
    virtual void Init();

    // Draws the row. The base has nothing to draw.
    virtual void SetUI() {}

    void SetName(const std::string& name, bool isMe);
    // With `cut`, only what fits of the first line is shown.
    virtual void SetInfo(const std::string& text, bool cut);
    virtual void SetProfile(MEMBER_TYPE member);
    virtual void SetProfileBG(const Sprite& sprite);
    // Returns the list that holds the row, or null.
    Ref<ListView> List() const;

    Value<bool> IsNew;
    Ref<Object> mObjNew;
    Ref<Text> mTxtName, mTxtInfo;
    Ref<Image> mProfile, mProfileBg, mImgBG;
    Color mColorMe, mColorMember;

  private:
    void OnWake() override { Init(); }
};

} // namespace game
