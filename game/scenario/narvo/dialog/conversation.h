// Several lines in one text, each "speaker portrait position: words".
#pragma once
#include "game/scenario/narvo/dialog/say_dialog.h"
#include "game/scenario/narvo/stage/character.h"

namespace game::Narvo {

class Stage;

struct ConversationItem {
    std::string Text;
    Ref<Narvo::Character> Character;
    Sprite Portrait;
    Ref<Object> Position;
    bool Hide = false, Flip = false;
    Narvo::FacingDirection FacingDirection = Narvo::FacingDirection::None;
    bool ClearPrev = true, WaitForInput = true, FadeDone = true;
};

class ConversationManager : public Host {
  public:
    void PopulateCharacterCache();
    std::vector<ConversationItem> Parse(std::string_view conversation) const;
    Async<> DoConversation(std::string conversation);
    // Ends the conversation with the line that is being said, which ends at its next step.
    void Stop();

    // The defaults of each line.
    bool ClearPrev = true, WaitForInput = true, FadeDone = true;
    float WaitForSeconds = 0;

  private:
    ConversationItem CreateItem(std::vector<std::string> words, std::string text, Ref<Character> previousSpeaker) const;
    Ref<Character> TakeSpeaker(std::vector<std::string>& words) const;
    static void ShowOnStage(Stage& stage, const ConversationItem& item);

    std::vector<Ref<Character>> characters;
    bool isStopped = false;
};

} // namespace game::Narvo
