// The views of special fish and bosses, named after the fish ids. Their shows are separate classes.
#pragma once

#include "FishView.h"
#include "PerPlayer.h"

namespace Rivu {
struct GodOfWealthGrown;

// The crabs with a drill, a bomb and a hammer.
class FishView1401 : public FishView {
public:
	void OnBulletHit() override;
	void Die(DieReason::Type reason, int seatId) override;

	Ref<Node> weaponSmr;
	Ref<Animator> dirllAni;
};

class FishView1402 : public FishView1401 {
public:
	void Die(DieReason::Type reason, int seatId) override;

	Ref<Node> sbombTran, sbombEffectTran;
	Ref<Animator> sbombAni, sbombEffectAni;
};

class FishView1403 : public FishView1401 {};

class FishView1409 : public FishView {
public:
	void Die(DieReason::Type reason, int seatId) override;

	// A light sweep that the fish's show switches on.
	Ref<Node> saoguang;
};

class FishView1410 : public FishView {
public:
	void Die(DieReason::Type reason, int seatId) override;
};

// One cycle of the walking animation lasts the whole path.
class FishViewWalker : public FishView {
public:
	explicit FishViewWalker(Text state) : state(std::move(state)) {}
	void Init(const FishWave &arrival) override;

private:
	Text state;
};

class FishView1501 : public FishViewWalker {
public:
	FishView1501() : FishViewWalker("Walk") {}
};

class FishView1502 : public FishViewWalker {
public:
	FishView1502() : FishViewWalker("move") {}
};

class FishView1503 : public FishView {};
class FishView1505 : public FishView {
public:
	// Light sources for the mask of its show.
	Ref<Node> lightTran, rootTran;
};

class FishView1508 : public FishViewWalker {
public:
	FishView1508() : FishViewWalker("move") {}
	void Freeze() override;
	void Unfreeze() override;

	Ref<Animator> effectAnimator;
};

class FishView1509 : public FishView {
public:
	void Die(DieReason::Type reason, int seatId) override;
};

// Leaves with an animation that ends together with the path.
class FishView1510 : public FishView {
public:
	void OnFrame() override;
	void Die(DieReason::Type reason, int seatId) override;

	float exitAnimationTime = 5.67f;
	Text exitAnimationName = "exit";
	Ref<Node> fireEffectBone, hurtEffectGo;

private:
	bool isExit = false;
};

// The god of wealth grows with the bets shot at him.
class FishView1512 : public FishView {
public:
	void Init(const FishWave &arrival) override;
	void OnBulletHit() override;
	void Die(DieReason::Type reason, int seatId) override;
	void OnGodOfWealthUp(Args args);

	// The server's last values, for a god of wealth that appears later.
	static void SetKnownBag(const GodOfWealthGrown &bag);

	int level = 1, value = 0, maxValue = 0;

	Ref<Node> yuanbaoGo, yuruyiGo, caishendaoGo, hurtEffect;
	List<Ref<Node>> bodyEffects;
	Ref<Animator> caishendaoAnimator;
	Ref<SpriteRenderer> panelRenderer;
	List<Text> sprites;
	Ref<LabelBase> panelText;

private:
	void ShowSmoke();
	void ShowLevel();
	void PlayStanding();

	// What SetKnownBag was told.
	static inline PerPlayer<int> knownLevel = 1, knownValue = 300, knownMaxValue = 5000;
	bool isHurt = false;
};

// Creatures of the journey have special animations at set moments.
class FishView1525 : public FishView {
public:
	void Init(const FishWave &arrival) override;

	// The number of moments that have passed.
	int animIndex = 0;

protected:
	int PassedMoments() const;
	std::vector<double> moments;
};

class FishView1526 : public FishView1525 {
public:
	FishView1526() { moments = {4.06, 22.99, 30.73}; }
};

class FishView1528 : public FishView1525 {
public:
	FishView1528() { moments = {5.31, 23.09}; }
	void OnFrame() override;
};

class FishView1801 : public FishView {
public:
	void Die(DieReason::Type reason, int seatId) override;
};
}
