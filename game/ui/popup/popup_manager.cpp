#include "game/ui/popup/popup_manager.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/dropdown.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/common_popups/popup_exit.h"
#include "game/ui/popup/popup_afterimage.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

// Returns null while the game has no static canvas.
static Ref<Object> LayerOf(PopupPlace place) {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    if (!canvas) return {};
    switch (place) {
        case PopupPlace::Popups: return canvas->PopupLayer;
        case PopupPlace::RewardEffects: return canvas->RewardEffectLayer;
        case PopupPlace::Phone: return canvas->MobilePopupLayer;
        case PopupPlace::ScreenRoot: return canvas->ScreenRootObject;
        case PopupPlace::Errors: return canvas->ErrorPopupLayer;
    }
    return {};
}

// Returns the popups of a layer in drawing order.
std::vector<Ref<Popup>> CPopupManager::PopupsOn(PopupPlace place) {
    std::vector<Ref<Popup>> popups;
    if (Ref<Object> layer = LayerOf(place))
        for (Ref<Object> child : layer->Children())
            if (Ref<Popup> popup = child->Get<Popup>()) popups.push_back(popup);
    return popups;
}

static bool IsOn(PopupPlace place, Ref<Popup> popup) {
    std::vector<Ref<Popup>> all = CPopupManager::PopupsOn(place);
    return std::find(all.begin(), all.end(), popup) != all.end();
}

// Opening.

// Some layouts come with the application: they open before the first download, and whatever a package holds.
static AssetOrigin OriginOf(std::string_view layout) {
    using enum POPUP_TYPE;
    for (POPUP_TYPE shipped :
         {BASE_POPUP, CDN_POPUP, DATA_DAOWNLOAD, DEVICE_PERMISSION, DEVICE_PERMISSION2, DATA_CHOICE, ACCOUNT_LINK, EXIT_POPUP})
        if (LayoutOf(shipped) == layout) return AssetOrigin::BuiltIn;
    return AssetOrigin::Package;
}

Ref<Template> CPopupManager::CreatePopupUI(POPUP_TYPE type, std::string_view themePath) {
    Instance().LoadedPopup = type;
    std::string failure = "it has no layout";
    for (std::string_view path : {themePath, LayoutOf(type)}) {
        if (path.empty()) continue;
        try {
            return Template::Load(path, OriginOf(path));
        } catch (const LayoutError& error) {
            failure = error.what();
        }
    }
    Log(LogLevel::Warning, std::string("The popup ") + NameOf(NamesOf(type), long(type)) + " cannot be opened: " + failure);
    return {};
}

// The open list of a drop-down has the focus. It lies above everything, and would take the popup's first tap.
static void CloseOpenList() {
    if (auto* dropdown = dynamic_cast<Dropdown*>(Input::Focused().Get())) dropdown->Close();
}

Ref<Popup> CPopupManager::SetPopupUI(POPUP_TYPE type, Maker make, PopupPlace place, std::string_view themePath) {
    CPopupManager& manager = Instance();
    if (place == PopupPlace::Phone) RemoveMobileNoti(); // At most one is open.
    Ref<Template> layout = CreatePopupUI(type, themePath);
    Ref<Object> layer = LayerOf(place);
    if (!layout || !layer) return {};
    CloseOpenList();
    Ref<Popup> popup = make(*layout->Copy(layer));
    popup->PopupType = type;
    if (place == PopupPlace::Phone) manager.mobilePopup = popup;
    else if (place != PopupPlace::RewardEffects) manager.CurrentPopup = popup;
    if (place == PopupPlace::Popups || place == PopupPlace::Errors) manager.PopupStack.push_back(popup);
    return popup;
}

// Closing.

void CPopupManager::Discard(Ref<Popup> popup) {
    CPopupManager& manager = Instance();
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    bool isOnScreen = popup && popup->GetObject().IsActive() && (IsOn(PopupPlace::Popups, popup) || IsOn(PopupPlace::Errors, popup));
    // A restart may have changed the language, in which the closed popup's texts have no room.
    bool isRestarting = CSharedParameter::Instance().isRestartApplication;
    if (isOnScreen && !isRestarting) PopupAfterimage::Show(popup->GetObject(), canvas->AfterimageLayer);
    std::erase(manager.PopupStack, popup); // The object itself is destroyed only at the end of the frame.
    if (manager.mobilePopup == popup) manager.mobilePopup = {};
    if (manager.CurrentPopup == popup) manager.CurrentPopup = {};
    if (popup) popup->GetObject().DetachAndDestroy();
}

// Frees what only the closed popups used, once they have been destroyed.
static Async<> UnloadUnusedAssets() {
    co_await NextFrame();
    CAssetService::ClearUnusedAssets();
}

void CPopupManager::RemovePopup(Ref<Popup> popup) {
    if (!popup) return;
    Discard(popup);
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool(); // This frees the assets that only the popup used.
}

void CPopupManager::RemoveCurrentPopup() {
    if (std::vector<Ref<Popup>> popups = GetPopupStack(); !popups.empty()) RemovePopup(popups.back());
}

void CPopupManager::RemovePopupType(POPUP_TYPE type) {
    while (Ref<Popup> popup = FindShowPopup(type)) RemovePopup(popup);
}

void CPopupManager::RemoveAllPopup() {
    CPopupManager& manager = Instance();
    manager.RunWhileAlive(UnloadUnusedAssets());
    if (Ref<Popup> error = FindShowPopup(POPUP_TYPE::NETWORK_ERROR)) { // It takes the place of all others.
        for (Ref<Popup> popup : GetPopupStack())
            if (popup->PopupType != POPUP_TYPE::NETWORK_ERROR) RemovePopup(popup);
        manager.CurrentPopup = error;
        return;
    }
    for (Ref<Popup> popup : PopupsOn(PopupPlace::Popups)) Discard(popup);
    // Films and effects lie on the same layer.
    if (Ref<Object> layer = LayerOf(PopupPlace::Popups))
        for (Ref<Object> left : layer->Children()) left->DetachAndDestroy();
    // Errors stay on the screen until they are answered, but they are no longer stacked.
    manager.PopupStack.clear();
    manager.CurrentPopup = {};
}

void CPopupManager::RemoveErrorPopup() {
    for (Ref<Popup> popup : PopupsOn(PopupPlace::Errors)) Discard(popup);
}

void CPopupManager::RemoveMobileNoti() { Discard(Instance().mobilePopup); }

// Queries.

std::vector<Ref<Popup>> CPopupManager::GetPopupStack() {
    std::erase(Instance().PopupStack, nullptr); // Some popups have destroyed themselves.
    return Instance().PopupStack;
}

bool CPopupManager::IsOpen(Ref<Popup> popup) { return popup && !popup->GetObject().IsRoot(); } // Closing detaches it at once.

Async<> CPopupManager::WaitUntilClosed(Ref<Popup> popup) {
    return Until([popup] { return !IsOpen(popup); });
}

Ref<Popup> CPopupManager::FindShowPopup(POPUP_TYPE type) {
    for (Ref<Popup> popup : GetPopupStack())
        if (popup->PopupType == type) return popup;
    return {};
}

static Ref<Popup> LastOf(const std::vector<Ref<Popup>>& popups) { return popups.empty() ? nullptr : popups.back(); }

Ref<Popup> CPopupManager::GetCurrentPopup() {
    Ref<Popup> current = Instance().CurrentPopup;
    return current ? current : LastOf(GetPopupStack());
}

void CPopupManager::ToFront(Ref<Popup> popup) {
    if (!IsOn(PopupPlace::Popups, popup)) return;
    popup->GetObject().ToFront();
    Instance().CurrentPopup = popup;
}

bool CPopupManager::HasSomePopup() {
    Ref<Object> layer = LayerOf(PopupPlace::Popups);
    return !GetPopupStack().empty() || (layer && layer->ChildCount());
}

bool CPopupManager::HasErrorPopup() { return !PopupsOn(PopupPlace::Errors).empty(); }

bool CPopupManager::HasMobileNoti() { return bool(Instance().mobilePopup); }

bool CPopupManager::IsRewardEffectPopup() { return !PopupsOn(PopupPlace::RewardEffects).empty(); }

bool CPopupManager::BackKeyEvent() {
    Ref<Popup> popup = Popup_Exit::Shown(); // The only popup of the error layer that takes the key.
    if (!popup) popup = Instance().mobilePopup;
    if (!popup) popup = LastOf(PopupsOn(PopupPlace::Popups));
    if (popup) popup->OnBackKeyPress();
    return bool(popup);
}

} // namespace game
