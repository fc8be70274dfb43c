#include "GameNotify.h"

#include "client/net/NetCenter.h"
#include "client/net/NetSender.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "engine/core/Clock.h"

using namespace std;

namespace Rivu {
namespace {
	// Dots that are due when one of these parts has a notice. Those of the lobby stand for what can be claimed now: games that can be
	// played and mails to read have theirs further inside.
	const map<Text, vector<const char *>> PARTS_OF_DOT = {
		{"lobby_menu", {"message", "checkin"}},
		{"activity_fish",
			{"charge", "dailyTask", "grow_up_fund", "wx_share_3d_activity", "second_anniversary_lottery", "hydt_charge", "rechargeGifts",
				"dbs_charge", "slots_sdg", "accumulate_charge", "monopoly_task", "push_gift", "theme_task", "theme_schedule"}},
		{"caiquan_slots", {"theme_task", "theme_exchange", "theme_schedule", "theme_task_daily"}},
		{"caiquan_slots_theme_task", {"theme_task", "theme_task_daily"}},
		{"journey", {"monopoly", "monopoly_task"}},
		{"shark_hunt", {"dbs_charge", "chinese_new_year"}},
		{"achievement_system", {"achievement_system_1", "achievement_system_2", "achievement_system_3"}},
		{"message_inbox", {"message", "slots_chat_msg"}},
	};

	map<Text, GameNotify::IsDue> &LocalDots()
	{
		static map<Text, GameNotify::IsDue> dots;
		return dots;
	}
}

void GameNotify::OnMsgGameNotify(const Notifies &msg)
{
	for(const NotifyBase &notify : msg.modules)
		notifyList.Set(notify.name, notify);
	EventCenter::Trigger("game_notify");
}

bool GameNotify::GetNotify(const Text &name)
{
	if(notifyList.Has(name))
		return has(name);
	if(auto dot = LocalDots().find(name); dot != LocalDots().end())
		return dot->second();

	// The dot of the activities includes the free coins, except in the slots hall, where they have a button of their own.
	if(name == "activity_fish" && !Where::IsInSlotsGame() && has("free_coin_lottery"))
		return true;
	if(name == "gift_store") {
		for(const Text &pack : notifyList.Keys()) {
			if(pack.starts_with("gift_store_") && has(pack))
				return true;
		}
	}

	auto parts = PARTS_OF_DOT.find(name);
	return parts != PARTS_OF_DOT.end() && ranges::any_of(parts->second, has);
}

bool GameNotify::Register(const Text &name, IsDue isDue) { return LocalDots().emplace(name, isDue).second; }

HANDLE("module_tip_update", const MsgGameNotify &msg) { GameNotify::OnMsgGameNotify(msg); }
HANDLE("module_tip_report", const MsgGameNotifyReport &msg) { GameNotify::OnMsgGameNotify(msg); }

namespace NetSender {
	REQUEST(ReportNotify, Text name)
	{
		if(!GameNotify::notifyList().Get(name).report)
			return;
		SendHallMsg("module_tip", BestEffort("report"), {{"modules", Json::Array({name})}, {"time", Clock::UnixSeconds() % 60}});
	}
}
}
