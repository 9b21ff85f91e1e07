/*
 * Builds the objects of a layout below an inactive holder and looks up every name that their clip
 * players and animators use. The layout is loaded in two forms: as objects, in which targets and
 * clips can be found, and as a file, which gives each message its line. Check walks through one
 * Playback at a time, and the helpers add their findings to `errors`.
 */
#include "engine/anim/clip_check.h"
#include "engine/anim/animator.h"
#include "engine/anim/clip_library.h"
#include "engine/anim/clip_player.h"
#include "engine/scene/layout_file.h"
#include "engine/scene/template.h"
#include <algorithm>
#include <cmath>

namespace engine {
static bool HasClip(const std::vector<ClipData>& clips, const std::string& name) {
    return std::ranges::count(clips, name, &ClipData::name) > 0;
}

static bool IsFullTurn(const ClipTrack& track) {
    constexpr float FullTurn = 360;
    // Looks at the first number of the last key, in either direction: -360 is a full turn, 180 is
    // not.
    return track.property == Property::Angles && !track.keys.all.empty() && std::abs(track.keys.all.back().value.values[0]) >= FullTurn;
}

namespace {

class ClipCheck {
  public:
    ClipCheck(const std::string& layout, bool isLibrary) : file(layout + ".xml", LayoutFile::Load(layout)), isLibrary(isLibrary) {}

    // Checks every name that the clip player or animator refers to.
    void Check(const Playback& playback) {
        // The playback's own motion moves the playing object itself, hence the empty target.
        CheckMotion(playback, playback.motion, "");
        for (const ClipData& clip : playback.clips) {
            CheckTarget(playback, clip.target);
            CheckMotion(playback, clip.motion, clip.target);
            for (const ClipTrack& track : clip.tracks) CheckTarget(playback, track.target);
        }
        // `usual` exists only on clip players and transitions only on animators, so each cast
        // gives null for the other kind.
        if (auto* player = dynamic_cast<const ClipPlayer*>(&playback)) CheckClipName(playback, "usual", player->usual);
        if (auto* animator = dynamic_cast<const Animator*>(&playback))
            for (const Transition& transition : animator->transitions) {
                CheckClipName(playback, "from", transition.from);
                CheckClipName(playback, "to", transition.to);
            }
    }

    std::vector<std::string> errors;

  private:
    void CheckMotion(const Playback& playback, const std::string& name, const std::string& target) {
        if (name.empty()) return;
        const std::vector<ClipData>& motions = ClipLibrary::Load("motion");
        auto motion = std::ranges::find(motions, name, &ClipData::name);
        if (motion == motions.end()) return Report("motion", name, "no such motion");
        Ref<Object> moved = playback.GetObject().Find(target);
        bool turns = std::ranges::any_of(motion->tracks, IsFullTurn);
        // An object that turns about another point than its middle swings around it. A missing
        // object is skipped here, because CheckTarget looks for it.
        if (turns && moved && !(moved->GetPlacement().pivot == Vec2(0.5f, 0.5f)))
            Report("motion", name, "the object turns about its pivot, which is not its middle");
    }

    void CheckTarget(const Playback& playback, const std::string& path) {
        if (!isLibrary && !playback.GetObject().Find(path)) Report("target", path, "no such object below the clip's");
    }

    void CheckClipName(const Playback& playback, const char* attribute, const std::string& name) {
        // An empty name is allowed: it stands for the first clip in `usual` and for any state in
        // `from`. The name of the playback's own motion is accepted as a clip too.
        if (name.empty() || name == playback.motion || playback.Has(name)) return;
        // The library is the last place to look, and it is loaded only if one is named.
        if (playback.library.empty() || !HasClip(ClipLibrary::Load(playback.library), name)) Report(attribute, name, "no such clip");
    }

    // The line is that of the first element with this attribute, or the root's if it came from a style or another layout.
    void Report(const char* attribute, const std::string& value, const char* problem) {
        pugi::xml_node at = file.Root().find_node([&](pugi::xml_node node) { return node.attribute(attribute).value() == value; });
        errors.push_back(file.LocationOf(at ? at : file.Root()) + ": " + attribute + "=\"" + value + "\": " + problem);
    }

    LayoutFile file;
    bool isLibrary;
};

} // namespace

std::vector<std::string> FindClipErrors(const std::string& layout, bool isLibrary) {
    ClipCheck check(layout, isLibrary);
    Ref<Template> source = Template::Load(layout);
    // Comes after both loads, so that an error in either leaves no holder behind.
    Ref<Object> holder = Object::Create("check");
    holder->SetActive(false); // Components below an inactive object never wake.
    source->Copy(holder);
    for (Ref<Playback> playback : holder->AllInChildren<Playback>(true)) check.Check(*playback);
    // The playbacks belong to the holder's objects, so it must last until all are checked. The
    // messages are plain strings and outlive it.
    holder->Destroy();
    return check.errors;
}

} // namespace engine
