// The book's seven member buttons. The member of whom the most is collected comes first.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/value_callback.h"
#include "game/collections/pictorial/pictorial_book_manager.h"

namespace engine {
class Image;
class ToggleGroup;
} // namespace engine

namespace game {

class PictorialBookSelectMemberUI : public Component {
    COMPONENT(PictorialBookSelectMemberUI)
  public:
    using MemberData = std::shared_ptr<MemberCollectData>;

    void Initialize();
    // Selects the first member. The callback receives that member's entries, and those of each one selected later.
    void Open(COLLECTION_CATEGORY category, ValueCallback<MemberData> callback);

    void Close() { SetActive(false); }

    void Release();

  private:
    struct stMemberButton {
        Ref<Image> image;
        Ref<Object> goNewMark;
    };

    void InitUI();
    void SetData();
    void SetDetailData();
    void SetUI();
    void OnClickSelectMember(int index, bool isOn);

    std::vector<MemberData> _memberCollectData; // in the order of the buttons
    std::vector<stMemberButton> _uiMemberList;
    Ref<ToggleGroup> _toggleGroup;
    ValueCallback<MemberData> _callback;
    COLLECTION_CATEGORY _curCategory = COLLECTION_CATEGORY::E_MAX;
};

} // namespace game
