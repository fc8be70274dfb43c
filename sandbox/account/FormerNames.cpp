/*
 * Brings the saved values of an older account file to their present names, without changing the
 * values. The table of former paths becomes a map, and a recursive walk then builds a second tree
 * beside the one it reads. At each member the walk looks up the former path, from the root down,
 * and puts the renamed member where the table says, relative to its renamed parent. Nothing is
 * kept between calls: the table is parsed again for each file that needs it.
 */
#include "FormerNames.h"

#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
namespace {
	// The former path of each value, and its present name. One with a "/" lies deeper now: "today/day" in the object "today". # is any
	// number, and the items of a list have the path of the list.
	constexpr const char *BEFORE_FORM_2 = R"(
		achievementCoins paidGoalCoins
		achievements claimedGoals
		armed armedCatches
		artifact# relicLevel#
		asked ratingAsked
		beastHunts/#/allRewards lastBlow/allPrizes
		beastHunts/#/catchUserId lastBlow/userId
		beastHunts/#/catchUserName lastBlow/profile/name
		beastHunts/#/catchUserVipLevel lastBlow/profile/vip
		beastHunts/#/rank hunters
		beastHunts/#/rank/rewards prizes
		beastHunts/#/rank/userName profile/name
		beastHunts/#/rank/vip_level profile/vip
		beastHunts/#/rewards lastBlow/prizes
		beastHurt unpaidBeastDamage
		beastMet lastBeastDay
		bosses bossCatches
		bought# boughtCards#
		buysBy purchaseCannon
		buysSince visitStart
		calendar signInCalendar
		calendar/days signedDays
		calendar/given givenRewards
		calendar/given/thing itemName
		calendar/last lastSignedDay
		calendarBefore lastSignInCalendar
		calendarBefore/days signedDays
		calendarBefore/given givenRewards
		calendarBefore/given/thing itemName
		calendarBefore/last lastSignedDay
		captain_die captainDieDay
		captain_wheel captainWheelDay
		card monthCard
		card/taken lastGiftDay
		card/until endDay
		caught catches
		codeSAFEHARBOUR usedGiftCodeSAFEHARBOUR
		codeSEABREEZE usedGiftCodeSEABREEZE
		codeTold giftCodeAnnounced
		dash dailyDash
		dash/daily/bet usualBet
		dash/daily/bets betSum
		dash/daily/spins spinCount
		dash/daily/task taskIndex
		dash/free rewards/claimedFreeSteps
		dash/hasPass rewards/hasPass
		dash/paid rewards/claimedPassSteps
		dash/score rewards/score
		dash/super/bet usualBet
		dash/super/bets betSum
		dash/super/spins spinCount
		dash/super/task taskIndex
		dayBefore/boxes openedTaskBoxes
		dayBefore/chipLottery vipDraws
		dayBefore/feast# claimedFeastTask#
		dayBefore/free_chip storeCoinsClaimed
		dearestShot highestShotCost
		doleEnd wheelOfferEnds
		dolePack boughtWheelPack
		dressWing wornWings
		exp shots
		fanpage fanPageSeen
		feast/earned earnedCookies
		feast/rewarded rewardedCookies
		feast/today boughtToday
		festival festivalGifts
		festival/last lastDay
		festival/taken claimedCount
		fishFirst comesBack
		freeCoins lobbyFreeCoins
		freeCoins/dice giftsTowardsDice
		freeCoins/due nextGiftTime
		freeCoins/wheel giftsTowardsWheel
		freezeUsed hasFrozen
		fund hasGrowthFund
		fundTaken claimedFundRewards
		giftEnds cannonPackEnds
		giftOffered offeredCannonPack
		giftShot giftCoinsPerShot
		giftShotOf giftRateDay
		golden goldenCatches
		goldenA goldenHitsA
		goldenB goldenHitsB
		goldenBalls boughtBalls
		goldenC goldenHitsC
		greeted lastBellDay
		gunCrgId skin
		gunLevel bestCannon
		gunNow lastCannon
		guns skins
		hunt sharkHunt
		hunt/before hardestVolleyYesterday
		hunt/best today/hardestVolley
		hunt/day today/day
		hunt/hasFound today/hasFoundTorpedo
		hunt/taken today/torpedoesClaimed
		hunt/total totalDamage
		inboxTold inboxShownDay
		journey/day lastDiceDay
		journey/fish catches
		journey/found today/foundDice
		journey/foundOn today/day
		journey/isTaken today/isRewardClaimed
		journey/mission round/mission
		journey/opened round/openedChests
		journey/pos round/place
		journey/thrown today/thrownDice
		kept# keptCardValues#
		lastLetter lastMailId
		lastlogin loginTimeBefore
		lastRelief lastBenefitDay
		lastSentLetter lastSentMail
		lastSentLetter/words text
		lastVisit lastVisitDay
		leastNeeded leastStakesOfLevel
		letter#gone deletedMail#
		letter#read openedMail#
		letter#taken emptiedMail#
		letters mails
		letters/until expiryTime
		lockUsed hasLocked
		login lastLoginTime
		lotteryFishNum lotteryFishCount
		lotteryPool shownLotteryPool
		lotteryWorth lotteryPoolValue
		luckyLights luckyStrikeDraws
		luckyLights/left drawsLeft
		machine#/basic triggerSum
		machine#/choice choiceKind
		machine#/dealt lastBoard
		machine#/fresh newPositions
		machine#/left spinsLeft
		machine#/luck featureSeed
		machine#/stop firstReward
		machine#/total freeGamesSum
		machine#/unread uncountedWin
		machine#/wanted choiceWish
		magicbox magicBox
		magicbox/before couponsBefore
		magicbox/hasEarned hasEarnedDraw
		magicbox/turns draws
		magicbox/used drawnPositions
		mail# inboxClaim#
		missions/ahead today/doneAhead
		missions/day today/day
		missions/done today/done
		missions/gold pigs/gold/hammers
		missions/goldPigs pigs/gold/prizes
		missions/opened openedChests
		missions/silver pigs/silver/hammers
		missions/silverPigs pigs/silver/prizes
		missions/task today/missionIndex
		newbieDone newcomerTaskProgress
		newbieHits newcomerTaskHits
		newbieTask newcomerTaskIndex
		noticesSeen seenNotices
		novice guideProgress
		novice/states shown
		orders openOrders
		owed unpaidWins
		owed/hunt beastPrize
		packs soldPacks
		paid paidOrders
		pearlDoor pearlButtonDay
		pearls pearlDay
		pearls/count pearlCount
		pearls/end endTime
		pearls/offerEnd offerEndTime
		pearls/shell shellIndex
		penny firstPackSold
		piggy_bank piggyBanksBought
		piggySaved piggyBankStakes
		pigWins/at winTime
		pinball plainPinball
		playedBet lastBet
		privilegePackEnds forgePackEnds
		purl pictureUrl
		pushGift lastPushGiftDay
		pushOpen allowsNotifications
		quest/ends endTime
		quest/learned tutorial
		quest/part phase
		races regattaCatches
		rareGuns grownCannons
		regatta claimedRegattaTasks
		relief benefits
		relief/since waitStartTime
		relief/taken claimedCount
		renamed hasRenamed
		runs runStartTimes
		satDown beastWaitStart
		season/began startTime
		season/ends endTime
		season/isDue isRankRewardDue
		season/last lastRun
		season/last/count itemCount
		season/run/count itemCount
		season/taken paidSteps
		shared lastSharingDay
		since firstOrderTime
		slots_first_blood offersSlotsPack
		slotsDice/bought boughtThrows
		slotsDice/free freeThrowDay
		slotsDice/offered offeredDay
		slotsDice/paid paidThrowDay
		slotsDice/row throwsInRow
		slotsDice/shown shownDay
		slotsDiceDue toldDiceWindows
		slotsFreeCoins hallFreeCoins
		slotsFreeCoins/dice giftsTowardsDice
		slotsFreeCoins/due nextGiftTime
		slotsFreeCoins/wheel giftsTowardsWheel
		slotsLevel levelProgress
		slotsLevel/max_bet_multiple highestMultiple
		slotsLevel/next_level_gain nextGain
		slotsLevel/total_exp stakesOfLevel
		slotsLevel/user_level level
		slotsLevel/user_level_exp stakesLeft
		spinBrings nextSpinBringsItem
		sumBefore couponsBeforeTopUpEvent
		sumTaken claimedTopUpTiers
		threeDays threeDayGifts
		threeDays/last lastDay
		threeDays/taken claimedCount
		today latestDay
		today/boxes openedTaskBoxes
		today/chipLottery vipDraws
		today/feast# claimedFeastTask#
		today/free_chip storeCoinsClaimed
		topUpGift/before dollarsBefore
		topUpGift/isTaken isClaimed
		vipGift unpaidVipGiftCoins
		vipLevel paidVipLevel
		vipPoints dollarsPaid
		week claimedSevenDayGifts
		weekLast lastSevenDayGiftDay
		wings ownedWings
	)";

	using Names = map<Text, Text>;

	// Splits the table at white space and takes the words in pairs, so line breaks and indents
	// mean nothing. Neither a path nor a name may contain a space, and a line with one word too
	// few or too many would shift all pairs behind it. If a path stood there twice, the later name
	// would win.
	Names ReadNames(const char *table)
	{
		Names names;
		istringstream in(table);
		// Both words must be read for the body to run, so a lone word at the end adds no entry.
		for(Text path, name; in >> path >> name;)
			names[path] = name;
		return names;
	}

	// "letter100read" becomes "letter#read", and `number` 100.
	Text WithoutNumber(const Text &name, Text &number)
	{
		constexpr const char *DIGITS = "0123456789";
		// Only the first run of digits counts: "a1b2" becomes "a#b2". A name that is nothing but a
		// number, such as an id used as a key, becomes "#", which is how "beastHunts/#/rank" fits
		// the hunt of any id. Without digits, `number` stays as the caller passed it.
		const size_t from = name.find_first_of(DIGITS);
		if(from == Text::npos)
			return name;
		// The second search finds nothing when the digits end the name, and its npos must be cut
		// to the size, or substr below would throw. For "kept100", `from` is 4 and `to` is 7,
		// which leaves "kept#" and 100.
		const size_t to = min(name.find_first_not_of(DIGITS, from), name.size());
		number = name.substr(from, to - from);
		return name.substr(0, from) + "#" + name.substr(to);
	}

	// Goes down one object for each "/" and sets the value at the last name. Members from
	// different former places can thus meet in one object: "pigs/gold/hammers" and
	// "pigs/gold/prizes" both end in "gold" within "pigs", whichever comes first.
	void SetAt(Json &object, const Text &path, const Json &value)
	{
		const size_t slash = path.find('/');
		if(slash == Text::npos)
			return object.Set(path, value);
		// This has to be a reference, as the recursion writes into the object in place. With a
		// copy, the value would be lost.
		Json &inner = object[path.substr(0, slash)];
		// Anything that is no object yet is replaced by an empty one. An object that is already
		// there stays, with the members that earlier calls put into it.
		if(!inner.IsObject())
			inner = Json::Object();
		SetAt(inner, path.substr(slash + 1), value);
	}

	// `path` is that of `former`, with a "/" behind it.
	Json Rename(const Names &names, const Json &former, const Text &path = "")
	{
		// Items are renamed with the path of their list and without an index, so "letters/until"
		// applies to the "until" of each item. Their order and number stay the same.
		if(former.IsArray()) {
			Json items = Json::Array();
			for(const Json &item : former.Items())
				items.Append(Rename(names, item, path));
			return items;
		}
		// Numbers, texts and other plain values end the recursion and are returned as they are. A
		// former name that is saved as a value, not as a member's name, is therefore not replaced.
		if(!former.IsObject())
			return former;

		Json renamed = Json::Object();
		for(const auto &[name, member] : former.Members()) {
			// Declared anew for each member, so that a name without digits does not inherit the
			// number of the one before.
			Text number;
			const Text memberPath = path + WithoutNumber(name, number);
			// The path is made of former names even where the parent has a new one. {"hunt":
			// {"best": 5}} finds "hunt" and then "hunt/best", and becomes {"sharkHunt": {"today":
			// {"hardestVolley": 5}}}.
			const auto present = names.find(memberPath);
			// A name that the table lacks is kept as it was, digits included, but its members are
			// still looked up. For the others, the number goes back in place of the #:
			// "letter100read" becomes "openedMail100".
			SetAt(renamed, present == names.end() ? name : Texts::Replace(present->second, "#", number),
				Rename(names, member, memberPath + "/"));
		}
		return renamed;
	}
}

// A later renaming is a table of its own, and Account::FORMAT_VERSION grows with it.
Json FormerNames::Replace(const Json &savedValues, int form)
{
	// Files of form 2 or later are returned unchanged, and the table is not even parsed for them.
	return form < 2 ? Rename(ReadNames(BEFORE_FORM_2), savedValues) : savedValues;
}
}
