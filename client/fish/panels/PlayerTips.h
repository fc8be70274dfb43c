#pragma once

#include "TouchEngine.h"

namespace Rivu {
// A banner at the own seat: what could help now, and what an upgrade has brought.
class PlayerTips : public Component {
public:
	void OnStart() override;
	void OnPlayerFire(Args args);
	void OnWeaponUpgrade(Args args);
	void OnSpecialWeapon(Args args);
	void OnStrike(Args args);
	void OnFishInScreen(Args args);
	void OnLotteryFish(Args);

	Ref<Node> bg;
	Ref<Lettering> tips;
	Ref<Node> unlock;
	Ref<Lettering> reward;

private:
	void Hint(const char *text);
	// Once in his life.
	void Explain(const char *text, std::function<bool()> isStillSo = nullptr);
	void TellOfBetter(int weaponId);
	void Slide(float seconds);

	int firstShots = 0, fireCount = 0;
	// In coins, by the upgrades that the banner tells of.
	int64_t brought = 0;
	bool willTipsBig = false;
	bool willTipsLock = false;
	bool willTipsSummon = false;
	bool willTipsSuperWeapon = false;
};

// Shows a player where his cannon is, and a new one that a touch lets it fire.
class PlayerGuide : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnFrame() override;
	void OnPlayerFire(Args args);

	float repeatTime = 30;

private:
	bool OnTouch(Vec2);
	void ShowFireHint();

	// He is still told how to fire.
	bool lowLevel = false;
	// Seconds since the last shot.
	float timer = 0;
	Ref<Node> titleGo, clickGo, positionGo;
	Obj<TouchListener> listener;
};
}
