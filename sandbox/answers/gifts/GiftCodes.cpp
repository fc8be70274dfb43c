// Codes for gifts, once for each player. A mail tells the first code when the input opens, the fan page the second one.
#include "engine/core/Format.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Mailbox.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FIRST_CODE = "SEABREEZE";
	struct Gift {
		int64_t coins;
		Account::Reward other;

		Json Rewards(const Account &account) const
		{
			return Account::Rewards({{CurrencyId::COINS, Economy::ScaledGift(account, coins)}, {other.itemId, other.count}});
		}
	};
	const map<Text, Gift> GIFTS{
		{FIRST_CODE, {.coins = 50'000, .other = {ItemId::LASERBOX1, 1}}},
		{"SAFEHARBOUR", {.coins = 20'000, .other = {CurrencyId::DIAMONDS, 20}}},
	};

	// Whether the mail with the first code was sent.
	const SavedValue<bool> GIFT_CODE_ANNOUNCED{"giftCodeAnnounced"};
	// Whether the player has used that code.
	SavedValue<bool> SavedUse(const Text &code) { return {"usedGiftCode" + code}; }
}

PREPARE("game_data", Sandbox &server)
{
	Account &account = server.account;
	const bool hasInput = Timetable::AppliesTo(account) && Timetable::IsOpen(account, server.Now(), "btn_code");
	if(!hasInput || account.Has(GIFT_CODE_ANNOUNCED))
		return;
	account.Write(GIFT_CODE_ANNOUNCED, true);
	Mailbox::WriteMail(account, server.Now(), Mailbox::SYSTEM, "string_menu_code",
		Texts::Format("送您一个兑换码：{0}，在大厅菜单中输入即可领取礼物。", {FIRST_CODE}));
}

ANSWER("user_fishExCode")
{
	enum { CLAIMED, WRONG, USED };
	const Text code = Texts::Upper(params.At("giftsId").ToText());
	const auto gift = GIFTS.find(code);
	if(gift == GIFTS.end())
		return Refuse(WRONG);
	if(account.Has(SavedUse(code)))
		return Refuse(USED);
	account.Write(SavedUse(code), true);
	const Json rewards = gift->second.Rewards(account);
	account.AddRewards(rewards);
	Reply({{"rwitems", rewards}});
}
}
