/*
 * Rolls a label towards an amount over a set time, then on to further ones. Init must run before
 * OnStart, which derives the rounding from the first amount and starts the roll. OnFrame advances
 * the number until its time is up; RollingEnd then pops the label and, if steps remain, schedules
 * the next roll.
 */
#include "GameEffectRollingNumberSection.h"

#include "client/View.h"
#include "client/core/Numbers.h"

using namespace std;

namespace Rivu {
void GameEffectRollingNumberSection::Init(SharedList<int64_t> newGains, SharedList<float> rollSeconds, int newStep)
{
	gains = newGains;
	floatNumberTimes = rollSeconds;
	step = newStep;
	gain = gains.At(step);
	floatNumberTime = floatNumberTimes.At(step);
}

void GameEffectRollingNumberSection::OnStart()
{
	// Only the first four digits change.
	constexpr int CHANGING_DIGITS = 4;
	const int digits = int(to_string(gain).size());
	// An amount of 1234567 has seven digits, so tailLenth is 1000 and the rolling number moves in
	// thousands.
	tailLenth = digits > CHANGING_DIGITS ? llround(pow(10, digits - CHANGING_DIGITS)) : 1;
	StartRolling();
}

void GameEffectRollingNumberSection::OnFrame()
{
	if(!startRotate)
		return;
	if(timer >= floatNumberTime)
		return RollingEnd();
	timer += Time::StepTime();
	const double fraction = min(double(timer / floatNumberTime), 1.);
	text->text = Numbers::Format((preGain + int64_t(double(gain - preGain) * fraction)) / tailLenth * tailLenth);
}

void GameEffectRollingNumberSection::StartRolling() { startRotate = true; }

void GameEffectRollingNumberSection::RollingEnd()
{
	// The rolled values are rounded down, so the exact amount is set here.
	text->text = Numbers::Format(gain);
	// Doubled at once, then halved by the action, the label ends at its old size.
	text->node->localScale = text->node->localScale * 2;
	const bool isLast = stepCounter + 1 >= gains.Size();
	RunAction(text->node, ScaleBy(isLast ? 2 * textFlashTime : textFlashTime, 0.5f));

	startRotate = false;
	timer = 0;
	if(++stepCounter >= step || stepCounter >= gains.Size() || stepCounter >= floatNumberTimes.Size())
		return;

	preGain = gain;
	gain = gains.At(stepCounter);
	floatNumberTime = floatNumberTimes.At(stepCounter);
	CallIn(&GameEffectRollingNumberSection::StartRolling, textFlashTime);
}

REFLECT(GameEffectRollingNumberSection, Component) { FIELDS(text, textFlashTime); }
}
