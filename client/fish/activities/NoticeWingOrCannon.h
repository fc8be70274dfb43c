// A show of new wings and cannons on pages of the notice board.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Shows wings, then a cannon that appears and fires. Restarts whenever the node is enabled.
class NoticeWingOrCannon : public Component {
public:
	void OnEnable() override { LoadWing(); }
	void OnDisable() override;

	Ref<Node> wingParent, cannonParent;
	// The wings' item id, such as "3903".
	Text wingID;
	// The bundle of the wings' template.
	Text wingAB = "ui_wing";
	// The name of that template. An empty one: it is named by the server's item id.
	Text wingAB_name;
	Text wingPlayAnimName = "Show";
	// The cannon appears after this clip of the wings.
	Text showAnimMotionName;
	Text cannonAB = "ui_cannon", cannonAB_name, fireAnimName;
	bool isNeedFire = true;
	// Seconds before each shot.
	float fireDelay1 = 0.2f;
	// Seconds after each shot.
	float fireDelay2 = 1.6f;
	Text bulletAB = "ui_fire";
	// The template of the plain bullets.
	Text bulletNormalName;
	// The template of the furious bullets, which take turns with the plain ones.
	Text bulletFuryName;
	// "bullet_gold_ui" ends in "net_gold_ui", the furious one in "net_gold_violent_ui".
	Text netAB = "ui_fire", netEnd = "_violent";
	// How far a bullet flies.
	float fireTargetHeight = 100;
	// How far from the end of that flight the bullet's net opens.
	float fireNetOffset = 60;

protected:
	virtual Vec3 NetOffset() const { return {0, fireNetOffset, 0}; }

private:
	void LoadWing();
	void LoadCannon();
	void FireFunc();
	void ShowNet(Ref<Node> bullet, bool isPlain);

	Ref<Node> wing, weapon;
	// Whether the next shot is a plain one.
	bool isNormalBullet = true;
};

// The notice as older pages of releases know it: they call the cannon's template `cannonName`.
class NoticeLoadWing : public NoticeWingOrCannon {
public:
	Vec3 netOffset{0, 60, 0};

protected:
	Vec3 NetOffset() const override { return netOffset; }
};
}
