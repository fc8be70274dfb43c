/*
 * Passes news from the net to the ticker as TickerLine events. Messages registered at the start go
 * through ShowNews, which looks at their scope. Wins at a machine also go through AcceptWin, which
 * drops repetitions and holds back the player's own wins while showSelfLed is false. Two events
 * switch that flag, and the one that ends the wait also releases what was held. News that comes
 * before the first game data is dropped, not kept.
 */
#include "NewsTicker.h"

#include "client/core/AtStart.h"
#include "client/core/Listen.h"
#include "client/core/Raise.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr size_t MAX_REMEMBERED_IDS = 20;
	// The number of a game whose news are one line, sent in pieces.
	constexpr int JOINED_GAME = 38;

	void OnNews(const MsgLedData &msg) { NewsTicker::ShowNews(msg); }
}

void NewsTicker::ShowNews(const MsgLedData &msg)
{
	if(!isOpen || (msg.scope != "hall28" && msg.scope != "hall"))
		return;
	if(!msg.action.empty()) {
		if(!msg.IsMachineWin() || AcceptWin(msg))
			ShowLine(msg.ToLine(), msg.action == "server_led");
		return;
	}

	Text joined;
	for(const Json &entry : msg.text) {
		const Text line = entry.IsObject() ? entry.At("text").ToText() : "";
		if(msg.gameId == JOINED_GAME)
			joined += line;
		else
			ShowLine(line);
	}
	// For other games nothing was joined, and ShowLine drops the empty line.
	ShowLine(joined);
}

void NewsTicker::ReleaseOwnNews()
{
	// Held news goes straight to ShowLine: its ids are already noted, so AcceptWin would take it
	// for a repetition.
	showSelfLed = true;
	for(const MsgLedData &news : exchange(heldNews, vector<MsgLedData>()))
		ShowLine(news.ToLine());
}

bool NewsTicker::AcceptWin(const MsgLedData &msg)
{
	Text led_id;
	int64_t userId = 0;
	const Json &params = msg.param_s;
	READ_REQUIRED(params, led_id, userId);
	if(ranges::find(lastIds, led_id) != lastIds.end())
		return false;

	// Noted before the decision to hold the news back, so that a repetition of held news is
	// dropped too. The 21st id pushes out the oldest.
	lastIds.push_back(led_id);
	if(lastIds.size() > MAX_REMEMBERED_IDS)
		lastIds.pop_front();
	if(showSelfLed || userId != Me::userId())
		return true;
	heldNews.push_back(msg);
	return false;
}

void NewsTicker::ShowLine(const Text &line, bool isUrgent)
{
	if(!line.empty())
		Raise(TickerLine{.text = line, .isUrgent = isUrgent});
}

LISTEN("evt_slots_show_rewards_state_finish") { NewsTicker::ReleaseOwnNews(); }

LISTEN("evt_special_game_effect") { NewsTicker::HoldOwnNews(); }

HANDLE("game_data", const MsgGameData &) { NewsTicker::Open(); }

REFLECT(NewsTicker, Shared) { STATICS(showSelfLed, isOpen); }

AT_START
{
	for(const char *key :
		{"led_prepareGrabEvlp", "led_grabingEvlp", "led_killboss", "led_severRestart", "led_killPhonefareBoss", "led_phonefareBossStart",
			"led_cmTbMatchAdvNotice", "led_shuihuReward", "led_chineseNewYear", "led_zhounianLed", "led_smallNianComing",
			"led_fortune_king_led", "led_chip_lottery", "led_spin_total_bet_100", "led_spin_total_bet_50", "led_server_led", "led"})
		NetCenter::Handle<&OnNews>(key);
}
}
