// One shot of a film: a recipe, a camera move over it, and the blinks and mouth movements of its figures.
#pragma once
#include "tools/content/bitmap.h"
#include "tools/content/cast.h"
#include "tools/content/pictures.h"

namespace content {

// Says which part of the picture the camera sees. At zoom 1 it sees all; x and y run from 0 to 1 across what a zoom leaves over.
struct CameraView {
    double zoom = 1, x = .5, y = .5;
};

struct CameraMove {
    CameraView from, to;
};

struct Shot {
    // The pauses before and after the line, in seconds.
    static constexpr double LeadIn = .3, LeadOut = .4;

    Recipe recipe;
    CameraMove camera;
    double start = 0, seconds = 0;
    // The sound begins with the shot and may outlast it. The text is empty if there is none.
    std::string sound;
    // The caption, which may be empty.
    LocalizedText line;
    // The character who speaks the line, or null if it is only read.
    const Character* speaker = nullptr;

    double End() const { return start + seconds; }
};

// Returns the person of the first figure that is `talking`, or an empty text.
std::string FindSpeaker(const Recipe& recipe);
// Returns how many seconds a line takes in the language that is slowest to read.
double LongestReadingTime(const LocalizedText& line);
// Returns the move that the column Camera names. Throws ContentError.
CameraMove ReadCameraMove(const TextTable& table, const TextTable::Row& row);

// Renders the frames of a shot. Only a few stills are rendered from SVG; a frame is one of them, moved and scaled.
class ShotRenderer {
  public:
    // Composes the stills, but renders none yet. Throws ContentError.
    ShotRenderer(const Pictures& pictures, Shot shot);

    // Returns a text that changes whenever a frame or the spoken line would.
    std::string Fingerprint() const;
    // Returns the frame at a time since the start of the shot.
    Bitmap Frame(double time);

  private:
    enum Still { Resting, MouthOpen, EvenFiguresBlink, OddFiguresBlink, StillCount };

    static Recipe RecipeOf(Recipe recipe, Still still);
    Still StillAt(double time) const;

    Shot shot;
    // In seconds since the start of the shot.
    double speechEnd = 0;
    // The drawings, indexed by Still.
    std::vector<std::string> drawings;
    // Maps a drawing to its pixels, because stills are often the same.
    std::map<std::string, Bitmap> rendered;
};

} // namespace content
