// Compares a long list with a short one. Both have objects only for the rows on the screen, so they should cost the same.
#include "engine/scene/template.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "tools/bench/bench.h"

using namespace engine;

namespace {

// Supplies the rows of the list on whose object it sits. The layout below puts it inside the
// ListView, so OnWake can get the list from its own object and bind RowAt as the source of rows.
struct Reader : Component {
    COMPONENT(Reader)
  public:
    Ref<ListView> list;

    void OnWake() override {
        list = GetObject().Get<ListView>();
        list->Bind(this, &Self::RowAt);
    }

    // The names Row and Name have to match the layout below. The number is written on every call,
    // so the text fits the index asked for.
    Component* RowAt(int index) {
        Component* row = list->Take("Row");
        row->Find<Text>("Name")->SetNumber(index);
        return row;
    }
};

DESCRIBE(Reader, Component);

} // namespace

constexpr int Few = 100, Many = 10'000;

static const Bench lists("list", [] {
    Stage stage({.content = BUILT_CONTENT "/builtin"});
    Ref<Template> layout = Template::Read(R"(<ListView size="900 1600" gap="8"><Reader/>
      <Template name="Row" height="120"><Text name="Name" fontSize="40"/></Template></ListView>)",
                                          "list.xml");
    Ref<Object> root = Object::Create("root");
    auto open = [&](int rows) {
        return Milliseconds([&] {
            Ref<ListView> list = layout->Copy(root)->Get<ListView>();
            list->SetCount(rows);
            stage.Step();
            list->GetObject().Destroy();
            stage.Step();
        });
    };
    // If only visible rows cost time, the ratio stays near 1. If each row did, it would move
    // towards 100, as 10,000 rows stand against 100.
    ReportFigure("list.open.ratio", Median(101, [&] { return open(Many) / open(Few); }), "times");

    Ref<ListView> few = layout->Copy(root)->Get<ListView>(), many = layout->Copy(root)->Get<ListView>();
    few->SetCount(Few);
    many->SetCount(Many);
    // Takes 40 steps of 200 units, from 4,000 before the middle to 3,800 after it. The 100 rows of
    // the short list take 100 * 120 + 99 * 8 = 12,792 units, so its offsets, from about 2,396 to
    // 10,196, stay clear of both ends.
    auto scrollAroundMiddle = [&](Ref<ListView> list) {
        return Milliseconds([&] {
            for (int step = -20; step < 20; ++step) {
                list->SetOffset({0, list->GetHeight() / 2 + 200 * step});
                stage.Step();
            }
        });
    };
    ReportFigure("list.scroll.ratio", Median(51, [&] { return scrollAroundMiddle(many) / scrollAroundMiddle(few); }), "times");
});
