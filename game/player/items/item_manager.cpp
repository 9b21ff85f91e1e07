#include "game/player/items/item_manager.h"
#include "game/common/records/mail_db.h"
#include "game/player/items/inventory_manager.h"
#include <algorithm>

namespace game {

CItemManager::Attr CItemManager::GetItemInfo(ITEM_TYPE type, long id) {
    auto& kinds = Instance().ItemDataDic;
    auto kind = kinds.find(type);
    Attr* attr = kind == kinds.end() ? nullptr : kind->second.Find(id);
    return attr ? *attr : nullptr;
}

CItemManager::Attr CItemManager::GetItemInfo(REWARD_TYPE type, long id) {
    switch (type) {
        case REWARD_TYPE::MEMBER_CARD: return GetItemInfo(ITEM_TYPE::MEMBER_CARD, id);
        case REWARD_TYPE::ITEM: return GetItemInfo(ITEM_TYPE::NORMAL_ITEM, id);
        case REWARD_TYPE::COSTUME: return GetItemInfo(ITEM_TYPE::COSMETIC, id);
        default: return {};
    }
}

CItemManager::Attr CItemManager::GetItemInfoAll(long id) {
    for (ITEM_TYPE type : {ITEM_TYPE::NORMAL_ITEM, ITEM_TYPE::COSMETIC, ITEM_TYPE::MEMBER_CARD})
        if (Attr attr = GetItemInfo(type, id)) return attr;
    return {};
}

std::shared_ptr<CNormalItemAttr> CItemManager::GetNormalItemData(long id) {
    return std::static_pointer_cast<CNormalItemAttr>(GetItemInfo(ITEM_TYPE::NORMAL_ITEM, id));
}

std::shared_ptr<CCometicItemAttr> CItemManager::GetCosmeticData(long id) {
    return std::static_pointer_cast<CCometicItemAttr>(GetItemInfo(ITEM_TYPE::COSMETIC, id));
}

std::shared_ptr<CMemberCardItemAttr> CItemManager::GetMemberCardData(long id) {
    return std::static_pointer_cast<CMemberCardItemAttr>(GetItemInfo(ITEM_TYPE::MEMBER_CARD, id));
}

MEMBER_TYPE CItemManager::GetItemMemberType(ITEM_TYPE type, long id) {
    Attr attr = GetItemInfo(type, id);
    return attr ? attr->MemberType : MEMBER_TYPE::MEMBER_NONE;
}

const CItemSet* CItemManager::GetItemSetInfo(long id) { return Instance().ItemSetDataDic.Find(id); }

template <class A, class F> CItemManager::List<A> CItemManager::Select(ITEM_TYPE type, F belongs) {
    List<A> chosen;
    if (auto kind = Instance().ItemDataDic.find(type); kind != Instance().ItemDataDic.end())
        for (const auto& [id, attr] : kind->second)
            if (belongs(static_cast<const A&>(*attr))) chosen.push_back(std::static_pointer_cast<A>(attr));
    return chosen;
}

static bool IsAny(const CItemAttr&) { return true; }

CItemManager::List<CNormalItemAttr> CItemManager::GetNormalItemDataDic() { return Select<CNormalItemAttr>(ITEM_TYPE::NORMAL_ITEM, IsAny); }

CItemManager::List<CCometicItemAttr> CItemManager::GetCosmeticDataDic() { return Select<CCometicItemAttr>(ITEM_TYPE::COSMETIC, IsAny); }

CItemManager::List<CMemberCardItemAttr> CItemManager::GetMemberCardDataDic() {
    return Select<CMemberCardItemAttr>(ITEM_TYPE::MEMBER_CARD, IsAny);
}

CItemManager::List<CNormalItemAttr> CItemManager::GetEventItemDataList() {
    return Select<CNormalItemAttr>(ITEM_TYPE::NORMAL_ITEM,
                                   [](const CItemAttr& item) { return item.Type == int(NORMAL_ITEM_TYPE::EVENT_ITEM); });
}

CItemManager::List<CCometicItemAttr> CItemManager::GetCosmeticItemDataList(MEMBER_TYPE member) {
    return Select<CCometicItemAttr>(ITEM_TYPE::COSMETIC, [=](const CItemAttr& item) { return item.MemberType == member; });
}

static bool IsOfGroup(const CItemAttr& item, COSMETIC_ITEM_TYPE type) {
    return item.MemberType == MEMBER_TYPE::MEMBER_QUELT && item.Type == int(type);
}

CItemManager::List<CCometicItemAttr> CItemManager::GetAllStickerItems() {
    return Select<CCometicItemAttr>(ITEM_TYPE::COSMETIC,
                                    [](const CItemAttr& item) { return IsOfGroup(item, COSMETIC_ITEM_TYPE::COSMETIC_STICKER); });
}

CItemManager::List<CCometicItemAttr> CItemManager::GetSpeechAllItems() {
    return Select<CCometicItemAttr>(ITEM_TYPE::COSMETIC,
                                    [](const CItemAttr& item) { return IsOfGroup(item, COSMETIC_ITEM_TYPE::COSMETIC_SPEECH); });
}

CItemManager::List<CMemberCardItemAttr> CItemManager::GetMCardDataDic(MEMBER_TYPE member) {
    return Select<CMemberCardItemAttr>(
        ITEM_TYPE::MEMBER_CARD, [=](const CItemAttr& card) { return member == MEMBER_TYPE::MEMBER_QUELT || card.MemberType == member; });
}

CItemManager::List<CMemberCardItemAttr> CItemManager::GetMCardDataDic(int grade) {
    return Select<CMemberCardItemAttr>(ITEM_TYPE::MEMBER_CARD, [=](const CMemberCardItemAttr& card) { return card.Grade == grade; });
}

// These subtypes of a draw in a mail have no names among NORMAL_ITEM_SUBTYPE, whose numbers mean other things.
static constexpr int DrawsAtOnce = 2, LetsPlayerPick = 3;

// Returns null if the mail's attachment opens no draw.
static std::shared_ptr<CNormalItemAttr> DrawIn(const MailDB& mail) {
    if (mail.att_type != int(REWARD_TYPE::ITEM)) return {};
    std::shared_ptr<CNormalItemAttr> item = CItemManager::GetNormalItemData(mail.att_id);
    return item && item->Type == int(NORMAL_ITEM_TYPE::CONSUME) && item->Item_Value > 0 ? item : nullptr;
}

bool CItemManager::IsCardGachaItem(const MailDB& mail) { return bool(DrawIn(mail)); }

bool CItemManager::IsNormalGachaItem(const MailDB& mail) {
    std::shared_ptr<CNormalItemAttr> item = DrawIn(mail);
    return item && item->SubType == DrawsAtOnce;
}

std::optional<long> CItemManager::IsSelectCardGachaItem(const MailDB& mail) {
    std::shared_ptr<CNormalItemAttr> item = DrawIn(mail);
    return item && item->SubType == LetsPlayerPick ? std::optional<long>(item->Item_Value) : std::nullopt;
}

// Returns the owned cosmetics of this type, by set and then by id.
static CItemManager::List<CCometicItemAttr> Owned(COSMETIC_ITEM_TYPE type) {
    CItemManager::List<CCometicItemAttr> owned;
    for (Ref<CItem> item : CInventoryManager::GetInventoryItems(ITEM_TYPE::COSMETIC))
        if (item->ItemAttr->Type == int(type)) owned.push_back(std::static_pointer_cast<CCometicItemAttr>(item->ItemAttr));
    std::ranges::sort(owned, {}, [](const auto& item) { return std::pair(item->SetId, item->Index); });
    return owned;
}

CItemManager::List<CCometicItemAttr> CItemManager::GetInvenAllStickerItems() { return Owned(COSMETIC_ITEM_TYPE::COSMETIC_STICKER); }

CItemManager::List<CCometicItemAttr> CItemManager::GetInvenAllSpeechItems() { return Owned(COSMETIC_ITEM_TYPE::COSMETIC_SPEECH); }

CItemManager::Sets CItemManager::GroupBySet(const List<CCometicItemAttr>& owned) {
    Sets sets;
    for (const auto& item : owned) sets[item->SetId].push_back(item);
    return sets;
}

void CItemManager::SetInvenAllStickerItems() { Instance().StickerSetInvenDataDic = GroupBySet(GetInvenAllStickerItems()); }

void CItemManager::SetInvenAllSpeechItems() { Instance().SpeechBubbleSetInvenDataDic = GroupBySet(GetInvenAllSpeechItems()); }

void CItemManager::SetStickerSpeechInvenData() {
    SetInvenAllStickerItems();
    SetInvenAllSpeechItems();
}

CItemManager::List<CCometicItemAttr> CItemManager::FromSets(const Sets& sets, long setId, const std::vector<long>& tabs) {
    List<CCometicItemAttr> items;
    for (const auto& [id, owned] : sets)
        if (setId ? id == setId : bool(std::ranges::count(tabs, id))) items.insert(items.end(), owned.begin(), owned.end());
    return items;
}

int CItemManager::GetCardStackCount(MEMBER_TYPE member) {
    const std::vector<long>& hidden = CInventoryManager::Instance().HideCardList;
    return int(std::ranges::count_if(GetMCardDataDic(member),
                                     [&](const auto& card) { return !card->IsEvoCard() && !std::ranges::count(hidden, card->Index); }));
}

CItemManager::List<CCometicItemAttr> CItemManager::GetStickerSetList(long setId) {
    return FromSets(Instance().StickerSetInvenDataDic, setId, Instance().HaveStickerTabSetList);
}

CItemManager::List<CCometicItemAttr> CItemManager::GetSpeechBubbleSetList(long setId) {
    return FromSets(Instance().SpeechBubbleSetInvenDataDic, setId, Instance().HaveSpeechTabSetList);
}

} // namespace game
