// What belongs to a player: the level, a name, the faces to throw.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// The experience that a level takes, and its reward. Only scripts read this.
struct UserLvel : Shared {
	int32_t level = 0;
	int64_t exp = 0;
	int64_t total_exp = 0;
	int64_t upgrade_reward = 0;

	void Read(const RowReader &in)
	{
		in.ReadKey(level);
		COLUMNS(in, exp, total_exp, upgrade_reward);
	}
};

inline Table userLvels{"ct_user_level", &UserLvel::level};
inline Obj<UserLvel> GetUserLvel(int32_t level) { return userLvels.Get(level); }

// Parts of random names: 60 first ones, 7 in the middle, 100 last ones. "0" stands for none.
struct UserName : Shared {
	int32_t id = 0;
	Text random1;
	Text random2;
	Text random3;

	void Read(const RowReader &in)
	{
		in.ReadKey(id);
		COLUMNS(in, random1, random2, random3);
	}
};

inline Table userNames{"ct_user_name", &UserName::id};
inline Obj<UserName> GetUserName(int32_t id) { return userNames.Get(id); }

// A face that players send each other at a table.
struct ConfigExperssion : Shared {
	int32_t expression_id = 0;
	int32_t expression_type = 0;
	// The charm that the receiver gets.
	int32_t increase_othercharm = 0;
	// The charm that the sender gets.
	int32_t increase_owncharm = 0;
	// The price.
	int32_t expression_cost = 0;
	Text expression_icon;
	Text expression_text;

	void Read(const RowReader &in)
	{
		in.ReadKey(expression_id);
		COLUMNS(in, expression_type, increase_othercharm, increase_owncharm, expression_cost, expression_icon, expression_text);
	}
};

inline Table experssion{"ct_experssion", &ConfigExperssion::expression_id};
inline Obj<ConfigExperssion> GetExperssionById(int32_t id) { return experssion.Get(id); }
}
