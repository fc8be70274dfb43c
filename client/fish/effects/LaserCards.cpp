/*
 * Shows laser cards that were won. The cards either burst out of the fish and fly to the seat,
 * with a wheel for the player's own, or appear with the coins in a window. The flying cards leave
 * the release of their hold to a timer, while the window shows whole sums and releases both holds
 * at once. Each effect destroys its node after a fixed time.
 */
#include "LaserCards.h"

#include "ItemFlights.h"
#include "WinPresentation.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/tables/Items.h"
#include "client/ui/windows/UI.h"
#include "client/wallet/Wallet.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// Seconds from one card to the next.
	constexpr float CARD_INTERVAL_SECONDS = 0.15f;
}

void GameEffectDropLaser::Play(int seatId, const LaserCards &cards, Vec2 fishPosUI)
{
	constexpr int MAX_CARDS = 15;
	// The time that a single card takes from its burst until it lands.
	constexpr float CARD_SECONDS = 1.8f;
	constexpr float SHOWN_SECONDS = 4;
	evtId = cards.holdId;
	if(!ItemId::IsLaser(cards.itemId))
		return Destroy(node);

	if(Game::IsOthersSeat(seatId))
		WinPresentation::LayBelowBosses(node);
	// ShowWheel has to come first: it sets the sprite of `icon`, which ThrowCards copies to each
	// card.
	ShowWheel(seatId, cards.itemId);
	const Vec2 from = PlaceOffFaces(node, fishPosUI, seatId, ITEM_SIZE);
	animator->Play("ui_turntable_anim");
	const int count = min(cards.count, MAX_CARDS);
	ThrowCards(seatId, count, from);

	Audio::PlayEffect("boss_1510_reward_item");
	CallIn(&GameEffectDropLaser::Land, CARD_SECONDS + CARD_INTERVAL_SECONDS * float(count));
	Destroy(node, SHOWN_SECONDS);
}

void GameEffectDropLaser::ShowWheel(int seatId, int itemId)
{
	constexpr float WHEEL_HEIGHT = 200;
	constexpr Vec2 WHEEL_SIZE{170, 170};
	icon->sprite = Asset::LoadSprite("atlas_icon", "icon_laser_fall_" + to_string(ItemId::LaserNumber(itemId)));
	// Another player's cards only fly to him.
	wheel->SetActive(Game::IsOwnSeat(seatId));
	// Another player's hidden wheel reserves no place.
	if(!wheel->IsActive())
		return;
	const Vec2 at = WinPanelPlaces::ReserveOverSeat(wheel, WHEEL_SIZE, Position::GetRelativeSeat(seatId), WHEEL_HEIGHT);
	WinPresentation::PlaceWin(wheel, seatId, at);
	name->text = Config::ItemName(itemId);
}

void GameEffectDropLaser::ThrowCards(int seatId, int count, Vec2 from)
{
	const Vec2 seat = Position::GetSeatPositionUI(Position::GetRelativeSeat(seatId));
	const float scale = WinPresentation::ScaleFor(seatId);
	for(int i = 0; i < count; ++i) {
		// The first card is `item` itself, so five cards need four copies.
		Ref<Node> card = i ? Instantiate(item, node) : item;
		card->FindFirst<Image>(WITH_HIDDEN)->sprite = icon->sprite;
		card->localPos = from;
		card->localScale = {0, 0, 1};

		// A single card stays where the fish was.
		Vec2 offset;
		if(count > 1)
			offset = {float(Random::Range(-90, 90)), float(Random::Range(-90, 90))};

		Obj<GAction> grow = Sequence({ScaleTo(0.5f, 1.15f * scale), ScaleTo(0.15f, scale)});
		// Cards burst out 0.15 seconds apart, but the later ones rest for less, so they reach the
		// seat 0.05 seconds apart. Of five, the first arrives after 0 + 1.5 + 0.5 + 0.3 = 2.3
		// seconds, the last after 0.6 + 1.5 + 0.1 + 0.3 = 2.5.
		RunAction(card,
			Sequence({
				DelayTime(CARD_INTERVAL_SECONDS * float(i)),
				Spawn({grow, MoveTo(1.5f, from + offset)->Ease(EaseType::ExpoOut)}),
				DelayTime(0.1f * float(count - i)),
				MoveTo(0.3f, seat)->Ease(EaseType::QuadIn),
				ScaleTo(0.03f, 0),
			}));
	}

	item->SetActive(count > 0);
}

void GameEffectDropLaser::Land() { Wallet::Release(evtId); }

void GameEffectLaserDrop::Play(int64_t gain, int coinsHoldId, const LaserCards &cards)
{
	constexpr float SHOWN_SECONDS = 5;
	gainText->text = Numbers::Format(gain);
	itemCountText->text = Config::ItemName(cards.itemId) + (cards.count > 1 ? " x" + Numbers::Format(cards.count) : "");
	bigWinIcon->sprite = Asset::LoadSprite("atlas_dragon", "dragon_laser_" + to_string(cards.itemId));

	// The window leaves this node here, so OnDestroy has to remove it. Without an upper root it
	// stays where it is.
	if(UI::EffectUpperRoot())
		bigWinGo->AttachTo(UI::EffectUpperRoot());
	bigWinGo->SetActive(true);
	Wallet::Release(coinsHoldId);
	Wallet::Release(cards.holdId);
	Destroy(node, SHOWN_SECONDS);
}

// Play has moved the window to another parent.
void GameEffectLaserDrop::OnDestroy()
{
	if(bigWinGo)
		Destroy(bigWinGo);
}

REFLECT(GameEffectDropLaser, Component)
{
	FIELDS(wheel, item, animator, icon, name);
	METHODS(DestroySelf);
}

REFLECT(GameEffectLaserDrop, Component) { FIELDS(bigWinGo, gainText, itemCountText, bigWinIcon); }
}
