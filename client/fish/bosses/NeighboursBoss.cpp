#include "NeighboursBoss.h"

#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/platform/Utils.h"

using namespace std;

namespace Rivu {
void NeighboursBoss::Tell(int seatId, int fishResId, int64_t coins)
{
	constexpr float COUNT_SECONDS = 1.2f, HEIGHT_OVER_SEAT = 166;
	const PlayerInfo *player = Game::players.Get(seatId);
	Ref<NeighboursBoss> plate = player ? GameEffect::LoadOnLayer<NeighboursBoss>("effect", "neighbours_boss") : nullptr;
	if(!plate)
		return;

	plate->SetWin(seatId, coins);
	plate->face->sprite = Asset::LoadSprite("atlas_thumbnail", to_string(Utils::GetFishResId(fishResId)));
	plate->winner->ShowPlain(player->name);
	plate->sum->Roll(coins, COUNT_SECONDS);

	const Ref<Node> node = plate->node;
	WinPresentation::MakeOthersSilver(node, seatId);
	node->localPos = WinPanelPlaces::ReserveOverSeat(node, node->size, Position::GetRelativeSeat(seatId), HEIGHT_OVER_SEAT);
	WinPanelPlaces::LetStepAside(node, node);
	GameView::HideBelow(node, node->size);
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(NeighboursBoss, SeatPrize) { FIELDS(face, winner, sum); }
}
