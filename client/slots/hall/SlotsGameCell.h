#pragma once

#include "MachineButton.h"

namespace NS_SLOTS {
class SlotsJackpotRoll;

// A slot machine in the hall, under its own picture.
class SlotsGameCell : public MachineButton {
public:
	// Shows the machine at that index of the server's list.
	void SetGameInfo(int position);
	void OnLayout() override { FadeTag(); }
	void ShowJackpots(const SlotMachine &machine);
	// For a card of another kind, which has its own frame: no tag, and no jackpots.
	void ShowPictureOnly();

	// Shown for an open machine.
	Ref<Node> online;
	// Shown for a machine that opens later.
	Ref<Node> coming;
	Ref<Label> openingText;
	Ref<Image> slot_icon, tag_tips;
	Ref<Node> tag_sync;
	// Covers the part that is not downloaded yet.
	Ref<Image> slot_mask;
	Ref<Slider> loading_bar;
	Ref<LabelBase> loading_percent;
	Ref<SlotsJackpotRoll> slot_jackpot_roll;

protected:
	void ShowSync() override;

private:
	void ShowTag();
	void FadeTag();
};
}
