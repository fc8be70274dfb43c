/*
 * Turns the seconds that Advance adds up into the fade, scale and flash of a dying fish.
 */
#include "FishDeath.h"

using namespace std;

namespace Rivu {
void FishDeath::PlanFading(const Fading &fading, bool hasParts)
{
	// The wait counts from this call, not from the start of the death: 0.5 seconds in, a wait of
	// 0.65 ends at 1.15.
	secondsBeforeFade = seconds + fading.wait;
	fadeSeconds = fading.seconds;
	fadesAsOne = hasParts;
}

float FishDeath::FadedFraction() const { return fadesAsOne ? 0 : clamp((seconds - secondsBeforeFade) / fadeSeconds, 0.f, 1.f); }

float FishDeath::Scale(float size) const
{
	constexpr float QUARTER_CIRCLE = numbers::pi_v<float> / 2;
	constexpr float GROWTH = 0.25f, MAX_SHRINK = 1.1f;
	constexpr float GROWTH_SPEED = 4, SHRINK_SPEED = 2.75f;
	// The fish begins to shrink this many seconds before it fades.
	constexpr float SECONDS_BEFORE_FADING = 0.15f;
	if(!isCaught)
		return 1;
	// Large fish would fill the table.
	const float growth = GROWTH / max(size, 1.f);
	const float grown = growth * sin(min(seconds * GROWTH_SPEED, 1.f) * QUARTER_CIRCLE);
	// With fading due at 0.65, shrinking starts at 0.5 and reaches its limit at 0.9.
	const float shrunk = clamp((seconds - secondsBeforeFade + SECONDS_BEFORE_FADING) * SHRINK_SPEED, 0.f, MAX_SHRINK);
	return 1 + grown - shrunk;
}

float FishDeath::Flash() const
{
	constexpr float BRIGHTNESS = 0.4f, DECAY_SPEED = 1.2f;
	// Falls to 0 after a third of a second.
	return max(BRIGHTNESS - seconds * DECAY_SPEED, 0.f);
}
}
