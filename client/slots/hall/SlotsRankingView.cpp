/*
 * Shows one ranking at a time, and requests the lists if none are stored for today. With valid
 * data, OnStart and OnTagChange fill the rows directly. Otherwise the rows wait for
 * evt_ranking_get_data, which runs RefreshWindow for the tab held in ranking.
 */
#include "SlotsRankingView.h"

#include "client/View.h"
#include "client/account/Mail.h"
#include "client/account/SlotsInboxModel.h"
#include "client/player/Me.h"
#include "client/slots/messages/SlotsMsgFactory.h"

using namespace std;

namespace NS_SLOTS {
void UserElement::Refresh(const RankingUserInfo &info, ERankingType type)
{
	static const map<ERankingType, const char *> ICONS{
		{ERankingType::user_chip, "coin"},
		{ERankingType::user_level, "star"},
		{ERankingType::laser_num, "icon-bolt"},
	};

	userId = info.UserID;
	// Throws for a type without an entry, so a new ranking needs an icon here.
	icon->sprite = ICONS.at(type);
	Show({
		.rank = info.Rank,
		.name = info.Name,
		.headUrl = info.HeadURL,
		.vip = info.VIP,
		.level = info.Level,
		.value = info.Value,
		.isMe = info.UserID == Me::userId(),
	});
	// Players get no chat button in their own row.
	PrivateChatButton->SetActive(SlotsInboxModel::chatRules().ranking.IsOn() && info.UserID != Me::userId());
}

void UserElement::OnChatBtnClick() { Mail::WriteTo(userId); }

void SlotsRankingView::OnStart()
{
	if(SlotsRankingModel::HasValidData())
		RefreshWindow();
	else
		SlotsMsgFactory::RequestRankingInfo();
}

// The tab that is deselected calls this, too.
void SlotsRankingView::OnTagChange(int index)
{
	// Stored even without data, so that a later reply fills the tab chosen meanwhile.
	ranking = ERankingType(index);
	if(!SlotsRankingModel::HasValidData())
		return;
	RefreshWindow();
	scrollRect->SetPosition({0, 1});
	// A scroll still in motion would carry on into the new list.
	scrollRect->Stop();
}

void SlotsRankingView::RefreshWindow()
{
	const vector<RankingUserInfo> &infos = SlotsRankingModel::GetRankingUserInfos(ranking);
	// The lambda holds its own copy of the list and type, so rows filled later do not depend on an
	// answer that may have been replaced.
	rows->Fill(int(infos.size()), [infos, type = ranking](int i, Ref<Node> row) { row->Get<UserElement>()->Refresh(infos.at(i), type); });
}

REFLECT(UserElement, RankRow)
{
	FIELDS(PrivateChatButton);
	METHODS(OnChatBtnClick);
}

REFLECT(SlotsRankingView, WindowBase)
{
	FIELDS(rows, scrollRect);
	METHODS(OnTagChange, OnClickBtnClose);
	ON_EVENT("evt_ranking_get_data", RefreshWindow);
}
}
