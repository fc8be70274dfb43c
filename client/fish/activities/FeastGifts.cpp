// "Collect all" for the rewards of a feast's tasks and progress.
#include "client/core/PerPlayer.h"
#include "client/messages/ActivityMessages.h"
#include "client/net/CommonSender.h"
#include "client/net/MessageReading.h"
#include "client/net/NetCenter.h"
#include "client/rewards/Gifts.h"
#include "client/script/FeastSender.h"

using namespace std;

namespace Rivu {
namespace {
	// Claims the rewards of tasks and progress one by one: the last request, for the list or for a reward. Each reward may make further
	// ones ready, so the list is requested again. A refusal or a lost answer ends it.
	PerPlayer<RequestId> lastStep = 0;

	void ClaimAll() { lastStep = RequestTracker::Watch(&NetSender::RequestFeastActivities); }

	// A row of a feast page: a task, a step of the progress, or goods.
	struct FeastRow {
		Json id;
		// Only tasks have a target, which `done` has to reach.
		optional<int64_t> target;
		int64_t done = 0;
		// Only steps of the progress have a need: the cookies that the player has to earn in all.
		optional<int64_t> need;
		bool taken = false;

		void Read(const Json &in) { READ(in, id, target, done, need, taken); }
	};

	struct FeastPage {
		// The cookies that the player has earned in all.
		int64_t earned = 0;
		vector<FeastRow> list;

		void Read(const Json &in) { READ(in, earned, list); }

		// Goods are never ready: they have neither a target nor a need.
		bool IsReady(const FeastRow &row) const
		{
			const bool isTaskDone = row.target && row.done >= *row.target;
			const bool isStepReached = !row.target && row.need && earned >= *row.need;
			return (isTaskDone || isStepReached) && !row.taken;
		}
	};
}

GIFT("theme_task") { ClaimAll(); }
GIFT("theme_schedule") { ClaimAll(); }

HANDLE("activity_fish_get_theme_info", const MsgActivityUpdate &msg)
{
	if(!RequestTracker::IsAnswerTo(lastStep))
		return;

	for(const ActivityItemData &activity : msg.info) {
		FeastPage page;
		if(activity.info)
			page.Read(activity.info);
		for(const FeastRow &row : page.list) {
			if(page.IsReady(row)) {
				lastStep = RequestTracker::Watch([&] { NetSender::ClaimFeastTaskReward(row.id); });
				return;
			}
		}
	}
}

HANDLE("activity_fish_theme_get_task_reward", const Json &)
{
	if(RequestTracker::IsAnswerTo(lastStep) && !RequestTracker::IsRefused(lastStep))
		ClaimAll();
}
}
