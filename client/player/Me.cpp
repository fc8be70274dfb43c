/*
 * Changes the player's static state when the server answers, when a new day begins and at logout,
 * and makes it reachable by name through REFLECT. Gold and awaited cannons also raise events, so
 * that others can follow them.
 */
#include "Me.h"

#include "LoginSettings.h"
#include "PlayerEvents.h"
#include "Where.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
// "v1.25" gives 1.25, and a text that is no number gives 0.
float Me::HandlerGetDisplayVersion() { return Texts::ParseFloat(Texts::Replace(Global::displayVersion(), "v", "")).value_or(0); }

void Me::SetBestCannon(int cannon)
{
	weaponId = cannon;
	expectsCannon = false;
}

void Me::SyncBestCannon(int cannon)
{
	// Compared before weaponId is overwritten. While a cannon is expected and weaponId is 5, a 7
	// is news, but a 5 or a 3 is not, and the expectation stays.
	const bool isNews = expectsCannon && cannon > weaponId;
	weaponId = cannon;
	if(!isNews)
		return;
	expectsCannon = false;
	Raise(BetterCannonFound{.weaponId = cannon});
}

void Me::SetGold(int64_t balance)
{
	gold = balance;
	EventCenter::Trigger("text_gold_info_chg");
}

bool Me::LogIn(const Json &answer)
{
	int64_t id = 0;
	// An answer without an id leaves the 0, which is refused before anything of the player has
	// changed.
	ReadMember(answer, "userId", id);
	if(id < 1)
		return false;
	userId = id;
	login.Read(answer);
	return true;
}

void Me::SignOut() { EventCenter::Trigger("user_logout"); }

void Me::ForceLogout()
{
	userId = 0;
	login = PlatformLogin();
	notes.authenLimit = 0;
	ClearLoginInfo();
}

void Me::ClearLoginInfo()
{
	// Settings of older versions, which nothing uses any more.
	for(const char *key : {"login_authorCode", "login_userList", "mobile"})
		Settings::Remove(key);
	// Comes before Clear(), whose Settings::Save() then covers this value too.
	Settings::SetInt("disable_auto_login", 1);
	LoginSettings::Clear();
}

void Me::BeginMonthCardDay()
{
	// From 3 days, 2 remain and the player can check in again; from 1 the card ends. max() keeps
	// an ended card at 0.
	monthCard.remainDays = max(monthCard.remainDays - 1, 0);
	monthCard.isMember = monthCard.canCheckin = monthCard.remainDays > 0;
}

REFLECT(Me, Shared)
{
	STATICS(userId, name, headUrl, sex, charm, super_vip, exp, level, weaponId);
	STATICS(isShowSkillUseDiamond, laserSaleStatus, communicate, showMachinesInLobby, verifyEvent);
	// Gives a member of a nested object a flat name: vipLevel stands for vip.level.
	STATIC_AS(vipLevel, vip, level);
	STATIC_AS(vipName, vip, name);
	STATIC_AS(vipExp, vip, exp);
	STATIC_AS(vipExpCurrent, vip, expCurrent);
	STATIC_AS(vipExpNext, vip, expNext);
	STATIC_AS(isMonthMember, monthCard, isMember);
	STATIC_AS(monthMemRemainDays, monthCard, remainDays);
	STATIC_AS(monthMemCanCheckin, monthCard, canCheckin);
	STATICS_OF(levelUp, isNewLevel, newLevel, newExp, newTotalExp);
	STATICS_OF(notes, verified, isWeekMember, weekMemCanCheckin, weekMemIsDiscount, weekMemRemainDays, isShowCorsirPanel,
		isShowMonopolyPanel, authenLimit, authenAge, createTime);
	STATIC_VALUES(furyLevel);
	AddStaticProperty("isInSlotsHall", &Where::IsInSlotsGame);

	STATICS(HandlerGetGold, HandlerGetDiamond, HandlerGetConch, HandlerGetMedal, GetDoubleGold, HandlerGetDisplayVersion, SetGold);
	STATICS(ForceLogout, ClearLoginInfo);
}
}
