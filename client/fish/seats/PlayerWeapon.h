#pragma once

#include "client/fish/table/Players.h"
#include "client/fish/table/TableEvents.h"
#include "engine/anim/ClipPlayer.h"

namespace Rivu {
// The weapon on a seat's base; the template of each skin has one of these components. They differ in their animations and in
// their fury effects.
class PlayerWeapon : public Component {
public:
	virtual void Fire() {}
	// Called in each frame with the place of the locked fish, if the cannon follows one.
	virtual void Follow(std::optional<Vec2>) {}
	virtual void PlayRareGunEffect() {}
	virtual void StopRareGunEffect() {}
	// Hides the skin's own wings while others are worn.
	void MatchWings(bool areWorn);

	int seatId = 0;
	// The picture of a skin with wings of its own, and the one without them.
	Text spriteWithWings, spriteWithoutWings;

protected:
	const PlayerInfo *Player() const;
	// Clears a field whose part the skin's template lacks: it refers to the weapon itself.
	void ForgetIfMissing(Ref<Node> &part) const;
	// Plays the sound of a shot, only for the local player.
	void PlayFireMusic();
};

// Most cannons.
class PlayerWeaponCannon : public PlayerWeapon {
public:
	void Fire() override;

	Ref<Animator> animator;
};

// The cannon of fortune, which moves by a clip.
class PlayerWeaponCannon111 : public PlayerWeapon {
public:
	void Fire() override;

	Ref<ClipPlayer> ani;
};

// In fury, a beam connects the cannon to the locked fish.
class PlayerWeaponFury : public PlayerWeapon {
public:
	void OnCreate() override;
	void OnStart() override;
	void Fire() override;
	void Follow(std::optional<Vec2> fish) override;

	Ref<Animator> animator;
	// The beam from the cannon to the locked fish.
	Ref<Node> bulletFury;
	// The node that glows with the beam.
	Ref<Node> aniObj;

protected:
	// Whether the cannon has a beam.
	virtual bool HasBeam(const PlayerInfo &) const { return true; }
	virtual float BeamWidth() const { return 1; }
	void ShowBeam(bool isShown);
	void AddNet(const char *name);
};

// The Dragonhead.
class PlayerWeaponCannon108 : public PlayerWeaponFury {};

// The Thunderer, whose beam ends in a net.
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
	// For the clips of the cannon. None hides the effect yet.
	void HideCannonEffect();

	Ref<Skeleton> skeleton;

protected:
	bool HasBeam(const PlayerInfo &player) const override { return player.RareLevel() == 1; }
	float BeamWidth() const override { return 0.5f; }

private:
	// The cannon glows as soon as it has changed.
	void OnClipEnd(Text clip);
};

// A cannon whose base glows with the beam. No skin has one yet.
class PlayerWeaponLaserCannon : public PlayerWeaponFury {
public:
	void OnCreate() override;
	void Follow(std::optional<Vec2> fish) override;

	// The glow of the cannon.
	Ref<Node> batteryEff;
};

// Weapons that replace the cannon while their skill runs; the skill moves and fires them.
class PlayerWeaponDrill : public PlayerWeapon {};
class PlayerWeaponLaser : public PlayerWeapon {};
}
