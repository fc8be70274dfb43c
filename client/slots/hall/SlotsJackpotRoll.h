#pragma once

#include "Component.h"

namespace NS_SLOTS {
using namespace Rivu;

// The jackpots on a machine's card: what it pays with the bet at which it opens. One that it has not is not seen.
class SlotsJackpotRoll : public Component {
public:
	void Show(int64_t grandWin, int64_t majorWin);

	Ref<Lettering> grand, major;
};
}
