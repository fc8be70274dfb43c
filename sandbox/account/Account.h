#pragma once

#include "Saved.h"
#include "client/core/ItemId.h"

namespace Rivu {
// The player's belongings in the lobby, at the tables and at the machines: how many there are of each ItemId, and of each CurrencyId.
class Account {
public:
	static constexpr int64_t USER_ID = 10001;
	// How many of each item, {{ItemId::FURY, 20}}.
	using Counts = std::map<int, int64_t>;
	// As files and messages call an item: "item:13104", "user:chip". Config::GetItemId finds the item for such a name.
	static Text NameOf(int itemId);
	// Neither money nor a ball for the pinball, which counts its own.
	static bool IsInBag(int itemId) { return ItemId::IsItem(itemId) && itemId != ItemId::GANGZHU; }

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

	int64_t Count(int itemId) const;
	int64_t Coins() const { return Count(CurrencyId::COINS); }
	// Does not count as a gain.
	void Set(int itemId, int64_t count);
	// Counts as a gain, which the client shows to the player.
	void Add(int itemId, int64_t count);
	// Gives back what was spent: no gain.
	void Refund(int itemId, int64_t count) { Set(itemId, Count(itemId) + count); }
	// Takes nothing when there is too little.
	[[nodiscard]] bool Spend(int itemId, int64_t count);

	// An item and its count, {ItemId::FURY, 20}.
	struct Reward {
		int itemId;
		int64_t count;
		bool IsCoins() const { return itemId == CurrencyId::COINS; }
		// As messages have it, {"name": "item:13104", "count": 20}.
		operator Json() const { return {{"name", NameOf(itemId)}, {"count", count}}; }
	};

	// Turns {{CurrencyId::COINS, 1000}} into the list that messages have: [{"name": "user:chip", "count": 1000}].
	template <class T = std::initializer_list<Reward>> static Json Rewards(const T &counts)
	{
		Json rewards = Json::Array();
		for(const auto &[itemId, count] : counts)
			rewards.Append(Reward{itemId, count});
		return rewards;
	}

	// Pays a list of that form. For rewards to which a relic adds, there is Relics::PayWithBonus.
	void AddRewards(const Json &rewards);
	// As messages have it, {"user:chip": 1000}.
	static Json ToJson(const Counts &counts);
	// Reads what ToJson has written.
	static Counts ReadCounts(const Json &listed);
	const Counts &ItemCounts() const { return itemCounts; }
	// How much of each item the player has been given in all. It never decreases, so the client can tell which gains it has not shown yet.
	const Counts &Gains() const { return totalGains; }
	// Counts something as a gain that is in the account already.
	void CountAsGain(int itemId, int64_t count);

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

	// Everything that the player has, at one moment.
	struct State {
		Counts itemCounts, totalGains;
		Json savedValues;
	};

	State GetState() const { return {itemCounts, totalGains, savedValues}; }
	void Restore(const State &state);

	// The text of the file.
	Text ToText() const;
	// Writes only changes. False when the disk did not take them; the next call tries again.
	bool Save();

	// Called for each gain.
	std::function<void(int itemId, int64_t count)> onGain;

private:
	// Grows by one whenever older versions could not go on with the file.
	static constexpr int FORMAT_VERSION = 2;
	void Load(const Json &saved);
	void LoadBeginning(const char *fileName);

	Text file, savedText;
	Counts itemCounts, totalGains;
	Json savedValues = Json::Object();
};
}
