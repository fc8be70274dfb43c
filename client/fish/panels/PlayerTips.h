#pragma once

#include "TouchEngine.h"

namespace Rivu {
// A banner at the own seat, with hints and the coins from upgrades.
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
	Ref<LabelBase> tips;
	Ref<Node> unlock;
	Ref<LabelBase> reward;

private:
	void Hint(const char *text);
	// Explains it only once.
	void Explain(const char *text, std::function<bool()> isNeeded = nullptr);
	void ExplainLottery();
	void AnnounceBetterCannon(int weaponId);
	void Slide(float seconds);
	void HideBanner();

	enum Banner { HIDDEN, WEAPON_HINT, COINS };
	Banner shown = HIDDEN;
	int firstShots = 0, fireCount = 0;
	// The coins from the upgrades on the banner.
	int64_t brought = 0;
	// The hints that are still to come.
	bool willTipsBig = false, willTipsLock = false, willTipsSummon = false, willTipsSuperWeapon = false;
};

// Shows players where their cannon is, and beginners how to fire it.
class PlayerGuide : public Component {
public:
	void OnStart() override;
	void OnDestroy() override;
	void OnFrame() override;
	void OnPlayerFire(Args args);
	// Whether an arrow shows the player the own cannon: other arrows wait for their turn.
	static bool IsPointing() { return inst && inst->positionGo && inst->positionGo->IsActive(); }

	float repeatTime = 30;

private:
	bool OnTouch(Vec2);
	void ShowFireHint();
	// Ends the guide, too, unless the player is still learning to fire.
	void RemoveHints();

	// Whether the player still needs the firing hint.
	bool lowLevel = false;
	// Seconds since the last shot.
	float timer = 0;
	Ref<Node> titleGo, clickGo, positionGo;
	Obj<TouchListener> listener;
	static inline Ref<PlayerGuide> inst;
};
}
