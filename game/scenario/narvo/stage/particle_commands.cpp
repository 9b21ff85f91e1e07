// Commands that put particle effects on the stage, and the components that they leave on those.
#include "engine/anim/particles.h"
#include "engine/data/words.h"
#include "engine/text/format.h"
#include "game/scenario/narvo/commands/music_manager.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/stage/stage.h"

namespace game::Narvo {

namespace {

// Reports that the particles on its object have stopped. Without a listener it destroys the object.
class ParticleStopped : public Component {
    COMPONENT(ParticleStopped)
  public:
    // Looked up when the particles stop rather than in OnWake, so PlayAll may assign it after the
    // component has been added.
    std::function<void(Ref<Object>)> OnParticleStop;

  private:
    void OnWake() override {
        if (Ref<Particles> particles = GetObject().Get<Particles>()) particles->stopped.Bind(this, &Self::OnParticleSystemStopped);
    }

    void OnParticleSystemStopped() {
        if (OnParticleStop) OnParticleStop(ObjectRef());
        else GetObject().Destroy();
    }
};

DESCRIBE(ParticleStopped, Component);

// Clears the particles on its object after a delay and leaves the object itself in place; an
// object without particles is destroyed instead. DestoryParticle adds one to each particle part of
// an effect.
class ParticleDestroyer : public Component {
    COMPONENT(ParticleDestroyer)
  public:
    Async<> Initialize(float time) {
        co_await Seconds(time);
        co_await NextFrame();
        if (Ref<Particles> particles = GetObject().Get<Particles>()) particles->Clear();
        else GetObject().Destroy();
    }
};

DESCRIBE(ParticleDestroyer, Component, METHOD(Initialize));

// Plays the sound of the particle part that shares its object. Data has to be filled before Ready,
// which reads the play type once and starts the matching coroutine, so a later change of playType
// has no effect.
class ParticleSoundControl : public Component {
    COMPONENT(ParticleSoundControl)
  public:
    void Ready() {
        source = GetObject().GetOrAdd<AudioSource>();
        particles = GetObject().Get<Particles>();
        // RunWhileAlive ties the coroutine to this component. SetEmitAudio depends on that, since
        // its loop has no exit of its own.
        if (Data.playType == AudioClipData::PlayType::LOOP) RunWhileAlive(SetBackgroundAudio());
        if (Data.playType == AudioClipData::PlayType::ONESHOT) RunWhileAlive(PlayOneShot());
        if (Data.playType == AudioClipData::PlayType::EMIT) RunWhileAlive(SetEmitAudio());
    }

    AudioClipData Data;

  private:
    void OnDisable() override {
        // The source stays null until Ready has run, and the component can be disabled before
        // that.
        if (source) source->Stop();
    }

    // AddSound calls Ready before PlayAll starts the part, so the particles may not be playing
    // yet. The part's own delay is then waited out too, so that the sound meets the first particle
    // and not the start of the system.
    Async<> WaitForFirstParticle() {
        while (!particles->IsPlaying()) co_await NextFrame();
        co_await Seconds(particles->delay);
    }

    Async<> SetBackgroundAudio() {
        co_await WaitForFirstParticle();
        source->SetVolume(Data.volume);
        source->SetSound(Data.audioClip);
        source->SetLoop(true);
        source->Play();
    }

    Async<> PlayOneShot() {
        co_await WaitForFirstParticle();
        PlayClipOnce();
    }

    Async<> SetEmitAudio() {
        for (int count = 0;;) {
            co_await NextFrame();
            // Compares the last frame's count with the present one and stores the new count in the
            // same step. From 3 to 5 particles the clip plays once, not twice; from 5 to 4 it
            // stays silent. A birth and a death in the same frame cancel out and make no sound.
            if (std::exchange(count, particles->Count()) < particles->Count()) PlayClipOnce();
        }
    }

    void PlayClipOnce() {
        source->SetVolume(Data.volume);
        source->PlayOnce(Data.audioClip, Data.volume);
    }

    Ref<AudioSource> source;
    Ref<Particles> particles;
};

DESCRIBE(ParticleSoundControl, Component, FIELD(Data), METHOD(Ready));

enum class ParticlePlayType { ONESHOT, LOOP };
enum class ParticleLayer { NONE, BACKGROUND, CHARACTER, SCREEN };
enum class ParticleDepth { NONE, FRONT, BACK };
// The order matters: OnEnter multiplies the value by 90 degrees, so CLOCKWISE_270, which is 3,
// gives 270.
enum class ParticleRotate { NONE, CLOCKWISE_90, CLOCKWISE_180, CLOCKWISE_270 };
NAMES(ParticlePlayType, ONESHOT, LOOP);
NAMES(ParticleLayer, NONE, BACKGROUND, CHARACTER, SCREEN);
NAMES(ParticleDepth, NONE, FRONT, BACK);
NAMES(ParticleRotate, NONE, CLOCKWISE_90, CLOCKWISE_180, CLOCKWISE_270);

// Copies an effect onto a layer of the active stage, places and turns the copy, and plays its
// parts with their sounds. The copy removes itself through the listeners that PlayAll installs, so
// the command keeps no hold on it after continuing.
class SpawnParticle : public Command {
    COMPONENT(SpawnParticle)
    GameObjectData Particle;
    std::vector<AudioClipData> audioClipList;
    ParticlePlayType playType = ParticlePlayType::ONESHOT;
    ParticleLayer layer = ParticleLayer::NONE;
    ParticleDepth depth = ParticleDepth::NONE;
    ParticleRotate rotate = ParticleRotate::NONE;
    Vector2Data position;
    BooleanData WaitUntilFinish;
    std::string selectedCharacterName;
    // A layer set by the story is used as it is. Otherwise the first run looks it up and later
    // runs reuse it.
    Ref<Object> layerObject;

    // BACK has a meaning only beside a portrait, so it is refused for the background and screen
    // layers. NONE passes here, because OnEnter and GetSummary test for it separately.
    bool ValidateLayerWithDepth() const {
        return depth != ParticleDepth::BACK || (layer != ParticleLayer::BACKGROUND && layer != ParticleLayer::SCREEN);
    }

    // FindLayer compares this text with the names of the stage's children, so renaming an
    // enumerator also changes which object is found.
    const char* LayerName() const { return NameOf(NamesOf(layer), long(layer)); }

    Step OnEnter() override {
        if (!Particle.Value() || layer == ParticleLayer::NONE || depth == ParticleDepth::NONE || !ValidateLayerWithDepth())
            co_return Continue();
        if (!layerObject) layerObject = FindLayer();
        Ref<Object> effect = layerObject ? CopyOntoLayer() : nullptr;
        if (!effect) co_return Continue();
        constexpr float QuarterTurn = 90;
        effect->SetPosition(position.Value());
        effect->SetAngles({0, 0, QuarterTurn * float(rotate)});
        effect->SetActive(true);
        // Looping particles do not end by themselves, and without any particles nothing would
        // destroy the copy, so both cases must skip the wait below. In the other cases effect
        // turns null once the last part has stopped, which ends the wait.
        bool hasParticles = PlayAll(effect);
        while (WaitUntilFinish && playType != ParticlePlayType::LOOP && hasParticles && effect) co_await NextFrame();
        co_return Continue();
    }

    // Looks only at direct children of the stage and ignores case, so CHARACTER matches a child
    // named "Character".
    Ref<Object> FindLayer() const {
        if (Ref<Stage> stage = Stage::GetActiveStage())
            for (Ref<Object> child : stage->GetObject().Children())
                if (EqualsIgnoreCase(child->GetName(), LayerName())) return child;
        return nullptr;
    }

    // Returns null if the effect belongs to a character who is not on the stage.
    Ref<Object> CopyOntoLayer() const {
        const Object& original = *Particle.Value();
        // Depth plays no part outside the character layer. The copy keeps the original's name, by
        // which DestoryParticle can find it later.
        if (layer != ParticleLayer::CHARACTER) return original.Copy(layerObject, original.GetName());
        Ref<Object> portrait = selectedCharacterName.empty() ? nullptr : layerObject->Find("SafeArea/" + selectedCharacterName);
        if (!portrait) return nullptr;
        Ref<Object> effect = original.Copy(&portrait->Parent(), original.GetName());
        // The effect becomes a sibling of the portrait, and later siblings are drawn in front.
        // With the portrait at index 2, FRONT puts the effect at 3, while BACK takes 2 and pushes
        // the portrait behind it in the order.
        effect->SetSiblingIndex(portrait->SiblingIndex() + (depth == ParticleDepth::FRONT ? 1 : 0));
        return effect;
    }

    // The effect destroys itself when the last of its parts has stopped. Returns false if it has none.
    bool PlayAll(Ref<Object> effect) const {
        std::vector<Ref<Particles>> parts = effect->AllInChildren<Particles>();
        // Shared by the listeners of all parts, which outlive this call. With three parts it goes
        // 3, 2, 1, 0, and only the last stop destroys the effect. A part that stops early
        // therefore stays until the others are done.
        auto running = std::make_shared<size_t>(parts.size());
        for (Ref<Particles> part : parts) {
            part->GetObject().Add<ParticleStopped>()->OnParticleStop = [running, effect](Ref<Object>) {
                if (--*running == 0) effect->Destroy();
            };
            // The sound control must be in place before Play, so that it follows the part from its
            // first frame.
            AddSound(part->GetObject());
            part->whenShown = false;
            // Overrides what the original effect says, so the command alone decides whether the
            // parts repeat.
            part->loops = playType == ParticlePlayType::LOOP;
            part->Play();
        }
        return !parts.empty();
    }

    // Matches sounds to parts by object name. If several entries carry the same name the first one
    // counts, even when it has no clip and the part therefore stays silent.
    void AddSound(Object& part) const {
        auto entry = std::ranges::find(audioClipList, part.GetName(), &AudioClipData::particleName);
        if (entry == audioClipList.end() || !entry->audioClip) return;
        Ref<ParticleSoundControl> control = part.Add<ParticleSoundControl>();
        control->Data = *entry;
        control->Ready();
    }

    // Tests in the same order as OnEnter, so the first error shown is the first reason for which
    // the command would do nothing.
    std::string GetSummary() const override {
        if (!Particle.Value()) return "Error: No target particle selected";
        if (layer == ParticleLayer::NONE) return "Error: Layer not selected";
        if (depth == ParticleDepth::NONE) return "Error: Depth not selected";
        if (!ValidateLayerWithDepth()) return "Error: Can select Depth.Background";
        return Format("{0} on {1}({2})", Particle.Value()->GetName(), LayerName(), NameOf(NamesOf(depth), long(depth)));
    }

    Color GetButtonColor() const override { return NarvoConstants::Magenta; }
};

DESCRIBE(SpawnParticle, Command, FIELD(Particle), FIELD(audioClipList), FIELD(playType), FIELD(layer), FIELD(depth), FIELD(rotate),
         FIELD(position), FIELD(WaitUntilFinish), FIELD(selectedCharacterName), FIELD(layerObject));

class DestoryParticle : public Command {
    COMPONENT(DestoryParticle)
    std::string particleObjectName;
    FloatData delayTime;

    // Searches depth first and tests a parent before its children. An inactive object hides its
    // whole subtree from the search, and of several objects with the same name the first one found
    // wins.
    Ref<Object> FindActive(Ref<Object> object) const {
        if (!object->IsActive()) return nullptr;
        if (object->GetName() == particleObjectName) return object;
        for (Ref<Object> child : object->Children())
            if (Ref<Object> found = FindActive(child)) return found;
        return nullptr;
    }

    Step OnEnter() override {
        Ref<Object> effect;
        for (Ref<Stage> stage : Stage::ActiveStages())
            if (!effect && !particleObjectName.empty()) effect = FindActive(stage->ObjectRef());
        if (!effect) return Continue();
        std::vector<Ref<Particles>> parts = effect->AllInChildren<Particles>();
        // An effect without particles goes at once and ignores delayTime.
        if (parts.empty()) effect->Destroy();
        for (Ref<Particles> part : parts) {
            Ref<ParticleDestroyer> destroyer = part->GetObject().Add<ParticleDestroyer>();
            // The delay runs on the part's own component, so the command continues immediately and
            // the clearing still happens after it has ended.
            destroyer->RunWhileAlive(destroyer->Initialize(delayTime));
        }
        return Continue();
    }

    std::string GetSummary() const override { return particleObjectName.empty() ? "Error: No select particle" : particleObjectName; }

    Color GetButtonColor() const override { return 0x333333; }
};

DESCRIBE(DestoryParticle, Command, FIELD(particleObjectName), FIELD(delayTime));

} // namespace

} // namespace game::Narvo
