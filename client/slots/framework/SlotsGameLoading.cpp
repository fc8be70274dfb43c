/*
 * Waits for two things, the server's table and the end of the preload, and opens the machine's
 * scene when both are there. The request goes out at the start, while each frame moves the bar on.
 * Either may finish first, so both paths call EnterSlotsGameScene, which does nothing until the
 * second one has come. An error, or no table within PATIENCE after the preload, leads back to the
 * hall.
 */
#include "SlotsGameLoading.h"

#include "SceneSlotsLoading.h"
#include "SlotsModel.h"
#include "SlotsMsgCenter.h"
#include "SlotsMsgFactory.h"
#include "View.h"

namespace NS_SLOTS {
namespace {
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
	Fill();
	percent->text = std::to_string(int(slider->Value() * 100)) + "%";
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
	// The timer from OnFrame may also run out after a table has come, and must not lead back to
	// the hall then.
	if(tableInfoBack)
		return;
	SlotsMsgCenter::Tip("string_fail_exception");
	SceneSlotsLoading::LoadScene("slotsHall");
}

REFLECT(SlotsGameLoading, SlotsLoadingPage)
{
	FIELDS(percent, loadBg);
	HEARS("evt_table_info_back", OnEventTableInfoBack);
	HEARS("evt_server_error", OnEventServerError);
	HEARS("socket_not_connected", OnEventServerError);
}
}
