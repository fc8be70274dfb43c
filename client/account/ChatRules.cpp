/*
 * Fills three rules from one JSON message, each from its own key.
 */
#include "ChatRules.h"

#include "client/slots/messages/SlotsDataParser.h"

using namespace std;

namespace NS_SLOTS {
void ChatRule::Read(const Json &in)
{
	code = SlotsDataParser::Int(in, "code");
	// Without this object, price and level stay as they were.
	if(const Json *params = SlotsDataParser::JsonObj(in, "params")) {
		cost = SlotsDataParser::Long(*params, "cost_chip");
		level = SlotsDataParser::Int(*params, "user_level");
	}
}

void ChatRules::Read(const Json &in)
{
	for(auto [name, rule] : {pair("chat_mail_receive", &receiving), {"chat_mail_send", &sending}, {"rank_chat_btn", &ranking}}) {
		// A rule not sent keeps its state, at first off.
		if(const Json *sent = SlotsDataParser::JsonObj(in, name))
			rule->Read(*sent);
	}
}
}
