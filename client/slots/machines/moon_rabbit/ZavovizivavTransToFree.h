#pragma once

#include "client/slots/games/FreeChooser.h"
#include "client/slots/reels/NumberRolling.h"

namespace NS_SLOTS {
// The choice in Moon Rabbit, on four moons: many free games on three rows, or fewer on up to five. The last one is a surprise.
class ZavovizivavTransToFree : public FreeChooser {
public:
	// On the last moon: how many games and how many rows the surprise brings.
	Ref<NumberRolling> Img_res, Img_ways;
	// The rows on that moon. At the end they turn into one of the pictures in "end", which are named after their number.
	Ref<Animator> mysteryRows;

private:
	void SendRequest(int choice) override;
	Routine ShowChoice(int choice) override;
	Routine PlayRandomChooseEffect();
};
}
