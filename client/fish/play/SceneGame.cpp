#include "SceneGame.h"

#include "AtStart.h"
#include "BI.h"
#include "Benefit.h"
#include "FrameRate.h"
#include "Game.h"
#include "GameView.h"
#include "Loading.h"
#include "Logic.h"
#include "Me.h"
#include "NetSender.h"
#include "NoticeQueue.h"
#include "PostEffects.h"
#include "RequestRetry.h"
#include "RoomId.h"
#include "RoomList.h"
#include "RoomMatch.h"
#include "SceneLoading.h"
#include "Screen.h"
#include "Settings.h"
#include "TableSender.h"
#include "View.h"
#include "Where.h"

using namespace std;

namespace Rivu {
namespace {
	// Assets depend on the chosen room, or on the player's cannon if the server chooses the room.
	int AssetGroups()
	{
		auto reaches = [](int roomId) {
			if(Logic::enterRoomId > 0)
				return Logic::enterRoomId >= roomId;
			const RoomList::RoomInfo *room = RoomList::GetRoomInfo(roomId);
			return room && Me::weaponId >= room->minWeapon;
		};
		if(reaches(RoomId::ABYSS))
			return 5;
		if(reaches(RoomId::STORM_OCEAN) || Logic::enterRoomId == RoomId::DRAGON_GORGE)
			return 4;
		if(reaches(RoomId::SUNKEN_CITY))
			return 3;
		return reaches(RoomId::CORAL_GARDEN) ? 2 : 1;
	}

	// While a boss is on the screen, notices wait.
	bool IsHunting() { return GameView::inst && !Benefit::IsTooFew(Me::gold) && GameView::inst->IsBossInScreen(); }

	// Once per scene: the next table reuses them.
	void AddViews(Ref<Node> node, const List<Text> &classNames)
	{
		for(const Text &name : classNames) {
			Class *kind = Class::ByName(name);
			bool isThere = false;
			for(Ref<Component> view : node->GetAll<Component>())
				isThere |= &view->Kind() == kind;
			if(kind && !isThere)
				node->Add(*kind);
		}
	}

	// A table's id is that of its room, followed by four digits.
	constexpr int TABLES_PER_ROOM = 10000;
}

AT_START { SceneLoading::gameGroups = &AssetGroups; }

void SceneGame::OnStart()
{
	Where::SetScene("game");
	hasLeft = false;
	// The player may come straight from the slot machines.
	Me::SetInSlotsHall(false);
	BI::ReportBi(ENTER_GAME_SCENE);

	if((loading = Asset::LoadPrefab<Loading>(node, "ui_base", "loading"))) {
		loading->LoadBg("lobby", "game");
		loading->FinishLoading();
	}

	screen = Screen::Pixels();
	ShowGround(Logic::enterRoomId * TABLES_PER_ROOM);
	NetSender::BagInfo();

	room = Logic::TakeNextRoom();
	RequestSeat();
	RequestRetry::StartRetrying(node, {this, &SceneGame::RequestSeat}, {this, &SceneGame::GoBack});

	NoticeQueue::WaitWhile(node, &IsHunting, NoticeQueue::LEVEL_UP);
	// With auto-fire, nobody may be there to see the gift.
	NoticeQueue::WaitWhile(node, [] { return Game::play.isSkillAuto && !Benefit::IsTooFew(Me::gold); }, NoticeQueue::THREE_DAY_GIFT);
	// Level-ups wait for a short break in firing.
	constexpr double BREAK_SECONDS = 3;
	NoticeQueue::WaitWhile(node, [this] { return Time::GameTime() < lastShotTime + BREAK_SECONDS; }, NoticeQueue::LEVEL_UP);
	// Offers and news wait for a longer break.
	constexpr double REST_SECONDS = 8;
	NoticeQueue::WaitWhile(node, [this] { return Time::GameTime() < lastShotTime + REST_SECONDS; }, NoticeQueue::ARRIVAL);

	ApplyGraphicQuality();
	ApplyFrameRate();
}

void SceneGame::OnPlayerFire(Args args)
{
	if(args.At(0).As<int64_t>() == Me::userId)
		lastShotTime = Time::GameTime();
}

void SceneGame::RequestSeat()
{
	// An arena invites its players itself.
	if(room < RoomId::ARENA)
		NetSender::QuickStart(room);
}

void SceneGame::GoBack()
{
	Game::Release();
	SceneLoading::LoadScene("lobby");
}

// The table may be gone and the answer lost, so the player leaves after a timeout.
void SceneGame::OnLeaveAsked(Args)
{
	constexpr float LEAVE_TIMEOUT_SECONDS = 8;
	CallIn(&SceneGame::LeaveUnanswered, LEAVE_TIMEOUT_SECONDS);
}

void SceneGame::LeaveUnanswered()
{
	unansweredLeaveTime = Time::RealTime();
	LeaveScene();
}

void SceneGame::OnLeft()
{
	constexpr double LATE_ANSWER_SECONDS = 30;
	if(Time::RealTime() - exchange(unansweredLeaveTime, Time::NEVER) >= LATE_ANSWER_SECONDS)
		LeaveScene();
}

void SceneGame::LeaveScene()
{
	EventCenter::Trigger("FMOD_STOP_ALLEFFECT");
	Game::Release();
	SceneLoading::LoadScene(RoomList::TakeQuickStart() ? "game" : "lobby");
}

// Each kind of room has its own background.
void SceneGame::ShowGround(int room)
{
	int number = 1;
	for(int roomId : {RoomId::CORAL_GARDEN, RoomId::SUNKEN_CITY, RoomId::STORM_OCEAN, RoomId::ABYSS})
		number += room / TABLES_PER_ROOM >= roomId;
	if(number == groundNumber)
		return;
	groundNumber = number;
	if(ground)
		Destroy(ground);
	ground = Asset::LoadPrefab(FindByName("Root3D"), "effect", "scene_bg_" + to_string(number));
}

// However the scene ends, the table is released.
void SceneGame::OnDestroy()
{
	RoomMatch::ReleaseRoomMatch();
	Game::Release();
	hasLeft = true;
}

void SceneGame::OnFrame()
{
	if(screen == Screen::Pixels())
		return;
	screen = Screen::Pixels();
	EventCenter::Trigger("screen_size_changed");
}

void SceneGame::ApplyGraphicQuality()
{
	int64_t level = Settings::GetInt(GameQuality::QUALITY_SETTING, 1);
	if(level < 0 || level > 2)
		return;
	Ref<Node> camera = FindByName("Camera_EffectBloom");
	if(Ref<PostEffect::CameraBloom> bloom = camera ? camera->Get<PostEffect::CameraBloom>() : nullptr)
		bloom->SetEnabled(level > 0);
	App::qualityLevel = int(level) + 1;
	ShaderGlobals::maxShaderDetail = level > 0 ? 300 : 150;
}

void SceneGame::ApplyFrameRate()
{
	int64_t level = Settings::GetInt(GameQuality::FRAME_RATE_SETTING, 1);
	if(level >= 0 && level <= 2)
		App::targetFrameRate = array{30, 40, 60}[size_t(level)];
}

void SceneGame::OnTableInfo(Args)
{
	RequestRetry::StopRetrying(node);
	ShowGround(Game::roomId);
	RevealTable();
	if(GameView::inst)
		GameView::inst->Clear();
	LoadSeats();
	RemoveHints();

	Ref<Node> view = FindByTag("View");
	if(!view)
		return;
	LoadHints(view);
	AddViews(view, views);
	if(Ref<Node> top = FindByTag("PopTop"))
		AddViews(top, topViews);
}

void SceneGame::RevealTable()
{
	constexpr float FADE_SECONDS = 0.15f;
	if(!loading)
		return;
	loading->node->GetOrAdd<CanvasGroup>()->blocksTouches = false;
	RunAction(loading->node, GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, 0));
	Destroy(loading->node, FADE_SECONDS);
}

void SceneGame::LoadSeats()
{
	for(auto [layer, bundle, name] : {tuple{seats, "ui_player", "player"}, {docks, "ui_dock", "dock_game"}}) {
		DestroyChildren(layer);
		if(layer)
			Asset::LoadPrefab(layer, bundle, name);
	}
}

void SceneGame::RemoveHints()
{
	for(Ref<Node> *hint : {&tips, &guide}) {
		if(*hint)
			DestroyNow(*hint);
	}
}

void SceneGame::LoadHints(Ref<Node> view)
{
	tips = Asset::LoadPrefab(view, "ui_player", "player_tips");
	guide = Asset::LoadPrefab(view, "ui_player", "player_guide_root");
	if(marks)
		DestroyNow(marks);
	marks = Asset::LoadPrefab(view, "ui_game", "bankrupt");
}

REFLECT(SceneGame, Component)
{
	FIELDS(seats, docks, views, topViews);
	ON_EVENT("table_info", OnTableInfo);
	ON_EVENT("evt_leave_asked", OnLeaveAsked);
	ON_EVENT("player_fire", OnPlayerFire);
	ON_EVENT("set_graphic_quality", SetGraphicQuality);
	ON_EVENT("set_graphic_quality", SetFPSLevel);
}
}
