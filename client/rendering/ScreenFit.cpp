/*
 * Fits cameras, pictures and widgets to the shape of the screen. Adapter does so at the start and
 * whenever the pixel size changes; its camera step comes first, because the sprite and plane steps
 * read the main camera's height. FullScreenImage follows the size of its canvas, and UIFullScreen
 * computes a size on request.
 */
#include "ScreenFit.h"

#include "Camera.h"
#include "MeshRenderer.h"
#include "Screen.h"
#include "Sprites.h"
#include "View.h"

using namespace std;

namespace Rivu {
void Adapter::OnStart()
{
	designRatio = 640.f / 1136;
	Fit();
}

void Adapter::OnFrame()
{
	Vec2 screen = Screen::Pixels();
	if(oldScreenWidth == int(screen.x) && oldScreenHeight == int(screen.y))
		return;
	oldScreenWidth = int(screen.x);
	oldScreenHeight = int(screen.y);
	Fit();
}

void Adapter::Fit()
{
	screenRatio = Screen::Pixels().y / Screen::Pixels().x;
	ScaleCamera();
	FitSpriteToView();
	MoveUIRect();
	StretchPlane();
}

void Adapter::ScaleCamera()
{
	// Both cases meet at the design ratio. Narrower screens keep a half width of 5.68 units, so a
	// ratio of 0.75 gives a half height of 4.26; wider ones keep the half height of 3.2.
	if(Ref<Camera> camera = node->Get<Camera>())
		camera->SetHalfHeight(designRatio > screenRatio ? 3.2f : screenRatio * 1136 / 200);
}

void Adapter::FitSpriteToView()
{
	Ref<SpriteRenderer> renderer = node->Get<SpriteRenderer>();
	const Sprite *picture = renderer ? Sprites::Find(renderer->sprite) : nullptr;
	if(!picture)
		return;
	Vec2 size = node->Size() != Vec2() ? node->Size() : picture->size * 0.01f;
	float height = 2 * Camera::Main()->HalfHeight();
	// The ratio is height by width, so dividing by it gives the visible width: a height of 6.4 at
	// ratio 0.5 is 12.8 wide. Each direction is scaled by itself, which may distort the picture.
	node->localScale = {height / screenRatio / size.x, height / size.y, 0};
}

// Moves the node's origin to the lower left corner of the canvas.
void Adapter::MoveUIRect()
{
	if(!node->FindAbove<Canvas>() || node->Get<Renderer>())
		return;
	if(Ref<Node> canvas = FindByPath("/Canvas"))
		node->localPos = {-canvas->Size().x / 2, -canvas->Size().y / 2, 0};
}

// Planes measure 10 by 10.
void Adapter::StretchPlane()
{
	float height = 2 * Camera::Main()->HalfHeight();
	if(node->Get<MeshRenderer>())
		node->localScale = {height / screenRatio / 10, 1, height / 10};
}

void FullScreenImage::OnFrame()
{
	// The canvas takes a new screen size only at the end of a frame: compare in every frame.
	Vec2 all = canvasRT ? canvasRT->Size() : Vec2(), own = node->Size();
	if(width == int(all.x) && height == int(all.y))
		return;
	width = int(all.x);
	height = int(all.y);
	// The larger factor covers the canvas in both directions and lets the other one stick out.
	float scale = max(all.x / own.x, all.y / own.y);
	node->localScale = {scale, scale, scale};
}

REFLECT(Adapter, Component) {}
REFLECT(FullScreenImage, Component) { FIELDS(canvasRT); }
}

namespace AppWidgets {
void UIFullScreen::FullScreen(Ref<Node> rectTran, float standardWidth, float standardHeight, FullType fullType, bool resizeByScale)
{
	float design = standardWidth / standardHeight, screen = Screen::Pixels().x / Screen::Pixels().y;
	Vec2 own = rectTran->Size(), size = own;
	if(fullType == Fit) {
		Ref<Canvas> canvas = rectTran->FindAbove<Canvas>();
		Vec2 all = canvas ? canvas->Size() : Screen::Units();
		size = own * max(all.x / standardWidth, all.y / standardHeight);
	}
	else if(fullType == MatchWidth || (fullType == ExpandFull && screen >= own.x / own.y)) {
		// Never narrower than the standard: 1000 by 500 on a screen of ratio 2.5 becomes 1250
		// wide, on a narrower screen than 2 it stays 1000.
		size.x = floor(standardWidth * max(screen / design, 1.f));
		size.y = size.x * own.y / own.x;
	}
	else {
		size.y = floor(standardHeight * max(design / screen, 1.f));
		size.x = own.x * size.y / own.y;
	}
	size = {floor(size.x), floor(size.y)};
	if(resizeByScale)
		rectTran->localScale = {size.x / standardWidth, size.y / standardHeight, 1};
	else
		rectTran->SetSize(size);
}

REFLECT(UIFullScreen, Component) { FIELDS(StandardWidth, StandardHeight, fullType, ResizeByScale); }
}
