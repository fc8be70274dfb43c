/*
 * Tells clients about the three relics and raises their levels. The first two answers walk the
 * same table, one for the texts and one for the player's progress. Levels, pieces and costs all
 * come from Relics, so nothing is saved here. The last answer leaves the upgrade to Relics,
 * replies with its result, and announces a success in the news.
 */
#include "engine/core/Format.h"
#include "sandbox/Answer.h"
#include "sandbox/shared/News.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	struct RelicInfo {
		int id;
		const char *icon;
	};
	constexpr RelicInfo RELICS[] = {
		{ItemId::RELIC_BELL, "icon_artifact_bell"},
		{ItemId::RELIC_BASIN, "icon_artifact_basin"},
		{ItemId::RELIC_WING, "icon_artifact_wing"},
	};

	// A relic's state, by the numbers that clients know.
	int StateOf(const Account &account, int relic)
	{
		enum { LOCKED, READY, RAISED, COMPLETE };
		// The highest level must be tested first, as it would also pass the next test and read as
		// RAISED. READY is only for relics without a level: one that was raised stays RAISED, even
		// with enough pieces for the next step.
		if(Relics::Level(account, relic) == Relics::HIGHEST_LEVEL)
			return COMPLETE;
		if(Relics::Level(account, relic))
			return RAISED;
		return Relics::Pieces(account, relic) >= Relics::PiecesNeeded(account, relic) ? READY : LOCKED;
	}
}

ANSWER("game_get_artifact_upgrade_conf")
{
	Json config = Json::Object();
	Json tips = Json::Object();
	for(const RelicInfo &relic : RELICS) {
		// Gives texts that end in 1, 1 and 2, so that the level can serve as the index.
		Text text = "string_artifact_" + to_string(relic.id) + "_";
		// The first text also stands for a relic without a level.
		config.Set(Account::NameOf(relic.id), Json::Array({text + "1", text + "1", text + "2"}));
		tips.Set(Account::NameOf(relic.id), "string_itemdesc" + to_string(relic.id));
	}
	Reply({{"conf", config}, {"tips", tips}});
}

ANSWER("game_get_artifact_info")
{
	Json relics = Json::Array();
	for(const RelicInfo &relic : RELICS) {
		relics.Append({
			{"itemId", Account::NameOf(relic.id)},
			{"itemIcon", relic.icon},
			{"itemName", "string_item" + to_string(relic.id)},
			{"level", Relics::Level(account, relic.id)},
			{"state", StateOf(account, relic.id)},
			{"currCount", Relics::Pieces(account, relic.id)},
			{"needCount", Relics::PiecesNeeded(account, relic.id)},
			{"addition", Relics::BonusPercent(account, relic.id)},
		});
	}

	Reply({{"artifact_info", relics}});
}

ANSWER("game_use_artifact")
{
	constexpr double NEWS_DELAY_SECONDS = 3;
	int id = ItemId::FromServer(params.At("itemId").As<ServerItemId>());
	const bool isRaised = Relics::Upgrade(account, id);
	Reply({{"code", Sandbox::ResultCode(isRaised)}});
	if(isRaised) {
		// The level is read after the upgrade, so the sentence names the new one.
		News::AnnounceSentence(server,
			Texts::Format("玩家{0}，解锁了{1}级神器{2}，一瞬间风起云涌，天地变色！",
				{account.Read(Saved::NAME), Relics::Level(account, id), "string_item" + to_string(id)}),
			NEWS_DELAY_SECONDS);
	}
}
}
