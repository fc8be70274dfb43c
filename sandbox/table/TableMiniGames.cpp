#include "TableMiniGames.h"

#include "UnpaidWins.h"
#include "client/core/GameRules.h"
#include "engine/scene/Time.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	// The coins that the player turns over in the mermaid's game.
	constexpr int HIDDEN_COINS = 12;
	// How many witches the player may find under these coins.
	constexpr int WITCHES = 2;
	// The factors on the Phantom's wheel.
	constexpr int WHEEL_FACTORS[] = {2, 3, 4, 5, 6, 10};
	// How many shots' worth of fish bring one card.
	constexpr double SHOTS_PER_CARD = 2500;
	// The average coin in the mermaid's game, in stakes.
	constexpr int MEAN_COIN = 25;
	// The average factor of the Phantom's wheel, which stops on low factors more often.
	constexpr double MEAN_FACTOR = 3.6;
	constexpr double ROBOT_GAME_SECONDS = 22, ROBOT_WAIT_SECONDS = 8;

	// The stakes with which the cards were won, oldest first.
	const SavedValue<vector<int64_t>> CARD_STAKES{"cardStakes"};
}

ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	if(server.Feature<TableMiniGames>().DropCard(caught))
		caught.items.Append({{"itemId", ItemId::MINI_GAME_CARD}, {"count", 1}});
}

void TableMiniGames::OnSitDown()
{
	// UnpaidWins has paid the rest of an open game.
	game.isOpen = false;
	robotGames.clear();
	if(server.account.Read(CARDS))
		SendCards();
}

void TableMiniGames::Update()
{
	constexpr int64_t ROBOT_WIN = 5000;
	if(!Table().IsSeated())
		return;

	const double now = Time::RealTime();
	for(auto entry = robotGames.begin(); entry != robotGames.end();) {
		auto &[seatId, robotGame] = *entry;
		const bool isDue = now >= robotGame.nextTime;
		if(isDue && robotGame.hasBegun) {
			SendDraw(seatId, {.reward = FOUND_WITCH, .totalWin = ROBOT_WIN, .endsGame = true});
			entry = robotGames.erase(entry);
			continue;
		}

		if(isDue) {
			server.Send("mini_game_start",
				{
					{"seatId", seatId},
					{"reason", 0},
					{"cardId", int(MERMAID)},
					{"multi", 1},
					{"reward", Json::Array()},
				});
			robotGame = {now + ROBOT_GAME_SECONDS, true};
		}
		++entry;
	}
}

bool TableMiniGames::DropCard(const TableServer::Caught &caught)
{
	if(Table().IsQuiet() || !Table().rng.RollOneIn(SHOTS_PER_CARD / FishFacts::MeanMultiple(caught.kind)))
		return false;

	if(caught.isOwn) {
		server.account.Increase(CARDS);
		vector<int64_t> stakes = server.account.Read(CARD_STAKES);
		stakes.push_back(caught.shot.Cost());
		server.account.Write(CARD_STAKES, stakes);
	}
	else
		robotGames.try_emplace(caught.seatId, RobotGame{Time::RealTime() + ROBOT_WAIT_SECONDS});
	return true;
}

void TableMiniGames::Start()
{
	constexpr int64_t STAKE_PARTS = 10;
	const int seatId = Table().seats.OwnSeatId();
	if(server.account.Read(CARDS) < 1) {
		server.Send("mini_game_start", {{"seatId", seatId}, {"reason", Sandbox::REFUSED}});
		return SendCards();
	}

	// The stake is the shot that has won the card; for a card that was a gift, the player's current shot.
	const vector<int64_t> stakes = server.account.Read(CARD_STAKES);
	const int64_t stake = stakes.empty() ? ConfigTables::WeaponCost(Table().seats.At(seatId).weaponId) : stakes.front();
	game = {
		.kind = Game(server.account.Find(TestSettings::CARD_GAME).value_or(game.kind == CHESTS ? MERMAID : CHESTS)),
		.isOpen = true,
		.prizeUnit = max<int64_t>(stake / STAKE_PARTS, 1),
	};

	Json start{{"seatId", seatId}, {"reason", 0}, {"cardId", int(game.kind)}, {"multi", game.prizeUnit}};
	Json chests = Json::Array();
	for(int coins : GameRules::CHEST_COINS)
		chests.Append(coins);
	start.Set(game.kind == MERMAID ? "reward" : "reward1", chests);
	if(game.kind == CHESTS)
		start.Set("reward2", int(size(WHEEL_FACTORS)));
	server.Send("mini_game_start", start);
}

// The player chooses the position; the server draws what is there.
void TableMiniGames::DrawPrize(int position)
{
	// A client that has missed the answer asks again.
	if(auto before = ranges::find(game.drawn, position, &Draw::position); game.kind == MERMAID && before != game.drawn.end())
		return SendDraw(Table().seats.OwnSeatId(), *before);

	const int positions = game.kind == MERMAID ? HIDDEN_COINS : int(size(GameRules::CHEST_COINS));
	const bool isOnBoard = position >= 0 && position < positions;
	const bool isOver = game.kind == CHESTS && !game.drawn.empty();
	if(!game.isOpen || !isOnBoard || isOver)
		return Refuse("draw");

	// The card is spent with the first draw.
	if(game.drawn.empty())
		SpendCard();

	Draw draw = game.kind == CHESTS ? OpenChest() : TurnCoin();
	draw.position = position;
	draw.totalWin = game.paidCoins;
	game.drawn.push_back(draw);
	SendDraw(Table().seats.OwnSeatId(), draw);
}

void TableMiniGames::Spin()
{
	if(!game.isOpen || game.kind != CHESTS || game.drawn.empty())
		return Refuse("spin");

	// Higher factors are rarer.
	const int field = min(Table().rng.Below(int(size(WHEEL_FACTORS))), Table().rng.Below(int(size(WHEEL_FACTORS))));
	const int64_t win = PayPrize(game.paidCoins * (WHEEL_FACTORS[field] - 1));
	game.isOpen = false;
	UnpaidWins::Set(server.account, UnpaidWins::CARDS);

	server.Send("miniGame",
		{
			{"action", "spin"},
			{"seatId", Table().seats.OwnSeatId()},
			{"reason", 0},
			{"reward", field},
			{"win", win},
			{"totalWin", game.paidCoins},
		});
}

void TableMiniGames::SendCards()
{
	server.Send("miniGame_info",
		{
			{"level", 1},
			{"cardNum", server.account.Read(CARDS)},
			{"multi", game.prizeUnit},
			{"roomId", Table().CurrentRoomId().value_or(0)},
		});
}

int64_t TableMiniGames::PayPrize(int64_t coins)
{
	game.paidCoins += coins;
	if(coins)
		Table().seats.PayWin(Table().seats.OwnSeatId(), coins, "cards");
	return coins;
}

void TableMiniGames::SpendCard()
{
	server.account.Increase(CARDS, -1);
	vector<int64_t> stakes = server.account.Read(CARD_STAKES);
	if(!stakes.empty())
		stakes.erase(stakes.begin());
	server.account.Write(CARD_STAKES, stakes);
}

TableMiniGames::Draw TableMiniGames::OpenChest()
{
	const int coins = Table().rng.Pick(GameRules::CHEST_COINS);
	const int64_t win = PayPrize(coins * game.prizeUnit);
	UnpaidWins::Set(server.account, UnpaidWins::CARDS, {{CurrencyId::COINS, llround(double(game.paidCoins) * (MEAN_FACTOR - 1))}});
	return {.reward = coins, .win = win, .endsGame = true};
}

TableMiniGames::Draw TableMiniGames::TurnCoin()
{
	// With this one.
	const int turned = int(game.drawn.size()) + 1;
	const int coinsLeft = HIDDEN_COINS - turned + 1;
	// No witch lies under the first coin.
	const int hiddenWitches = WITCHES - game.FoundWitches();
	const bool isLucky = server.account.Read(TestSettings::LUCK);
	const bool isWitch = isLucky ? turned % 4 == 0 : turned > 1 && Table().rng.Below(coinsLeft) < hiddenWitches;

	Draw draw{.reward = FOUND_WITCH};
	if(!isWitch) {
		constexpr int MERMAID_ONE_IN = 3;
		draw.reward = Table().rng.RollOneIn(MERMAID_ONE_IN) ? FOUND_MERMAID : FOUND_COINS;
		const int stakes = draw.reward == FOUND_MERMAID ? 30 + 10 * Table().rng.Below(4) : 10 + 5 * Table().rng.Below(3);
		draw.win = PayPrize(game.prizeUnit * stakes);
	}

	const int witchesLeft = hiddenWitches - isWitch;
	draw.endsGame = !witchesLeft || turned == HIDDEN_COINS;
	if(draw.endsGame)
		game.isOpen = false;

	// The average number of coins before the last witch.
	const int64_t meanCoins = draw.endsGame ? 0 : (coinsLeft - 1 - witchesLeft) * witchesLeft / (witchesLeft + 1);
	Account::Counts unpaid;
	if(meanCoins)
		unpaid[CurrencyId::COINS] = meanCoins * MEAN_COIN * game.prizeUnit;
	UnpaidWins::Set(server.account, UnpaidWins::CARDS, unpaid);
	return draw;
}

void TableMiniGames::SendDraw(int seatId, const Draw &draw)
{
	server.Send("miniGame",
		{
			{"action", "draw"},
			{"seatId", seatId},
			{"reason", 0},
			{"reward", draw.reward},
			{"win", draw.win},
			{"totalWin", draw.totalWin},
			{"isEnd", int(draw.endsGame)},
			{"loc", draw.position},
		});
}

ANSWER("table_call2_miniGame")
{
	Text subAction, loc;
	READ(params, subAction, loc);
	TableMiniGames &games = Feature<TableMiniGames>();
	if(subAction == "start")
		games.Start();
	else if(subAction == "draw")
		games.DrawPrize(Texts::ToInt32(loc));
	else if(subAction == "spin")
		games.Spin();
}
}
