// What there is to do, how far it is, and what it brings: the card of every task at the machines.
#pragma once

#include "Component.h"
#include "MsgGiftItem.h"
#include "Slots.h"

namespace NS_SLOTS {
class TaskCard : public Component {
public:
	void ShowTask(const Text &what, int64_t done, int64_t target);
	// Coins and points for it.
	void ShowGain(int64_t coins, int64_t points);
	static int64_t CoinsOf(const Rewards &rewards);

	// Not every card has all of them.
	Ref<Lettering> description, progress, coins, task_point;
	Ref<Image> task_slider;
};
}
