// How far a new player is in the slots' guide.
#pragma once

#include "Shared.h"

namespace NS_SLOTS {
struct SlotsNoviceModel {
	static SlotsNoviceModel &Inst() { return Service<SlotsNoviceModel>(); }

	// 0: he still has the choice; 1: chosen, before the first spin; 2: spun; 3: no guide, or it is over.
	int32_t guide_states = 3;
	bool show_hand = false;
};
}
