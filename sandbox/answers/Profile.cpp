#include "Answer.h"

namespace Rivu {
namespace {
	// The price of another name, in diamonds. The window's text says it, too.
	constexpr int64_t PRICE = 500;
	// The first change of the name is free.
	bool IsFree(const Books &books) { return !books.notes.Has("renamed"); }
}

ANSWER("user_freeSetName") { Reply({{"code", int(!IsFree(books))}}); }

ANSWER("user_setName")
{
	enum { EMPTY = 1, TOO_FEW_DIAMONDS = 3, THE_SAME };
	Text name;
	DEMAND(params, name);
	bool isFree = IsFree(books);
	if(name.empty() || name == books.notes.At("name").ToText())
		return Reply({{"code", name.empty() ? EMPTY : THE_SAME}});
	if(!isFree && !books.Pay(Books::DIAMONDS, PRICE))
		return Reply({{"code", TOO_FEW_DIAMONDS}});
	books.notes.Set("name", name);
	books.notes.Set("renamed", 1);
	Reply({{"isFree", int(isFree)}, {"name", name}});
}

ANSWER("user_setSex")
{
	int32_t sex = 0;
	DEMAND(params, sex);
	books.notes.Set("sex", sex);
	Reply({{"sex", sex}});
}

ANSWER("user_setPurl")
{
	Text purl;
	DEMAND(params, purl);
	books.notes.Set("purl", purl);
	Reply({{"isUpload", 0}, {"purl", purl}});
}
}
