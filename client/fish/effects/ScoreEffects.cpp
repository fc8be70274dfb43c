#include "ScoreEffects.h"

#include "FishTables.h"
#include "Game.h"
#include "Me.h"
#include "NoticeQueue.h"
#include "Numbers.h"
#include "OthersWins.h"
#include "Position.h"
#include "RollingNumber.h"
#include "TableShake.h"
#include "UI.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	// The wheel leaves the cannon visible. Notices wait for the player's own wheel.
	void PutAboveSeat(Ref<Node> wheel, int seatId)
	{
		constexpr float OWN = 190, NAME = 114;
		constexpr Vec2 OTHERS{150, 150};
		bool isOthers = OthersWins::IsOthers(seatId);
		if(!isOthers)
			NoticeQueue::WaitFor(wheel);
		Vec2 at = WinPanelPlaces::ReserveOverSeat(wheel, isOthers ? OTHERS : Vec2{OWN, OWN}, Position::GetRelativeSeat(seatId), OWN);
		OthersWins::PlaceWin(wheel, seatId, at, NAME);
		if(!isOthers)
			WinPanelPlaces::MarkPrize(wheel);
	}

	// Only the first four digits of a rolling number change. Returns the value of the fourth.
	int64_t Tail(int64_t amount, int leastDigits)
	{
		int digits = int(to_string(amount).size());
		return digits >= leastDigits ? llround(pow(10, digits - 4)) : 1;
	}

	int64_t Rolled(double from, double to, double part, int64_t tail) { return int64_t(from + (to - from) * min(part, 1.)) / tail * tail; }

	void ShowCaught(Ref<Node> wheel, int fishResId)
	{
		wheel->Find("icon")->Get<Image>()->sprite = Asset::LoadSprite("atlas_thumbnail", to_string(fishResId));
	}

	Text NameOf(int fishResId) { return Config::Str(Config::fishes.Get(fishResId, &Config::Fish::prizeName)); }
}

void GameEffectTurntable::OnStart()
{
	constexpr const char *SHOWS[] = {"ui_turntable_anim", "ui_turntable_double_anim", "ui_turntable_triple_anim"};
	PutAboveSeat(node, seatId);
	ShowCaught(node, fishResId);
	tailLenth = Tail(scores.back(), 7);
	// Another player's wheel is too small for a name.
	nameText->text = OthersWins::IsOthers(seatId) ? "" : NameOf(fishResId);
	Show(scores[0]);
	ani->Play(SHOWS[min(scores.size(), size(SHOWS)) - 1]);
	if(scores.size() == 1)
		CallIn(&GameEffectTurntable::End, 3);
	else
		CallIn(&GameEffectTurntable::Roll, 2.5f);
}

void GameEffectTurntable::Roll()
{
	isRolling = true;
	timer = 0;
	TableShake::Small();
	if(step + 2 < scores.size())
		CallIn(&GameEffectTurntable::Roll, 3.5f);
	else
		CallIn(&GameEffectTurntable::End, 4);
}

void GameEffectTurntable::OnFrame()
{
	if(!isRolling)
		return;
	timer += Time::FrameTime();
	isRolling = timer < floatNumberTime;
	if(isRolling)
		Show(Rolled(double(scores[step]), double(scores[step + 1]), double(timer / floatNumberTime), tailLenth));
	else
		Show(scores[++step]);
}

void GameEffectTurntable::Show(int64_t amount) { numberText->text = Numbers::Format(amount); }

void GameEffectTurntable::End()
{
	if(evtId)
		EventCenter::Trigger("event_add_property", {evtId});
	RunAction(node, Sequence({ScaleTo(0.2f, 1.2f, 1.2f, 1), ScaleTo(0.2f, 0, 0, 1), GAction::RemoveSelf()}));
}

void GameEffectTurntable::OnPlayerLeave(Args args)
{
	if(args.At(1).As<int>() == seatId)
		Destroy(node);
}

void GameEffectFloatTurntable::OnStart()
{
	PutAboveSeat(node, seatId);
	ShowCaught(node, fishResId);
	textBlur->color.a = 0;
	Asset::LoadPrefab(node, "effect", "ui_dazhuanpan_lizi01");
}

void GameEffectFloatTurntable::OnFrame()
{
	if(changeOver)
		return;
	timer += Time::FrameTime();
	if(!count && timer < 1.2f)
		text->text = Numbers::Format(Rolled(0, double(scores[0]), double(timer) / 1.5, 1));
	else if(!count || timer > 1)
		SetStep();
	else if(rolling && count < scores.size())
		text->text = Numbers::Format(Rolled(double(scores[count - 1]), double(scores[count]), double(timer), 1));
	else
		timer = 0;
}

void GameEffectFloatTurntable::SetStep()
{
	NumberFlash();
	TextBlur();
	Asset::LoadPrefab(node, "effect", "ui_dazhuanpan_lizi01");
	timer = 0;
	if(++count < scores.size())
		return;
	changeOver = true;
	DisappareFlash();
}

void GameEffectFloatTurntable::NumberFlash()
{
	rolling = false;
	text->text = Numbers::Format(scores[count]);
	text->node->localScale = {1.7f, 1.7f, 1};
	RunAction(text->node, Sequence({ScaleTo(0.7f, 1, 1, 1), CallFunc(this, &GameEffectFloatTurntable::GoOn)}));
}

void GameEffectFloatTurntable::TextBlur()
{
	textBlur->text = Numbers::Format(scores[count]);
	textBlur->color.a = 1;
	textBlur->node->localScale = {1, 1, 1};
	RunAction(textBlur->node, Spawn({ScaleTo(0.4f, 1.8f, 1.8f, 1), GAction::FadeTo(0.4f, 0)}));
}

void GameEffectFloatTurntable::DisappareFlash()
{
	constexpr float READ = 1.2f, SPARKS = 1.4f;
	CallIn(&GameEffectFloatTurntable::DisplayGoldEffect03, READ);
	for(int i = 0; i < node->ChildCount(); ++i)
		RunAction(node->Child(i), Sequence({DelayTime(READ), ScaleTo(0.08f, 1.2f, 1.2f, 1), ScaleTo(0.15f, 0, 0, 1)}));
	Destroy(node, READ + SPARKS);
}

void GameEffectFloatTurntable::DisplayGoldEffect03() { Asset::LoadPrefab(node, "effect", "e_jinbi_03"); }

void GameEffectGoldScroll::OnStart()
{
	PutAboveSeat(node, seatId);
	nameText->text = NameOf(fishResId);
	numberText->text = Numbers::Format(gold);
	Destroy(node, 4);
}

void GameEffectGoldScroll::OnPlayerLeave(Args args)
{
	if(args.At(1).As<int>() == seatId)
		Destroy(node);
}

void GameEffectBigwin::OnStart()
{
	tailLenth = Tail(gain, 5);
	Audio::PlayEffect(sound);
	Destroy(node, durTime + 4);
}

void GameEffectBigwin::OnFrame()
{
	if(changeOver)
		return;
	timer += Time::FrameTime();
	changeOver = isWhole || timer > durTime;
	text->text = Numbers::Format(changeOver ? gain : Rolled(0, double(gain), double(timer / durTime), tailLenth));
	if(changeOver && evtId)
		EventCenter::Trigger("event_add_property", {evtId});
}

void GameEffectCounter::Init()
{
	text->text = count ? to_string(count) : "";
	what->text = count ? counts : "";
}

void GameEffectCounter::NumberAdd()
{
	++count;
	Init();
}

void GameEffectCounter::AddEffect()
{
	node->localScale = node->localScale * 1.5f;
	RunAction(node, GAction::ScaleBy(1, 0.666f, 0.666f, 1));
}

void GameEffectCounter::AppareEffect()
{
	node->localScale = {0, 0, 1};
	RunAction(node, ScaleTo(0.5f, 1, 1, 1));
}

void GameEffectCounter::DisappareEffect(float delayTime)
{
	RunAction(node, Sequence({DelayTime(delayTime), GAction::BlendTo(1, 0), GAction::RemoveSelf()}));
}

void GameEffectRollingNumberSection::Init(List<int64_t> newGains, List<float> times, int newStep)
{
	gains = newGains;
	floatNumberTimes = times;
	step = newStep;
	gain = gains.At(step);
	floatNumberTime = floatNumberTimes.At(step);
}

void GameEffectRollingNumberSection::OnStart()
{
	tailLenth = Tail(gain, 5);
	StartRolling();
}

void GameEffectRollingNumberSection::StartRolling() { startRotate = true; }

void GameEffectRollingNumberSection::OnFrame()
{
	if(!startRotate)
		return;
	if(timer >= floatNumberTime)
		return RollingEnd();
	timer += Time::FrameTime();
	text->text = Numbers::Format(Rolled(double(preGain), double(gain), double(timer / floatNumberTime), tailLenth));
}

void GameEffectRollingNumberSection::RollingEnd()
{
	text->text = Numbers::Format(gain);
	text->node->localScale = text->node->localScale * 2;
	bool isLast = stepCounter + 1 >= gains.Size();
	RunAction(text->node, GAction::ScaleBy(textFlashTime * (isLast ? 2 : 1), 0.5f, 0.5f, 1));
	startRotate = false;
	timer = 0;
	if(++stepCounter >= step || stepCounter >= gains.Size() || stepCounter >= floatNumberTimes.Size())
		return;
	preGain = gain;
	gain = gains.At(stepCounter);
	floatNumberTime = floatNumberTimes.At(stepCounter);
	CallIn(&GameEffectRollingNumberSection::StartRolling, textFlashTime);
}

// Below the Sea Beast's bar, where no wins are shown. Hits within a moment are added up: one number for the player, one for all others.
void GameEffectBeastLoseHp::Play(Vec2 fishPos, int64_t loseHp, bool isHis)
{
	constexpr Vec2 SIZE{170, 50}, OWN{-80, -126}, OTHERS{86, -126};
	isOwn = isHis;
	since = Time::GameTime();
	if(WinPanelPlaces::hunt) {
		Vec3 top = UI::canvas->ToLocal(WinPanelPlaces::hunt->WorldPos());
		fishPos = Vec2{top.x, top.y} + (isOwn ? OWN : OTHERS);
	}
	node->localPos = WinPanelPlaces::Reserve(node, SIZE, {fishPos});
	if(!isOwn) {
		constexpr float SMALLER = 0.7f;
		hp->shades = {Colour{1, 1, 0.85f, 1}, Colour{1, 0.93f, 0.5f, 1}};
		hp->outlineColor = {0.72f, 0.08f, 0.2f, 1};
		node->localScale = {SMALLER, SMALLER, 1};
	}
	Add(loseHp, isOwn);
	RunAction(hp->node,
		Sequence({ScaleTo(0.1f, 1.15f, 1.15f, 1), ScaleTo(0.3f, 1, 1, 1), DelayTime(SEEN - FADES - 0.4f), GAction::FadeTo(FADES, 0)}));
	Destroy(node, SEEN);
}

bool GameEffectBeastLoseHp::Add(int64_t loseHp, bool isHis)
{
	if(isHis != isOwn || Time::GameTime() > since + SEEN - FADES)
		return false;
	lost += loseHp;
	hp->text = "-" + Numbers::Format(lost);
	return true;
}

void GameEffectCarrierBallFloatNumber::OnFrame()
{
	constexpr float COUNT = 2.5f;
	if(ending)
		return;
	timer += Time::FrameTime();
	ending = timer >= COUNT;
	if(int64_t amount = ending ? gain : Rolled(0, double(gain), double(timer / COUNT), Tail(gain, 5)))
		text->text = Numbers::Format(amount);
	if(!ending)
		return;
	float size = RollingNumber::PopOf(*text);
	text->node->localScale = text->node->localScale * size;
	RunAction(text->node, GAction::ScaleBy(1, 1 / size, 1 / size, 1));
	if(evtId)
		EventCenter::Trigger("event_add_property", {evtId});
}

REFLECT(GameEffectTurntable, Component)
{
	FIELDS(numberText, nameText, ani);
	ON_EVENT("player_leave", OnPlayerLeave);
}

REFLECT(GameEffectFloatTurntable, Component) { FIELDS(text, textBlur); }

REFLECT(GameEffectGoldScroll, Component)
{
	FIELDS(numberText, nameText);
	ON_EVENT("player_leave", OnPlayerLeave);
}

REFLECT(GameEffectBigwin, Component) { FIELDS(text, sound); }
REFLECT(GameEffectCounter, Component) { FIELDS(text, what, count); }
REFLECT(GameEffectRollingNumberSection, Component) { FIELDS(text, textFlashTime); }

REFLECT(GameEffectBeastLoseHp, Component)
{
	FIELDS(hp);
	METHODS(DestroySelf);
}

REFLECT(GameEffectCarrierBallFloatNumber, Component) { FIELDS(text); }
REFLECT(GameEffectPositionNode, Component) {}
}
