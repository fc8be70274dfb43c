// Coins that came by mail: messages/slot_inbox_get_info.json tells of them. Each is paid once.
#include "Answer.h"

namespace Rivu {
ANSWER("slot_inbox_receive")
{
	Json id = params.At("msgid"), box = server.Message("slot_inbox_get_info").At("result").At("info").At("mail_box_info");
	Text taken = "mail" + id.ToText();
	for(const Json &mail : box.At("list").Items())
		if(mail.At("id").ToText() == id.ToText() && !books.notes.Has(taken)) {
			books.notes.Set(taken, 1);
			books.Add(Books::COINS, mail.At("text").As<int64_t>());
			return Reply(Json::Object());
		}
	Reply({{"code", 1}});
}
}
