#include "SlotsRankingView.h"

#include "Mail.h"
#include "Me.h"
#include "NetSender.h"
#include "RankRow.h"
#include "SlotsInboxModel.h"
#include "SlotsMsgFactory.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void SlotsRankingChat::OnChatBtnClick()
{
	Mail::isShowSendMail = true;
	Mail::currentSendID = userId;
	NetSender::RequestMailInfo();
	NetSender::RequestPrivateMailInfo();
}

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
	if(!SlotsRankingModel::HasValidData())
		return;
	RefreshWindow(ERankingType(page));
	scrollRect->SetPosition({0, 1});
	scrollRect->Stop();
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
	Ref<SlotsRankingChat> chat = row->Find("PrivateChatButton")->Get<SlotsRankingChat>();
	chat->userId = info.UserID;
	chat->node->SetActive(!SlotsInboxModel::RankChatCode && info.UserID != Me::userId);
}

REFLECT(SlotsRankingChat, Component)
{
	FIELDS(userId);
	METHODS(OnChatBtnClick);
}
REFLECT(SlotsRankingView, WindowBase)
{
	FIELDS(rows, scrollRect, waiting);
	METHODS(OnTagChange, OnClickBtnClose);
	HEARS("evt_ranking_get_data", OnData);
}
}
