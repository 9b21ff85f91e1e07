// Shows text in any of the game's languages.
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

    // Sets the text. Its markup counts if markup is on.
    void SetText(std::string_view text);
    // Sets a text that a player wrote, which never counts as markup.
    void SetPlayerText(std::string_view text);
    // Shows a number with the group separators of the player's language.
    void SetNumber(long number);
    void SetFont(std::string_view font);
    void SetFontSize(float size);
    void SetAlign(Anchor align);
    // Shows only the first so many characters, without moving them; -1 shows all.
    void SetShown(int characters);

    // Returns the number of lines. It is up to date immediately after the text has changed.
    int LineCount() const;
    int CharacterCount() const;
    // Returns the size that a text would have on one line.
    Vec2 SizeOf(std::string_view trial) const;
    // Returns the size that a text would have when wrapped to this width.
    Vec2 SizeOf(std::string_view trial, float width) const;
    // Returns how many UTF-16 units of a text would fit into the box.
    int CountThatFits(std::string_view trial, Vec2 box) const;

    // Draws a caret before this UTF-16 unit; -1 draws none.
    void SetCaret(int position);
    // Returns the caret position for a tap at this point.
    int CaretAt(Vec2 world) const;
    // Returns the name of the link at this point, or an empty text.
    std::string LinkAt(Vec2 world) const;

    // If a key is given, the text is looked up in the string tables when the component wakes and when the language changes.
    std::string text, key;
    std::string font = "regular";
    // With Overflow::Shrink, the text may shrink down to the second size.
    float fontSize = 32, leastFontSize = 12;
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
    class TextLines MakeLines(std::string_view text) const;
    // Returns the shaped text, whose line breaks may be those of another size.
    TextLines& ShapedLines() const;
    // Returns the lines, laid out for the current rectangle.
    const TextLines& Lines() const;
    void Replace(std::string_view text, bool isLiteral);
    void LookUpKey();
    // Makes the lines again on next use, and asks for layout and drawing.
    void InvalidateLines();
    class TextRows Rows() const;
    // The number of visible characters, or -1 for all.
    int shown = -1;
    // The caret position, or -1 for none.
    int caret = -1;
    // Markup in a literal text does not count.
    bool literal = false;
    // The shaped text, which is made on first use.
    mutable std::unique_ptr<TextLines> lines;
    // The size that the lines were laid out for.
    mutable Vec2 laidOutSize{-1, -1};
};

// A text with links. It has a class of its own, so that searches for components can tell it from plain texts.
class RichText : public Text {
    COMPONENT(RichText)
  public:
    // Raised with the name of a tapped link: <link=name>words</link>.
    Event<std::string> linkTapped;

  protected:
    void OnWake() override;
};

} // namespace engine
