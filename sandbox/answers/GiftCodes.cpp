// Codes for gifts, once for each player. A letter tells the first code when the input opens, the fan page the second one.
#include "Answer.h"
#include "Mailbox.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FIRST = "SEABREEZE";
	struct Gift {
		int64_t coins;
		const char *thing;
		int64_t count;

		Json Rewards(const Account &account) const
		{
			return Account::Rewards({{Account::COINS, Worth::ScaledGift(account, coins)}, {thing, count}});
		}
	};
	const map<Text, Gift> GIFTS{{FIRST, {50'000, Account::LASERBOX1, 1}}, {"SAFEHARBOUR", {20'000, Account::DIAMONDS, 20}}};
}

PREPARE("game_data")
{
	// A reference, so that the Set below writes into the account itself.
	Json &notes = server.account.notes;
	if(notes.Has("codeTold") || !Timetable::PlayerDay(server.account, server.Now()) ||
		!Timetable::IsOpen(server.account, server.Now(), "btn_code"))
		return;
	// Noted before the letter is written, so later logins do not send it again.
	notes.Set("codeTold", 1);
	Mailbox::WriteLetter(server.account, server.Now(), Mailbox::SYSTEM, "string_menu_code",
		Text("送您一个兑换码：") + FIRST + "，在大厅菜单中输入即可领取礼物。");
}

ANSWER("user_fishExCode")
{
	enum { TAKEN, WRONG, USED };
	// Upper case makes typed small letters match the keys of GIFTS. The note carries the code, as
	// in codeSEABREEZE, so each gift is barred separately.
	Text code = Texts::Upper(params.At("giftsId").ToText()), note = "code" + code;
	auto gift = GIFTS.find(code);
	// An unknown code answers 1, a used one 2.
	if(gift == GIFTS.end() || account.notes.Has(note))
		return Reply({{"code", gift == GIFTS.end() ? int(WRONG) : int(USED)}});
	account.notes.Set(note, 1);
	// Worked out once, so that the reply shows just what the account receives.
	const Json rewards = gift->second.Rewards(account);
	account.AddRewards(rewards);
	Reply({{"rwitems", rewards}});
}
}
