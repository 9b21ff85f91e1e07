// The lobby's drawer: one button for each of its open contents, in rows that fly out of one point and back into it.
#pragma once
#include "engine/core/object.h"
#include "game/mainpage/main_page_records.h"
#include "game/ui/widgets/button_tables.h"

namespace engine {
class Button;
}

namespace game {

class AMenuButton;

class MainPageMenuHide : public Component {
    COMPONENT(MainPageMenuHide)
  public:
    static constexpr int NumPerRow = 5;
    static constexpr float BtnSpace = 30;

    void Init() { MakeButtonPosition(); }

    void ClearColumns();
    void Release();

    // Returns whether the layout has a picture for this content's button. If so, the drawer serves the content.
    bool HasPicture(CHECK_TYPES type) { return ButtonSpriteSerializableDictionary.GetTable().contains(type); }

    // Returns the content's new button. Returns null if it has one, or for friends on a child's account.
    Ref<Object> OpenContent(CHECK_TYPES type);
    Ref<Object> MakeButton(CHECK_TYPES type, Sprite sprite, std::string_view titleKey);
    void BtnClick(CHECK_TYPES type);
    void SetBadgeInfo(const OptionalBadges& info);
    // Returns whether any of the buttons has something new.
    bool HasNews() const;
    // Returns the centre of this slot, from the container's lower left corner.
    Vec2 GetButtonPosition(int index) const;

    void OpenEffect();
    // Hides the drawer when the animation is nearly over.
    void CloseEffect();

  private:
    struct Fade;

    void OnWake() override;
    void OnCloseTapped();
    void MakeButtonPosition();
    void StopAnimations();
    Async<> FadeButton(Ref<AMenuButton> button, Fade fade);
    Async<> FlyOut(Ref<AMenuButton> button, float seconds, float delay);
    Async<> FlyBack(Ref<AMenuButton> button, float seconds, float delay);

    Ref<Button> CloseBtn;
    ButtonSpriteTables ButtonSpriteSerializableDictionary;
    std::vector<Ref<Object>> ButtonColumns; // of older layouts
    Ref<Object> BtnPrefab, ButtonContainer;
    std::vector<Ref<AMenuButton>> BtnGoList;
    Vec2 buttonSize;
    float startXoffset = 0; // shifts the rows so that the closet's button stands over the bar's card button
    Vec2 effectOffset; // where the buttons fly from and back to
    int movesUntilHidden = 0;
};

} // namespace game
