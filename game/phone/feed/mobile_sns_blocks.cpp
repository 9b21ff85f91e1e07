/*
 * Shows a post's text block only when it has text, and fits a picture block to its picture.
 */
#include "game/phone/feed/mobile_sns_blocks.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/phone/feed/mobile_sns_res_sound.h"
#include "game/phone/items/mobile_scroll_item_resource.h"
#include "game/shared_ui/helpers/utility.h"

namespace game {

DESCRIBE(MobileSNSInfo, Component, FIELD(text, "."));
DESCRIBE(MobileSNSResImg, Component, FIELD(image, "img"));
DESCRIBE(MobileResourcesCtrl, Component, FIELD(video, "", Optional), FIELD(image, "", Optional), FIELD(sound, "", Optional),
         FIELD(videoObject, "", Optional));

void MobileSNSInfo::SetInfo(const std::string& info) {
    SetActive(!info.empty());
    text->SetText(info);
}

void MobileSNSResImg::SetHeight() {
    // The picture is fitted to the block's width first, because the next line copies the height
    // that results from it.
    Utility::ResizeRatioWidthImg(image, GetObject().GetSize().x);
    Utility::SetGameObjectSize(ObjectRef(), -1, image->GetObject().GetSize().y);
}

} // namespace game
