/*
 * Turns a shot into frames. The constructor composes one drawing for each Still by adding words to
 * the recipe's figures; Frame picks a still by the time, renders it on first use, and paints it as
 * the camera sees it at that moment. Blinks take precedence over speech. Frames may be requested
 * in any order, but Frame fills a cache without a lock, so a renderer must not be used by two
 * threads at once.
 */
#include "tools/content/film_shot.h"
#include <algorithm>
#include <cmath>
#include <sstream>

namespace content {

// Stills are rendered this much larger than the film, so that the closest view is still sharp.
constexpr double CloseZoom = 1.125;
constexpr double FaceHeight = .35; // A zoom aims above the middle, where the faces are.

// Times in seconds.
constexpr double BlinkPeriod = 2.9, BlinkLength = .13, FirstEvenBlink = 1.1, FirstOddBlink = 2;
constexpr double SyllableLength = .125;
// Says for each syllable whether the mouth is open; an uneven rhythm reads as speech.
constexpr std::string_view MouthRhythm = "o.oo.o.o..oo.o.";

// With `first` at 1.1, blinks start at 1.1, 4.0 and 6.9. Times before `first` need their own test,
// because fmod would return a negative number, which is less than BlinkLength.
static bool IsBlinking(double time, double first) { return time >= first && std::fmod(time - first, BlinkPeriod) < BlinkLength; }

static bool IsTalking(const std::string& figure) {
    std::vector<std::string> words = SplitWords(figure);
    return std::ranges::find(words, "talking") != words.end();
}

static CameraView ViewAt(const CameraMove& move, double progress) {
    // Eases the move in and out: a progress of .25 gives about .16, .5 stays .5, and both ends
    // stay exact.
    double eased = progress * progress * (3 - 2 * progress);
    return {std::lerp(move.from.zoom, move.to.zoom, eased), std::lerp(move.from.x, move.to.x, eased),
            std::lerp(move.from.y, move.to.y, eased)};
}

std::string FindSpeaker(const Recipe& recipe) {
    auto figure = std::ranges::find_if(recipe.figures, IsTalking);
    // The first word of a figure is its person. There is one, since the figure matched.
    return figure == recipe.figures.end() ? "" : SplitWords(*figure).front();
}

double LongestReadingTime(const LocalizedText& line) {
    double longest = 0;
    for (const auto& [language, text] : line) longest = std::max(longest, ReadingTime(text));
    return longest;
}

CameraMove ReadCameraMove(const TextTable& table, const TextTable::Row& row) {
    // Both views share one aim, so zooming in or out does not drift sideways.
    constexpr CameraView Whole{1, .5, FaceHeight}, Close{CloseZoom, .5, FaceHeight};
    // Pans stay at CloseZoom throughout, because at zoom 1 nothing is left over to move across.
    constexpr CameraView Left{CloseZoom, 0, .5}, Right{CloseZoom, 1, .5}, Top{CloseZoom, .5, 0}, Bottom{CloseZoom, .5, 1};
    static const std::map<std::string, CameraMove> moves = {{"still", {Whole, Whole}}, {"in", {Whole, Close}},   {"out", {Close, Whole}},
                                                            {"left", {Right, Left}},   {"right", {Left, Right}}, {"up", {Bottom, Top}},
                                                            {"down", {Top, Bottom}}};
    const std::string& name = table.Text(row, "Camera");
    auto move = moves.find(name);
    if (move == moves.end()) throw ContentError{table.file, row.line, "expected still, in, out, left, right, up or down, found " + name};
    return move->second;
}

ShotRenderer::ShotRenderer(const Pictures& pictures, Shot shot) : shot(std::move(shot)) {
    // The parameter of the same name has been moved from, hence `this->`. Without a line, mouths
    // move until LeadOut before the end: up to 4.6 in a shot of 5 seconds.
    speechEnd = this->shot.line.empty() ? this->shot.seconds - Shot::LeadOut : Shot::LeadIn + LongestReadingTime(this->shot.line);
    for (int still = 0; still < StillCount; ++still) drawings.push_back(pictures.Compose(RecipeOf(this->shot.recipe, Still(still))));
}

Recipe ShotRenderer::RecipeOf(Recipe recipe, Still still) {
    bool isEven = true;
    for (std::string& figure : recipe.figures) {
        // This covers the blinking stills too, so mouths are closed during a blink.
        if (still != MouthOpen && IsTalking(figure)) figure += " silent";
        // The rearmost figure counts as even, and they alternate from there.
        if (still == (isEven ? EvenFiguresBlink : OddFiguresBlink)) figure += " blinking";
        isEven = !isEven;
    }
    return recipe;
}

ShotRenderer::Still ShotRenderer::StillAt(double time) const {
    if (IsBlinking(time, FirstEvenBlink)) return EvenFiguresBlink;
    // With a single figure nobody would blink in this still; it would only interrupt the speech.
    if (shot.recipe.figures.size() > 1 && IsBlinking(time, FirstOddBlink)) return OddFiguresBlink;
    if (time < Shot::LeadIn || time > speechEnd) return Resting;
    // At .7 seconds this is syllable 3, an 'o', so the mouth is open. The rhythm repeats after 15
    // syllables.
    size_t syllable = size_t((time - Shot::LeadIn) / SyllableLength);
    return MouthRhythm[syllable % MouthRhythm.size()] == 'o' ? MouthOpen : Resting;
}

std::string ShotRenderer::Fingerprint() const {
    std::ostringstream text;
    text << shot.seconds;
    for (const CameraView& view : {shot.camera.from, shot.camera.to}) text << ' ' << view.zoom << ' ' << view.x << ' ' << view.y;
    for (const auto& [language, translation] : shot.line) text << translation << '\n';
    if (shot.speaker) {
        const BabbleVoice& voice = shot.speaker->voice;
        for (double value : {voice.pitch, voice.range, voice.formants, voice.legato}) text << ' ' << value;
    }
    // The composed drawings stand for the recipe, so a change in the shared art that they use
    // shows here as well.
    for (const std::string& drawing : drawings) text << drawing;
    return text.str();
}

Bitmap ShotRenderer::Frame(double time) {
    const std::string& drawing = drawings[StillAt(time)];
    // The drawing itself is the key: if nobody talks, Resting and MouthOpen are equal and are
    // rendered once.
    if (!rendered.contains(drawing)) rendered[drawing] = RenderSvg(drawing, shot.recipe.file, CloseZoom);
    const Bitmap& still = rendered[drawing];

    // Undoes the enlargement of the stills: a drawing 1280 wide has a still of 1440 and a frame of
    // 1280.
    Bitmap frame = BlankBitmap(int(still.width / CloseZoom), int(still.height / CloseZoom));
    // Times outside the shot hold its first or last view.
    CameraView view = ViewAt(shot.camera, std::clamp(time / shot.seconds, 0.0, 1.0));
    double spare = view.zoom - 1;
    // At zoom 1.125 a frame 1280 wide has 160 pixels to spare, so x = .5 shifts the picture left
    // by 80. The still is already enlarged, so the closest view paints it at scale 1.
    Paint(frame, still, {-view.x * spare * frame.width, -view.y * spare * frame.height, view.zoom / CloseZoom});
    return frame;
}

} // namespace content
