/*
 * Makes textures to draw into and shares the released ones. Acquire hands out a free target whose
 * size, depth and format all match, or makes a new one; Release puts it back into the one pool.
 * Nothing here clears a reused target, so it may still show its old picture.
 */
#include "RenderTarget.h"

#include "Atlas.h"

using namespace std;

namespace Engine {
namespace {
	struct Pool {
		vector<Obj<RenderTarget>> free;
	};
	Pool &pool = Service<Pool>();
}

RenderTarget::RenderTarget(int width, int height, int depthBits, Format format) : depthBits(depthBits), format(format)
{
	// Graphics cards count the rows of a texture from the bottom.
	region = {
		.left = 0,
		.top = Region::UNITS_PER_PAGE,
		.right = Region::UNITS_PER_PAGE,
		.bottom = 0,
		.width = max(width, 1),
		.height = max(height, 1),
		.texture = Service<Atlas>().NewTexture(),
	};
}

Pixels RenderTarget::Read() const { return readFromCard && region.texture ? readFromCard(*this) : Pixels(Width(), Height()); }

Obj<RenderTarget> RenderTargetPool::Acquire(int width, int height, int depthBits, RenderTarget::Format format)
{
	// The constructor also raises sizes to 1. Without the same step here, a request for 0 x 20
	// would not match the free target of 1 x 20.
	width = max(width, 1);
	height = max(height, 1);
	for(size_t i = 0; i < pool.free.size(); ++i) {
		if(Obj<RenderTarget> t = pool.free[i];
			t->Width() == width && t->Height() == height && t->depthBits == depthBits && t->format == format) {
			pool.free.erase(pool.free.begin() + long(i));
			// The last user may have changed this, and it is not part of the match.
			t->isSmooth = true;
			return t;
		}
	}
	return New<RenderTarget>(width, height, depthBits, format);
}

void RenderTargetPool::Release(Obj<RenderTarget> &target)
{
	// Unused targets are kept for later. If there are more, the oldest ones are deleted.
	constexpr size_t MAX_FREE_TARGETS = 16;
	if(target && target->Width() > 0)
		pool.free.push_back(target);
	// One release adds at most one target, so deleting one is enough: the 17th pushes out the
	// first.
	if(pool.free.size() > MAX_FREE_TARGETS)
		pool.free.erase(pool.free.begin());
	target = nullptr;
}
}
