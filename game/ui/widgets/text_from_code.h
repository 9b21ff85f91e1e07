// Fills a label from a string key. The static helpers do the same for any label.
#pragma once
#include "engine/core/component.h"
#include <string>
#include <string_view>

namespace engine {
class Text;
}

namespace game {
using namespace engine;

enum class STRING_LANG;

class TextFromCode : public Component {
    COMPONENT(TextFromCode)
  public:
    void SetCode(std::string key);
    void UpdateText();
    // Shows the text in this language instead of the player's.
    void UpdateTextLang(STRING_LANG language);

    static std::string GetTextFromCode(std::string_view key);
    // The label may be null.
    static void SetText(Ref<Text> text, std::string_view key);

    static void SetTextFromCode(Ref<Text> text, std::string_view key) { SetText(text, key); }

    static void SetThousondCommaText(Ref<Text> text, long number, std::string_view prefix = "", std::string_view suffix = "");

  private:
    void OnEnable() override;
    void Show(std::string_view text);
    std::string Code;
    Ref<Text> TargetTextField;
    bool trim = false;
};

} // namespace game
