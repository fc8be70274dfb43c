// The player's items, and what can be done with them.
#include "client/core/GameRules.h"
#include "client/tables/Items.h"
#include "engine/core/Variant.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/DayNotes.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/OtherPlayers.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/shared/Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The item of a request, and how many of it.
	struct ItemRequest {
		// The item's name in the account.
		Text name;
		int32_t count = 0;
		// None for an unknown item.
		Obj<Config::Item> info;

		// The request has the server's id, while the tables and the account's names go by the
		// client's, so it is converted first. An unknown item leaves `info` empty, and handlers
		// must test that before they use it.
		explicit ItemRequest(const Json &params)
		{
			constexpr int MAX_COUNT = 100'000;
			ServerItemId itemId{};
			READ(params, itemId, count);
			const int id = ItemId::FromServer(itemId);
			name = Account::Item(id);
			info = Config::GetItem(id);
			// A negative count becomes 0, which the handlers that use the count refuse, and
			// 250'000 becomes 100'000.
			count = clamp(count, 0, MAX_COUNT);
		}
	};
}

ANSWER("item_list")
{
	Json items = Json::Array();
	for(const auto &[itemName, count] : account.ItemCounts()) {
		const int item = Account::ItemIdOf(itemName);
		// Names for which ItemIdOf gives 0 are no items, and those that are used up are not listed
		// either.
		if(item && count > 0) {
			const int64_t spare = SpareItems::SpareCount(account, item);
			// "id" is only the row in this list, counted from 1. The item itself is in "kindId".
			items.Append({
				{"id", items.Size() + 1},
				{"kindId", ItemId::ToServer(item)},
				{"count", count},
				{"actions", Json::Array()},
				{"spare", spare},
				{"diamonds", SpareItems::DiamondValue(item, spare)},
			});
		}
	}

	Reply({{"gameId", HALL_GAME}, {"userId", USER_ID}, {"tabs", Json::Array({Json{{"name", "all"}, {"items", items}}})}});
}

ANSWER("item_fish_buy")
{
	enum { BOUGHT, TOO_FEW_DIAMONDS, NOT_FOR_SALE = 4 };
	const ItemRequest wanted(params);
	// `info` is tested first because the price is read through it.
	if(!wanted.info || wanted.info->price < 1 || wanted.count < 1)
		return Refuse(NOT_FOR_SALE);
	// Multiplied in 64 bits: 100'000 items at 30'000 diamonds make 3'000'000'000, too much for 32.
	// Charge comes before Add, so a refusal leaves the bag as it was.
	if(!account.Charge(Account::DIAMONDS, int64_t(wanted.count) * wanted.info->price))
		return Refuse(TOO_FEW_DIAMONDS);
	account.Add(wanted.name, wanted.count);
	Reply({{"code", BOUGHT}});
}

// Buys items back: for diamonds what the player cannot use, and for coins all else.
ANSWER("item_fish_recycle")
{
	enum { TOO_FEW = 1, WORTHLESS = 3 };
	const ItemRequest sold(params);
	if(!sold.info)
		return Refuse(WORTHLESS);
	const int id = sold.info->itemId;
	// Decided before Charge takes the items, and for the whole count: with 3 to spare, a sale of 5
	// is paid entirely in coins. A count of 0 passes here, but is refused below.
	const bool isSpare = sold.count <= SpareItems::SpareCount(account, id);
	if(!isSpare && sold.info->value < 1)
		return Refuse(WORTHLESS);
	if(sold.count < 1 || !account.Charge(sold.name, sold.count))
		return Refuse(TOO_FEW);

	const int64_t price = isSpare ? SpareItems::DiamondValue(id, sold.count) : int64_t(sold.count) * sold.info->value;
	if(!isSpare)
		Worth::SpendCards(account, id, sold.count);
	account.Add(isSpare ? Account::DIAMONDS : Account::COINS, price);
	Reply({{"gain", {{isSpare ? "diamond" : "chip", price}}}});
}

ANSWER("game_verifyUserId")
{
	int64_t verifyUserId = 0;
	READ(params, verifyUserId);
	// The player's own id gives an empty name, and so the same reason, 1, as an id without a name.
	const Text name = verifyUserId == USER_ID ? "" : OtherPlayers::NameOf(account, verifyUserId);
	Reply({{"reason", int(name.empty())}, {"verifyUserId", verifyUserId}, {"verifyUserName", name}});
}

ANSWER("game_present")
{
	// The text of the letter names the 7 days itself, so both have to change together.
	constexpr int LETTER_DAYS = 7;
	const ItemRequest wanted(params);
	const Text receiver = OtherPlayers::NameOf(account, params.At("toUserId").As<int64_t>());
	// Charge stands last, so nothing is taken unless the item, the receiver and the count are all
	// valid.
	const bool isGiven = wanted.info && !receiver.empty() && wanted.count > 0 && account.Charge(wanted.name, wanted.count);

	if(isGiven) {
		Worth::SpendCards(account, wanted.info->itemId, wanted.count);
		DayNotes::Count(account, Now(), DayNotes::GIFTS);
		const Text letter = Texts::Format("您赠与【{0}】【{1}个{2}】，请提醒好友及时领取，此邮件只为您保留7天！",
			{receiver, wanted.count, wanted.info->itemName});
		Mailbox::WriteLetter(account, Now(), Mailbox::SYSTEM, "string_christmas_gifts", letter, Json::Array(), LETTER_DAYS);
	}
	Reply({{"reason", Sandbox::ResultCode(isGiven)}});
}

ANSWER("game_synthetic_bomb")
{
	const bool isDone = account.Charge(Account::NBOMB, GameRules::COMBINE_COUNT);
	if(isDone) {
		// The card value of the bombs that are used up passes on to the one that is made of them.
		Worth::KeepCardValue(account, ItemId::SUPER_NBOMB, Worth::SpendCards(account, ItemId::NBOMB, GameRules::COMBINE_COUNT));
		account.Add(Account::SUPER_NBOMB, 1);
	}
	Send("user", {{"action", "synthetic_bomb"}, {"code", Sandbox::ResultCode(isDone)}});
}

ANSWER("game_crystalResolve")
{
	constexpr int RAW_CRYSTALS = 12;
	const ItemRequest wanted(params);
	// The count of the request plays no part: each request breaks up COMBINE_COUNT crystals of one
	// kind.
	const bool isDone = wanted.info && ItemId::IsCrystal(wanted.info->itemId) && account.Charge(wanted.name, GameRules::COMBINE_COUNT);
	if(isDone)
		account.Add(Account::CRYSTAL_RAW, RAW_CRYSTALS);
	Send("crystalResolve", {{"reason", Sandbox::ResultCode(isDone)}, {"spar", isDone ? RAW_CRYSTALS : 0}});
}
}
