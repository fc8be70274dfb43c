#pragma once

#include "DropRing.h"
#include "TaskProgress.h"

namespace Rivu {
class Competitionrankanim;

class Competitionbtnfillanim : public TaskProgress {};

// The contest's cup: the player's place, the time that is left, and how far the next reward is. It stands in the lobby, at tables
// and at machines.
class Competitionbtn : public DropRing {
public:
	void OnStart() override;
	void refreshUI(Args);
	void OnBtn();
	// The ranking; for who has no place in it yet, what it is about.
	static void Open();
	// A fish, or a spin, has dropped something: it flies here.
	void showDrop(Args args);
	void flyOnPos(Args args);
	// The end of a quest has led here.
	void OnQuestNext(Args args);

	Ref<Label> rankInfo;
	Ref<Node> rankTag;
	Ref<Animator> cupAni;
	Ref<Competitionrankanim> rankAnim;

protected:
	void Fly(Vec2 from, int count) override;
	int64_t LeastBet() const override { return 10000; }
	Text WhyLocked() const override;

private:
	int32_t shownRank = 0;
};
}
