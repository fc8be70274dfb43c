#include "SlotsRankingView.h"

#include "Me.h"
#include "Numbers.h"
#include "SlotsMsgFactory.h"
#include "Utils.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void SlotsRankingView::OnStart()
{
	if(SlotsRankingModel::HasValidData())
		RefreshWindow(ERankingType::user_chip);
	else
		SlotsMsgFactory::RequestRankingInfo();
}

// Comes from the tab that goes off, too.
void SlotsRankingView::OnTagChange(int index)
{
	page = index;
	if(SlotsRankingModel::HasValidData())
		RefreshWindow(ERankingType(page));
}

void SlotsRankingView::RefreshWindow(ERankingType type)
{
	waiting->SetActive(false);
	infos = SlotsRankingModel::GetRankingUserInfos(type);
	rows->Fill(int(infos.size()), {this, &SlotsRankingView::ShowRow});
}

void SlotsRankingView::ShowRow(int i, Ref<Node> row)
{
	static const char *const ICONS[] = {"coin", "star", "icon-bolt"}, *const MEDALS[] = {"reward-cell-coin", "reward-cell-common", "reward-cell-rare"};
	const RankingUserInfo &info = infos.at(size_t(i));
	bool isFirst = info.Rank <= 3;
	auto text = [&](const char *name) { return row->Find(name)->Get<Label>(); };
	row->Find("medal")->SetActive(isFirst);
	row->Find("crown")->SetActive(info.Rank == 1);
	if(isFirst)
		row->Find("medal")->Get<Image>()->sprite = MEDALS[info.Rank - 1];
	text("rank")->text = to_string(info.Rank);
	text("name")->text = info.Name.empty() ? "***" : info.Name;
	text("level")->text = "Lv." + to_string(info.Level);
	text("vip/text")->text = "VIP " + to_string(info.VIP);
	text("value")->text = Numbers::Grouped(info.Value);
	row->Find("icon")->Get<Image>()->sprite = ICONS[clamp(page, 0, 2)];
	row->Find("photo/icon")->Get<Image>()->sprite = "fox";
	Utils::SetHeadSprite(info.HeadURL, row->Find("photo/icon")->Get<Image>());
}

REFLECT(SlotsRankingView, WindowBase)
{
	FIELDS(rows, waiting);
	METHODS(OnTagChange, OnClickBtnClose);
	HEARS("evt_ranking_get_data", OnData);
}
}
