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
    // Sets the screen's size in pixels, and the edges that notches and rounded corners cover.
    static void Resize(int width, int height, Edges covered = {});
    // Returns the screen's rectangle in canvas units.
    static Rect Space();
    // Returns the part of the screen that nothing covers.
    static Rect SafeSpace();
    static float PixelsPerUnit();
    // Converts a window pixel, counted from the upper left corner, to canvas units.
    static Vec2 FromPixels(Vec2 pixel);
    static Vec2 ToPixels(Vec2 place);
    static void SetBackground(Color color);

    // Returns the last frame as it was drawn.
    static Pixels Read();
    // From now on a frame is drawn only if it is read, for runs that nobody watches.
    static void DrawOnlyToRead();

    // Counts the drawing work since the start.
    struct Drawing {
        long frames = 0, calls = 0;
        // The area that was drawn, in whole screens.
        double screens = 0;
        // Excludes the time for updating the quads.
        double seconds = 0;
    };

    static const Drawing& Work() { return Instance().work; }

  private:
    friend class Stage;
    friend class Window;
    struct Kept;

    // Runs at the end of each frame.
    void Step() {
        if (isWatched && !isMinimised) Draw();
    }

    void Draw();
    // Presents the frame in the window.
    void Show() const;
    std::unique_ptr<Kept> kept;
    Drawing work;
    Color background = 0x000000;
    bool isWatched = true;
    bool isMinimised = false;
};

} // namespace engine
