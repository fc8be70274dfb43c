#pragma once

namespace NS_SLOTS {
// Tells the analytics of a player's visit to a machine.
class MachineVisit {
public:
	void Begin();
	void CountPaidSpin(int64_t bet);
	void End();

private:
	// When it began, in real time, and the player's coins then.
	double beginTime = 0;
	int64_t coinsBefore = 0;
	int paidSpins = 0;
	int64_t consumeCoinCount = 0;
};
}
