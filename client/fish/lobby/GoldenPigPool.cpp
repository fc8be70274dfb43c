#include "client/View.h"
#include "client/fish/tasks/GoldenPig.h"
#include "client/fish/tasks/UIRollPool.h"

namespace Rivu {
// The golden pig's prize pool on a room's card, if the server lets the lobby show it.
class GoldenPigPool : public Component {
public:
	void OnStart() override
	{
		constexpr float BADGE_AFTER_SECONDS = 0.1f;
		badge->SetActive(false);
		CallIn(&GoldenPigPool::ShowPool, BADGE_AFTER_SECONDS);
	}

	void ShowPool()
	{
		const int64_t pool = GoldenPig::isShowLotteryPool() ? GoldenPig::PoolAt(roomIdx) : 0;
		badge->SetActive(pool > 0);
		if(pool > 0)
			textPool->Set(pool);
	}

	Ref<UIRollPool> textPool;
	// Shown while there is a pool.
	Ref<Node> badge;
	// The index of the room's pool in the server's list.
	int roomIdx = 0;
};

REFLECT(GoldenPigPool, Component)
{
	FIELDS(textPool, badge, roomIdx);
	ON_EVENT("pig_lottery_pool", ShowPool);
}
}
