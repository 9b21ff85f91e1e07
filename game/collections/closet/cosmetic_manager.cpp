/*
 * Keeps what the closet's screen works on: the worn outfit of a member, the previewed parts, the
 * clothes on offer, and working copies of stickers and speech bubble. Server records are written
 * into the members, and CurrentPageIndex picks the member that the rest of the code reads. Picked
 * parts collect in dic_preview_clothes_parts_id by slot and are completed from the worn ones
 * before a save. A tab or category becomes a list of items or sets, whose size goes to
 * ClothesOffered. The optional working copies stand in for the worn data as soon as they hold a
 * value.
 */
#include "game/collections/closet/cosmetic_manager.h"
#include "game/collections/packets.h"
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "game/common/records/saved_styling.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include <algorithm>

namespace game {
using enum COSMETIC_ITEM_TYPE;
using enum CCosmeticManager::COSMETIC_STATE;

NAMES(COSMETIC_TAB_TYPE, NONE, SET, HEAD, CLOTH, BG, STICKER, MAX);

void CCosmeticManager::InitCosmeticManager() {
    CosmeticProcessTermination();
    CurrentPageIndex = 0;
    ResetStickerSpeechData();
    _isRevertSaveMode = isChangeClothes = false;
    // Comes after CosmeticProcessTermination, which empties dic_clothes_parts_reddot; in the other
    // order its result would be lost.
    CheckClothPartsReddot();
}

// The state is reset too, because the phone shows member pages, whose stickers take taps in the sticker states.
void CCosmeticManager::CosmeticProcessTermination() {
    cosmetic_item_parts_list.clear();
    dic_preview_clothes_parts_id.clear();
    reddot_clear_item_id_list.clear();
    dic_clothes_parts_reddot.clear();
    CosmeticState = CLOSET_MEMBER_PAGE;
}

void CCosmeticManager::ApplyPartsAndSpeech(const CostumeDB& worn) {
    Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE(worn.btid));
    // A record whose btid matches no loaded member is skipped, so the other records of an answer
    // still apply.
    if (!member) return;
    member->SetEquipCosmeticID(COSMETIC_ONEPIECE, worn.suit);
    member->SetEquipCosmeticID(COSMETIC_HEAD, worn.head);
    member->SetEquipCosmeticID(COSMETIC_TOP, worn.upper);
    member->SetEquipCosmeticID(COSMETIC_BOTTOM, worn.bottom);
    member->SetEquipCosmeticID(COSMETIC_BG, worn.bg);
    member->SetCosmeticSpeechData({.Type_ = worn.txt_box, .Nick = worn.nick, .Txt = worn.txt});
}

// A one-piece wins over a top or a bottom that the server sends beside it.
static void Dress(CostumeDB worn) {
    // The record is a by-value copy, so clearing the halves leaves the caller's data alone. With
    // suit 30, upper 11 and bottom 0, the member gets 30, 0 and 0; with suit 0 both halves stay.
    if (worn.suit > 0 && (worn.upper > 0 || worn.bottom > 0)) worn.upper = worn.bottom = 0;
    CCosmeticManager::ApplyPartsAndSpeech(worn);
    Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE(worn.btid));
    if (!member) return;
    CCosmeticManager::SettleUnconfirmedStickers(member->MemberType, worn.sticker);
    member->SetCosmeticStickerData(worn.sticker);
}

Async<> CCosmeticManager::ReqCosmeticMemberEquipItemID() {
    co_await Outlive();
    SC_COSTUME_GET_COS request;
    auto answer = co_await Send(request);
    Json worn = CostumeAnswer(answer.Data, "cur");
    for (int i = 0; i < worn.Size(); ++i) Dress(worn[i].As<CostumeDB>());
}

// The member on show.

MEMBER_TYPE CCosmeticManager::GetCurrentMemberType() { return CMemberManager::GetMemberType(Instance().CurrentPageIndex); }

// Looked up anew on each call, so the result follows CurrentPageIndex. Callers here use it without
// a null check: the page must belong to a loaded member.
Ref<CMember> CCosmeticManager::CurrentMember() { return CMemberManager::GetMemberData(GetCurrentMemberType()); }

bool CCosmeticManager::IsDecorating() const { return CosmeticState == CLOSET_STICKER_PAGE || CosmeticState == CLOSET_STICKER_EDIT_PAGE; }

// Parts and previews.

long CCosmeticManager::GetEquipClothesPartsItemID(MEMBER_TYPE member, COSMETIC_ITEM_TYPE slot) {
    return CMemberManager::GetMemberData(member)->GetEquipCosmeticID(slot);
}

// Falls back to the member's default part where nothing is equipped: equipped 0 and default 5 give
// 5, while GetEquipClothesPartsItemID gives 0.
long CCosmeticManager::GetCurrentClothesPartsItemID(MEMBER_TYPE member, COSMETIC_ITEM_TYPE slot) {
    long equipped = GetEquipClothesPartsItemID(member, slot);
    return equipped > 0 ? equipped : CMemberManager::GetMemberData(member)->GetDefaultCosmeticID(slot);
}

static long Worn(COSMETIC_ITEM_TYPE slot) { return CCosmeticManager::CurrentMember()->GetEquipCosmeticID(slot); }

// A slot without an entry and a slot set to 0 both read as 0, meaning no preview.
long CCosmeticManager::GetPreviewClothesPartsItemID(COSMETIC_ITEM_TYPE slot) const {
    auto found = dic_preview_clothes_parts_id.find(slot);
    return found == dic_preview_clothes_parts_id.end() ? 0 : found->second;
}

// Sets this slot alone. UpdastePreViewClothesParts is the one that also keeps one-piece and halves
// apart.
void CCosmeticManager::SetPreviewClothesPartsItemID(COSMETIC_ITEM_TYPE slot, long itemId) { dic_preview_clothes_parts_id[slot] = itemId; }

void CCosmeticManager::ResetPreviewClothesPartsDictionary() { dic_preview_clothes_parts_id.clear(); }

// Keeps a one-piece and a top or bottom from being previewed together. Picking one-piece 30 sets
// both halves to 0. Picking top 11 after that sets the one-piece to 0 and fills the bottom with
// the worn or default one, so the member is not left half dressed.
void CCosmeticManager::UpdastePreViewClothesParts(COSMETIC_ITEM_TYPE slot, long itemId) {
    auto& previews = dic_preview_clothes_parts_id;
    previews[slot] = itemId;
    if (slot == COSMETIC_ONEPIECE && itemId > 0) previews[COSMETIC_TOP] = previews[COSMETIC_BOTTOM] = 0;
    if (slot != COSMETIC_TOP && slot != COSMETIC_BOTTOM) return;

    if (itemId > 0) previews[COSMETIC_ONEPIECE] = 0;
    COSMETIC_ITEM_TYPE otherHalf = slot == COSMETIC_TOP ? COSMETIC_BOTTOM : COSMETIC_TOP;
    // The index operator adds a missing slot as 0, so a half that was never previewed is filled
    // like one that was cleared.
    if (previews[otherHalf] <= 0) previews[otherHalf] = GetCurrentClothesPartsItemID(GetCurrentMemberType(), otherHalf);
}

void CCosmeticManager::CompletePreviewsForSave() {
    auto& previews = dic_preview_clothes_parts_id;
    auto lacks = [&](COSMETIC_ITEM_TYPE slot) { return previews[slot] <= 0 && Worn(slot) <= 0; };
    // Must be decided before the loop below fills the previews with worn parts. A worn one-piece
    // gives way only if both halves are previewed or worn: with one-piece 30 worn, previews of top
    // 11 and bottom 12 replace it, but top 11 with no bottom anywhere does not.
    bool keepsOnePiece =
        previews[COSMETIC_ONEPIECE] > 0 || (Worn(COSMETIC_ONEPIECE) > 0 && (lacks(COSMETIC_TOP) || lacks(COSMETIC_BOTTOM)));
    for (COSMETIC_ITEM_TYPE slot : ClothesSlots)
        if (previews[slot] <= 0) previews[slot] = Worn(slot);
    // Comes after the filling, which can bring back the worn one-piece or halves that lost.
    if (keepsOnePiece) previews[COSMETIC_TOP] = previews[COSMETIC_BOTTOM] = 0;
    else previews[COSMETIC_ONEPIECE] = 0;
}

bool CCosmeticManager::HasChangedPreview() const {
    return std::ranges::any_of(ClothesSlots, [this](COSMETIC_ITEM_TYPE slot) {
        long preview = GetPreviewClothesPartsItemID(slot);
        // A preview of 0 is no change in itself. When a one-piece clears the halves, it is the
        // one-piece that counts, if it differs from the worn one.
        return preview > 0 && preview != Worn(slot);
    });
}

// What the player owns.

std::vector<Ref<CItem>> CCosmeticManager::GetClothesPartsItems(COSMETIC_ITEM_TYPE slot) {
    // Stickers and speech bubbles are looked up under one shared member type, so the result is the
    // same on each member's page.
    bool isShared = slot == COSMETIC_STICKER || slot == COSMETIC_SPEECH;
    return CInventoryManager::GetItems(ITEM_TYPE::COSMETIC, int(slot), int(isShared ? MEMBER_TYPE::MEMBER_QUELT : GetCurrentMemberType()));
}

int CCosmeticManager::GetCosmeticPartsCurrentCount() {
    int count = 0;
    for (COSMETIC_ITEM_TYPE slot : ClothesSlots) count += int(GetClothesPartsItems(slot).size());
    return count;
}

int CCosmeticManager::GetCosmeticPartsMaxCount() { return int(CItemManager::GetCosmeticItemDataList(GetCurrentMemberType()).size()); }

CItemManager::List<CCometicItemAttr> CCosmeticManager::GetStickerItems() { return CItemManager::GetAllStickerItems(); }

CItemManager::List<CCometicItemAttr> CCosmeticManager::GetSpeechItems() { return CItemManager::GetSpeechAllItems(); }

// The clothes list.

void CCosmeticManager::OfferClothes(COSMETIC_TAB_TYPE tab) {
    // The sets must be rebuilt first, because the SET tab offers whatever _setList holds.
    InitialSortingSetItems();
    ChangeClothesPartsSlot(tab, COSMETIC_NULL);
}

void CCosmeticManager::InitialSortingSetItems() {
    SetCosmeticItemData(PictorialBookManager::GetMemberData(PictorialBook::COLLECTION_CATEGORY::COSMETIC, GetCurrentMemberType()));
}

void CCosmeticManager::SetCosmeticItemData(const PictorialBook::MemberCollectData& entries) {
    constexpr int PieceOfSet = int(PictorialBook::COSMETIC_TYPE::SET), FirstPiece = 1;
    auto isOwned = [](const auto& entry) { return bool(CInventoryManager::GetItem(ITEM_TYPE::COSMETIC, entry->ItemIndex)); };
    _setList.clear();
    for (const auto& first : entries.dataList) {
        // The first piece stands for its set, so each set is gathered once, by UniqNum. Of a set
        // with three pieces, owning two is not enough to list it.
        if (first->Type != PieceOfSet || first->SubType != FirstPiece) continue;
        auto set = std::make_shared<PictorialBook::MemberCollectData>();
        set->memberType = entries.memberType;
        for (const auto& entry : entries.dataList)
            if (entry->Type == PieceOfSet && entry->UniqNum == first->UniqNum) set->dataList.push_back(entry);
        if (std::ranges::all_of(set->dataList, isOwned)) _setList.push_back(set);
    }
    for (const auto& set : _setList) PictorialBookManager::MarkSeen(*set);
}

void CCosmeticManager::OfferItems(std::vector<Ref<CItem>> items) {
    offersSets = false;
    cosmetic_item_parts_list = std::move(items);
    // The list is in place before its size is announced, so rows fetched through GetClosetItem
    // match the count.
    ClothesOffered(int(cosmetic_item_parts_list.size()));
}

void CCosmeticManager::OfferSets() {
    offersSets = true;
    // While sets are on offer, GetClosetItem returns null for each index.
    cosmetic_item_parts_list.clear();
    ClothesOffered(int(_setList.size()));
}

static std::vector<COSMETIC_ITEM_TYPE> SlotsOfTab(COSMETIC_TAB_TYPE tab, COSMETIC_ITEM_TYPE slot) {
    if (tab == COSMETIC_TAB_TYPE::HEAD) return {COSMETIC_HEAD};
    if (tab == COSMETIC_TAB_TYPE::BG) return {COSMETIC_BG};
    // Tabs without clothes slots give no slots, which ends in an offer of 0 items.
    if (tab != COSMETIC_TAB_TYPE::CLOTH) return {};
    if (slot != COSMETIC_NULL) return {slot};
    return {COSMETIC_TOP, COSMETIC_BOTTOM, COSMETIC_ONEPIECE};
}

void CCosmeticManager::ChangeClothesPartsSlot(COSMETIC_TAB_TYPE tab, COSMETIC_ITEM_TYPE slot) {
    if (tab == COSMETIC_TAB_TYPE::SET) return OfferSets();
    std::vector<Ref<CItem>> items;
    for (COSMETIC_ITEM_TYPE offered : SlotsOfTab(tab, slot)) std::ranges::copy(GetClothesPartsItems(offered), std::back_inserter(items));
    OfferItems(std::move(items));
}

void CCosmeticManager::ChangeClothesPartsSlot(int category) {
    if (category == 0) return OfferSets();
    // A category outside the table leaves clothes_tab_item_type as it was, and the last chosen
    // slot is listed again.
    if (category > 0 && category < std::ssize(CategorySlots)) clothes_tab_item_type = CategorySlots[category];
    OfferItems(GetClothesPartsItems(clothes_tab_item_type));
}

Ref<CItem> CCosmeticManager::GetClosetItem(int index) const {
    return index >= 0 && index < std::ssize(cosmetic_item_parts_list) ? cosmetic_item_parts_list[index] : nullptr;
}

// The working copies.

void CCosmeticManager::InitStickerSpeechData() {
    ResetStickerSpeechData();
    // An empty working copy differs from none: empty means no stickers on the page, while none
    // means the worn stickers still count.
    change_sticker_Data.emplace();
}

void CCosmeticManager::ResetStickerSpeechData() {
    isChangeStickersInfo = isChangeSpeechsInfo = false;
    change_sticker_Data.reset();
    change_speech_Data.reset();
}

static const CosmeticSpeechData& EquippedSpeech() {
    CosmeticSpeechData& equipped = CCosmeticManager::CurrentMember()->equip_cosmetic_speech_Data;
    // Written back into the member, so that comparing it with a default speech bubble does not
    // report a change.
    if (equipped.Type_ == 0) equipped.Type_ = CosmeticSpeechData().Type_; // The server's 0 also means no bubble.
    return equipped;
}

bool CCosmeticManager::CheckChangeStickerData() {
    bool hasStickers = !CurrentMember()->equip_cosmetic_sticker_Data.empty() || (change_sticker_Data && !change_sticker_Data->empty());
    // The flag is not worked out by comparison, just dropped when there is nothing on either side,
    // as after adding and removing a sticker on a bare page. Removing the last worn sticker keeps
    // the flag, since that still has to be saved.
    if (!hasStickers) isChangeStickersInfo = false;
    return isChangeStickersInfo;
}

bool CCosmeticManager::CheckChangeSpeechData() {
    // Without a working copy the worn speech is compared with itself, which gives false.
    isChangeSpeechsInfo = GetClothesSpeechDataSendToServer() != EquippedSpeech();
    return isChangeSpeechsInfo;
}

// Stops at the first true, so isChangeSpeechsInfo is not refreshed when clothes or stickers have
// already changed.
bool CCosmeticManager::HasPendingChanges() { return isChangeClothes || CheckChangeStickerData() || CheckChangeSpeechData(); }

std::string CCosmeticManager::GetClothesStickerDataSendToServer() {
    std::vector<long> ids;
    for (const auto& sticker : change_sticker_Data.value_or(CurrentMember()->equip_cosmetic_sticker_Data)) ids.push_back(sticker.gdid);
    return JoinIds(ids);
}

CosmeticSpeechData CCosmeticManager::GetClothesSpeechDataSendToServer() { return change_speech_Data.value_or(EquippedSpeech()); }

void CCosmeticManager::SaveStickersData(MEMBER_TYPE member) {
    // Without a working copy the worn stickers stay. An empty one is saved too, and removes them.
    if (!change_sticker_Data) return;
    CurrentMember()->equip_cosmetic_sticker_Data = *change_sticker_Data;
    SaveStickersDataToClient(member);
}

} // namespace game
