// The server decides the odds, but the game shows some of them in advance, and explains them in its rules.
#include "client/core/MachineRules.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/slots/machines/dragon_tide/DuduvidUvudovaModel.h"
#include "client/slots/machines/jade_emperor/VaziravurModel.h"
#include "client/slots/machines/piggy_vault/PiggybankModel.h"
#include "client/tables/Config.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Texts.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/slots/Machines.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

#include <regex>

using namespace std;
using namespace Rivu;

namespace {
// Relative to the project's root: LineOf puts the root in front to read the file, while failures
// name the path as it is.
constexpr const char *LANGUAGE_TABLE = "content/config/ct_language_key";

// The line of that table which has this text.
int LineOf(const char *key)
{
	const Text table = Files::ReadText(Paths::Root() + LANGUAGE_TABLE);
	// The newline and the tab make sure that the whole key matches. Otherwise a longer key that
	// contains this one could be found first.
	const size_t start = table.find(Text("\n") + key + "\t");
	return start == Text::npos ? 1 : int(2 + ranges::count(table.substr(0, start), '\n'));
}

// "5 gates: 1,000 coins" has 5 and 1000. Digits in a word are no number.
vector<int64_t> NumbersIn(const Text &words)
{
	// The word boundary skips the 2 of "x2". A comma belongs to the number only if a digit follows
	// at once: "3, 4" gives two numbers, but "3,4" would be read as 34.
	const regex number(R"(\b\d+(,\d+)*)");
	vector<int64_t> numbers;
	for(sregex_iterator found(words.begin(), words.end(), number), end; found != end; ++found)
		numbers.push_back(stoll(Texts::Replace(found->str(), ",", "")));
	return numbers;
}
}

TEST(MachineRules, CoinsThatPassByAreWorthWhatTheyPay)
{
	// The model has to come by reference: it is passed before the player enters the machine, and
	// the worths are read afterwards.
	auto compare = [](const char *machine, const auto &model) {
		SlotsPlayer player(machine);
		// The rules give worths as multiples of the bet: a worth of 5 at a bet of 100 has to pay
		// 500 coins.
		const Json odds = Machines::ReadRules(machine).At("holdGame");
		for(const auto &[code, worth] : odds.At("worths").Members())
			EXPECT_EQ(model.GetWinCoins(stoi(code)), worth.As<int64_t>() * NS_SLOTS::SlotsModel::Inst().GetBetPower()) << machine << code;
		EXPECT_EQ(odds.At("coinsToBegin").As<int>(), HoldGameRules::SYMBOLS_TO_BEGIN);
	};
	compare("Vaziravur", NS_VAZIRAVUR::VaziravurModel::Inst());
	compare("DuduvidUvudova", NS_SLOTS::DuduvidUvudovaModel::Inst());
}

// A server may pay other jackpots than the client expects: the symbols tell what it pays.
TEST(MachineRules, JackpotSymbolsAreWorthWhatTheServerPays)
{
	// The machine is entered for the sake of the bet, by which the models multiply the jackpots.
	SlotsPlayer player("Vaziravur");
	const Json reply{{"jackpot_multiple", {{"mini", 70}, {"grand", 9000}}}};
	// Models of their own, so the invented jackpots do not stay in the singletons that other tests
	// use.
	auto jade = New<NS_VAZIRAVUR::VaziravurModel>();
	auto tide = New<NS_SLOTS::DuduvidUvudovaModel>();
	auto pigs = New<NS_PIGGYBANK::PiggybankModel>();
	jade->ReadReply(reply);
	tide->ReadReply(reply);
	pigs->ReadReply(reply);

	const int64_t bet = NS_SLOTS::SlotsModel::Inst().GetBetPower();
	// The mini jackpot has the code 1531 here and 1511 in the next machine, while 1514 is the
	// grand one in both. At a bet of 100 the mini one is worth 70 * 100 = 7000.
	EXPECT_EQ(jade->GetWinCoins(1531), 70 * bet);
	EXPECT_EQ(jade->GetWinCoins(1514), 9000 * bet);
	EXPECT_EQ(tide->GetWinCoins(1511), 70 * bet);
	EXPECT_EQ(tide->GetWinCoins(1514), 9000 * bet);
	EXPECT_EQ(pigs->GetPrize("mini"), 70 * bet);
	EXPECT_EQ(pigs->GetPrize("grand"), 9000 * bet);
}

TEST(MachineRules, PiggyBanksPromiseWhatTheyBring)
{
	SlotsPlayer player("Dazurizur");
	const Json odds = Machines::ReadRules("Dazurizur");
	NS_PIGGYBANK::PiggybankModel &model = NS_PIGGYBANK::PiggybankModel::Inst();
	EXPECT_EQ(odds.At("pigs").At("pigsToBegin").As<int>(), HoldGameRules::SYMBOLS_TO_BEGIN);

	for(int banks = 3; banks <= 5; ++banks) {
		MachineLogic::Cells cells(5, vector<int>(3, 1001));
		// Puts one S on top of each of the first reels: for banks = 4 these are cells[0][0] to
		// cells[3][0]. All others stay 1001, so the board has exactly as many S as banks.
		for(int column = 0; column < banks; ++column)
			cells[column][0] = odds.At("symbols").At("S").As<int>();
		Arrange(NS_SLOTS::SlotsModel::Inst().lastResult).viewReels = cells;
		// The two counts below are asked for only after the model has read the new board.
		model.SetupResultData();
		EXPECT_EQ(model.getFreeGameCntByScatterCnt(), odds.At("freeGames").At(to_string(banks)).As<int>());
		EXPECT_EQ(model.getBonusGameCntByScatterCnt(), odds.At("pigs").At("spins").At(to_string(banks)).As<int>());
	}
}

TEST(MachineRules, ChoicesPromiseWhatTheyBring)
{
	for(auto [machine, window] : {pair("DuduvidUvudova", "FreeChooseWindow"), {"Zavovizivav", "TransToFree"}}) {
		SlotsPlayer player(machine, SlotsServer::BY_CHANCE);
		// The bundle is named without a machine, so the player has to be in the right one before
		// the prefab is loaded.
		Ref<Node> choices = Asset::LoadPrefab(Popup::Root(), NS_SLOTS::Slots::Bundle("prefab"), window);

		for(const char *choice : {"1", "2", "3"}) {
			const Json brings = Machines::ReadRules(machine).At("choices").At(choice);
			Ref<Node> card = choices->Find("anchor/choice"s + choice);
			// Some cards keep their numbers together.
			if(Ref<Node> numbers = card->Find("Default"))
				card = numbers;
			EXPECT_EQ(card->Find("number")->Get<Label>()->text, brings.At("free").ToText()) << machine << choice;

			// A card tells either its two wild factors, as in "x2  x3", or its ways. These are the
			// rows to the power of five, one factor for each reel: 4 rows make 4 * 4 * 4 * 4 * 4 =
			// 1024 ways.
			if(brings.Has("wilds")) {
				EXPECT_EQ(card->Find("wilds")->Get<Label>()->text,
					"x" + brings.At("wilds").At(0).ToText() + "  x" + brings.At("wilds").At(1).ToText());
			}
			else
				EXPECT_EQ(card->Find("ways/count")->Get<Label>()->text, Numbers::Format(llround(pow(brings.At("rows").As<int>(), 5))));
		}
		// It was loaded without opening a window, so no closing removes it before the next
		// machine's turn.
		Destroy(choices);
	}
}

TEST(MachineRules, HelpTextsAgreeWithTheOdds)
{
	struct HelpText {
		const char *key, *machine;
		// Where the odds have the numbers of the text, in the text's order.
		vector<vector<const char *>> places;
	};
	const HelpText TEXTS[] = {
		{"string_christmas_free_text", "Christmas", {{"freeGames", "3"}, {"freeGames", "4"}, {"freeGames", "5"}}},
		{"string_zivezarevod_free_text", "ZivezaRevod", {{"freeGames", "3"}, {"freeGames", "4"}, {"freeGames", "5"}}},
		{"string_zivezarevod_ten_text", "ZivezaRevod", {{"jackpots", "grand"}}},
		{"string_jade_free_text", "Vaziravur", {{"freeGames", "3"}, {"freeGames", "4"}, {"freeGames", "5"}, {"moreFreeGames"}}},
		{"string_pigs_choice_text", "Dazurizur",
			{{"freeGames", "3"}, {"freeGames", "4"}, {"freeGames", "5"}, {"pigs", "spins", "3"}, {"pigs", "spins", "4"},
				{"pigs", "spins", "5"}}},
		{"string_duduvid_free_text", "DuduvidUvudova", {{"moreFreeGames"}}},
		{"string_duduvid_full_text", "DuduvidUvudova", {{"jackpots", "grand"}}},
		{"string_zavo_cakes_text", "Zavovizivav",
			{{"jackpots", "mini"}, {"jackpots", "minor"}, {"jackpots", "major"}, {"jackpots", "grand"}}},
		{"string_fruit_free_text", "VudozOdidudu", {{"freeGames"}, {"multiplier"}, {"moreFreeGames"}}},
		{"string_vadudodavuz_rewards_text", "VadudodAvuz", {{"rewards", "7"}, {"freeGames"}}},
		{"string_vadudodavuz_free_text", "VadudodAvuz", {{"moreFreeGames"}}},
	};

	for(const auto &[key, machine, places] : TEXTS) {
		vector<int64_t> odds;
		for(const vector<const char *> &place : places) {
			// Starts again from the whole rules for each place, since the loop below walks down to
			// a single number: {"pigs", "spins", "3"} ends at the spins for three pigs.
			Json value = Machines::ReadRules(machine);
			for(const char *name : place)
				value = value.At(name);
			odds.push_back(value.As<int64_t>());
		}
		// The lists must agree in length and order too. A text that also named the 3 symbols
		// needed, before its counts of games, would have one number too many and fail.
		if(const vector<int64_t> told = NumbersIn(Config::Str(key)); told != odds) {
			// Reports the failure at the text's line in the language table instead of here, as
			// that is where the words are.
			ADD_FAILURE_AT(LANGUAGE_TABLE, LineOf(key))
				<< key << " tells " << testing::PrintToString(told) << ", and sandbox/slots/machines/" << machine << ".json has "
				<< testing::PrintToString(odds);
		}
	}
}
