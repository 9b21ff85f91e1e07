// Draws the visible objects. What they have drawn is kept: a graphic draws itself again only when it has changed, and a frame
// in which nothing visible has changed is not rendered at all.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"

namespace engine {

class Screen : public Singleton<Screen> {
  public:
    Screen();
    ~Screen() override;

    // Sets the screen's size in pixels, and the edges that notches and rounded corners cover. The canvas has 1080 x 1920 units
    // around the middle of the screen, and more units if the screen is taller or wider than that.
    static void Resize(int width, int height, Edges covered = {});
    // Returns the screen's rectangle in canvas units.
    static Rect Space();
    // Returns the part of the screen that nothing covers.
    static Rect SafeSpace();
    static float PixelsPerUnit();
    // Converts a window pixel, counted from the upper left corner, to canvas units.
    static Vec2 FromPixels(Vec2 pixel);
    // Converts a position in canvas units to a window pixel.
    static Vec2 ToPixels(Vec2 position);
    static void SetBackground(Color color);

    // Returns the last frame as it was drawn.
    static Pixels Read();
    // Draws a frame only if it is read, from now on. Runs without a visible window use this.
    static void DrawOnlyToRead();

    // Counts the drawing work since the start.
    struct Drawing {
        // The frames that were drawn, and all of their draw calls.
        long frames = 0, calls = 0;
        // The area that was drawn, in whole screens.
        double screens = 0;
        // The time for drawing, without that for updating the quads.
        double seconds = 0;
    };

    static const Drawing& Work() { return Instance().work; }

  private:
    friend class Stage;
    friend class Window;
    struct Compositor;

    // Runs at the end of each frame.
    void Step() {
        if (isWatched && !isMinimised) Draw();
    }

    void Draw();
    // Presents the frame in the window.
    void Show() const;
    // Made with the first frame.
    std::unique_ptr<Compositor> compositor;
    Drawing work;
    Color background = 0x000000;
    // False once DrawOnlyToRead has been called.
    bool isWatched = true;
    bool isMinimised = false;
};

} // namespace engine
