// The recurring pictures of cards, profiles and chapters.
#pragma once
#include "engine/core/ref.h"
#include "game/data/resources/ui_packer_path.h"
#include <string>

namespace engine {
class Image;
class Sprite;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItemAttr;
enum class ITEM_TYPE;
enum class MEMBER_TYPE;

struct CardImages {
    static void GetCardFrameSprite(int grade, Ref<Image> top, Ref<Image> bottom);
    static void GetCardFrameSpriteThum(int grade, Ref<Image> image, bool isTop);
    static void GetCardFrameSprite(int temper, MEMBER_TYPE member, Ref<Text> name, Ref<Image> property);

    // Shows the card of which the item is a piece.
    static void SetCardPieceSpriteFromItemIndex(long item, Ref<Image> piece);
    static void SetCardPieceSpriteFromCardIndex(long card, Ref<Image> piece, Ref<Image> background);
    // Shows a card, or else takes the id as a resource id. The background may be null.
    static void GetProfileSprite(long id, Ref<Image> image, Ref<Image> background, ITEM_TYPE type, bool isProfile = false,
                                 std::string profileSheet = CUIPackerPath::CARD_MANAGEMENT);

    // Shows the thumbnail, shifted by the offset that the card asks for in a small frame.
    static void ShowThumbnail(const CMemberCardItemAttr& card, Ref<Image> image);

    // Returns the round picture of a member tab. Index 0 is the whole group.
    static Sprite GetMemberTabSprite(int index);
    // Both return the member's portrait for the intimacy popups.
    static Sprite GetFriendlySprite(MEMBER_TYPE member);
    static Sprite GetBigFriendlySprite(MEMBER_TYPE member);

    // Returns the path of the sheet that holds a chapter. Each sheet holds six.
    static std::string GetStoryPackerName_By_6(std::string sheet, int chapter);
    static void GetChapterIcon(Ref<Image> image, bool isMemberStory, int member, int chapter);
    static void GetChapterMapTopImage(Ref<Image> image, bool isMemberStory, int member, int chapter);
};

} // namespace game
