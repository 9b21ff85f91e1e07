// Writes texts by their keys: its own one into the text beside it, and any other for whoever asks.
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
    void UpdateTextLang(STRING_LANG language); // whatever the player's is

    static std::string GetTextFromCode(std::string_view key);
    static void SetText(Ref<Text> text, std::string_view key); // where there is such a text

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
