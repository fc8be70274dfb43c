// Messages about the account and its settings.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
// Reads nothing from the document: the arrival of the message is all it tells.
struct MsgBindUser {
	void Read(const Json &) {}
};

// Reading this message updates Me.
struct VerifyClient {
	// These are the only values that stay in the message. The level and the experience are passed
	// on by Read and cannot be asked for here later.
	int gameId = 0;
	int64_t userId = 0;
	void Read(const Json &in);
};
using MsgVerifyClient = Result<VerifyClient>;

// Limits on playing time and purchases.
struct MsgCheckIdentify {
	bool verified = false, is_adult = false, is_holiday = false;
	bool is_limited = false, allow_charge = false;
	Text citizen_id, sex, login_limited_msg, charge_limited_msg;
	int age = 0, birthday = 0;
	int limit_time = 0, remaining_time = 0, online_time = 0, nextCheckTime = 0, expires_in = 0;
	int pay_limit = 0, day_amount = 0, month_amount = 0;
	// These two have 64 bits, unlike the other amounts here, which end at 2,147,483,647.
	int64_t month_pay_limit = 0, remaining_charge = 0;
	int login_limited_code = 0, charge_limited_code = 0;
	// Texts by a text key; the keys come from the document and are not checked here.
	Map<Text, Text> tips;
	void Read(const Json &msg);
};

// The new values of the player's settings.
struct PersonalSetting {
	// Four messages share this type, so a handler has to know from the message which of the
	// settings was changed.
	int code = 0;
	int sex = 0, isFree = 0, isUpload = 0;
	Text name, purl;
	void Read(const Json &in) { READ(in, code, sex, isFree, isUpload, name, purl); }
};
using MsgPersonalSex = Result<PersonalSetting>;
using MsgPersonalSetName = Result<PersonalSetting>;
using MsgPersonalSetHead = Result<PersonalSetting>;
using MsgPersonalFreeSetName = Result<PersonalSetting>;

// Both praise messages carry just the name of an event.
struct RatePraise {
	Text eventName;
	void Read(const Json &in) { READ(in, eventName); }
};
using MsgRatePraise = Result<RatePraise>;
using MsgFiveStarPraise = Result<RatePraise>;

struct RatingPopup {
	// The document calls this popType, so the member is named by hand instead of through READ.
	int source = 0;
	void Read(const Json &in) { ReadMember(in, "popType", source); }
};
using MsgRatingPopup = Result<RatingPopup>;

struct RatingResult {
	int code = 0;
	int64_t userId = 0;
	void Read(const Json &in) { READ(in, code, userId); }
};
using MsgRatingResult = Result<RatingResult>;

struct ChatEmoji {
	int gameId = 0, seatId = 0;
	Text msg;
	void Read(const Json &in) { READ(in, gameId, seatId, msg); }
};
using MsgChatEmoji = Result<ChatEmoji>;

struct ModuleTipUpdate {
	// One entry of the list below. It reads itself, which lets the vector be read as a whole.
	struct Module {
		Text name;
		int type = 0, count = 0, needReport = 0;
		void Read(const Json &in) { READ(in, name, type, count, needReport); }
	};

	Text action;
	std::vector<Module> modules;

	void Read(const Json &in)
	{
		READ(in, action);
		// The list has to be in the document, while the action is read without that demand.
		READ_REQUIRED(in, modules);
	}
};
using MsgModuleTipUpdate = Result<ModuleTipUpdate>;

struct MemberPromotionUse : ScriptMessage {
	int remain = 0;
	// Fills only its own member and leaves those of ScriptMessage alone.
	void Read(const Json &in) { READ(in, remain); }
};
using MsgMbPrmtUse = Result<MemberPromotionUse>;
}
