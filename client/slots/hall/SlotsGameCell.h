#pragma once

#include "MachineDoor.h"

namespace NS_SLOTS {
class SlotsJackpotRoll;

// A slot machine in the hall, under its own picture.
class SlotsGameCell : public MachineDoor {
public:
	// As the server lists it at that place.
	void SetGameInfo(int position);
	void ShowJackpots(const SlotMachine &machine);

	// A machine that can be played, and one that is still to come.
	Ref<Node> online, coming;
	Ref<Label> opens;
	Ref<Image> slot_icon, tag_tips;
	Ref<Node> tag_sync;
	// Over the part that has still to come.
	Ref<Image> slot_mask;
	Ref<Slider> loading_bar;
	Ref<Lettering> loading_percent;
	Ref<SlotsJackpotRoll> slot_jackpot_roll;

protected:
	void ShowSync() override;

private:
	void ShowTag();
};
}
