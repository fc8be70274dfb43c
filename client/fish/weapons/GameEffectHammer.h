#pragma once

#include "WeaponShow.h"

namespace Rivu {
// The hammer crab walks to the middle of the table and calls a thunderstorm.
class GameEffectHammer : public WeaponShow {
public:
	void Init(const WeaponFish &caught);
	void OnEventHammerFire(const HammerBurst &burst);

protected:
	bool IsWaterHidden() const override;

private:
	Routine Play();
	// When the crab has come to its place.
	Routine AwaitStorm();
	Routine BeginStorm();
	void ShowStorm();
	// The crab leans to that side, -1 for left or 1 for right, and strikes: lightning falls there.
	void SwingHammer(float side);
	void DropLightning(float side);
	void ReportBurst();
	void ShowWin();

	// Behind the crab.
	Ref<Node> light;
	Ref<Node> storm;
};
}
