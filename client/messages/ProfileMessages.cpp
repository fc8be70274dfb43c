#include "ProfileMessages.h"

#include "Config.h"
#include "PlayerMessages.h"
#include "Texts.h"

namespace Rivu {
void MsgWeaponForge::Read(const Json &in)
{
	// A text for each reason of a refusal, in the order of their numbers.
	static constexpr const char *ERROR_TEXTS[] = {
		"",
		"string_duanzaoshibaihuodeyuanjingshi",
		"string_shuijingbuzu",
		"string_yuanjingshibuzu",
		"string_zuanshibuzu",
		"string_zuigaodengjiwufaduanzao",
		"string_wufaduanzao",
	};

	READ(in, reason, spar, level);
	if(reason > 0 && reason < int(std::size(ERROR_TEXTS)))
		errorInfo = Texts::Format(Config::Str(ERROR_TEXTS[reason]), {spar});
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
	wingsInfo = WingTimes(udata.At("wingsInfo"));
}
}
