// The rows of the closet's clothes list and their slots. A slot shows an owned item or a whole costume set and tries it on.
#pragma once
#include "engine/core/object.h"
#include "game/collections/closet/cosmetic_manager.h"

namespace engine {
class Image;
} // namespace engine

namespace game {

// What the two kinds of slots have in common.
class CosmeticSlot : public Component {
    COMPONENT(CosmeticSlot)
  public:
    void ActiveSelectIcon() { selectedMark->SetActive(true); }

    void DisableSelectIcon() { selectedMark->SetActive(false); }

    // Decides again whether the slot shows as worn.
    virtual void ReflashEquipIcon() = 0;

  protected:
    virtual void TryOn() = 0;
    void ClearMarks();

    Ref<Image> picture;
    Ref<Object> selectedMark, equippedMark, newMark;

  private:
    void OnWake() override;
    void OnTapped();
};

class CCosmeticSlotInfo : public CosmeticSlot {
    COMPONENT(CCosmeticSlotInfo)
  public:
    // A null item leaves the slot without marks.
    void SetSlotData(Ref<CItem> item);
    void ReflashEquipIcon() override;

    // Shows or hides the mark of a worn item.
    void EquipSelectOn(bool isOn) { equippedMark->SetActive(isOn); }

    COSMETIC_ITEM_TYPE GetSlotItemType() const;
    long GetSlotItemID() const;

  private:
    void TryOn() override;
    long WornInSlot() const;

    Ref<CItem> cItem;
};

class CCosmeticSetSlotInfo : public CosmeticSlot {
    COMPONENT(CCosmeticSetSlotInfo)
  public:
    // A null or empty set leaves the slot without marks.
    void SetData(std::shared_ptr<PictorialBook::MemberCollectData> set);
    void ReflashEquipIcon() override;
    // Marks the set as worn, or else as selected if all its pieces are previewed.
    void CheckItemSetEquip();

    // Shows or hides the mark of a worn set.
    void SetEquipIconLineStatus(bool isOn) { equippedMark->SetActive(isOn); }

    // Returns the share of the set's pieces that have been collected, from 0 to 1.
    float GetCollectRate() const;
    // Returns whether a piece of the set is new.
    bool IsNewIcon() const;

  private:
    void TryOn() override;

    std::shared_ptr<PictorialBook::MemberCollectData> _setData;
};

// A row of single items.
class CCosmeticItemList : public Component {
    COMPONENT(CCosmeticItemList)
  public:
    std::vector<Ref<CCosmeticSlotInfo>> mItemList;
};

// A row of sets.
class CCosmeticItemSetList : public Component {
    COMPONENT(CCosmeticItemSetList)
  public:
    std::vector<Ref<CCosmeticSetSlotInfo>> mItemList;
};

} // namespace game
