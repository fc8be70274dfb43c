/*
 * Loads the lobby's strip of rooms for a player with a strong cannon, with and without machines
 * and on a narrow and a wide screen, and checks that it leaves no gap at either end.
 */
#include "tests/stage/Arrange.h"
#include "tests/stage/StageFixture.h"

#include "client/assets/Asset.h"
#include "client/fish/lobby/LobbyModeNew.h"
#include "client/player/Me.h"

using namespace std;
using namespace Rivu;

using LobbyModeTest = StageFixture;

// Advanced players see the last rooms first, without a gap behind them.
TEST_F(LobbyModeTest, RoomsOfAStrongPlayerFillTheScreen)
{
	Arrange(Me::weaponId) = CannonLevel::X10000;
	for(bool areMachinesShown : {true, false}) {
		Arrange(Me::showMachinesInLobby) = areMachinesShown;
		for(int width : {1136, 1600}) {
			Screen::Resize(width, 640);
			Ref<Node> rooms = Show("  /rooms: { pin: fill }\n")->Find("rooms");
			Ref<Node> strip = Asset::LoadPrefab<LobbyModeNew>(rooms, "ui_lobby", "lobby_mode_new")->list;
			App::RunFrame(0.01f);
			const float end = strip->localPos.x + strip->size.x;
			// A strip wider than its parent must reach the parent's right edge; a shorter one need
			// only reach its own width. With 1136 to fill, a strip of 2000 has to end at 1136 or
			// beyond, one of 900 at 900 or beyond.
			EXPECT_GE(end, min(strip->Parent()->WholeSize().x, strip->size.x)) << width;
			EXPECT_LE(strip->localPos.x, 0);
		}
	}
}
