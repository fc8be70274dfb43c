#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A light that runs round a ring of cells and stops on one of them. Subclasses define the look and the duration of
// a step; a tap speeds the light up.
class RunningLight : public Component {
public:
	void OnFrame() override;

protected:
	// A light that runs on after a stop, and stays fast if it was sped up.
	static constexpr bool CONTINUED = true;

	// Runs `steps` steps from that cell; 0 steps end at once.
	void Start(int from, int steps, bool isContinued = false);
	void Stop() { Cancel(&RunningLight::Step); }

	virtual int CellCount() const = 0;
	// Seconds before that step, counted from 0.
	virtual float Delay(int step) = 0;
	virtual void LightUp(int cell, int step, bool isLast) = 0;
	virtual void OnEnd() = 0;
	bool IsSpedUp() const { return isSpedUp; }
	int StepsAfter(int step) const { return stepCount - 1 - step; }

private:
	void Step();
	// The delay, less after a tap.
	float StepSeconds(int step);

	int firstCell = 0, nextStep = 0, stepCount = 0;
	bool isSpedUp = false;
};
}
