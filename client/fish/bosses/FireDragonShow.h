#pragma once

#include "GameEffectBossBase.h"
#include "client/fish/effects/LaserCards.h"

namespace Rivu {
class FishView1510;

// The dragon of fire glides to the middle, breathes fire twice, and burns out. It may leave cards for a laser.
class GameEffectFish1510 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;

	struct Breath;

protected:
	bool ShowsItem(int itemId) const override;
	// His wings.
	float HeightAboveDrawing() const override { return 0.45f; }

private:
	// Notes the laser cards that the catch brings.
	void GetItemInfo(const SharedList<Obj<MsgCommonItem>> &items);
	// Plans the show.
	void InitEffect();
	// Breathes fire, out of which coins spring. The panel counts up to `sum`.
	void Breathe(const Breath &breath, int64_t sum);
	void Roar();
	void PlaySmallEffect(int64_t sum);
	// The last breath, in which the dragon burns out.
	void PlayBigEffect();
	// The big win, together with the laser cards if there are any.
	void PlayBigwinEffect();
	void PlayLaserDropEffect();
	// Coins spring up all over the table.
	void CalcCoinEffect(float delay);

	Ref<FishView1510> fishView1510;
	// The shade over the table.
	Ref<Node> maskGo;
	std::optional<LaserCards> laserCards;
};
}
