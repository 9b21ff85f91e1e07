// The pictorial book, the first page of the collections screen. It switches between the main menu, the cards and the styling items.
#pragma once
#include "game/app/core/singleton_not_create.h"
#include "game/common/records/pictorial_book_records.h"

namespace game {

class PictorialBookCharacterCardUI;
class PictorialBookCosmeticUI;
class PictorialBookMainMenuUI;
class PictorialBookSelectMemberUI;

class PictorialBookUI : public SingletonNotCreate<PictorialBookUI> {
    COMPONENT(PictorialBookUI)
  public:
    // Brings the marks up to date with the inventory. The pages are set up by the first call.
    void Initialize();
    void OpenMenu_MainSelect();
    void OnClickMainMenu(PictorialBook::COLLECTION_CATEGORY category);
    void Release();
    // Leaves the collections screen.
    void ActionBackEvent();

  private:
    void OnStart() override;

    Ref<PictorialBookMainMenuUI> mainMenu;
    Ref<PictorialBookSelectMemberUI> memberSelection;
    Ref<PictorialBookCharacterCardUI> cardPage;
    Ref<PictorialBookCosmeticUI> stylingPage;
    bool bInitialize = false;
};

} // namespace game
