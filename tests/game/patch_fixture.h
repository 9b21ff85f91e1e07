// A game with a data folder, a scripted device and a scripted CDN: what the tests of patching and downloads have in common.
#pragma once
#include "engine/data/file_writer.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/device/scripted_device.h"
#include "engine/net/scripted_http.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/updater_factory.h"
#include "game/sdk/session/bridge/class_loader.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/game_logs.h"
#include "tests/game/game_screen.h"
#include "tests/temp_folder.h"
#include <gmock/gmock.h>
#include <map>

namespace game {

struct ScriptedCdn {
    struct File {
        std::string Bytes;
        std::vector<std::string> Tags;
    };

    HttpResponse Serve(const HttpRequest& request) {
        std::string path = request.url.substr(0, request.url.find('?'));
        std::string name = NameIn(path);
        if (request.method == "GET" && !name.starts_with("table_list") && !name.starts_with("resources_list"))
            Fetched.push_back(request.from ? name + "@" + std::to_string(request.from) : name);
        if (auto once = Once.find(name); once != Once.end() && request.method == "GET") return Once.extract(once).mapped();
        if (auto always = Always.find(name); always != Always.end()) return always->second;
        if (name == "table_list.cn") return {.status = 200, .text = TableList()};
        if (name == "resources_list.json") return {.status = 200, .text = ResourceList()};

        bool isTable = name.ends_with(".bytes");
        if (!isTable && !Resources.contains(name)) return {.status = 404, .text = "no such file"};
        std::string bytes = isTable ? Tables.at(name.substr(0, name.rfind('.'))) : Resources.at(name).Bytes;
        if (request.method == "HEAD") return {.status = 200, .headers = {{"Content-Length", std::to_string(bytes.size())}}};
        if (request.from == 0) return {.status = 200, .text = bytes};
        return {.status = 206,
                .headers = {{"Content-Range", "bytes " + std::to_string(request.from) + "-"}},
                .text = bytes.substr(request.from)};
    }

    // The next request for the file breaks off after so many bytes.
    void Cut(const std::string& name, int bytes) {
        Once[name] = {.state = HttpState::Error, .status = 200, .text = Resources.at(name).Bytes.substr(0, bytes), .failure = "broken"};
    }

    // The next request for the file is never answered.
    void Stall(const std::string& name) { Once[name] = {.state = HttpState::Processing}; }

    std::map<std::string, File> Resources;
    std::map<std::string, std::string> Tables;
    // These answers take the place of a file: for its next request, or for each one.
    std::map<std::string, HttpResponse> Once, Always;
    std::vector<std::string> Fetched; // "name", or "name@offset" for a range

  private:
    static std::string NameIn(const std::string& path) {
        size_t platform = path.find("/android/");
        return path.substr(platform == path.npos ? path.rfind('/') + 1 : platform + std::string_view("/android/").size());
    }

    std::string TableList() const {
        Json list = Json::List();
        for (const auto& [name, bytes] : Tables)
            list.Add(Json::Object({{"CRC", std::stol(Crc32(bytes))}, {"Filename", name}, {"Size", long(bytes.size())}}));
        return list.Print();
    }

    std::string ResourceList() const {
        Json list = Json::List();
        for (const auto& [name, file] : Resources)
            list.Add(Json::Object({{"Hash", Md5(file.Bytes)},
                                   {"Filename", name},
                                   {"Size", long(file.Bytes.size())},
                                   {"Tags", Json::List({file.Tags.begin(), file.Tags.end()})}}));
        return list.Print();
    }
};

struct PatchFixture : TempFolder, GameScreen {
    PatchFixture() : GameScreen({.content = "content", .data = folder}) {
        auto scriptedDevice = std::make_unique<ScriptedDevice>();
        device = scriptedDevice.get();
        Stage::Use<Device>(std::move(scriptedDevice));
        auto scriptedHttp = std::make_unique<ScriptedHttp>([this](const HttpRequest& request) { return cdn.Serve(request); });
        http = scriptedHttp.get();
        Stage::Use<Http>(std::move(scriptedHttp));
        CorvaneS::Internal::ClassLoader::SetPlatform(CorvaneS::Internal::Platform::Android);
        NativeBridge::Instance().called = [calls = calls](const NativeCall& call) { calls->push_back(call); };
        BasePath::Instance().baseURL = "http://cdn/";
        UpdaterFactory::InitializeUpdater("13", "41");
    }

    // Plays frames, and lets the workers finish between them.
    void Play(double seconds = 1) {
        for (double end = Time::Real() + seconds; Time::Real() < end;) {
            stage.Step();
            while (Stage::IsBusy()) stage.Step(0);
        }
    }

    // Plays until the work has ended, and returns or throws its result.
    template <class T> T Await(Async<T> work) {
        work.Begin();
        for (int frame = 0; frame < 300 && !work.Ended(); ++frame) Play(0.01);
        if (!work.Ended()) throw std::logic_error("The work has not ended.");
        return work.await_resume();
    }

    static ResourceUpdater& Updater() { return UpdaterFactory::GetResourceFileUpdater(); }

    static std::string PathOf(const std::string& name) { return ResourceUpdater::SavePath() + "/" + name; }

    static std::string OnDisk(const std::string& name) { return ReadFile(PathOf(name)).value_or("(missing)"); }

    static std::vector<std::string> NamesOf(const DownloadList& list) {
        std::vector<std::string> names;
        for (const DownloadData& file : list) names.push_back(file.FileName);
        return names;
    }

    void Check() { Await(Updater().CheckUpdate()); }

    // Puts all of the CDN's resources on the device, as an earlier run would have.
    void Install() {
        Check();
        for (const DownloadData& file : Updater().GetResourcesListByTag("download/all")) {
            WriteFile(file.Destination, cdn.Resources.at(file.FileName).Bytes);
            Updater().OnDownloaded(file.FileName);
        }
        Updater().SaveLocalList();
        Check();
    }

    static Ref<Object> InTopPopup(const std::string& path) { return CPopupManager::GetCurrentPopup()->GetObject().Find(path); }

    static void Tap(const std::string& path) { InTopPopup(path)->Get<Button>()->Click(); }

    static void Answer(PopupButton button) { CPopupManager::GetCurrentPopup()->Close(button); }

    // Returns all texts that the top popup shows, each between bars.
    static std::string PopupTexts() {
        std::string texts = "|";
        if (Ref<Popup> popup = CPopupManager::GetCurrentPopup())
            for (Ref<Text> text : popup->GetObject().AllInChildren<Text>()) texts += text->GetText() + "|";
        return texts;
    }

    // Returns the values of the game logs with these ids.
    std::vector<Json> Logs(int logId, int detailId) const { return GameLogsAmong(*calls, logId, detailId); }

    // The calls are shared because the stage may outlive the fixture's members.
    std::shared_ptr<std::vector<NativeCall>> calls = std::make_shared<std::vector<NativeCall>>();
    ScriptedCdn cdn;
    ScriptedDevice* device;
    ScriptedHttp* http;
};

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

} // namespace game
