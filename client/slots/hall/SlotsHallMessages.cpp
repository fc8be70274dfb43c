// Replies to the slots hall that need no model: a message to the player, or an event for the window that waits.
#include "EventCenter.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "SlotsDataParser.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	enum Amount { WITHOUT_AMOUNT, WITH_AMOUNT };

	// A line at the top of the screen that tells who has won a jackpot.
	void ShowBanner(const Json &msg, Amount amount)
	{
		Json params = msg.At("result").At("params").Clone();
		params.Set("showCount", int(amount));
		EventCenter::Trigger("banner", {params});
	}
}

HANDLE("banner_jackpot_num_banner", const Json &msg) { ShowBanner(msg, WITH_AMOUNT); }
HANDLE("banner_jackpot_no_num_banner", const Json &msg) { ShowBanner(msg, WITHOUT_AMOUNT); }
HANDLE("slots_login_reward_charge_update", const Json &) { EventCenter::Trigger("evt_signin_charge_success"); }

HANDLE("game_check_user", const Json &msg)
{
	constexpr int UNKNOWN_USER = -2;
	const int code = SlotsDataParser::Int(msg.At("result"), "code");
	if(code == UNKNOWN_USER)
		MessageBox::ShowText("string_private_mail_code_iderror");
	else if(code == 0)
		EventCenter::Trigger("mail_check_userid");
}

HANDLE("message_send_chat_msg", const Json &msg)
{
	const int code = SlotsDataParser::Int(msg.At("result"), "code");
	if(!code)
		EventCenter::Trigger("evt_mail_sent");

	static const map<int, const char *> ANSWERS{
		{0, "success"},
		{-9, "nocontent"},
		{-5, "spend"},
		{-4, "contentmuch"},
		{-3, "contenterror"},
		{-2, "iderror"},
		{-1, "fail"},
	};

	if(auto found = ANSWERS.find(code); found != ANSWERS.end())
		MessageBox::ShowText(Text("string_private_mail_code_") + found->second);
}
}
