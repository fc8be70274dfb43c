// Functions that give scripts access to the tables:  Rivu.Config.GetWeapon(2101).weaponCost
#include "Config.h"
#include "Contests.h"
#include "Expressions.h"
#include "FishTables.h"
#include "Items.h"
#include "Lotteries.h"
#include "OperatorSettings.h"
#include "Products.h"
#include "ScriptContests.h"
#include "ScriptTables.h"
#include "ScriptWeapons.h"
#include "SlotMachines.h"
#include "Tasks.h"
#include "Weapons.h"
#include "client/core/Statics.h"

using namespace std;

namespace Rivu {
// Has no members of its own: it only gives the functions registered below a type to belong to.
struct ConfigGetters {};

namespace {
	// Scripts get none for a missing text.
	template <auto get> Variant TextForId(int id)
	{
		// The getter is a template argument, so each use, such as
		// TextForId<&Config::GetRebateTaskTips1>, is a plain function whose address AddStatic can
		// take.
		optional<Text> text = get(id);
		return text ? Variant(*text) : Variant();
	}

	// The twin of TextForId for texts that need two keys; the order is level, then rank.
	template <auto get> Variant TextForRank(int level, int rank)
	{
		optional<Text> text = get(level, rank);
		return text ? Variant(*text) : Variant();
	}

	template <auto get> Args Frames(int fishResId)
	{
		SharedList<int> frames = get(fishResId);
		// A missing list becomes null Args, not an empty list, which keeps the two cases apart.
		return frames ? ToVariant(frames).template As<Args>() : Args(nullptr);
	}

	template <auto get> Json Rewards()
	{
		Json rewards = Json::Object();
		// JSON keys are texts, hence to_string: 20 pieces of item 7 become "7": 20.
		for(auto [id, count] : get())
			rewards.Set(to_string(id), count);
		return rewards;
	}

	Args AllCannons() { return ToVariant(Config::GetCannons()).As<Args>(); }

	Args AllExpressions()
	{
		Args expressions;
		// Only the rows are handed over, without the table's keys; each row still has its
		// expression_id.
		for(auto [id, row] : Config::experssion.rows)
			expressions.Add(row);
		return expressions;
	}
}

// GETTERS(GetFish) becomes this->AddStatic("GetFish", &Config::GetFish); so it fits only names
// that are the same for scripts and in Config, and that have no overloads.
#define GETTERS(...) EACH(AS_GETTER, __VA_ARGS__)
#define AS_GETTER(g) this->AddStatic(#g, &Config::g);

REFLECT_STATICS(ConfigGetters)
{
	// These names are also the scripts' names. Renaming a function in Config, even one spelt like
	// GetUulockWeapon, renames it for scripts, and calls by the former name would find nothing.
	GETTERS(Init, Str, GetItem, GetItemId, GetServeId, GetFish, GetFishPriority, GetFishFrame, GetScene, GetConfigBossEffect,
		GetBigMonsterReward, GetUulockWeapon);
	GETTERS(GetMinGold, GetTreasureTask, GetLottery, GetLotteryThreshold, GetLotterPrize, GetLotteryPrizeNum, GetLotteryPrizeIcon);
	GETTERS(GetLotteryUnion, GetLotteryUnionThreshold, GetLotteryUnionPrize, GetLotteryUnionPrizeNum, GetLotteryUnionPrizeIcon);
	GETTERS(GetWeapon, GetWeaponSpeed, GetWeaponCost, GetWeaponName, GetWeaponAddition, GetPrevWeaponId, GetNextWeaponId, GetWeaponUnlock,
		GetWeaponForge, GetForge);
	GETTERS(GetCannon, GetPaotai, CheckPaotai, GetPaotaiId, GetConfigWing, GetSkill, GetSkillCost, GetSkillWeapon);
	GETTERS(GetUserLvel, GetUserName, GetExperssionById, GetTournament, GetMatchLevel, GetTournamentReward, GetRoomTournamentRewardId,
		GetRoomTournamentRewardNum);
	GETTERS(GetRoomTournamentTableRewardId, GetRoomTournamentTableRewardNum, GetMatchRewardByLevel, GetCompetition, GetArenaReward,
		GetArenaRewardCount, GetMatchTask);
	GETTERS(GetTurnTable, GetStoreConfig, GetInnerId, GetProduct, GetProduct3, GetGiftConfig, IsLegalSlotId, GetSlotMachinePayLine,
		GetSlotMachineId, GetSlotNameLower);
	GETTERS(GetDailyQuest, GetDailyQuestReward, GetDailyQuestLucky, GetNewbieTask, GetRebateTask, GetAccumulativeAmount, GetDuanWuTask,
		GetMerryChristmas);
	GETTERS(GetMerryChristmasRanking, GetMerryChristmasTask, GetMerryChristmasTtips, GetNewShare, GetMoneyTree, GetCardSys, GetCardSysInfo);
	GETTERS(IsUseFishMedal, RealNameAuthUrl, CloudId, BIReportUrl, vipRecharge);

	// GetItemIcon also takes a numeric id, as ItemPicture calls it, so the cast picks the overload
	// for texts.
	this->AddStatic("GetItemIcon", static_cast<Text (*)(const Text &)>(&Config::GetItemIcon));
	// Init under a second name; both run the same function.
	this->AddStatic("Reset", &Config::Init);
	this->AddStatic("GetMiniGame1", &Config::GetXiaoGeiMu1);
	this->AddStatic("GetMiniGame2", &Config::GetXiaoGeiMu2);
	// From here on, wrappers are registered where the result has to be converted before scripts
	// get it.
	this->AddStatic("NormalFrames", &Frames<&Config::NormalFrames>);
	this->AddStatic("CatchFrames", &Frames<&Config::CatchFrames>);
	this->AddStatic("GetCannons", &AllCannons);
	this->AddStatic("GetExperssion", &AllExpressions);
	this->AddStatic("WeekMemberReward", &Rewards<&Config::WeekMemberReward>);
	this->AddStatic("RealNameAuthReward", &Rewards<&Config::RealNameAuthReward>);
	this->AddStatic("GetRoomTournamentRewardDes", &TextForRank<&Config::GetRoomTournamentRewardDes>);
	this->AddStatic("GetRoomTournamentTableRewardDes", &TextForId<&Config::GetRoomTournamentTableRewardDes>);

	// Scripts may still ask for these goods, but no table lists them any more.
	this->AddStatic("GetSlotsStoreItem", +[](int) { return Variant(); });
	// The plus turns the lambda into a plain function pointer, like the other getters. The empty
	// Variant stands for none.
	this->AddStatic("GetSlotsStoreProd", +[](const Text &) { return Variant(); });

	this->AddStatic("GetRebateTaskTips1", &TextForId<&Config::GetRebateTaskTips1>);
	this->AddStatic("GetRebateTaskTips2", &TextForId<&Config::GetRebateTaskTips2>);
	this->AddStatic("GetRebateTaskTips3", &TextForId<&Config::GetRebateTaskTips3>);
}

namespace Config {
	// The members listed here are what scripts can read from a row by name, such as
	// GetWeapon(2101).weaponCost.
	REFLECT(Weapon, Shared) { FIELDS(weaponId, weaponCost, multiple, cooldown, bulletSpeed, weaponName, addition); }

	REFLECT(Forge, Shared)
	{
		FIELDS(current_weapon, weapon_unlock, weapon_lvl, diamond, purplecrystal, bluecrystal, yellowcrystal, redcrystal, rawcrystal,
			eldstone, score_multiple);
	}

	REFLECT(DailyQuest, Shared) { FIELDS(quest_id, quest_description, quest_activevalue, quest_goal, quest_available, quest_icon); }
}
}
