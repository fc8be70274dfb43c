// Plays the first week of new players against the sandbox, in seconds, and tells what they met and when:
//     week              a hurried, a casual and a rich one
//     week casual       that one, with all that each day has brought
//     week casual 9     so many of them
// What is to be met is all that the sandbox can say (its messages), all events, fish, things, cannons and wings.
#include "Books.h"
#include "Cashier.h"
#include "Config.h"
#include "Files.h"
#include "FishBook.h"
#include "Random.h"
#include "SlotsServer.h"
#include "TablePlayer.h"
#include "Time.h"
#include "Timetable.h"

using namespace std;
using namespace Rivu;

namespace {
// Minutes a day, which part of them at machines, and dollars a day.
struct Style {
	const char *name;
	double minutes, atMachines;
	int64_t dollars;
};
constexpr Style STYLES[] = {{"hurried", 14, 0.3, 0}, {"casual", 25, 0.4, 0}, {"rich", 100, 0.45, 60}};
constexpr int DAYS = 7;

// What a player looks at in the halls, and takes wherever it can be had: cmd, action, parameters; "monopoly?" stands before what can only
// be reached while that is open. Numbers in brackets are tried one after the other.
constexpr const char *IN_LOBBY = R"(
menu_list
game new_activity
activity_fish update
activity_fish get_theme_info
month_checkin_fish update_new
month_checkin_fish checkin_new
game get_new_user_3day_gift_info
game get_new_user_3day_gift_reward
game get_new_user_3day_gift_leds
game get_free_coin_info
game get_free_coin_rewards type [1-3]
daily_quest update
daily_quest reward rewardLevel [1-5]
game get_achievement_info main_id [1-2]
game get_achievement_reward achievement_id [1-8]
module_tip update
game client_ctl_get_info
game push_gift_info
game success_five_star type 5
game buyFirecrackerByConch count 1
game getFirecracker
game get_vx_info
message list typeid 1
message receive msgid [100-140]
message read msgid 100 typeid 1
item_list
game prod_list
game get_gift_store_shelves
game get_rewards_by_store_free_chip
game gift_store_free_get
game get_pinball_info
game get_pinball_path b_pos [0-4]
game get_pinball_v1_info
game get_pinball_v1_path b_pos [0-4]
game pinball_v1_refresh_nofree_game
grow_up_fund? game grow_up_fund_list
grow_up_fund? game grow_up_fund_get_reward drawType 2
growth_gift? growth_gift info
growth_gift? growth_gift get packageId 1 levelId [0-4]
growth_gift? growth_gift get packageId 2 levelId [0-3]
game flap_your_face isPopup true
piggy_bank? game piggy_bank_get_info
magicbox? game get_magicbox_info
magicbox? game get_magicbox_rewards
magicbox? game magicbox_slot
artifact? game get_artifact_upgrade_conf
artifact? game get_artifact_info
game use_artifact itemId [13554-13556]
game get_privilege_add_ratio_info
activity_fish regatta
activity_fish regatta_take id [1-3]
slots_sdg? slots_seven_days_gift get_info
slots_sdg? slots_seven_days_gift get_rewards
charge? activity_fish reward activityId charge
cmp_rank competition_get_base_info
cmp_rank competition_get_rank_info
cmp_rank competition_get_task_reward
cmp_rank competition_last_rank_pop
cmp_rank competition_get_last_done_info
cmp_rank competition_get_last_rank_reward
cmp_rank competition_get_rule_desc
monopoly? game monopoly_map
monopoly? game monopoly_move
game monopoly_move
monopoly? game monopoly_move
game monopoly_move
monopoly? game monopoly_move
monopoly? game monopoly_task_get
captain? activity_fish captain game die
captain? activity_fish captain game wheel
game notify_peal_task_info
peal_present_gift? game peal_present_notice
game peal_present_reward task_id [1-7]
chinese_new_year? game enterCNYDefend
chinese_new_year? game dbs_get_info_by_charge
chinese_new_year? game dbs_get_reward_by_charge
chinese_new_year? game hitNian hitTimes 1
game hitNian hitTimes 1
chinese_new_year? game hitNian hitTimes 1
chinese_new_year? game getCNYRank
chinese_new_year? game getCNYSingleDamageRank
push_gift? game get_push_gift_reward
theme_task? activity_fish theme_get_task_reward theme_task_id [1-4]
theme_task? activity_fish theme_get_task_reward theme_task_id s[1-5]
theme_task? activity_fish theme_exchange_reward theme_exchange_id [1-6]
second_anniversary_lottery? game second_anniversary_lottery_reward lottery_type 1
second_anniversary_lottery? game second_anniversary_lottery_reward lottery_type 5
accumulate_charge? s_accumulate_charge get_info
accumulate_charge? s_accumulate_charge get_rewards_by_id reward_id 0
accumulate_charge? s_accumulate_charge get_rewards_by_all
slot_chip_lottery? game slot_chip_lottery_get_info bet_chip 20000
slot_chip_lottery? game slot_chip_lottery_do_lottery bet_chip 20000
share? get_share_info get_urls
share? get_share_info record_button
share? get_share_info share_complete_reward
festival? game new_year_checkin_info
festival? game new_year_checkin_reward checkin_id [1-7]
game member_daily_reward
bignian2018? game get_bigNianInfo
game server_big_nian_get_reward
game get_golden_pig_lottery_record
game activeGunCrg
game chgGunCrg crgId 2
game dressWing wingID [13901-13910]
game update_wing_info
game get_game_config config_type display_wing
game get_game_config config_type display_gun_crg
game wpForge spar 0
game weapon_privilege
game gift_level_up_get_info
game discount_gift_bkrpt
game discount_gift_lottery
store_deal? game store_deal_info
store_deal? game store_deal_lottery
game attention_reward_do_attention
user freeSetName
user setName name Mia
user setSex sex 1
user setPurl purl x
btn_code? user fishExCode giftsId SEABREEZE
game verifyUserId verifyUserId 10002
game present toUserId 10002 itemId 13106 count 1
game check_user to_uid 10002
message send_chat_msg to_uid 10002 msg_text Ahoy
item fish_buy itemId 13102 count 1
item fish_recycle itemId 13106 count 1
game synthetic_bomb
game crystalResolve itemId [13111-13114]
game user_laser_box itemId [3516-3519] boxType laser1
game use_wing_box itemId [13521-13526]
game batteryItemUse itemId 13123
game batteryItemUse itemId 13129
game batteryItemUse itemId 13550
game deal_new_battery_level_up itemId 3124 rareGunId 109
)";
constexpr const char *AT_MACHINES = R"(
hall get_slot_game_list
game slot_get_free_coin_info
game slot_get_free_coin_rewards type [1-3]
game slot_do_new_user_guide step [1-3]
game slot_do_new_user_task
game slot_do_novice_guide step 1
game slot_do_novice_task task_id [1-2]
game slot_fq_get_rewards task_id [101-103]
hall task_system_get_info
hall task_system_get_daily_reward
hall task_system_get_week_reward reward_id [1-2]
hall lucky_piggy_get_info
hall lucky_piggy_get_reward piggy_type [1-2] reward_id 1
hall daily_task_system_get_task_info
hall daily_task_system_get_pass_info
hall daily_task_system_get_pass_reward reward_score 10 purchase_type 0
slots_login_reward get_info_by_free
slots_login_reward get_info_by_pay
slots_login_reward do_lottery_by_free
slots_login_reward do_lottery_by_pay
slot_inbox get_info
slot_inbox read msgid 1
store_config_slot update
slot_inbox receive msgid [1-3]
cmp_rank competition_get_base_info
)";
// In the order in which one who spends money would want them, for coupons.
constexpr const char *WANTED[] = {"QX28TEXP000610102", "QX28_TEXMEMBER30", "QX28SLOT00009", "QX28SLOT00001", "QX28TEXPINBALL0050", "QX28TEXC0060001", "QX28TEXD0060001"};

// 0 where it says nothing of it.
int Number(const Json &of, const char *name)
{
	int32_t number = 0;
	ReadMember(of, false, name, number);
	return number;
}

List<Text> Words(const Text &line)
{
	istringstream in(line);
	List<Text> words;
	for(Text word; in >> word; )
		words.Add(word);
	return words;
}

Text KeyOf(const Json &message)
{
	const Json result = message.IsObject() ? message.At("result") : Json();
	Text action = result && result.IsObject() ? result.At("action").ToText() : "";
	return message.IsObject() ? message.At("cmd").ToText() + (action.empty() ? "" : "_" + action) : "";
}

// What the system does not do, though the game has ears for it: matches in the arena, the pirates' board, red envelopes that rain,
// phone credit, servers that are restarted by the clock, the older store. A line that broke, a second device and an unfired card bring the
// others, which no player of this bench has.
constexpr const char *NOT_HERE[] = {"cmptt_task_finish", "cmptt_task_rank", "cmptt_task_ready", "cmptt_task_start", "custom_rank", "game_attack_pirate", "game_get_pirate_daily_reward",
	"game_get_pirate_mission", "game_notify_pirate_daily_reward", "game_notify_pirate_info", "game_pirate_move", "item_fish_exchange", "led_chineseNewYear",
	"led_cmTbMatchAdvNotice", "led_grabingEvlp", "led_killPhonefareBoss", "led_phonefareBossStart", "led_prepareGrabEvlp", "led_severRestart", "led_shuihuReward", "led_smallNianComing",
	"led_zhounianLed", "banner_jackpot_no_num_banner", "user_hallNotice", "store_config_slot_update", "store_config_slot_order_transaction", "module_tip_report",
	"game_peal_present_open_check", "game_peal_present_res_info", "game_achievement_open", "fish_benefits_timesLeft", "fish_benefits_yesterday_send", "game_fish_sync", "killedFishes", "logout",
	"skill_return"};

// Whatever the sandbox can say to somebody, and which of that opens by itself.
struct Sayings {
	Sayings()
	{
		for(const auto &file : filesystem::directory_iterator(Paths::House() + "sandbox/messages")) {
			ifstream in(file.path());
			Json said = Json::Parse(Text(istreambuf_iterator<char>(in), {}));
			Text name = KeyOf(said.At("message"));
			// A list is a family that no part of the game hears.
			if(!said.At("message").IsArray() && ranges::find(NOT_HERE, name) == end(NOT_HERE))
				all.insert(name);
			if(said.Has("opens") && !said.Has("answers"))
				opens.insert(name);
		}
	}
	set<Text> all, opens;
};
const Sayings &Known()
{
	static const Sayings sayings;
	return sayings;
}

class Player {
public:
	struct Day {
		int64_t coins = 0;
		int cannon = 0, windows = 0;
		vector<Text> fresh;
	};

	explicit Player(const Style &style, unsigned seed) : style(style)
	{
		server->books.Begin();
		server->Open<TableServer>(1, seed);
		server->Open<SlotsServer>(seed);
		table.emplace(*server);
		table->hear = [this](const Json &said) { Hear(said); };
	}

	void Play()
	{
		constexpr double SITTING = 5, DAY = 86400;
		for(day = 0; day < DAYS; ++day) {
			double began = Time::RealTime();
			Ask("bind_user", "");
			Buy();
			for(double left = style.minutes; left > 0; left -= SITTING) {
				double here = min(left, SITTING) * 60;
				Look(IN_LOBBY);
				Fish(here * (1 - style.atMachines));
				Look(AT_MACHINES);
				Spin(here * style.atMachines);
			}
			days[size_t(day)].coins = server->books.Coins();
			days[size_t(day)].cannon = FishBook::Cost(Number(server->books.notes, "gunLevel"));
			Dull();
			Sandbox::opened += DAY - (Time::RealTime() - began);
		}
	}

	array<Day, DAYS> days;
	// On which day.
	map<Text, int> met;
	// The longest time without anything new, in seconds, and its day.
	pair<double, int> dull;
	double played = 0;
	int broke = 0;

private:
	void Dull() { dull = max(dull, pair(played - exchange(lastFresh, played), day + 1)); }
	void Meet(const Text &what)
	{
		if(!met.emplace(what, day + 1).second)
			return;
		days[size_t(day)].fresh.push_back(what);
		Dull();
	}

	void Hear(const Json &said)
	{
		const Json result = said.At("result");
		const Text key = KeyOf(said);
		if(result.IsObject() && (Number(result, "code") || Number(result, "reason")))
			return;
		Meet(key);
		days[size_t(day)].windows += Known().opens.contains(key);
		auto all = [&](const Json &list, const Text &kind, const char *member) {
			for(const Json &one : list.Items())
				Meet(kind + (member ? one.At(member) : one).ToText());
		};
		if(key == "activity_fish_update" || key == "activity_fish_get_theme_info")
			all(result.At("info"), "event ", "Id");
		else if(key == "new_activity_update")
			all(result.At("openNewAct"), "button ", nullptr);
		else if(key == "menu_list")
			all(result.At("menus"), "menu ", nullptr);
		else if(key == "game_activeGunCrg")
			all(result.At("crgIds"), "cannon ", nullptr);
		else if(key == "game_update_wing_info")
			for(const auto &[wing, left] : result.At("udata").At("wingsInfo").Members())
				Meet("wing " + wing);
		else if(key == "catch_success" && Number(result.IsObject() ? result : said, "seatId") == server->At<TableServer>().OwnSeat())
			Meet("a catch");
		else if(key == "hall_get_slot_game_list") {
			machines.clear();
			for(const Json &machine : result.At("info").Items())
				if(!Number(machine, "slot_state")) {
					machines.push_back(Number(machine, "slot_id"));
					Meet("machine " + machine.At("slot_name").ToText());
				}
		}
		else if(key == "catch_boss" && Number(result, "seatId") == server->At<TableServer>().OwnSeat())
			for(int round = 0; round <= Number(result, "rounds"); ++round)
				shows.push_back(Number(result, "fId"));
		else if(key == "newUserTaskInfo" && Number(result.At("new_user_task_info"), "isFinish"))
			isTaskDone = true;
	}

	void Ask(const Text &cmd, const Text &action, Json params = Json::Object())
	{
		if(!action.empty())
			params.Set("action", action);
		if(!params.Has("gameId"))
			params.Set("gameId", 28);
		server->OnRequest({{"cmd", cmd}, {"params", params}});
	}
	void Pass(double seconds)
	{
		constexpr double STEP = 0.25;
		for(double end = Time::RealTime() + seconds; Time::RealTime() < end; server->Update())
			Time::Advance(float(STEP));
		played += seconds;
	}

	// Numbers in brackets are tried one after the other.
	void Try(const Text &line)
	{
		if(size_t open = line.find('['), close = line.find(']'); open != Text::npos) {
			for(int number = stoi(line.substr(open + 1)); number <= stoi(line.substr(line.find('-', open) + 1)); ++number)
				Try(line.substr(0, open) + to_string(number) + line.substr(close + 1));
			return;
		}
		List<Text> words = Words(line);
		Json params = Json::Object();
		for(int i = 2; i + 1 < words.Size(); i += 2)
			params.Set(words.At(i), words.At(i + 1) == "true" ? Json(true) : Json(words.At(i + 1)));
		if(words.Size())
			Ask(words.At(0), words.Size() > 1 ? words.At(1) : "", params);
	}
	void Look(const char *deeds)
	{
		constexpr double A_MOMENT = 15;
		istringstream lines(deeds);
		for(Text line; getline(lines, line); ) {
			size_t mark = line.find('?');
			if(mark == Text::npos)
				Try(line);
			else if(Timetable::IsOpen(server->books, server->Now(), line.substr(0, mark)))
				Try(line.substr(mark + 1));
		}
		Pass(A_MOMENT);
		for(const auto &[thing, count] : server->books.Things())
			if(count > 0)
				Meet(thing);
	}

	// Whoever spends money does so when he comes.
	void Buy()
	{
		if(!style.dollars)
			return;
		Cashier &cashier = server->At<Cashier>();
		Ask("game", "prod_list");
		for(int64_t spent = 0; spent < style.dollars; spent += 6)
			cashier.Pay(cashier.Order("QX28T000601"));
		Pass(3);
		for(const char *product : WANTED)
			Ask("store_fish", "buy", {{"prodId", product}});
		Ask("growth_gift", "buy", {{"packageId", 1}});
		Ask("game", "piggy_bank_buy");
		Ask("hall", "daily_task_system_buy_pass");
	}

	// The strongest cannon that he can pay for a while.
	void ChooseCannon()
	{
		constexpr int64_t SHOTS = 250;
		for(int i = 0; i < 3; ++i)
			Ask("table_call2", "gup");
		int cannon = Number(server->books.notes, "gunLevel");
		while(cannon > 2101 && FishBook::Cost(cannon) * SHOTS > server->books.Coins())
			--cannon;
		Ask("table_call2", "gchg", {{"gLv", cannon}});
	}

	void Fish(double seconds)
	{
		constexpr double A_WHILE = 20;
		table->interval = 0.35;
		table->Sit();
		Pass(1);
		Ask("table_chat", "", {{"msg", "1"}, {"isFace", 1}});
		Ask("table_call", "smile", {{"smileId", 11301}, {"toSeatId", 2}});
		for(double left = seconds; left > 0; left -= A_WHILE) {
			ChooseCannon();
			for(const char *skill : {"5101", "5102", "5103"}) {
				Ask("table_call", "skill", {{"subAction", "use"}, {"skillId", skill}, {"useDmd", 0}});
				Ask("table_call", "skill", {{"subAction", "fish"}, {"skillId", skill}, {"fId", 1}});
			}
			Ask("table_call2", "chgGunCrg", {{"crgId", 1}});
			double began = Time::RealTime();
			if(!table->Play(min(left, A_WHILE))) {
				++broke;
				Ask("fish_benefits", "login");
				Pass(6);
				Ask("fish_benefits", "get");
				Ask("table_call2", "discount_gift_bkrpt");
			}
			played += Time::RealTime() - began;
			for(int fish : exchange(shows, {}))
				for(const char *show : {"boss_round_show", "fire_phoenix_dead"})
					Ask("table_call", show, {{"fishId", fish}, {"fIds", Json::Array()}});
			if(exchange(isTaskDone, false))
				Ask("table_call2", "new_user_task_reward");
			Ask("table_call2", "lottery_task");
			Ask("game", "update_lottery_types");
			Ask("game", "notify_peal_task_info");
		}
		table->Leave();
		Pass(1);
	}

	void Spin(double seconds)
	{
		constexpr double TAKES = 3.5;
		constexpr int64_t BETS[] = {100'000, 50'000, 20'000, 10'000, 5000}, SPINS = 60;
		if(machines.empty())
			return;
		int machine = machines[size_t(Random::Range(0, int(machines.size())))];
		Ask("game", "quick_start", {{"gameId", machine}});
		Pass(2);
		SlotsServer &hall = server->At<SlotsServer>();
		for(double end = played + seconds; played < end; Pass(TAKES)) {
			int64_t coins = server->books.Coins(), bet = *ranges::find_if(BETS, [&](int64_t one) { return one == BETS[size(BETS) - 1] || coins >= one * SPINS; });
			if(hall.Machine().HasOpenChoice())
				hall.Choose(Json::Object());
			else if(!hall.Machine().FreeSpins() && coins < bet * 4)
				break;
			else
				Ask("table_call", "spin", {{"gameId", machine}, {"bet", bet}});
		}
		Ask("table_call", "leave", {{"gameId", machine}});
	}

	const Style style;
	int day = 0;
	double lastFresh = 0;
	vector<int> machines, shows;
	bool isTaskDone = false;
	Obj<Sandbox> server = New<Sandbox>("");
	optional<TablePlayer> table;
};

void Tell(const Player &player, bool isWhole)
{
	for(int day = 0; day < DAYS; ++day) {
		const Player::Day &one = player.days[size_t(day)];
		printf("  day %d: %9lld coins, cannon %6d, %3zu new things, %d windows\n", day + 1, static_cast<long long>(one.coins), one.cannon, one.fresh.size(), one.windows);
		if(!isWhole)
			continue;
		for(const Text &what : one.fresh)
			printf("%s, ", what.c_str());
		printf("\n");
	}
	int windows = 0;
	for(const Player::Day &one : player.days)
		windows += one.windows;
	printf("  %.1f windows a minute; out of coins %d times; longest without anything new: %.0f minutes, on day %d\n  never met:", windows * 60 / player.played, player.broke,
		player.dull.first / 60, player.dull.second);
	for(const Text &what : Known().all)
		if(!player.met.contains(what))
			printf(" %s", what.c_str());
	printf("\n");
}
}

int main(int count, char **words)
{
	Config::Init();
	const double opened = Sandbox::opened;
	for(const Style &style : STYLES) {
		if(count > 1 && words[1] != Text(style.name))
			continue;
		for(int seed = 1, many = count > 2 ? stoi(words[2]) : 1; seed <= many; ++seed) {
			Sandbox::opened = opened;
			Player player(style, unsigned(seed));
			player.Play();
			printf("%s, %.0f minutes a day\n", style.name, style.minutes);
			Tell(player, count == 2);
			map<Text, int> said;
			for(const Text &line : Log::Take())
				if(line.starts_with("error") && !said[line.substr(0, 70)]++)
					printf("%s\n", line.c_str());
		}
	}
}
