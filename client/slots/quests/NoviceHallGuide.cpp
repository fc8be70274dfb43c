/*
 * Lets a new player choose between fish and slots, and tells the server. SceneGuideUI waits for
 * the hall's data and queues the window while the guide stands at this step. The buttons answer
 * through Choose(), and closing the window answers through OnHide() unless a button came first.
 */
#include "NoviceHallGuide.h"

#include "QuestReport.h"
#include "SlotFortuneQuestModel.h"
#include "client/View.h"
#include "client/platform/BI.h"
#include "client/platform/SDKInterface.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/notices/LobbyPopNotice.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/scenes/SceneLoading.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
void NoviceHallGuide::OnStart()
{
	// Without machines there is no cell, and the slots button then just closes the window.
	if(SlotMachinesModel::Count())
		cell = Asset::LoadPrefab<SlotsGameCell>(Tf_slot, "slots_entrance", "SlotCell");
	if(cell) {
		cell->SetGameInfo(0);
		cell->ShowPictureOnly();
	}
}

void NoviceHallGuide::OnBtnEnterSlotMachine()
{
	if(!cell)
		return CloseWindow();
	Choose(SlotsNoviceModel::CHOSE_SLOTS);
	SDKInterface::Inst().Report("first_login_tiger", "first_login_tiger");
	// The window stays open while missing content of the machine is downloaded.
	cell->OnBtnEnter();
}

void NoviceHallGuide::OnBtnEnterFish()
{
	Choose(SlotsNoviceModel::CHOSE_FISH);
	SlotsAudio::StopMusic();
	SceneLoading::LoadScene("lobby");
}

// A player who closes the window stays in the hall, and is not asked again.
void NoviceHallGuide::OnHide()
{
	if(!hasChosen && SlotsNoviceModel::Inst().guide_states() == SlotsNoviceModel::TO_CHOOSE)
		SlotsMsgFactory::RequestNoviceGuideInfo(SlotsNoviceModel::CHOSE_SLOTS);
}

void NoviceHallGuide::Choose(SlotsNoviceModel::GuideStep choice)
{
	// Keeps OnHide() from sending a second answer while the server's reply is under way and the
	// step still reads TO_CHOOSE.
	hasChosen = true;
	if(SlotsNoviceModel::Inst().guide_states() == SlotsNoviceModel::TO_CHOOSE)
		SlotsMsgFactory::RequestNoviceGuideInfo(choice);
	// The quest's model keeps its own guide state, so that guide is told separately, as long as it
	// hasn't ended.
	if(!SlotFortuneQuestModel::Inst().guide().isEnd)
		SlotsMsgFactory::SendNoviceGuide(CHOOSE_GAME, choice);
	BI::Report(SLOTS_LOG_GUIDE, {{"step_id", int(QuestStep::GAME_CHOSEN)}, {"game_chose", int(choice == SlotsNoviceModel::CHOSE_SLOTS)}});
}

void SceneGuideUI::OnGameData()
{
	// The order matters: wasAsked is set only at the step TO_CHOOSE, so data that arrives at
	// another step doesn't use up the one question.
	if(SlotsNoviceModel::Inst().guide_states() != SlotsNoviceModel::TO_CHOOSE || exchange(wasAsked, true))
		return;

	// Players who come from the fish tables have already chosen.
	if(LobbyPopNotice::HasPlayed())
		return SlotsMsgFactory::RequestNoviceGuideInfo(SlotsNoviceModel::CHOSE_SLOTS);
	PopUpQueue::Add(PopUpQueue::REWARD, [] {
		Popup::Show("slots_novice", "novice_hall_guide");
		SlotsAudio::PlayEffect("newcomer_godofwealth");
	});
}

REFLECT(NoviceHallGuide, WindowBase)
{
	FIELDS(Tf_slot);
	METHODS(OnBtnEnterSlotMachine, OnBtnEnterFish);
}

REFLECT(SceneGuideUI, Component) { ON_EVENT("evt_hall_data", OnGameData); }
}
