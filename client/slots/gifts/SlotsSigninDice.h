// The dice of the slots hall: three that fall, and the flat pictures below them.
#pragma once

#include "client/luck/DiceCup.h"
#include "client/luck/Die.h"

namespace NS_SLOTS {
// A die of this window.
class SlotsSigninDiceController : public Die {};

// The cup that the dice fall out of.
class SlotsDiceAnimMgr : public DiceCup {};

// The clips call these when two dice lie, and when all dice do.
class SlotsDiceAnimCallBack : public Component {
public:
	void OnWealthGodAnimFinishCallBack();
	void OnDiceAnimCallBack();
};

// The dice as flat pictures, which roll as long as the dice. Two equal ones stop before the third.
class SlotsSigninDiceRetImg : public Component {
public:
	void SetDiceImgRet(const std::vector<int> &thrown);
	void StopTwoRollEffectOfNormal();
	void StopImgRollEffectOfNormal();

	SharedList<Ref<Image>> pictures;
	// What the names of the faces' sprites begin with, before their numbers.
	Text facePrefix = "die-";
	// Seconds between two pictures.
	float delay = 0.1f;

private:
	void Roll();

	std::vector<int> faces;
	// The pictures that have stopped, from the left.
	int stoppedCount = 0;
};
}
