/*
 * Fades the table's parts of the effects' layer while the sea is hidden, through one shared fade
 * that Update steps and OnDraw reads.
 */
#include "LayerPart.h"

#include "SideButtons.h"
#include "client/fish/places/TableStage.h"
#include "engine/render/Painter.h"

namespace Rivu {
void LayerPart::OnDraw(Painter &painter) { painter.Current().alpha *= Alpha(); }

void LayerPart::Update()
{
	constexpr float FADE_SECONDS = 0.25f;
	// An entrance comes at one stroke.
	const float goingSeconds = TableStage::IsSceneShown() ? Time::StepTime() : FADE_SECONDS;
	absence.Step(HidesWithSea::IsSeaHidden(), {.comingSeconds = goingSeconds, .restSeconds = 0, .goingSeconds = FADE_SECONDS});
}

// At a depth of 0.25 a part of the table has alpha 0.75.
float LayerPart::Alpha() const { return IsOfShow() ? 1 : 1 - absence.Depth(); }

REFLECT(LayerPart, Component) {}
}
