#include "SpecialWeapons.h"

#include "FishBook.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// A weapon of that power takes every second fish that gives twice as much.
	constexpr double LASER = 5, BOMB = 45, SUPER = 90, DRILL_HIT = 9, DRILL_BLAST = 40, CRAB_BURST = 25, HAMMER_BLOW = 50;
	constexpr int ENERGY = 14;
	// How long a beam stands and a drill runs, and how long somebody may take his time to aim.
	constexpr double BEAM = 5, RUN = 9, PATIENCE = 60, FOR_EVER = 1e12;
	constexpr double BETWEEN = 38;

	constexpr int PLATE[] = {60, 80, 100, 150, 200, 250, 300, 400, 500, 800, 1500};

	template <void (SpecialWeapons::*give)(int, int)> void Give(Sandbox &server, int seatId, int fishId) { (server.At<SpecialWeapons>().*give)(seatId, fishId); }
	[[maybe_unused]] const bool areKnown = TableServer::Brings({1401, 1406}, &Give<&SpecialWeapons::GiveDrill>)
		&& TableServer::Brings({1402, 1407}, &Give<&SpecialWeapons::GiveBomb>) && TableServer::Brings({1403, 1408}, &Give<&SpecialWeapons::GiveHammer>)
		&& TableServer::Brings({1409}, &Give<&SpecialWeapons::GivePalm>) && TableServer::Brings({1410}, &Give<&SpecialWeapons::GivePlate>);
}

Json SpecialWeapons::Strike(int seatId, const Json &fishIds, double power, int64_t &won)
{
	Json caught = Json::Object();
	for(const Json &id : fishIds.Items())
		if(int64_t win = Table().Strike(seatId, id.As<int>(), power)) {
			caught.Set(to_string(id.As<int>()), win);
			won += win;
		}
	return caught;
}

SpecialWeapons::Uses::iterator SpecialWeapons::Find(int seatId, int skillId, int fishId)
{
	return ranges::find_if(uses, [=](const Use &use) { return use.seatId == seatId && use.skillId == skillId && (!fishId || use.fishId == fishId); });
}

void SpecialWeapons::Answer(int seatId, int skillId, const Text &subAction, const Json &params)
{
	if(subAction == "use")
		return Begin(seatId, skillId, params.At("useDmd") && params.At("useDmd").As<int>());
	if(subAction.starts_with("drill_"))
		return AnswerDrill(seatId, skillId, subAction, params);
	if(auto use = Find(seatId, skillId); use != uses.end())
		skillId <= SUPER_NBOMB ? AnswerItem(use, subAction, params) : AnswerCrab(use, subAction, params);
}

void SpecialWeapons::AnswerItem(Uses::iterator use, const Text &subAction, const Json &params)
{
	int seatId = use->seatId, skillId = use->skillId;
	int64_t won = 0;
	bool isLaser = skillId <= LASER4;
	Text bomb = skillId == NBOMB ? "nbomb_" : "supper_nbomb_";
	if(subAction == "shot" && !use->isFired) {
		use->isFired = true;
		use->ends = Time::RealTime() + (isLaser ? BEAM : PATIENCE);
		Push(isLaser ? "laser_shot" : (bomb + "shot").c_str(), {{"seatId", seatId}, {"loc", params.At("loc")}});
	}
	else if(subAction == "penetrate") {
		int fId = params.At("fId").As<int>();
		Strike(seatId, Json::Array({fId}), LASER * (skillId - LASER1 + 1), won);
		use->won += won;
		Push("laser_penetrate", {{"isCatched", won > 0}, {"seatId", seatId}, {"fId", fId}, {"gain", {{"chip", won}}}});
	}
	else if(subAction == "explode") {
		Json caught = Strike(seatId, params.At("catched"), skillId == NBOMB ? BOMB : SUPER, won);
		Push((bomb + "explode").c_str(), {{"seatId", seatId}, {"win", won}, {"catched", caught}});
		uses.erase(use);
	}
}

void SpecialWeapons::AnswerCrab(Uses::iterator use, const Text &subAction, const Json &params)
{
	int seatId = use->seatId;
	int64_t won = 0;
	Json blast = Of(seatId);
	blast.Set("wpId", Table().WeaponOf(seatId));
	if(subAction == "sbomb_burst") {
		int loc = params.At("loc").As<int>();
		Json caught = Strike(seatId, params.At("fIds"), CRAB_BURST, won);
		use->won += won;
		blast.Set("loc", loc);
		// The last one tells the whole.
		blast.Set("gain", {{"chip", loc ? won : use->won}});
		blast.Set("catchedFids", caught);
		Push("sbomb_burst", blast);
		if(!loc)
			uses.erase(use);
	}
	else if(subAction == "drammer_fire") {
		Json caught = Strike(seatId, params.At("fIds"), HAMMER_BLOW, won);
		blast.Set("gain", won);
		blast.Set("catchedFids", caught);
		Push("drammer_fire", blast);
		uses.erase(use);
	}
	// It was paid when it was won: the fish that it buries share that.
	else if(subAction == "rulaishenzhang_fire") {
		set<int> fishIds;
		for(const Json &id : params.At("fIds").Items())
			if(Table().KindOf(id.As<int>()))
				fishIds.insert(id.As<int>());
		Json caught = Json::Object();
		for(int id : fishIds) {
			caught.Set(to_string(id), use->won / int64_t(fishIds.size()));
			Table().Remove(id);
		}
		blast.Set("gain", use->won);
		blast.Set("catchedFids", caught);
		Push("rulaishenzhang_fire", blast);
		uses.erase(use);
	}
}

void SpecialWeapons::Begin(int seatId, int skillId, bool isForDiamonds)
{
	const char *cmd = skillId <= LASER4 ? "laser_use" : skillId == NBOMB ? "nbomb_use" : "supper_nbomb_use";
	if(seatId == Table().OwnSeat() && !Table().Sell(skillId == SUPER_NBOMB ? 3126 : skillId - 2000, isForDiamonds)) {
		Text why = skillId <= LASER4 ? "string_meiyoujiguang" + to_string(skillId - LASER1 + 1) : "string_zuanshibuzu";
		return Push(cmd, {{"reason", 1}, {"seatId", seatId}, {"msg_key", why}});
	}
	// A new one takes the place of the old.
	erase_if(uses, [=](const Use &use) { return use.seatId == seatId && use.skillId == skillId; });
	// A laser that nobody fires is taken back; a bomb waits.
	uses.push_back({.seatId = seatId, .skillId = skillId, .ends = skillId <= LASER4 ? Time::RealTime() + PATIENCE : FOR_EVER});
	Push(cmd, {{"reason", 0}, {"seatId", seatId}, {"skillId", skillId}, {"useDmd", isForDiamonds}});
}

void SpecialWeapons::AnswerDrill(int seatId, int skillId, const Text &subAction, const Json &params)
{
	Json told = Of(seatId);
	int fishId = params.At("drill_fishId").As<int>();
	auto use = Find(seatId, skillId, fishId);
	told.Set("drill_fishId", fishId);
	if(use == uses.end()) {
		told.Set("reason", 1);
		return Push("drill_fire", told);
	}
	Use &drill = *use;
	int64_t won = 0;
	told.Set("wpId", Table().WeaponOf(seatId));
	if(subAction == "drill_fire") {
		drill.isFired = true;
		drill.ends = Time::RealTime() + RUN;
		told.Set("reason", 0);
		told.Set("loc", params.At("loc"));
		Push("drill_fire", told);
	}
	else if(subAction == "drill_hit" && drill.energy > 0) {
		int fId = params.At("fId").As<int>();
		Strike(seatId, Json::Array({fId}), DRILL_HIT, won);
		drill.won += won;
		told.Set("fId", fId);
		told.Set("isCatched", won ? 1 : 0);
		told.Set("leftEnergy", --drill.energy);
		told.Set("gain", {{"chip", won}});
		Push("drill_hit", told);
		if(!drill.energy)
			EndDrill(drill);
	}
	else if(subAction == "drill_explode") {
		Json caught = Strike(seatId, params.At("fIds"), DRILL_BLAST, won);
		told.Set("gain", drill.won + won);
		told.Set("loc", params.At("loc"));
		told.Set("catchedFids", caught);
		Push("drill_explode", told);
		uses.erase(use);
	}
}

void SpecialWeapons::EndDrill(Use &drill)
{
	drill.energy = 0;
	drill.ends = Time::RealTime() + PATIENCE;
	Push("drill_over", {{"userId", Table().UserOf(drill.seatId)}, {"seatId", drill.seatId}, {"drill_fishId", drill.fishId}});
}

void SpecialWeapons::GiveDrill(int seatId, int fishId)
{
	uses.push_back({.seatId = seatId, .skillId = Table().KindOf(fishId) == 1401 ? DRILL : SUPER_DRILL, .fishId = fishId, .energy = ENERGY, .ends = Time::RealTime() + PATIENCE});
	Json got = Of(seatId);
	got.Set("fishId", fishId);
	Push("drill_get", got);
}

void SpecialWeapons::GiveBomb(int seatId, int fishId)
{
	uses.push_back({.seatId = seatId, .skillId = Table().KindOf(fishId) == 1402 ? SBOMB : SUPER_SBOMB, .fishId = fishId, .ends = Time::RealTime() + PATIENCE});
	Json got = Of(seatId);
	got.Set("fishId", fishId);
	got.Set("burstTimes", 4);
	Push("sbomb_get", got);
}

void SpecialWeapons::GiveHammer(int seatId, int fishId)
{
	uses.push_back({.seatId = seatId, .skillId = Table().KindOf(fishId) == 1403 ? HAMMER : SUPER_HAMMER, .fishId = fishId, .ends = Time::RealTime() + PATIENCE});
	Json got = Of(seatId);
	got.Set("gameId", 28);
	got.Set("fishId", fishId);
	Push("drammer_get", got);
}

void SpecialWeapons::GivePalm(int seatId, int fishId)
{
	int rounds = 1 + Table().Dice(5);
	int64_t chip = int64_t(40 + 45 * rounds) * FishBook::Cost(Table().WeaponOf(seatId));
	uses.push_back({.seatId = seatId, .skillId = PALM, .fishId = fishId, .won = chip, .ends = Time::RealTime() + PATIENCE});
	Table().Earn(seatId, chip);
	Json got = Of(seatId);
	got.Set("gameId", 28);
	got.Set("fishId", fishId);
	got.Set("rounds", rounds);
	got.Set("chip", chip);
	Push("rulaishenzhang_get", got);
}

void SpecialWeapons::GivePlate(int seatId, int fishId)
{
	// The better a field, the rarer.
	int index = min(Table().Dice(11), Table().Dice(11));
	int64_t cost = FishBook::Cost(Table().WeaponOf(seatId));
	Json scores = Json::Array();
	for(int multiple : PLATE)
		scores.Append(Json::Array({multiple * cost}));
	Table().Earn(seatId, PLATE[index] * cost);
	Json got = Of(seatId);
	got.Set("gameId", 28);
	got.Set("fishId", fishId);
	got.Set("score_list", scores);
	got.Set("choice_index", index);
	got.Set("gain", PLATE[index] * cost);
	Push("dragonplate_get", got);
}

void SpecialWeapons::Update()
{
	double now = Time::RealTime();
	erase_if(uses, [&](Use &use) {
		if(now < use.ends)
			return false;
		if(bool isDrill = use.skillId == DRILL || use.skillId == SUPER_DRILL; isDrill && use.isFired && use.energy) {
			EndDrill(use);
			return false;
		}
		if(use.skillId <= LASER4)
			Push("laser_release", {{"seatId", use.seatId}, {"win", use.won}});
		return true;
	});

	vector<int> robots = Table().Robots();
	if(robots.empty() || now < nextUse || server.books.notes.Has("calm"))
		return;
	if(exchange(nextUse, now + BETWEEN) == 0)
		return;
	int seatId = robots[size_t(Table().Dice(int(robots.size())))], skillId = LASER1 + Table().Dice(5);
	Begin(seatId, skillId, false);
	Push("game", {{"action", "send_robot_skill_msg"}, {"userId", Table().UserOf(seatId)}, {"skill_type", skillId}}, 1.2);
}
}
