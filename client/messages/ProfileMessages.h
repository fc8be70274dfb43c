// Answers to changes of the player's profile: name, picture, cannon, wings. A `code` or `reason` other than 0 is a refusal.
#pragma once

#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct UserSex {
	int code = 0, sex = 0;
	void Read(const Json &in) { READ(in, code, sex); }
};
using MsgUserSex = Result<UserSex>;

struct UserSetName {
	int code = 0, isFree = 0;
	Text name;
	void Read(const Json &in) { READ(in, code, isFree, name); }
};
using MsgUserSetName = Result<UserSetName>;

struct UserSetPurl {
	int code = 0, isUpload = 0;
	Text purl;
	void Read(const Json &in) { READ(in, code, isUpload, purl); }
};
using MsgUserSetPurl = Result<UserSetPurl>;

struct UserFreeSetName {
	int code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using MsgUserFreeSetName = Result<UserFreeSetName>;

// Passed on unchanged to the view that shows the forge.
struct MsgWeaponForge : Shared {
	enum Reason : int { FORGED, FAILED, NO_CRYSTALS, NO_RAW_CRYSTALS, NO_DIAMONDS, HIGHEST, IMPOSSIBLE };

	Reason reason = FORGED;
	// Raw crystals that a failure leaves.
	int spar = 0;
	// The cannon that was forged.
	int level = 0;
	// Reason of a failure, as the player reads it.
	Text errorInfo() const;

	void Read(const Json &in)
	{
		READ(in, spar, level);
		ReadReason(in, reason);
	}
};

// The cannon skins that the player may use, in ascending order.
struct ActiveGun {
	// `crgId` is the skin in use.
	int gameId = 0, crgId = 0;
	int64_t userId = 0;
	SharedList<int> activeGuns;
	void Read(const Json &in);
};
using MsgActiveGun = Result<ActiveGun>;

struct SkinChosen {
	int gameId = 0, seatId = 0;
	int reason = 0, crgId = 0;
	int64_t userId = 0;

	void Read(const Json &in)
	{
		READ(in, gameId, userId, seatId, crgId);
		ReadReason(in, reason);
	}
};
using MsgChangeGun = Result<SkinChosen>;

struct UserWingInfo {
	int gameId = 0, code = 0;
	int64_t userId = 0;
	// When each wing expires, in seconds of the device's clock.
	std::map<int, int64_t> wingsInfo;
	void Read(const Json &in);
};
using MsgUserWingInfo = Result<UserWingInfo>;
}
