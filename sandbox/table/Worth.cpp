#include "Worth.h"

#include "ItemId.h"
#include "Levels.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "SpecialWeapons.h"
#include "Spins.h"

namespace Rivu {
int64_t Worth::Shot(const Books &books) { return ConfigTables::Cost(ReadNote<int>(books, "gunLevel")); }

double Worth::Of(const Books &books, int itemId, double count)
{
	if(itemId == Money::COINS)
		return count;
	int skill = ConfigTables::Cell("ct_item", "skill_id", itemId);
	TableServer::Shot shot{ReadNote<int>(books, "gunLevel"), 1};
	bool isCard = skill >= SpecialWeapons::LASER1 && skill <= SpecialWeapons::SUPER_NBOMB;
	return count * std::max(isCard ? SpecialWeapons::ShotsOf(skill, shot) * double(shot.Cost()) : 0, double(ConfigTables::Cell("ct_item", "value", itemId)));
}

namespace {
	constexpr const char *MEASURE = "giftShot", *MEASURED = "giftShotOf";

	struct GiftMeasure : ServerFeature {
		explicit GiftMeasure(Sandbox &server) : ServerFeature(server) { Update(); }
		void Update() override
		{
			// One dear spin is no habit.
			constexpr int64_t HABIT = 100, SHOTS = 10;
			Books &books = server.books;
			if(ServerDay::Has(books, server.Now(), MEASURED))
				return;
			double last = ServerDay::Before(books, server.Now());
			int64_t bet = ServerDay::Done(books, last, ServerDay::STAKED) / std::max(ServerDay::Done(books, last, ServerDay::SPINS), HABIT);
			books.notes.Set(MEASURE, std::max(Worth::Shot(books), bet / SHOTS));
			books.notes.Set(MEASURED, ServerDay::Number(server.Now()));
			books.notes.Set(Levels::LEAST_FREE_COINS, Worth::Grown(books, 0));
		}
	};
}

int64_t Worth::Gift(const Books &books, double shots, int64_t least)
{
	double coins = std::max(shots * double(ReadNote(books, MEASURE, Shot(books))), 1.), digits = std::pow(10, std::max(std::floor(std::log10(coins)) - 1, 0.));
	return std::max<int64_t>(std::llround(coins / digits) * int64_t(digits), least);
}

int64_t Worth::Grown(const Books &books, int64_t coins)
{
	constexpr double SHOTS = 6, A_SHOT_MORE = 25'000;
	return Gift(books, SHOTS + double(coins) / A_SHOT_MORE, coins);
}

void Worth::MeasureGifts(Sandbox &server) { server.At<GiftMeasure>(); }

SPUN { ServerDay::Count(server.books, server.Now(), ServerDay::STAKED, spun.paid); }
}
