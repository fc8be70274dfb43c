// Things that players send to others.
#include "ItemRequest.h"

#include "engine/core/Format.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/OtherPlayers.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
ANSWER("game_verifyUserId")
{
	int64_t verifyUserId = 0;
	READ(params, verifyUserId);
	// The player's own id gets an empty name, just as somebody unknown does, and an empty name
	// makes the reason 1 instead of 0.
	const Text name = verifyUserId == USER_ID ? "" : OtherPlayers::NameOf(account, verifyUserId);
	Reply({{"reason", int(name.empty())}, {"verifyUserId", verifyUserId}, {"verifyUserName", name}});
}

ANSWER("game_present")
{
	// The text of the mail names the seven days, too, so both have to change together.
	constexpr int MAIL_DAYS = 7;
	const ItemRequest wanted(params);
	const Text receiver = OtherPlayers::NameOf(account, params.At("toUserId").As<int64_t>());
	// Spend comes last, so items leave the bag only when the item, the receiver and the count are
	// all valid.
	const bool isGiven = wanted.item && !receiver.empty() && wanted.count > 0 && account.Spend(wanted.id, wanted.count);

	if(isGiven) {
		WeaponCards::Spend(account, wanted.item->itemId, wanted.count);
		DailyValues::Count(account, Now(), DailyValues::GIFTS);
		const Text mail = Texts::Format("您赠与【{0}】【{1}个{2}】，请提醒好友及时领取，此邮件只为您保留7天！",
			{receiver, wanted.count, wanted.item->itemName});
		// This mail goes to the giver, as a receipt without attachments.
		Mailbox::WriteMail(account, Now(), Mailbox::SYSTEM, "string_christmas_gifts", mail, Json::Array(), MAIL_DAYS);
	}
	Reply({{"reason", Sandbox::ResultCode(isGiven)}});
}
}
