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

    static void SetCardPieceSpriteFromItemIndex(long item, Ref<Image> piece); // of the card of which the item is a piece
    static void SetCardPieceSpriteFromCardIndex(long card, Ref<Image> piece, Ref<Image> background);
    // A card, or a picture by its own number. The background may be none.
    static void GetProfileSprite(long id, Ref<Image> image, Ref<Image> background, ITEM_TYPE type, bool isProfile = false,
                                 std::string profileSheet = CUIPackerPath::CARD_MANAGEMENT);

    static void ShowThumbnail(const CMemberCardItemAttr& card, Ref<Image> image); // in a window: the card says which part of it is seen

    // Returns the round picture of a member tab. Index 0 is the whole group.
    static Sprite GetMemberTabSprite(int index);
    static Sprite GetFriendlySprite(MEMBER_TYPE member); // as popups show whom the player has come closer to
    static Sprite GetBigFriendlySprite(MEMBER_TYPE member);

    static std::string GetStoryPackerName_By_6(std::string sheet, int chapter); // a sheet holds six chapters
    static void GetChapterIcon(Ref<Image> image, bool isMemberStory, int member, int chapter);
    static void GetChapterMapTopImage(Ref<Image> image, bool isMemberStory, int member, int chapter);
};

} // namespace game
