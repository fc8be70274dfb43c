#include "NeighboursBoss.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/fish/effects/FlyingCoins.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/OwnWins.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/platform/Utils.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// Those who are longer than high swim head first.
	Vec2 OverHead(const FishNode &fish)
	{
		constexpr Vec2 HEAD_OF_LONG{0.32f, 0.46f};
		const auto [least, most] = fish.Bounds();
		const Vec2 middle = Position::View2UI(Position::ConvertPtView((least + most) * 0.5f)), size = Position::View2UI(most - least);
		const optional<Vec2> next = fish.PosIn(0.1);
		if(size.x < size.y || !next)
			return middle + Vec2{0, size.y / 2};
		const bool swimsLeft = Position::ConvertPtView(*next - fish.Pos()).x < 0;
		return middle + size * HEAD_OF_LONG * Vec2{swimsLeft ? -1.f : 1.f, 1};
	}

	// Below him, however large each beat makes him. Right over a sum of the player's the name would be read as its owner's: then beside
	// him.
	Vec2 PlaceForName(const TableSpot &boss)
	{
		constexpr float BEAT_SCALE = 1.1f, GAP = 9;
		constexpr Vec2 NAME_SIZE{260, 58}, CLEAR{300, 130};
		const Vec2 reach = boss.size * 0.5f * BEAT_SCALE + NAME_SIZE * 0.5f + Vec2{GAP, GAP};
		const float edge = Position::SizeUI().x / 2 - NAME_SIZE.x / 2;
		auto cost = [&](Vec2 offset) {
			const Vec2 at = boss.at + offset;
			const float outside = max(abs(at.x) - edge, 0.f) * NAME_SIZE.y;
			return outside + OwnWins::CoveredArea(at, CLEAR) + FocusAreas::CoveredPictureArea(at, NAME_SIZE);
		};
		const Vec2 offsets[] = {{0, -reach.y}, {-reach.x, 0}, {reach.x, 0}};
		return *ranges::min_element(offsets, {}, cost);
	}
}

void NeighboursBoss::Burst(int seatId, const FishNode &fish, float afterSeconds)
{
	constexpr int COINS = 64;
	constexpr float STREAM_SECONDS = 1, OUT_SECONDS = 0.12f, FLIGHT_SECONDS = 0.6f, SHOWN_SECONDS = 2.2f;
	constexpr Vec2 OUT{46, 40}, STRAY{14, 14};
	// How wide a body the blast surrounds.
	constexpr float BLAST_WIDTH = 260;
	constexpr float BEHIND_HIM = FishView::DEPTH_BELOW_BOSSES + 0.2f;
	Ref<Node> beaten = GameEffect::LoadOnLayer("effect", "beaten_boss");
	if(!beaten)
		return;

	fish.view->OnStruck(afterSeconds);
	const TableSpot boss = FocusAreas::BodyOf(fish);
	beaten->localPos = boss.at;
	beaten->Find("giddy")->localPos = OverHead(fish) - boss.at;
	// All that shines does so behind him: he keeps his outline, and no star lies on his eye.
	for(const char *part : {"light", "blast", "giddy"})
		WinPresentation::LayInWater(beaten->Find(part), BEHIND_HIM);
	// Wider than he is. The fire covers his going.
	const float width = max(boss.size.x, boss.size.y) / BLAST_WIDTH;
	for(const char *part : {"blast", "fire"})
		beaten->Find(part)->localScale = {width, width, 1};
	// Until a plate at the cannon tells more.
	if(Ref<Node> name = WinPresentation::ShowWinnersName(beaten, seatId, 0)) {
		name->localPos = PlaceForName(boss);
		Destroy(name, afterSeconds);
	}
	const Vec2 cannon = Position::GetFirePositionUI(Position::GetRelativeSeat(seatId)) - boss.at;
	Ref<FlyingCoins> coins = beaten->FindFirst<FlyingCoins>();
	for(int i = 0; i < COINS; ++i) {
		coins->Add(afterSeconds + STREAM_SECONDS * float(i) / COINS, {},
			{{OUT_SECONDS, Random::Offset(OUT), EaseType::QuadOut},
				{FLIGHT_SECONDS, cannon + Random::Offset(STRAY), EaseType::SineIn, 0.7f}});
	}
	// Nobody stands where he was before he has burst.
	const Ref<Node> place = NewNode("place", beaten);
	GameView::HideBelow(place, boss.size);
	Destroy(place, afterSeconds);
	Destroy(beaten, afterSeconds + SHOWN_SECONDS);
}

void NeighboursBoss::Tell(int seatId, int fishResId, int64_t coins)
{
	constexpr float COUNT_SECONDS = 1.2f, HEIGHT_OVER_SEAT = 166;
	const PlayerInfo *player = Game::players.Get(seatId);
	Ref<NeighboursBoss> plate = player ? GameEffect::LoadOnLayer<NeighboursBoss>("effect", "neighbours_boss") : nullptr;
	if(!plate)
		return;

	plate->SetWin(seatId, coins);
	const int kind = Utils::GetFishResId(fishResId);
	// The whole phoenix is mostly feathers.
	plate->face->sprite = kind == FishKind::PHOENIX ? Text("phoenix-head") : Asset::LoadSprite("atlas_thumbnail", to_string(kind));
	plate->winner->ShowPlain(player->name);
	plate->sum->Roll(coins, COUNT_SECONDS);

	const Ref<Node> node = plate->node;
	WinPresentation::MakeOthersSilver(node, seatId);
	GameEffect::KeepReadable(node);
	node->localPos = WinPanelPlaces::ReserveOverSeat(node, node->size, Position::GetRelativeSeat(seatId), HEIGHT_OVER_SEAT);
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(NeighboursBoss, SeatPrize) { FIELDS(face, winner, sum); }
}
