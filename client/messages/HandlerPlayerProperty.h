// What the player sees of his wallet. It follows what he really has (Me, Bag), but a reward is held back
// until the effect that carries it has landed.
#pragma once

#include "Component.h"

namespace Rivu {
class HandlerPlayerProperty : public Component {
public:
	enum Item { COINS = 101, DIAMONDS = 102, MEDALS = 103 };

	// Adds after so many seconds at the latest, 60 at the most; "event_add_property" with the number it gives adds at once.
	static int RegisterPropertyEvent(float seconds, int64_t count, int itemId);
	static void AddProperty(int64_t count, int itemId);
	static void ClearEvtList() { evtLists.clear(); }

	// What the server has just told holds all that was held back.
	static void SetPlayerData(int64_t gold, int64_t diamond, int32_t medal, int32_t conch);
	// Shows what there really is.
	static void SyncUserData();

	static void AddGold(int64_t count);
	static void AddDiamond(int64_t count) { RegisterPropertyEvent(1, count, DIAMONDS); }
	static void SubtractGold(int64_t count) { AddProperty(-count, COINS); }
	static void SubtractDiamond(int64_t count) { AddProperty(-count, DIAMONDS); }
	static void AddMedal(int32_t count);
	static void SubStractMedal(int32_t count) { AddMedal(count > medal ? 0 : -count); }
	static void AddConch(int32_t count);
	static void SubStractConch(int32_t count) { AddConch(-std::min(count, conch)); }
	static void AddItem(int itemId, int64_t count);
	static void SubtractItem(int itemId, int64_t count) { AddItem(itemId, -count); }
	// Of the items that skills use.
	static int64_t GetItemCount(int itemId);

	static inline int64_t gold = 0, diamond = 0;
	static inline int32_t medal = 0, conch = 0;
	static inline int eventId = 0;

	void OnFixedStep(float seconds) override;
	void OnAddProperty(Args args);
	void OnPlayerLeave(Args args);
	void OnEvtItemListReceive(Args);

private:
	struct Property {
		int64_t due;
		int64_t count;
		int itemId;
		int evtId;
	};

	template <class F> static void Release(F isDue);
	static void CountItems();

	static inline std::vector<Property> evtLists;
	static inline std::map<int, int64_t> items;
	static inline float sysDelta = 0;
};
}
