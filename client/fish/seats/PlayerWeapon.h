// The weapon on a seat's base; the template of each skin has one of these components. They differ in their animations and in
// their fury effects.
#pragma once

#include "ClipPlayer.h"
#include "Players.h"

namespace Rivu {
class PlayerWeapon : public Component {
public:
	virtual void Fire() {}
	virtual void PlayRareGunEffect() {}
	virtual void StopRareGunEffect() {}

	// 0 for special weapons, which belong to no seat.
	int seatId = 0;

protected:
	const PlayerInfo *Player() const;
	// Plays the sound of a shot, only for the local player.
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

// In fury, a beam connects the cannon to the locked fish.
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
	// The beam from the cannon to the locked fish.
	Ref<Node> bulletFury;
	// The node that glows with the beam.
	Ref<Node> aniObj;

protected:
	// Whether the cannon has a beam, and its width.
	virtual bool HasBeam(const PlayerInfo &) const { return true; }
	virtual float BeamWidth() const { return 1; }
	virtual void PlayIdle() {}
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

// The rare Guardian, which transforms during fury once it has been upgraded.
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
	void PlayIdle() override;
};

// These replace the cannon while their skill runs; the skill moves and fires them.
class PlayerWeaponDrill : public PlayerWeapon {};
class PlayerWeaponLaser : public PlayerWeapon {};
}
