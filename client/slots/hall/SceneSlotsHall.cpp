/*
 * Sets up the slots hall with its frames, music and back key, and asks the server for what the
 * hall shows. The scene sends requests but reads no answers itself. It asks again when a new day
 * begins, when an answer was missed and, for the machines alone, when the coins have changed.
 */
#include "SceneSlotsHall.h"

#include "LobbySwitchButtons.h"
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
#include "client/ui/scenes/SceneLoading.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/BackKey.h"

namespace NS_SLOTS {
void SceneSlotsHall::OnCreate()
{
	NetSender::RequestUserInfo();
	NetSender::RequestGameData();
}

void SceneSlotsHall::OnStart()
{
	// The delay before PlayMusic starts the loop. It has to match the length of "bgm_main_intro",
	// or the change comes too early or too late.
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
	// Both players are stopped before the intro, so music begun through either of them does not
	// run on beneath it.
	Audio::StopMusic();
	SlotsAudio::StopMusic();
	ZWAudio::PlayMusic("bgm_main_intro", "slots_audio", false);
	CallIn(&SceneSlotsHall::PlayMusic, INTRO_SECONDS);
}

void SceneSlotsHall::OnPopupMissing() { MessageTip::ShowText("string_coming_soon"); }

// A new day may open more features.
void SceneSlotsHall::OnNextDay()
{
	// RequestHallData does not include the game data, which OnCreate requests at first, so a new
	// day needs both calls.
	NetSender::RequestGameData();
	RequestHallData();
}

// Coins come in many small amounts: one request serves those of half a second.
void SceneSlotsHall::OnCoinsChanged()
{
	constexpr float REQUEST_DELAY_SECONDS = 0.5f;
	// A pending request is not put off by later changes. After a change at 0 s, those at 0.1 s and
	// 0.4 s are served by the request at 0.5 s, and one at 0.6 s schedules the next.
	if(!IsPending(&SceneSlotsHall::RequestMachines))
		CallIn(&SceneSlotsHall::RequestMachines, REQUEST_DELAY_SECONDS);
}

// Requests what the fish lobby would have requested, which the player may not have visited.
void SceneSlotsHall::RequestHallData()
{
	NetSender::BagInfo();
	NoticeFlapData::SendRequest();
	NetSender::RequestStoreConfig();
	NetSender::SendLoginBenefit();
	NetSender::UpdateNotify();
	NetSender::RequestProPinball();
	NetSender::RequestFeastActivities();
	SlotsMsgFactory::RequestSlotMachinesInfo();
	SlotsMsgFactory::RequestSlotsStoreConfig();
}

void SceneSlotsHall::RequestMachines() { SlotsMsgFactory::RequestSlotMachinesInfo(); }

void SceneSlotsHall::GoBack() { SlotsFishEnter::GoToLobby(); }

// The loop follows the intro without a gap.
void SceneSlotsHall::PlayMusic() { ZWAudio::PlayMusic("bgm_main_loop", "slots_audio", ZWAudio::LOOP); }

REFLECT(SceneSlotsHall, Component)
{
	FIELDS(topFrame, bottomFrame, effect, entrance, guideImage);
	ON_EVENT("evt_popup_missing", OnPopupMissing);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
	HEARS(CoinsChanged, OnCoinsChanged);
	// The handler takes no arguments and so does not learn which answer was missed: the whole set
	// is requested again.
	ON_EVENT("evt_answer_missed", RequestHallData);
}
}
