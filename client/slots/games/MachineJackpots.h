// A machine's jackpots: the plates above its reels, and the window for one that was won.
#pragma once

#include "client/slots/framework/MachineModel.h"
#include "client/slots/framework/SlotsActionWindow.h"

namespace NS_SLOTS {
// The machine's jackpots at the current bet. Each child is named after its jackpot and has a "number".
class JackpotPlates : public Component {
public:
	void OnStart() override { ShowJackpots(); }
	// Plates beside the reels grow on screens that have room there: the longest sums need it.
	void OnRectChange() override;
	void ShowJackpots();

	// By so many units.
	float widening = 0;

private:
	bool isWide = false;
};

// Shows a jackpot and its coins: the plate and the light that are named after it.
class JackpotWindow : public SlotsActionWindow {
public:
	// Opens that template of the machine for a jackpot. Null when the window does not open.
	static Ref<Node> Open(const Text &window, WonJackpot jackpot);
	void OnStart() override;

	SharedList<Ref<Node>> plates, lights;

protected:
	std::optional<int64_t> Sum() const override;
	// The jackpot of a window that the machine has opened without naming one: that of its wheel.
	virtual std::optional<WonJackpot> FindJackpot() const { return MachineModel::Current().wonJackpot(); }

private:
	std::optional<WonJackpot> Shown() const { return named ? named : FindJackpot(); }

	// The one for which Open has opened the window.
	std::optional<WonJackpot> named;
};
}
