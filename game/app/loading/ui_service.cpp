/*
 * Keeps one record per screen id and binds it to the root object that bears the scene's name. Both
 * loading paths bring in the scene first and then go through Adopt, which makes the record and
 * gives the components one frame to start. Showing, hiding and destroying then work on the record
 * alone.
 */
#include "game/app/loading/ui_service.h"
#include "engine/data/packages.h"
#include "engine/scene/scenes.h"
#include "engine/ui/graphic.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/asset_service.h"

namespace game {
namespace {

// Keeps a new screen invisible but active, so that its components start. It is deactivated when the guard goes.
class StartingScreen {
  public:
    explicit StartingScreen(Ref<Object> root) : group(root->GetOrAdd<Group>()), alpha(group->GetAlpha()) { group->SetAlpha(0); }

    StartingScreen(const StartingScreen&) = delete;

    ~StartingScreen() {
        // The screen may be destroyed while Adopt waits for the frame, and then there is nothing
        // to restore.
        if (!group) return;
        // The old opacity is put back, so that the screen is visible once it is enabled.
        group->SetAlpha(alpha);
        group->SetActive(false);
    }

  private:
    // This must stay declared before alpha, whose initialiser reads it.
    Ref<Group> group;
    float alpha;
};

} // namespace

Async<> CUIService::Adopt(int uiId, std::string name) {
    AddContentsUI(uiId, name);
    Ref<Object> root = Object::FindRoot(name);
    // The record stays even without a root, so IsUILoaded is true while GetContentsRootObject
    // returns null.
    if (!root) co_return;
    GetContentsUI(uiId)->SetRootGameObject(root);
    StartingScreen starting(root);
    co_await NextFrame();
}

Async<> CUIService::LoadUI(ResourceLoaderData data, int uiId, bool bUseAssetbundle) {
    // This tests the root and not the record, so an id whose record has no root is loaded again.
    if (GetContentsRootObject(uiId)) co_return;
    co_await CCoreServices::GetAssetService().ExcuteSceneLoading(data, uiId, bUseAssetbundle);
    co_await Adopt(uiId, data.ResourceName);
}

Async<std::string> CUIService::ContentSceneOf(int uiId) {
    std::string path = CAssetPathFinder::Get_Path(uiId);
    // "a/b/Shop" gives the name "Shop". Without a slash, npos + 1 wraps to 0 and the whole path is
    // the name.
    return AssetBundleManager::LoadScenePath(ResourceLoaderData::GetAssetBundlePath(path), path.substr(path.rfind('/') + 1));
}

Async<> CUIService::AddContentScene(int uiId) {
    std::string scene = co_await ContentSceneOf(uiId);
    if (scene.empty()) throw ResourceLoadException("no scene \"" + CAssetPathFinder::Get_Path(uiId) + "\"");
    // The handle lives until this coroutine ends, and so spans the scene's loading.
    auto package = Packages::Retain(ResourceLoaderData::GetAssetBundlePath(scene));
    co_await Scenes::Load(scene, Loading::OnTop, AssetOrigin::Package);
    co_await Adopt(uiId, scene.substr(scene.rfind('/') + 1));
}

Ref<CContentsUI> CUIService::GetContentsUI(int uiId) const {
    auto found = ui_contents_group.find(uiId);
    return found == ui_contents_group.end() ? nullptr : found->second.get();
}

Ref<Object> CUIService::GetContentsRootObject(int uiId) const {
    Ref<CContentsUI> ui = GetContentsUI(uiId);
    return ui ? ui->GetRootGameObject() : Ref<Object>();
}

bool CUIService::AddContentsUI(int uiId, std::string name) {
    return ui_contents_group.try_emplace(uiId, std::make_unique<CContentsUI>(std::move(name))).second;
}

// The id must have a record already.
void CUIService::SetContentsUIRootGameObject(int uiId) {
    Ref<CContentsUI> ui = GetContentsUI(uiId);
    ui->SetRootGameObject(Object::FindRoot(ui->GetName()));
    ui->Disable();
}

void CUIService::SetContentsUIRootGameObject() {
    for (const auto& [id, ui] : ui_contents_group) SetContentsUIRootGameObject(id);
}

void CUIService::EnableUI(int uiId) {
    if (Ref<CContentsUI> ui = GetContentsUI(uiId)) ui->Enable();
}

void CUIService::DisableUI(int uiId) {
    if (Ref<CContentsUI> ui = GetContentsUI(uiId)) ui->Disable();
}

// An id without a record hides every screen.
void CUIService::RenewalContentsUI(int uiId) {
    for (auto& [id, ui] : ui_contents_group) {
        if (id == uiId) ui->Enable();
        else ui->Disable();
    }
}

bool CUIService::DestroyUI(int uiId, bool isFake) {
    Ref<CContentsUI> ui = GetContentsUI(uiId);
    if (!ui) return false;
    if (isFake) {
        ui->Disable();
        // The record lets go of the root first, so that erasing the record leaves the object
        // alive.
        ui->ReleaseRootGameObject();
    }
    ui_contents_group.erase(uiId);
    return true;
}

} // namespace game
