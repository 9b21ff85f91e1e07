// The tables of all things that can be owned: normal items, cosmetics and member cards.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/singleton.h"
#include "game/common/types/reward_type.h"
#include "game/player/items/item_set.h"
#include "game/player/items/member_card_attr.h"
#include <map>

namespace game {

struct MailDB;

class CItemManager : public Singleton<CItemManager, Forgets::Nothing> {
  public:
    // Lists keep the order of the table.
    template <class A> using List = std::vector<std::shared_ptr<A>>;
    using Attr = std::shared_ptr<CItemAttr>;

    // Forgets all attributes. The loaders run on a worker thread, and leave a kind alone that is still loaded.
    static void ItemDataDicClear();
    static void LoadNormalItemData();
    static void LoadItemSetData();
    static void LoadCosmeticItemData();
    static void LoadMemberCardItemData();

    // These return null for an unknown id, and for a reward that is no thing, such as gold.
    static Attr GetItemInfo(ITEM_TYPE type, long id);
    static Attr GetItemInfo(REWARD_TYPE type, long id);
    // Looks among normal items first, then among cosmetics and cards.
    static Attr GetItemInfoAll(long id);
    static std::shared_ptr<CNormalItemAttr> GetNormalItemData(long id);
    static std::shared_ptr<CCometicItemAttr> GetCosmeticData(long id);
    static std::shared_ptr<CMemberCardItemAttr> GetMemberCardData(long id);

    static bool IsExistItem(long id) { return bool(GetNormalItemData(id)); }

    // Returns MEMBER_NONE for an unknown id.
    static MEMBER_TYPE GetItemMemberType(ITEM_TYPE type, long id);

    static List<CNormalItemAttr> GetNormalItemDataDic();
    static List<CCometicItemAttr> GetCosmeticDataDic();
    static List<CMemberCardItemAttr> GetMemberCardDataDic();
    static List<CNormalItemAttr> GetEventItemDataList();
    static List<CCometicItemAttr> GetCosmeticItemDataList(MEMBER_TYPE member);
    // These return the stickers and speech bubbles that belong to the whole group.
    static List<CCometicItemAttr> GetAllStickerItems();
    static List<CCometicItemAttr> GetSpeechAllItems();
    // Returns a member's cards, or all cards for MEMBER_QUELT.
    static List<CMemberCardItemAttr> GetMCardDataDic(MEMBER_TYPE member);
    static List<CMemberCardItemAttr> GetMCardDataDic(int grade);
    // Counts the cards that the card lists show, which are neither evolved nor hidden.
    static int GetCardStackCount(MEMBER_TYPE member);

    // Returns null for an unknown id.
    static const CItemSet* GetItemSetInfo(long id);

    static const OrderedMap<long, CItemSet>& GetItemSetDataDic() { return Instance().ItemSetDataDic; }

    // Returns whether the mail's attachment opens a draw of either kind below.
    static bool IsCardGachaItem(const MailDB& mail);
    // Returns whether the attachment draws at once.
    static bool IsNormalGachaItem(const MailDB& mail);
    // Returns the draw from whose cards the player picks one, or no value if the attachment opens none.
    static std::optional<long> IsSelectCardGachaItem(const MailDB& mail);

    // These return the owned stickers and speech bubbles, by set and then by id.
    static List<CCometicItemAttr> GetInvenAllStickerItems();
    static List<CCometicItemAttr> GetInvenAllSpeechItems();
    // These group them by set, for the two lists below. The closet calls the first when it opens.
    static void SetStickerSpeechInvenData();
    static void SetInvenAllStickerItems();
    static void SetInvenAllSpeechItems();
    // These return the owned things of a set, or for 0 of every set that has a tab.
    static List<CCometicItemAttr> GetStickerSetList(long setId);
    static List<CCometicItemAttr> GetSpeechBubbleSetList(long setId);
    // These hold the ids of the owned sets that have a tab in the closet, in ascending order.
    std::vector<long> HaveStickerTabSetList, HaveSpeechTabSetList;

  private:
    static void Keep(ITEM_TYPE type, const OrderedMap<long, Attr>& attrs);
    template <class A, class F> static List<A> Select(ITEM_TYPE type, F belongs);
    using Sets = std::map<long, List<CCometicItemAttr>>;
    static Sets GroupBySet(const List<CCometicItemAttr>& owned);
    static List<CCometicItemAttr> FromSets(const Sets& sets, long setId, const std::vector<long>& tabs);
    std::map<ITEM_TYPE, OrderedMap<long, Attr>> ItemDataDic;
    OrderedMap<long, CItemSet> ItemSetDataDic;
    Sets StickerSetInvenDataDic, SpeechBubbleSetInvenDataDic;
};

} // namespace game
