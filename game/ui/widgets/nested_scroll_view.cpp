// Scroll views inside scroll views. Only layouts name them.
#include "engine/ui/scroll_view.h"

namespace game {
using namespace engine;

// Passes drags across its direction to the scroll views around it. The base class does that for every scroll view.
class NestedScrollView : public ScrollView {
    COMPONENT(NestedScrollView)
};

DESCRIBE(NestedScrollView, ScrollView);

// Holds the templates of an outer and an inner scroll view, each plain and with snapping.
class NestedScrollViewContainer : public Component {
    COMPONENT(NestedScrollViewContainer)
  public:
    Ref<Object> ExternScrollView, NestedScrollView, ExternWithSnapScrollView, NestedWithSnapScrollView;
};

DESCRIBE(NestedScrollViewContainer, Component, FIELD(ExternScrollView), FIELD(NestedScrollView), FIELD(ExternWithSnapScrollView),
         FIELD(NestedWithSnapScrollView));

} // namespace game
