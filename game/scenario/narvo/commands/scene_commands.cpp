// Commands on scene objects, scenes and the application.
#include "engine/device/device.h"
#include "engine/device/display.h"
#include "engine/net/address.h"
#include "engine/scene/scenes.h"
#include "engine/ui/screen.h"
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/text_asset.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

namespace {

constexpr const char* NoObject = "Error: No game object selected";

class SetActive : public Command {
    COMPONENT(SetActive)
    GameObjectData _targetGameObject;
    BooleanData activeState;

    Step OnEnter() override {
        // The target is read once, and an empty one is skipped without holding up the block.
        if (Ref<Object> target = _targetGameObject) target->SetActive(activeState);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(_targetGameObject.Value(), NoObject); }
};

DESCRIBE(SetActive, Command, FIELD(_targetGameObject), FIELD(activeState));

class Destroy : public Command {
    COMPONENT(Destroy)
    GameObjectData _targetGameObject;
    FloatData destroyInXSeconds;

    // The delay belongs to the stage, so that it outlasts this command.
    Step OnEnter() override {
        engine::Stage::Get<Host>().RunWhileAlive(DestroyAfter(_targetGameObject, destroyInXSeconds));
        return Continue();
    }

    // Takes its arguments by value, since it goes on running after OnEnter has returned. Target
    // and delay are thus fixed when the command runs, and later changes to the variables do not
    // matter.
    static Async<> DestroyAfter(Ref<Object> target, float seconds) {
        co_await Seconds(seconds);
        // Something else may have destroyed the object during the wait.
        if (target) target->Destroy();
    }

    std::string GetSummary() const override { return NameOr(_targetGameObject.Value(), NoObject); }
};

DESCRIBE(Destroy, Command, FIELD(_targetGameObject), FIELD(destroyInXSeconds));

class SpawnObject : public Command {
    COMPONENT(SpawnObject)
    GameObjectData _sourceObject;
    TransformData _parentTransform;
    BooleanData _spawnAtSelf;
    Vector3Data _spawnPosition, _spawnRotation;
    GameObjectData _newlySpawnedObject;

    Step OnEnter() override {
        // Without a source nothing is made, and _newlySpawnedObject keeps the value it had.
        if (!_sourceObject.Value()) return Continue();
        Ref<Object> copy = _sourceObject.Value()->Copy(_parentTransform.Value());
        if (_spawnAtSelf) {
            // Gives the copy the world position and angles of the object that holds this command,
            // whatever the copy's parent is. The two spawn fields are ignored in this case.
            for (Channel channel : {Channel::WorldPosition, Channel::WorldAngles})
                WriteChannel(*copy, channel, ReadChannel(GetObject(), channel));
        } else {
            copy->SetPosition(_spawnPosition);
            copy->SetAngles(_spawnRotation);
        }
        _newlySpawnedObject.SetValue(copy);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(_sourceObject.Value(), "Error: No source object selected"); }
};

DESCRIBE(SpawnObject, Command, FIELD(_sourceObject), FIELD(_parentTransform), FIELD(_spawnAtSelf), FIELD(_spawnPosition),
         FIELD(_spawnRotation), FIELD(_newlySpawnedObject));

// Loads a scene behind a picture, and goes when it is done.
class SceneLoader : public Component {
    COMPONENT(SceneLoader)
  public:
    // Puts the loader on an object of its own that is kept alive across the change of scene; on an
    // object of the old scene it would vanish in the middle of its work. The loader is returned so
    // that the caller can bind Failed.
    static Ref<SceneLoader> LoadScene(std::string sceneName, Sprite loadingImage) {
        Ref<Object> object = Object::Create("SceneLoader");
        object->KeepAlive();
        return object->Add<SceneLoader>([&](SceneLoader& loader) {
            loader.sceneToLoad = sceneName;
            loader.loadingTexture = loadingImage;
        });
    }

    // Raised if there is no such scene.
    Event<bool> Failed;

  private:
    static constexpr int DrawingOrder = 2000;
    Sprite loadingTexture;
    std::string sceneToLoad;

    void OnStart() override { RunWhileShown(DoLoadBlock()); }

    // Assets need no release here: each goes with its last user.
    Async<> DoLoadBlock() {
        if (loadingTexture) {
            ShowImage();
            // With a picture, two ends of frame pass before loading starts, so that the picture
            // has been drawn by then.
            co_await EndOfFrame();
        }
        // Also waited for without a picture, so a caller of LoadScene has time to bind Failed
        // before loading can go wrong.
        co_await EndOfFrame();
        // Both exceptions are caught here so that the loader's object is destroyed below in every
        // case: scene loaded, scene missing, or load overtaken.
        try {
            co_await Scenes::Load(sceneToLoad);
            co_await EndOfFrame();
        } catch (const SceneMissing& error) {
            Log(LogLevel::Error, error.what());
            // Has to be raised before the object is destroyed, as the event belongs to this
            // loader.
            Failed(true);
        } catch (const Cancelled&) {
            // Another scene has overtaken this one.
        }
        GetObject().Destroy();
    }

    void ShowImage() {
        Vec2 size = loadingTexture.Size();
        // Scales the picture to the height of the screen and keeps its proportions. An 800 by 400
        // picture on a screen 600 high gets the factor 1.5 and becomes 1200 by 600, so its sides
        // may reach past the screen or fall short of it. DivideOrZero covers a picture without
        // height.
        GetObject().SetSize(size * DivideOrZero(Screen::Space().height, size.y));
        GetObject().Add<Canvas>()->SetOrder(DrawingOrder);
        GetObject().Add<Image>()->SetSprite(loadingTexture);
    }
};

DESCRIBE(SceneLoader, Component);

// It continues only if the scene is missing.
class LoadScene : public Command {
    COMPONENT(LoadScene)
    StringData _sceneName;
    Sprite loadingImage;
    Event<bool> failed;

    Step OnEnter() override {
        // Passes the loader's failure on to the command's own event. The wait below is on that
        // event because the loader's goes away with the loader, right after it is raised.
        SceneLoader::LoadScene(_sceneName, loadingImage)->Failed.Bind(this, [this] { failed(true); });
        co_await failed;
        co_return Continue();
    }

    std::string GetSummary() const override { return _sceneName.Value().empty() ? "Error: No scene name selected" : _sceneName.Value(); }
};

class ReloadScene : public Command {
    COMPONENT(ReloadScene)
    Sprite loadingImage;

    Step OnEnter() override {
        // Unlike LoadScene, this does not wait for the outcome: the loader works on its own and
        // the block continues. The name is read now, while the scene to be reloaded is still the
        // active one.
        SceneLoader::LoadScene(Scenes::ActiveName(), loadingImage);
        return Continue();
    }
};

DESCRIBE(LoadScene, Command, FIELD(_sceneName), FIELD(loadingImage));
DESCRIBE(ReloadScene, Command, FIELD(loadingImage));

class Quit : public Command {
    COMPONENT(Quit)

    Step OnEnter() override {
        engine::Stage::Quit();
        return Continue();
    }
};

DESCRIBE(Quit, Command);

// Stories are downloaded, so they may open web pages only.
class OpenURL : public Command {
    COMPONENT(OpenURL)
    StringData url;

    Step OnEnter() override {
        std::string scheme = Address::Parse(url.Value()).scheme;
        // Only these two schemes reach the device. Any other, such as file, is logged and dropped,
        // and the story goes on.
        if (scheme == "http" || scheme == "https") Device::Instance().Open(url);
        else Log(LogLevel::Warning, "a story opens only http and https addresses");
        return Continue();
    }

    std::string GetSummary() const override { return url; }
};

DESCRIBE(OpenURL, Command, FIELD(url));

class ReadTextFile : public Command {
    COMPONENT(ReadTextFile)
    TextAsset textFile;
    Ref<StringVariable> stringVariable;

    Step OnEnter() override {
        // Needs both the file and the variable. If either is missing, the variable keeps its old
        // text.
        if (textFile && stringVariable) stringVariable->SetValue(textFile.text);
        return Continue();
    }

    std::string GetSummary() const override {
        // The variable is checked first, so when both are missing the summary names the variable.
        if (!stringVariable) return "Error: Variable not selected";
        return textFile ? stringVariable->key : "Error: Text file not selected";
    }

    // Compares identity and not the key, so another variable with the same key is not a reference.
    bool HasReference(const Variable& other) const override { return stringVariable.Get() == &other; }
};

DESCRIBE(ReadTextFile, Command, FIELD(textFile), FIELD(stringVariable));

enum class FullscreenMode { Toggle, Fullscreen, Windowed };
// Must keep the order of the enumerators, because GetSummary looks the name up by the value's
// number.
NAMES(FullscreenMode, Toggle, Fullscreen, Windowed);

class Fullscreen : public Command {
    COMPONENT(Fullscreen)
    FullscreenMode fullscreenMode = FullscreenMode::Toggle;

    Step OnEnter() override {
        // A reference, so that the assignment below changes the display's own setting and not a
        // copy.
        bool& isFullScreen = Display::Instance().isFullScreen;
        // Toggle inverts the present state. For the other two values the comparison is itself the
        // answer: true for Fullscreen, false for Windowed.
        isFullScreen = fullscreenMode == FullscreenMode::Toggle ? !isFullScreen : fullscreenMode == FullscreenMode::Fullscreen;
        return Continue();
    }

    std::string GetSummary() const override { return NameOf(NamesOf(fullscreenMode), long(fullscreenMode)); }
};

DESCRIBE(Fullscreen, Command, FIELD(fullscreenMode));

} // namespace

} // namespace game::Narvo
