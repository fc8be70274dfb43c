// The free coins of the slots hall. Die and wheel show the bonus of the VIP level; coins alone pay what the button says.
#include "HallGreeting.h"
#include "Inbox.h"
#include "engine/core/DateTime.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/shared/FreeCoinState.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	const FreeCoinState::Rules RULES{
		.progress = Saved::HALL_FREE_COINS,
		.waitSeconds = DateTime::HOUR_SECONDS,
		.giftsForDice = 3,
		.giftsForWheel = 5,
	};
}

DATA_VALUE("slotsFreeNow", const Account &account, double now) { return FreeCoinState(account, RULES).ToJson(now); }

// The hall asks for it on entering, which is when the mail of the day is due.
ANSWER("game_slot_get_free_coin_info")
{
	Reply({{"userId", USER_ID}, {"res", FreeCoinState(account, RULES).ToJson(Now())}});
	if(HallGreeting::HasRoomForMail(account))
		Inbox::SendDueMail(server);
}

ANSWER("game_slot_get_free_coin_rewards")
{
	const auto gift = params.At("type").As<FreeCoinState::Gift>();
	const optional<int> factor = FreeCoinState::Claim(account, RULES, Now(), gift);
	if(!factor)
		return Reply({{"userId", USER_ID}, {"code", Sandbox::REFUSED}, {"type", gift}});

	// Each VIP level adds a twentieth.
	const int vip = VipStatus(account).level;
	const int64_t base = Levels::FreeCoins(account);
	const int64_t extra = gift == FreeCoinState::COINS ? 0 : base * *factor * vip / 20;
	Json res = FreeCoinState::PaymentToJson(base, *factor, vip, extra);

	Relics::PayWithBonus(account, res);
	Reply({
		{"userId", USER_ID},
		{"type", gift},
		{"res", res},
		{"artifact_addition", res.At("artifact_addition")},
	});
}
}
