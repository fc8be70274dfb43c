// Handles the answers to changes of the player's profile.
#include "ProfileMessages.h"

#include "EventCenter.h"
#include "Me.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "UserInfo.h"

namespace Rivu {
// A code other than 0 is a refusal, which leaves the profile as it is and raises nothing.
HANDLE("user_setSex", const MsgUserSex &msg)
{
	if(msg.code)
		return;
	Me::SetSex(msg.sex);
	EventCenter::Trigger("user_chg_sex", {msg.code, msg.sex});
}

HANDLE("user_setName", const MsgUserSetName &msg)
{
	// The server's code is the index. Place 0 is never shown, as 0 means success; code 3 shows
	// "string_zuanshibuzu", and code 5 lies outside and shows nothing.
	static constexpr const char *ERRORS[] = {
		"", "string_yonghumingbunengweikong", "string_yonghumingweigui", "string_zuanshibuzu", "string_yonghumingbunengxiangtong"};
	if(!msg.code) {
		// Renamed before the event, so that listeners asking Me find the new name.
		Me::Rename(msg.name);
		EventCenter::Trigger("user_chg_name", ToArgs(NameChanged{.code = msg.code, .name = msg.name, .isFree = msg.isFree}));
	}
	else if(msg.code > 0 && msg.code < int(std::size(ERRORS)))
		MessageBox::ShowText(ERRORS[msg.code]);
}

HANDLE("user_setPurl", const MsgUserSetPurl &msg)
{
	if(msg.code)
		return;
	Me::SetPortrait(msg.purl);
	EventCenter::Trigger("user_chg_purl");
}

// Passes refusals on as well: the listener has to look at the code.
HANDLE("user_freeSetName", const MsgUserFreeSetName &msg) { EventCenter::Trigger("user_free_chg_name", {msg.code}); }

// Shows the receiver's name before the player gives something away.
HANDLE("game_verifyUserId", const Json &msg)
{
	// These values stay if the answer lacks a field.
	int32_t reason = 0;
	int64_t verifyUserId = 0;
	Text verifyUserName;
	READ(msg.At("result"), reason, verifyUserId, verifyUserName);
	EventCenter::Trigger("verify_call_back", {reason, verifyUserId, verifyUserName});
}
}
