/*
 * Builds the client's common requests to the hall, the fish game, its tables and the slots. Each
 * function names a command and mostly an action, adds the parameters, and hands them to the
 * matching sender. Nothing is returned or stored here; answers arrive as messages that are handled
 * elsewhere. Connecting the socket triggers BindUser by itself, while the others wait for a
 * caller.
 */
#include "CommonSender.h"

#include "NetCenter.h"
#include "client/core/Global.h"
#include "client/core/Language.h"
#include "client/player/Me.h"

using namespace std;

namespace Rivu::NetSender {
namespace {
	const char *LanguageCode()
	{
		if(Language::IsEnglish())
			return "en";
		// Any language that is neither English nor traditional Chinese falls back to "cn".
		return Language::IsTraditional() ? "tw" : "cn";
	}
}

// The server expects the player's identity first.
HANDLE("socket_connected", const Json &) { BindUser(); }

REQUEST(BindUser)
{
	SendHallMsg("bind_user", BestEffort(),
		{
			{"authorCode", Me::login().authorCode},
			{"device_id", ""},
			{"device_language", Global::SystemLanguage()},
			{"language", LanguageCode()},
		});
}

void RequestUserInfo() { SendHallMsg("user_info", nullptr); }
void RequestGameData() { SendHallMsg("game", "data"); }

// Asks for the upgrade table as well as for the player's own relics. Call RequestOwnRelics alone
// when only the latter may have changed.
void RequestRelics()
{
	SendFishMsg("game", "get_artifact_upgrade_conf");
	RequestOwnRelics();
}

void RequestOwnRelics() { SendFishMsg("game", "get_artifact_info"); }

REQUEST(GetMenuList) { SendHallMsg("menu_list", ""); }
// Names no module: the list is sent empty.
REQUEST(UpdateNotify) { SendHallMsg("module_tip", "update", {{"modules", Json::Array()}}); }
REQUEST(GetGameConfig, Text type) { SendFishMsg("game", "get_game_config", {{"config_type", type}}); }
REQUEST(SendLoginBenefit) { SendFishMsg("fish_benefits", BestEffort("login")); }
REQUEST(RequestSubsidyLobby) { SendFishMsg("fish_benefits", OnceOnly("get")); }
void SlotsInboxPrivateChatGetInfo() { SendSlotsMsg("game", "client_ctl_get_info", {{"device_language", Global::SystemLanguage()}}); }
void RequestSlotMachinesInfo() { SendSlotsMsg("hall", "get_slot_game_list"); }

void RequestOpenActivities() { SendFishMsg("game", "new_activity"); }

// Asks for the lottery types and then for the open activities, as two separate messages whose
// answers have to be handled independently.
void RequestNextActivities()
{
	UpdateLotteryTypes();
	RequestOpenActivities();
}

void RequestActivities() { SendFishMsg("activity_fish", "update"); }
void RequestFeastActivities() { SendFishMsg("activity_fish", "get_theme_info"); }
REQUEST(SignInInfo) { SendFishMsg("month_checkin_fish", "update_new"); }
void RequestHallNotice() { SendFishMsg("user", BestEffort("hallNotice")); }
// Shares its action with ReportNoticeBoardOpened. Only `isPopup` tells the two apart: false asks
// for the board, true reports that it has opened.
void RequestNoticeBoard() { SendFishMsg("game", "flap_your_face", {{"isPopup", false}}); }
void ReportNoticeBoardOpened() { SendFishMsg("game", "flap_your_face", {{"isPopup", true}}); }

void SendHeartbeat() { SendFishMsg("heart_beat", BestEffort()); }

// Both mailboxes use the same list request, so `typeid` alone decides which one is asked for.
REQUEST(RequestMailInfo) { SendFishMsg("message", "list", {{"typeid", SYSTEM_MAIL}}); }
REQUEST(RequestPrivateMailInfo) { SendFishMsg("message", "list", {{"typeid", PRIVATE_MAIL}}); }

REQUEST(BagInfo) { SendHallMsg("item", "list"); }
// Marked OnceOnly, unlike the plain list request above, since a purchase that is sent twice could
// be paid twice.
REQUEST(BagBuyItem, int count, ServerItemId itemId) { SendFishMsg("item_fish", OnceOnly("buy"), {{"count", count}, {"itemId", itemId}}); }

REQUEST(GetWingInfo) { SendFishMsg("game", "update_wing_info"); }
REQUEST(SendDressWingMsg, ServerItemId wingId) { SendGameMsg(BestEffort("dressWing"), {{"wingID", wingId}}); }

REQUEST(ChangeWeapon, int skinId) { SendGameMsg(BestEffort("chgGunCrg"), {{"crgId", skinId}}); }

REQUEST(WeaponUnclockHall) { SendFishMsg("game", "activeGunCrg"); }
// The same action as in WeaponUnclockHall, but sent through the table, so the caller must choose
// by where the player is.
REQUEST(WeaponUnclockGame) { SendTableMsg("table_call2", "activeGunCrg"); }

REQUEST(UpdateLotteryTypes)
{
	// The types are fixed here, so a new lottery has to be added to this list to be asked for.
	SendFishMsg("game", "update_lottery_types", {{"types", {"lottery", "pirate", "monopoly", "peal_present", "competition"}}});
}

REQUEST(RequestMagicInfo) { SendFishMsg("game", "get_magicbox_info"); }
REQUEST(SendBallInkoHeatProInfo, bool isReconnect) { SendFishMsg("game", "get_pinball_v1_info", {{"isReconnect", isReconnect}}); }
}
