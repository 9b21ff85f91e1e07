// The rows of the download centre: a group that can be expanded, and the items inside it.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/patch/lists/resource_update_data.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class DownloadCenterSubListItem : public Component {
    COMPONENT(DownloadCenterSubListItem)
  public:
    struct Data {
        bool operator==(const Data&) const = default;

        long Index = 0;
        std::string GroupId; // the download tag
        std::string GroupTitleString; // a title, or a title and a subtitle joined by "-"
        DownloadItemState State = DownloadItemState::NONE;
    };

    void SetData(int itemIndex, const Data& item);

    Event<int> onClick; // tells the item's index

  private:
    void OnWake() override;

    Ref<Text> title, subTitle;
    std::vector<Ref<Button>> buttons; // in the order of the states that show them
    Ref<Object> canNotDelete;
    int index = 0;
    Data data;
};

class DownloadCenterListItem : public Component {
    COMPONENT(DownloadCenterListItem)
  public:
    struct Data {
        std::string CategoryId; // the first two segments of its items' tags
        std::string CategoryName;
        std::vector<DownloadCenterSubListItem::Data> Items;
        bool IsExpanded = false;
        int Priority = 0;
    };

    struct Click {
        int Group, Item;
    };

    void SetData(int rowIndex, const Data& group);

    Event<int> OnExpanded; // tells the row's index
    Event<Click> onClickSubItem;

  private:
    void OnWake() override;
    void InitSubListItems(const std::vector<DownloadCenterSubListItem::Data>& items);
    void OnClickSubItem(int itemIndex);

    Ref<Button> btnTitle;
    Ref<Text> title;
    Ref<Object> triangle, line, subItemContainer, subItemPrefab;
    int index = 0;
};

} // namespace game
