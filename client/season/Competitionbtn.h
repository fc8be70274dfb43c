#pragma once

#include "client/core/GameRules.h"
#include "client/drops/DropRing.h"
#include "client/fish/effects/ItemFlights.h"
#include "client/ui/widgets/TaskProgress.h"

namespace Rivu {
class Competitionrankanim;
struct PropsDropped;

class Competitionbtnfillanim : public TaskProgress {};

// The season's button: the player's rank, the remaining time, and the progress to the next reward. It stands in the lobby, at tables
// and at machines.
class Competitionbtn : public DropRing {
public:
	void OnStart() override;
	void refreshUI() { ShowSeason(); }
	void OnBtn();
	// Opens the ranking, or an introduction for players without a rank.
	static void OpenRanking();
	// Items dropped by a fish or a spin fly to this button.
	void showDrop(const PropsDropped &dropped);
	void flyOnPos(const CompetitionItemLanded &prop);
	// The end of a quest leads here.
	void OnQuestNext(const Text &goal);

	Ref<Label> rankInfo;
	Ref<Node> rankTag;
	Ref<Animator> cupAni;
	Ref<Competitionrankanim> rankAnim;

protected:
	void FlyItems(Vec2 from, int count) override;
	bool IsClaimable() const override;
	int64_t MinBet() const override { return GameRules::MIN_BET_WITH_DROPS; }
	Text LockReason() const override;

private:
	void ShowSeason();
	void ShowRank(int rank);
	Routine TellRankChange(int from, int to);
	// Tells the player once in each season that it has begun.
	void AnnounceSeason();

	// 0 without a rank.
	int shownRank = 0;
};
}
