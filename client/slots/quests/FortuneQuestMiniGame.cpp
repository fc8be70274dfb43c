/*
 * Runs the prize wheel: the segments are labelled from the guide's reward, a press requests the
 * prize and starts the turning, and the answer sets the angle to stop at. SendRewards then shows
 * the coins and removes the window. If nothing was paid, Spin puts the wheel off and closes it.
 */
#include "FortuneQuestMiniGame.h"

#include "QuestReport.h"
#include "SlotFortuneQuestModel.h"
#include "client/View.h"
#include "client/luck/SlotsRotateController.h"
#include "client/net/PendingRequest.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/tables/Readable.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace NS_SLOTS {
void FortuneQuestMiniGame::OnStart()
{
	// The prizes of the segments, relative to the real one.
	constexpr double RELATIVE_PRIZES[] = {0.6, 0.2, 1, 2, 0.4, 1.6};
	DelBackKey();
	QuestReport::Send(QuestStep::WHEEL_SHOWN);
	SlotsAudio::PlayEffect("roulette_appear");
	// For a prize of 1000 the segments are worth 600, 200, 1000, 2000, 400 and 1600. The factor 1
	// must stay third, where OnAnswer stops the wheel. More than six segments would repeat the
	// row.
	const int64_t prize = CoinsOf(SlotFortuneQuestModel::Inst().guide().rewards);
	for(int i = 0; i < segments.Size(); ++i)
		segments.At(i)->text = Readable::FormatNumber(int64_t(double(prize) * RELATIVE_PRIZES[size_t(i) % size(RELATIVE_PRIZES)]));
}

void FortuneQuestMiniGame::SpinButtonClick() { Run(&FortuneQuestMiniGame::Spin); }

void FortuneQuestMiniGame::OnAnswer(bool isAccepted)
{
	// The angle of the third segment.
	constexpr float PRIZE_ANGLE = 120;
	// A refusal only brings a message. Closing is left to Spin, which then finds no paid rewards.
	if(!isAccepted)
		return MessageTip::ShowText("string_lingqushibai");
	GameReward::ShowAfter(node, SlotFortuneQuestModel::Inst().guide().paidRewards);
	wheel->SetResultAngle(PRIZE_ANGLE);
}

void FortuneQuestMiniGame::SendRewards()
{
	constexpr float CLOSE_DELAY_SECONDS = 0.5f;
	PlayCoinAni();
	GameReward::ShowReward(SlotFortuneQuestModel::Inst().TakePaidRewards());
	QuestReport::Send(QuestStep::WHEEL_PAID);
	// The delay leaves the coin effect time to be seen.
	Destroy(node, CLOSE_DELAY_SECONDS);
}

Routine FortuneQuestMiniGame::Spin()
{
	PendingRequest prizeRequest;
	prizeRequest.Send([] { SlotsMsgFactory::SendNoviceGuide(TURN_WHEEL, 0); });
	// Never enabled again here, since another press would start a second Spin with its own
	// request.
	spineButton->interactable = false;
	handObj->SetActive(false);
	SlotsAudio::PlayEffect("handle_press");
	SlotsAudio::PlayEffect("roulette_turn");
	wheel->PlayRotate();
	co_await Until([&] { return !prizeRequest.IsPending(); });
	// Only a failure ends here, whether the answer was a refusal or never came. After a success
	// the window stays until SendRewards.
	if(!SlotFortuneQuestModel::Inst().guide().paidRewards.Size())
		GiveUp();
}

void FortuneQuestMiniGame::PlayCoinAni()
{
	SlotsAudio::PlayEffect("gold_spray");
	coinLiziObj->SetActive(true);
}

void FortuneQuestMiniGame::GiveUp()
{
	SlotFortuneQuestModel::Inst().PutOffWheel();
	CloseWindow();
}

void FortuneQuestGuideMiniGame::OnStart()
{
	if(!SlotFortuneQuestModel::Inst().guide().CanShowMini)
		Destroy(node);
}

REFLECT(FortuneQuestMiniGame, WindowBase)
{
	FIELDS(wheel, segments, handObj, spineButton, coinLiziObj);
	METHODS(SpinButtonClick, SendRewards);
	ON_EVENT("evt_fortune_quest_wheel", OnAnswer);
}

REFLECT(FortuneQuestGuideMiniGame, Component) {}
}
