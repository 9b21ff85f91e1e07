/*
 * Puts card, friendship and chapter pictures on images by building a sheet and a sprite name from
 * numbers such as grade, temper, member or chapter. FromSheet turns such a pair into a sprite
 * through ResourceLookups. Card pictures take another path: the card's data gives a ThumbnailID,
 * ShowPart loads it and works out how far to raise it, and the caller places the image. Chapter
 * pictures first pass GetStoryPackerName_By_6, which picks the sheet that holds the chapter.
 */
#include "game/app/helpers/card_images.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/loading/ui_packer_path.h"
#include "game/data/resources/resource_data.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/state/member_manager.h"
#include "game/storymap/main_stream_type.h"

namespace game {

static Sprite FromSheet(std::string sheet, std::string name) {
    return ResourceLookups::GetSprite(CResourceData::CreateWithUIPacker(std::move(sheet), std::move(name), false));
}

// Frames, names and backgrounds.
static constexpr const char *Frames = "UI/CardManagement/Images/New/CardFrame0820",
                            *Properties = "UI/CardManagement/Images/New/charactercardpacker",
                            *Backgrounds = "UI/CardManagement/Images/New/charactercardbgpacker";

void CardImages::GetCardFrameSprite(int grade, Ref<Image> top, Ref<Image> bottom) {
    GetCardFrameSpriteThum(grade, top, true);
    GetCardFrameSpriteThum(grade, bottom, false);
}
void CardImages::GetCardFrameSpriteThum(int grade, Ref<Image> image, bool isTop) {
    // Frames are numbered from 0 and grades from 1, so grade 1 gives "CardFrameTop00" and
    // "CardFrameBottom00".
    image->SetSprite(FromSheet(Frames, Format("CardFrame{0}{1:00}", isTop ? "Top" : "Bottom", grade - 1)));
}
void CardImages::GetCardFrameSprite(int temper, MEMBER_TYPE member, Ref<Text> name, Ref<Image> property) {
    // Either widget may be null, and the other is still filled.
    if (name) name->SetText(CMemberManager::ConvertToMemberName(member));
    if (property) property->SetSprite(FromSheet(Properties, Format("05_CardFrame_property_icon_{0:D2}", temper - 1)));
}
// The grade is used as it is here, unlike in the frame names: grade 3 gives
// "05_CardFrame_card_bg_03".
static Sprite BackgroundOf(int grade) { return FromSheet(Backgrounds, Format("05_CardFrame_card_bg_{0:D2}", grade)); }

// A card's picture in a small window: which part of it can be seen is up to the card. How far it is moved up; none: it has no
// picture.
static std::optional<float> ShowPart(const CMemberCardItemAttr& card, Ref<Image> image) {
    // The sprite has to be on the image before the next line, which divides by that sprite's
    // height.
    if (!ResourceLookups::GetSprite(card.ThumbnailID, image, false)) return {};
    // Scales a distance in the sprite to the size at which it is shown. With an image 200 high, a
    // sprite 400 high and SmallThumanil 60, the result is 200 * 60 / 400 = 30.
    return image->GetObject().GetPlacement().size.y * card.SmallThumanil / image->GetSprite().Size().y;
}
void CardImages::ShowThumbnail(const CMemberCardItemAttr& card, Ref<Image> image) {
    // The position is replaced and not added to, so a second call does not move the image further.
    // It also resets x to 0.
    if (std::optional<float> up = ShowPart(card, image)) image->GetObject().SetPosition({0, *up});
}

void CardImages::SetCardPieceSpriteFromItemIndex(long item, Ref<Image> piece) {
    auto attr = CItemManager::GetNormalItemData(item);
    // The item leads to its card through LinkCard. If either lookup gives null, the piece keeps
    // the picture it had.
    auto card = attr ? CItemManager::GetMemberCardData(attr->LinkCard) : nullptr;
    if (card) ShowThumbnail(*card, piece);
}
void CardImages::SetCardPieceSpriteFromCardIndex(long card, Ref<Image> piece, Ref<Image> background) {
    auto attr = CItemManager::GetMemberCardData(card);
    if (!attr) return;
    // Only grades below 4 have a background. It is switched on as well as off, so an image used
    // before for a higher grade appears again. The background must not be null here, unlike in
    // GetProfileSprite.
    background->SetActive(attr->Grade < 4);
    if (attr->Grade < 4) background->SetSprite(BackgroundOf(attr->Grade));
    ShowThumbnail(*attr, piece);
}

class ProfileHome : public Component { // where the layout has a profile's picture: rows of a list are filled again and again
    COMPONENT(ProfileHome)
  public:
    float y = 0;

  private:
    // Keeps the height from before the first move, so that later fills start from it and not from
    // an already shifted place.
    void OnWake() override { y = GetObject().GetPlacement().position.y; }
};
DESCRIBE(ProfileHome, Component);

void CardImages::GetProfileSprite(long id, Ref<Image> image, Ref<Image> background, ITEM_TYPE type, bool isProfile,
                                  std::string profileSheet) {
    auto card = type == ITEM_TYPE::MEMBER_CARD ? CItemManager::GetMemberCardData(id) : nullptr;
    // Other item types, and card ids without data, get the plain picture of the id, with no shift
    // and no change to the background.
    if (!card) {
        ResourceLookups::GetSprite(id, image, false);
        return;
    }
    // The background may be null. From grade 4 on it is left as it is.
    if (card->Grade < 4 && background)
        background->SetSprite(isProfile ? FromSheet(profileSheet, Format("CardBG{0:D2}", card->Grade)) : BackgroundOf(card->Grade));
    // This must come before SetPosition below: the first call adds the component while the image
    // is still at its place in the layout.
    float home = image->GetObject().GetOrAdd<ProfileHome>()->y;
    if (std::optional<float> up = ShowPart(*card, image)) {
        Vec3 position = image->GetObject().GetPlacement().position;
        // The factor applies to the sum, so a home of 10 and a shift of 30 give (10 + 30) * 0.48 =
        // 19.2. Only y changes.
        image->GetObject().SetPosition({position.x, (home + *up) * 0.48f, position.z});
    }
}

// Friendships.
Sprite CardImages::GetFriendlySprite(MEMBER_TYPE member) {
    return FromSheet(CUIPackerPath::MOBILE_INTIMACY, Format("MobileIntimacy_friendly_{0:D2}", int(member)));
}
Sprite CardImages::GetBigFriendlySprite(MEMBER_TYPE member) {
    return FromSheet(CUIPackerPath::MOBILE_INTIMACY_BIG, Format("MobileIntimacy_friendly_B{0:D2}", int(member)));
}

// Chapters.
std::string CardImages::GetStoryPackerName_By_6(std::string sheet, int chapter) {
    // Six chapters share a sheet, and the first sheet has no suffix: chapter 6 gives the plain
    // name, 7 to 12 give "_1", and 13 gives "_2" because (13 - 1) / 6 is 2.
    return chapter < 7 ? sheet : Format("{0}_{1}", sheet, (chapter - 1) / 6);
}
static Sprite ChapterPicture(std::string sheet, std::string name, int chapter) {
    // The name is itself a format that takes the chapter, so "main_chtitle_0{0:D2}" becomes
    // "main_chtitle_003" for chapter 3.
    return FromSheet(CardImages::GetStoryPackerName_By_6("UI/MainStream/Images/New/" + sheet, chapter), Format(name, chapter));
}
static constexpr const char *Members[] = {"bexo", "pelun", "dravo", "tovik", "elvo", "fenro", "gavro"},
                            *MemberSheets[] = {"01bexo", "02pelun", "03dravo", "04tovik", "05elvo", "06fenro", "07zuvi"};
static Sprite MemberChapterPicture(int member, int chapter, const std::string& kind) {
    // Members count from 1, the arrays from 0. A number outside 1 to 7 gives a null sprite instead
    // of a read past the arrays. Member 1, chapter 8 and "_circle" give the sheet
    // "member_scenario/01bexo_circle_1" and the name "bexo_chtitle_008_circle".
    if (member < 1 || member > 7) return {};
    return ChapterPicture(std::string("member_scenario/") + MemberSheets[member - 1] + kind,
                          std::string(Members[member - 1]) + "_chtitle_0{0:D2}" + kind, chapter);
}

void CardImages::GetChapterIcon(Ref<Image> image, bool isMemberStory, int member, int chapter) {
    // A member's story is tested first, so the current main stream type matters only for the other
    // chapters.
    if (isMemberStory) image->SetSprite(MemberChapterPicture(member, chapter, "_circle"));
    else if (MainStreamTYpe::Instance().CurrentMainStreamType == MAIN_STREAM_TYPE::Another_Two)
        image->SetSprite(ChapterPicture("member_scenario/anotherstory2_circle_01", "another_s2_0{0:D2}_chtitle_circle", chapter));
    else image->SetSprite(ChapterPicture("chapter_img02", "main_chtitle_0{0:D2}_circle", chapter));
}
void CardImages::GetChapterMapTopImage(Ref<Image> image, bool isMemberStory, int member, int chapter) {
    // The large picture has no "_circle" in its names, and the main stream type plays no part in
    // it.
    image->SetSprite(isMemberStory ? MemberChapterPicture(member, chapter, "")
                                   : ChapterPicture("chapter_img01", "main_chtitle_0{0:D2}", chapter));
}

} // namespace game
