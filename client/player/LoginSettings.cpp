/*
 * Deletes the saved login, then saves the settings without it.
 */
#include "LoginSettings.h"

#include "engine/system/Settings.h"

namespace Rivu {
void LoginSettings::Clear()
{
	for(const char *key : {TYPE, USER_ID, TOKEN})
		Settings::Remove(key);
	Settings::Save();
}
}
