// The lobby's notice board: texts with a picture and a link. A notice is shown while its event runs.
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	const Json NOTICES = Json::Array({
		{{"id", 1}, {"title", "string_notice_feast"}, {"text", "string_notice_feast_text"}, {"picture", "notice-feast"},
			{"target", "toShuangdanChongci"}, {"while", "theme_task"}},
		{{"id", 2}, {"title", "string_notice_shark"}, {"text", "string_notice_shark_text"}, {"picture", "notice-shark"},
			{"target", "toBaisha"}, {"while", "chinese_new_year"}},
		{{"id", 3}, {"title", "string_notice_wings"}, {"text", "string_notice_wings_text"}, {"wing", to_string(ItemId::WING_WIND)},
			{"cannon", "cannon_1"}, {"target", "toChibang"}, {"while", "board"}},
		{{"id", 4}, {"title", "string_notice_luck"}, {"text", "string_notice_luck_text"}, {"picture", "notice-luck"},
			{"target", "toHongyun"}, {"while", "second_anniversary_lottery"}},
		{{"id", 5}, {"title", "string_notice_id"}, {"text", "string_notice_id_text"}, {"picture", "notice-id"}, {"copies", true},
			{"while", "board"}},
	});
	// The ids of notices that the player has seen.
	const SavedValue<Json> SEEN_NOTICES{"seenNotices", Json::Object()};
}

// Whether the lobby opens with the notice board. Newcomers find it in the menu: their first days have enough windows.
DATA_VALUE("hallNotice", const Account &account, double) { return !Timetable::AppliesTo(account); }

ANSWER("game_flap_your_face")
{
	Json list = Json::Array();
	Json seen = account.Read(SEEN_NOTICES);
	bool isNew = false;
	for(const Json &notice : NOTICES.Items()) {
		if(Timetable::IsOpen(account, Now(), notice.At("while").ToText())) {
			list.Append(notice);
			isNew |= !seen.Has(notice.At("id").ToText());
			if(params.At("isPopup").As<bool>())
				seen.Set(notice.At("id").ToText(), 1);
		}
	}

	account.Write(SEEN_NOTICES, seen);
	// The board opens by itself when there is something new on it.
	Reply({{"state", Timetable::AppliesTo(account) ? isNew : account.Read(TestSettings::BOARD_DUE)}, {"notice_list", list}});
}
}
