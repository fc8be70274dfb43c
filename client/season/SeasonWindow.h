#pragma once

#include "SeasonRanking.h"
#include "client/ui/windows/SpinLockingWindow.h"

namespace Rivu {
// The base class of the season's windows: a press on a chest shows its content.
class SeasonWindow : public NS_SLOTS::SpinLockingWindow {
public:
	void OnStart() override;
	void OnHelpBtn();
	void OnClose() { CloseWindow(); }
};

// A window with the ranking, and the player's own row below.
class SeasonListWindow : public SeasonWindow {
public:
	void OnStart() override;
	void OnLayout() override;

	Ref<Node> listPlace, ownRowPlace;

protected:
	// `rankBefore` is the player's rank at the last visit, where the change is to be shown.
	void FillRanking(const std::vector<SeasonRank> &ranking, const std::optional<SeasonRank> &self, SeasonItem type,
		std::optional<int> rankBefore = std::nullopt);

	Ref<Competitionranklist> rankList;
	Ref<Node> ownRow;
	Ref<Competitionrankanim> rankAnim;

private:
	bool isRanked = false;
};
}
