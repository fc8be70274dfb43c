// What Slots tells those who do not know the machine's model.
#include "SceneSlotsLoading.h"
#include "SlotsModel.h"

namespace NS_SLOTS {
void Slots::Enter(const Text &folderName, int gameId, std::optional<int64_t> highestBet)
{
	// The previous state is cleared first, and the scene loads last, when the machine and its
	// highest bet are already set.
	SlotsModel::Inst().Reset();
	ChooseMachine(folderName, gameId);
	maxBet = highestBet;
	SceneSlotsLoading::LoadScene(LowerName());
}

int64_t Slots::Bet() { return SlotsModel::Inst().GetBetPower(); }
bool Slots::IsTurning() { return SlotsModel::Inst().GetGameStatus() == STARTED || SlotsModel::Inst().GetGameStatus() == BACK_CORRECT; }
// Unlike IsTurning, this also holds at rest between the spins of a feature.
bool Slots::IsBusy() { return SlotsModel::Inst().GetGameStatus() != READY || SlotsModel::Inst().GetGameType() != NORMAL_GAME; }
}
