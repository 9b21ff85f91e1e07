/*
 * Lets the user pick one of several texts from a list that is built on each opening. A tap leads
 * to Open, which creates a cover, a frame inside it and a list that gets its rows from RowAt. A
 * tap on a row leads to Select, which closes the list and sets the index, and the binding made in
 * OnWake then refreshes the label. Frame and ground are children of the cover, so Close destroys
 * them with it.
 */
#include "engine/ui/dropdown.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include <algorithm>

namespace engine {

DESCRIBE(Dropdown, Control, FIELD(options), FIELD(label), FIELD(row), FIELD(ground), FIELD(rowHeight), FIELD(rowsShown), FIELD(sound));

constexpr int TopmostOrder = 1000; // The canvas order of an open list, above everything else.

void Dropdown::OnWake() {
    if (row) row->SetActive(false);
    if (ground) ground->SetActive(false);
    selected.Bind(this, &Self::UpdateLabel);
}

void Dropdown::OnDisable() { Close(); }

void Dropdown::OnTap() {
    if (!sound.empty()) Input::Instance().tapSound(sound);
    Open();
}

void Dropdown::OnKey(Key key) {
    if (key != Key::Back || !IsOpen()) return Control::OnKey(key);
    Close();
    Input::Focus({}); // A key that ends the focus counts as used.
}

void Dropdown::SetOptions(std::vector<std::string> to) {
    std::string selectedOption = selected < int(options.size()) ? options[size_t(selected)] : "";
    // Open rows refer to options by index, so the list must be gone before the options change.
    Close();
    options = std::move(to);
    auto kept = std::find(options.begin(), options.end(), selectedOption);
    // The selection follows the text, not the index. If B is selected in A, B, C, the new options
    // B, C give index 0. An option that is gone also gives 0.
    selected = kept == options.end() ? 0 : int(kept - options.begin());
    // The index may stay the same while the text behind it changes, so the label is refreshed
    // explicitly.
    UpdateLabel();
}

void Dropdown::Select(int index) {
    Close();
    if (index >= 0 && index < int(options.size())) selected = index;
}

void Dropdown::UpdateLabel() {
    if (label) label->SetText(selected < int(options.size()) ? options[size_t(selected)] : "");
}

void Dropdown::Open() {
    // A second opening would overwrite the reference to the first cover, which Close could then no
    // longer destroy.
    if (list || !row || options.empty()) return;
    OpenCover();
    Ref<Object> frame = AddListFrame();
    if (ground) AddGround(*frame);
    list = frame->Add<ListView>([this](ListView& view) { view.templates = {row}; });
    list->Bind(this, &Self::RowAt);
    list->SetCount(int(options.size()));
    list->MoveTo(selected);
}

void Dropdown::OpenCover() {
    cover = Object::Create("Choices", &GetObject().Top());
    cover->FillParent();
    cover->Add<Canvas>([](Canvas& canvas) { canvas.order = TopmostOrder; });
    cover->Add<Button>()->Bind(this, &Self::Close);
}

Ref<Object> Dropdown::AddListFrame() {
    Rect button = GetObject().GetRect();
    // Maps the button's coordinates to those of the cover, in which the frame is placed.
    Affine toCover = cover->ToWorld().Inverse() * GetObject().ToWorld();
    Vec2 bottom = toCover * Vec2{button.Center().x, button.y};
    Vec2 top = toCover * Vec2{button.Center().x, button.Top()};
    float height = float(std::min(rowsShown, int(options.size()))) * rowHeight;
    // Three options of height 96 need 288. If the button reaches from 200 to 296 above the cover's
    // lower edge, 200 - 288 is negative, so the list goes above, with its center at 296 + 144 =
    // 440.
    bool hasRoomBelow = bottom.y - height >= cover->GetRect().y;
    Vec2 center{bottom.x, hasRoomBelow ? bottom.y - height / 2 : top.y + height / 2};
    Ref<Object> frame = Object::Create("List", cover);
    frame->SetSize({button.width, height});
    frame->SetPosition(center - cover->GetRect().Center());
    return frame;
}

void Dropdown::AddGround(const Object& frame) {
    constexpr float Margin = 14;
    Ref<Object> copy = ground->Copy(cover);
    // As the first child of the cover, the ground lies behind the frame.
    copy->SetSiblingIndex(0);
    Placement place = frame.GetPlacement();
    place.size = place.size + Vec2{Margin, Margin} * 2;
    copy->Place(place);
    copy->SetActive(true);
}

void Dropdown::Close() {
    if (cover) {
        cover->SetActive(false); // Until it is destroyed, another finger may drag the list, which would ask for rows.
        cover->Destroy();
    }
    // Clearing both references at once makes IsOpen false and lets Open build a new list.
    cover = {};
    list = {};
}

Component* Dropdown::RowAt(int index) {
    Button* choice = list->Take<Button>(row->GetName().c_str());
    // Size, text, state and handler are all set on each call, so that a row shows nothing of
    // another index.
    choice->GetObject().SetSize({choice->GetObject().GetPlacement().size.x, rowHeight});
    if (Ref<Text> text = choice->GetObject().InChildren<Text>(true)) text->SetText(options[size_t(index)]);
    choice->SetOn(index == selected);
    choice->Bind(this, [this, index] { Select(index); });
    return choice;
}

} // namespace engine
