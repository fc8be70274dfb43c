#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
struct PlayerInfo;

// Makes the player's cannon weaker or stronger, and starts over at either end. The first locked cannon can be looked at, but not
// fired.
class PlayerChangeMultiple : public Component {
public:
	void OnLateFrame() override;
	void OnBtnSubMultiple();
	void OnBtnAddMultiple();
	// Holding a button repeats its step.
	void OnHoldLess();
	void OnHoldMore();
	void OnRelease();
	void OnMultipleChanged(const MultipleChanged &changed);
	void HideTips();

	// The tip that the coins are too few.
	Ref<Node> tips;

private:
	// Null while a drill has the cannon's place: then there is nothing to change.
	static const PlayerInfo *MeUnlessDrilling();
	bool LacksCoins() const;
	void SelectAffordable();
	void SelectWeaker();
	void SelectStronger();
	void Change(int weaponId);

	// The toast that says that the cannon is back at the weakest.
	Ref<Node> weakestToast;
	// For how long the coins have not been enough for a shot.
	float secondsOutOfCoins = 0;
};
}
