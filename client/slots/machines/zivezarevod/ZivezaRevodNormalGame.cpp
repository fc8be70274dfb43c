#include "ZivezaRevodNormalGame.h"

#include "ZivezaRevodModel.h"

namespace NS_SLOTS {
void ZivezaRevodNormalGame::OnShowGetBonusGameEffect(Args) { ShowSymbolReward(ZivezaRevodModel::BONUS, "EFFECT_BONUS_EFFECT"); }

void ZivezaRevodNormalGame::OnColumnBounce(int column)
{
	ReelGame::OnColumnBounce(column);
	if(HasLanded(ZivezaRevodModel::BONUS, column) && Model().IsHope(ZivezaRevodModel::BONUS, column))
		Sound("EFFECT_BONUS_APPEAR");
}

REFLECT(ZivezaRevodNormalGame, ReelGame) { HEARS("evt_get_bonus_game_effect", OnShowGetBonusGameEffect); }
}
