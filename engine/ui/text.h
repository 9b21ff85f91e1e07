// Text in any of the game's languages.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout_group.h"
#include <memory>
#include <string_view>

namespace engine {

enum class Overflow { Show, Cut, Ellipsis, Shrink };

class Text : public Graphic {
    COMPONENT(Text)
  public:
    ~Text() override;

    const std::string& GetText() const { return text; }

    void SetText(std::string_view text); // markup counts, where it is on
    void SetPlayerText(std::string_view text); // written by players: never markup
    void SetNumber(long number); // with the separators of the player's language
    void SetFont(std::string_view font);
    void SetFontSize(float size);
    void SetAlign(Anchor align);
    void SetShown(int characters); // the first of them; -1: all. The place of the others is kept

    int LineCount() const; // right in the call after the text changed
    int CharacterCount() const;
    Vec2 SizeOf(std::string_view trial) const; // on one line
    Vec2 SizeOf(std::string_view trial, float width) const; // broken into lines of this width
    int CountThatFits(std::string_view trial, Vec2 box) const; // in UTF-16 units, as all characters here are counted

    void SetCaret(int place); // a line before this character; -1: none
    int PlaceAt(Vec2 world) const; // of a caret there
    std::string LinkAt(Vec2 world) const; // none: ""

    std::string text, key; // a key is a text of the string tables, set when this wakes
    std::string font = "regular";
    float fontSize = 32, leastFontSize = 12; // to which it may shrink
    float lineSpacing = 1, letterSpacing = 0;
    Anchor align = Anchor::Center;
    bool wrap = false, markup = true;
    Overflow overflow = Overflow::Show;
    Color outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};
    float outlineWidth = 0;

  protected:
    void OnWake() override;
    void Draw(Painter& painter) const override;
    bool Measure(Axis axis, SizeHint& hint) override;

  private:
    class TextLines Make(std::string_view text) const;
    TextLines& Shaped() const;
    const TextLines& Lines() const; // as they stand in the present rectangle
    void Show(std::string_view text, bool isLiteral);
    void FindKey();
    void Renew();
    class TextRows Rows() const;
    int shown = -1, caret = -1;
    bool literal = false;
    mutable std::unique_ptr<TextLines> lines; // none until asked for
    mutable Vec2 fitted{-1, -1}; // the size that the lines were made for
};

class RichText : public Text { // with links; some look-ups take only plain texts, or only these
    COMPONENT(RichText)
  public:
    Event<std::string> LinkTapped; // by its name: <link=name>words</link>

  protected:
    void OnWake() override;
};

} // namespace engine
