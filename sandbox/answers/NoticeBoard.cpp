// What the lobby's board of notices says: a text, what is to be seen, and where it leads.
#include "Answer.h"

namespace Rivu {
ANSWER("game_flap_your_face")
{
	static const Json notices = Json::Parse(R"([
		{"id": 1, "title": "string_notice_feast", "text": "string_notice_feast_text", "picture": "party", "target": "toShuangdanChongci"},
		{"id": 2, "title": "string_notice_shark", "text": "string_notice_shark_text", "picture": "shark", "target": "toBaisha"},
		{"id": 3, "title": "string_notice_wings", "text": "string_notice_wings_text", "wing": "3902", "cannon": "cannon_1", "target": "toChibang"},
		{"id": 4, "title": "string_notice_luck", "text": "string_notice_luck_text", "picture": "star", "target": "toHongyun"},
		{"id": 5, "title": "string_notice_id", "text": "string_notice_id_text", "picture": "pass", "copies": true}])");
	// It opens by itself for a player who has a note "boardDue".
	Reply({{"state", books.notes.Has("boardDue")}, {"notice_list", notices}});
}
}
