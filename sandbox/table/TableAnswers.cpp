// Requests of a player at a fish table.
#include "Achievements.h"
#include "BossVisits.h"
#include "CrabWeapons.h"
#include "LasersAndBombs.h"
#include "NewcomerTasks.h"
#include "PigHunt.h"
#include "SeaBeastHunt.h"
#include "TableMiniGames.h"
#include "TableSkills.h"
#include "TreasureRace.h"
#include "client/tables/Expressions.h"
#include "sandbox/Answer.h"
#include "sandbox/Prices.h"
#include "sandbox/shared/ConfigTables.h"

using namespace std;

namespace Rivu {
// Sits the player down in the wanted room, or lets the table choose when roomId is 0. Weapons
// start anew before that, so none from an earlier visit goes on. The features follow SitDown
// because they build on the table that it has prepared.
ANSWER("game_quick_start@28")
{
	int roomId = 0;
	READ(params, roomId);

	server.StartAnew<LasersAndBombs>();
	server.StartAnew<CrabWeapons>();
	Feature<TableServer>().SitDown(roomId ? optional<int>(roomId) : nullopt);
	UnpaidWins::MailToPlayer(server);
	Feature<TableSkills>().OnSitDown();
	Feature<PigHunt>().OnSitDown();
	Feature<BossVisits>().OnSitDown();
	Feature<TableMiniGames>().OnSitDown();
	Feature<SeaBeastHunt>().OnSitDown();
	Feature<TreasureRace>().OnSitDown();

	// Tasks and achievements stay out of a quiet table; TryCatch leaves the newcomer tasks alone
	// there as well.
	if(Feature<TableServer>().IsQuiet())
		return;
	Feature<NewcomerTasks>().OnSitDown();
	Feature<Achievements>().OnSitDown();
}

ANSWER("table_call_leave@28") { Feature<TableServer>().Leave(); }

ANSWER("fire_verify")
{
	int seatId = 0, weaponId = 0, bulletId = 0;
	float x = 0, y = 0;
	READ_REQUIRED(params, seatId, weaponId, bulletId, x, y);
	Feature<TableServer>().Fire(seatId, weaponId, {x, y}, bulletId);
}

// The outcome goes out from OnBulletHit as catch_success or catch_failed. A bullet that the seat
// does not have gets no answer.
ANSWER("catch_verify")
{
	int seatId = 0, bulletId = 0, fishId = 0;
	float dirx = 0, diry = 0;
	READ_REQUIRED(params, seatId, bulletId, fishId, dirx, diry);
	Feature<TableServer>().OnBulletHit(seatId, bulletId, fishId, {dirx, diry});
}

ANSWER("table_call2_gchg")
{
	int gLv = 0;
	READ_REQUIRED(params, gLv);
	const bool isOwned = Feature<TableServer>().ChangeCannon(gLv);
	// The answer names the requested cannon even when it is refused; the reason tells the two
	// cases apart.
	Send("gchg", {{"gLv", gLv}, {"reason", Sandbox::ResultCode(isOwned)}, {"seatId", Feature<TableServer>().seats.OwnSeatId()}});
}

ANSWER("table_call_smile")
{
	int smileId = 0, toSeatId = 0;
	READ_REQUIRED(params, smileId, toSeatId);
	int seatId = Feature<TableServer>().seats.OwnSeatId();
	const Obj<Config::ConfigExperssion> smile = Config::GetExperssionById(smileId);
	// An unknown smile is refused before Spend is reached, so it costs nothing.
	if(!smile || !account.Spend(CurrencyId::COINS, smile->expression_cost))
		return Send("table_smile", {{"code", Sandbox::REFUSED}, {"msg_key", "string_jinbibuzu"}, {"seatId", seatId}});

	Send("table_smile",
		{
			{"code", 0},
			{"smileId", smileId},
			{"seatId", seatId},
			{"toSeatId", toSeatId},
		});
}

ANSWER("table_chat")
{
	constexpr int FACES = 8;
	constexpr double ANSWER_SECONDS = 1.6;
	int isFace = 0;
	Text msg;
	READ(params, isFace, msg);
	TableServer &table = Feature<TableServer>();
	Send("table_chat", {{"seatId", table.seats.OwnSeatId()}, {"isFace", isFace}, {"msg", msg}});

	// One of the robots answers with a face.
	if(vector<int> robots = table.RobotSeatIds(); !robots.empty()) {
		// The seat and the face are drawn now, and just the message waits. Adding 1 makes the
		// faces count from 1.
		SendLater(ANSWER_SECONDS, "table_chat",
			{{"seatId", table.rng.Pick(robots)}, {"isFace", 1}, {"msg", to_string(1 + table.rng.Below(FACES))}});
	}
}

ANSWER("table_call2_sbomb_locs") { Send("sbomb_locs", {{"locs", params.At("locs")}}); }

PRICE("table_call_skill", Sandbox &, const Json &params)
{
	SkillId::Id skillId = SkillId::NONE;
	int useDmd = 0;
	READ(params, skillId, useDmd);
	// Without useDmd there is no price in diamonds, as the use is paid with the item.
	return useDmd ? optional(ConfigTables::DiamondPrice(TableServer::ItemOfSkill(skillId))) : nullopt;
}

// The client also sends requests for the robots that it controls.
ANSWER("table_call_skill")
{
	Text subAction;
	SkillId::Id skillId = SkillId::NONE;
	int fId = 0;
	int useDmd = 0;
	int seatId = Feature<TableServer>().seats.OwnSeatId();
	READ(params, subAction, skillId, fId, useDmd, seatId);
	// This relies on the order of SkillId: weapons stand from LASER1 on, other skills before it.
	const bool isWeapon = skillId >= SkillId::LASER1;
	const SkillPayment payment = useDmd ? SkillPayment::DIAMONDS : SkillPayment::ITEM;

	// The order of the branches matters: "use" goes to LasersAndBombs for any weapon, while later
	// requests are split by IsCard between cards and the weapons of crabs. For other skills, an
	// action besides "use" and "fish" does nothing.
	if(subAction == "use" && isWeapon)
		Feature<LasersAndBombs>().Use(seatId, skillId, payment);
	else if(subAction == "use")
		Feature<TableSkills>().Use(seatId, skillId, payment);
	else if(isWeapon && LasersAndBombs::IsCard(skillId))
		Feature<LasersAndBombs>().AnswerRequest(seatId, skillId, subAction, params);
	else if(isWeapon)
		Feature<CrabWeapons>().AnswerRequest(seatId, skillId, subAction, params);
	else if(subAction == "fish")
		Feature<TableSkills>().SetTarget(seatId, skillId, fId);
}
}
