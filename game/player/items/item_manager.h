// Knows what everything is that can be owned: items, cosmetics and member cards.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "game/common/types/reward_type.h"
#include "game/player/items/item_set.h"
#include "game/player/items/member_card_attr.h"
#include <map>

namespace game {

struct MailDB;

class CItemManager : public Singleton<CItemManager> {
  public:
    template <class A> using List = std::vector<std::shared_ptr<A>>; // in the order of the table
    using Attr = std::shared_ptr<CItemAttr>;

    // On a worker. A kind that is there stays as it is until everything has been cleared.
    static void ItemDataDicClear();
    static void LoadNormalItemData();
    static void LoadItemSetData();
    static void LoadCosmeticItemData();
    static void LoadMemberCardItemData();

    // None: there is no such thing, or its table has not been loaded.
    static Attr GetItemInfo(ITEM_TYPE type, long id);
    static Attr GetItemInfo(REWARD_TYPE type, long id); // those that are things
    static Attr GetItemInfoAll(long id);
    static std::shared_ptr<CNormalItemAttr> GetNormalItemData(long id);
    static std::shared_ptr<CCometicItemAttr> GetCosmeticData(long id);
    static std::shared_ptr<CMemberCardItemAttr> GetMemberCardData(long id);

    static bool IsExistItem(long id) { return bool(GetNormalItemData(id)); }

    static MEMBER_TYPE GetItemMemberType(ITEM_TYPE type, long id);

    static List<CNormalItemAttr> GetNormalItemDataDic(); // all there are, here and below
    static List<CCometicItemAttr> GetCosmeticDataDic();
    static List<CMemberCardItemAttr> GetMemberCardDataDic();
    static List<CNormalItemAttr> GetEventItemDataList();
    static List<CCometicItemAttr> GetCosmeticItemDataList(MEMBER_TYPE member);
    static List<CCometicItemAttr> GetAllStickerItems(); // the group's
    static List<CCometicItemAttr> GetSpeechAllItems();
    static List<CMemberCardItemAttr> GetMCardDataDic(MEMBER_TYPE member); // of the group: all
    static List<CMemberCardItemAttr> GetMCardDataDic(int grade);
    // Defined in wiring/player.cpp.
    static int GetCardStackCount(MEMBER_TYPE member); // how many cards the lists show: without evolved stages

    static const CItemSet* GetItemSetInfo(long id); // none: nullptr

    static const OrderedMap<long, CItemSet>& GetItemSetDataDic() { return Instance().ItemSetDataDic; }

    // A mail's attachment that opens a draw.
    static bool IsCardGachaItem(const MailDB& mail);
    static bool IsNormalGachaItem(const MailDB& mail);
    static std::optional<long> IsSelectCardGachaItem(const MailDB& mail); // the draw among whose cards the player picks

    // The stickers and speech bubbles that the player owns. By their sets as they stood when the closet was opened.
    static List<CCometicItemAttr> GetInvenAllStickerItems();
    static List<CCometicItemAttr> GetInvenAllSpeechItems();
    static void SetStickerSpeechInvenData();
    static void SetInvenAllStickerItems();
    static void SetInvenAllSpeechItems();
    // Defined in wiring/player.cpp.
    static List<CCometicItemAttr> GetStickerSetList(long setId); // 0: of every set that has a tab
    // Defined in wiring/player.cpp.
    static List<CCometicItemAttr> GetSpeechBubbleSetList(long setId);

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
