// Requests that several parts of the game send.
#pragma once

#include "NetSender.h"

#include "client/core/ItemId.h"

namespace Rivu::NetSender {
void BindUser();
void SendHeartbeat();
// The player's name, balances and VIP level.
void RequestUserInfo();
// The progress of all features.
void RequestGameData();
void BagInfo();
// Buys items for diamonds.
void BagBuyItem(int count, ServerItemId itemId);
// Requests the player's relics and the bonuses of all their levels.
void RequestRelics();
// Requests only the player's relics.
void RequestOwnRelics();
// Requests one of the tables that the server keeps, such as "vip_desc".
void GetGameConfig(Text type);

// How many gifts a player without coins can still get today.
void SendLoginBenefit();
// Requests the next gift for a player without coins.
void RequestSubsidyLobby();

// The pages of the activity window.
void RequestActivities();
// The pages of the feast's window.
void RequestFeastActivities();
// Requests the list of open activities, whose buttons are in the lobbies.
void RequestOpenActivities();
// Requests the kind of the tables' side game.
void UpdateLotteryTypes();
// Requests the open activities and the side game again, after an activity or a day has ended.
void RequestNextActivities();
// Requests the red dots.
void UpdateNotify();
// Requests the monthly calendar.
void SignInInfo();
void GetMenuList();
void RequestHallNotice();
// Asks whether the notice board has news.
void RequestNoticeBoard();
void ReportNoticeBoardOpened();
void RequestSlotMachinesInfo();
// Asks whether the player may write mails.
void SlotsInboxPrivateChatGetInfo();

// Games of the activities
void RequestMagicInfo();
// Requests the state of the golden pinball.
void SendBallInkoHeatProInfo(bool isReconnect);
inline void RequestProPinball() { SendBallInkoHeatProInfo(false); }

// Mail from the system, and from other players
enum MailKind : int { SYSTEM_MAIL = 1, PRIVATE_MAIL = 4 };
void RequestMailInfo();
void RequestPrivateMailInfo();

// Cannons and wings
void GetWingInfo();
void SendDressWingMsg(ServerItemId wingId);
void ChangeWeapon(int skinId);
void WeaponUnclockHall();
void WeaponUnclockGame();
}
