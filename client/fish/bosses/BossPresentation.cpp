/*
 * Builds what a caught boss's show looks like around its panel and remembers one part as the one
 * on stage. ReadLook has to run first, since the picture's name and the table row it stores are
 * used by the later loads. PutOnStage swaps the part on stage, the land goes behind it, and the
 * panel is brought to the front again after loads. _CarrierBallPanel starts the giving of coins,
 * which goes on until the panel has almost counted to the whole gain. _CarrierBallEffect is the
 * way without a stage: a ball brings the panel, and the number shown on it ends the show.
 */
#include "BossPresentation.h"

#include "client/View.h"
#include "client/fish/effects/GameEffectCounter.h"
#include "client/fish/effects/ItemFlights.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/effects/TableDimmer.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/rewards/PayingBoss.h"
#include "engine/core/Random.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Rivu {
namespace {
	// The fallen boss's place, between the score and the upper edge. There he is about as large as he swam, also while he dances.
	constexpr Vec2 PLACE_SIZE{480, 336};
}

// Without a view of the fish nothing is stored. A missing table row leaves the empty row from the
// header in place, so config() still has something to refer to.
void BossPresentation::ReadLook()
{
	Ref<FishView> fishView = GameView::GetFishByFishId(fishId());
	if(!fishView)
		return Log::Warning("fishNode == null:" + to_string(fishId()));

	SetFish(fishId(), fishView->fishResId);
	bossPicture = fishView->sprite;

	if(Obj<Config::ConfigBossEffect> row = Config::GetConfigBossEffect(fishResId()))
		tableRow = row;
	else
		Log::Warning("config == null :" + to_string(fishId()) + "  fishResId:" + to_string(fishResId()));
}

// An empty name and a failed load both give null and a warning, so callers have to test the
// result.
Ref<Node> BossPresentation::LoadPart(const Text &name, Vec2 at, optional<float> seconds)
{
	Ref<Node> part = name.empty() ? nullptr : Load(name, at, seconds);
	if(part)
		KeepPanelInFront();
	else
		Log::Warning(name + " == null :" + to_string(fishId()));
	return part;
}

Ref<Node> BossPresentation::LoadStagePart(const Text &name, optional<float> seconds)
{
	Ref<Node> part = LoadPart(name, {}, seconds);
	if(part) {
		FitToStage(part);
		KeepPanelInFront();
	}
	return part;
}

Ref<Node> BossPresentation::Burst(const Text &name)
{
	constexpr float BURST_SECONDS = 5;
	PlaySound("explode");
	return LoadBurst(name, BURST_SECONDS);
}

// The burst is first loaded and fitted like any stage part, then moved under the child "bursts" of
// the part on stage. Without such a child it stays where it was loaded.
Ref<Node> BossPresentation::LoadBurst(const Text &name, float seconds)
{
	Ref<Node> burst = LoadStagePart(name, seconds);
	Ref<Node> behind = partOnStage ? partOnStage->Find("bursts") : nullptr;
	if(burst && behind)
		burst->AttachTo(behind);
	return burst;
}

// Passes null through, so that it can be wrapped directly around a load.
Ref<Node> BossPresentation::ShrinkInBubble(Ref<Node> part, float scale)
{
	if(part && IsInBubble())
		part->localScale = part->localScale * scale;
	return part;
}

// The share runs from 0 at a height of 640 to 1 at 852 and is clamped outside. A height of 746
// gives 0.5, so a scale of 1.17 and a descent of 10. A bubble has a share of 0, which changes
// nothing.
BossPresentation::Growth BossPresentation::GrowthOnTablet() const
{
	constexpr float PHONE_HEIGHT = 640, TABLET_HEIGHT = 852;
	constexpr float GROWTH = 0.34f, DESCENT = 20;
	const float share = IsInBubble() ? 0 : clamp((Position::SizeUI().y - PHONE_HEIGHT) / (TABLET_HEIGHT - PHONE_HEIGHT), 0.f, 1.f);
	return {.scale = 1 + GROWTH * share, .descent = DESCENT * share};
}

// Multiplies the scale and position that the part has now, so a second call on the same part would
// enlarge it again. With a share of 0.5, a height of 100 becomes 100 * 1.17 - 10 = 107.
Ref<Node> BossPresentation::GrowOnTablet(Ref<Node> part)
{
	const Growth growth = GrowthOnTablet();
	if(part) {
		part->localScale = part->localScale * growth.scale;
		part->localPos.y = part->localPos.y * growth.scale - growth.descent;
	}
	return part;
}

// Applies the same growth and descent as GrowOnTablet, so the fish ends where its replacement will
// stand. Dividing by the fish's own scale cancels the size at which it swam. Needs a caught fish.
Obj<GAction> BossPresentation::BringForward(float seconds, Vec2 at, float scale) const
{
	const Growth growth = GrowthOnTablet();
	return MoveToStage(seconds, at * growth.scale - Vec2{0, growth.descent}, scale * growth.scale / caughtFish->Scale());
}

// Measures the fish without its own scale, but enlarged by 1.1 to leave room for the beats. A body
// of 240 by 168 after that gives min(480 / 240, 336 / 168) = 2. If the drawing is continued below
// by 0.5, the height counts as 252 and the scale falls to 1.33.
float BossPresentation::ScaleToFill() const
{
	constexpr float BEAT_SCALE = 1.1f;
	const auto [least, most] = caughtFish->Bounds();
	const Vec2 body = Position::View2UI(most - least) * (BEAT_SCALE / caughtFish->Scale());
	return min(PLACE_SIZE.x / body.x, PLACE_SIZE.y / (body.y * (1 + HeightBelowDrawing() + HeightAboveDrawing())));
}

void BossPresentation::Dismount()
{
	// A boss whose drawing is continued below its edge keeps his mount: nothing is looked up for
	// him.
	for(const char *mount : {"bone/cloud", "bone/lotus"}) {
		if(Ref<Node> part = HeightBelowDrawing() ? nullptr : caughtFish->view->node->Find(mount))
			part->SetActive(false);
	}
}

// Null clears the stage and still removes the old part. Passing the part that is already there
// must not destroy it, hence the comparison.
Ref<Node> BossPresentation::PutOnStage(Ref<Node> part, float overlap)
{
	Ref<Node> before = partOnStage;
	partOnStage = part;
	if(before && before != part)
		Destroy(before, overlap);
	return part;
}

Routine BossPresentation::GiveUntilFullSum()
{
	constexpr float FIRST_SECONDS = 0.05f, INTERVAL_SECONDS = 1.1f;
	// The last coins have landed by then.
	constexpr float LAST_BEFORE_SECONDS = 1;
	co_await Seconds(FIRST_SECONDS);
	// Without a planned big win there is no end to count towards, so the giving goes on. If the
	// full sum is 3 seconds away at the first check, he gives at 3 and 1.9 and stops at 0.8.
	for(; !IsBigWinPlanned() || SecondsToFullSum() > LAST_BEFORE_SECONDS; co_await Seconds(INTERVAL_SECONDS))
		GiveCoins();
}

// Gives nothing while there is no panel, as the coins would have no target.
void BossPresentation::GiveCoins()
{
	Ref<Node> gift = carrierBallPanel ? GrowOnTablet(LoadStagePart("boss_gives", 3)) : nullptr;
	if(!gift)
		return;
	// Behind him and whoever leaves the stage.
	if(land && gift->Parent() == land->Parent())
		gift->SetSiblingIndex(land->SiblingIndex() + 1);
	// The coins fly in the gift's own units, so the panel's place is converted and half the screen
	// is divided by the gift's scale. At a width of 1000 and a scale of 1.25 the corner lies at
	// 400.
	const BossCoins coins{
		.panel = gift->ToLocal(carrierBallPanel->WorldPos()).Flat(),
		.corner = Position::SizeUI() * (0.5f / gift->localScale.x),
	};
	// The prefab "boss_gives" must contain a FlyingCoins, which is dereferenced without a test.
	coins.Send(*gift->FindFirst<FlyingCoins>(), WayOfCoins());
	ActAsHimself();
}

// The three factors multiply to 1 on both axes, for x 1.05 * (0.97 / 1.05) * (1 / 0.97), so he
// ends at the scale he began with however often he gives.
void BossPresentation::ActAsHimself()
{
	constexpr float BEND_SECONDS = 0.1f, STRETCH_SECONDS = 0.14f;
	constexpr Vec2 BENT{1.05f, 0.92f}, STRETCHED{0.97f, 1.06f};
	// The caught fish itself does not bounce, even when it is the part on stage.
	if(!partOnStage || partOnStage == (caughtFish ? caughtFish->node : nullptr))
		return;
	auto scale = [](float seconds, Vec2 by) { return GAction::ScaleBy(seconds, by.x, by.y, 1); };
	RunAction(partOnStage,
		Sequence({
			scale(BEND_SECONDS, BENT),
			scale(STRETCH_SECONDS, {STRETCHED.x / BENT.x, STRETCHED.y / BENT.y}),
			scale(STRETCH_SECONDS, {1 / STRETCHED.x, 1 / STRETCHED.y}),
		}));
	Ref<Node> him = partOnStage->Find("giant/him");
	Ref<Animator> animator = him ? him->Get<Animator>() : nullptr;
	const Text gesture = "gives_" + to_string(fishResId());
	// A length of 0 means there is no such clip; then the bounce is all he does.
	if(animator && animator->ClipLength(gesture))
		animator->Play(gesture);
}

void BossPresentation::ComeCloser()
{
	constexpr float BACK_SECONDS = 0.3f, APPROACH_SECONDS = 6;
	constexpr float FAR_SCALE = 0.95f, CLOSE_SCALE = 1.02f;
	if(!land || IsInBubble())
		return;
	// The upper edge of the panel, on which he stands, stays where it is.
	const float ground = Position::GetBossScorePanelPositionUI(seatId()).y + PANEL_SIZE.y / 2;
	// Scaling moves the ground line to ground * scale, and the offset ground * (1 - scale) brings
	// it back. With the ground at -100 and a scale of 0.95, -95 - 5 is -100 again.
	auto zoom = [=](float seconds, float scale) {
		return Spawn({ScaleTo(seconds, scale), MoveTo(seconds, Vec2{0, ground * (1 - scale)})});
	};
	Ref<Node> scene = land->Parent();
	// A new blow may come during the six seconds of approach, whose actions would otherwise pull
	// against the new ones.
	StopAllActions(scene);
	RunAction(scene, Sequence({zoom(BACK_SECONDS, FAR_SCALE), zoom(APPROACH_SECONDS, CLOSE_SCALE)}));
	// Also from far, it fills the screen.
	land->localScale = {1 / FAR_SCALE, 1 / FAR_SCALE, 1};
}

void BossPresentation::LayBehindBoss(Ref<Node> part)
{
	// Sibling indices only compare children of one parent, so a part that hangs elsewhere is left
	// alone.
	if(partOnStage && part->Parent() == partOnStage->Parent())
		part->SetSiblingIndex(partOnStage->SiblingIndex());
}

void BossPresentation::KeepFallenBossPlace()
{
	constexpr float UNTIL_HE_COMES_SECONDS = 1.6f;
	Load("fallen_boss_place", BOSS_PLACE, UNTIL_HE_COMES_SECONDS);
}

// In a bubble there is no light, and he keeps the size of his prefab instead of being fitted to
// the place.
void BossPresentation::ShowFallenBoss()
{
	Ref<Node> light = IsInBubble() ? nullptr : LoadPart("fallen_boss_light", BOSS_PLACE);
	if(light) {
		FitToStage(light);
		LeaveLightToLand(light);
	}
	Ref<Node> boss = PutOnStage(LoadPart("fallen_boss", BOSS_PLACE));
	if(!boss)
		return;
	PayingBoss::SetPicture(boss->Find("giant/him"), bossPicture, fishResId());
	FitToStage(boss);
	GrowOnTablet(boss);
	if(light) {
		LetFill(boss->Find("giant"));
		// As his child the light stays with him wherever he goes, and as the first child it lies
		// behind him.
		light->AttachTo(boss);
		light->localPos = {};
		light->ToFirst();
	}
}

void BossPresentation::ShineBehindBoss(float seconds)
{
	constexpr float FADE_SECONDS = 0.3f;
	Ref<Node> light = IsInBubble() ? nullptr : LoadStagePart("fallen_boss_light");
	if(!light)
		return;
	ComeWithBoss(light);
	LeaveLightToLand(light);
	LayBehindBoss(light);
	// A caught fish stands beside the scene, not in it.
	if(caughtFish)
		caughtFish->node->ToLast();
	// Comes after the fish has moved to the end, or the fish would cover the panel.
	KeepPanelInFront();
	FadeAndRemove(light, {.wait = seconds, .seconds = FADE_SECONDS});
}

void BossPresentation::ComeWithBoss(Ref<Node> light)
{
	// The light has another parent than the fish, so the place is converted through world space.
	// Without a caught fish the light begins at its goal and does not visibly move.
	light->localPos = caughtFish ? light->Parent()->ToLocal(caughtFish->node->WorldPos()).Flat() : BOSS_PLACE;
	RunAction(light, MoveTo(WAY_SECONDS, BOSS_PLACE)->Ease(EaseType::CubicOut));
}

void BossPresentation::BurstInLand(float seconds)
{
	constexpr float BURST_SECONDS = 2;
	PlaySound("boss_gold_explode");
	// The land has to be there before ShineBehindBoss, which hides the light's own lights only if
	// it finds a land.
	ShowLand();
	if(Ref<Node> flash = IsInBubble() ? nullptr : LoadStagePart("boss_hit", BURST_SECONDS))
		ComeWithBoss(flash);
	ShineBehindBoss(seconds);
}

// Adds to the giant's height, so it may run only once for each loaded giant. Without a drawing the
// giant keeps its prefab's size.
void BossPresentation::LetFill(Ref<Node> giant)
{
	constexpr float LIFT = -6;
	const Sprite *drawing = Sprites::Find(bossPicture);
	if(!drawing)
		return;
	const float largestSide = max(drawing->size.x, drawing->size.y);
	// The longer side of the drawing takes the width of the picture's frame: 400 by 200 in a frame
	// of 300 becomes 300 by 150.
	const Vec2 size = drawing->size * (giant->Find("him/picture")->size.x / largestSide);
	const float below = size.y * HeightBelowDrawing(), above = size.y * HeightAboveDrawing();
	const float scale = min(PLACE_SIZE.x / size.x, PLACE_SIZE.y / (size.y + below + above));
	giant->localScale = {scale, scale, 1};
	// Centres the drawing together with its continuations. For a size of 300 by 150 continued
	// below by 75, the scale is 336 / 225 = 1.49, and he rises by 75 / 2 * 1.49 - 6, about 50.
	giant->localPos.y += (below - above) / 2 * scale + LIFT;
}

void BossPresentation::FadeMask(Ref<Node> &mask, const char *state)
{
	if(!mask)
		return;
	Ref<Animator> animator = mask->FindFirst<Animator>();
	if(animator)
		animator->Play(state);
	// The caller's reference is emptied at once, so a second call does nothing. The mask stays for
	// the length of the clip, or goes immediately without an animator.
	Destroy(exchange(mask, nullptr), animator ? animator->ClipLength(state) : 0);
}

void BossPresentation::Cheer()
{
	// Asked before ShowCheering, so it tells how things stood before this call. If he was cheered
	// already, only the picture is replaced.
	const bool isCheered = IsCheered();
	PutOnStage(ShowCheering(bossPicture, fishResId()));
	KeepPanelInFront();
	if(isCheered || IsInBubble())
		return;

	HideCounter();
	if(!partOnStage)
		return;
	// The night and its rays belong to a stage without a land, the shine to one with a land. The
	// cheering picture must have all three children, as none is tested.
	for(const char *night : {"dark", "rays"})
		partOnStage->Find(night)->SetActive(!land);
	partOnStage->Find("shine")->SetActive(bool(land));
	Ref<Node> giant = partOnStage->Find("giant");
	LetFill(giant);
	GrowOnTablet(giant);
	// Has to come last, because it reads the scale that the two calls before have set.
	Triumph(giant);
}

// Growing by 5 percent around the middle would lower the feet by half the added height, so he is
// lifted by that much: 336 * 0.05 / 2 = 8.4 on a phone. This takes him to be as tall as his place.
void BossPresentation::Triumph(Ref<Node> giant)
{
	constexpr float GROWTH = 1.05f, SECONDS = 0.5f;
	// His feet stay on the ground.
	const Vec2 lift{0, PLACE_SIZE.y * GrowthOnTablet().scale * (GROWTH - 1) / 2};
	const Vec3 scale = giant->localScale;
	RunAction(giant, Spawn({ScaleTo(SECONDS, scale.x * GROWTH)->Ease(EaseType::BackOut), MoveBy(SECONDS, lift)->Ease(EaseType::BackOut)}));
}

// Several steps of a show may call this; once there is a land, further calls do nothing.
void BossPresentation::ShowLand()
{
	const Text name = LandName();
	// A neighbour's boss bursts in the water.
	if(land || name.empty() || Game::IsOthersSeat(seatId()))
		return;
	land = LoadStagePart(name);
	// The order matters: the land goes behind everything, the fish in front of the scene, and the
	// panel in front of the fish.
	land->ToFirst();
	if(!IsInBubble())
		land->Add<TableBlackout>();
	OpenStage();
	if(caughtFish)
		caughtFish->node->ToLast();
	KeepPanelInFront();
	ComeCloser();
}

void BossPresentation::LeaveLightToLand(Ref<Node> scene)
{
	if(land)
		HideLights(scene);
}

// The reference is kept while the land waits to fade, so a ShowLand in that time does not load a
// second one.
void BossPresentation::LeaveLand(float afterSeconds)
{
	if(land)
		FadeAndRemove(land, {.wait = afterSeconds, .seconds = 0.5f});
}

void BossPresentation::_CarrierBallPanel()
{
	// The base class makes the panel first, because the giving of coins below depends on it.
	BossPanel::_CarrierBallPanel();
	if(!carrierBallPanel || ComesInBall())
		return;
	if(!partOnStage)
		ShowFallenBoss();
	if(!IsInBubble())
		Run(&BossPresentation::GiveUntilFullSum);
}

void BossPresentation::RaiseCarrier(Vec2 at, CarrierSteps steps)
{
	carrierGo = LoadPart(config().carrierPrefab, at);
	if(!carrierGo)
		return Log::Warning("carrierGo == null :" + to_string(fishId()));

	for(Ref<Node> part : {LoadPart("drop_ray", at, 3), carrierGo}) {
		if(part) {
			FitToStage(part);
			LayBehindBoss(part);
		}
	}
	// Set after FitToStage, so that the light starts from nothing whatever scale the fitting gave
	// it.
	carrierGo->localScale = {0, 0, 1};

	// With the usual steps the light has risen after 1.13 + 0.2 + 0.67 = 2 seconds. Then
	// OnCarrierShown is called, and the move to the middle takes one more second.
	RunAction(carrierGo,
		Sequence({
			DelayTime(steps.waitSeconds),
			ScaleTo(steps.growSeconds, 1),
			DelayTime(steps.restSeconds),
			CallFunc(this, [this] { OnCarrierShown(); }),
			MoveTo(1, Vec3{})->Ease(EaseType::CubicOut),
		}));
	PlayBossSound("_carrier");
}

void BossPresentation::PlayCarrier(const char *clip)
{
	if(Ref<Animator> animator = carrierGo ? carrierGo->FindFirst<Animator>() : nullptr)
		animator->Play(clip);
}

void BossPresentation::ShakeCarrier()
{
	constexpr float GROWN_SIZE = 1.5f;
	if(!carrierGo)
		return;
	carrierGo->localScale = {GROWN_SIZE, GROWN_SIZE, 1};
	RunAction(carrierGo, ScaleTo(1, 1));
	PlayCarrier("explodeClip");
}

void BossPresentation::RemoveCarrier()
{
	if(carrierGo)
		Destroy(carrierGo);
}

void BossPresentation::DismissCounter()
{
	if(carrierGo)
		FadeAndRemove(carrierGo, {.wait = 1, .seconds = 1});
	if(counterGo)
		counterGo->DisappareEffect(1);
}

void BossPresentation::PlayScreenEffect()
{
	if(!screenEffect && !IsInBubble())
		screenEffect = config().screenEdgeEffect.empty() ? nullptr : Load(config().screenEdgeEffect);
}

void BossPresentation::DisPlayScreenEffect()
{
	if(screenEffect)
		FadeAndRemove(exchange(screenEffect, nullptr), {.seconds = 0.5f});
}

void BossPresentation::_CarrierBallEffect(Vec2 at)
{
	Ref<Node> ball = LoadPart(config().carrierBallPrefab, at);
	if(!ball)
		return Log::Warning("carrierBallGo == null :" + to_string(fishId()) + "    " + config().carrierBallPrefab);
	LoadPart("drop_ray", at, 3);

	const Vec2 target = ReservePlaceOverSeat(BALL);
	// The ball is a child of the show's node, so that node's scale is divided out: 0.8 for the
	// seat in a node of 0.5 gives 1.6.
	const float scale = ScaleForSeat() / node->localScale.x;
	ball->localScale = {0, 0, 1};

	// Runs when the ball has grown and rested, just before it flies. If no panel came, the number
	// sits on the ball itself.
	auto showGain = [this, ball] {
		_CarrierBallPanel();
		_CarrierBallRollingNum(carrierBallPanel ? carrierBallPanel : ball);
	};

	RunAction(ball,
		Sequence({
			DelayTime(USUAL_CARRIER.waitSeconds),
			ScaleTo(USUAL_CARRIER.growSeconds, scale),
			DelayTime(USUAL_CARRIER.restSeconds),
			CallFunc(this, showGain),
			MoveTo(FlightSeconds(at, target), target)->Ease(EaseType::CubicOut),
		}));
	PlaySound("boss_carrier_drop");
}

void BossPresentation::_CarrierBallRollingNum(Ref<Node> plate)
{
	constexpr float SHOWN_SECONDS = 5;
	constexpr float SCALE = 1.5f;
	constexpr Vec2 BELOW_NAME{12, -11};
	using Number = GameEffectCarrierBallFloatNumber;
	Ref<Number> number = Asset::LoadPrefab<Number>(plate, "effect", "rollingNumber");
	if(!number)
		return;
	// The hold is handed over once; the field is 0 afterwards, so nothing else can pass the same
	// one on.
	number->Play(gain, exchange(holdId, 0));
	WinPresentation::MakeOthersSilver(number->node, seatId());
	number->node->localScale = {SCALE, SCALE, 1};
	number->node->localPos = IsInBubble() ? Vec2{} : BELOW_NAME;
	// This removes the whole show, not just the number.
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(BossPresentation, BossPanel) {}
}
