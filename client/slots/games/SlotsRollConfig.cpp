#include "SlotsRollConfig.h"

#include "client/ui/scenes/GameQuality.h"

namespace NS_SLOTS {
void SlotsRollConfig::OnCreate()
{
	float symbol = float(m_t_per_symbol_down) / 1000;
	reels->RollingSpeed = reels->SymbolSize() / symbol;
	reels->BounceRatio = m_s_bounce;
	reels->BounceTime = float(m_t_bounce) / 1000;
	reels->IntervalStopTime = float(m_t_gap) / 1000;

	// After `minTurnSeconds`, the symbols of the result still have to come in.
	game->minTurnSeconds = float(m_t_down) / 1000 - symbol * float(reels->SymbolPoolSize);
	MachineModel::Current().SetStopIntervals({
		.usualSeconds = reels->IntervalStopTime,
		.nearWinSeconds = float(m_t_anticipation) / 1000,
	});

	// At this speed a missing frame is visible.
	GameQuality::UseFrameRate(GameQuality::HIGH);
}

REFLECT(SlotsRollConfig, Component)
{
	FIELDS(game, reels, m_t_per_symbol_down, m_s_bounce, m_t_bounce, m_t_down, m_t_gap, m_t_anticipation);
}
}
