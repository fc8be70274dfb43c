// What the scripts of the board of notices ask for.
#pragma once

#include "Component.h"

namespace Rivu {
// On the list of notices. Those are its children "1", "2" ..., each with a mark for the open one.
class NoticeItemClick : public Component {
public:
	// It has been read today, too.
	void SelectItem(const Text &name);
	bool CheckTodayNoticePoint(const Text &key) const;
	// A picture of the game, or one from the net.
	void SetWWWImage(Ref<Node> obj, const Text &url);
	// "toBaisha": where a notice leads to.
	void JumpTo(const Text &target);
	void JumpToVip();
	void JumpToCopy(const Text &uid);
};

// Shows wings, then a cannon that comes and fires. It begins anew whenever it is shown.
class NoticeWingOrCannon : public Component {
public:
	void OnEnable() override { LoadWing(); }
	void OnDisable() override;

	Ref<Node> wingParent, cannonParent;
	// "3903"; its template is the server's number, unless it has a name of its own.
	Text wingID, wingAB = "ui_wing", wingAB_name, wingPlayAnimName = "Show";
	// The cannon comes when that clip of the wings is over.
	Text showAnimMotionName;
	Text cannonAB = "ui_cannon", cannonAB_name, fireAnimName;
	bool isNeedFire = true;
	// Before a shot, and after it.
	float fireDelay1 = 0.2f, fireDelay2 = 1.6f;
	// The two take turns. "bullet_gold_ui" ends in "net_gold_ui", the furious one in "net_gold_violent_ui".
	Text bulletAB = "ui_fire", bulletNormalName, bulletFuryName, netAB = "ui_fire", netEnd = "_violent";
	float fireTargetHeight = 100, fireNetOffset = 60;

private:
	void LoadWing();
	void LoadCannon();
	void FireFunc();
	void Hit();

	Ref<Node> wing, weapon, bullet;
	bool isNormalBullet = true;
};

// The same with what all wings and cannons share.
class NoticeLoadWing : public NoticeWingOrCannon {};

// Leaves nothing behind on a page that is hidden.
class NoticeClearChild : public Component {
public:
	void OnDisable() override;
};
}
