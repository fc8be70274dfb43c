#include "SeasonWindow.h"

#include "Competitiondata.h"
#include "Popup.h"
#include "SeasonRanking.h"
#include "View.h"

namespace Rivu {
using Data = Competitiondata;

void SeasonWindow::OnStart() { Asset::LoadPrefab(node, Data::GetPrefabBundleType(), "custom_reward_info"); }

void SeasonWindow::OnHelpBtn() { Popup::Show(Data::GetPrefabBundleType(), "rule"); }

void SeasonListWindow::OnStart()
{
	rankList = Asset::LoadPrefab<Competitionranklist>(rankContainer, Data::GetPrefabBundleType(), "rank_list");
	selfInfo = Asset::LoadPrefab(selfInfoPos, Data::GetPrefabBundleType(), "selt_rank_list");
	rankAnim = selfInfo->First<Competitionrankanim>(true);
	SeasonWindow::OnStart();
}

void SeasonListWindow::ShowPlaces(const Json &places, const Json &self, int32_t type)
{
	int32_t rank = 0;
	selfInfo->SetActive(bool(self));
	if(self) {
		ReadMember(self, true, "rank", rank);
		selfInfo->Get<Competitionfillranklist>()->refreshRankItem(self, type, true);
	}
	rankList->reset(places, rank, type);
}

REFLECT(SeasonWindow, NS_SLOTS::QuestWindow) { METHODS(OnHelpBtn); }
REFLECT(SeasonListWindow, SeasonWindow) { FIELDS(rankContainer, selfInfoPos); }
}
