/*
 * Sends the season's requests to the server under the name "cmp_rank". Some carry a season
 * version, read from Competitiondata at the moment of sending; the others consist of the action
 * alone. The claim of a finished season's reward also goes through a per-player pending request,
 * which holds back a second claim.
 */
#include "Competitioncmd.h"

#include "Competitiondata.h"
#include "client/core/PerPlayer.h"
#include "client/net/CommonSender.h"
#include "client/net/PendingRequest.h"

using namespace std;

namespace Rivu {
namespace {
	PerPlayer<PendingRequest> finishRequest;

	void SendRequest(NetSender::Action action) { NetSender::SendFishMsg("cmp_rank", action); }

	void RequestSeason(NetSender::Action action, int seasonVersion)
	{
		NetSender::SendFishMsg("cmp_rank", action, {{"seasonVersion", seasonVersion}});
	}
}

void Competitioncmd::getBaseInfo()
{
	constexpr int LAST_SECONDS = 5;
	// With 6 seconds left the request goes out, with 5 to 1 it is held back, and with 0 it goes
	// again to fetch the next state.
	if(Competitiondata::season().leftSeconds < 1 || Competitiondata::season().leftSeconds > LAST_SECONDS)
		SendRequest("competition_get_base_info");
}

void Competitioncmd::getRankInfo() { RequestSeason("competition_get_rank_info", Competitiondata::season().seasonVersion); }

void Competitioncmd::getTaskReward()
{
	RequestSeason(NetSender::OnceOnly("competition_get_task_reward"), Competitiondata::season().seasonVersion);
}

void Competitioncmd::getDoneInfo() { RequestSeason("competition_get_done_info", Competitiondata::season().seasonVersion); }
void Competitioncmd::getLastDoneInfo() { SendRequest("competition_get_last_done_info"); }
void Competitioncmd::getLastRankPop() { SendRequest(NetSender::BestEffort("competition_last_rank_pop")); }
void Competitioncmd::getRuleDesc() { SendRequest("competition_get_rule_desc"); }

bool Competitioncmd::getFinishReward()
{
	// A season that ended before this login is claimed without a version, one that ended during it
	// by its own version.
	return finishRequest.Send([] {
		if(Competitiondata::endedSeason().isLastDoneInfo)
			SendRequest(NetSender::OnceOnly("competition_get_last_rank_reward"));
		else
			RequestSeason(NetSender::OnceOnly("competition_get_curr_rank_reward"), Competitiondata::endedSeason().seasonVersion);
	});
}
}
