#pragma once

#include "Saved.h"
#include "client/core/ItemId.h"

namespace Rivu {
// The player's belongings in the lobby, at the tables and at the machines. They are counted under the names that rewards use: an item's
// name is "item:13101", and money counts as an item, too, "user:chip".
class Account {
public:
	static constexpr int64_t USER_ID = 10001;
	static constexpr const char *COINS = "user:chip";
	static constexpr const char *DIAMONDS = "user:diamond";
	static constexpr const char *MEDALS = "user:coupon";
	static constexpr const char *COUPONS = "user:conch";
	// Balls for the pinball that were a reward; Saved::BOUGHT_BALLS has the others.
	static constexpr const char *GOLDEN_BALLS = "gangzhu";
	// Items have the names of ItemId here, too: Account::FURY is "item:13104".
#define ITEM(name) static constexpr const char *name = ITEM_NAME<ItemId::name>

	// Skills.
	ITEM(LOCK);
	ITEM(FREEZE);
	ITEM(SUMMON);
	ITEM(FURY);
	ITEM(LASER1);
	ITEM(LASER2);
	ITEM(LASER3);
	ITEM(LASER4);
	ITEM(NBOMB);
	ITEM(SUPER_NBOMB);

	// Crystals.
	ITEM(CRYSTAL_PURPLE);
	ITEM(CRYSTAL_BLUE);
	ITEM(CRYSTAL_YELLOW);
	ITEM(CRYSTAL_RED);
	ITEM(CRYSTAL_RAW);

	// Cannons, and items that make them stronger.
	ITEM(DRAGON_BATTERY);
	ITEM(LASER_BATTERY);
	ITEM(CAISHENPAO);
	ITEM(VIOLET_WAVE);
	ITEM(BLUE_TIDE);
	ITEM(GUARDIAN);
	ITEM(GUARDIAN_CORE);
	ITEM(HORNET);
	ITEM(TREASURE);

	// Wings and relics.
	ITEM(WING_LIGHT);
	ITEM(WING_ROYAL);
	ITEM(WINGBOX_BUTTERFLY);
	ITEM(WINGBOX_ANGEL);
	ITEM(RELIC_BELL);
	ITEM(RELIC_BASIN);
	ITEM(RELIC_WING);

	// Other items.
	ITEM(LASERBOX1);
	ITEM(LASERBOX3);
	ITEM(TORPEDO_SHARK);
	ITEM(MONOPOLY_DICE);
	ITEM(COOKIE);
#undef ITEM
	static Text Item(int itemId) { return "item:" + ItemId::ServerText(itemId); }
	// The item with that name, as ItemId counts them; 0 for coins and other money.
	static int ItemIdOf(const Text &itemName);

	// With a file the account is kept from one start to the next, from the player's first visit on. Without one it lives in memory,
	// and begins with player.json: somebody who has played for a while.
	explicit Account(Text keptIn = "");
	// A copy would overwrite the file with its older state.
	Account(const Account &) = delete;
	// Whether a newer version has written the file, in a form that this one would spoil.
	static bool IsFromNewerVersion(const Text &file);
	// Whether the whole file can be read.
	static bool IsReadable(const Text &file);

	// Sets the account back to the player's first visit.
	void ResetToFirstVisit();
	~Account() { Save(); }

	int64_t Count(const Text &itemName) const;
	int64_t Coins() const { return Count(COINS); }
	// Does not count as a gain.
	void Set(const Text &itemName, int64_t count);
	// Counts as a gain, which the client shows to the player.
	void Add(const Text &itemName, int64_t count);
	// Gives back what was spent: no gain.
	void Refund(const Text &itemName, int64_t count) { Set(itemName, Count(itemName) + count); }
	// Takes nothing when there is too little.
	bool Spend(const Text &itemName, int64_t count);

	// An item and its count, {Account::FURY, 20}.
	struct Reward {
		Text itemName;
		int64_t count;
		bool IsCoins() const { return itemName == COINS; }
	};

	// Turns {{Account::COINS, 1000}} into the list that messages have: [{"name": "user:chip", "count": 1000}].
	template <class T = std::initializer_list<Reward>> static Json Rewards(const T &counts)
	{
		Json rewards = Json::Array();
		for(const auto &[itemName, count] : counts)
			rewards.Append({{"name", itemName}, {"count", count}});
		return rewards;
	}

	// Pays a list of that form. For rewards to which a relic adds, there is Relics::PayWithBonus.
	void AddRewards(const Json &rewards);
	// {"user:chip": 1000}
	static Json ToJson(const std::map<Text, int64_t> &counts);
	const std::map<Text, int64_t> &ItemCounts() const { return itemCounts; }
	// How much of each item the player has been given in all. It never decreases, so the client can tell which gains it has not shown yet.
	const std::map<Text, int64_t> &Gains() const { return totalGains; }
	// Counts something as a gain that is in the account already.
	void CountAsGain(const Text &itemName, int64_t count);

	// The saved values are everything else about the player: the name, the progress in a feature, the gifts claimed today.
	template <class T> T Read(const SavedValue<T> &value) const { return ReadSaved(savedValues, value); }

	// None when nobody has written it.
	template <class T> std::optional<T> Find(const SavedValue<T> &value) const
	{
		return Has(value) ? std::optional(Read(value)) : std::nullopt;
	}

	template <class T> void Write(const SavedValue<T> &value, const std::type_identity_t<T> &newValue)
	{
		savedValues.Set(value.name, ToSaved(newValue));
	}

	template <class T> void Increase(const SavedValue<T> &value, std::type_identity_t<T> by = 1) { Write(value, Read(value) + by); }
	template <class T> bool Has(const SavedValue<T> &value) const { return savedValues.Has(value.name); }
	template <class T> void Remove(const SavedValue<T> &value) { savedValues.Remove(value.name); }
	bool IsNewcomer() const { return Has(Saved::NEWCOMER); }
	// As the file has them.
	const Json &SavedValues() const { return savedValues; }
	void ReplaceSavedValues(const Json &newValues) { savedValues = newValues; }

	// The text of the file.
	Text ToText() const;
	// Writes only changes. False when the disk did not take them; the next call tries again.
	bool Save();

	// Called for each gain.
	std::function<void(const Text &itemName, int64_t count)> onGain;

private:
	// Grows by one whenever older versions could not go on with the file.
	static constexpr int FORMAT_VERSION = 2;
	void Load(const Json &saved);
	void LoadBeginning(const char *fileName);

	Text file, savedText;
	std::map<Text, int64_t> itemCounts, totalGains;
	Json savedValues = Json::Object();
};
}
