#include "SlotsRankingView.h"

#include "Me.h"
#include "RankRow.h"
#include "SlotsMsgFactory.h"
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
	static const char *const ICONS[] = {"coin", "star", "icon-bolt"};
	const RankingUserInfo &info = infos.at(size_t(i));
	Ref<RankRow> place = row->Get<RankRow>();
	place->icon->sprite = ICONS[clamp(page, 0, 2)];
	place->Show({.rank = info.Rank, .name = info.Name, .headUrl = info.HeadURL, .vip = info.VIP, .level = info.Level, .value = info.Value, .isMe = info.UserID == Me::userId});
}

REFLECT(SlotsRankingView, WindowBase)
{
	FIELDS(rows, waiting);
	METHODS(OnTagChange, OnClickBtnClose);
	HEARS("evt_ranking_get_data", OnData);
}
}
