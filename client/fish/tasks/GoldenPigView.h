#pragma once

#include "GoldenPig.h"
#include "client/core/Cooldown.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// The golden pig at a table: opens what announces it, its reels and its prizes.
class GoldenPigView : public Component {
public:
	void OnStart() override;
	// Forgets the pig: the next table may have none.
	void OnDestroy() override;
	void OnPigReady();
	void OnPigIntro();
	void OnPigDie() { pigSwims.End(); }
	void OnPigSlot(const GoldenPig::ReelsDue &reels);
	void OnPigSlotEnd(const GoldenPig::ReelsStopped &spin);

private:
	void ShowTitle();
	Routine ShowSlot(int seatId, Vec2 from);
	// Prizes of two pigs are shown one after the other.
	Routine ShowLucky(int64_t coins, int holdId);

	Ref<Node> ownReels;
	// Notices wait until the pig has swum by, or is caught.
	Cooldown pigSwims;
	// Whether the player's reels wait for a free table, and notices for them.
	bool areReelsWaiting = false;
};

// Tells what a golden pig brings.
class GoldenPigIntro : public WindowBase {};
}
