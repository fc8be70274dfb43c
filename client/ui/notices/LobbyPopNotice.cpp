#include "LobbyPopNotice.h"

#include "client/core/Listen.h"
#include "client/core/PerPlayer.h"
#include "client/core/ServerClock.h"
#include "client/downloads/Res.h"
#include "client/messages/GameDataMessage.h"
#include "client/models/Activity.h"
#include "client/models/NoticeFlapData.h"
#include "client/models/SlotsHallModel.h"
#include "client/net/CommonSender.h"
#include "client/net/HandleJson.h"
#include "client/net/Intent.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/tables/Config.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Settings.h"

namespace Rivu {
namespace {
	// The last day on which the player was in a lobby.
	PerPlayer<int64_t> day = 0;

	// What holds until a logout. Scripts know the first three as LobbyPopNotice's.
	struct Visit {
		// The text about the VIP bonus that is still to be shown.
		Text vipBonus;
		// The server's settings for the window with news, which opens while both are set.
		bool isFirstFish = false, autoHallNotice = false;
		// The windows that have had their turn today.
		std::set<LobbyPopNotice::Window> shownWindows;
		// Today's turn of the notice board. It is postponed when its files cannot be downloaded in time.
		enum { DUE, DOWNLOADING, POSTPONED, SEEN } board = DUE;
	};

	PerPlayer<Visit> visit;

	// Each day shows its notices again.
	void StartNewDay()
	{
		const int64_t today = ServerClock::Today();
		if(day == today)
			return;
		day = today;
		visit.shownWindows.clear();
		visit.board = Visit::DUE;
	}

	// Opens the notice board, a page of the activities' window, once its files are there.
	struct BoardDownload : Shared {
		void ShowAfterDownload()
		{
			visit.board = Visit::DOWNLOADING;
			intent = Intent::Latest();
			Res::SyncGroups(nullptr, {this, &BoardDownload::OnDownloaded}, {"activity"});
		}

		void OnDownloaded(bool success)
		{
			visit.board = success && intent.IsCurrent() ? Visit::SEEN : Visit::POSTPONED;
			if(visit.board == Visit::POSTPONED)
				return LobbyPopNotice::ShowNotice();
			NetSender::ReportNoticeBoardOpened();
			Activity::ForgetPage();
			ShowPage(Popup::Show("ui_activity", "activity"));
		}

	private:
		// The board's page replaces the activities in their window.
		static void ShowPage(Ref<Node> window)
		{
			Ref<Node> page = window ? window->Find("anchor_notice") : nullptr;
			if(!page)
				return;
			window->Find("anchor")->SetActive(false);
			page->SetActive(true);
		}

		Intent intent;
	};

	// A text that changes with any of the news, to notice new ones.
	Text HashOfNews()
	{
		size_t hash = 0;
		for(const char *key : {"string_notice_1_text", "string_notice_2_text", "string_notice_3_text"})
			hash = hash * 31 + std::hash<std::string_view>()(Config::Str(key));
		return std::to_string(hash);
	}

	// Shows no news that the player has seen, and none on the first visit.
	void ShowUnseenNews()
	{
		const Text setting = "NEWS_SEEN_" + std::to_string(Me::userId);
		const Text seenNews = Settings::GetText(setting);
		const Text news = HashOfNews();
		Settings::SetText(setting, news);
		if(!seenNews.empty() && seenNews != news)
			Popup::Show("ui_lobby", "notice");
	}

	void QueueBoard()
	{
		LobbyPopNotice::AddRequest(LobbyPopNotice::BOARD, [] {
			if(visit.board == Visit::DUE)
				Service<BoardDownload>().ShowAfterDownload();
			else
				LobbyPopNotice::ShowNotice();
		});
	}

	void QueuePostponedBoard()
	{
		if(visit.board == Visit::POSTPONED && Where::IsInLobby() && !Res::CheckGroups({"activity"})) {
			visit.board = Visit::DUE;
			QueueBoard();
		}
	}
}

void LobbyPopNotice::Init()
{
	StartNewDay();

	if(!visit.vipBonus.empty())
		PopUpQueue::Add(RankOf(PURCHASE), [text = std::exchange(visit.vipBonus, "")] { MessageBox::ShowText(text); });
	if(HasPlayed() && visit.isFirstFish && visit.autoHallNotice)
		AddOnce(NOTICE, &ShowUnseenNews);
	if(HasPlayed() && Me::monthCard().canCheckin)
		Show(MEMBER, "ui_shop", "member_reward", [] { return Me::monthCard().canCheckin; });

	const bool hasBoard = NoticeFlapData::board().needFlapFace && NoticeFlapData::board().noticeCount;
	if(HasPlayed() && hasBoard && visit.board == Visit::DUE)
		QueueBoard();

	QueuePostponedBoard();
	EventCenter::Trigger("evt_lobby_arrival");
}

void LobbyPopNotice::Apply(const GameData &msg)
{
	if(msg.gameId != HALL_GAME)
		return;
	visit.isFirstFish = msg.gdata.fishFirst;
	visit.autoHallNotice = msg.gdata.autoHallNotice;
}

void LobbyPopNotice::Show(Window window, const Text &bundleName, const Text &templateName, Due isDue)
{
	if(Asset::FindTemplate(bundleName, templateName)) {
		PopUpQueue::Add(RankOf(window), [=] {
			if(isDue())
				Popup::Show(bundleName, templateName);
		});
	}
}

bool LobbyPopNotice::TakeTodaysTurn(Window window)
{
	StartNewDay();
	return visit.shownWindows.insert(window).second;
}

bool LobbyPopNotice::WasShown(Window window) { return visit.shownWindows.contains(window); }
bool LobbyPopNotice::HasPlayed() { return Me::exp || NS_SLOTS::SlotsHallModel::spin_count_total; }
void LobbyPopNotice::AnnounceVipBonus(const Text &message) { visit.vipBonus = message; }
void LobbyPopNotice::Release() { visit = Visit(); }

LISTEN("user_logout", Args) { LobbyPopNotice::Release(); }

LISTEN("res_sync_success", Args) { QueuePostponedBoard(); }

HANDLE("game_data", const MsgGameData &msg) { LobbyPopNotice::Apply(msg); }

REFLECT(LobbyPopNotice, Shared)
{
	STATICS(Init, ShowNotice, Release, HasPlayed);
	AddStatic("isShowVipAddStr", &visit.vipBonus);
	AddStatic("isFirstFish", &visit.isFirstFish);
	AddStatic("autoHallNotice", &visit.autoHallNotice);
	AddStaticProperty(
		"isFirstFlap", [] { return visit.board != Visit::SEEN; }, +[](bool isDue) { visit.board = isDue ? Visit::DUE : Visit::SEEN; });
	AddStatic("InitGameData", &HandleJson<MsgGameData, &LobbyPopNotice::Apply>);
}
}
