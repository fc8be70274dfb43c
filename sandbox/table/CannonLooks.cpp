// The skins and wings of the player's cannon.
#include "TableServer.h"
#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/SkinId.h"
#include "client/tables/Weapons.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/shared/Wings.h"

using namespace std;

namespace Rivu {
namespace {
	// All skins of the player: those of strong cannons, of VIP levels, and those that are items.
	vector<int> OwnedSkins(const Account &account)
	{
		constexpr int ITEM_SKINS[] = {SkinId::VIOLET_WAVE, SkinId::BLUE_TIDE, SkinId::OF_FIRST_PURCHASE, SkinId::DRAGONHEAD,
			SkinId::GUARDIAN, SkinId::HORNET, SkinId::GOD_OF_WEALTH, SkinId::THUNDERER};

		// The list is put together anew at each call, so a change in the best cannon, the VIP
		// level or the items shows at once.
		vector<int> skins = account.Read(Saved::SKINS);
		if(account.Read(Saved::BEST_CANNON) >= CannonLevel::WITH_SECOND_SKIN)
			skins.push_back(SkinId::SECOND);
		for(int level = 1; level <= VipStatus(account).level; ++level)
			skins.push_back(SkinId::OfVip(level));
		// An item skin counts as owned only while its item is in the account.
		for(int skin : ITEM_SKINS) {
			if(account.Count(Config::paotais.At(skin).item_id))
				skins.push_back(skin);
		}

		ranges::sort(skins);
		// The sort above has to come first, because unique only finds equal neighbours. A skin
		// that is both saved and held as an item is then listed once.
		skins.erase(ranges::unique(skins).begin(), skins.end());
		return skins;
	}

	Json ChangeSkin(Account &account, int skin)
	{
		const bool isOwned = ranges::count(OwnedSkins(account), skin);
		if(isOwned)
			account.Write(Saved::SKIN, skin);
		// The answer names the skin that was asked for even when it is refused; the saved one then
		// stays as it was.
		return {{"userId", Account::USER_ID}, {"reason", Sandbox::ResultCode(isOwned)}, {"crgId", skin}};
	}

	// The item 0 takes the wings off.
	Json WearWings(Sandbox &server, ServerItemId serverId)
	{
		const int wings = ItemId::FromServer(serverId);
		// Wings 0 skip the check of ownership, so taking wings off is not refused.
		const bool isOwned = !wings || Wings::HasWings(server.account, server.Now(), wings);
		server.account.Write(Saved::WORN_WINGS, isOwned ? serverId : ServerItemId());
		return {{"code", Sandbox::ResultCode(isOwned)}, {"userId", Account::USER_ID}, {"wingID", serverId}};
	}
}

// The God of Wealth leaves his cannon to the player who catches him.
ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	// Only the player's own catch counts, and only while the skin is not owned yet.
	if(caught.kind != FishKind::GOD_OF_WEALTH || !caught.isOwn || ranges::count(OwnedSkins(server.account), SkinId::GOD_OF_WEALTH))
		return;
	server.account.Add(ItemId::CAISHENPAO, 1);
	// The account already has the item from the step above. This entry only lets the catch tell of
	// it.
	caught.items.Append({{"itemId", ItemId::CAISHENPAO}, {"count", 1}});
}

DATA_VALUE("rareGuns", const Account &account, double) { return account.Read(Saved::GROWN_CANNONS); }

ANSWER("game_activeGunCrg") { Reply({{"userId", USER_ID}, {"crgId", account.Read(Saved::SKIN)}, {"crgIds", OwnedSkins(account)}}); }
ANSWER("game_chgGunCrg") { Reply(ChangeSkin(account, params.At("crgId").As<int>())); }

ANSWER("table_call2_chgGunCrg")
{
	Json changed = ChangeSkin(account, params.At("crgId").As<int>());
	// At the table the same change also names the player's seat, and goes out as a message instead
	// of a reply.
	changed.Set("seatId", Feature<TableServer>().seats.OwnSeatId());
	Send("chgGunCrg", changed);
}

ANSWER("game_dressWing") { Reply(WearWings(server, params.At("wingID").As<ServerItemId>())); }

ANSWER("table_call2_dressWing")
{
	Json worn = WearWings(server, params.At("wingID").As<ServerItemId>());
	worn.Set("action", "dressWing");
	Send("game", worn);
}

ANSWER("game_update_wing_info")
{
	// Must come before SecondsLeft, so that the times in the reply already include the converted
	// hours.
	Feature<Wings>().ConvertHours();
	Reply({{"userId", USER_ID}, {"udata", {{"wingsInfo", Wings::SecondsLeft(account, Now())}}}});
}
}
