/*
 * Moves the light by a chain of timed calls: Start sets the counters, and each Step lights one
 * cell and schedules the next.
 */
#include "RunningLight.h"

#include "client/View.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
void RunningLight::OnFrame() { isSpedUp |= Input::WasPressed(); }

void RunningLight::Start(int from, int steps, bool isContinued)
{
	Stop();
	isSpedUp &= isContinued;
	firstCell = from;
	nextStep = 0;
	// An empty ring gets no steps, so Step, which divides by the cell count, is not scheduled.
	stepCount = CellCount() ? steps : 0;
	if(stepCount > 0)
		CallIn(&RunningLight::Step, StepSeconds(0));
	else
		OnEnd();
}

void RunningLight::Step()
{
	const int step = nextStep++;
	LightUp((firstCell + step) % CellCount(), step, nextStep == stepCount);
	if(nextStep < stepCount)
		CallIn(&RunningLight::Step, StepSeconds(nextStep));
}

float RunningLight::StepSeconds(int step)
{
	constexpr float SPEED_UP = 6;
	return Delay(step) / (isSpedUp ? SPEED_UP : 1);
}

REFLECT(RunningLight, Component) {}
}
