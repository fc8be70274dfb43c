/*
 * Reads messages about the player's active cannons and wings, and turns the reason against a
 * forging into a text in the player's language.
 */
#include "ProfileMessages.h"

#include "PlayerMessages.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"
#include "engine/core/Texts.h"

namespace Rivu {
namespace {
	// Null for a cannon that was forged, and for unknown reasons.
	const char *ReasonAgainstForging(MsgWeaponForge::Reason reason)
	{
		switch(reason) {
			case MsgWeaponForge::FAILED: return "string_duanzaoshibaihuodeyuanjingshi";
			case MsgWeaponForge::NO_CRYSTALS: return "string_shuijingbuzu";
			case MsgWeaponForge::NO_RAW_CRYSTALS: return "string_yuanjingshibuzu";
			case MsgWeaponForge::NO_DIAMONDS: return "string_zuanshibuzu";
			case MsgWeaponForge::HIGHEST: return "string_zuigaodengjiwufaduanzao";
			case MsgWeaponForge::IMPOSSIBLE: return "string_wufaduanzao";
			default: return nullptr;
		}
	}
}

Text MsgWeaponForge::errorInfo() const
{
	const char *text = ReasonAgainstForging(reason);
	// An empty text means that there is nothing to report, as after a forging that worked.
	return text ? Texts::Format(Config::Str(text), {spar}) : "";
}

void ActiveGun::Read(const Json &in)
{
	READ(in, gameId, userId, crgId);
	ReadRequiredMember(in, "crgIds", activeGuns);
	activeGuns.Sort();
}

void UserWingInfo::Read(const Json &in)
{
	Json udata;
	READ(in, gameId, userId, code);
	READ_REQUIRED(in, udata);
	// The seconds left become points in time by the clock at this moment: 3600 left at 1000000
	// gives 1003600. Reading the message late would therefore shift the ends.
	wingsInfo = WingExpiries(udata.At("wingsInfo"));
}
}
