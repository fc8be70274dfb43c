#pragma once

#include "DropRing.h"

namespace Rivu {
class Competitionrankanim;

// The contest's cup: the player's place, the time that is left, and how far the next reward is. It stands in the lobby, at tables
// and at machines.
class Competitionbtn : public DropRing {
public:
	void OnStart() override;
	void refreshUI(Args);
	void OnBtn();
	// A fish, or a spin, has dropped something: it flies here.
	void showDrop(Args args);
	void flyOnPos(Args args);
	// From a machine only once its reels stand.
	void OnEventStatusChanged(Args);
	void OnEventBetPowerChanged(Args);
	// The end of a quest has led here.
	void OnQuestNext(Args args);

	Ref<Label> rankInfo;
	Ref<Node> rankTag;
	Ref<Animator> cupAni;
	Ref<Competitionrankanim> rankAnim;

private:
	void Fly(int fishId, int count);

	int32_t shownRank = 0;
	int waiting = 0;
};
}
