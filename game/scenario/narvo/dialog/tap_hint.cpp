#include "engine/ui/image.h"
#include "game/scenario/narvo/dialog/writer_audio.h"

namespace game::Narvo {

namespace {

// Shows the image on its object only while the dialog around it takes a tap for the next line.
class TapHint : public Component {
    COMPONENT(TapHint)

    void OnLate() override {
        Ref<Writer> writer = GetObject().InParents<Writer>();
        Ref<WriterAudio> audio = writer ? writer->AttachedWriterAudio : nullptr;
        bool holdsVoice = audio && audio->IsPlayingVoiceOver();
        GetObject().Get<Image>()->SetEnabled(writer && writer->IsWaitingForInput() && !holdsVoice);
    }
};

DESCRIBE(TapHint, Component);

} // namespace

} // namespace game::Narvo
