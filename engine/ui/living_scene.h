// Adds the people to the place that its object's image shows. For a picture X, they are the overlays of the sheet X_figures, from back to
// front. They breathe and blink. A picture without such a sheet stays as it is.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/overlays.h"

namespace engine {

class LivingScene : public Widget {
    COMPONENT(LivingScene)
  private:
    void OnWake() override;
    void OnLate() override;

    void OnResize() override { PlaceFigures(); }

    void ReplaceFigures();
    void PlaceFigures() const;

    struct Figure {
        Overlay overlay;
        Ref<Object> object;
    };

    Ref<Image> image;
    // The place whose figures are shown.
    Sprite place;
    std::vector<Figure> figures;
};

} // namespace engine
