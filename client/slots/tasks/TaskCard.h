#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/slots/messages/Slots.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The card of a task at the machines: what to do, the progress, and the reward.
class TaskCard : public Component {
public:
	// How a card writes the coins: "+" follows them where a higher bet earns more.
	enum Precision { EXACTLY, AT_LEAST };

	void ShowTask(const Text &sentence, int64_t done, int64_t target);
	void ShowGain(int64_t gain, int64_t points, Precision precision = EXACTLY);

	// A card may lack some of these.
	Ref<LabelBase> description, progress;
	Ref<LabelBase> coins, task_point;
	Ref<Image> task_slider;
};
}
