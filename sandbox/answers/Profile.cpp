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
