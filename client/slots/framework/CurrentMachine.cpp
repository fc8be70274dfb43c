// The part of Slots that has to know the machine in play, or the way to it.
#include "client/slots/messages/Slots.h"

#include "SceneSlotsLoading.h"
#include "SlotsModel.h"
#include "client/tables/Products.h"
#include "engine/core/Texts.h"
#include "engine/system/Settings.h"

namespace NS_SLOTS {
Text Slots::LowerName(const Text &folderName)
{
	Text name = Config::GetSlotNameLower(folderName);
	return name.empty() ? Texts::Lower(folderName) : name;
}

void Slots::SetMachine(const Text &folderName, int gameId)
{
	GAME_NAME = folderName;
	GAME_ID = gameId;
	Settings::SetText(LAST_NAME_SETTING, folderName);
	Settings::SetInt(LAST_ID_SETTING, gameId);
}

void Slots::Enter(const Text &folderName, int gameId, int64_t highestBet)
{
	SlotsModel::Inst().Reset();
	SetMachine(folderName, gameId);
	maxBet = highestBet;
	SceneSlotsLoading::LoadScene(LowerName());
}

int64_t Slots::Bet() { return SlotsModel::Inst().GetBetPower(); }
bool Slots::IsTurning() { return SlotsModel::Inst().GetGameStatus() == STARTED || SlotsModel::Inst().GetGameStatus() == BACK_CORRECT; }
bool Slots::IsBusy() { return SlotsModel::Inst().GetGameStatus() != READY || SlotsModel::Inst().GetGameType() != NORMAL_GAME; }
}
