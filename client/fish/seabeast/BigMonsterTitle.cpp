#include "BigMonsterTitle.h"

#include "SeaBeastEvents.h"
#include "client/View.h"
#include "client/fish/bosses/BossEntrances.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/panels/RoomMatchCount.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/RoomMatch.h"

using namespace std;

namespace Rivu {
void BigMonsterTitle::UpdateTitle(BeastHunt::Phase phase)
{
	_action = phase;
	isCountdownStarted = false;
	_labText->text = Config::Str(phase == BeastHunt::READY ? "string_kaishidaojishi" : "string_shengyushijian");
	CallEvery(&BigMonsterTitle::UpdateLabel, 1);
	UpdateLabel();
}

void BigMonsterTitle::UpdateLabel()
{
	const int secondsLeft = int(NianMonster::hunt().bigNianLeftTs);
	_leftTime->text = RoomMatch::FormatTime(secondsLeft);
	if(!secondsLeft)
		return Cancel(&BigMonsterTitle::UpdateLabel);
	StartFilmWhenDue(secondsLeft);
	AnnounceLastSeconds(secondsLeft);
}

void BigMonsterTitle::StartFilmWhenDue(int secondsLeft)
{
	// Seconds before the hunt: the film lasts until he rises. One that begins later would be cut short.
	constexpr int FILM_FROM_SECONDS = 13, FILM_UNTIL_SECONDS = 10;
	const bool isDue = _action == BeastHunt::READY && secondsLeft <= FILM_FROM_SECONDS && secondsLeft >= FILM_UNTIL_SECONDS;
	if(isDue && !playMotion) {
		playMotion = true;
		PlayMotion();
	}
}

void BigMonsterTitle::AnnounceLastSeconds(int secondsLeft)
{
	constexpr int COUNT_DOWN_SECONDS = 5;
	if(secondsLeft > COUNT_DOWN_SECONDS || isCountdownStarted)
		return;
	isCountdownStarted = true;
	if(_action == BeastHunt::READY)
		Raise(BeastNews{.kind = BeastNews::COMING});
	else
		CountDown(secondsLeft);
}

void BigMonsterTitle::PlayMotion()
{
	constexpr float LATEST_AFTER_SECONDS = 2;
	if(GameEffect::inst)
		GameEffect::inst->AddEffect<GameEffectEnter1601>("1601_effect")->PlayWithin(LATEST_AFTER_SECONDS);
}

// The digits stand in the middle of the table, or beside the beast.
void BigMonsterTitle::CountDown(int seconds)
{
	constexpr Vec2 DIGIT_SIZE{180, 180}, MIDDLE{}, LEFT{-310, 0}, RIGHT{310, 0};
	if(Ref<RoomMatchCount> count = GameEffect::LoadOnLayer<RoomMatchCount>("ui_room_match", "count_down")) {
		count->node->localPos = WinPanelPlaces::Reserve(count->node, DIGIT_SIZE, {MIDDLE, LEFT, RIGHT});
		count->ShowCountDown(seconds);
	}
}

REFLECT(BigMonsterTitle, Component) { FIELDS(_mainView, _leftTime, _labText); }
}
