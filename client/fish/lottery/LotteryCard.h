#pragma once

#include "client/core/EventCenter.h"
#include "client/tables/Lotteries.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Face down until the player chooses. At the end, another such card carries the prize to the seat.
class LotteryCard : public Component {
public:
	// Which card it is: the one that the player has chosen, or one of those that show what else there was.
	enum Role { OTHER, CHOSEN };

	void OnClick();
	// Whether the card can't be chosen.
	void Lock(bool isLocked) { isTouch = isLocked; }
	// Turns the card over, and shows its face.
	void SetCardButtonInfo(const Config::Lottery::Prize &prize, Role role);
	// Shows the prize, and flies to the seat. Until then, the balance does not count the prize.
	void SetCardData(const Config::Lottery::Prize &prize, int holdId);

	// The card's place, from 1 on.
	int cardIndex = 0;
	Ref<Animator> ani;
	Ref<LabelBase> num, pName, sum;
	Ref<Image> icon;
	Ref<Button> cardBtn;

private:
	// `isGreat`: the prize is worth a big win's show.
	void ShowCardFlip(Role role, bool isGreat);
	void ReleasePrize();
	void ReportEnd() { EventCenter::Trigger("lottery_result_end"); }

	// True while the card can't be chosen.
	bool isTouch = true;
	// The hold on the prize in the wallet.
	int evtId = 0;
};
}
