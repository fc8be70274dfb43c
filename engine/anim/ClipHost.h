#pragma once

#include "engine/scene/Component.h"

namespace Engine {
// A component that plays clips. All advance in the same phase of the frame, in the order in which they were enabled.
class ClipHost {
public:
	static void AdvanceAll();

protected:
	~ClipHost() = default;
	void StartAdvancing(Component &self);
	void StopAdvancing();
	bool IsAdvancing() const { return hostIndex.has_value(); }
	virtual void Advance(int64_t micros) = 0;

private:
	// The host's place among those that advance; none while it does not.
	std::optional<size_t> hostIndex;
};
}
