/*
 * Keeps fragment drops back until their boss's show is over, then lets the pieces burst out and
 * fly to the winner. A catch message with a fragment item waits in dic under its fish id;
 * BossShowOver for that id takes it out, releases its payout and shows its pieces. The drop
 * message must therefore come before the end of the show.
 */
#include "GameEffectFragmentDrop.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/tables/Items.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
void GameEffectFragmentDrop::OnEventBossDropBegin(const Obj<CatchSuccessMsg> &msg)
{
	if(msg->item->itemId >= ItemId::FRAGMENT_ALI && msg->item->itemId <= ItemId::FRAGMENT_SUNWUKONG)
		dic.emplace(msg->fishId, msg);
}

void GameEffectFragmentDrop::OnEventBossDropEndEffect(const BossShowOver &over)
{
	// One boss may have several entries. Each pass removes one, until extract returns an empty
	// handle, so a repeated end event plays nothing twice.
	while(auto waiting = dic.extract(over.fishId)) {
		const CatchSuccessMsg &msg = *waiting.mapped();
		Wallet::Release(msg.item->evtId);
		PlayDropEffect(msg);
	}
}

void GameEffectFragmentDrop::PlayDropEffect(const CatchSuccessMsg &msg)
{
	// A drop of 35 shows 20 pieces, a drop of 3 shows 3; the limit concerns the picture alone.
	constexpr int64_t MAX_PIECES = 20;
	Vec2 target = node->Parent()->localPos.Flat();
	if(!Game::IsOwnSeat(msg.seatId))
		target = Position::GetSeatPositionUI(Position::GetRelativeSeat(msg.seatId));
	for(int i = 0; i < int(min(msg.item->itemCount, MAX_PIECES)); ++i)
		DropEffectSingle(i, target, msg.item->itemId);
}

void GameEffectFragmentDrop::DropEffectSingle(int index, Vec2 dst, int itemId)
{
	constexpr float FRAGMENT_SCALE = 1.05f;
	constexpr float SHOWN_SECONDS = 2.5f;
	constexpr Vec2 FRAGMENT_SIZE{270, 150}, RIGHT_SIDE{420, 130};
	// The pieces hang on the grandparent, because the target taken from the parent's localPos is
	// measured there.
	Ref<Node> piece = Asset::LoadPrefab(node->Parent()->Parent(), "effect", "drop_fragment_item");
	if(!piece)
		return;

	// The fragments come out on both sides of the boss, and cross neither him nor what he holds.
	const Vec2 side{index % 2 ? -RIGHT_SIDE.x : RIGHT_SIDE.x, RIGHT_SIDE.y};
	const Vec2 burst = PassingPlaces::Take({.owner = piece, .at = side, .size = FRAGMENT_SIZE * FRAGMENT_SCALE}, SHOWN_SECONDS);

	piece->Find("icon")->Get<Image>()->sprite = GetIcon(itemId);
	piece->Find("plate/name")->Get<Label>()->text = Config::ItemName(itemId);
	// Its name is read as soon as it is seen.
	constexpr float LEAST_SCALE = 0.7f, FADE_SECONDS = 0.15f;
	piece->localScale = {LEAST_SCALE, LEAST_SCALE, 1};
	piece->localPos = burst;
	piece->Get<CanvasGroup>()->alpha = 0;

	Obj<GAction> grow = Sequence({ScaleTo(0.4f, 1.3f), ScaleTo(0.1f, FRAGMENT_SCALE)});
	Obj<GAction> shrink = Spawn({ScaleTo(0.5f, LEAST_SCALE), CanvasGroupAlphaFadeTo(0.5f, 0)->Ease(EaseType::CubicIn)});
	// Piece 4 waits 0.5 seconds, grows for 0.5, rests for 1.5 and flies for 0.5, so it is gone
	// after 3.
	RunAction(piece,
		Sequence({
			DelayTime(0.3f + 0.05f * float(index)),
			Spawn({grow, CanvasGroupAlphaFadeTo(FADE_SECONDS, 1)}),
			DelayTime(1.5f),
			Spawn({MoveTo(0.5f, dst)->Ease(EaseType::CubicIn), shrink}),
			RemoveSelf(),
		}));
}

REFLECT(GameEffectFragmentDrop, Component)
{
	ON_EVENT("game_drop_boss_bgn", OnEventBossDropBegin);
	HEARS(BossShowOver, OnEventBossDropEndEffect);
}
}
