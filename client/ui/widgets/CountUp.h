#pragma once

#include "engine/scene/Time.h"

namespace Rivu {
// An amount that is shown on its way to another one.
struct CountUp {
	int64_t from = 0, to = 0;
	float seconds = 0;
	// What is shown on the way is a multiple of this, so that the last digits stand still.
	int64_t unit = 1;
	float elapsed = 0;

	void Advance() { elapsed += Time::StepTime(); }
	bool IsOver() const { return elapsed >= seconds; }
	int64_t CurrentAmount() const { return IsOver() ? to : (from + int64_t(double(to - from) * double(elapsed / seconds))) / unit * unit; }
};
}
