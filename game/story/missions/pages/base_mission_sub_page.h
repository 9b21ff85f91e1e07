// The mission screen is a chain of pages, of which one is shown at a time.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/ids.h"

namespace engine {
class Button;
} // namespace engine

namespace game {
using namespace engine;

class BaseMissionSubPage : public Component {
    COMPONENT(BaseMissionSubPage)
  public:
    // The faces of an entry page, as the argument of Init.
    enum SubPage { IntroFace, InfoFace };

    // Returns the content that the page is to logs, alarms, pauses and the back key. It becomes the current one when another page hands
    // over to this one. With NONE the page belongs to the content before it, or names its own.
    virtual CONTENTS_TYPE GetContents() const { return CONTENTS_TYPE::NONE; }

    // Runs each time the page has been shown.
    virtual void Init(int /*subPage*/) {}

    // Both do nothing without such a page.
    virtual void NextPage(int subPage);
    virtual void PrevPage();
    // Loads the mission's chapter again and goes on to the entry page. After a refusal this page stays.
    Async<> ReturnToEntryPage();
    // Lets go of the page's pictures. Destroying the page does that by itself.
    virtual void Release();

    // Returns the button that leaves the page of a finished mission. It is null as long as the mission can still be given up.
    virtual Ref<Button> LeaveResultButton() const { return {}; }

    void SetNextPage(Ref<BaseMissionSubPage> page) { NextPageObject = page; }

    void SetPrevPage(Ref<BaseMissionSubPage> page) { PrevPageObject = page; }

    void Show() { SetActive(true); }

    void Close() { SetActive(false); }

  private:
    void HandOver(Ref<BaseMissionSubPage> page, int subPage);

    Ref<BaseMissionSubPage> NextPageObject, PrevPageObject;
};

} // namespace game
