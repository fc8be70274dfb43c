/*
 * Shows the season, past hunts and the result of the last one, all drawn from what the handlers
 * have stored in NianMonster. A button only sends a request; the response raises an event, and the
 * listeners at the end open or refresh the window. NianMonster holds the rankings of one day at a
 * time, so leafing past a day's first or last hunt requests another day, and the page changes when
 * that arrives. The window with the result claims the reward when it closes, by the player or by
 * itself.
 */
#include "SeaBeastWindows.h"

#include "HuntRewards.h"
#include "NianMonster.h"
#include "SeaBeastEvents.h"
#include "SeaBeastSender.h"
#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/core/PlayerName.h"
#include "client/core/ServerClock.h"
#include "client/fish/table/Game.h"
#include "client/net/NetSender.h"
#include "client/player/Me.h"
#include "client/tables/Readable.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int MEDAL_COUNT = 3;
	// The rows that fit below the row of the player who has killed the beast.
	constexpr int ROWS_BELOW_KILLER = 4;
	// The rows that fit without that row.
	constexpr int ROWS_WITHOUT_KILLER = 5;

	// Four rows take 4 * (64 + 8) = 288 in height, and five take 360.
	Vec2 SizeOfRows(int count)
	{
		constexpr float ROW_WIDTH = 860;
		constexpr float ROW_HEIGHT = 64;
		constexpr float ROW_GAP = 8;
		// The last row needs its gap, too: its lower rim is drawn there.
		return {ROW_WIDTH, float(count) * (ROW_HEIGHT + ROW_GAP)};
	}

	Text Season() { return Readable::WithLabel("string_huodongshijian", NianMonster::openTime()); }
}

void BigMonsterButton::OnBtnClick()
{
	NetSender::RequestMonsterIntro();
	MessageTip::ShowWhenSlow("game_get_bigNianInfo");
}

void BigMonsterRewardCell::SetCellData(int rank, const BeastRanking::RankData &hunter)
{
	_labName->ShowPlain(PlayerName::Cut(hunter.userName, PlayerName::MAX_WIDTH));
	_labVip->text = Readable::Vip(hunter.vip_level);
	_labDamage->text = Numbers::Format(hunter.damage);
	own->SetActive(hunter.userId == Me::userId());
	SetTopThree(rank);
	HuntRewards::Show(rank, hunter.rewards, rewardIcons, rewardNames);
}

void BigMonsterRewardCell::SetTopThree(int rank)
{
	// Rank 3 shows the sprite common_medal_3, rank 4 the number 4.
	_labRank->text = to_string(rank);
	_labRank->node->SetActive(rank > MEDAL_COUNT);
	_spNum->node->SetActive(rank <= MEDAL_COUNT);
	if(rank <= MEDAL_COUNT)
		_spNum->sprite = Asset::LoadSprite("atlas_common", "common_medal_" + to_string(rank));
}

// The player who has killed the beast stands above the list.
void BeastWindow::ShowRanking(const BeastRanking &ranking)
{
	// The same window shows one hunt after another, so the rows of the last one have to go first.
	ClearList();
	// A catchUserId of 0 means that the beast got away. Then its killer's row is hidden, and the
	// list gets the room for a fifth row.
	const bool isDead = ranking.catchUserId != 0;
	rowsInView = isDead ? ROWS_BELOW_KILLER : ROWS_WITHOUT_KILLER;
	_bigPrize->SetActive(isDead);
	_list->node->SetWholeSize(SizeOfRows(rowsInView));
	if(isDead) {
		_bigName->ShowPlain(PlayerName::Cut(ranking.catchUserName, PlayerName::MAX_WIDTH));
		_bigVip->text = Readable::Vip(ranking.catchUserVipLevel);
		HuntRewards::Show(HuntRewards::KILLER, ranking.rewards, killerRewardIcons, bigRewards);
	}

	// The rank is the place in the list, from 1. It advances even when a cell fails to load, so
	// the later ranks stay right.
	int rank = 0;
	for(const BeastRanking::RankData &hunter : ranking.ranks) {
		++rank;
		if(Ref<BigMonsterRewardCell> cell = Asset::LoadPrefab<BigMonsterRewardCell>(_list->content, UI_BEAST, "reward_cell"))
			cell->SetCellData(rank, hunter);
	}
	// 1 is the top of the list, 0 its bottom.
	_list->SetPosition({0, 1});
}

void BeastWindow::ClearList()
{
	_bigPrize->SetActive(false);
	DestroyChildren(_list->content);
}

void BigMonsterIntro::InitView(const Text &startDate, const Text &endDate)
{
	textTime->text = NianMonster::FormatSeason(startDate, endDate);
	nextTime->text = NianMonster::FormatNextTime();
	next->SetActive(!nextTime->text.empty());
}

void BigMonsterIntro::OnBtnRecents()
{
	// The response opens the window of past hunts, so this one can close at once.
	NetSender::RequestHistoryRankingInfo(ServerClock::GetServerDateTime().Format("yyyyMMdd"));
	CloseWindow();
}

void BigMonsterRecents::OnStart()
{
	textTime->text = Season();
	// Stays empty when today is not among the season's days.
	_maxIndex = NianMonster::openDateList().IndexOf(ServerClock::GetServerDateTime().Format("yyyyMMdd"));
	// Today's hunts have already arrived, as their event opens this window. UpdateHistoryRank
	// takes the day from requestedDay, so that is set first.
	requestedDay = _maxIndex;
	UpdateHistoryRank();
	// Before the day's first hunt, shows the day before instead of an empty page.
	if(!HuntCount() && !IsFirstHunt())
		ShowEarlierHunt();
}

void BigMonsterRecents::UpdateHistoryRank()
{
	_dayIndex = requestedDay;
	// Of three hunts, leafing back begins with index 2 and leafing forward with 0. A day without
	// hunts gives 0 instead of -1.
	curVersionIndex = isForward ? 0 : max(HuntCount() - 1, 0);
	ShowHunt();
}

void BigMonsterRecents::ShowEarlierHunt()
{
	// Set before a day is requested, because UpdateHistoryRank needs the direction when the
	// response comes.
	isForward = false;
	// From index 2 this goes to 1 and 0, then to the day before. Without a day, IsFirstHunt()
	// holds at index 0, as an empty optional is less than any number; so `_dayIndex` is not read.
	if(curVersionIndex > 0 && HuntCount()) {
		--curVersionIndex;
		ShowHunt();
	}
	else if(!IsFirstHunt())
		RequestDay(*_dayIndex - 1);
}

void BigMonsterRecents::ShowLaterHunt()
{
	isForward = true;
	if(curVersionIndex + 1 < HuntCount()) {
		++curVersionIndex;
		ShowHunt();
	}
	else if(!IsLastHunt())
		RequestDay(*_dayIndex + 1);
}

void BigMonsterRecents::ShowHunt()
{
	btnPre->SetActive(!IsFirstHunt());
	btnNext->SetActive(!IsLastHunt());
	noHuntsText->SetActive(!HuntCount());
	if(!HuntCount()) {
		// Without hunts there is no time to show, only the date, and outside of the season not
		// even that.
		if(_dayIndex)
			_labTime->text = DateTime::Parse(NianMonster::openDateList().At(*_dayIndex), "yyyyMMdd").Format("yyyy/MM/dd");
		return ClearList();
	}

	const Text hunt = NianMonster::ransKeyList().At(curVersionIndex);
	const DateTime at = ServerClock::GetDateTime(hunt);
	_labTime->text = Texts::Format(Config::Str("string_nianyueriqi"),
		{at.year, at.Format("MM"), at.Format("dd"), at.Format("HH"), at.Format("mm")});
	ShowRanking(*NianMonster::bigMonsterRanks().at(hunt));
}

void BigMonsterRecents::RequestDay(int day)
{
	// requestedDay moves only when the request was really sent. Otherwise the hunts that arrive
	// would be shown under the wrong day.
	if(dayRequest.Send([=] { NetSender::RequestHistoryRankingInfo(NianMonster::openDateList().At(day)); }))
		requestedDay = day;
}

int BigMonsterRecents::HuntCount() { return NianMonster::ransKeyList().Size(); }

// Two empty optionals are equal, so outside of the season the last hunt held is also the last of
// all.
bool BigMonsterRecents::IsLastHunt() const { return curVersionIndex + 1 >= HuntCount() && _dayIndex >= _maxIndex; }

void BigMonsterReward::InitView(const Obj<BeastRanking> &ranking, int64_t ownDamage)
{
	constexpr float OPEN_SECONDS = 15;
	_labTime->text = Season();
	ShowRanking(*ranking);

	// Comes before the texts below, since IsRanked() depends on it.
	_myRank = ranking->RankOf(Me::userId());
	// Scrolling to the player's row has to wait until the new rows are laid out.
	AfterLayout(&BigMonsterReward::ShowOwnRow);

	WebPictures::SetHeadSprite(Me::headUrl(), userHead);
	_labMyRank->text = IsRanked() ? to_string(*_myRank) : Config::Str("string_weishangbang");
	_myDamage->text = Numbers::Format(ownDamage);
	_myCoins->text = Numbers::Format(NianMonster::hunt().ownCoins);
	btnText->text = Config::Str(IsRanked() ? "string_lingqu" : "string_ok");
	nextImg->SetActive(!IsRanked());
	_nextTime->text = NianMonster::FormatNextTime();

	CallIn(&BigMonsterReward::CloseByItself, OPEN_SECONDS);
}

// Claims the reward, however the window is closed. A player who leaves the table first is paid in the lobby.
void BigMonsterReward::OnHide()
{
	// Passes no view, because this window is going away. After CloseByItself the claim is already
	// made, and this call does nothing.
	if(IsRanked() && Game::playing())
		HuntRewards::Claim();
}

void BigMonsterReward::ShowOwnRow()
{
	// Puts the player's row second from the top where possible. Of 10 rows with 4 in view, 6 are
	// hidden: rank 5 gives 1 - 3/6 = 0.5, ranks 1 and 2 stay at the top, and from rank 8 on the
	// list is at its bottom. Without hidden rows the division by 0 is avoided.
	const int hiddenRows = _list->content->ChildCount() - rowsInView;
	if(IsRanked() && hiddenRows > 0)
		_list->SetPosition({0, 1 - float(clamp(*_myRank - 2, 0, hiddenRows)) / float(hiddenRows)});
}

// The player may be away: claims the reward, and waits for the response before closing.
void BigMonsterReward::CloseByItself()
{
	constexpr float RESPONSE_SECONDS = 1;
	// Passes this window as the view, so the coins are handed to it while it is still open.
	if(IsRanked())
		HuntRewards::Claim(node);
	// A fixed wait, which does not depend on the response and also applies to a player without a
	// rank.
	CallIn(&BigMonsterReward::CloseWindow, RESPONSE_SECONDS);
}

LISTEN_TO(const BeastSeasonTold &season)
{
	if(Ref<BigMonsterIntro> intro = Popup::Show<BigMonsterIntro>(UI_BEAST, "big_monster_intro"))
		intro->InitView(season.startDate, season.endDate);
}

LISTEN("big_monster_history")
{
	// An open window keeps its day and direction and only turns the page. A new one draws its
	// first page in OnStart.
	if(Ref<Node> open = Popup::Root()->Find("big_monster_recents"))
		open->Get<BigMonsterRecents>()->UpdateHistoryRank();
	else
		Popup::Show<BigMonsterRecents>(UI_BEAST, "big_monster_recents");
}

REFLECT(BigMonsterButton, Component) { METHODS(OnBtnClick); }
REFLECT(BigMonsterRewardCell, Component) { FIELDS(_labVip, _labName, _labDamage, _labRank, _spNum, own, rewardIcons, rewardNames); }
REFLECT(BeastWindow, WindowBase) { FIELDS(_list, _bigPrize, _bigName, _bigVip, killerRewardIcons, bigRewards); }

REFLECT(BigMonsterIntro, WindowBase)
{
	FIELDS(textTime, next, nextTime);
	METHODS(OnBtnRecents);
}

REFLECT(BigMonsterRecents, BeastWindow)
{
	FIELDS(textTime, _labTime, noHuntsText, btnPre, btnNext);
	METHODS(OnBtnPre, OnBtnNext);
}

REFLECT(BigMonsterReward, BeastWindow)
{
	FIELDS(_labTime, _labMyRank, _myDamage, _myCoins, _nextTime, btnText, userHead, nextImg);
	METHODS(OnBtnReceive);
}
}
