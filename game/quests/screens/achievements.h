// The achievement view: the list of categories, and in its place the panel of one category. Its layout is "UI/Quest/Achievements".
#pragma once
#include "engine/core/component.h"
#include "engine/core/stage.h"
#include "game/quests/achievement_manager.h"

namespace engine {
class ListView;
}

namespace game {

class NewAchieveListUI;

class Achievements : public Component {
    COMPONENT(Achievements)
  public:
    // Returns the view that is shown, or null.
    static Ref<Achievements> Instance() { return Stage::Find<Achievements>(); }

    // Shows the list of categories, and requests it anew.
    void SetAchievement();
    // This is SetAchievement for callers that await the answer. It throws PacketException.
    Async<> LoadCategories();
    // Requests anew what is shown: the open category, or else the list of categories. It throws PacketException.
    Async<> Renew();
    // Requests the category's achievements and shows its panel. Returns whether they could be loaded.
    Async<bool> OpenCategory(int cate);

  private:
    void OnWake() override;
    void OpenAchievment();
    void AchievementActive();
    Component* RowAt(int index);

    Ref<ListView> _listView;
    Ref<NewAchieveListUI> m_Achievement;
};

} // namespace game
