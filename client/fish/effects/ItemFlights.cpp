#include "ItemFlights.h"

#include "Game.h"
#include "ItemId.h"
#include "Items.h"
#include "Numbers.h"
#include "OthersWins.h"
#include "Position.h"
#include "Random.h"
#include "UI.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	// Seconds of a flight. Longer flights are faster.
	float FlightTime(Vec2 from, Vec2 to, float haste) { return log10((to - from).Length() + 1) / haste; }

	// The nearest place without a face. `above` is the offset of the item's picture.
	Vec2 OffFaces(Ref<Node> flight, Vec2 from, int seatId, Vec2 above = {})
	{
		constexpr Vec2 SIZE{140, 110};
		constexpr float SEEN = 2;
		above = above * OthersWins::ScaleFor(seatId);
		return WinPanelPlaces::PlacePassing(flight, from + above, SIZE * OthersWins::ScaleFor(seatId), SEEN, seatId == Game::seatId) -
			above;
	}

	Text NameOf(int itemId) { return Config::Str(Config::items.Get(itemId, &Config::Item::itemName)); }

	void ReleaseGain(int evtId)
	{
		if(evtId)
			EventCenter::Trigger("event_add_property", {evtId});
	}
}

Text GameEffectItemFly::Icon() const
{
	return itemId == Money::COINS ? "icon_gold" + to_string(iconGroupId)
		: itemId == Money::DIAMONDS
		? "icon_diamond" + to_string(iconGroupId)
		: Config::GetItemIcon(itemId);
}

Text GameEffectCrystalFly::Icon() const { return Config::GetItemIcon(itemId); }

void GameEffectItemFly::OnStart()
{
	if(Text name = Icon(); !name.empty())
		if(Text sprite = Asset::LoadSprite("atlas_icon", name); !sprite.empty())
			icon->sprite = sprite;
	if(text) {
		text->text = "x" + Numbers::Format(itemCount);
		text->node->SetActive(itemCount > 1);
	}
	constexpr Vec2 PICTURE{0, 86};
	if(keepsOffFaces)
		ptFrom = OffFaces(node, ptFrom, seatId, PICTURE);
	float size = OthersWins::ScaleFor(seatId);
	node->localPos = ptFrom;
	node->localScale = {size, size, 1};
	since = Time::GameTime();
	CallIn(&GameEffectItemFly::Fly, rests * size);
}

// The item makes way for a show, but not before the player has seen it.
void GameEffectItemFly::OnFrame()
{
	constexpr double SEEN = 1;
	if(!isFlying && Time::GameTime() > since + SEEN && WinPanelPlaces::IsOver(node))
		Fly();
}

void GameEffectItemFly::Fly()
{
	if(exchange(isFlying, true))
		return;
	float flight = FlightTime(ptFrom, ptTo, 3.5f), size = OthersWins::ScaleFor(seatId);
	RunAction(node,
		Sequence({Spawn({MoveTo(flight, ptTo)->Ease(EaseType::QuadIn), ScaleTo(flight, size / 2, size / 2, 1)}),
			CallFunc(this, &GameEffectItemFly::Land), GAction::RemoveSelf()}));
}

void GameEffectItemFly::Land() { ReleaseGain(evtId); }

void GameEffectDiamondFly::OnStart()
{
	float size = OthersWins::ScaleFor(seatId);
	if(keepsOffFaces)
		ptFrom = OffFaces(node, ptFrom, seatId);
	root->localPos = ptFrom;
	root->localScale = {size, size, 1};
	int flying = GetDiamondFlyCount(count);
	float flight = FlightTime(ptFrom, ptTo, 5.5f);
	CallIn(&GameEffectDiamondFly::FinishFunc, delayTime + flight);
	Destroy(node, delayTime + flight + 0.15f * float(flying) + 0.5f);
	if(diamondGo.Size() < flying || diamondChild.Size() < flying)
		return;
	for(int i = 0; i < flying; ++i) {
		diamondGo.At(i)->SetActive(true);
		Ref<Node> one = diamondChild.At(i);
		RunAction(one,
			Sequence({DelayTime(0.15f * float(i) + delayTime), CallFunc(this, [one, home = node] { one->SetParent(home); }),
				MoveTo(flight, ptTo), GAction::RemoveSelf()}));
	}
}

void GameEffectDiamondFly::FinishFunc()
{
	ReleaseGain(evtId);
	if(finishAction)
		exchange(finishAction, nullptr)();
}

void GameEffectCompetitionDropFlyRevision::OnStart()
{
	root->localPos = ptFrom = OffFaces(node, ptFrom, Game::seatId);
	showCnt = min({dropCnt, 5, allDropEffects.Size()});
	if(showCnt <= 0)
		return Destroy(node);
	float flight = FlightTime(ptFrom, ptTo, 5.5f);
	for(int i = 0; i < showCnt; ++i) {
		Ref<Node> one = allDropEffects.At(i);
		one->SetActive(true);
		RunAction(one,
			Sequence({DelayTime(1.8f + 0.15f * float(i)), CallFunc(this, [one, home = node] { one->SetParent(home); }),
				Spawn({MoveTo(flight, ptTo), ScaleTo(flight, 0.4f, 0.4f, 1)}),
				CallFunc(this, &GameEffectCompetitionDropFlyRevision::Arrive), GAction::RemoveSelf()}));
	}
}

void GameEffectCompetitionDropFlyRevision::Arrive()
{
	EventCenter::Trigger("competition_drop_fly_on_pos", {dropCnt, ++flyOnPosCnt});
	if(flyOnPosCnt == showCnt)
		Destroy(node);
}

void GameEffectDropLaser::Play(int seatId, int itemId, int count, Vec2 fishPosUI, int newEvtId)
{
	constexpr int MOST = 15;
	evtId = newEvtId;
	if(!ItemId::IsLaser(itemId))
		return Destroy(node);
	int place = Position::GetRelativeSeat(seatId);
	Text sprite = Asset::LoadSprite("atlas_icon", "icon_laser_fall_" + to_string(itemId - ItemId::LASER1 + 1));
	float size = OthersWins::ScaleFor(seatId);
	OthersWins::PlaceWin(wheel, seatId, WinPanelPlaces::ReserveOverSeat(wheel, Vec2{170, 170} * size, place, 200), 96);
	icon->sprite = sprite;
	// Another player's wheel shows the winner's name instead.
	name->text = OthersWins::IsOthers(seatId) ? "" : NameOf(itemId);
	fishPosUI = OffFaces(node, fishPosUI, seatId);
	animator->Play("ui_turntable_anim");
	count = min(count, MOST);
	for(int i = 0; i < count; ++i) {
		Ref<Node> card = i ? Instantiate(item, node) : item;
		card->FindFirst<Image>(true)->sprite = sprite;
		card->localPos = fishPosUI;
		card->localScale = {0, 0, 1};
		Vec2 aside = count > 1 ? Vec2{float(Random::Range(-90, 90)), float(Random::Range(-90, 90))} : Vec2{};
		RunAction(card,
			Sequence({DelayTime(0.15f * float(i)),
				Spawn({Sequence({ScaleTo(0.5f, 1.15f * size, 1.15f * size, 1), ScaleTo(0.15f, size, size, 1)}),
					MoveTo(1.5f, fishPosUI + aside)->Ease(EaseType::ExpoOut)}),
				DelayTime(0.1f * float(count - i)), MoveTo(0.3f, Position::GetSeatPositionUI(place))->Ease(EaseType::QuadIn),
				ScaleTo(0.03f, 0, 0, 1)}));
	}
	item->SetActive(count > 0);
	Audio::PlayEffect("boss_1510_reward_item");
	CallIn(&GameEffectDropLaser::Land, 1.8f + 0.15f * float(count));
	Destroy(node, 4);
}

void GameEffectDropLaser::Land() { ReleaseGain(evtId); }

void GameEffectLaserDrop::OnStart()
{
	if(seatId != Game::seatId)
		return Destroy(node);
	gainText->text = Numbers::Format(gain);
	itemCountText->text = NameOf(itemId) + (itemCount > 1 ? " x" + Numbers::Format(itemCount) : "");
	bigWinIcon->sprite = Asset::LoadSprite("atlas_dragon", "dragon_laser_" + to_string(itemId));
	if(UI::EffectUpperRoot)
		bigWinGo->SetParent(UI::EffectUpperRoot, false);
	bigWinGo->SetActive(true);
	ReleaseGain(goldEvtId);
	ReleaseGain(laserEvtId);
	Destroy(node, 5);
}

// OnStart has moved the window to another parent.
void GameEffectLaserDrop::OnDestroy()
{
	if(bigWinGo)
		Destroy(bigWinGo);
}

REFLECT(GameEffectItemFly, Component) { FIELDS(icon, text); }
REFLECT(GameEffectCrystalFly, GameEffectItemFly) {}
REFLECT(GameEffectDiamondFly, Component) { FIELDS(delayTime, diamondGo, diamondChild, root); }
REFLECT(GameEffectCompetitionDropFlyRevision, Component) { FIELDS(root, allDropEffects); }

REFLECT(GameEffectDropLaser, Component)
{
	FIELDS(wheel, item, animator, icon, name);
	METHODS(DestroySelf);
}

REFLECT(GameEffectLaserDrop, Component) { FIELDS(bigWinGo, gainText, itemCountText, bigWinIcon); }
}
