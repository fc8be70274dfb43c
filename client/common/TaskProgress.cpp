#include "TaskProgress.h"

#include "Tween.h"
#include "View.h"

namespace Rivu {
void TaskProgress::Set(float part)
{
	Tween::Kill(fill->node);
	fill->fillAmount = part;
	SetParticlePosition();
}

void TaskProgress::MoveTo(float part)
{
	constexpr float FILL_SECONDS = 0.75f;
	if(part <= fill->fillAmount)
		return Set(part);
	Tween::Fill(fill->node, part, FILL_SECONDS);
}

// The ring fills clockwise from the top, and the spark sits at its end.
void TaskProgress::SetParticlePosition()
{
	float part = fill->fillAmount;
	float angle = 2 * std::numbers::pi_v<float> * part;
	spark->SetActive(part > 0 && part < 1);
	spark->localPos = {radius * std::sin(angle), radius * std::cos(angle), 0};
}

REFLECT(TaskProgress, Component) { FIELDS(fill, spark, radius); }
}
