/*
 * Both masks narrow the painter's current state and do not restore it themselves, so the clipping
 * applies to what is drawn next under that state. ShapeMask also sets a material that looks up the
 * picture at each pixel.
 */
#include "Mask.h"

#include "Image.h"
#include "engine/render/Painter.h"

using namespace std;

namespace Engine {
void ShapeMask::OnDraw(Painter &painter)
{
	Ref<Image> image = node->Get<Image>();
	if(!image || image->sprite.empty())
		return;

	// The material is kept between frames and made anew only when the image's sprite changes.
	if(!material || shownSprite != image->sprite) {
		shownSprite = image->sprite;
		material = Material::ForShader("UI/ShapeMask");
		material->SetTexture("_Mask", Sprites::AsTexture(shownSprite));
	}

	// Finds the place in the picture that belongs to a pixel.
	const Transform &place = painter.Current().place;
	Rect box = painter.Bounds();
	auto toPicture = [&](float x, float y) {
		const Vec3 p = place.UnapplyBasis(Vec3{x, y, place.at.z} - place.at);
		return Vec2{(p.x - box.left) / box.Width(), (box.top - p.y) / box.Height()};
	};

	// Three pixels are enough, as the mapping is linear. It is worked out at each draw because the
	// node may have moved.
	const Vec2 origin = toPicture(0, 0);
	const Vec2 right = toPicture(1, 0) - origin;
	const Vec2 up = toPicture(0, 1) - origin;
	material->SetVector("_MaskX", {right.x, up.x, origin.x, 0});
	material->SetVector("_MaskY", {right.y, up.y, origin.y, 0});

	painter.ClipTo(box);
	MaterialState *mask = painter.Intern(material->GetState());
	painter.Current().shape = mask;
	painter.Current().material = mask;
}

void RectMask::OnDraw(Painter &painter) { painter.ClipTo(painter.Bounds()); }

REFLECT(ShapeMask, Component) {}
REFLECT(RectMask, Component) {}
}
