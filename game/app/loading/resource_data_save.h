// Sits on a widget that shows one large asset, and lets go of it with the widget.
#pragma once
#include "engine/core/component.h"
#include "game/data/resources/resource_data.h"

namespace game {

class ResourceDataSave : public Component {
    COMPONENT(ResourceDataSave)
  public:
    void SaveResourceData(std::shared_ptr<const CResourceData> resourceData);
    void RemoveDynamicResource();

  private:
    void OnDestroy() override { RemoveDynamicResource(); }

    std::shared_ptr<const CResourceData> ResourceData;
};

} // namespace game
