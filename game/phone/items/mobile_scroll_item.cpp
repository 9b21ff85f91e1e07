/*
 * Holds the drawing that the phone's list rows share: name, text, picture, background and the mark
 * for something new. The widgets are optional, and each setter does nothing if its own is absent,
 * so rows with different layouts can use the same calls. A derived Init must call this one, or
 * IsNew no longer drives the mark and the background is not hidden at the start.
 */
#include "game/phone/items/mobile_scroll_item.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/shared_ui/player/mobile_sprites.h"

namespace game {

DESCRIBE(MobileScrollItem, Component, FIELD(mObjNew, "", Optional), FIELD(mTxtName, "", Optional), FIELD(mTxtInfo, "", Optional),
         FIELD(mProfile, "", Optional), FIELD(mProfileBg, "", Optional), FIELD(mImgBG, "bg", Optional), FIELD(mColorMe),
         FIELD(mColorMember));

void MobileScrollItem::Init() {
    if (mObjNew) IsNew.Bind(this, [this](bool isNew) { mObjNew->SetActive(isNew); });
    EnableBG(false);
}

void MobileScrollItem::EnableBG(bool isShown) {
    if (mImgBG) mImgBG->SetAlpha(isShown ? 1 : 0);
}

void MobileScrollItem::SetName(const std::string& name, bool isMe) {
    if (!mTxtName) return;
    mTxtName->SetText(name);
    mTxtName->SetColor(isMe ? mColorMe : mColorMember);
}

// The text widget does the cutting, since a row is filled before the list has given it its width.
void MobileScrollItem::SetInfo(const std::string& text, bool cut) {
    if (!mTxtInfo) return;
    mTxtInfo->wrap = !cut;
    mTxtInfo->overflow = cut ? Overflow::Ellipsis : Overflow::Show;
    // Without a line break, find returns npos and substr keeps the whole text. "Hi", a line break
    // and "Bob" become "Hi".
    mTxtInfo->SetText(cut ? text.substr(0, text.find('\n')) : text);
}

void MobileScrollItem::SetProfile(MEMBER_TYPE member) {
    if (!mProfile) return;
    mProfile->SetActive(true);
    mProfile->SetSprite(MobileMemberSprite(member));
}

void MobileScrollItem::SetProfileBG(const Sprite& sprite) {
    if (!mProfileBg) return;
    mProfileBg->SetActive(true);
    mProfileBg->SetSprite(sprite);
}

Ref<ListView> MobileScrollItem::List() const { return GetObject().InParents<ListView>(); }

} // namespace game
