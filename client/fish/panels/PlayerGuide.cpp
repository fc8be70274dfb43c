#include "PlayerGuide.h"

#include "TableHints.h"
#include "client/View.h"
#include "client/core/Language.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/models/Benefit.h"
#include "client/player/Me.h"
#include "client/ui/notices/NoticeQueue.h"
#include "engine/system/Input.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	// A player who has fired this many shots needs no hint how to fire. The setting counts them.
	constexpr int SHOTS_TO_LEARN = 20;
	constexpr const char *SHOTS_SETTING = "shots_to_learn";
}

void PlayerGuide::OnStart()
{
	listener = New<TouchListener>();
	listener->onTouchBegin = {this, &PlayerGuide::OnTouch};
	TouchEngine::Add(listener);
	positionGo = Asset::LoadPrefab(node, "effect", "ui_yindao_position");
	if(positionGo)
		positionGo->localPos = Position::GetBatteryPositionUI(Position::GetOwnRelativeSeat());
	lowLevel = TableHints::IsNewcomer();
	if(IsLearning())
		ShowFireHint();
}

void PlayerGuide::OnDestroy() { TouchEngine::Remove(exchange(listener, nullptr)); }

void PlayerGuide::OnFrame()
{
	// A press may open something where the arrow stands.
	if(positionGo && Input::WasPressed())
		Destroy(exchange(positionGo, nullptr));
	if(!titleGo && !clickGo && !positionGo && !IsLearning())
		return Destroy(node);

	if(positionGo)
		ShowPosition();
	// Never beside other notices or over a boss, nor for a player without coins to fire: a tap would lead to the shop.
	const bool canFire = !Benefit::IsBelowCheapestShot(Me::gold());
	for(Ref<Node> hint : {titleGo, clickGo}) {
		if(hint)
			hint->SetActive(canFire && NoticeQueue::IsQuiet() && !FocusAreas::IsBossHere());
	}

	timer = canFire ? timer + Time::StepTime() : 0;
	if(timer <= repeatTime || !IsLearning())
		return;
	timer = 0;
	ShowFireHint();
}

// The arrow waits while anything is where it points, and goes when the player has seen it.
void PlayerGuide::ShowPosition()
{
	constexpr float SEEN_SECONDS = 5;
	constexpr double CALM_SECONDS = 1;
	constexpr Vec2 ARROW_SIZE{70, 70}, FROM_BATTERY{0, 130};
	const Vec2 at = positionGo->localPos.Flat() + FROM_BATTERY;
	const bool isFree = NoticeQueue::IsQuiet() && TableStage::LetsPrizesRest() && !FocusAreas::IsFishAt(at, ARROW_SIZE) &&
		WinPanelPlaces::IsFree(at, ARROW_SIZE) && PassingPanels::CoveredArea(at, ARROW_SIZE) == 0;
	if(!isFree)
		lastTakenTime = Time::GameTime();
	positionGo->SetActive(Time::GameTime() > lastTakenTime + CALM_SECONDS);
	if(positionGo->IsActive())
		positionSeconds += Time::StepTime();
	if(positionSeconds > SEEN_SECONDS)
		Destroy(exchange(positionGo, nullptr));
}

// Counts the shots until the player has learnt to fire, however they were fired.
void PlayerGuide::OnPlayerFire(const PlayerFired &shot)
{
	if(shot.userId != Me::userId())
		return;

	timer = 0;
	if(IsLearning())
		Settings::SetInt(SHOTS_SETTING, Settings::GetInt(SHOTS_SETTING) + 1);
	RemoveHints();
}

bool PlayerGuide::OnTouch(Vec2)
{
	RemoveHints();
	return false;
}

bool PlayerGuide::IsLearning() const { return lowLevel && Settings::GetInt(SHOTS_SETTING) < SHOTS_TO_LEARN; }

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
}

REFLECT(PlayerGuide, Component)
{
	FIELDS(repeatTime);
	HEARS(PlayerFired, OnPlayerFire);
}
}
