#include "LobbyPopNotice.h"

#include "NoticeBoard.h"
#include "client/core/Listen.h"
#include "client/core/PerPlayer.h"
#include "client/core/ServerClock.h"
#include "client/messages/GameDataMessage.h"
#include "client/models/SlotsHallModel.h"
#include "client/net/HandleJson.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/player/PlayerSetting.h"
#include "client/tables/Config.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "engine/reflect/Reflect.h"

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
	};

	PerPlayer<Visit> visit;

	void ForgetYesterday()
	{
		const int64_t today = ServerClock::Today();
		if(day == today)
			return;
		day = today;
		visit.shownWindows.clear();
		NoticeBoard::SetSeen(false);
	}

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
		const PlayerSetting seen{"NEWS_SEEN_"};
		const Text seenNews = seen.GetText();
		const Text news = HashOfNews();
		seen.SetText(news);
		if(!seenNews.empty() && seenNews != news)
			Popup::Show("ui_lobby", "notice");
	}
}

void LobbyPopNotice::Init()
{
	ForgetYesterday();

	if(!visit.vipBonus.empty())
		PopUpQueue::Add(RankOf(PURCHASE), [text = std::exchange(visit.vipBonus, "")] { MessageBox::ShowText(text); });
	if(HasPlayed() && visit.isFirstFish && visit.autoHallNotice)
		AddOnce(NOTICE, &ShowUnseenNews);
	if(HasPlayed() && Me::monthCard().canCheckin)
		Show(MEMBER, "ui_shop", "member_reward", [] { return Me::monthCard().canCheckin; });
	if((HasPlayed() && NoticeBoard::IsDue()) || NoticeBoard::TakePostponed())
		AddRequest(BOARD, &NoticeBoard::Open);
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
	ForgetYesterday();
	return visit.shownWindows.insert(window).second;
}

bool LobbyPopNotice::WasShown(Window window) { return visit.shownWindows.contains(window); }
bool LobbyPopNotice::HasPlayed() { return Me::exp() || NS_SLOTS::SlotsHallModel::spin_count_total(); }
void LobbyPopNotice::AnnounceVipBonus(const Text &message) { visit.vipBonus = message; }

void LobbyPopNotice::Release()
{
	visit = Visit();
	NoticeBoard::SetSeen(false);
}

LISTEN("user_logout") { LobbyPopNotice::Release(); }

LISTEN("res_sync_success")
{
	if(NoticeBoard::TakePostponed())
		LobbyPopNotice::AddRequest(LobbyPopNotice::BOARD, &NoticeBoard::Open);
}

HANDLE("game_data", const MsgGameData &msg) { LobbyPopNotice::Apply(msg); }

REFLECT(LobbyPopNotice, Shared)
{
	STATICS(Init, ShowNotice, Release, HasPlayed);
	AddStatic("isShowVipAddStr", &visit.vipBonus);
	AddStatic("isFirstFish", &visit.isFirstFish);
	AddStatic("autoHallNotice", &visit.autoHallNotice);
	AddStaticProperty("isFirstFlap", [] { return !NoticeBoard::IsSeen(); }, +[](bool isDue) { NoticeBoard::SetSeen(!isDue); });
	AddStatic("InitGameData", &HandleJson<MsgGameData, &LobbyPopNotice::Apply>);
}
}
