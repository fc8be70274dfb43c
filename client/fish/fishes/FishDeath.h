#pragma once

namespace Rivu {
// The end of a fish that was caught, or flees. A caught fish grows a little and struggles before it fades.
class FishDeath {
public:
	struct Fading {
		// Seconds until the fish begins to fade. A caught fish struggles until then.
		float wait = 0;
		float seconds;
	};

	void Advance(float step) { seconds += step; }
	void MarkCaught() { isCaught = true; }
	// A fish of several parts has to fade as one picture: FadedFraction leaves that to its node.
	void PlanFading(const Fading &fading, bool hasParts);

	bool IsCaught() const { return isCaught; }
	// A caught fish is solid at first.
	bool IsFading() const { return seconds > secondsBeforeFade; }
	// How far the fish has faded, from 0 to 1.
	float FadedFraction() const;
	// How much larger or smaller a fish of that size is now.
	float Scale(float size) const;
	// How brightly a caught fish lights up.
	float Flash() const;

private:
	bool isCaught = false;
	// Seconds since the fish began to die.
	float seconds = 0;
	float secondsBeforeFade = 0.65f, fadeSeconds = 0.25f;
	bool fadesAsOne = false;
};
}
