#pragma once

namespace Rivu {
struct FishBorn;

// The part of GameEffectFish for one special fish: its announcement, or the show of its catch.
class FishShow {
public:
	virtual ~FishShow() = default;
	virtual void Begin(const FishBorn &fish) = 0;
};
}
