// One styling collection in the book's list. Expanded, it also shows its description and the members who take part.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/cosmetic_records.h"
#include "game/common/types/member_type.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {

class PictorialBookCosmeticCollectionListUI;

inline bool IsComplete(const CosmeticCollectionData& collection) { return collection.value == collection.target; }

bool TakesPart(const CollectionDetailData& collection, MEMBER_TYPE member);
bool HasMovieReward(const CollectionDetailData& collection);

class PictorialBookCosmeticCollectionListItem : public Component {
    COMPONENT(PictorialBookCosmeticCollectionListItem)
  public:
    void Init(Ref<PictorialBookCosmeticCollectionListUI> list);
    // The entry collapses, unless it showed this index in this filling of the list already.
    void SetData(const CosmeticCollectionData& collection, int index, int filling);
    // Shows the buttons that fit the collection's state, and hides the description. The height stays.
    void RefreshUI(const CosmeticCollectionData& collection);
    // Collapses the entry.
    void ResetUI();

  private:
    void ShowMembers(const CosmeticCollectionData& collection);
    void SetHeight(float height);
    void OnExpandChanged(bool isExpanded);
    Async<> OnClaimTapped();
    Async<> OnPlayTapped();

    Ref<Text> Tag, Title, progressText, description;
    Ref<Slider> Guage;
    Ref<Button> DetailViewButton, HideViewButton, PlayButton, CompleteObject;
    Ref<Object> CheckButton, InfoObject, MemberListObject, DeactiveButton;
    Ref<PictorialBookCosmeticCollectionListUI> collection_list_ui_instance;
    long movieId = 0;
    int current_idx = -1, shownFilling = -1;
};

} // namespace game
