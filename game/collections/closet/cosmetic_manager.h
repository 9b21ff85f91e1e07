// The styling closet's model: the member on show, the previewed parts, the working copies of stickers and speech bubble,
// the marks of unseen items and the styling collections. It also keeps the sticker layouts on the device.
#pragma once
#include "engine/core/value.h"
#include "game/common/records/cosmetic_records.h"
#include "game/common/singleton.h"
#include "game/common/types/cosmetic_item_type.h"
#include "game/common/types/member_type.h"
#include <map>
#include <optional>

namespace game {

class CCometicItemAttr;
class CItem;
class CMember;
struct CostumeDB;
struct RewardDB;

namespace PictorialBook {
struct MemberCollectData;
} // namespace PictorialBook

// The tabs of the closet's bottom menu.
enum class COSMETIC_TAB_TYPE { NONE = -1, SET, HEAD, CLOTH, BG, STICKER, MAX };
const EnumName* NamesOf(COSMETIC_TAB_TYPE);

// The slots in which a member wears something.
inline constexpr COSMETIC_ITEM_TYPE ClothesSlots[] = {COSMETIC_ITEM_TYPE::COSMETIC_ONEPIECE, COSMETIC_ITEM_TYPE::COSMETIC_HEAD,
                                                      COSMETIC_ITEM_TYPE::COSMETIC_TOP, COSMETIC_ITEM_TYPE::COSMETIC_BOTTOM,
                                                      COSMETIC_ITEM_TYPE::COSMETIC_BG};

// The slots of the category list's entries, from the first. That one stands for whole sets.
inline constexpr COSMETIC_ITEM_TYPE CategorySlots[] = {COSMETIC_ITEM_TYPE::COSMETIC_NULL,     COSMETIC_ITEM_TYPE::COSMETIC_HEAD,
                                                       COSMETIC_ITEM_TYPE::COSMETIC_TOP,      COSMETIC_ITEM_TYPE::COSMETIC_BOTTOM,
                                                       COSMETIC_ITEM_TYPE::COSMETIC_ONEPIECE, COSMETIC_ITEM_TYPE::COSMETIC_BG};

// An item id counts as present only when it is above 0. Operations without a member act on the member of the current page.
class CCosmeticManager : public Singleton<CCosmeticManager, Forgets::Nothing> {
  public:
    enum class COSMETIC_STATE { NONE = -1, CLOSET_MEMBER_PAGE, CLOSET_EQUIP_PAGE, CLOSET_STICKER_PAGE, CLOSET_STICKER_EDIT_PAGE };
    using StickerLayout = std::vector<CosmeticStickerData>;

    // These two run each time the closet opens and closes.
    void InitCosmeticManager();
    void CosmeticProcessTermination();

    // Requests what all members wear, and dresses them in it. Throws PacketException.
    static Async<> ReqCosmeticMemberEquipItemID();
    // Gives a member the record's parts and speech bubble as they stand. The stickers are left alone.
    static void ApplyPartsAndSpeech(const CostumeDB& worn);

    // The member on show.

    static MEMBER_TYPE GetCurrentMemberType();
    static Ref<CMember> CurrentMember();
    // Returns whether the sticker page or its edit mode is open.
    bool IsDecorating() const;
    Value<COSMETIC_STATE> CosmeticState{COSMETIC_STATE::CLOSET_MEMBER_PAGE};
    int CurrentPageIndex = 0;

    // Parts and previews.

    static long GetEquipClothesPartsItemID(MEMBER_TYPE member, COSMETIC_ITEM_TYPE slot);
    // Returns the equipped part, or else the member's default one.
    static long GetCurrentClothesPartsItemID(MEMBER_TYPE member, COSMETIC_ITEM_TYPE slot);
    // Returns 0 if nothing is previewed in the slot.
    long GetPreviewClothesPartsItemID(COSMETIC_ITEM_TYPE slot) const;
    void SetPreviewClothesPartsItemID(COSMETIC_ITEM_TYPE slot, long itemId);

    long GetClothesItemIDSendToServer(COSMETIC_ITEM_TYPE slot) const { return GetPreviewClothesPartsItemID(slot); }

    void ResetPreviewClothesPartsDictionary();
    // Previews a picked part. A one-piece displaces top and bottom, and either of those displaces the one-piece.
    void UpdastePreViewClothesParts(COSMETIC_ITEM_TYPE slot, long itemId);
    // Turns the previews into the whole outfit that a save sends: empty slots keep the worn part, under the one-piece rule.
    void CompletePreviewsForSave();
    // Returns whether a previewed part differs from the equipped one.
    bool HasChangedPreview() const;

    // What the player owns. Stickers and speech bubbles belong to the whole group.
    static std::vector<Ref<CItem>> GetClothesPartsItems(COSMETIC_ITEM_TYPE slot);
    static int GetCosmeticPartsCurrentCount();
    static int GetCosmeticPartsMaxCount();
    // These two return all such items of the tables, owned or not.
    static std::vector<std::shared_ptr<CCometicItemAttr>> GetStickerItems();
    static std::vector<std::shared_ptr<CCometicItemAttr>> GetSpeechItems();

    // The clothes list.

    // Raised with the number of rows when other clothes are offered.
    Event<int> ClothesOffered;

    // Returns whether whole sets are offered, rather than single items.
    bool OffersSets() const { return offersSets; }

    // Fills the list with what the player owns for this tab and the current member.
    void OfferClothes(COSMETIC_TAB_TYPE tab);
    // Collects the member's costume sets of which the player owns every piece, and marks them read in the collection book.
    void InitialSortingSetItems();
    void SetCosmeticItemData(const PictorialBook::MemberCollectData& entries);

    const std::vector<std::shared_ptr<PictorialBook::MemberCollectData>>& GetMemberCollectData() const { return _setList; }

    // Fills the list for a tab. For the tab CLOTH, COSMETIC_NULL stands for all clothes.
    void ChangeClothesPartsSlot(COSMETIC_TAB_TYPE tab, COSMETIC_ITEM_TYPE slot);
    // Fills the list for an entry of the category list.
    void ChangeClothesPartsSlot(int category);
    // Returns the offered item at this index, or null.
    Ref<CItem> GetClosetItem(int index) const;

    COSMETIC_ITEM_TYPE CurrentSlotListViewClothesItemType() const { return clothes_tab_item_type; }

    // The working copies of stickers and speech bubble.

    void InitStickerSpeechData();
    void ResetStickerSpeechData();
    // These two return whether there is something to save, and update the edit flags.
    bool CheckChangeStickerData();
    bool CheckChangeSpeechData();
    // Returns whether clothes, or the working copies, wait to be saved or restored.
    bool HasPendingChanges();
    std::string GetClothesStickerDataSendToServer();
    CosmeticSpeechData GetClothesSpeechDataSendToServer();
    // Makes the working stickers the current member's equipped ones, and writes them to the device.
    void SaveStickersData(MEMBER_TYPE member);
    // The screen reads both from the page. Without a working copy, the member's equipped one counts.
    std::optional<StickerLayout> change_sticker_Data;
    std::optional<CosmeticSpeechData> change_speech_Data;
    bool isChangeStickersInfo = false, isChangeSpeechsInfo = false;
    // The player went to the sticker page with unsaved clothes.
    bool isChangeClothes = false;
    // The player left the sticker page with changes, and has yet to save or restore them.
    bool _isRevertSaveMode = false;

    // The marks of unseen items.
    Event<int> MarksChanged;
    void CheckClothPartsReddot();
    bool CheckClosetNewParts(COSMETIC_ITEM_TYPE slot) const;
    // Lists the sticker and speech-bubble sets of which the player owns something, with their marks.
    void CollectOwnedSets();
    // These two mark items as seen on the device: one item, or a set of stickers or speech bubbles.
    void UpdateRedDotSlotStatus(long itemId);
    void UpdateRedDotStickerSpeech(COSMETIC_ITEM_TYPE kind, long setId);
    std::string GetReddotClearList() const;

    int GetReddotClearListCount() const { return int(reddot_clear_item_id_list.size()); }

    // Reports the seen items. After a refusal they are new again after the next login.
    Async<> SendPacketClearReddotList();
    // These say for each owned set whether it has unseen items.
    std::map<long, bool> HaveStickerTabInfo, HaveSpeechTabInfo;

    // Fills `collection_list`. Throws PacketException.
    static Async<> ReqCosmeticCollectionList();
    // Claims a collection's reward and returns it. Throws PacketException.
    static Async<RewardDB> ReqCosmeticCollectionReward(long gdid);
    // Tells the screens whether a collection's reward waits.
    void SetCollectionReddot();
    Event<bool> CollectionRewardWaits;
    std::vector<CosmeticCollectionData> collection_list;

    // The sticker layouts on the device, one file a member. A missing or damaged file reads as an empty layout.
    static constexpr const char* COSMETIC_FOLDER_NAME = "cosmetic";
    static constexpr const char* COSMETIC_STICKER_FILE_NAME = "Cosmetic_StickersInfo";
    static std::string GetStickerPath();
    static StickerLayout LoadStickersData(MEMBER_TYPE member);
    // Without a layout, this writes the working one.
    static void SaveStickersDataToClient(MEMBER_TYPE member, std::optional<StickerLayout> stickers = {});
    static void RemoveStickerData(MEMBER_TYPE member);
    static void RemoveStickersData();
    // Keeps the working layout in a file of its own while a save waits for its answer, in case the game ends before it comes.
    static void KeepUnconfirmedStickers(MEMBER_TYPE member);
    // Makes such a layout the member's if the server lists its stickers, and forgets it either way.
    static void SettleUnconfirmedStickers(MEMBER_TYPE member, const std::vector<long>& savedIds);

  private:
    void OfferItems(std::vector<Ref<CItem>> items);
    void OfferSets();

    std::vector<Ref<CItem>> cosmetic_item_parts_list;
    std::vector<long> reddot_clear_item_id_list;
    std::map<COSMETIC_ITEM_TYPE, long> dic_preview_clothes_parts_id;
    std::map<COSMETIC_ITEM_TYPE, bool> dic_clothes_parts_reddot;
    COSMETIC_ITEM_TYPE clothes_tab_item_type = COSMETIC_ITEM_TYPE::COSMETIC_NULL;
    std::vector<std::shared_ptr<PictorialBook::MemberCollectData>> _setList;
    bool offersSets = false;
};

} // namespace game
