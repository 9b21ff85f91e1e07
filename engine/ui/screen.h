// What the player sees. The picture is kept: a graphic draws itself again only when it has changed, and a frame in which
// nothing visible has changed is not drawn at all.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"

namespace engine {

class Screen : public Singleton<Screen> {
  public:
    Screen();
    ~Screen() override;

    // The canvas has 1080 x 1920 units around the middle of the screen, and more where the screen is taller or wider.
    static void Resize(int width, int height, Edges covered = {}); // in pixels; covered: by notches and rounded corners
    static Rect Space(); // in canvas units
    static Rect SafeSpace(); // what nothing covers
    static float PixelsPerUnit();
    static Vec2 FromPixels(Vec2 pixel); // of the window, from its upper left corner, into canvas units
    static Vec2 ToPixels(Vec2 place);
    static void SetBackground(Color color);

    static Pixels Read(); // the last frame, as it was drawn
    static void DrawOnlyToRead(); // nobody watches: from now on a frame costs nothing unless it is read, at its end

    struct Drawing { // all since the start
        long frames = 0, calls = 0;
        double seconds = 0; // apart from bringing the picture up to date
    };

    static const Drawing& Work() { return Instance().work; }

  private:
    friend class Stage;
    friend class Window;
    struct Kept;

    void Step() { // at the end of each frame
        if (isWatched) Draw();
    }

    void Draw();
    void Show() const; // in the window
    std::unique_ptr<Kept> kept;
    Drawing work;
    Color background = 0x000000;
    bool isWatched = true;
};

} // namespace engine
