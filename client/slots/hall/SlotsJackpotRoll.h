#pragma once

#include "Component.h"

namespace NS_SLOTS {
using namespace Rivu;

// The jackpots on a machine's card. They are for show: they count up from a number that belongs to the machine, and begin
// again after half a minute.
class SlotsJackpotRoll : public Component {
public:
	void SetGameFolderName(const Text &folder);

	Ref<Lettering> grand, major;

private:
	struct Run {
		void Begin(int64_t payLine);
		// True when it is time to begin again.
		bool Step();
		int64_t factor, rollStepSize;
		int64_t originalValue = 0, rollCount = 0;
	};
	void Tick();
	void Show() const;

	int64_t payLine = 100;
	Run grandRun{200'000, 3'308'203}, majorRun{20'000, 330'821};
};
}
