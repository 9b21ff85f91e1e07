// Clips that many layouts share, each file read once.
#pragma once
#include "engine/anim/clip.h"
#include "engine/core/stage.h"
#include <map>

namespace engine {

class ClipLibrary : public Singleton<ClipLibrary> {
  public:
    static const std::vector<ClipData>& Load(const std::string& layout); // those of the player or animator in it
    // Gives a clip the tracks of the motion that it names. An unknown motion is logged and moves nothing.
    static void ApplyMotion(ClipData& clip);

  private:
    std::map<std::string, std::vector<ClipData>> files;
};

} // namespace engine
