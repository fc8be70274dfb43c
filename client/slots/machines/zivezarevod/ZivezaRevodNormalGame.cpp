#include "ZivezaRevodNormalGame.h"

#include "ZivezaRevodModel.h"

namespace NS_SLOTS {
void ZivezaRevodNormalGame::OnShowGetBonusGameEffect(Args) { ShowSymbolReward(ZivezaRevodModel::BONUS, "EFFECT_BONUS_EFFECT"); }

void ZivezaRevodNormalGame::OnColumnBounce(int column)
{
	LineNormalGame::OnColumnBounce(column);
	constexpr int BONUS = ZivezaRevodModel::BONUS;
	if(Model().CountSymbols(BONUS, column) > Model().CountSymbols(BONUS, column - 1) && Model().IsHope(BONUS, column))
		Sound("EFFECT_BONUS_APPEAR");
}

REFLECT(ZivezaRevodNormalGame, LineNormalGame) { HEARS("evt_get_bonus_game_effect", OnShowGetBonusGameEffect); }
}
