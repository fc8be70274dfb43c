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
	// The beast dives to escape, whatever its heading.
	Vec2 EscapeOffset(float heading) const override;

protected:
	void OnCaught(int seatId) override;
	void OnFled() override;

private:
	void Rise();

	bool hasRisen = false;
	double nextFlashTime = 0;
};
}
