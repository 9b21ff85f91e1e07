/*
 * Chooses the pictures of cards, profiles, friendships and chapters and puts them into images.
 * Most functions build a sprite name from a number and take that sprite from a sheet. Card
 * thumbnails go through ShowPart instead, which sets the picture and returns a vertical shift that
 * each caller applies in its own way. Chapter pictures first need the right sheet, because the
 * chapters are spread over several. The only state kept between calls is the ProfileHome component
 * on a profile's picture.
 */
#include "game/shared_ui/helpers/card_images.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/state/member_manager.h"

namespace game {

using Sheet = CUIPackerPath;

// Frames, names and backgrounds.

void CardImages::GetCardFrameSprite(int grade, Ref<Image> top, Ref<Image> bottom) {
    // Both halves use the same grade, so top and bottom always match.
    GetCardFrameSpriteThum(grade, top, true);
    GetCardFrameSpriteThum(grade, bottom, false);
}

// Grades count from 1 but the sprites from 00, so grade 3 with isTop gives "CardFrameTop02".
void CardImages::GetCardFrameSpriteThum(int grade, Ref<Image> image, bool isTop) {
    image->SetSprite(SheetSprite(Sheet::CARD_FRAME, Format("CardFrame{0}{1:00}", isTop ? "Top" : "Bottom", grade - 1)));
}

// Either target may be null and is then skipped. Temper also counts from 1, so temper 1 shows the
// icon that ends in 00.
void CardImages::GetCardFrameSprite(int temper, MEMBER_TYPE member, Ref<Text> name, Ref<Image> property) {
    if (name) name->SetText(CMemberManager::ConvertToMemberName(member));
    if (property) property->SetSprite(SheetSprite(Sheet::CHARACTER_CARD, Format("05_CardFrame_property_icon_{0:D2}", temper - 1)));
}

// The highest grades have a background in their picture.
static bool HasBackground(int grade) {
    constexpr int HighestGradeWithBackground = 3;
    // A smaller number is a higher grade: 3 still has a background, 4 has none.
    return grade <= HighestGradeWithBackground;
}

// Unlike the frames, backgrounds are numbered by the grade itself: grade 2 gives
// "05_CardFrame_card_bg_02".
static Sprite BackgroundOf(int grade) { return SheetSprite(Sheet::CARD_MANAGEMENT_BG, Format("05_CardFrame_card_bg_{0:D2}", grade)); }

// Shows a card's picture in a small frame. Returns how far up the card wants it moved there, or nothing if it has no picture.
static std::optional<float> ShowPart(const CMemberCardItemAttr& card, Ref<Image> image) {
    // This has to come first, because the next line measures the sprite that it puts into the
    // image.
    if (!ResourceLookups::GetSprite(card.ThumbnailID, image, false)) return {};
    // Scales the card's offset from the sprite's height to the frame's height. An offset of 40 on
    // a sprite 400 high becomes 10 in a frame 100 high.
    return image->GetObject().GetPlacement().size.y * card.SmallThumanil / image->GetSprite().Size().y;
}

void CardImages::ShowThumbnail(const CMemberCardItemAttr& card, Ref<Image> image) {
    // The shift replaces the old position instead of adding to it, so showing cards in the same
    // image repeatedly does not make it drift.
    if (std::optional<float> up = ShowPart(card, image)) image->GetObject().SetPosition({0, *up});
}

void CardImages::SetCardPieceSpriteFromItemIndex(long item, Ref<Image> piece) {
    auto attr = CItemManager::GetNormalItemData(item);
    // Goes from the piece to its card through LinkCard. If either lookup fails, the image keeps
    // what it showed before.
    auto card = attr ? CItemManager::GetMemberCardData(attr->LinkCard) : nullptr;
    if (!card) return;
    if (std::optional<float> up = ShowPart(*card, piece)) GameObjectHelperUtils::SetGameObjectLocalPosition(piece->ObjectRef(), {0, *up});
}

void CardImages::SetCardPieceSpriteFromCardIndex(long card, Ref<Image> piece, Ref<Image> background) {
    auto attr = CItemManager::GetMemberCardData(card);
    if (!attr) return;
    // Set both ways, so that an image hidden for a grade 4 card comes back when it is reused for a
    // grade 3 card.
    background->SetActive(HasBackground(attr->Grade));
    if (HasBackground(attr->Grade)) background->SetSprite(BackgroundOf(attr->Grade));
    ShowThumbnail(*attr, piece);
}

// Remembers where the layout has a profile's picture, because the rows of a list are filled again and again.
class ProfileHome : public Component {
    COMPONENT(ProfileHome)
  public:
    // Empty until the first card is shown in this picture, and not changed after that.
    std::optional<float> y;
};

DESCRIBE(ProfileHome, Component);

void CardImages::GetProfileSprite(long id, Ref<Image> image, Ref<Image> background, ITEM_TYPE type, bool isProfile,
                                  std::string profileSheet) {
    // For other types the card stays null, and an unknown card id ends the same way: the id itself
    // is then looked up as a resource.
    auto card = type == ITEM_TYPE::MEMBER_CARD ? CItemManager::GetMemberCardData(id) : nullptr;
    if (!card) {
        ResourceLookups::GetSprite(id, image, false);
        return;
    }
    // Only the sprite is changed here. Whether the background is active stays the caller's
    // business.
    if (HasBackground(card->Grade) && background)
        background->SetSprite(isProfile ? SheetSprite(profileSheet, Format("CardBG{0:D2}", card->Grade)) : BackgroundOf(card->Grade));
    Ref<Object> picture = image->ObjectRef();
    // A reference into the component, so the assignment below is what remembers the position for
    // later calls.
    std::optional<float>& home = picture->GetOrAdd<ProfileHome>()->y;
    // Must run before the picture is moved. If the position were read anew on each call, every
    // refill would start from the already shifted place.
    if (!home) home = GameObjectHelperUtils::GetLocalPosition(picture).y;
    constexpr float ProfileScale = 0.48f;
    // Always counts from the remembered position. With a home of 20 and a shift of 30, y becomes
    // (20 + 30) * 0.48 = 24, however often the row is filled.
    if (std::optional<float> up = ShowPart(*card, image))
        GameObjectHelperUtils::SetGameObjectLocalPositionY(picture, (*home + *up) * ProfileScale);
}

Sprite CardImages::GetMemberTabSprite(int index) {
    return SheetSprite(Sheet::CARD_MANAGEMENT, Format("05_CardManagement_Member{0:00}", index));
}

// Friendships.

Sprite CardImages::GetFriendlySprite(MEMBER_TYPE member) {
    // The enum's number is part of the sprite name here and in the big version, so renumbering
    // MEMBER_TYPE would show other portraits.
    return SheetSprite(Sheet::MOBILE_INTIMACY, Format("MobileIntimacy_friendly_{0:D2}", int(member)));
}

Sprite CardImages::GetBigFriendlySprite(MEMBER_TYPE member) {
    return SheetSprite(Sheet::MOBILE_INTIMACY_BIG, Format("MobileIntimacy_friendly_B{0:D2}", int(member)));
}

// Chapters.

std::string CardImages::GetStoryPackerName_By_6(std::string sheet, int chapter) {
    constexpr int ChaptersPerSheet = 6;
    // Chapters 1 to 6 are on the sheet without a suffix. Chapter 7 gives (7 - 1) / 6 = 1 and so
    // "_1", as does chapter 12, and chapter 13 begins "_2".
    return chapter <= ChaptersPerSheet ? sheet : Format("{0}_{1}", sheet, (chapter - 1) / ChaptersPerSheet);
}

// The name is a pattern in which {0} stands for the chapter. The chapter decides both the sheet
// and the sprite on it.
static Sprite ChapterPicture(const char* sheet, std::string name, int chapter) {
    return SheetSprite(CardImages::GetStoryPackerName_By_6(sheet, chapter), Format(name, chapter));
}

// Member number n uses row n - 1, so the rows must stay in the order of the member numbers. The
// name is the beginning of the member's sprite names.
static constexpr struct {
    const char *name, *banners, *icons;
} Members[] = {
    {"bexo", Sheet::MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_BEXO, Sheet::MEMBER_SCENARIO_NEW_CHAPTER_ICON_BEXO},
    {"pelun", Sheet::MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_PELUN, Sheet::MEMBER_SCENARIO_NEW_CHAPTER_ICON_PELUN},
    {"dravo", Sheet::MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_DRAVO, Sheet::MEMBER_SCENARIO_NEW_CHAPTER_ICON_DRAVO},
    {"tovik", Sheet::MEMBER_SCENARIO_NEW_MAP_TOP_IMAGEN_TOVIK, Sheet::MEMBER_SCENARIO_NEW_CHAPTER_ICON_TOVIK},
    {"elvo", Sheet::MEMBER_SCENARIO_NEW_MAP_TOP_IMAGEN_ELVO, Sheet::MEMBER_SCENARIO_NEW_CHAPTER_ICON_ELVO},
    {"fenro", Sheet::MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_FENRO, Sheet::MEMBER_SCENARIO_NEW_CHAPTER_ICON_FENRO},
    {"gavro", Sheet::MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_ZUVI, Sheet::MEMBER_SCENARIO_NEW_CHAPTER_ICON_ZUVI},
};

// Both return a null sprite for a member who does not exist.
static Sprite ChapterIcon(bool isMemberStory, int member, int chapter) {
    // The season matters only for the main story. A member's icons do not depend on it.
    if (!isMemberStory) {
        if (IsSecondSeason())
            return ChapterPicture(Sheet::MAIN_STREAM_ANOTHER_TWO_CHAPTER_ICON, "another_s2_0{0:D2}_chtitle_circle", chapter);
        return ChapterPicture(Sheet::MAIN_STREAM_NEW_CHAPTER_ICON, "main_chtitle_0{0:D2}_circle", chapter);
    }
    // Has to stand before the table is read, since member 0 would ask for row -1.
    if (!IsMember(member)) return {};
    const auto& of = Members[member - 1];
    // The member's name is joined on before the number is filled in: chapter 3 of the first row
    // becomes "bexo_chtitle_003_circle".
    return ChapterPicture(of.icons, of.name + std::string("_chtitle_0{0:D2}_circle"), chapter);
}

static Sprite ChapterBanner(bool isMemberStory, int member, int chapter) {
    if (!isMemberStory) return ChapterPicture(Sheet::MAIN_STREAM_NEW_CHAPTER_MAP_TOP_IMAGE, "main_chtitle_0{0:D2}", chapter);
    // Guards the table in the same way as in ChapterIcon.
    if (!IsMember(member)) return {};
    const auto& of = Members[member - 1];
    return ChapterPicture(of.banners, of.name + std::string("_chtitle_0{0:D2}"), chapter);
}

void CardImages::GetChapterIcon(Ref<Image> image, bool isMemberStory, int member, int chapter) {
    image->SetSprite(ChapterIcon(isMemberStory, member, chapter));
}

void CardImages::GetChapterMapTopImage(Ref<Image> image, bool isMemberStory, int member, int chapter) {
    image->SetSprite(ChapterBanner(isMemberStory, member, chapter));
}

} // namespace game
