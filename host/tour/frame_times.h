// What the frames between the steps "measure" and "end" cost.
#pragma once
#include <string>

namespace host {

class FrameTimes {
  public:
    void Begin(std::string figureName);

    bool IsMeasuring() const { return !name.empty(); }

    // Counts a frame that took so much of the main thread's time.
    void AddFrame(double milliseconds);
    // Prints the longest, the mean and the summed time, a line each.
    void End();
    // Prints the frames a second by the machine's clock, and for the mean frame all threads' time and the area that was drawn.
    void PrintRate() const;

    // Returns the processor time that the calling thread has used so far, in milliseconds.
    static double ThreadTime();

  private:
    // Running totals, of which a measurement takes the difference.
    struct Totals {
        static Totals Now();
        double wallSeconds = 0, processSeconds = 0, screensDrawn = 0;
    };

    std::string name;
    double longest = 0, sum = 0;
    int frames = 0;
    Totals atBegin;
};

} // namespace host
