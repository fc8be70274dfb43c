// Handles what the server says of the player's profile.
#include "client/messages/ProfileMessages.h"

#include "ProfileEvents.h"
#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/core/Format.h"

namespace Rivu {
namespace {
	// The text for the server's refusal of a new name; null for an unknown code.
	const char *ReasonAgainstName(int code)
	{
		// Counting starts at 1, since 0 means success: FORBIDDEN is 2, TOO_FEW_DIAMONDS 3,
		// UNCHANGED 4. The order has to match the server's codes.
		enum { EMPTY = 1, FORBIDDEN, TOO_FEW_DIAMONDS, UNCHANGED };
		switch(code) {
			case EMPTY: return "string_yonghumingbunengweikong";
			case FORBIDDEN: return "string_yonghumingweigui";
			case TOO_FEW_DIAMONDS: return "string_zuanshibuzu";
			case UNCHANGED: return "string_yonghumingbunengxiangtong";
			// Null keeps the handler from opening a message box without a text.
			default: return nullptr;
		}
	}
}

HANDLE("user_setSex", const MsgUserSex &msg)
{
	if(msg.code)
		return;
	// The profile changes before the event, so that listeners already find the new value in it.
	Me::SetSex(msg.sex);
	Raise(SexChanged{.sex = msg.sex});
}

HANDLE("user_setName", const MsgUserSetName &msg)
{
	if(!msg.code) {
		Me::Rename(msg.name);
		// The code is not set here and keeps its default of 0, as this branch is reached only on
		// success.
		Raise(NameChanged{.name = msg.name, .isFree = msg.isFree});
	}
	else if(const char *reason = ReasonAgainstName(msg.code))
		MessageBox::ShowText(reason);
}

HANDLE("user_setPurl", const MsgUserSetPurl &msg)
{
	// A refused portrait changes nothing and raises no event.
	if(msg.code)
		return;
	Me::SetPortrait(msg.purl);
	EventCenter::Trigger("user_chg_purl");
}

// Raised for success and refusal alike, so listeners must check the code.
HANDLE("user_freeSetName", const MsgUserFreeSetName &msg) { EventCenter::Trigger("user_free_chg_name", {msg.code}); }

HANDLE("game_vip_level_up", const Json &msg)
{
	constexpr float EXPIRY_SECONDS = 300;
	int64_t userId = 0;
	int vipLevel = 0;
	READ_REQUIRED(msg.At("result"), userId, vipLevel);
	// The message names a player; a rise of somebody else's level gives no notice. The player's
	// own waits in the queue with a limit of 300 seconds, or five minutes.
	if(userId == Me::userId())
		NoticeQueue::AddText(NoticeQueue::RESULT, EXPIRY_SECONDS, Texts::Format(Config::Str("string_vip_reached"), {vipLevel}));
}
}
