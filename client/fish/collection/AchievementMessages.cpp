/*
 * Turns the server's answers about achievements into the structs that the window and the cards
 * use. Rows of the catalogue and the grand reward are bare lists, read by position in FromList;
 * the successor in a claim's answer has named values and goes through Read. Both shorten the date,
 * but only Read drops one that has no time.
 */
#include "AchievementMessages.h"

#include "engine/core/Texts.h"

namespace Rivu {
namespace {
	constexpr int DATE_LENGTH = 10;

	// A text of 19 characters has a time and is cut to its first 10; one of exactly 10 has none.
	bool HasTime(const Text &date) { return Texts::Length(date) > DATE_LENGTH; }
}

void AchievementInfo::AchieveMain::Read(const Json &in) { READ(in, name, main_id, process, total, achievement_icon); }

AchievementInfo::Row AchievementInfo::AchieveSub::AchieveDetail::FromList(const Json &values)
{
	Obj<AchieveDetail> row = New<AchieveDetail>();
	int index = 0;
	// The order of the arguments is the format. The index runs on across both calls, 0 to 7 and
	// then 8 to 12, so a field added in between shifts all that follow.
	auto readNext = [&](auto &...fields) { (ReadValue(values.At(index++), fields), ...); };
	readNext(row->achievement_id, row->achievement_point, row->title, row->process, row->total, row->icon, row->state, row->desc);
	readNext(row->completions_date, row->count, row->itemId, row->subId, row->longDesc);
	if(HasTime(row->completions_date))
		row->completions_date = Texts::Sub(row->completions_date, 0, DATE_LENGTH);
	return row;
}

void AchievementInfo::AchieveSub::AchieveDetail::Read(const Json &in)
{
	READ(in, achievement_point, title, icon, process, total, state, desc, completions_date, achievement_id, count);
	ReadMember(in, "client_kindId", itemId);
	ReadMember(in, "sub_id", subId);
	ReadMember(in, "target", longDesc);
	// A date without a time belongs to an achievement that was not reached.
	completions_date = HasTime(completions_date) ? Texts::Sub(completions_date, 0, DATE_LENGTH) : "";
}

void AchievementInfo::Read(const Json &in)
{
	Json result = RequiredMember(in, "ret");
	READ(in, gameId);
	READ(result, main_id, active_achievement_id);
	ReadMember(result, "active_sub_id", sub_id);
	ReadMember(result, "main_list", achieveMains);
	ReadMember(result, "sub_list", achieveSubs);

	// A missing and an empty list both leave `legend` null, which SetMainProgress checks for.
	if(Json found = result.At("legend"); found && found.Size())
		legend = AchieveSub::AchieveDetail::FromList(found);

	for(const Json &values : RequiredMember(result, "achievement_list").Items())
		mainAchieveDetails.Add(AchieveSub::AchieveDetail::FromList(values));
	// The answer holds one reward id beside the groups, so it is copied into each of them once
	// they have been read.
	for(AchieveMain &main : achieveMains)
		ReadMember(result, "main_reward_id", main.main_reward_id);
}

Map<int, AchievementInfo::Rows> AchievementInfo::detailsDict(const Rows &rows)
{
	Map<int, Rows> groups;
	for(const Row &row : rows) {
		// A part gets its empty list at its first row, before At is used on it. Rows keep their
		// order within the part.
		if(!groups.Has(row->subId))
			groups.Add(row->subId, {});
		groups.At(row->subId).Add(row);
	}
	return groups;
}

void AchievementReward::Read(const Json &in)
{
	READ(in, gameId, code);
	ReadMember(in, "achievemtnt_point", addAchievementPoint);
	// A refusal stops before the required member below, so `achieveDetail` stays null.
	if(code)
		return;

	ReadRequiredMember(in, "replace_show", achieveDetail);
	// The id of the claimed achievement comes inside the description of its successor.
	ReadMember(in.At("replace_show"), "old_achievement_id", curAchievementId);
	rewards = ReadRewards(in.At("rewards"));
}

void AchievementNews::Read(const Json &in)
{
	Json result = RequiredMember(in, "ret");
	READ(in, gameId);
	READ(result, main_id, sub_id, active_achievement_id, achievement_point, title, icon);
}
}
