/*
 * Computes sizes and scales that make scene objects and canvas nodes fill the screen. Adapter and
 * FullScreenImage remember the last size they fitted and work again only when it changes, while
 * the other components fit once at their start. Scene objects are measured against what the main
 * camera sees, canvas nodes against the canvas or the screen's shape. Pictures that must keep
 * their proportions take the larger of two scales, so one direction may reach beyond the edge.
 */
#include "ScreenFit.h"

#include "client/View.h"
#include "engine/anim/Skeleton.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprites.h"
#include "engine/system/Screen.h"
#include "engine/ui/MeshRenderer.h"

using namespace std;

namespace Rivu {
namespace {
	// How much a picture has to grow until it covers the area.
	float CoverScale(Vec2 picture, Vec2 area) { return max(area.x / picture.x, area.y / picture.y); }

	// What the scene's camera sees, in units of the scene.
	Vec2 VisibleSize()
	{
		// A half height of 5 at an aspect ratio of 1.5 gives a view of 15 by 10.
		const float height = 2 * Camera::Main()->HalfHeight();
		return {height * Screen::AspectRatio(), height};
	}
}

void Adapter::OnFrame()
{
	const Vec2 screen = Screen::Pixels();
	// OnStart fits without filling in these fields, so the first frame fits once more.
	if(oldScreenWidth == int(screen.x) && oldScreenHeight == int(screen.y))
		return;
	oldScreenWidth = int(screen.x);
	oldScreenHeight = int(screen.y);
	Fit();
}

void Adapter::Fit()
{
	// The camera comes first: if it is the main one, the sprite and the plane below are fitted to
	// the view that it sets here.
	ScaleCamera();
	FitSpriteToView();
	MoveUIRect();
	StretchPlane();
}

void Adapter::ScaleCamera()
{
	if(Ref<Camera> camera = node->Get<Camera>())
		camera->halfHeight = Screen::Units().y / 2 / Screen::UNITS_PER_SCENE_UNIT;
}

void Adapter::FitSpriteToView()
{
	Ref<SpriteRenderer> renderer = node->Get<SpriteRenderer>();
	const Sprite *picture = renderer ? Sprites::Find(renderer->sprite) : nullptr;
	if(!picture)
		return;
	// A size set on the node wins over the picture's own, which must first be converted to units
	// of the scene.
	const Vec2 size = node->WholeSize() != Vec2() ? node->WholeSize() : picture->size * (1 / Screen::UNITS_PER_SCENE_UNIT);
	// Both directions are scaled separately, so the view is filled exactly but the picture may be
	// distorted.
	node->localScale = {VisibleSize().x / size.x, VisibleSize().y / size.y, 0};
}

// Moves the node's origin to the lower left corner of the canvas.
void Adapter::MoveUIRect()
{
	// Nodes outside a canvas, and those that draw something themselves, keep their place.
	if(!node->FindAbove<Canvas>() || node->Get<Renderer>())
		return;
	// A canvas of 1280 by 720 puts the node at -640, -360.
	if(Ref<Node> canvas = FindByPath("/Canvas"))
		node->localPos = {-canvas->WholeSize().x / 2, -canvas->WholeSize().y / 2, 0};
}

void Adapter::StretchPlane()
{
	// The width and the height of a plane's model.
	constexpr float PLANE_SIZE = 10;
	// The model lies flat in x and z, so the view's height goes to z. A view 20 wide gives an x
	// scale of 2.
	if(node->Get<MeshRenderer>())
		node->localScale = {VisibleSize().x / PLANE_SIZE, 1, VisibleSize().y / PLANE_SIZE};
}

void FullScreenImage::OnFrame()
{
	// The canvas takes a new screen size only at the end of a frame: compare in every frame.
	const Vec2 canvas = canvasRT ? canvasRT->WholeSize() : Vec2();
	// Without a canvas the size stays 0 by 0, equal to the initial fields, and nothing is scaled.
	if(width == int(canvas.x) && height == int(canvas.y))
		return;
	width = int(canvas.x);
	height = int(canvas.y);
	// A picture of 1000 by 500 on a canvas of 1200 by 800 needs 1.2 and 1.6; 1.6 covers both
	// directions.
	const float scale = CoverScale(node->WholeSize(), canvas);
	node->localScale = {scale, scale, scale};
}

void UISpineAdapt::OnStart()
{
	const float scale = CoverScale(node->WholeSize(), FindAny<Canvas>()->Size());
	node->localScale = {scale, scale, 1};
}

void UISpineAdaptLoading::OnStart()
{
	constexpr float MAX_HIGH_RATIO = 1.7f;
	constexpr float MIN_WIDE_RATIO = 1.8f;
	constexpr float DRAWN_HEIGHT = 640;
	const float ratio = Screen::AspectRatio();
	const char *animation = ratio > MIN_WIDE_RATIO ? "main_start_iPhoneX" : "main_start";
	// Ratios below 1.7 replace the choice above and also scale the node by height. From 1.7 to 1.8
	// the plain animation stays, unscaled.
	if(ratio < MAX_HIGH_RATIO) {
		animation = "main_start_ipad";
		const float scale = Screen::Units().y / DRAWN_HEIGHT;
		node->localScale = {scale, scale, 1};
	}
	node->Get<Skeleton>()->Play(animation, Skeleton::LOOP);
}

REFLECT(Adapter, Component) {}
REFLECT(FullScreenImage, Component) { FIELDS(canvasRT); }
REFLECT(UISpineAdapt, Component) {}
REFLECT(UISpineAdaptLoading, Component) {}
}

namespace AppWidgets {
void UIFullScreen::FullScreen(Ref<Node> rectTran, float standardWidth, float standardHeight, FullType fullType, bool resizeByScale)
{
	const float design = standardWidth / standardHeight;
	const float screen = Screen::AspectRatio();
	const Vec2 ownSize = rectTran->WholeSize();
	Vec2 size = ownSize;

	if(fullType == Fit) {
		Ref<Canvas> canvas = rectTran->FindAbove<Canvas>();
		// The factor comes from the standard size but is applied to the node's own, which keeps
		// its proportions.
		size = ownSize * Rivu::CoverScale({standardWidth, standardHeight}, canvas ? canvas->Size() : Screen::Units());
	}
	else if(fullType == MatchWidth || (fullType == ExpandFull && screen >= ownSize.x / ownSize.y)) {
		// With a standard of 1000 by 500, a screen ratio of 2.5 widens 1000 to 1250. Narrower
		// screens than the design keep the standard width. The height follows the node's
		// proportions.
		size.x = floor(standardWidth * max(screen / design, 1.f));
		size.y = size.x * ownSize.y / ownSize.x;
	}
	else {
		// The counterpart for height: on a square screen the same standard grows from 500 to 1000,
		// and wider screens than the design keep 500.
		size.y = floor(standardHeight * max(design / screen, 1.f));
		size.x = ownSize.x * size.y / ownSize.y;
	}

	size = {floor(size.x), floor(size.y)};
	// The scale is counted from the standard size, not from the node's own.
	if(resizeByScale)
		rectTran->localScale = {size.x / standardWidth, size.y / standardHeight, 1};
	else
		rectTran->SetWholeSize(size);
}

REFLECT(UIFullScreen, Component) { FIELDS(StandardWidth, StandardHeight, fullType, ResizeByScale); }
}
