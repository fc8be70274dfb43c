// The server's answers about achievements, and what "Collect all" claims.
#include "Achievement.h"
#include "CollectionSender.h"
#include "client/core/GameId.h"
#include "client/core/Raise.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/Gifts.h"
#include "client/ui/tips/MessageTip.h"

namespace Rivu {
namespace {
	// Groups whose reached achievements are claimed as soon as the server's answer lists them.
	PerPlayer<std::set<int>> groupsToClaim;

	// The mark must be set before the request, since the handler of the list looks for it to tell
	// a claim from a list to be shown.
	void ClaimGroup(int mainId)
	{
		groupsToClaim.insert(mainId);
		Achievement::RequestGroup(mainId);
	}
}

GIFT("achievement_system_1") { ClaimGroup(1); }

GIFT("achievement_system_2") { ClaimGroup(2); }

// The next list is for the player, who opens the window.
HANDLE("socket_closed", const Json &) { groupsToClaim.clear(); }

HANDLE("game_data", const MsgGameData &msg)
{
	// An absent value leaves the earlier setting in force; a present one sets it, whether true or
	// false.
	if(msg.gameId == FISH_GAME && msg.gdata.achievement_open)
		Achievement::SetAvailable(*msg.gdata.achievement_open);
}

HANDLE("game_get_achievement_info", const MsgAchievementInfo &msg)
{
	// Erasing tests the mark and removes it in one step, so the next list of this group is shown
	// again.
	if(groupsToClaim.erase(msg.main_id)) {
		for(const auto &row : msg.mainAchieveDetails) {
			if(row->state == Achievement::State::READY)
				NetSender::SendGetAchievementReward(row->achievement_id, msg.main_id);
		}
		// The list was needed for its ids only. The group on display stays, and no window opens.
		return;
	}
	// The group is stored before the event, because the window reads it from there as soon as it
	// hears of it.
	Achievement::Apply(msg);
	EventCenter::Trigger("show_achievement_main");
}

HANDLE("game_get_achievement_detail", const MsgAchievementUnlock &msg)
{
	EventCenter::Trigger("show_achievement_unlock", {Wrap(AchievementNews(msg))});
}

HANDLE("game_achievement_open", const MsgAchievementOpen &)
{
	Achievement::SetAvailable(true);
	EventCenter::Trigger("show_achievement_open");
}

HANDLE("game_get_achievement_reward", const MsgAchievementReward &msg)
{
	constexpr int ALREADY_CLAIMED = 3;
	if(!msg.code) {
		// Marked before the event, so that listeners already find the row claimed.
		Achievement::MarkClaimed(msg.curAchievementId);
		return Raise(AchievementClaimed{
			.rewards = New<WrappedValue<Rewards>>(BookRewards(msg.rewards)),
			.next = msg.achieveDetail,
			.achievementId = msg.curAchievementId,
			.points = msg.addAchievementPoint,
		});
	}
	// Triggered on every refusal, so that a running "Collect all" can go on. Code 3 then ends
	// quietly; another code, such as 5, also shows the tip and reloads the group.
	EventCenter::Trigger("evt_achievement_refused");
	if(msg.code == ALREADY_CLAIMED)
		return;

	MessageTip::ShowText("string_fail_received");
	Achievement::Refresh();
}
}
