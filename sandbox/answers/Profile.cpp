#include "Answer.h"

namespace Rivu {
namespace {
	// The price of another name, in diamonds. The window's text says it, too.
	constexpr int64_t PRICE = 500;
	// The first change of the name is free.
	bool IsFree(const Account &account) { return !account.notes.Has("renamed"); }
}

ANSWER("user_freeSetName") { Reply({{"code", int(!IsFree(account))}}); }

ANSWER("user_setName")
{
	enum { EMPTY = 1, TOO_FEW_DIAMONDS = 3, THE_SAME };
	Text name;
	READ_REQUIRED(params, name);
	bool isFree = IsFree(account);
	if(name.empty() || name == account.notes.At("name").ToText())
		return Reply({{"code", name.empty() ? EMPTY : THE_SAME}});
	if(!isFree && !account.Charge(Account::DIAMONDS, PRICE))
		return Reply({{"code", TOO_FEW_DIAMONDS}});
	account.notes.Set("name", name);
	account.notes.Set("renamed", 1);
	Reply({{"isFree", int(isFree)}, {"name", name}});
}

ANSWER("user_setSex")
{
	int32_t sex = 0;
	READ_REQUIRED(params, sex);
	account.notes.Set("sex", sex);
	Reply({{"sex", sex}});
}

ANSWER("user_setPurl")
{
	Text purl;
	READ_REQUIRED(params, purl);
	account.notes.Set("purl", purl);
	Reply({{"isUpload", 0}, {"purl", purl}});
}
}
