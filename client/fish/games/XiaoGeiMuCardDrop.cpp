/*
 * Shows a dropped card where it fell, or over the seat of another player, then flies it to the
 * card button or to that player's cannon and removes it. ShowCardDrop must come first, as it sets
 * the seat that the later steps read. The flight starts by a timer, or earlier from OnFrame.
 */
#include "XiaoGeiMuCardDrop.h"

#include "XiaoGeiMuCard.h"
#include "client/View.h"
#include "client/fish/effects/SideButtons.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

namespace Rivu {
namespace {
	// Position of the button with the player's cards, even before it appears.
	Vec2 CardButtonPoint(Ref<Node> layer)
	{
		if(Ref<Node> button = FindByName("mini_game_card"); button && button->IsLive())
			return layer->ToLocal(button->WorldPos()).Flat();
		// This is 130 from the right edge and 140 from the bottom: on a UI of 1280 by 720, the
		// point (510, -220).
		return Position::SizeUI() * 0.5f * Vec2{1, -1} + Vec2{-130, 140};
	}
}

void XiaoGeiMuCardDrop::ShowCardDrop(Vec2 at, int newSeatId)
{
	constexpr Vec2 CARD_SIZE{150, 160}, SIZE_WITH_NAME{200, 200};
	// The card takes off slowly, and needs its place until it has left.
	constexpr float TAKEOFF_SECONDS = 0.7f;
	constexpr float OTHERS_SCALE = 0.4f;
	constexpr float HEIGHT_OVER_SEAT = 170;

	const float shownSeconds = cardAni->ClipLength("drop");
	seatId = newSeatId;
	HidesWithSea::AddToOthers(node, seatId);
	if(Game::IsOthersSeat(seatId)) {
		node->localScale = {OTHERS_SCALE, OTHERS_SCALE, 1};
		node->Find("name")->SetActive(false);
		// At a scale of 0.4 the card takes 60 by 64 of the room over the seat; the hidden name
		// needs none.
		node->localPos = WinPanelPlaces::ReserveOverSeat(node, CARD_SIZE * OTHERS_SCALE, Position::GetRelativeSeat(seatId),
			HEIGHT_OVER_SEAT);
	}
	else
		node->localPos = PassingPlaces::Take({.owner = node, .at = at, .size = SIZE_WITH_NAME}, shownSeconds + TAKEOFF_SECONDS);
	cardAni->SetInt("cardAniType", XiaoGeiMuCard::DROP);
	CallIn(&XiaoGeiMuCardDrop::ShowCardRotate, shownSeconds);
}

// The card makes way for a show that begins, and a neighbour's for a boss.
void XiaoGeiMuCardDrop::OnFrame()
{
	// The pending timer doubles as the sign that the card still rests; once it flies, this is
	// false.
	const bool isResting = IsPending(&XiaoGeiMuCardDrop::ShowCardRotate);
	const bool isBesideBoss = Game::IsOthersSeat(seatId) && FocusAreas::IsBossHere();
	if(isResting && (isBesideBoss || !TableStage::LetsPrizesRest() || PassingPanels::IsOutdated(node)))
		ShowCardRotate();
}

void XiaoGeiMuCardDrop::ShowCardRotate()
{
	// When OnFrame calls this early, the timer would otherwise start a second flight, and OnFrame
	// another on the next frames.
	Cancel(&XiaoGeiMuCardDrop::ShowCardRotate);
	WinPresentation::LayBelowWords(node);

	const bool isOwn = Game::IsOwnSeat(seatId);
	cardAni->SetInt("cardAniType", XiaoGeiMuCard::FLY);
	const Vec2 target = isOwn ? CardButtonPoint(node->Parent()) : Position::GetBatteryPositionUI(Position::GetRelativeSeat(seatId));
	const float scale = isOwn ? 0.7f : 0.15f;
	const float seconds = PassingPanels::IsOutdated(node) ? 0.6f : 1;
	RunAction(node,
		Sequence({
			Spawn({MoveTo(seconds, target)->Ease(EaseType::QuadIn), ScaleTo(seconds, scale)}),
			CallFunc(this, &XiaoGeiMuCardDrop::Land),
			RemoveSelf(),
		}));
}

void XiaoGeiMuCardDrop::Land()
{
	// The card was already counted when it dropped; this only lets the button appear.
	if(Game::IsOwnSeat(seatId))
		Raise(CardsChanged{.isNewCard = true});
}

REFLECT(XiaoGeiMuCardDrop, Component) { FIELDS(cardAni); }
}
