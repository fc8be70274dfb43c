#include "Me.h"

#include "LoginSettings.h"
#include "Where.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
float Me::HandlerGetDisplayVersion() { return Texts::ParseFloat(Texts::Replace(Global::displayVersion(), "v", "")).value_or(0); }

void Me::SetGold(int64_t totalGold)
{
	gold = totalGold;
	EventCenter::Trigger("text_gold_info_chg");
}

void Me::BeginMonthCardDay()
{
	monthMemRemainDays = max(monthMemRemainDays - 1, 0);
	isMonthMember = monthMemRemainDays > 0;
	monthMemCanCheckin = isMonthMember;
}

void Me::LogIn(const Login &login)
{
	userId = login.userId;
	mobile = login.mobile;
	userPwd = login.userPwd;
	token = login.token;
	authorCode = login.authorCode;
}

void Me::ReturnToLogin() { EventCenter::Trigger("user_logout"); }

void Me::ForceLogout()
{
	LogIn({});
	authenLimit = 0;
	ClearLoginInfo();
}

void Me::ClearLoginInfo()
{
	// Settings of older versions, which nothing uses any more.
	for(const char *key : {"login_authorCode", "login_userList", "mobile"})
		Settings::Remove(key);
	Settings::SetInt("disable_auto_login", 1);
	LoginSettings::Clear();
}

void Me::NoteLevelUp(bool isNew, int32_t level, int64_t exp, int64_t totalExp)
{
	isNewLevel = isNew;
	newLevel = level;
	newExp = exp;
	newTotalExp = totalExp;
}

REFLECT(Me, Shared)
{
	STATICS(userId, name, headUrl, sex, charm, vipName, vipLevel, vipExp, vipExpCurrent, vipExpNext, super_vip);
	STATICS(isMonthMember, monthMemRemainDays, monthMemCanCheckin, exp, level, weaponId, isNewLevel, newLevel, newExp, newTotalExp);
	STATICS(isShowSkillUseDiamond, laserSaleStatus, communicate, showMachinesInLobby, verifyEvent, verified, isWeekMember);
	STATICS(weekMemCanCheckin, weekMemIsDiscount, isShowCorsirPanel, isShowMonopolyPanel, authenLimit, authenAge, weekMemRemainDays,
		createTime);
	STATICS(HandlerGetGold, HandlerGetDiamond, HandlerGetConch, HandlerGetMedal, GetDoubleGold, HandlerGetDisplayVersion, SetGold);
	STATICS(ForceLogout, ClearLoginInfo);
	c.AddStatic({.name = "furyLevel", .get = [](void *) { return Variant(Me::furyLevel()); }});
	c.AddStatic({.name = "isInSlotsHall", .get = [](void *) { return Variant(Where::IsAmongSlots()); }});
}
}
