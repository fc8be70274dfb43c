/*
 * Changes the player's coins and wipes the login, both in memory and in the saved settings.
 */
#include "Me.h"

#include "EventCenter.h"
#include "Settings.h"

namespace Rivu {
void Me::SetGold(int64_t totalGold)
{
	gold = totalGold;
	// Comes after the assignment, so that listeners read the new total.
	EventCenter::Trigger("text_gold_info_chg");
}

void Me::ForceLogout()
{
	userId = mobile = 0;
	token.clear();
	authorCode.clear();
	ClearLoginInfo();
}

void Me::ClearLoginInfo()
{
	for(const char *key : {"last_login_type", "login_userId", "login_token", "login_authorCode", "login_userList", "mobile"})
		Settings::Remove(key);
	Settings::SetInt("disable_auto_login", 1);
	Settings::Save();
}
}
