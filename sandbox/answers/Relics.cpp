/*
 * Answers the client's requests about relics: the texts to show, the player's progress with each
 * kind, and a raise in level. One table of kinds feeds the first two answers, while levels, pieces
 * and bonuses come from Relics. A raise is replied to first and announced as news only if it
 * succeeded.
 */
#include "Relics.h"
#include "Answer.h"
#include "News.h"

namespace Rivu {
namespace {
	struct Kind {
		int id;
		const char *icon;
	};
	constexpr Kind KINDS[] = {{ItemId::RELIC_BELL, "icon_artifact_bell"}, {ItemId::RELIC_BASIN, "icon_artifact_basin"},
		{ItemId::RELIC_WING, "icon_artifact_wing"}};

}

ANSWER("game_get_artifact_upgrade_conf")
{
	Json conf = Json::Object(), tips = Json::Object();
	for(const Kind &kind : KINDS) {
		Text text = "string_artifact_" + std::to_string(kind.id) + "_";
		// The first text also stands for a relic without a level.
		conf.Set(Account::Item(kind.id), Json::Array({text + "1", text + "1", text + "2"}));
		tips.Set(Account::Item(kind.id), "string_itemdesc" + std::to_string(kind.id));
	}
	Reply({{"conf", conf}, {"tips", tips}});
}

ANSWER("game_get_artifact_info")
{
	Json all = Json::Array();
	for(const Kind &kind : KINDS) {
		int level = Relics::Level(account, kind.id), pieces = Relics::Pieces(account, kind.id),
			needed = Relics::PiecesNeeded(account, kind.id);
		// The state is 3 at the highest level and 2 at any other level but 0. Without a level it
		// is 1 once the pieces suffice, else 0.
		all.Append({{"itemId", Account::Item(kind.id)}, {"itemIcon", kind.icon}, {"itemName", "string_item" + std::to_string(kind.id)},
			{"level", level},
			{"state",
				level == Relics::HIGHEST ? 3
					: level              ? 2
										 : int(pieces >= needed)},
			{"currCount", pieces}, {"needCount", needed}, {"addition", Relics::BonusPercent(account, kind.id)}});
	}
	Reply({{"artifact_info", all}});
}

ANSWER("game_use_artifact")
{
	int id = params.At("itemId").As<int>() - ItemId::SERVER;
	bool isRaised = Relics::Upgrade(account, id);
	// Code 0 means success, 1 a refused upgrade.
	Reply({{"code", int(!isRaised)}});
	if(isRaised)
		News::Announce(server,
			"玩家" + account.notes.At("name").ToText() + "，解锁了" + std::to_string(Relics::Level(account, id)) + "级神器string_item" +
				std::to_string(id) + "，一瞬间风起云涌，天地变色！",
			3);
}
}
