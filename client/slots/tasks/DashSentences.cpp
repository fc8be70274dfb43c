// The server describes the tasks of the daily dash in Chinese.
#include "DashChain.h"
#include "client/tables/SentencePatterns.h"

namespace NS_SLOTS {
// The table is static, so it is built at the first call and then kept. The numbers stand in the
// order of each sentence: {0} is the coins in "特殊游戏赢{0}金币{1}次", but the count in "{0}次下注赢{1}金币".
Text SlotsDailyDashTask::Translate(const Text &description)
{
	static const SentencePatterns sentences(
		{
			"下注{0}金币",
			"赢{0}金币",
			"特殊游戏赢{0}金币{1}次",
			"特殊游戏赢{0}金币",
			"{0}次下注赢{1}金币",
			"{0}次取得两连胜",
			"获得{0}次Mega Win",
			"获得{0}次Big Win",
			"获得{0}次Super Win",
			"获得{0}次Apocalyptic Win",
			"下注{0}次",
			"获得{0}次特殊游戏",
			"最大赌注下注{0}次",
			"赢{0}次",
			"完成{0}次特殊游戏",
			"用大于{0}的押注旋转{1}次",
			"用大于{0}的押注赢{1}次",
			"用大于{0}的押注获得{1}次特殊游戏",
		},
		SentencePatterns::NUMBERS);

	return sentences.Translate(description);
}
}
