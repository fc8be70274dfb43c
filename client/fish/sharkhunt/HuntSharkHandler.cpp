// The answers to a hit, and to requests for torpedoes from scripts. The texts tell why the server has refused.
#include "ActivityHuntShark.h"
#include "client/core/EventCenter.h"
#include "client/core/Raise.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int32_t HUNT_IS_OVER = 99;

	// Tells why the server has refused, and unlocks the window for another try.
	void ShowRefusal(int32_t reason, const map<int32_t, const char *> &textKeys)
	{
		auto explanation = textKeys.find(reason);
		MessageTip::ShowText(explanation == textKeys.end() ? "string_neibucuowu" : explanation->second);
		EventCenter::Trigger("evt_activity_unlock");
	}
}

HANDLE("game_hitNian", const MsgNewYearHitNian &msg)
{
	constexpr int32_t NO_TORPEDOES = 1, NO_DIAMONDS = 2;
	if(msg.reason) {
		return ShowRefusal(msg.reason,
			{{NO_TORPEDOES, "string_daojushuliangbugou"}, {NO_DIAMONDS, "string_zuanshibuzu"},
				{HUNT_IS_OVER, "string_buzaihuodongshijiannei"}});
	}
	SharkHit hit{.rewards = New<WrappedValue<Rewards>>(BookRewards(msg.rwx)), .damage = msg.damage};
	if(msg.artifactAddition)
		hit.relic = New<WrappedValue<MsgArtifactAddition>>(*msg.artifactAddition);
	Raise(hit);
}

HANDLE("game_getFirecracker", const MsgGetFireCracker &msg)
{
	constexpr int32_t TAKEN_TODAY = 1;
	if(msg.reason)
		return ShowRefusal(msg.reason, {{TAKEN_TODAY, "string_jinriyilingquguopaozhu"}, {HUNT_IS_OVER, "string_buzaihuodongshijiannei"}});
	ActivityHuntShark::RequestState();
}

HANDLE("game_buyFirecrackerByConch", const Json &msg)
{
	int32_t code = 0;
	READ_REQUIRED(msg.At("result"), code);
	if(code)
		return ShowRefusal(code, {});
	EventCenter::Trigger("get_fire_result");
	ActivityHuntShark::RequestState();
}
}
