#include "PlayerTips.h"

#include "Bag.h"
#include "Benefit.h"
#include "FishKind.h"
#include "FishTables.h"
#include "Game.h"
#include "GameUILottery.h"
#include "GameView.h"
#include "Input.h"
#include "ItemId.h"
#include "Language.h"
#include "Me.h"
#include "NoticeQueue.h"
#include "Numbers.h"
#include "Popup.h"
#include "Position.h"
#include "Settings.h"
#include "TableFaces.h"
#include "TableStage.h"
#include "Tween.h"
#include "UI.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
namespace {
	// The level from which on a player is no newcomer.
	constexpr int LEVEL_OF_TRAINED = 3;
	// The level from which on a player knows all buttons.
	constexpr int LEVEL_WITHOUT_HINTS = 7;
	// A player who has fired this many shots needs no hint how to fire. The setting counts them.
	constexpr int SHOTS_TO_LEARN = 20;
	constexpr const char *SHOTS_SETTING = "shots_to_learn";

	bool HasSuperWeapon()
	{
		constexpr int SUPER_WEAPONS[] = {
			ItemId::LASER1, ItemId::LASER2, ItemId::LASER3, ItemId::LASER4, ItemId::LASER5, ItemId::NBOMB, ItemId::SUPER_NBOMB};
		return ranges::any_of(SUPER_WEAPONS, [](int id) { return Bag::Count(id) > 0; });
	}
}

// Keeps a hint about a boss right beside it, wherever it swims, and points at it. While something bursts there, it is hidden.
class BossHint : public Component {
public:
	// The boss's place while it swims.
	static const TableSpot *Find(int fishId)
	{
		Ref<FishNode> fish = GameView::GetFish(fishId);
		auto boss = ranges::find_if(TableFaces::Bosses(), [&](const TableSpot &spot) { return fish && spot.owner == fish->node; });
		return boss == TableFaces::Bosses().end() ? nullptr : &*boss;
	}

	// Whether the whole boss has swum in, between the columns of buttons.
	static bool IsInView(int fishId)
	{
		const TableSpot *boss = Find(fishId);
		return boss && abs(boss->at.x) + boss->size.x / 2 < Position::SizeUI().x / 2 - COLUMN;
	}

	void OnLateFrame() override
	{
		constexpr float GAP = 18;
		constexpr float FADE_SECONDS = 0.15f;
		constexpr float LIFTS[] = {0, 65, -65}, LIFT_SPEED = 500;
		// The columns of buttons, and the cannons with the banner between them.
		constexpr Vec2 EDGES{146, 108};
		const TableSpot *boss = Find(fishId);
		if(!boss)
			return;

		const Vec2 size = node->Size();
		const Vec2 reach = Position::SizeUI() * 0.5f - EDGES - size * 0.5f;
		const float distance = (boss->size.x + size.x) * 0.5f + GAP;
		if(!side || abs(boss->at.x + side * distance) > reach.x)
			side = boss->at.x > 0 ? -1.f : 1.f;
		auto placeAt = [&](float height) {
			return Vec2{clamp(boss->at.x + side * distance, -reach.x, reach.x), clamp(boss->at.y + height, -reach.y, reach.y)};
		};
		// Up or down a little, where a neighbour's win stands.
		auto covered = [&](float height) { return WinPanelPlaces::CoveredArea(placeAt(height), size); };
		if(covered(wantedLift) > 0)
			wantedLift = ranges::min(LIFTS, {}, covered);
		const float way = LIFT_SPEED * Time::FrameTime();
		lift += clamp(wantedLift - lift, -way, way);
		const Vec2 at = placeAt(lift);
		node->localPos = at - Position::GetNodePositionUI(*node->Parent());
		node->Find("left")->SetActive(side > 0);
		node->Find("right")->SetActive(side < 0);

		const float step = Time::FrameTime() / FADE_SECONDS;
		alpha = clamp(alpha + (TableFaces::IsBurstAt(at, size) ? -step : step), 0.f, 1.f);
		node->Get<CanvasGroup>()->alpha = alpha;
	}

	int fishId = 0;

private:
	static constexpr float COLUMN = 80;

	// 1 at the right of the boss, -1 at its left; 0 before the first frame.
	float side = 0;
	float lift = 0, wantedLift = 0;
	float alpha = 0;
};

void PlayerTips::OnStart()
{
	bg->SetActive(false);
	if(Game::IsForNewcomers() && Me::level < LEVEL_OF_TRAINED)
		shotsToFirstHint = SHOTS_BEFORE_FIRST_HINT;
	willTipsLock = Me::level < LEVEL_WITHOUT_HINTS && Bag::Count(ItemId::LOCK) > 0;
	willTipsSummon = Me::level < LEVEL_WITHOUT_HINTS && Bag::Count(ItemId::SUMMON) > 0;
	willTipsSuperWeapon = Me::level < LEVEL_WITHOUT_HINTS && !Game::IsArena() && HasSuperWeapon();
}

void PlayerTips::OnPlayerFire(const PlayerFired &shot)
{
	if(shot.userId != Me::userId)
		return;
	if(shotsToFirstHint && !--shotsToFirstHint)
		ShowHint("tips_big");
	HintAtButtons();
}

void PlayerTips::OnWeaponUpgrade(const CannonUpgraded &upgrade)
{
	if(!Game::IsOwnSeat(upgrade.seatId))
		return;
	AnnounceBetterCannon(upgrade.weaponId);
	// A cannon that was bought with coupons brings no coins by itself.
	if(upgrade.coins < 1)
		return;

	// Upgrades in quick succession show one total.
	if(shown != COINS)
		upgradeCoins = 0;
	shown = COINS;
	upgradeCoins += upgrade.coins;
	tips->node->SetActive(false);
	unlock->SetActive(true);
	multiple->text = Numbers::Format(Config::weapons.Get(upgrade.weaponId, &Config::Weapon::multiple));
	reward->text = Numbers::Format(upgradeCoins);
	SlideThrough();
}

void PlayerTips::OnSpecialWeapon(const auto &weapon)
{
	if(!Game::IsOwnSeat(weapon.seatId))
		return;
	shown = WEAPON_HINT;
	unlock->SetActive(false);
	tips->node->SetActive(true);
	tips->text = Config::Str("tips_bomb");
	SlideThrough();
}

// Removes the hint to fire the weapon, which the player has followed.
void PlayerTips::OnStrike(const auto &weapon)
{
	if(Game::IsOwnSeat(weapon.seatId) && shown == WEAPON_HINT)
		HideBanner();
}

void PlayerTips::OnSummon(const FishSummoned &summon) { hasSummoned |= Game::IsOwnSeat(summon.seatId); }

void PlayerTips::OnFishInScreen(const FishEntered &entered)
{
	// The Sea Beast gets no hint: it is worn down, and falls to no single shot.
	if(entered.fishResId == FishKind::SEA_BEAST || !Config::IsBoss(entered.fishResId))
		return;
	bossId = entered.fishId;
	CallOnceIn(&PlayerTips::ExplainBoss, SECONDS_BETWEEN_LOOKS);
}

void PlayerTips::ExplainBoss()
{
	if(!BossHint::Find(bossId))
		return;
	if(!BossHint::IsInView(bossId))
		return CallOnceIn(&PlayerTips::ExplainBoss, SECONDS_BETWEEN_LOOKS);
	ShowHintOnce(
		"tips_boss", [id = bossId] { return BossHint::IsInView(id); }, [id = bossId](Ref<Node> box) { box->Add<BossHint>()->fishId = id; });
}

// The hint waits for the panel that slides out and counts the fish.
void PlayerTips::OnLotteryFish(Args)
{
	constexpr float SLIDE_SECONDS = 0.5f;
	CallIn(&PlayerTips::ExplainLottery, SLIDE_SECONDS);
}

// Counts the player's shots, and shows the next hint at a button in time.
void PlayerTips::HintAtButtons()
{
	// A player who uses the lock needs no hint.
	if(Game::play.isSkillLock)
		willTipsLock = false;
	// No hints about other fish during a hunt for the Sea Beast.
	const bool hasHint = willTipsLock || willTipsSummon || willTipsSuperWeapon;
	if(TableStage::IsHuntRunning() || !hasHint)
		return;
	if(++fireCount < SHOTS_BETWEEN_HINTS)
		return;

	fireCount = 0;
	if(exchange(willTipsLock, false))
		return ShowHint("tips_lock");
	if(exchange(willTipsSummon, false) && !hasSummoned)
		return ShowHint("tips_summon", [tips = Ref<PlayerTips>(this)] { return tips && !tips->hasSummoned; });
	willTipsSuperWeapon = false;
	// The super weapon may have been fired.
	if(HasSuperWeapon())
		ShowHint("tips_super");
}

void PlayerTips::ShowHint(const char *textKey, function<bool()> isNeeded)
{
	constexpr float WITHIN_SECONDS = 10;
	NoticeQueue::AddText(NoticeQueue::HINT, WITHIN_SECONDS, Config::Str(textKey), isNeeded);
}

void PlayerTips::ShowHintOnce(const char *textKey, function<bool()> isNeeded, function<void(Ref<Node>)> onShown)
{
	// The boss's banner comes first.
	constexpr float WITHIN_SECONDS = 30;
	if(Me::level >= LEVEL_WITHOUT_HINTS || Settings::GetInt(textKey))
		return;
	auto isStillNeeded = [=] {
		if(isNeeded && !isNeeded())
			return false;
		Settings::SetInt(textKey, 1);
		return true;
	};
	NoticeQueue::AddText(NoticeQueue::HINT, WITHIN_SECONDS, Config::Str(textKey), isStillNeeded, std::move(onShown));
}

void PlayerTips::ExplainLottery()
{
	// In some rooms a contest takes the place of the lottery's button.
	ShowHintOnce("tips_lottery", [] { return bool(UI::canvas->FindFirst<GameUILottery>()); });
}

// Tells a player who goes on with a weaker cannon that the new one is ready.
void PlayerTips::AnnounceBetterCannon(int weaponId)
{
	constexpr float WITHIN_SECONDS = 60;
	auto isWaiting = [weaponId] {
		const PlayerInfo *me = Game::players.Me();
		return me && me->curWeapon().weaponId < weaponId && me->maxWeapon().weaponId == weaponId;
	};
	NoticeQueue::AddText(NoticeQueue::RESULT, WITHIN_SECONDS,
		Texts::Format(Config::Str("string_table_ready"), {Numbers::Format(Config::weapons.Get(weaponId, &Config::Weapon::multiple))}),
		isWaiting);
}

// The banner slides in, rests, and slides out at the other side.
void PlayerTips::SlideThrough()
{
	// The height of the arrow that points at the player's cannon: the banner slides in above it.
	constexpr float ARROW_HEIGHT = 36;
	constexpr float SLIDE_SECONDS = 0.3f, REST_SECONDS = 2;
	constexpr Vec2 LEFT{-200, 0}, RIGHT{200, 0};

	const Position::RelativeSeat relativeSeat = Position::GetOwnRelativeSeat();
	node->localPos = Position::GetSwingPositionUI(relativeSeat) + Position::Inward(relativeSeat) * ARROW_HEIGHT;
	StopAllActions(bg);
	bg->SetActive(true);
	NoticeQueue::BlockWhileShown(bg);
	bg->localPos = LEFT;
	RunAction(bg,
		Sequence({
			MoveTo(SLIDE_SECONDS, Vec2{}),
			DelayTime(REST_SECONDS),
			MoveTo(SLIDE_SECONDS, RIGHT),
			CallFunc(this, &PlayerTips::HideBanner),
		}));
}

void PlayerTips::HideBanner()
{
	shown = HIDDEN;
	bg->SetActive(false);
}

void PlayerGuide::OnStart()
{
	inst = this;
	listener = New<TouchListener>();
	listener->onTouchBegin = {this, &PlayerGuide::OnTouch};
	TouchEngine::Add(listener);
	positionGo = Asset::LoadPrefab(node, "effect", "ui_yindao_position");
	if(positionGo)
		positionGo->localPos = Position::GetBatteryPositionUI(Position::GetOwnRelativeSeat());
	lowLevel = Game::IsForNewcomers() && Me::level < LEVEL_OF_TRAINED && Settings::GetInt(SHOTS_SETTING) < SHOTS_TO_LEARN;
	if(lowLevel)
		ShowFireHint();
}

void PlayerGuide::OnDestroy() { TouchEngine::Remove(exchange(listener, nullptr)); }

void PlayerGuide::OnFrame()
{
	// A press may open something where the arrow stands.
	if(positionGo && Input::WasPressed())
		Destroy(exchange(positionGo, nullptr));
	// Never beside other notices, nor for a player without coins to fire: a tap would lead to the shop.
	const bool canFire = !Benefit::IsBelowCheapestShot(Me::gold);
	for(Ref<Node> hint : {titleGo, clickGo, positionGo}) {
		if(hint)
			hint->SetActive(canFire && NoticeQueue::IsQuiet());
	}

	timer = canFire ? timer + Time::FrameTime() : 0;
	if(!lowLevel || timer <= repeatTime)
		return;
	timer = 0;
	ShowFireHint();
}

// Counts the shots until the player has learnt to fire, however they were fired.
void PlayerGuide::OnPlayerFire(const PlayerFired &shot)
{
	if(shot.userId != Me::userId)
		return;

	timer = 0;
	if(lowLevel) {
		const int64_t shots = Settings::GetInt(SHOTS_SETTING) + 1;
		Settings::SetInt(SHOTS_SETTING, shots);
		lowLevel = shots < SHOTS_TO_LEARN;
	}
	if(positionGo || clickGo)
		RemoveHints();
}

bool PlayerGuide::OnTouch(Vec2)
{
	RemoveHints();
	return false;
}

void PlayerGuide::ShowFireHint()
{
	constexpr Vec2 TITLE_POINT{0, 100}, CLICK_POINT{0, -35};
	if(!titleGo)
		titleGo = Asset::LoadPrefab(node, "effect", Language::IsTraditional() ? "ui_yindao_kaipao_tishi_1" : "ui_yindao_kaipao_tishi");
	if(!clickGo)
		clickGo = Asset::LoadPrefab(node, "effect", "ui_yindao_click");
	if(!titleGo || !clickGo)
		return;
	titleGo->localPos = TITLE_POINT;
	clickGo->localPos = CLICK_POINT;
	EventCenter::Trigger("EVT_FIRE_TIPS_OPEN");
}

void PlayerGuide::RemoveHints()
{
	if(clickGo)
		EventCenter::Trigger("EVT_FIRE_TIPS_CLOSE");
	for(Ref<Node> *hint : {&titleGo, &clickGo, &positionGo}) {
		if(*hint)
			Destroy(exchange(*hint, nullptr));
	}
	if(!lowLevel)
		Destroy(node);
}

REFLECT(BossHint, Component) {}

REFLECT(PlayerTips, Component)
{
	FIELDS(bg, tips, unlock, multiple, reward);
	HEARS(PlayerFired, OnPlayerFire);
	HEARS(CannonUpgraded, OnWeaponUpgrade);
	HEARS(LaserReady, OnSpecialWeapon);
	HEARS(NbombReady, OnSpecialWeapon);
	HEARS(LaserFired, OnStrike);
	HEARS(NbombFired, OnStrike);
	HEARS(FishSummoned, OnSummon);
	HEARS(FishEntered, OnFishInScreen);
	ON_EVENT("evt_lottery_fish", OnLotteryFish);
}

REFLECT(PlayerGuide, Component)
{
	FIELDS(repeatTime);
	HEARS(PlayerFired, OnPlayerFire);
}
}
