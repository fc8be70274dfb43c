/*
 * Shows the rules of the dash as pages to leaf through, with a row of lights that follows the
 * page, and in a second window the rules of the jar with its numbers from the model.
 */
#include "SlotsDailyDashRule.h"

#include "SlotsDailyDashModel.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/slots/framework/SlotsUtils.h"
#include "client/sound/SlotsAudio.h"
#include "client/tables/Readable.h"

namespace NS_SLOTS {
void SlotsDailyDashRule::OnStart()
{
	// Written once, so the time doesn't count down while the window is open.
	TMP_text_rule_0_time_desc->text = Config::Str("string_dailydash_time_desc") + " " +
		Readable::FormatCountdown2(SlotsDailyDashModel::SecondsLeft());
	RefershRuleContent();
}

void SlotsDailyDashRule::RefershRuleContent()
{
	// TurnPages may move the index past either end, so the value that ShowPage returns replaces it
	// before the lights use it.
	ruleIndex = SlotsUtils::ShowPage(Go_rule_list, ruleIndex);
	SlotsUtils::ShowPage(Go_point_light_list, ruleIndex);
}

void SlotsDailyDashRule::TurnPages(int step)
{
	ruleIndex += step;
	SlotsAudio::PlayEffect("ui_switch");
	RefershRuleContent();
}

void SlotsDailyDashFortunejarRule::OnStart()
{
	const DashJar &jar = SlotsDailyDashModel::jar();
	TMP_text_rule->text = Texts::Format(Config::Str("string_fortunejar_rule"), {Numbers::Format(jar.perSafeBoxScoreChip)});
	maxCoins->text = Texts::Format(Config::Str("string_fortunejar_most"), {Numbers::Format(jar.maxSafeBoxChip)});
}

REFLECT(SlotsDailyDashRule, WindowBase)
{
	FIELDS(Go_rule_list, Go_point_light_list, TMP_text_rule_0_time_desc);
	METHODS(OnBtnLeftArrow, OnBtnRightArrow);
}

REFLECT(SlotsDailyDashFortunejarRule, WindowBase) { FIELDS(TMP_text_rule, maxCoins); }
}
