#include "game/phone/type_writer_effect.h"
#include "engine/ui/text.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_object.h"
#include "game/phone/mobile_manager.h"

namespace game {

DESCRIBE(TypeWriterEffect, Component, FIELD(mText, "."), FIELD(mTypeSpeed));

void TypeWriterEffect::SetType(std::string text, bool isTyping) {
    StopPlay();
    mText->SetShown(isTyping ? 0 : -1);
    mText->SetText(CMobileManager::CheckTag(std::move(text)));
    if (isTyping) typing = Typing();
}

void TypeWriterEffect::StopPlay() {
    typing.Stop();
    if (sound) CSoundManager::FreeEffectSoundObjects(sound->GetSoundID());
}

Async<> TypeWriterEffect::Typing() {
    int count = mText->CharacterCount();
    for (int shown = 1; shown <= count; ++shown) {
        co_await Seconds(mTypeSpeed);
        sound = CSoundManager::PlayEffect(SE_BTN_mobiletyping);
        mText->SetShown(shown);
        co_await FixedStep();
        actTyping(shown);
    }
    co_await FixedStep(); // Even an empty text ends only after its caller has begun to wait.
    CallTypeEnd(count);
}

} // namespace game
