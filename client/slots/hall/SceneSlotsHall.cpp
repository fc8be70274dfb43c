#include "SceneSlotsHall.h"

#include "LobbySwitchButtons.h"
#include "SlotsGameCell.h"
#include "client/View.h"
#include "client/models/NoticeFlapData.h"
#include "client/net/CommonSender.h"
#include "client/net/DayChange.h"
#include "client/player/PlayerEvents.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/sound/VolumeSettings.h"
#include "client/store/StoreSender.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/scenes/SceneLoading.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/BackKey.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	bool HasSideButtons()
	{
		if(!DockManager::inst)
			return false;
		for(Ref<Node> slot : DockManager::inst->left) {
			if(slot->ChildCount())
				return true;
		}
		return false;
	}
}

void SceneSlotsHall::OnCreate()
{
	NetSender::RequestUserInfo();
	NetSender::RequestGameData();
}

void SceneSlotsHall::OnStart()
{
	constexpr float INTRO_SECONDS = 2.15f;
	BackKey::RegisterBackKey({this, &SceneSlotsHall::GoBack});

	Asset::LoadPrefab(topFrame, "slots_hall_ui", "slots_top_frame");
	Asset::LoadPrefab(bottomFrame, "slots_hall_ui", "slots_bottom_frame");
	Asset::LoadPrefab(effect, "slots_effect_touch", "ui_touch_effect");
	Asset::LoadPrefab(bottomFrame, "slots_hall_ui", "dock_slotshall");

	SlotsModel::Inst().Reset();
	DayChange::ListenNextDay();
	RequestHallData();
	EventCenter::Trigger("evt_enter_scene", {SCENE_SLOTS_HALL});

	VolumeSettings::Apply();
	Audio::StopMusic();
	SlotsAudio::StopMusic();
	ZWAudio::PlayMusic("bgm_main_intro", "slots_audio", false);
	CallIn(&SceneSlotsHall::PlayMusic, INTRO_SECONDS);
}

void SceneSlotsHall::OnPopupMissing(Args) { MessageTip::ShowText("string_coming_soon"); }

// A new day may open more features.
void SceneSlotsHall::OnNextDay(Args)
{
	NetSender::RequestGameData();
	RequestHallData();
}

// Coins come in many small amounts: one request serves those of half a second.
void SceneSlotsHall::OnCoins(Args)
{
	constexpr float REQUEST_DELAY_SECONDS = 0.5f;
	if(!IsPending(&SceneSlotsHall::RequestMachines))
		CallIn(&SceneSlotsHall::RequestMachines, REQUEST_DELAY_SECONDS);
}

void SceneSlotsHall::RequestMachines() { SlotsMsgFactory::RequestSlotMachinesInfo(); }

void SceneSlotsHall::GoBack() { SlotsFishEnter::GoToLobby(); }

// The same data as the fish lobby's, which the player may not have visited.
void SceneSlotsHall::RequestHallData()
{
	NetSender::BagInfo();
	NoticeFlapData::SendRequest();
	NetSender::RequestStoreConfig();
	NetSender::SendLoginBenefit();
	NetSender::UpdateNotify();
	NetSender::RequestPinball();
	NetSender::RequestFeastActivities();
	SlotsMsgFactory::RequestSlotMachinesInfo();
	SlotsMsgFactory::RequestSlotsStoreConfig();
}

// The loop follows the intro without a gap.
void SceneSlotsHall::PlayMusic() { ZWAudio::PlayMusic("bgm_main_loop", "slots_audio", ZWAudio::LOOP); }

void SceneSlotsHallSpine::OnStart()
{
	Asset::LoadPrefab(fishEntrance, "slots_entrance", "fishEnter");
	Asset::LoadPrefab(lineNode, "slots_entrance", "split_line");
	ShowMachines();
}

void SceneSlotsHallSpine::OnLayout()
{
	constexpr float USUAL_HEIGHT = 640;
	constexpr float MAX_SCALE = 1.2f;
	// As wide as the column of side buttons.
	constexpr float BUTTONS_WIDTH = 60;
	const Vec2 screen = node->Parent()->WholeSize();
	const float scale = clamp((screen.y / USUAL_HEIGHT + 1) / 2, 1.f, MAX_SCALE);
	const float freeWidth = HasSideButtons() ? 0 : BUTTONS_WIDTH;
	node->localScale = {scale, scale, 1};
	node->size = screen * (1 / scale - 1) + Vec2{freeWidth, 0};
	node->localPos.x = -freeWidth * scale / 2;
	AlignEnd();
}

// A swipe to the end, too, leaves a whole machine beside the entrance.
void SceneSlotsHallSpine::AlignEnd()
{
	const Ref<Node> content = slotGames ? slotGames->content : nullptr;
	const Ref<SizeFitter> fitter = content ? content->Get<SizeFitter>() : nullptr;
	if(!fitter || slotGames->step <= 0)
		return;
	const float width = content->size.x - 2 * fitter->margin.x;
	const float hidden = max(width - slotGames->node->WholeSize().x, 0.f);
	fitter->margin.x = (ceil(hidden / slotGames->step) * slotGames->step - hidden) / 2;
}

void SceneSlotsHallSpine::ShowMachines()
{
	const vector<SlotMachine> &machines = SlotMachinesModel::Inst().slot_machines();
	vector<Look> offered;
	for(const SlotMachine &machine : machines) {
		offered.push_back({
			.folder = machine.slot_folder_name,
			.state = machine.slot_state,
			.opensIn = machine.opens_in,
			.tag = machine.slot_tag,
		});
	}
	Ref<Node> content = slotGames->content;
	if(shownMachines == offered) {
		// The jackpots depend on the player's last bet.
		for(int i = 0; i < content->ChildCount(); ++i)
			content->Child(i)->Get<SlotsGameCell>()->ShowJackpots(machines.at(i));
		return;
	}

	shownMachines = offered;
	DestroyChildren(content);
	for(int i = 0; i < ssize(machines); ++i) {
		if(Ref<SlotsGameCell> cell = Asset::LoadPrefab<SlotsGameCell>(content, "slots_entrance", "SlotCell"))
			cell->SetGameInfo(i);
	}
}

REFLECT(SceneSlotsHall, Component)
{
	FIELDS(topFrame, bottomFrame, effect, entrance, guideImage);
	ON_EVENT("popup_missing", OnPopupMissing);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
	HEARS(CoinsChanged, OnCoins);
	ON_EVENT("evt_answer_missed", RequestAgain);
}

REFLECT(SceneSlotsHallSpine, Component)
{
	FIELDS(slotGames, fishEntrance, lineNode);
	ON_EVENT("login_finish", OnMachines);
}
}
