/*
 * Fills the body of a post and reacts to the two things that can happen to it later. SetArticle
 * shows the one view that fits the attachment and hides the other two, then sets the text below. A
 * picture is laid out at once and again when it changes, and the owner is then told to measure
 * anew. A tap on a video fetches it or opens it, depending on what is already on the device.
 */
#include "game/phone/feed/mobile_article_view.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"
#include "game/phone/feed/mobile_sns_res_sound.h"
#include "game/phone/items/mobile_scroll_item_resource.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/mobile_param.h"
#include "game/phone/mobile_string_manager.h"

namespace game {

DESCRIBE(MobileArticleView, Component, FIELD(mResImg, "Photo"), FIELD(mAudio, "Voice"), FIELD(mVideo, "Video"), FIELD(text, "Text"),
         FIELD(fIntervalNoteTypeNotResource));

void MobileArticleView::SetArticle(const MobileBaseDB& article, bool isPreview, Callback onResized) {
    using enum ATTACH_TYPE;
    auto attachment = ATTACH_TYPE(article.AttachType);
    attachFile = article.AttachFile;
    // Stored before the picture is set up, because OnPictureChanged calls it.
    resized = onResized;
    mResImg->SetActive(attachment == IMG);
    mAudio->SetActive(attachment == SOUND);
    mVideo->SetActive(attachment == VIDEO);
    // A post without an attachment gets 25 above its text unless the field is set otherwise; any
    // attachment brings this down to 0.
    GetObject().Get<LayoutGroup>()->SetPadding({.top = attachment == NONE ? fIntervalNoteTypeNotResource : 0});
    if (attachment == IMG) {
        mResImg->SetUI(attachFile, article.GroupID, {this, &Self::OnPictureChanged});
        ShowPicture();
    }
    if (attachment == SOUND && !isPreview) mAudio->SetSound(attachFile);
    // A preview's voice row takes no touches, and its sound is not set either.
    if (attachment == SOUND) mAudio->GetObject().GetOrAdd<Group>()->SetTouchable(!isPreview);
    if (attachment == VIDEO) mVideo->SetUI(article.GroupID);
    if (!isPreview) mVideo->GetObject().Get<Button>()->Bind(this, &Self::OnVideoTap);

    std::string words = CMobileStringManager::GetString(article.StringKey);
    text->SetActive(!words.empty());
    text->SetText(CMobileManager::SetHashInfo(words));
}

void MobileArticleView::ShowPicture() { mResImg->ShowPicture(GetObject().GetSize().x, true); }

void MobileArticleView::OnPictureChanged() {
    // The picture is fitted to the row's width first, so that the owner measures the new height
    // and not the old one.
    ShowPicture();
    resized();
}

Async<> MobileArticleView::OnVideoTap() {
    // A tap does nothing while the canvas manager is not ready or the video popup is already the
    // current one.
    if (!CMobileCanvasManager::IsReady() || CMobileManager::Instance().CurrentSubUIType == MOBILE_POPUP_UI::VIDEO) return {};
    // This tap only starts the download. Playing the video takes another tap once the file is on
    // the device.
    if (!mVideo->IsOnDevice()) return mVideo->DownloadStart();
    CMobileCanvasManager::Instance()->Show(MOBILE_POPUP_UI::VIDEO, MobileParam{.resid = attachFile});
    return {};
}

} // namespace game
