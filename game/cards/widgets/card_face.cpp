/*
 * Fills the parts that all card views share from a card's attributes. Name, property icon and
 * stars come first, then the picture, which a running tutorial may replace.
 */
#include "game/cards/widgets/card_face.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/player/items/member_card_attr.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

// The subclasses give the paths of the parts.
DESCRIBE(CardFace, Component);

void CardFace::SetImageStar(int grade) { ShowFirst(_goArrStar, grade); }

std::string CardFace::GetSignName(MEMBER_TYPE member, int) { return Format("MemberCardSign_{0:00}", int(member)); }

void CardFace::ShowFace(const CMemberCardItemAttr& attr, bool nativeSize) {
    CardImages::GetCardFrameSprite(attr.Temper, attr.MemberType, _frameName, _frameProprety);
    SetImageStar(attr.Grade);
    // A layout without a picture still gets its frame and stars, which are set above.
    if (!_image) return;
    _image->kind = ImageKind::Simple;
    bool hasTutorialPicture = TutorialManager::Instance().IsTutorial && attr.TutorialThumbnailID >= 1;
    // If the tutorial sprite cannot be obtained, control falls through to the usual thumbnail. A
    // TutorialThumbnailID of 0 skips the attempt.
    if (hasTutorialPicture && ResourceLookups::GetSprite(attr.TutorialThumbnailID, _image, nativeSize)) return;
    ResourceLookups::GetSprite(attr.ThumbnailID, _image, nativeSize);
}

} // namespace game
