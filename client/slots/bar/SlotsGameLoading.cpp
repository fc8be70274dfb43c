/*
 * Opens the machine's scene once two things are true: the model has a state, and the bar is full.
 * The frame loop and the table info event both call the same check, so whichever comes last
 * enters. Meanwhile the request is repeated, and errors, the back key or the end of the retries
 * lead to the hall only as long as no state has arrived.
 */
#include "SlotsGameLoading.h"

#include "SlotsGameUI.h"
#include "client/View.h"
#include "client/rendering/ViewPreloader.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/requests/RequestRetry.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace NS_SLOTS {
void SlotsGameLoading::OnStart()
{
	// The first frame shows the page alone, because the machine's pictures would delay it.
	constexpr float NEXT_FRAME_SECONDS = 0.01f;
	CallIn(&SlotsGameLoading::ShowMachine, NEXT_FRAME_SECONDS);
	RequestRetry::SendWithRetries(node, {this, &SlotsGameLoading::SendRequest}, {this, &SlotsGameLoading::GoBack},
		RequestRetry::BackKeyRole::NONE);
	ViewPreloader::Begin(node, {{"slots_common_game_ui", "UIBottomFrame"}, {Slots::Bundle("prefab"), "GameView"}});
}

void SlotsGameLoading::OnFrame()
{
	// After the frame that fills the bar, nothing more happens here. A state that comes later
	// enters through its own event.
	if(IsFull())
		return;
	FillBar();
	// The cast cuts off the fraction: 0.999 shows as 99%.
	percent->text = to_string(int(slider->Value() * 100)) + "%";
	if(IsFull())
		EnterSlotsGameScene();
}

void SlotsGameLoading::OnEventTableInfoBack()
{
	RequestRetry::StopRetrying(node);
	EnterSlotsGameScene();
}

void SlotsGameLoading::OnServerError() { GiveUp("string_fail_exception"); }
void SlotsGameLoading::OnNotConnected() { GiveUp(MessageTip::WEAK_NETWORK); }

void SlotsGameLoading::ShowMachine()
{
	const Text &machine = SceneSlotsLoading::Target();
	title->text = Config::Str("game_type_" + to_string(Slots::GAME_ID()));
	if(Text background = Asset::LoadSprite("atlas_" + machine + "_loading_bg", machine + "_loading_bg"); !background.empty())
		loadBg->sprite = background;
	if(Ref<Node> hero = face->Find(machine))
		hero->SetActive(true);
}

void SlotsGameLoading::EnterSlotsGameScene()
{
	if(!SlotsModel::Inst().HasState() || !IsFull())
		return;
	EventCenter::Trigger("evt_enter_scene", {SlotsGameUI::SCENE_SLOTS_GAME});
	LoadScene(SceneSlotsLoading::MACHINE);
}

void SlotsGameLoading::SendRequest() { SlotsMsgFactory::SlotsGameQuickStart(SLOTS_PLAY_MODE_TYPES::NORMAL_MODE); }

void SlotsGameLoading::GiveUp(const char *why)
{
	if(SlotsModel::Inst().HasState())
		return;
	// This page is left at once, so the next one has to show the message.
	MessageTip::ShowOnNextScreen(why);
	GoBack();
}

void SlotsGameLoading::GoBack()
{
	// The back key calls this directly, without the check in GiveUp.
	if(!SlotsModel::Inst().HasState())
		SceneSlotsLoading::LoadScene(SceneSlotsLoading::HALL);
}

REFLECT(SlotsGameLoading, SlotsLoadingPage)
{
	FIELDS(percent, loadBg, face, title);
	ON_EVENT("evt_table_info_back", OnEventTableInfoBack);
	ON_EVENT("evt_server_error", OnServerError);
	ON_EVENT("socket_not_connected", OnNotConnected);
}
}
