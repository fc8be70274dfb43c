#pragma once

namespace Engine {
// Counts one more level of a recursion until the end of the block.
class DepthGuard {
public:
	explicit DepthGuard(int &depth) : depth(++depth) {}
	DepthGuard(const DepthGuard &) = delete;
	~DepthGuard() { --depth; }

private:
	int &depth;
};
}
