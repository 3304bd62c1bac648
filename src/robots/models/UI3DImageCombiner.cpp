/*
 * Packs the scene's small pictures into one texture on creation, then dresses quads by giving them
 * the shared material and the corner coordinates of their picture. The static call goes through
 * the scene's instance to the one that does the work.
 */
#include "robots/models/UI3DImageCombiner.h"

#include "engine/ui/Atlas.h"
#include "engine/view/MeshView.h"

COMPONENT(UI3DImageCombiner, images)

void UI3DImageCombiner::onCreated() {
  OnePerScene::onCreated();
  // Empty entries must go before packing: ApplyImageToTarget uses an index into `images` as the
  // index into the atlas.
  std::erase(images, nullptr);
  std::vector<const engine::Image*> pixels;
  for (const auto& image : images) pixels.push_back(&image->image());
  atlas = engine::pack(pixels, 1, 1024);
  sharedMat = std::make_shared<engine::Material>();
  sharedMat->useShader("Unlit/Transparent");
  sharedMat->queue += 200;
  // Only the size of the packed picture is needed on.
  sharedMat->texture = engine::Texture::make(std::move(atlas.image), "UI3DImageCombiner");
}

void UI3DImageCombiner::ApplyImage(Object& tgt, const std::string& imageName) {
  if (instance) instance->ApplyImageToTarget(tgt, imageName);
}

void UI3DImageCombiner::ApplyImageToTarget(Object& tgt, const std::string& imageName) {
  const auto view = tgt.component<engine::MeshView>();
  if (!view || !view->mesh) return;
  for (size_t i = 0; i < images.size(); ++i) {
    const std::string& path = images[i]->name;
    // "marks/blob_shadow" is found as "blob_shadow". Without a slash, rfind gives npos, npos + 1
    // wraps to 0, and the whole name is compared.
    if (path.substr(path.rfind('/') + 1) != imageName) continue;
    const engine::Rect at = atlas.uv(i);
    view->materials = {sharedMat};
    view->mesh->setUvs({{at.x, at.top()}, {at.right(), at.top()}, {at.x, at.y}, {at.right(), at.y}});
    return;
  }
}
