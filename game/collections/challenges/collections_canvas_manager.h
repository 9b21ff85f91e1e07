// The collections screen: the pictorial book, the achievements and the hidden challenges under one tab bar.
#pragma once
#include "engine/core/object.h"
#include "game/app/navigation/canvas_manager.h"

namespace game {

class PictorialBookUI;

class CCollectionsCanvasManager : public ICanvasManager {
    COMPONENT(CCollectionsCanvasManager)
  public:
    enum BOOK_PAGE_CATEGORY_TAB { None = -1, Collections, Achievements, Approach, E_MAX };

    // Returns null while the screen is not loaded.
    static Ref<CCollectionsCanvasManager> Instance();

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::COLLECTIONS; }

    void Initialize() override;

    Ref<Object> CategoryTab() const { return _goCategoryTab; }

    void ShowCategoryTab(bool isShown);
    // The tab of the hidden challenges ignores taps.
    void OnClickCategoryTab(int category);
    // Shows and opens a category's page.
    void ChangeCategory(int category);
    void CheckAchieveNewIcon();
    void OnCompleteCollectionBook();
    void Release();
    void Remove() override;

  private:
    struct uiCategoryTab {
        Ref<Object> goTabBG, goNewIcon;
    };

    void OnWake() override;
    Ref<PictorialBookUI> Book() const;
    Async<> RequestAchievementMarks();
    void DisabledCategoryObject();
    void SetTabUI();

    Ref<Object> _goCategoryTab, _goBackGroundDeco;
    std::vector<uiCategoryTab> _uiCategoryTab;
    BOOK_PAGE_CATEGORY_TAB book_page_category_tab = None;
    std::vector<Ref<Object>> pageObjects; // in the order of the categories
};

} // namespace game
