#pragma once

#include "SeasonRanking.h"
#include "client/ui/windows/SpinLockingWindow.h"

namespace Rivu {
// The base class of the competition's windows: a press on a chest shows its content.
class SeasonWindow : public NS_SLOTS::SpinLockingWindow {
public:
	void OnStart() override;
	void OnHelpBtn();
	void OnClose(Args) { CloseWindow(); }
};

// A window with the ranking, and the player's own row below.
class SeasonListWindow : public SeasonWindow {
public:
	void OnStart() override;
	void OnLayout() override;

	Ref<Node> listPlace, ownRowPlace;

protected:
	// `lastRank` is the player's rank at the last visit; 0 when there is no change to show.
	void FillRanking(const std::vector<SeasonRank> &ranking, const std::optional<SeasonRank> &self, Competitiondata::PropType type,
		int32_t lastRank = 0);

	Ref<Competitionranklist> rankList;
	Ref<Node> ownRow;
	Ref<Competitionrankanim> rankAnim;

private:
	// Whether the player has a rank.
	bool isRanked = false;
};
}
