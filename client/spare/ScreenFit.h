// Fits backgrounds and cameras to screens of any shape.
#pragma once

#include "client/core/DesignSize.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Fits the cameras, full-screen sprites and planes of a scene whenever the screen changes.
class Adapter : public Component {
public:
	void OnStart() override { Fit(); }
	void OnFrame() override;

private:
	void Fit();
	void ScaleCamera();
	void FitSpriteToView();
	void MoveUIRect();
	void StretchPlane();

	int oldScreenWidth = 0, oldScreenHeight = 0;
};

// Scales a picture so that it covers the whole canvas.
class FullScreenImage : public Component {
public:
	void OnFrame() override;

	Ref<Node> canvasRT;

private:
	// The canvas to which the picture is fitted.
	int width = 0, height = 0;
};

// Scales an animated background to cover the canvas.
class UISpineAdapt : public Component {
public:
	void OnStart() override;
};

// Chooses the animation of the loading screen by the shape of the screen.
class UISpineAdaptLoading : public Component {
public:
	void OnStart() override;
};
}

namespace AppWidgets {
// Fits a node that was drawn for one screen size to the real one, once.
class UIFullScreen : public Component {
public:
	enum FullType { ExpandFull, MatchWidth, MatchHeight, Fit };
	friend constexpr const char *NamesOf(FullType) { return "ExpandFull MatchWidth MatchHeight Fit"; }

	static void FullScreen(Ref<Node> rectTran, float standardWidth, float standardHeight, FullType fullType, bool resizeByScale);
	void OnStart() override { FullScreen(node, StandardWidth, StandardHeight, fullType, ResizeByScale); }

	float StandardWidth = Rivu::Const::DESIGN_WIDTH, StandardHeight = Rivu::Const::DESIGN_HEIGHT;
	FullType fullType = ExpandFull;
	bool ResizeByScale = false;
};
}
