// The title of one content of the carousel. It slides and fades in as its content comes to the centre.
#pragma once
#include "game/mainpage/main_page_records.h"

namespace engine {
class Group;
class Image;
class Text;
} // namespace engine

namespace game {

class MainPageMidButtonTitle : public Component {
    COMPONENT(MainPageMidButtonTitle)
  public:
    void SetData(const MainLobbyMidButtonData& row, Vec2 restingPosition);
    void Release();

    CHECK_TYPES ButtonCheckType() const { return buttonCheckType; }

    // These show the title at a fraction of its way in or out. A locked content's title is hidden.
    void TitleInEffect(float nomalize, bool isLock);
    void TitleOutEffect(float nomalize, bool isLock);

    void TitleInEffectComplete(bool isLock) { Show(!isLock, StartPos, 1); }

    void TitleOutEffectComplete() { Show(false, StartPos, 1); }

  private:
    void Show(bool isShown, Vec2 position, float alpha);

    Ref<Image> picture;
    Ref<Text> caption; // the picture has no words, so that it serves every language
    Ref<Group> group;
    Vec2 StartPos;
    CHECK_TYPES buttonCheckType = CHECK_TYPES::NULL_;
};

} // namespace game
