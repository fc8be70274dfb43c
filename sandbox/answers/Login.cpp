#include "Answer.h"
#include "Artifacts.h"
#include "MonthCard.h"

namespace Rivu {
// Who has said who he is gets told all that he has.
ANSWER("bind_user")
{
	Artifacts::Greet(books, Now());
	MonthCard::Greet(server);
	for(const char *file : {"user_info", "game_data", "room_list"})
		SayFile(file);
}
}
