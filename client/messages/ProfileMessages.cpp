#include "ProfileMessages.h"

#include "Config.h"
#include "PlayerMessages.h"
#include "Texts.h"

namespace Rivu {
void MsgWeaponForge::Read(const Json &in)
{
	static constexpr const char *WHY[] = {"", "string_duanzaoshibaihuodeyuanjingshi", "string_shuijingbuzu", "string_yuanjingshibuzu",
		"string_zuanshibuzu", "string_zuigaodengjiwufaduanzao", "string_wufaduanzao"};
	READ(in, reason, spar, level);
	if(reason > 0 && reason < int(std::size(WHY)))
		errorInfo = Texts::Format(Config::Str(WHY[reason]), {spar});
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
