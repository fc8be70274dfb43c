/*
 * Turns the node tree into draw steps, camera by camera. For each camera, DrawNodes walks the tree
 * and collects calls and touch areas, Sort puts the calls in order and splits them where effects
 * apply, and DrawCamera notes steps that alternate between ranges of calls and effects. The
 * members `state`, `view` and `drawing` are shared along the way, so Copy and DrawAlone, which
 * effects call in the middle of a frame, set the state aside first. Handlers for changed sizes run
 * after all cameras.
 */
#include "ScenePainter.h"

#include "Camera.h"
#include "Material.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/Component.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Engine {
struct ScenePainter::Effect {
	Ref<Component> component;
	DrawOrder last;

	// EffectsOf lists only components that passed this same cast, so it succeeds here.
	PostProcess &Process() const { return dynamic_cast<PostProcess &>(*component); }
};

struct ScenePainter::CachedResult {
	Obj<Texture> picture;
	// The first effect that still has to run.
	size_t nextEffect = 0;
};

// Turns the pixel back into the component's units, then measures to the nearest edge of the box;
// inside the box both parts are 0. With a scale of 2 and `place.at` (100, 50), pixel (110, 50)
// becomes (5, 0), which is 2 away from a box that ends at x = 3.
float TouchArea::Distance(Vec2 pixel, const Rect &toBox) const
{
	// Inverts x and y alone: the depth does not matter, and its scale may be 0.
	const float size = place.x.x * place.y.y - place.x.y * place.y.x;
	const bool isMasked = pixel.x < mask.left || pixel.x > mask.right || pixel.y < mask.bottom || pixel.y > mask.top;
	if(isMasked || size == 0)
		return numeric_limits<float>::infinity();
	const Vec2 distance{pixel.x - place.at.x, pixel.y - place.at.y};
	const Vec2 at{(distance.x * place.y.y - distance.y * place.y.x) / size, (distance.y * place.x.x - distance.x * place.x.y) / size};
	const float x = max({toBox.left - at.x, 0.f, at.x - toBox.right});
	const float y = max({toBox.bottom - at.y, 0.f, at.y - toBox.top});
	return sqrt(x * x + y * y);
}

Rect TouchArea::OnScreen() const { return place.BoundsOf(box).Intersection(mask); }

void ScenePainter::Paint()
{
	Clear();
	touchAreas.clear();
	drawing = this;
	bool clears = true;
	for(Ref<Camera> camera : Camera::All()) {
		// A camera with a target is always cleared and does not use up `clears`, as the exchange
		// is then skipped. Of the cameras on the screen, the first clears and the later ones draw
		// over it.
		if(camera)
			DrawCamera(*camera, camera->target || exchange(clears, false));
	}
	drawing = nullptr;

	// The list is emptied before the handlers run, so sizes noted from now on wait for the next
	// frame. A node may be gone by its turn, hence the tests.
	for(Ref<Node> node : exchange(resized, {})) {
		if(node) {
			for(Ref<Component> c : node->GetAll<Component>()) {
				if(c && c->IsActive())
					RunGuarded("OnRectChange", [&] { c->OnRectChange(); });
			}
		}
	}
}

void ScenePainter::Copy(const Texture &source, const Obj<RenderTarget> &target, const Material &material)
{
	const SavedState saved(*this);
	// A fresh state keeps the mask, place and look of the node drawn last out of the copy.
	state = {};
	const Vec2 size = target ? Vec2{float(target->Width()), float(target->Height())} : Screen::Pixels();
	UseMaterial(material);
	DrawRegion(source.GetRegion(), {0, 0, size.x, size.y}, {});
	// Clearing to transparent first is what makes the copy replace the old picture, even where the
	// material lets it show through.
	AddStepForNewCalls(target, Color{0, 0, 0, 0});
}

// Takes the place from the node's world transform and the current camera's `view`, not from a walk
// down the tree, so nothing that ancestors put into the state applies. The step clears nothing:
// the target keeps what it already holds.
void ScenePainter::DrawAlone(Component &component, int surface, const Obj<MaterialState> &material, const Obj<RenderTarget> &target)
{
	const SavedState saved(*this);
	state = {};
	static_cast<LayoutRect &>(state) = component.node->AsLayoutRect();
	state.place = view * component.node->World();
	state.material = Intern(material);
	state.surface = surface;
	component.OnDraw(*this);
	AddStepForNewCalls(target);
}

void ScenePainter::Draw(const Node &node)
{
	if(!node.active || node.isBeingDestroyed || (node.components.empty() && node.children.empty()))
		return;

	const SavedState saved(*this);
	const State &above = saved.state;
	const bool wasInGroup = IsInGroup();
	static_cast<LayoutRect &>(state) = node.LayoutRectIn(above);
	state.place = above.place * node.PlaceIn(above);
	// Multiplied on the right, so it scales about the node's own origin, and children inherit it
	// through `state.place`. The layout size stays the same, so an animated scale does not count
	// as a resize.
	if(node.effectScale != 1)
		state.place = state.place * Transform::Of({}, {}, {node.effectScale, node.effectScale, 1});

	// These belong to one node alone; without the reset, children would take over those of their
	// parent.
	state.decorated = nullptr;
	state.bent = nullptr;
	if(node.drawnSize != state.size) {
		node.drawnSize = state.size;
		resized.push_back(const_cast<Node *>(&node));
	}

	// Decided anew for each node, since a child may be on a layer that the camera draws although
	// its parent is not. So a hidden node's children are still visited.
	state.isHidden = layeredCamera && !layeredCamera->Draws(node);
	using Role = Component::DrawingRole;

	// Three rounds, whatever the order of the components: those that lead, then what decorators
	// put below, then the remaining content.
	for(Component *c : node.components) {
		if(c->IsActive() && c->drawingRole == Role::LEADS)
			RunGuarded("OnDraw", [&] { c->OnDraw(*this); });
	}
	for(Component *c : node.components) {
		if(c->IsActive() && c->drawingRole == Role::DECORATES) {
			state.decorated = &node;
			RunGuarded("OnDrawBelow", [&] { c->OnDrawBelow(*this); });
		}
	}
	for(Component *c : node.components) {
		if(c->IsActive() && c->drawingRole != Role::LEADS && c->hooks & (Component::Hook::DRAW | Component::Hook::TOUCHES)) {
			RunGuarded("OnDraw", [&] { c->OnDraw(*this); });
			// After OnDraw, so that the area gets the order and mask that the component left in
			// the state.
			AddTouchArea(*c);
		}
	}

	for(const Node *child : node.children)
		Draw(*child);
	// Only the outermost node of a group closes it, after its children; nodes inside leave it
	// open.
	if(!wasInGroup)
		EndGroup();
}

vector<ScenePainter::Effect> ScenePainter::EffectsOf(const Camera &camera)
{
	vector<Effect> effects;
	for(Component *component : camera.node->components) {
		if(!component->IsActive())
			continue;
		auto *process = dynamic_cast<PostProcess *>(component);
		if(process && process->HasWork())
			effects.push_back({component, process->LastOrder()});
	}
	return effects;
}

ScenePainter::CachedResult ScenePainter::FindCachedResult(const vector<Effect> &effects, Vec2 size)
{
	// Goes from the last effect to the first, as a later result spares more work. If the second of
	// three effects has a picture, `nextEffect` is 2 and only the third runs.
	for(size_t i = effects.size(); i > 0; --i) {
		Obj<Texture> picture;
		RunGuarded("ReuseResult", [&] { picture = effects[i - 1].Process().ReuseResult(int(size.x), int(size.y)); });
		if(picture)
			return {.picture = picture, .nextEffect = i};
	}
	return {};
}

void ScenePainter::DrawCamera(Camera &camera, bool clears)
{
	const vector<Effect> effects = EffectsOf(camera);
	const Vec2 size = camera.Pixels();
	auto acquireTarget = [&] { return RenderTargetPool::Acquire(int(size.x), int(size.y)); };

	const CachedResult cached = FindCachedResult(effects, size);
	const size_t first = cached.nextEffect;
	Obj<RenderTarget> into = first == effects.size() ? camera.target : acquireTarget();

	// Nodes are walked even when a cached picture hides them, because touch areas and the layers
	// above are still needed. DrawGroups may add calls of its own, so `from` is taken afterwards.
	vector<Obj<RenderTarget>> groups = DrawNodes(camera);
	const size_t from = Calls().size();
	vector<DrawOrder> lastOrders;
	for(const Effect &effect : effects)
		lastOrders.push_back(effect.last);
	// For each effect, the end of the calls to which it applies. The end of all calls follows.
	vector<size_t> ends = Sort(lastOrders);
	ends.push_back(Calls().size());

	if(cached.picture) {
		DrawStep reuse;
		reuse.target = into;
		reuse.copy = PictureCopy{.source = cached.picture};
		AddStep(reuse);
		// A cached picture comes from effect `first - 1`, so `first` is at least 1 here. It
		// already contains the calls before that end.
		if(ends[first] > ends[first - 1])
			AddStepForCalls(into, ends[first - 1], ends[first]);
	}
	else {
		// Targets start transparent, since other nodes show them.
		const Color background{0, 0, 0, camera.target ? 0.f : 1.f};
		// Noted even without calls, since the target still has to be cleared.
		AddStepForCalls(into, from, ends[0], clears ? optional(background) : nullopt);
	}

	if(!cached.picture || first < effects.size())
		RunGuarded("command buffer", [&] { camera.commandBuffers.Call(); });

	for(size_t i = first; i < effects.size(); ++i) {
		// The last effect draws into the camera's own target, the others into temporary ones.
		// `into` is therefore always a temporary target when it is released.
		Obj<RenderTarget> next = i + 1 == effects.size() ? camera.target : acquireTarget();
		RunGuarded("OnPicture", [&] { effects[i].Process().OnPicture(into, next); });
		RenderTargetPool::Release(into);
		into = next;
		// The layers above the effect.
		if(ends[i + 1] > ends[i])
			AddStepForCalls(into, ends[i], ends[i + 1]);
	}

	// Released only now, because the steps above show the groups' pictures.
	for(Obj<RenderTarget> &group : groups)
		RenderTargetPool::Release(group);
}

vector<Obj<RenderTarget>> ScenePainter::DrawNodes(Camera &camera)
{
	view = camera.View();
	state = {};
	state.place = view;
	layeredCamera = Camera::HaveLayers() ? &camera : nullptr;
	isOnScreen = !camera.target;
	Draw(SceneRoots::Scene());
	Draw(SceneRoots::Kept());
	return DrawGroups(camera.Pixels(), view);
}

void ScenePainter::AddTouchArea(Component &component)
{
	if(!isOnScreen || state.isHidden || !state.takesTouches || !(component.hooks & Component::Hook::TOUCHES))
		return;

	if(component.TakesTouches()) {
		touchAreas.push_back({
			.owner = &component,
			.order = state.order,
			.place = state.place,
			.box = component.TouchBox(Bounds()),
			.drawn = Bounds(),
			.mask = state.mask,
		});
	}
}

void ScenePainter::AddStepForNewCalls(const Obj<RenderTarget> &target, optional<Color> clearColor)
{
	// Sort appends the collected calls, so the count before it is where the new ones begin.
	const size_t from = Calls().size();
	Sort();
	AddStepForCalls(target, from, Calls().size(), clearColor);
}

// The range includes `from` but not `to`. The step keeps the current view, as the next camera
// overwrites the member.
void ScenePainter::AddStepForCalls(const Obj<RenderTarget> &target, size_t from, size_t to, optional<Color> clearColor)
{
	DrawStep step;
	step.target = target;
	step.firstCall = uint32_t(from);
	step.callCount = uint32_t(to - from);
	step.clearColor = clearColor;
	step.view = view;
	AddStep(step);
}
}
