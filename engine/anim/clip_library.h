// Clips that many layouts share. Each file is read once.
#pragma once
#include "engine/anim/clip.h"
#include "engine/core/stage.h"
#include <map>

namespace engine {

class ClipLibrary : public Singleton<ClipLibrary> {
  public:
    // Returns the clips of the clip player or animator in this layout.
    static const std::vector<ClipData>& Load(const std::string& layout);
    // Gives a clip the tracks of the motion that it names. An unknown motion is logged and moves nothing.
    static void ApplyMotion(ClipData& clip);

  private:
    std::map<std::string, std::vector<ClipData>> files;
};

} // namespace engine
