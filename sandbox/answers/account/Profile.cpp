/*
 * Changes the player's name, sex and picture, each stored as a value of the account and sent back
 * in the answer. Only the name has a price: the first change is free, and later ones cost
 * diamonds. The free check, the price and the change itself all rest on the same stored mark, so
 * they agree with each other.
 */
#include "client/core/GameRules.h"
#include "sandbox/Answer.h"
#include "sandbox/Prices.h"

namespace Rivu {
namespace {
	// Whether the player has changed the name. The first change is free.
	const SavedValue<bool> HAS_RENAMED{"hasRenamed"};
	const SavedValue<int> SEX{"sex"};
	// The address of the player's picture.
	const SavedValue<Text> PICTURE_URL{"pictureUrl"};

	// Asks whether the mark exists, not what it holds. Even a stored false would end the free
	// change.
	bool IsNameFree(const Account &account) { return !account.Has(HAS_RENAMED); }
	int64_t NamePrice(const Account &account) { return IsNameFree(account) ? 0 : GameRules::NAME_DIAMONDS; }
}

ANSWER("user_freeSetName") { Reply({{"code", Sandbox::ResultCode(IsNameFree(account))}}); }

PRICE("user_setName", Sandbox &server, const Json &) { return NamePrice(server.account); }

ANSWER("user_setName")
{
	// THE_SAME follows TOO_FEW_DIAMONDS and is 4.
	enum { EMPTY = 1, TOO_FEW_DIAMONDS = 3, THE_SAME };
	Text name;
	READ_REQUIRED(params, name);
	if(name.empty())
		return Refuse(EMPTY);
	if(name == account.Read(Saved::NAME))
		return Refuse(THE_SAME);

	// Kept in a variable, because the mark written below turns IsNameFree to false while the
	// answer still needs the old result.
	const bool isFree = IsNameFree(account);
	// A free change skips Spend altogether. A failed payment returns before anything is written,
	// so the old name stays.
	if(!isFree && !account.Spend(CurrencyId::DIAMONDS, NamePrice(account)))
		return Refuse(TOO_FEW_DIAMONDS);

	account.Write(Saved::NAME, name);
	account.Write(HAS_RENAMED, true);
	Reply({{"isFree", int(isFree)}, {"name", name}});
}

ANSWER("user_setSex")
{
	int sex = 0;
	READ_REQUIRED(params, sex);
	account.Write(SEX, sex);
	Reply({{"sex", sex}});
}

ANSWER("user_setPurl")
{
	Text purl;
	// Both this address and the sex above are stored as the client sends them.
	READ_REQUIRED(params, purl);
	account.Write(PICTURE_URL, purl);
	Reply({{"isUpload", 0}, {"purl", purl}});
}
}
