// How special fish and bosses are announced before they swim in.
#pragma once

#include "RollingNumber.h"
#include "TableShow.h"

namespace Rivu {
// A banner with the fish's name and picture, above everything at the table. It waits until no show runs and nobody reads what
// one has brought, and does not come when it is late.
class GameEffectEnter : public TableShow {
public:
	void OnStart() override { Begin(); }
	// He looks for something else, and the banner would lie on it.
	void OnMenu(Args);

protected:
	void Begin();
	// Whether he is still to be announced.
	virtual bool IsDue() const;
	virtual void _BossComingEffect();
	// A scene of its own in place of the banner.
	Ref<Node> Entrance(const char *name, float life);
	void KeepNameFree(Ref<Node> entrance);
	void ShowBanner(int fishResId);
	float FreeHeight() const;
	void Sound();

private:
	Ref<Node> banner;
};

// The phoenix flies through the picture, the mermaid rises with a wave.
class GameEffectEnter1501 : public GameEffectEnter {
protected:
	void _BossComingEffect() override;
};
class GameEffectEnter1502 : public GameEffectEnter {
protected:
	void _BossComingEffect() override;
};
class GameEffectEnter1505 : public GameEffectEnter {};

// The shell of the dragon turtle whirls through the water until it bursts. It holds still while the table does.
class GameEffectEnter1506 : public GameEffectEnter {
public:
	void OnFrame() override;
	void OnFreeze(Args);
	void UnFreeze(Args);

protected:
	void _BossComingEffect() override;

private:
	void ExplodeEffect();

	Ref<Node> modelGo;
	Ref<Animator> modelAnimator;
	float timer = 0;
	bool flag = false;
};

class GameEffectEnter1508 : public GameEffectEnter {
protected:
	void _BossComingEffect() override;
};

// The Sea Beast has a scene that fills the screen.
class GameEffectEnter1601 : public GameEffectEnter {
public:
	void OnCGEnd(Args);
	void OnDisable() override;

	// Later it would cover the hunt.
	double latest = 0;

protected:
	bool IsDue() const override { return Time::GameTime() < latest; }
	void _BossComingEffect() override;

private:
	void PlayScene();

	bool hasBegun = false;
};

// What the own shots have brought from a boss up to now: it goes with him, and grows.
class BossSum : public Component {
public:
	void OnFrame() override;

	Ref<RollingNumber> sum;
	int fishId = 0;
};

// Whoever shoots at a boss sees what falls out of him, and reads it once more when he has gone.
class BossFarewell : public Component {
public:
	void OnHit(Args args);
	void OnDrop(Args args);
	void OnFishDie(Args args);

private:
	struct Fight {
		int hits = 0;
		int64_t coins = 0;
		Ref<BossSum> sum;
	};
	void ShowSum(int fishId, Fight &fight);

	std::map<int, Fight> fights;
};

class BossGone : public Component {
public:
	void Tell(int fishResId, int64_t coins);

	Ref<Lettering> who, sum;
	Ref<Node> fallen;
};

// Of such a scene, which can be skipped.
class GameEffectMotion : public Component {
public:
	void OnClickSkip();
};

// "Boss coming", for all of them.
class GameEffectBossComing : public Component {
public:
	void OnStart() override;

	Ref<Image> img;
};
}
