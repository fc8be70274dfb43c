#pragma once

#include "client/fish/table/TableEvents.h"
#include "client/fish/water/FishView.h"

namespace Rivu {
// The Sea Beast, which all tables fight together.
class FishView1601 : public FishView {
public:
	void OnFrame() override;
	void OnBulletHit() override;
	void OnLoseHp(const BigMonsterHurt &hurt);
	void Die(DieReason::Type reason, int seatId) override;
	// The beast dives to escape, whatever its heading.
	Vec2 EscapeOffset(float heading) const override;

private:
	void Rise();

	bool hasRisen = false;
	double nextFlashTime = 0;
};
}
