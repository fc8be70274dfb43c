#include "Competitionbtn.h"

#include "Competitiondata.h"
#include "Popup.h"
#include "View.h"

namespace Rivu {
using Data = Competitiondata;

void Competitionbtn::Refresh(Args)
{
	rankInfo->text = std::to_string(Data::curRank);
	rankInfo->node->SetActive(Data::isCanShowRank() && Data::curRank > 0);
	progressObj->SetActive(bool(Data::taskReward));
	goldFrame->SetActive(Data::CanGetTaskReward() && Data::isCanShowRank());
	sliderObj->fillAmount = Data::progressTarget > 0 ? Data::progress / Data::progressTarget : 0;
	sliderObjText->text = Texts::Format("{0}/{1}", {Data::progress, Data::progressTarget});
}

void Competitionbtn::OnBtn()
{
	if(Data::status == Data::STATUS_OPEN)
		Popup::Show(Data::GetPrefabBundleType(), Data::isCanShowRank() ? "rank" : "main");
}

void Competitionbtn::OnGetReward()
{
	if(Data::CanGetTaskReward())
		Competitioncmd::getTaskReward();
	else
		OnBtn();
}

REFLECT(Competitionbtn, Component)
{
	FIELDS(rankInfo, sliderObjText, sliderObj, progressObj, goldFrame);
	METHODS(OnBtn, OnGetReward);
	HEARS("competition_get_base_info", Refresh);
	HEARS("competition_get_rank_info", Refresh);
	HEARS("competition_update_rank_info", Refresh);
}
}
