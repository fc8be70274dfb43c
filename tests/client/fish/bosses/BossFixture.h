/*
 * Gives the boss tests a table where bosses come on demand and are caught without aiming. Come
 * sends a group and returns the id of the new boss. Catch then plays the server's part: it begins
 * the show, removes the fish and pays the win. One listener counts the ends of shows per fish and
 * keeps the last music, in static fields that SetUp and TearDown have to look after.
 * ExpectNothingLeft is meant for the end of a show, when stage and wallet should be settled.
 */
#pragma once

#include "client/core/ItemId.h"
#include "client/fish/bosses/GameEffectBossBase.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/table/BossVisits.h"
#include "tests/stage/TableFixture.h"

namespace Rivu {
// A table at which each shot catches, and bosses are caught at will.
struct BossFixture : TableFixture {
	static constexpr int ROBOT = 2;

	void SetUp() override
	{
		// Luck is written before the table is set up, so that it holds from the first shot.
		server->account.Write(TestSettings::LUCK, 1);
		TableFixture::SetUp();
		Log::TakeLines();
		// The map is static and outlives a test, and fish ids may come again.
		ended.clear();
		EventCenter::Listen("boss_end", {&listener, &EventListener::Hear});
		EventCenter::Listen("special_game_music_begin", {&listener, &EventListener::HearMusic});
	}

	void TearDown() override
	{
		EventCenter::Ignore("boss_end", {&listener, &EventListener::Hear});
		EventCenter::Ignore("special_game_music_begin", {&listener, &EventListener::HearMusic});
		TableFixture::TearDown();
		Log::TakeLines();
	}

	// Steps of 0.05 seconds keep animations and timers fine enough for the short waits of these
	// tests.
	void Advance(float seconds) { App::Run(seconds, 0.05f); }

	// Waits for the boss to appear, and returns its id.
	int Come(const char *track, float seconds = 12)
	{
		// Fish already on screen are remembered, so that a boss who came earlier is not taken for
		// the new one.
		std::set<int> before;
		for(Ref<FishNode> fish : GameView::GetFishesInScreen())
			before.insert(fish->fishId());
		table->fishes.SendGroup(track);
		Advance(seconds);
		for(Ref<FishNode> fish : GameView::GetFishesInScreen()) {
			// Resource ids above 1500 are the bosses, for example 1504 for the iron shark.
			if(fish->fishResId() > 1500 && !before.contains(fish->fishId()))
				return fish->fishId();
		}
		ADD_FAILURE() << track << " has not come";
		return 0;
	}

	// Catches the fish as if by a shot from that seat.
	int64_t Catch(int fishId, int seatId = 1, int rounds = 4)
	{
		constexpr int64_t WIN = 1'234'567;
		server->account.Write(TestSettings::BOSS_ROUNDS, rounds);

		// The kind is looked up while the fish is still on the table, since it is removed further
		// down.
		TableServer::Caught caught{
			.seatId = seatId,
			.fishId = fishId,
			.kind = table->fishes.KindOf(fishId),
			.shot = {CannonLevel::X100},
			.multipleIndex = 3,
			.win = WIN,
			.items = Json::Array({{{"itemId", ItemId::COIN}, {"count", WIN}}}),
			.isOwn = seatId == table->seats.OwnSeatId(),
		};

		server->Feature<BossVisits>().TryBeginShow(caught);
		table->fishes.Remove(fishId);
		// The server's account has the coins from here on, while the client's wallet may hold them
		// back until the show has been seen.
		table->seats.PayWin(seatId, WIN);
		Advance(0.3f);
		return WIN;
	}

	void ExpectNothingLeft()
	{
		for(Ref<Node> child : GameEffect::inst->node->Children())
			ADD_FAILURE() << child->name << " stays";
		EXPECT_FALSE(GameEffectBossBase::IsShowRunning());
		// Shows may shake or zoom the 3D root. It has to be back at its plain scale and place.
		EXPECT_EQ(FindByName("Root3D")->localScale, (Vec3{1, 1, 1}));
		EXPECT_EQ(FindByName("Root3D")->localPos, Vec3());
		EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
	}

	// Fish id to number of ends heard. Looking up a boss whose show still runs yields 0.
	static inline std::map<int, int> ended;
	static inline Text music;
	struct EventListener : Shared {
		void Hear(Args args) { ++ended[args.At(0).As<int>()]; }
		void HearMusic(Args args) { music = args.At(0).ToText(); }
	};
	// The listener is one shared service, since the fixture itself is made anew for every test
	// while the event center keeps its listeners.
	static inline EventListener &listener = Service<EventListener>();
};
}
