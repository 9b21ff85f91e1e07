#include "engine/ui/dropdown.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include <algorithm>

namespace engine {

DESCRIBE(Dropdown, Control, FIELD(options), FIELD(label), FIELD(row), FIELD(rowHeight), FIELD(rowsShown));

constexpr int AboveAll = 1000;

void Dropdown::OnWake() {
    if (row) row->SetActive(false);
    Selected.Bind(this, &Dropdown::Show);
}

void Dropdown::OnDisable() { Close(); }

void Dropdown::OnTap() { Open(); }

void Dropdown::SetOptions(std::vector<std::string> to) {
    std::string chosen = Selected < int(options.size()) ? options[size_t(Selected)] : "";
    Close();
    options = std::move(to);
    auto still = std::find(options.begin(), options.end(), chosen);
    Selected = still == options.end() ? 0 : int(still - options.begin());
    Show();
}

void Dropdown::Select(int index) {
    Close();
    if (index >= 0 && index < int(options.size())) Selected = index;
}

void Dropdown::Show() {
    if (label) label->SetText(Selected < int(options.size()) ? options[size_t(Selected)] : "");
}

// Below the button, or above it where there is no room.
void Dropdown::Open() {
    if (list || !row || options.empty()) return;
    cover = Object::Create("Choices", &GetObject().Top());
    cover->FillParent();
    cover->Add<Canvas>([](Canvas& canvas) { canvas.order = AboveAll; });
    cover->Add<Button>()->Bind(this, &Dropdown::Close);

    Rect own = GetObject().GetRect();
    Affine there = cover->ToWorld().Inverse() * GetObject().ToWorld();
    Vec2 below = there * Vec2{own.Center().x, own.y}, above = there * Vec2{own.Center().x, own.Top()};
    float height = float(std::min(rowsShown, int(options.size()))) * rowHeight;
    bool hasRoom = below.y - height >= cover->GetRect().y;
    Ref<Object> frame = Object::Create("List", cover);
    frame->SetSize({own.width, height});
    frame->SetPosition(Vec2{below.x, hasRoom ? below.y - height / 2 : above.y + height / 2} - cover->GetRect().Center());
    list = frame->Add<ListView>([this](ListView& view) { view.templates = {row}; });
    list->Bind(this, &Dropdown::RowAt);
    list->SetCount(int(options.size()));
    list->MoveTo(Selected);
}

void Dropdown::Close() {
    if (cover) cover->Destroy();
    cover = {};
    list = {};
}

Component* Dropdown::RowAt(int index) {
    Button* choice = list->Take<Button>(row->GetName().c_str());
    choice->GetObject().SetSize({choice->GetObject().GetPlacement().size.x, rowHeight});
    if (Ref<Text> text = choice->GetObject().InChildren<Text>(true)) text->SetText(options[size_t(index)]);
    choice->SetOn(index == Selected);
    choice->Bind(this, [this, index] { Select(index); });
    return choice;
}

} // namespace engine
