#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
class FishView1510;

// The dragon of fire glides to the middle, breathes fire twice, and burns out. It may leave cards for a laser.
class GameEffectFish1510 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(Args args) override;

	struct Breath;

	// The kind of laser and the number of its cards, 0 for none; and the id under which they are held back.
	int laserId = 0, laserCount = 0, laserEvtId = 0;

protected:
	bool ShowsItem(int itemId) const override;

private:
	void GetItemInfo(const List<Obj<MsgCommonItem>> &items);
	void InitEffect();
	// Coins spring out of the fire, and the panel counts up to `sum`.
	void Breathe(const Breath &breath, int64_t sum);
	void PlaySmallEffect(int64_t sum);
	void PlayBigEffect();
	void PlayBigwinEffect();
	void PlayLaserDropEffect();
	void CalcCoinEffect(float delay);

	Ref<FishView1510> fishView1510;
	// The shade over the table.
	Ref<Node> maskGo;
};
}
