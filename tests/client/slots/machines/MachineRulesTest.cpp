// The server decides the odds, but the game shows some of them in advance, and explains them in its rules.
#include "client/core/MachineRules.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/slots/machines/dragon_tide/DuduvidUvudovaModel.h"
#include "client/slots/machines/jade_emperor/VaziravurModel.h"
#include "client/slots/machines/piggy_vault/PiggybankModel.h"
#include "client/tables/Config.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/slots/Machines.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;

TEST(MachineRules, CoinsThatPassByAreWorthWhatTheyPay)
{
	auto compare = [](const char *machine, const auto &model) {
		SlotsPlayer player(machine);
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
	SlotsPlayer player("Vaziravur");
	const Json reply{{"jackpot_multiple", {{"mini", 70}, {"grand", 9000}}}};
	auto jade = New<NS_VAZIRAVUR::VaziravurModel>();
	auto tide = New<NS_SLOTS::DuduvidUvudovaModel>();
	auto pigs = New<NS_PIGGYBANK::PiggybankModel>();
	jade->ReadReply(reply);
	tide->ReadReply(reply);
	pigs->ReadReply(reply);

	const int64_t bet = NS_SLOTS::SlotsModel::Inst().GetBetPower();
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
		for(int column = 0; column < banks; ++column)
			cells[column][0] = odds.At("symbols").At("S").As<int>();
		Arrange(NS_SLOTS::SlotsModel::Inst().lastResult).viewReels = cells;
		model.SetupResultData();
		EXPECT_EQ(model.getFreeGameCntByScatterCnt(), odds.At("freeGames").At(to_string(banks)).As<int>());
		EXPECT_EQ(model.getBonusGameCntByScatterCnt(), odds.At("pigs").At("spins").At(to_string(banks)).As<int>());
	}
}

TEST(MachineRules, ChoicesPromiseWhatTheyBring)
{
	for(auto [machine, window] : {pair("DuduvidUvudova", "FreeChooseWindow"), {"Zavovizivav", "TransToFree"}}) {
		SlotsPlayer player(machine, SlotsServer::BY_CHANCE);
		Ref<Node> choices = Asset::LoadPrefab(Popup::Root(), NS_SLOTS::Slots::Bundle("prefab"), window);

		for(const char *choice : {"1", "2", "3"}) {
			const Json brings = Machines::ReadRules(machine).At("choices").At(choice);
			Ref<Node> card = choices->Find("anchor/choice"s + choice);
			// Some cards keep their numbers together.
			if(Ref<Node> numbers = card->Find("Default"))
				card = numbers;
			EXPECT_EQ(card->Find("number")->Get<Label>()->text, brings.At("free").ToText()) << machine << choice;

			if(brings.Has("wilds")) {
				EXPECT_EQ(card->Find("wilds")->Get<Label>()->text,
					"x" + brings.At("wilds").At(0).ToText() + "  x" + brings.At("wilds").At(1).ToText());
			}
			else
				EXPECT_EQ(card->Find("ways/count")->Get<Label>()->text, Numbers::Format(llround(pow(brings.At("rows").As<int>(), 5))));
		}
		Destroy(choices);
	}
}

// Compares all numbers in the texts of the rules, in their order, with the odds.
TEST(MachineRules, HelpTextsAgreeWithTheOdds)
{
	auto numbers = [](const char *key) {
		vector<int64_t> all;
		const Text text = Config::Str(key) + " ";
		for(size_t i = 0; i < text.size();) {
			if(!isdigit(text[i]) || (i && (isalpha(text[i - 1]) || isdigit(text[i - 1])))) {
				++i;
				continue;
			}

			int64_t number = 0;
			for(; isdigit(text[i]) || (text[i] == ',' && isdigit(text[i + 1])); ++i)
				number = text[i] == ',' ? number : number * 10 + text[i] - '0';
			all.push_back(number);
		}
		return all;
	};

	auto valuesOf = [](const Json &odds, const vector<const char *> &names) {
		vector<int64_t> values;
		for(const char *name : names)
			values.push_back(odds.At(name).As<int64_t>());
		return values;
	};

	// Reports a difference at the text's own line.
	auto compare = [&](const char *key, const char *machine, const vector<int64_t> &values) {
		const Text table = "content/config/ct_language_key", all = Files::ReadBytes(Paths::Root() + table);
		const auto before = ptrdiff_t(min(all.find(Text("\n") + key + "\t"), all.size()));
		if(const vector<int64_t> told = numbers(key); told != values) {
			ADD_FAILURE_AT(table.c_str(), int(2 + count(all.begin(), all.begin() + before, '\n')))
				<< key << " tells " << testing::PrintToString(told) << ", and sandbox/slots/machines/" << machine << ".json has "
				<< testing::PrintToString(values);
		}
	};

	const Json candies = Machines::ReadRules("Christmas");
	const Json jade = Machines::ReadRules("Vaziravur");
	const Json pigs = Machines::ReadRules("Dazurizur");
	const Json dance = Machines::ReadRules("ZivezaRevod");
	const Json tide = Machines::ReadRules("DuduvidUvudova");
	const Json moon = Machines::ReadRules("Zavovizivav");
	const vector<const char *> scatters{"3", "4", "5"};

	compare("string_christmas_free_text", "Christmas", valuesOf(candies.At("freeGames"), scatters));
	compare("string_zivezarevod_free_text", "ZivezaRevod", valuesOf(dance.At("freeGames"), scatters));

	vector<int64_t> gates = valuesOf(jade.At("freeGames"), scatters);
	gates.push_back(jade.At("moreFreeGames").As<int64_t>());
	compare("string_jade_free_text", "Vaziravur", gates);

	vector<int64_t> banks = valuesOf(pigs.At("freeGames"), scatters);
	ranges::copy(valuesOf(pigs.At("pigs").At("spins"), scatters), back_inserter(banks));
	compare("string_pigs_choice_text", "Dazurizur", banks);

	compare("string_duduvid_free_text", "DuduvidUvudova", vector{tide.At("moreFreeGames").As<int64_t>()});
	compare("string_duduvid_full_text", "DuduvidUvudova", valuesOf(tide.At("jackpots"), {"grand"}));
	compare("string_zavo_cakes_text", "Zavovizivav", valuesOf(moon.At("jackpots"), {"mini", "minor", "major", "grand"}));

	const Json fruit = Machines::ReadRules("VudozOdidudu");
	const Json drums = Machines::ReadRules("VadudodAvuz");
	compare("string_fruit_free_text", "VudozOdidudu", valuesOf(fruit, {"freeGames", "multiplier", "moreFreeGames"}));
	compare("string_vadudodavuz_rewards_text", "VadudodAvuz",
		vector{drums.At("rewards").At("7").As<int64_t>(), drums.At("freeGames").As<int64_t>()});
	compare("string_vadudodavuz_free_text", "VadudodAvuz", valuesOf(drums, {"moreFreeGames"}));
	compare("string_zivezarevod_ten_text", "ZivezaRevod", valuesOf(dance.At("jackpots"), {"grand"}));
}
