/*
 * Remembers the chosen machine in memory and in the settings, and gives a machine's lower-case
 * name, from the config if it has one.
 */
#include "Slots.h"

#include "client/tables/SlotMachines.h"
#include "engine/core/Texts.h"
#include "engine/system/Settings.h"

namespace NS_SLOTS {
Text Slots::LowerName(const Text &folderName)
{
	Text name = Config::GetSlotNameLower(folderName);
	return name.empty() ? Texts::Lower(folderName) : name;
}

void Slots::ChooseMachine(const Text &folderName, int gameId)
{
	GAME_NAME = folderName;
	GAME_ID = gameId;
	Settings::SetText(LAST_NAME_SETTING, folderName);
	Settings::SetInt(LAST_ID_SETTING, gameId);
}
}
