// The main thread's time for the frames between the steps "measure" and "end".
#pragma once
#include <string>

namespace host {

class FrameTimes {
  public:
    void Begin(std::string figureName) {
        *this = FrameTimes();
        name = std::move(figureName);
    }

    bool IsMeasuring() const { return !name.empty(); }

    void AddFrame(double milliseconds);
    // Prints the longest, the mean and the summed time, a line each.
    void End();

    // Returns the processor time that the calling thread has used so far, in milliseconds.
    static double ThreadTime();

  private:
    std::string name;
    double longest = 0, sum = 0;
    int frames = 0;
};

} // namespace host
