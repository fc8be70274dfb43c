/*
 * Follows item counts from the server's messages into the bag, which is checked right after a
 * delivery, and on to the wallet, which is checked one frame later.
 */
#include "client/models/Bag.h"
#include "client/core/ItemId.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/account/Account.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

TEST(Bag, CountsTheItemsThatSkillsUse)
{
	Stage stage;
	stage.Enter("none");
	Arrange(Me::userId) = Account::USER_ID;
	Json items = {{{"id", 1}, {"kindId", ItemId::ToServer(ItemId::LOCK)}, {"count", 5}},
		{{"id", 2}, {"kindId", ItemId::ToServer(ItemId::LOCK)}, {"count", 2}}, {{"id", 3}, {"kindId", 99999}, {"count", 2}}};
	NetCenter::Deliver({{"cmd", "item"}, {"result", {{"action", "list"}, {"tabs", {{{"name", "all"}, {"items", items}}}}}}});
	// Two stacks of the same kind add up, 5 + 2.
	EXPECT_EQ(Bag::Count(ItemId::LOCK), 7);
	App::RunFrame(0.02f);
	EXPECT_EQ(HandlerPlayerProperty::GetItemCount(ItemId::LOCK), 7);

	// The change replaces the total of 7 by 1 and adds a kind that the list did not have.
	NetCenter::Deliver({{"cmd", "chg"},
		{"result", {{"userId", Account::USER_ID}, {"itm", {{"item:13101", 1}, {"item:13102", 4}, {"odd", 1}}}}}});
	EXPECT_EQ(Bag::Count(ItemId::LOCK), 1);
	EXPECT_EQ(Bag::Count(ItemId::FREEZE), 4);
	App::RunFrame(0.02f);
	EXPECT_EQ(HandlerPlayerProperty::GetItemCount(ItemId::FREEZE), 4);
}
