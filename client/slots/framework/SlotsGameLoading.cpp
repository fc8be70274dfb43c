#include "SlotsGameLoading.h"

#include "SceneSlotsLoading.h"
#include "SlotsModel.h"
#include "SlotsMsgCenter.h"
#include "SlotsMsgFactory.h"
#include "View.h"

namespace NS_SLOTS {
namespace {
	// How much of the way that is left the bar goes in a fortieth of a second, and when it is full.
	constexpr float SPEED = 0.3f, FULL = 0.995f;
	// With a full bar, for the table.
	constexpr float PATIENCE = 15;
}

void SlotsGameLoading::OnStart()
{
	SlotsMsgFactory::SlotsGameQuickStart(SLOTS_PLAY_MODE_TYPES::NORMAL_MODE);
	// Read here, so that the machine's scene opens without a pause.
	Asset::Find(Slots::Bundle("prefab"), "GameView");
}

void SlotsGameLoading::OnFrame()
{
	if(preloadResOk)
		return;
	progressValue += (1 - progressValue) * (1 - std::pow(1 - SPEED, Time::FrameTime() * 40));
	preloadResOk = progressValue >= FULL;
	float shown = preloadResOk ? 1 : progressValue;
	slider->SetValue(shown);
	percent->text = std::to_string(int(shown * 100)) + "%";
	if(preloadResOk) {
		CallIn(&SlotsGameLoading::GiveUp, PATIENCE);
		EnterSlotsGameScene();
	}
}

void SlotsGameLoading::OnEventTableInfoBack(Args)
{
	tableInfoBack = true;
	EnterSlotsGameScene();
}

void SlotsGameLoading::EnterSlotsGameScene()
{
	if(!tableInfoBack || !preloadResOk)
		return;
	EventCenter::Trigger("evt_enter_scene", {"slots_game"});
	LoadScene("slotsGame");
}

void SlotsGameLoading::OnEventServerError(Args) { GiveUp(); }

void SlotsGameLoading::GiveUp()
{
	if(tableInfoBack)
		return;
	SlotsMsgCenter::Tip("string_fail_exception");
	SceneSlotsLoading::LoadScene("slotsHall");
}

REFLECT(SlotsGameLoading, Component)
{
	FIELDS(slider, percent, loadBg);
	HEARS("evt_table_info_back", OnEventTableInfoBack);
	HEARS("evt_server_error", OnEventServerError);
}
}
