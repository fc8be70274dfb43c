#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A number that rolls from amount to amount, and pops at each.
class GameEffectRollingNumberSection : public Component {
public:
	// The amounts, and the seconds for each. The first one shown is that of `newStep`.
	void Init(SharedList<int64_t> newGains, SharedList<float> rollSeconds, int newStep);
	void OnStart() override;
	void OnFrame() override;
	void StartRolling();

	Ref<LabelBase> text;
	int seatId = 0;
	float textFlashTime = 0.8f;

private:
	void RollingEnd();

	// The amounts, one after the other.
	SharedList<int64_t> gains;
	// For each amount, the seconds that the number rolls.
	SharedList<float> floatNumberTimes;
	// The step whose amount comes first.
	int step = 0;
	// The number of steps so far.
	int stepCounter = 0;
	// The number rolls from `preGain` to `gain`, in multiples of `tailLenth`.
	int64_t preGain = 0, gain = 0, tailLenth = 10000;
	// Seconds that the number has rolled.
	float timer = 0;
	// Seconds that the number rolls in all.
	float floatNumberTime = 0;
	bool startRotate = false;
};
}
