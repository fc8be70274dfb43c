/*
 * Runs the scene around a table, from the request for a seat to the choice of the next scene.
 * OnStart puts up a loading screen and the room's background and asks for a seat, with retries;
 * OnTableInfo then uncovers the table, rebuilds seats and hints and adds the views still lacking.
 * Leaving goes through LeaveScene, either on the answer or after a timeout, and Destination picks
 * what loads next. The time of the player's last shot, kept by OnPlayerFire, holds back notices.
 */
#include "SceneGame.h"

#include "Logic.h"
#include "client/View.h"
#include "client/core/AtStart.h"
#include "client/core/RoomKind.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/RoomMatch.h"
#include "client/fish/table/TableSender.h"
#include "client/models/Benefit.h"
#include "client/models/Destination.h"
#include "client/models/RoomList.h"
#include "client/models/RoomLook.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/rendering/PostEffects.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/requests/RequestRetry.h"
#include "client/ui/scenes/GameQuality.h"
#include "client/ui/scenes/Loading.h"
#include "client/ui/scenes/SceneLoading.h"
#include "engine/system/Screen.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	// The assets of the chosen room. If the server chooses it, those of the deepest one that is open for the player's cannon.
	vector<Text> AssetGroups()
	{
		int roomId = Logic::enterRoomId();
		if(roomId == Logic::ANY_ROOM) {
			if(const RoomList::RoomInfo *deepest = RoomList::DeepestFor(Me::weaponId()))
				roomId = deepest->roomId;
		}
		vector<Text> groups = RoomLook::Of(roomId).ExtraAssetGroups();
		groups.insert(groups.begin(), "game");
		return groups;
	}

	// While a boss is on the screen, notices wait.
	bool IsHunting() { return GameView::IsBossInScreen() && !Benefit::IsBelowCheapestShot(Me::gold()); }

	// Adds the views that the scene does not have yet. The next table uses the same ones.
	void AddViews(Ref<Node> node, const SharedList<Text> &classNames)
	{
		for(const Text &name : classNames) {
			Class *kind = Class::ByName(name);
			if(!kind) {
				Log::Warning("no view " + name);
				continue;
			}
			// A class already on the node is left out, so another table info adds no view twice.
			auto isOfThatKind = [kind](Ref<Component> view) { return &view->Kind() == kind; };
			if(!node->GetAll<Component>().HasAny(isOfThatKind))
				node->Add(*kind);
		}
	}
}

AT_START { SceneLoading::SetTableGroups(&AssetGroups); }

void SceneGame::OnStart()
{
	hasLeft = false;
	BI::Report(ENTER_GAME_SCENE);

	if((loading = Asset::LoadPrefab<Loading>(node, "ui_base", "loading"))) {
		loading->LoadBg("lobby", "game");
		loading->FinishLoading();
	}

	screenSize = Screen::Pixels();
	// Kept in a field because RequestSeat may be repeated after Destination::Forget.
	wantedRoomKind = Logic::enterRoomId();
	ShowBackground(wantedRoomKind);
	NetSender::BagInfo();

	RequestRetry::SendWithRetries(node, {this, &SceneGame::RequestSeat}, &SceneGame::GoBack);
	Destination::Forget();
	HoldBackNotices();
	ApplyGraphicQuality();
	ApplyFrameRate();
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
	if(screenSize == Screen::Pixels())
		return;
	screenSize = Screen::Pixels();
	EventCenter::Trigger("screen_size_changed");
}

void SceneGame::OnTableInfo()
{
	RequestRetry::StopRetrying(node);
	// The table's room can differ from the wanted one, as when the server chooses; the background
	// is replaced only if its name differs.
	ShowBackground(Game::RoomKind());
	RevealTable();
	GameView::Clear();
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

// The table may be gone and the answer lost, so the player leaves after a timeout.
void SceneGame::OnLeaveAsked()
{
	constexpr float LEAVE_TIMEOUT_SECONDS = 8;
	CallIn(&SceneGame::LeaveUnanswered, LEAVE_TIMEOUT_SECONDS);
}

void SceneGame::OnPlayerFire(const PlayerFired &shot)
{
	if(shot.userId == Me::userId())
		lastShotTime = Time::GameTime();
}

void SceneGame::OnLeft()
{
	// Say an unanswered leave was noted at second 100 and the answer comes at 110. Ten is less
	// than 30, so the answer is dropped: LeaveScene has run already, and a second run would pull
	// the player out of the scene loaded since. The noted time is cleared either way, so it
	// excuses one answer only.
	constexpr double LATE_ANSWER_SECONDS = 30;
	const bool hasLeftUnanswered = Time::RealTime() - unansweredLeaveTime < LATE_ANSWER_SECONDS;
	unansweredLeaveTime = Time::NEVER;
	if(!hasLeftUnanswered)
		LeaveScene();
}

void SceneGame::GoBack()
{
	Game::Release();
	SceneLoading::LoadScene("lobby");
}

void SceneGame::RequestSeat()
{
	// An arena invites its players itself.
	if(wantedRoomKind < RoomKind::ARENA)
		NetSender::QuickStart(wantedRoomKind);
}

void SceneGame::HoldBackNotices()
{
	// After a shot at second 100 of game time, level-ups wait until 103 and arrivals until 108;
	// each further shot of the player starts both waits anew.
	constexpr double BREAK_SECONDS = 3, REST_SECONDS = 8;
	// IsHunting ends with the boss or with the coins for the cheapest shot, so a boss does not
	// keep notices from a player who cannot shoot.
	NoticeQueue::BlockWhileBusy(node, &IsHunting, NoticeQueue::LEVEL_UP);
	// With auto-fire, nobody may be there to see the gift.
	NoticeQueue::BlockWhileBusy(
		node, [] { return Game::play.isSkillAuto() && !Benefit::IsBelowCheapestShot(Me::gold()); }, NoticeQueue::GREETING);
	// Level-ups wait for a short break in firing.
	NoticeQueue::BlockWhileBusy(node, [this] { return Time::GameTime() < lastShotTime + BREAK_SECONDS; }, NoticeQueue::LEVEL_UP);
	// Offers and news wait for a longer break.
	NoticeQueue::BlockWhileBusy(node, [this] { return Time::GameTime() < lastShotTime + REST_SECONDS; }, NoticeQueue::ARRIVAL);
}

void SceneGame::ShowBackground(int roomKind)
{
	// Rooms with the same background number share a prefab: 3 gives scene_bg_3 for each of them,
	// and the one on display stays.
	const Text newName = "scene_bg_" + to_string(RoomLook::Of(roomKind).background);
	if(newName == backgroundName)
		return;
	backgroundName = newName;
	if(background)
		Destroy(background);
	background = Asset::LoadPrefab(FindByName("Root3D"), "effect", backgroundName);
}

void SceneGame::RevealTable()
{
	// The field is emptied before the node goes, so a later table info finds nothing to destroy.
	if(loading)
		Destroy(exchange(loading, nullptr)->node);
}

void SceneGame::LoadSeats()
{
	// At a further table info the last player and dock prefabs are still there, so each layer is
	// emptied before it is filled.
	for(auto [layer, bundle, name] : {tuple{seats, "ui_player", "player"}, {docks, "ui_dock", "dock_game"}}) {
		DestroyChildren(layer);
		if(layer)
			Asset::LoadPrefab(layer, bundle, name);
	}
}

void SceneGame::RemoveHints()
{
	for(Ref<Node> *hint : {&tips, &guide, &bankruptSign}) {
		if(*hint)
			DestroyNow(*hint);
	}
}

void SceneGame::LoadHints(Ref<Node> view)
{
	tips = Asset::LoadPrefab(view, "ui_player", "player_tips");
	guide = Asset::LoadPrefab(view, "ui_player", "player_guide_root");
	bankruptSign = Asset::LoadPrefab(view, "ui_game", "bankrupt");
}

void SceneGame::ApplyGraphicQuality()
{
	const int64_t level = Settings::GetInt(GameQuality::QUALITY_SETTING, GameQuality::MEDIUM);
	// A stored value outside LOW to HIGH changes nothing. Of the valid ones, LOW turns off bloom
	// and the costly looks, while MEDIUM and HIGH turn them on.
	if(level < GameQuality::LOW || level > GameQuality::HIGH)
		return;
	if(Ref<Node> camera = FindByName("Camera_EffectBloom")) {
		if(Ref<PostEffect::CameraBloom> bloom = camera->Get<PostEffect::CameraBloom>())
			bloom->SetEnabled(level > GameQuality::LOW);
	}
	ShaderGlobals::areCostlyLooksOn = level > GameQuality::LOW;
}

void SceneGame::ApplyFrameRate()
{
	const int64_t level = Settings::GetInt(GameQuality::FRAME_RATE_SETTING, GameQuality::MEDIUM);
	if(level >= GameQuality::LOW && level <= GameQuality::HIGH)
		GameQuality::UseFrameRate(GameQuality::Level(level));
}

void SceneGame::LeaveUnanswered()
{
	unansweredLeaveTime = Time::RealTime();
	LeaveScene();
}

void SceneGame::LeaveScene()
{
	EventCenter::Trigger("FMOD_STOP_ALLEFFECT");
	Game::Release();
	// To skip the lobby, the game scene is loaded anew, and its OnStart asks for a seat in the
	// stored destination.
	SceneLoading::LoadScene(Destination::SkipsLobby() ? "game" : "lobby");
}

REFLECT(SceneGame, Component)
{
	FIELDS(seats, docks, views, topViews);
	ON_EVENT("table_info", OnTableInfo);
	ON_EVENT("evt_leave_asked", OnLeaveAsked);
	HEARS(PlayerFired, OnPlayerFire);
	ON_EVENT("set_graphic_quality", SetGraphicQuality);
	ON_EVENT("set_graphic_quality", SetFPSLevel);
}
}
