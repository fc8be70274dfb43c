/*
 * Names are cut by width: a Chinese character takes as much as two letters, so seven fit where
 * fourteen letters do.
 */
#include "client/core/PlayerName.h"

using namespace std;
using namespace Rivu;

TEST(PlayerNameTest, ListsShowItsBeginning)
{
	const pair<const char *, const char *> NAMES[] = {
		{"fourteenletter", "fourteenletter"},
		{"一二三四五六七八", "一二三四五六七"},
		{"thirteen chars鱼", "thirteen chars"},
		{"🐟", "��"},
	};
	for(auto [name, shown] : NAMES)
		EXPECT_EQ(PlayerName::Cut(name, PlayerName::MAX_WIDTH), shown);
}
