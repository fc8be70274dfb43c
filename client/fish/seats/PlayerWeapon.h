// What stands on a seat's base and shoots: each skin's template carries one of these. They differ in how they move,
// and in what is to be seen while their player is in fury.
#pragma once

#include "ClipPlayer.h"
#include "Players.h"

namespace Rivu {
class PlayerWeapon : public Component {
public:
	virtual void Fire() {}
	virtual void PlayRareGunEffect() {}
	virtual void StopRareGunEffect() {}

	// 0 for special weapons: they have nobody.
	int seatId = 0;

protected:
	const PlayerInfo *Player() const;
	// Only the own one is heard.
	void PlayFireMusic();
};

class PlayerWeaponCannon : public PlayerWeapon {
public:
	void Fire() override;

	Ref<Animator> animator;
};
class PlayerWeaponCannon111 : public PlayerWeapon {
public:
	void Fire() override;

	Ref<ClipPlayer> ani;
};

// In fury a beam joins it to the fish that it is locked on.
class PlayerWeaponFury : public PlayerWeapon {
public:
	void OnStart() override;
	void OnFrame() override;
	void Fire() override;
	void OnFireAllow(Args args);
	void OnLockFish(Args args);
	void OnUnlockFish(Args args);
	void OnFishGone(Args args);

	Ref<Animator> animator;
	// The beam, and what glows with it.
	Ref<Node> bulletFury, aniObj;

protected:
	// Whether it has a beam at all, and how broad.
	virtual bool HasBeam(const PlayerInfo &) const { return true; }
	virtual float BeamWidth() const { return 1; }
	virtual void Rest() {}
	void ShowBeam(bool isShown);
	void AddNet(const char *name);

	int lockedFishId = 0;
	bool canFire = true;
};
class PlayerWeaponCannon108 : public PlayerWeaponFury {};
class PlayerWeaponCannon113 : public PlayerWeaponFury {
public:
	void OnStart() override;
};

// The rare one changes when it goes into fury, once it has grown.
class PlayerWeaponCannon109 : public PlayerWeaponFury {
public:
	void OnStart() override;
	void Fire() override;
	void PlayRareGunEffect() override;
	void StopRareGunEffect() override;
	void ShowCannonEffect();
	void HideCannonEffect();

	Ref<Skeleton> skeleton;

protected:
	bool HasBeam(const PlayerInfo &player) const override { return player.RareLevel() == 1; }
	float BeamWidth() const override { return 0.5f; }
};

class PlayerWeaponLaserCannon : public PlayerWeaponFury {
public:
	void OnFrame() override;

	Ref<Node> batteryEff;

protected:
	void Rest() override;
};

// These stand in for the cannon while their skill runs; it does the rest.
class PlayerWeaponDrill : public PlayerWeapon {};
class PlayerWeaponLaser : public PlayerWeapon {};
}
