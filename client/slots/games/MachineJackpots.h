// A machine's jackpots: the plates above its reels, and the window for one that was won.
#pragma once

#include "client/slots/framework/SlotsActionWindow.h"

namespace NS_SLOTS {
// The machine's jackpots at the current bet. Each child is named after its jackpot and has a "number".
class JackpotPlates : public Component {
public:
	void OnStart() override { ShowJackpots(); }
	void RefreshJackpotText(Args) { ShowJackpots(); }

private:
	void ShowJackpots();
};

// Shows the jackpot that the wheel or a held symbol has paid: the plate and the light that are named after it.
class JackpotWindow : public SlotsActionWindow {
public:
	void OnStart() override;

	List<Ref<Node>> plates, lights;

protected:
	std::optional<int64_t> Sum() const override;
};
}
