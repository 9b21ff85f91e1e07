/*
 * Joins a typewriter to a scroll view. Both ways of setting text go through the writer, whose
 * typing event moves the view along and whose end event moves it to the far end. The color is set
 * before the text starts.
 */
#include "game/phone/items/mobile_typing_field.h"
#include "engine/core/describe.h"
#include "engine/text/utf.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/phone/type_writer_effect.h"
#include <algorithm>

namespace game {

DESCRIBE(MobileTypingField, Component, FIELD(writer, "Content/Text"), FIELD(scroll, "."));

void MobileTypingField::OnWake() {
    writer->actTyping.Bind(this, &Self::FollowTyping);
    writer->CallTypeEnd.Bind(this, [this] { scroll->SetNormalizedOffset({0, 1}); });
}

void MobileTypingField::ShowPrompt(const std::string& prompt, Color color) {
    writer->GetText()->SetColor(color);
    writer->SetType(prompt, false);
    ScrollToTop();
}

void MobileTypingField::TypeOut(const std::string& words, Color color) {
    writer->GetText()->SetColor(color);
    writer->SetType(words, true);
    ScrollToTop();
}

void MobileTypingField::StopTyping() { writer->StopPlay(); }

const Event<int>& MobileTypingField::Typed() const { return writer->CallTypeEnd; }

void MobileTypingField::ScrollToTop() { scroll->SetOffset({}); }

// The whole text is laid out from the start, so the view follows the height of the part that shows.
void MobileTypingField::FollowTyping(int typedCount) {
    Ref<Text> text = writer->GetText();
    // The part typed so far is measured at the full text's width, so that its lines wrap alike.
    // With 300 typed in a field 200 high the offset is 100; with 150 typed, max holds it at 0.
    float typedHeight = text->SizeOf(Cut(text->GetText(), typedCount), text->GetObject().GetSize().x).y;
    scroll->SetOffset({0, std::max(0.f, typedHeight - GetObject().GetSize().y)});
}

} // namespace game
