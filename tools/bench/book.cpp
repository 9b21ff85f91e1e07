// The pictorial book with 2,000 cards of one member: the longest frame while its grid scrolls from end to end.
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "game/collections/pictorial/pictorial_book_ui.h"
#include "game/player/items/item_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tools/bench/bench.h"

using namespace game;

constexpr int CardCount = 2000;
constexpr float UnitsPerFrame = 400; // The speed of a hard flick.

// Fills two tables with matching ids from 1 to 2,000, so that each book entry points to the card
// of its own number. All cards have member 1, while the grade runs through 1 to 5: id 4 gets grade
// 5 and id 5 gets grade 1. Both tables are set before the loaders run.
static void LoadLargeBook() {
    std::vector<std::vector<std::string>> cards, entries;
    for (int id = 1; id <= CardCount; ++id) {
        cards.push_back({std::to_string(id), "1", std::to_string(id % 5 + 1)});
        entries.push_back({std::to_string(id), "1", std::to_string(id)});
    }
    SetTable("MemberCard", {"index", "MemberCard_Member", "MemberCard_Grade"}, cards);
    SetTable("CollectionBook", {"Index", "CollectionCategory", "CollectionItemIndex"}, entries);
    CItemManager::LoadMemberCardItemData();
    PictorialBookManager::LoadTable();
}

static const Bench book("book", [] {
    Stage stage({.content = BUILT_CONTENT "/builtin"});
    LoadLargeBook();
    Ref<Object> screen = Template::Load("UI/scenes/CollectionsUI")->Copy();
    PictorialBookUI::Instance()->Initialize();
    screen->FindDeep("btn_CharCard")->Get<Button>()->Click();
    // This frame follows the click and lies outside the timer, so its cost is not part of the
    // scroll figure.
    stage.Step();
    Ref<ListView> grid = screen->FindDeep("01_CardList")->InChildren<ListView>();
    // One pass puts the grid at 0, 400, 800 and so on while the offset is below its height, and
    // keeps the slowest step. The median of five such passes is reported, so one disturbed pass
    // cannot set the figure.
    auto longestFrame = [&] {
        double longest = 0;
        for (float offset = 0; offset < grid->GetHeight(); offset += UnitsPerFrame) {
            longest = std::max(longest, Milliseconds([&] {
                                   grid->SetOffset({0, offset});
                                   stage.Step();
                               }));
        }
        return longest;
    };
    ReportFigure("book.scroll.ms", Median(5, longestFrame), "ms");
});
