// The numbers of big catches: wheels, scrolls and counters. Who makes one fills in its fields; the rest goes by itself.
#pragma once

#include "Component.h"

namespace Rivu {
// Over the seat that has caught it: rolls up from what the fish gives at least, step by step, to what it gave.
class GameEffectTurntable : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnPlayerLeave(Args args);

	Ref<Lettering> numberText, nameText;
	Ref<Animator> ani;
	int seatId = 0, fishId = 0, fishResId = 0, evtId = 0;
	// The last is what was paid.
	std::vector<int64_t> scores{0};
	float floatNumberTime = 1.85f;

private:
	void Roll();
	void End();
	void Show(int64_t amount);

	bool isRolling = false;
	size_t step = 0;
	float timer = 0;
	int64_t tailLenth = 1;
};

// The same out of nothing, with a flash at each step.
class GameEffectFloatTurntable : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	int seatId = 0, fishResId = 0;
	std::vector<int64_t> scores{0};
	Ref<Lettering> text, textBlur;

private:
	void SetStep();
	void NumberFlash();
	void TextBlur();
	void DisappareFlash();
	void GoOn() { rolling = true; }
	void DisplayGoldEffect03();

	size_t count = 0;
	float timer = 0;
	bool changeOver = false, rolling = true;
};

// What was caught, and for how much.
class GameEffectGoldScroll : public Component {
public:
	void OnStart() override;
	void OnPlayerLeave(Args args);

	Ref<Lettering> numberText, nameText;
	int seatId = 0, fishId = 0, fishResId = 0;
	int64_t gold = 0;
};

class GameEffectBigwin : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	Ref<Lettering> text;
	Text sound = "bigwin";
	int64_t gain = 600000;
	float durTime = 2;
	int evtId = 0;
	// He has seen it grow: it stands there whole.
	bool isWhole = false;

private:
	float timer = 0;
	int64_t tailLenth = 1;
	bool changeOver = false;
};

// Counts the hits of a bomb, or the rounds of a boss.
class GameEffectCounter : public Component {
public:
	void OnStart() override { Init(); }
	void Init();
	void NumberAdd();
	void AddEffect();
	void AppareEffect();
	void DisappareEffect(float delayTime);

	Ref<Lettering> text, what;
	// The word for it.
	Text counts;
	int count = 0;
};

// Rolls from amount to amount, each in its time.
class GameEffectRollingNumberSection : public Component {
public:
	void Init(List<int64_t> gains, List<float> floatNumberTimes, int step);
	void OnStart() override;
	void OnFrame() override;
	void StartRolling();

	Ref<Lettering> text;
	int seatId = 0;
	float textFlashTime = 0.8f;

private:
	void RollingEnd();

	List<int64_t> gains;
	List<float> floatNumberTimes;
	int step = 0, stepCounter = 0;
	int64_t preGain = 0, gain = 0, tailLenth = 10000;
	float timer = 0, floatNumberTime = 0;
	bool startRotate = false;
};

// "-120", what a monster has lost.
class GameEffectBeastLoseHp : public Component {
public:
	void Play(Vec2 fishPos, int64_t loseHp, bool isHis);
	bool Add(int64_t loseHp, bool isHis);
	void DestroySelf() { Destroy(node); }

	Ref<Lettering> hp;

private:
	static constexpr float SEEN = 1.2f, FADES = 0.2f;

	int64_t lost = 0;
	bool isOwn = false;
	double since = 0;
};

// Counts up to what was won, and pops.
class GameEffectCarrierBallFloatNumber : public Component {
public:
	void OnFrame() override;

	Ref<Lettering> text;
	int64_t gain = 0;
	// What the wallet waits for.
	int evtId = 0;

private:
	float timer = 0;
	bool ending = false;
};

// Boss models carry it where their shows want to know a place.
class GameEffectPositionNode : public Component {};
}
