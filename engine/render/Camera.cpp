/*
 * Keeps a shared list of the enabled cameras, picks the main one and the drawing order from it,
 * and works out how places in the scene become pixels. OnEnable and OnDisable maintain the list
 * that the static methods and Draws walk. Main creates a standard camera when no other one shows
 * the screen.
 */
#include "Camera.h"

#include "engine/system/Screen.h"

using namespace std;

namespace Engine {
namespace {
	struct Cameras {
		vector<Ref<Camera>> enabled;
		// Draws scenes that have no camera of their own.
		Ref<Camera> standard;
	};
	Cameras &cameras = Service<Cameras>();
}

Ref<Camera> Camera::Main()
{
	Ref<Camera> first;
	for(Ref<Camera> c : cameras.enabled) {
		const bool showsScreen = c && !c->target && c != cameras.standard;
		// The first camera that fits is kept until a tagged one replaces it. Among several tagged
		// ones the last in the list wins.
		if(showsScreen && (!first || c->node->tag == "MainCamera"))
			first = c;
	}
	if(first)
		return first;

	if(!cameras.standard) {
		Ref<Node> node = NewNode("MainCamera");
		KeepAcrossScenes(node);
		cameras.standard = node->Add<Camera>();
	}
	return cameras.standard;
}

vector<Ref<Camera>> Camera::All()
{
	// Main may create a camera and so lengthen the list, which must not happen during the loop
	// below.
	Ref<Camera> main = Main();
	vector<Ref<Camera>> all;
	for(Ref<Camera> c : cameras.enabled) {
		const bool isUsed = c && (c == main || c != cameras.standard);
		if(isUsed && (!c->target || c->target->Width() > 0))
			all.push_back(c);
	}
	// Cameras with a target come first, since others show their pictures.
	ranges::stable_sort(all, {}, [](const Ref<Camera> &c) { return pair(!c->target, c->depth); });
	return all;
}

float Camera::HalfHeight() const { return halfHeight > 0 ? halfHeight : Screen::Units().y / 2 / Screen::UNITS_PER_SCENE_UNIT; }
Vec2 Camera::Pixels() const { return target ? Vec2{float(target->Width()), float(target->Height())} : Screen::Pixels(); }

Transform Camera::View() const
{
	const Vec2 pixels = Pixels();
	const float screenScale = Screen::PixelsPerUnit() * Screen::UNITS_PER_SCENE_UNIT;
	// With a halfHeight of 5 and a picture 1000 pixels high, a scene unit takes 1000 / 2 / 5 = 100
	// pixels. Otherwise the screen's scale is used, in proportion to the picture's height.
	const float scale = halfHeight > 0 ? pixels.y / 2 / halfHeight : screenScale * pixels.y / Screen::Pixels().y;

	// Without the scale, which comes from a canvas when the camera stands on one.
	Transform look = node->World();
	for(Vec3 *axis : {&look.x, &look.y, &look.z}) {
		if(float length = axis->Length(); length > 0)
			*axis = *axis * (1 / length);
	}
	if(look.x == Vec3{1, 0, 0} && look.y == Vec3{0, 1, 0}) {
		// Puts the camera's place in the middle: at x = 2, with scale 100 and 800 pixels of width,
		// the origin is 400 - 200 = 200, and x = 2 lands on 400.
		const Vec3 origin{pixels.x / 2 - look.at.x * scale, pixels.y / 2 - look.at.y * scale, 0};
		return {{scale, 0, 0}, {0, scale, 0}, {0, 0, 1}, origin};
	}

	auto toPixels = [&](Vec3 v) {
		// Only x and y are turned into the camera's view; z stays that of the scene.
		const Vec3 u = look.UnapplyBasis(v);
		return Vec3{u.x * scale, u.y * scale, v.z};
	};
	const Vec3 at = toPixels(look.at * -1);

	return {toPixels({1, 0, 0}), toPixels({0, 1, 0}), toPixels({0, 0, 1}), {at.x + pixels.x / 2, at.y + pixels.y / 2, 0}};
}

bool Camera::Draws(const Node &node) const
{
	if(layers.Size() > 0)
		return layers.Has(node.layer);
	for(const Ref<Camera> &other : cameras.enabled) {
		if(other && other->layers.Size() > 0 && other->layers.Has(node.layer))
			return false;
	}
	return true;
}

bool Camera::HaveLayers()
{
	return ranges::any_of(cameras.enabled, [](const Ref<Camera> &c) { return c && c->layers.Size() > 0; });
}

void Camera::OnEnable() { cameras.enabled.push_back(this); }
void Camera::OnDisable() { erase(cameras.enabled, Ref<Camera>(this)); }

REFLECT(Camera, Component) { FIELDS(halfHeight, layers, depth, wantsDepth); }
}
