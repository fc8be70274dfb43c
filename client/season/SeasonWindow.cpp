/*
 * Builds the season windows from templates in the bundle that Competitiondata names, and keeps the
 * player's own row in step with the ranking. OnStart has to run before FillRanking, which writes
 * into the list and the row loaded there. FillRanking also sets isRanked, and OnLayout reads it
 * together with the list's state to decide whether the own row stands below.
 */
#include "SeasonWindow.h"

#include "Competitiondata.h"
#include "client/View.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
void SeasonWindow::OnStart() { Asset::LoadPrefab(node, Competitiondata::GetPrefabBundleType(), "custom_reward_info"); }
void SeasonWindow::OnHelpBtn() { Popup::Show(Competitiondata::GetPrefabBundleType(), "rule"); }

void SeasonListWindow::OnStart()
{
	rankList = Asset::LoadPrefab<Competitionranklist>(listPlace, Competitiondata::GetPrefabBundleType(), "rank_list");
	ownRow = Asset::LoadPrefab(ownRowPlace, Competitiondata::GetPrefabBundleType(), "selt_rank_list");
	// The animation's node may be inactive, as its remover leaves it, so the search has to include
	// hidden nodes.
	rankAnim = ownRow->FindFirst<Competitionrankanim>(WITH_HIDDEN);
	SeasonWindow::OnStart();
}

// The player's own row stands below the list while the list does not show it. Without that row, the list is taller.
void SeasonListWindow::OnLayout()
{
	constexpr float SHORT_HEIGHT = 374, FULL_HEIGHT = 478;
	const bool isBelow = isRanked && !rankList->IsOwnRowVisible();
	ownRow->SetActive(isBelow);
	rankList->node->size.y = isBelow ? SHORT_HEIGHT : FULL_HEIGHT;
}

void SeasonListWindow::FillRanking(const std::vector<SeasonRank> &ranking, const std::optional<SeasonRank> &self, SeasonItem type,
	std::optional<int> rankBefore)
{
	constexpr bool IS_ME = true;
	isRanked = self.has_value();
	if(isRanked)
		ownRow->Get<Competitionfillranklist>()->refreshRankItem(*self, type, IS_ME);
	// Rank 0 stands for a player without a rank; real ranks come from `self`.
	rankList->reset(ranking, {.now = isRanked ? self->rank : 0, .before = rankBefore}, type);
}

REFLECT(SeasonWindow, NS_SLOTS::SpinLockingWindow) { METHODS(OnHelpBtn); }
REFLECT(SeasonListWindow, SeasonWindow) { FIELDS(listPlace, ownRowPlace); }
}
