/*
 * Takes `fillAmount` as the only state of the progress: the tween changes it, and each frame
 * places the spark by it, so both move together.
 */
#include "TaskProgress.h"

#include "client/View.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
void TaskProgress::Set(float fraction)
{
	// A tween still running would overwrite the new value.
	Tween::Kill(fill->node);
	fill->fillAmount = fraction;
	SetParticlePosition();
}

void TaskProgress::MoveTo(float fraction)
{
	constexpr float FILL_SECONDS = 0.75f;
	if(fraction <= fill->fillAmount)
		return Set(fraction);
	Tween::Fill(fill->node, fraction, FILL_SECONDS);
}

// The ring fills clockwise from the top, and the spark sits at its end.
void TaskProgress::SetParticlePosition()
{
	float fraction = fill->fillAmount;
	float angle = 2 * numbers::pi_v<float> * fraction;
	// An empty or a full ring has no end to mark.
	spark->SetActive(fraction > 0 && fraction < 1);
	// Sine for x and cosine for y start at the top: a quarter gives (radius, 0), on the right.
	spark->localPos = {radius * sin(angle), radius * cos(angle), 0};
}

REFLECT(TaskProgress, Component) { FIELDS(fill, spark, radius); }
}
