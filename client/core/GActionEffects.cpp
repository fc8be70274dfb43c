// The actions that change how a node is drawn.
#include "FrameManager.h"
#include "GAction.h"
#include "Renderer.h"

using namespace std;

namespace Rivu {
namespace {
// Plays a row of pictures on a node, as its progress runs from 0 to 1. A sprite renderer is
// preferred to an image if the node has both.
class GActionAnimate : public GActionInterval {
public:
	// The duration is set in the body, from `param`, because `p` has been moved from by then: 10
	// frames at 0.1 s last 1 s.
	explicit GActionAnimate(AnimationParam p) : GActionInterval(0), param(std::move(p)) { duration = param.interval * float(param.frames.size()); }
	Obj<GAction> Clone() const override { return New<GActionAnimate>(param); }

	void StartWithTarget(Ref<Node> node) override
	{
		GActionInterval::StartWithTarget(node);
		if(param.frames.empty())
			throw RangeError("a film without frames");
		sr = node->Get<SpriteRenderer>();
		img = node->Get<Image>();
		// Shows the first frame at once instead of the node's old picture.
		Update(0);
	}
	void Update(float t) override
	{
		int count = int(param.frames.size());
		// Without frames the upper bound of the clamp would be -1, below its lower one.
		if(!count)
			return;
		// With 4 frames, 0.5 gives frame 2, and 1 gives 4, clamped to 3. The small addition keeps
		// a product just under a whole number from falling back a frame.
		const Text &frame = param.frames[size_t(clamp(int(float(count) * t + 0.001f), 0, count - 1))];
		if(sr)
			sr->sprite = frame;
		else if(img)
			img->sprite = frame;
	}

private:
	AnimationParam param;
	Ref<SpriteRenderer> sr;
	Ref<Image> img;
};
}

Obj<GAction> GAction::Animate(const Text &name, const Text &atlasName, const Text &prefix, const vector<int> &frameIds, float interval)
{
	return New<GActionAnimate>(FrameManager::GetParam(name, atlasName, prefix, frameIds, interval));
}

Obj<GAction> GAction::Animate(const Text &name, const Text &atlasName, const Text &prefix, int frameCount, float interval)
{
	return New<GActionAnimate>(FrameManager::GetParam(name, atlasName, prefix, frameCount, interval));
}
}
