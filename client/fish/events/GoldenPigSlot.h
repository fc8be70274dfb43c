// What the golden pig leaves to whoever catches him: three reels, and coins for what they show.
#pragma once

#include "Component.h"

namespace Rivu {
// The pig itself, from its coming to its end.
class GameEffectFish1509 : public Component {
public:
	void OnCatch(Args args);

	int fishId = 0;

private:
	void BringSlot() { EventCenter::Trigger("game_pig_slot", {seatId}); }

	int seatId = 0;
};

// One of the reels. The last one ends it all.
class GoldenPigSlotMovie : public Component {
public:
	void OnStart() override { CallIn(&GoldenPigSlotMovie::Spin, 1.5f); }

	// From the left, 0 to 2.
	int slotTag = 0;
	Ref<Animator> ani;
	// The symbol that counts, and those that stand above and below it.
	Ref<Image> icon1, icon2, icon3;
	int seatId = 0;

private:
	void Spin();
	void Stop();
	void End() { EventCenter::Trigger("game_pig_slot_end"); }
};

class GoldenPigSlot : public Component {
public:
	// The own one rises where everybody sees it, another one goes to its seat.
	void Begin(int seat, Vec2 from);
	void OnSlotEnd(Args);

	Ref<Animator> animator;
	List<Ref<GoldenPigSlotMovie>> slotMovies;
	// What each reel has brought.
	List<Ref<Lettering>> coins;
	Ref<Node> twice;

private:
	void Arrive() { SetAnimationType(ARRIVED); }
	void Hide();
	enum { RISE = 1, CELEBRATE, HIDE, ARRIVED = 6 };
	void SetAnimationType(int type) { animator->SetInt("aniType", type); }

	int seatId = 0;
};

// All that it has brought, for the player who has caught him.
class GoldenPigLucky : public Component {
public:
	void OnStart() override;

	Ref<Lettering> textPool;
};
}
