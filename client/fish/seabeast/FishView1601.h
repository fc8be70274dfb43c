#pragma once

#include "SeaBeastEvents.h"
#include "client/fish/fishes/FishView.h"

namespace Rivu {
// The Sea Beast, which all tables fight together.
class FishView1601 : public FishView {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBulletHit() override;
	void OnLoseHp(const BossHurt &hurt);
	// The beast dives to escape, whatever its heading.
	Vec2 EscapeOffset(float heading) const override;

protected:
	void OnCaught(int seatId) override;
	void OnFled() override;

private:
	// Lets the beast rise with a splash, unless it was here before the player.
	void Rise();
	// It has lost one of its lives, though not the last.
	void Reel();

	double nextFlashTime = 0;
	int lostLives = 0;
};
}
