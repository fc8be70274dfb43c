#include "Answer.h"

namespace Rivu {
ANSWER("user_setName")
{
	Text name;
	DEMAND(params, name);
	if(name.empty())
		return Reply({{"code", 1}});
	books.notes.Set("name", name);
	Reply({{"isFree", 0}, {"name", name}});
}
}
