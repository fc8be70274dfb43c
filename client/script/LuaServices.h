#pragma once

#include "client/core/Cooldown.h"
#include "engine/scene/Component.h"

namespace Rivu {
// What the scripts of pages often need from the game. They call it as LuaUtils, and most of it also as ActivityUtils.
class LuaServices {
public:
	static int64_t GetItemCount(int itemId);
	static Text CurrentScene();
	static int WeaponLevel();
	static int SlotLevel();
	static Text MoneyFormat(int64_t coins, int minLength);
	static Text DecodeBase64(const Text &text);
	static void SetLayer(Ref<Node> root, const Text &layerName);
	static void ShowReward(const Variant &rewards);
	// Holds a paid reward back while a show brings it:  local won = Rivu.LuaUtils.Hold(page, result.reward)  and later  ShowHeld(won)
	static Variant HoldReward(Ref<Node> show, const Variant &rewards);
	static void ShowHeldReward(const Variant &paid);
	static void SendRequest(const Text &name, const Args &args);

	static void PopActivity(const Text &tab);
	static void JumpToNewDice(int diceNum, int64_t baseCoins);
	static void JumpToWarcraftFreeCoinRoulette(int diceNum, int64_t baseCoins);
	// Whether the tip has not been shown today; from this call on it counts as shown.
	static bool GetWarcraftTipSign(const Text &name);

	// The remaining time in words. Times are "yyyy-MM-dd HH:mm:ss" on the server's clock.
	static Text CalcCountdown(const Text &endTime);
	// Until the end of that week since `startTime`, from 1 on. Empty before the week begins.
	static Text CalcWeekLeft(const Text &startTime, int week);
	// Until the end of that week since `startTime`, in whole days.
	static Text CalcDayLeft(const Text &startTime, int week);
	// `endTime` is in seconds since 1970.
	static Text CalcLeftTime(const Text &endTime);

	// Asks for confirmation. A player with too few coupons is led to the shop.
	static void Buy(const Text &name, int price, const Text &cmd, const Text &action, const Text &paramName, const Variant &paramValue);
	static void BuyFishCoin(int count, int price);
	static void BuySlotsDeal(const Text &proId, int price);

	static void PopUpStoreWindow();
	// Whether the slot machine that was played last can open without a download.
	static bool CanToSlotGame();
	// Opens the slot machine that was played last.
	static void ToSlotGame();

	// A draw of the lucky strike. Ignores further calls for two seconds.
	static void LuckyStrikeDraw(int type);
	// Whether such a draw is running. Scripts can change this, too.
	static bool isLuckyStrikeDraw() { return luckyStrikeDraw.IsRunning(); }
	static void SetLuckyStrikeDraw(bool isRunning);
	// Opens that box of the lucky strike.
	static void LuckyStrikeBox(int index);
	// The feast: claim a task's reward, buy a reward, and be reminded of one.
	static void ThemeGet(const Variant &taskId);
	static void ThemeExchange(const Variant &rewardId);
	static void ThemeSetRemind(const Variant &rewardId, bool isOn);

private:
	static inline Cooldown luckyStrikeDraw;
};
}
