#include "tools/content/story_scene.h"
#include "tools/content/story_staging.h"
#include <algorithm>
#include <optional>
#include <sstream>
#include <utility>

namespace content {

using Kind = ScriptStep::Kind;
using Node = pugi::xml_node;

constexpr const char *Off = "off", *Player = "player", *Narrator = "narrator";
const std::vector<std::string> Languages{"KR", "EN", "JP"};
const std::map<std::string, std::string> Filters{
    {"black", "BLACK"}, {"sepia", "SEPIA"}, {"tv", "OLD_TV_SCREEN"}, {"tube", "OLD_TV_TUBE"}, {"bloom", "BLOOM"},
};
// The look of the dialog that a face asks for, and the faces and poses that come with a hop.
const std::map<std::string, std::string> Emotions{{"angry", "ANGRY"}, {"sad", "SAD"}, {"cry", "SAD"}, {"worried", "SAD"}};
const std::set<std::string> LivelyWords{"surprised", "laugh", "excited", "cheer", "jump"};

// The objects of Story/Scene that commands name, by their labels.
constexpr std::pair<const char*, const char*> SceneParts[] = {
    {"camera", "ScenarioCamera"},
    {"background", "Backgrounds/Background"},
    {"left", "Stage/Character/Positions/left"},
    {"middle", "Stage/Character/Positions/middle"},
    {"right", "Stage/Character/Positions/right"},
    {"frame", "Stage/Screen/SafeArea/PopupImage/PopupBox"},
    {"dialog", "CustomSayDialog"},
    {"caption", "FullscreenNarrationDialog"},
    {"dissolve", "Transitions/Dissolve"},
    {"wipe", "Transitions/Gradation"},
    {"view-all", "Views/all"},
    {"view-left", "Views/left"},
    {"view-middle", "Views/middle"},
    {"view-right", "Views/right"},
};

static std::string Join(const auto& parts, const std::string& separator) {
    std::string joined;
    for (const std::string& part : parts) joined += (joined.empty() ? "" : separator) + part;
    return joined;
}

static std::string Setting(const ScriptSettings& settings, const std::string& name) {
    return settings.contains(name) ? settings.at(name) : "";
}

// A line takes no tap to end it until its voice has, so the voice babbles only the opening words.
static LocalizedText OpeningWords(const LocalizedText& line) {
    constexpr size_t EnoughLetters = 12;
    std::string opening;
    for (const std::string& word : SplitWords(line.at("EN")))
        if (opening.size() < EnoughLetters) opening += word + " ";
    return {{"EN", opening}};
}

namespace {

class StoryCompiler {
  public:
    StoryCompiler(const ContentBuilder& builder, const Script& script, const ScriptVocabulary& vocabulary)
        : builder(builder), script(script), vocabulary(vocabulary) {}

    StoryScene Compile() {
        NameScene();
        Node root = AddElement(document, "Use", {{"name", script.name}, {"template", "Story/Scene"}, {"ref", "story"}});
        for (auto [label, path] : SceneParts) AddElement(root, "Edit", {{"path", path}, {"ref", label}});
        characters = AddElement(root, "Edit", {{"path", "Characters"}});
        effects = AddElement(root, "Object", {{"name", "Effects"}, {"active", "false"}});
        WriteFlowchart(root);
        WriteCharacters();
        WritePictures(root);
        std::ostringstream xml;
        document.save(xml, " ", pugi::format_indent | pugi::format_no_declaration);
        scene.layout = xml.str();
        return std::move(scene);
    }

  private:
    // What a branch of the story has left on the stage and in the air.
    struct State {
        StoryStaging staging;
        std::string music;
        // Several only after a choice: what the answers have shown.
        std::set<std::string> effects, pictures;
        bool hasPlace = false;
    };

    // The game derives the package, the string table and the film folder from the name, each by a rule of its own.
    void NameScene() {
        std::vector<std::string> parts = SplitNonBlank(script.name, '_');
        bool isSeason = script.name.find("another") != std::string::npos || script.name.find("event") != std::string::npos;
        if (parts.size() < (isSeason ? 3 : 2))
            throw ContentError{script.file, script.line, "expected a name like main01_03 or event_5_01, found " + script.name};
        std::string table = parts[0] == "event" || parts[0] == "another" ? parts[0] + "_" + parts[1] : parts[0];
        scene.file = script.file;
        scene.name = script.name;
        scene.package = "mission/" + parts[0] + (isSeason ? "_" + parts[1] + "/" + parts[2] : "/" + parts[1]) + "/scenario";
        scene.filmFolder = "mission/" + parts[0] + "/" + parts[1] + "/scenario_resource";
        scene.strings = {.name = "MTF_String_" + table + "_Scenario",
                         .file = script.file,
                         .columns = {"FILE_NAME", "STR_KEY", "SEQUENCE", "START_TIME/END_TIME"}};
        scene.strings.columns.insert(scene.strings.columns.end(), Languages.begin(), Languages.end());
    }

    // Returns the key of the new row.
    std::string AddString(const LocalizedText& text, int line) {
        std::string key = script.name + "_" + std::to_string(scene.strings.rows.size());
        std::vector<std::string> cells{"0", key, "0", ""};
        for (const std::string& language : Languages) cells.push_back(text.at(language));
        scene.strings.rows.push_back({script.file, line, cells});
        return key;
    }

    void WriteFlowchart(Node root) {
        flowchart = AddElement(root, "Flowchart", {{"name", "Flowchart"}, {"ref", "flowchart"}});
        AddElement(flowchart, "StringVariable", {{"key", "nickname"}});
        AddElement(flowchart, "BooleanVariable", {{"key", "finished"}, {"ref", "finished"}});
        block = AddElement(flowchart, "Block", {{"blockName", "Start"}});
        AddElement(block, "SceneTitleCommand", {{"stringKey", AddString(script.title, script.line)}});
        WriteSteps(script.steps);
        AddElement(block, "SceneClearCommand",
                   {{"waitForClick", Setting(script.settings, "clear") == "auto" ? "false" : "true"},
                    {"another2", IsSecondSeason() ? "true" : "false"}});
        AddElement(block, "SetVariable", {{"variable", "@finished"}, {"booleanData", "true"}});

        AddElement(flowchart, "Narvo::Localization", {{"name", "Localization"}});
        Node lua = AddElement(flowchart, "LuaScript", {{"name", "LuaScript"}, {"luaFile", scene.package + "/script"}});
        Node bindings = AddElement(lua, "LuaBindings");
        for (std::string name : {"flowchart", "story"}) AddElement(bindings, "boundObjects", {{"key", name}, {"obj", "@" + name}});
    }

    bool IsSecondSeason() const { return Setting(script.settings, "season") == "2"; }

    void WriteSteps(const std::vector<ScriptStep>& steps) {
        for (const ScriptStep& step : steps) WriteStep(step);
    }

    void WriteStep(const ScriptStep& step) {
        switch (step.kind) {
            case Kind::Line: return WriteLine(step);
            case Kind::Narration: WriteSay(Narrator, step); return;
            case Kind::Caption: return WriteCaption(step);
            case Kind::Choice: return WriteChoice(step);
            case Kind::Option: return WriteSteps(step.children);
            case Kind::Show: return WriteShow(step);
            case Kind::Hide: return state.staging.Hide(block, step.subject);
            case Kind::Shake: return WriteShake(step);
            case Kind::Zoom: return WriteZoom(step);
            case Kind::Place: return WritePlace(step);
            case Kind::Picture: return WritePicture(step);
            case Kind::Film: return WriteFilm(step);
            case Kind::Effect: return WriteEffect(step);
            case Kind::Filter: return WriteFilter(step);
            case Kind::Music: return WriteMusic(step.subject);
            case Kind::Sound: return WriteSound(step);
            case Kind::Wait: AddElement(block, "Wait", {{"_duration", step.subject}}); return;
        }
    }

    void WriteShow(const ScriptStep& step) {
        if (step.subject == Player) return;
        std::string portrait = step.words.empty() ? "" : "kit/portrait/" + step.subject + "+" + Join(step.words, "+");
        bool hops = std::ranges::any_of(step.words, [](const std::string& word) { return LivelyWords.contains(word); });
        state.staging.Show(block, {step.subject, portrait, Setting(step.settings, "at")}, hops);
        portraits[step.subject].insert(state.staging.Find(step.subject)->portrait);
    }

    Node WriteSay(const std::string& who, const ScriptStep& step) {
        portraits[who];
        return AddElement(block, IsSecondSeason() ? "SayAnother2" : "Say",
                          {{"character", "@" + who}, {"stringKey", AddString(step.text, step.line)}});
    }

    void WriteLine(const ScriptStep& step) {
        WriteShow(step);
        Node say = WriteSay(step.subject, step);
        if (step.subject == Player) return;
        auto face = std::ranges::find_if(step.words, [](const std::string& word) { return Emotions.contains(word); });
        if (face != step.words.end()) say.append_attribute("emotion") = Emotions.at(*face).c_str();
        std::string voice = scene.package + "/voice_" + std::to_string(scene.voices.size());
        scene.voices.push_back({voice, step.subject, OpeningWords(step.text), step.line});
        say.append_attribute("voiceOverClip") = voice.c_str();
    }

    void WriteCaption(const ScriptStep& step) {
        AddElement(block, "FullScreenNarration",
                   {{"setSayDialog", "@caption"}, {"stringKey", AddString(step.text, step.line)}, {"type", "BLACK"}});
        AddElement(block, "Wait", {{"_duration", "0.4"}}); // It fades before the story goes on.
    }

    // Only say commands know {user}, so an option reads the flowchart's variable.
    static LocalizedText OptionText(LocalizedText text) {
        constexpr std::string_view User = "{user}";
        for (auto& [language, words] : text)
            for (size_t at = words.find(User); at != words.npos; at = words.find(User, at)) words.replace(at, User.size(), "{$nickname}");
        return text;
    }

    Node AddBlock(const std::string& name) { return AddElement(flowchart, "Block", {{"blockName", name}, {"ref", name}}); }

    // Each option is a block, which ends by calling the block in which all of them go on.
    void WriteChoice(const ScriptStep& choice) {
        Node question = block;
        Node last = question.last_child();
        while (std::string_view(last.name()) == "Portrait") last = last.previous_sibling();
        if (std::string_view(last.name()).starts_with("Say")) last.append_attribute("fadeWhenDone") = false;
        std::string after = "After" + std::to_string(choice.line);
        State before = state;
        std::optional<State> joined;
        for (const ScriptStep& option : choice.children) {
            std::string name = "Option" + std::to_string(option.line);
            AddElement(question, "Menu", {{"stringKey", AddString(OptionText(option.text), option.line)}, {"targetBlock", "@" + name}});
            state = before;
            block = AddBlock(name);
            WriteStep(option);
            if (joined) {
                joined->staging.Join(state.staging);
                joined->effects.merge(state.effects);
                joined->pictures.merge(state.pictures);
            } else joined = state;
            AddElement(block, "Call", {{"targetBlock", "@" + after}});
        }
        state = *joined;
        block = AddBlock(after);
    }

    void WriteShake(const ScriptStep& step) {
        if (step.subject.empty()) AddElement(block, "ShakeCamera", {{"amount", "24 16"}});
        else
            AddElement(block, "ShakePortrait",
                       {{"characterName", step.subject}, {"amount", "28 8 0"}, {"duration", "0.4"}, {"waitUntilFinished", "true"}});
    }

    void WriteZoom(const ScriptStep& step) {
        const StoryStaging::Figure* figure = state.staging.Find(step.subject);
        bool hasKnownPosition = figure && !figure->mayBeAbsent && !figure->mayStandElsewhere;
        AddElement(block, "MoveToView", {{"targetView", "@view-" + (hasKnownPosition ? figure->position : "all")}, {"duration", "0.6"}});
    }

    void WritePlace(const ScriptStep& step) {
        std::string picture = "kit/backdrop+" + Join(step.words, "+");
        bool isFirst = !std::exchange(state.hasPlace, true);
        std::string transition = isFirst ? "cut" : Setting(step.settings, "by");
        scene.pictures.insert(picture);
        bool overlaps = transition.empty() || transition == "fade";
        if (overlaps) state.staging.Forget();
        else state.staging.Hide(block, "");
        if (transition == "wipe") {
            AddElement(block, "TransitionGradation",
                       {{"m_Animator", "@wipe"}, {"m_CurrentSpriteObj", "@background"}, {"m_TransitionSprite", picture}});
            return;
        }
        if (transition == "dissolve")
            AddElement(block, "ScreenChangeDissolve", {{"m_Animator", "@dissolve"}, {"spriteRenderer", "@background"}});
        AddElement(block, "BackgroundImageChange",
                   {{"currentBackground", "@background"},
                    {"sprite", picture},
                    {"changeType", overlaps ? "OVERLAP" : "NONE"},
                    {"duration", "0.8"}});
    }

    void WritePicture(const ScriptStep& step) {
        for (const std::string& shown : std::exchange(state.pictures, {}))
            AddElement(
                block, "ImageDisappear",
                {{"commandItemIdAndImageName", shown}, {"type", "MOVE_OUT_TO_LEFT"}, {"duration", "0.25"}, {"waitUntilFinished", "true"}});
        if (step.subject == Off) return;
        std::string id = std::to_string(step.line);
        scene.pictures.insert(step.subject);
        state.pictures = {id + "|" + Path(step.subject).filename().string()};
        AddElement(block, "ImageShow",
                   {{"itemId", id},
                    {"sprite", step.subject},
                    {"spriteBG", "@frame"},
                    {"bgSize", "860 660"},
                    {"position", "0 200"},
                    {"move", "FROM_RIGHT"},
                    {"moveDuration", "0.25"},
                    {"waitUntilFinished", "true"}});
    }

    void WriteFilm(const ScriptStep& step) {
        std::string music = state.music;
        scene.films.insert(step.subject);
        WriteMusic(Off);
        AddElement(block, "PlayVideo", {{"videoPath", Path(step.subject).filename().string() + ".mp4"}, {"useSimpleBack", "true"}});
        if (!music.empty()) WriteMusic(music);
    }

    void WriteEffect(const ScriptStep& step) {
        for (const std::string& shown : std::exchange(state.effects, {}))
            AddElement(block, "DestoryParticle", {{"particleObjectName", shown}});
        if (step.subject == Off) return;
        std::string layout = "Story/Effects/" + step.subject, label = "effect-" + step.subject;
        if (!exists(builder.source / (layout + ".xml")))
            throw ContentError{script.file, step.line, "expected an effect of Story/Effects, found " + step.subject};
        if (!effects.find_child_by_attribute("ref", label.c_str()))
            AddElement(effects, "Use", {{"name", step.subject}, {"template", layout}, {"ref", label}});
        state.effects = {step.subject};
        AddElement(block, "SpawnParticle", {{"Particle", "@" + label}, {"playType", "LOOP"}, {"layer", "SCREEN"}, {"depth", "FRONT"}});
    }

    void WriteFilter(const ScriptStep& step) {
        AddElement(block, "CameraFilterOff", {{"targetCamera", "@camera"}});
        if (step.subject == Off) return;
        if (!Filters.contains(step.subject))
            throw ContentError{script.file, step.line, "expected black, sepia, tv, tube or bloom, found " + step.subject};
        AddElement(block, "CameraFilterOn", {{"targetCamera", "@camera"}, {"filterType", Filters.at(step.subject)}});
    }

    void WriteMusic(const std::string& music) {
        if (music == Off) AddElement(block, "StopMusic", {{"soundType", "Music"}, {"fadeDuration", "0.5"}});
        else AddElement(block, "PlayMusic", {{"musicClip", music}, {"fadeDuration", state.music.empty() ? "0" : "0.6"}});
        state.music = music == Off ? "" : music;
    }

    void WriteSound(const ScriptStep& step) {
        if (step.subject == Off) AddElement(block, "StopMusic", {{"soundType", "Sound"}});
        else AddElement(block, "PlaySound", {{"soundClip", step.subject}});
    }

    // Returns the darker of a person's own colours in the character kit, or the ink of the style sheet.
    std::string NameColor(const std::string& who) const {
        constexpr std::string_view Name = "own-dark=";
        if (const std::string* meaning = vocabulary.kit.FindWord(who))
            for (const std::string& word : SplitWords(*meaning))
                if (word.starts_with(Name)) return word.substr(Name.size());
        return "ink";
    }

    void WriteCharacters() {
        for (const auto& [who, pictures] : portraits) {
            // The localisation pass skips an object named "Player", which would then never take the nickname.
            Node character = AddElement(characters, "Narvo::Character",
                                        {{"name", who == Player ? "Me" : who}, {"ref", who}, {"setSayDialog", "@dialog"}});
            auto set = [&](const char* name, const std::string& value) { character.append_attribute(name) = value.c_str(); };
            if (who == Narrator) continue;
            set("characterType", who == Player ? "PLAYER" : "MAIN");
            set("nameColor", who == Player ? "paper" : NameColor(who));
            if (who == Player) continue;
            std::vector<std::string> masks;
            for (const std::string& picture : pictures) masks.push_back(scene.package + "/" + Path(picture).filename().string() + "_mask");
            set("stringKey", AddString(vocabulary.sounds.Characters().at(who).name, script.line));
            set("portraits", Join(pictures, "|"));
            set("portraitMasks", Join(masks, "|"));
            scene.pictures.insert(pictures.begin(), pictures.end());
            scene.masks.insert(masks.begin(), masks.end());
        }
    }

    // The scene loader decodes on workers whatever a layout names as a sprite.
    void WritePictures(Node root) {
        Node list = AddElement(root, "Object", {{"name", "Pictures"}, {"active", "false"}});
        for (const std::string& picture : scene.pictures) AddElement(list, "Image", {{"name", "Picture"}, {"sprite", picture}});
    }

    const ContentBuilder& builder;
    const Script& script;
    const ScriptVocabulary& vocabulary;
    StoryScene scene;
    pugi::xml_document document;
    Node flowchart, block, characters, effects;
    State state;
    std::map<std::string, std::set<std::string>> portraits; // By speaker.
};

} // namespace

StoryScene CompileStory(const ContentBuilder& builder, const Script& script, const ScriptVocabulary& vocabulary) {
    return StoryCompiler(builder, script, vocabulary).Compile();
}

} // namespace content
