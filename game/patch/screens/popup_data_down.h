// The launcher's question of how much to download. It answers with FirstButton, SecondButton or ThirdButton.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupDataDown : public Popup {
    POPUP(PopupDataDown)
  public:
    // All three take display texts, not string keys. The close button and the back key answer like the third button.
    // An empty text2 hides the second choice.
    void Init(const std::string& text1, const std::string& text2, const std::string& text3);
    void SetTitle(const std::string& text);
    void SetInfo(const std::string& text);

    void OnBackKeyPress() override { Close(ThirdButton); }

  private:
    void BindAnswer(Ref<Button> button, const std::string& text, PopupButton answer);

    Ref<Button> BtnData, BtnAll, BtnNot;
    Ref<Text> aboutNeeded, aboutAll; // how the first two choices differ
    Ref<Button> BtnClose; // may be null
    Ref<Text> TxtTitle, TextInfo; // may be null
};

} // namespace game
