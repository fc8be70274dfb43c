// The views of special fish and bosses, named after the fish ids. Their shows are separate classes. FishView1512.h has the god of wealth,
// seabeast/FishView1601.h the Sea Beast.
#pragma once

#include "FishView.h"

namespace Rivu {
// A fish that swims away as it is when it flees.
class FishViewUnfading : public FishView {
protected:
	void OnFled() override {}
};

// The common base of the crabs with weapons, and the drill crab itself.
class FishView1401 : public FishViewUnfading {
public:
	void OnBulletHit() override;

	// The weapon, which lights up with the crab.
	Ref<Node> weaponSmr;
	// The weapon's animation.
	Ref<Animator> dirllAni;

protected:
	void OnCaught(int seatId) override;
};

// The bomb crab.
class FishView1402 : public FishView1401 {
public:
	// The bomb.
	Ref<Node> sbombTran;
	// The bomb's sparks once the crab is caught.
	Ref<Node> sbombEffectTran;
	Ref<Animator> sbombAni, sbombEffectAni;

protected:
	void OnCaught(int seatId) override;
};

// The hammer crab.
class FishView1403 : public FishView1401 {};

// The golden palm.
class FishView1409 : public FishViewUnfading {
public:
	// A light sweep that the fish's show switches on.
	Ref<Node> saoguang;

protected:
	void OnCaught(int seatId) override;
};

// The dragon plate.
class FishView1410 : public FishViewUnfading {
protected:
	void OnCaught(int seatId) override;
};

// One cycle of the walking animation lasts the whole path.
class FishViewWalker : public FishView {
public:
	explicit FishViewWalker(Text state) : state(std::move(state)) {}
	void Init(const FishWave &arrival) override;

private:
	Text state;
};

// The phoenix.
class FishView1501 : public FishViewWalker {
public:
	FishView1501() : FishViewWalker("Walk") {}
};

// The mermaid.
class FishView1502 : public FishViewWalker {
public:
	FishView1502() : FishViewWalker("move") {}
};

// The hound.
class FishView1503 : public FishView {};

// The angler.
class FishView1505 : public FishView {
public:
	// The lantern and the body, which the mask of the angler's show leaves visible.
	Ref<Node> lightTran, rootTran;
};

// The storm dragon.
class FishView1508 : public FishViewWalker {
public:
	FishView1508() : FishViewWalker("move") {}
	void Freeze() override;
	void Unfreeze() override;

	// The storm around the dragon.
	Ref<Animator> effectAnimator;
};

// The golden pig.
class FishView1509 : public FishViewUnfading {
public:
	// He takes his leave before the edge would cut him off.
	void OnFrame() override;

protected:
	void OnCaught(int seatId) override;
};

// A boss that goes on moving when it is caught: its show moves it further.
class FishViewMovingInShow : public FishView {
protected:
	void OnCaught(int seatId) override { DieAudioEffect(seatId); }
};

// The fire dragon. Leaves with an animation that ends together with the path.
class FishView1510 : public FishViewMovingInShow {
public:
	void OnFrame() override;

	float exitAnimationTime = 5.67f;
	Text exitAnimationName = "exit";
	// Lights that the dragon's show switches on.
	Ref<Node> fireEffectBone, hurtEffectGo;

private:
	// Whether that animation has begun.
	bool isExit = false;
};

// The bull demon.
class FishView1525 : public FishView {};

// The nine-tailed fox.
class FishView1526 : public FishView1525 {};

// The lotus prince. Plays his special animation twice on his path.
class FishView1528 : public FishView1525 {
public:
	void Init(const FishWave &arrival) override;
	void OnFrame() override;

private:
	// How many animations are due by now.
	int DueAnimations() const;

	// How many animations have begun.
	int animIndex = 0;
};

// The sunken chest.
class FishView1801 : public FishViewUnfading {
protected:
	void OnCaught(int seatId) override;
};
}
