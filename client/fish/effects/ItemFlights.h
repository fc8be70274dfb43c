// What a catch brings beside coins, on its way to the seat. Who makes one fills in its fields; the rest goes by itself.
#pragma once

#include "Component.h"

namespace Rivu {
// A skill's item, or several: shown for a moment where the fish was.
class GameEffectItemFly : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	Vec2 ptFrom, ptTo;
	int seatId = 0, itemId = 0;
	int64_t itemCount = 1;
	// So long it is seen before it flies.
	float rests = 2;
	// Out of a catch: it is seen beside the show that begins with it.
	bool keepsOffFaces = false;
	// What the wallet waits for.
	int evtId = 0;
	// Which of their pictures coins and diamonds have here.
	int iconGroupId = 2;
	Ref<Image> icon;
	Ref<Lettering> text;

protected:
	virtual Text Icon() const;
	void Land();

private:
	void Fly();

	double since = 0;
	bool isFlying = false;
};

// For the forge.
class GameEffectCrystalFly : public GameEffectItemFly {
protected:
	Text Icon() const override;
};

// Up to ten diamonds or pearls, one after the other.
class GameEffectDiamondFly : public Component {
public:
	void OnStart() override;
	static int GetDiamondFlyCount(int count) { return std::min(count, 10); }

	Vec2 ptFrom, ptTo;
	int seatId = 0, count = 0, evtId = 0;
	float delayTime = 1.8f;
	bool keepsOffFaces = false;
	// The places, and what lies on each of them.
	List<Ref<Node>> diamondGo, diamondChild;
	Ref<Node> root;
	Callback<void()> finishAction;

private:
	void FinishFunc();
};

// Up to five things that count in a competition, to its button.
class GameEffectCompetitionDropFlyRevision : public Component {
public:
	void OnStart() override;

	int dropCnt = 0;
	Vec2 ptFrom, ptTo;
	Ref<Node> root;
	List<Ref<Node>> allDropEffects;

private:
	void Arrive();

	int showCnt = 0, flyOnPosCnt = 0;
};

// Cards for lasers burst out of the fish and fly to the seat, where a wheel shows what they are.
class GameEffectDropLaser : public Component {
public:
	void Play(int seatId, int itemId, int count, Vec2 fishPosUI, int evtId = 0);
	void DestroySelf() { Destroy(node); }

	Ref<Node> wheel, item;
	Ref<Animator> animator;
	Ref<Image> icon;
	Ref<Lettering> name;

private:
	void Land();

	int evtId = 0;
};

// A big win of coins and such cards, for the own player.
class GameEffectLaserDrop : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;

	int seatId = 0, itemId = 1, itemCount = 0, goldEvtId = 0, laserEvtId = 0;
	int64_t gain = 0;
	Ref<Node> bigWinGo;
	Ref<Lettering> gainText, itemCountText;
	Ref<Image> bigWinIcon;
};
}
