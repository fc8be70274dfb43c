#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The jackpots on a machine's card, for the bet at which the machine opens. Missing jackpots are hidden.
class SlotsJackpotRoll : public Component {
public:
	void Show(int64_t grandWin, int64_t majorWin);

	Ref<LabelBase> grand, major;
};
}
