// The three reels that turn for the prize of a golden pig.
#pragma once

#include "GoldenPig.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "engine/anim/Animator.h"
#include "engine/scene/Component.h"

namespace Rivu {
// One of the reels.
class GoldenPigSlotMovie : public Component {
public:
	void Spin() { ani->SetInt("aniType", SPINS); }
	// Shows this reel's symbol of the prize.
	void Stop(const PigPrize &prize);

	// The reel's place from the left, 0 to 2.
	int slotTag = 0;
	Ref<Animator> ani;
	// The symbol that counts.
	Ref<Image> icon1;
	// The symbols above and below the one that counts.
	Ref<Image> icon2, icon3;

private:
	// States of the animator.
	enum State { SPINS = 1, STANDS };
};

// The coins of each reel, plain or doubled.
class GoldenPigSlotCoin : public Component {
public:
	void Show(const PigPrize &prize);

	Ref<Animator> ani;
	SharedList<Ref<LabelBase>> coins;
	Ref<CountUpLabel> total;

private:
	// States of the animator.
	enum State { PLAIN = 1, DOUBLED };
};

// Below the reels of another player: whose they are, and their coins.
class GoldenPigPlate : public Component {
public:
	void ShowWinner(int seatId);
	void ShowCoins(const PigPrize &prize);

	Ref<Animator> ani;
	Ref<LabelBase> winner;
	Ref<CountUpLabel> total;
};

// The light around the reels of the player.
class GoldenPigLight : public Component {
public:
	enum State { GLOWS = 1, SHINES };
	void SetAnimator(State state) { ani->SetInt("aniType", state); }

	Ref<Animator> ani;
};

// The machine with the three reels.
class GoldenPigSlot : public Component {
public:
	// The player's reels rise, and stand on `ownGround`; those of others stand at their seats.
	void Begin(int newSeatId, Vec2 from, Vec2 ownGround);
	void OpenTreasury();
	void OnDisable() override;
	const PigPrize &Prize() const { return prize; }

	Ref<Animator> animator;
	SharedList<Ref<GoldenPigSlotMovie>> reels;
	Ref<GoldenPigSlotCoin> slotCoin;
	Ref<GoldenPigLight> slotLight;
	Ref<GoldenPigPlate> othersPlate;

private:
	// States of the animator.
	enum State { RISE = 1, CELEBRATE, HIDE, ARRIVED = 6 };
	void SetAnimationType(State state) { animator->SetInt("aniType", state); }

	void Rise() { SetAnimationType(RISE); }
	void Shine() { slotLight->SetAnimator(GoldenPigLight::SHINES); }
	void Arrive() { SetAnimationType(ARRIVED); }
	bool IsOwn() const;
	void RiseTo(Vec2 ground);
	void FlyToSeat();
	// The whole spin, to the end of the machine.
	Routine Spin();
	// Takes this seat's oldest prize, and lets a window tell it if the player leaves too early to see it here.
	void TakePrize();
	void ShowPrize();

	int seatId = 0;
	Ref<Node> treasury;
	PigPrize prize;
};

// The total prize, for the player who has caught the pig.
class GoldenPigLucky : public Component {
public:
	// `holdId`: the wallet event that holds the coins back, until now.
	void Show(int64_t coins, int holdId);

	Ref<LabelBase> textPool;
	Text sound = "bigwin";
};
}
