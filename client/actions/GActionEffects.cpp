// The actions that change how a node is drawn.
#include "FrameManager.h"
#include "GAction.h"
#include "engine/ui/Image.h"
#include "engine/ui/Renderer.h"

using namespace std;

namespace Rivu {
namespace {
	// Fades a whole model: sprites by their colours, meshes by overrides of their materials.
	class GActionBlendTo : public GActionInterval {
	public:
		GActionBlendTo(float duration, float alpha) : GActionInterval(duration), endAlpha(alpha) {}
		// A copy takes the parameters alone; what it fades is collected when it starts on its own
		// node.
		Obj<GAction> Copy() const override { return New<GActionBlendTo>(duration, endAlpha); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionInterval::StartWithTarget(node);
			// The action may be started again, so the finds of the last run must go first.
			surfaces.clear();
			sprites.clear();
			for(Ref<Renderer> renderer : node->FindAll<Renderer>()) {
				// A renderer that is disabled at the start is left out for the whole fade, even if
				// it is enabled meanwhile.
				if(!renderer->IsEnabled())
					continue;
				// Compares the exact class: a renderer derived from SpriteRenderer goes to Add and
				// fades by its materials.
				if(&Class::Of(*renderer) == &ClassOf<SpriteRenderer>())
					sprites.emplace_back(static_cast<SpriteRenderer *>(renderer.Get()), renderer->color.a);
				else
					Add(renderer);
			}
		}

		void Update(float t) override
		{
			// Starts from the stored alpha and not from the current one, so the steps don't add
			// up: from 0.8 to 0, a t of 0.25 gives 0.6.
			auto alphaAt = [&](float start) { return start + (endAlpha - start) * t; };
			for(const Surface &s : surfaces) {
				// The renderer may have been destroyed since the start; it is then skipped.
				if(Renderer *renderer = s.renderer.Get()) {
					// "_Alpha" is a single number. The other properties are colours, whose red,
					// green and blue must be written back unchanged.
					if(s.property == "_Alpha")
						renderer->Overrides(s.materialIndex).SetFloat(s.property, alphaAt(s.start.a));
					else
						renderer->Overrides(s.materialIndex).SetColor(s.property, {s.start.r, s.start.g, s.start.b, alphaAt(s.start.a)});
				}
			}

			for(const auto &[sprite, startAlpha] : sprites) {
				if(SpriteRenderer *picture = sprite.Get())
					picture->color.a = alphaAt(startAlpha);
			}
		}

	private:
		// One property of one material, with its value at the start. The index is the material's
		// place in its renderer, which the overrides need.
		struct Surface {
			Ref<Renderer> renderer;
			int materialIndex;
			Text property;
			// Of "_Alpha", the alpha alone.
			Color start;
		};

		void Add(Ref<Renderer> renderer)
		{
			const vector<Obj<Material>> &materials = renderer->Materials();
			for(size_t i = 0; i < materials.size(); ++i) {
				// The first property that the material has is the one that fades, in this order;
				// the break keeps a material from being listed twice.
				for(const char *property : {"_Alpha", "_Color", "_TintColor"}) {
					if(Material *m = materials[i].Get(); m && m->Has(property)) {
						Color start = m->GetColor(property);
						// Compares as Text, since two plain character pointers would compare their
						// addresses.
						if(property == Text("_Alpha"))
							start.a = m->GetFloat(property);
						surfaces.push_back({.renderer = renderer, .materialIndex = int(i), .property = property, .start = start});
						// This shader's material draws opaquely until it is switched, so a lower
						// alpha alone would not show. The switch changes the material itself, not
						// the overrides.
						if(m->Name() == "CustomStandardV2")
							MakeTransparent(*m);
						break;
					}
				}
			}
		}

		// The material stays so, as faded models are removed.
		static void MakeTransparent(Material &m)
		{
			constexpr int TRANSPARENT_QUEUE = 3000;
			constexpr float TRANSPARENT_MODE = 3;
			constexpr int BY_SOURCE_ALPHA = 5, BY_ONE_MINUS_SOURCE_ALPHA = 10;

			m.SetTag("RenderType", "Transparent");
			m.SetFloat("_Mode", TRANSPARENT_MODE);
			m.SetInt("_SrcBlend", BY_SOURCE_ALPHA);
			m.SetInt("_DstBlend", BY_ONE_MINUS_SOURCE_ALPHA);
			// Without depth writing, the fading model doesn't hide what is drawn behind it later.
			m.SetInt("_ZWrite", 0);
			m.SetKeyword("_ALPHATEST_ON", false);
			m.SetKeyword("_ALPHABLEND_ON", false);
			m.SetKeyword("_ALPHAPREMULTIPLY_ON", true);
			m.queue = TRANSPARENT_QUEUE;
		}

		vector<Surface> surfaces;
		vector<pair<Ref<SpriteRenderer>, float>> sprites;
		float endAlpha;
	};

	// The overlay rises to the hit colour, and falls to a plain white one.
	class GActionFlash : public GActionInterval {
	public:
		GActionFlash() : GActionInterval(FLASH_SECONDS) {}
		Obj<GAction> Copy() const override { return New<GActionFlash>(); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionInterval::StartWithTarget(node);
			hits.clear();
			if(Ref<Renderer> renderer = node->Get<Renderer>()) {
				for(const Obj<Material> &m : renderer->Materials()) {
					// Materials without both properties don't flash; a node without a renderer has
					// an empty list, and only the time passes.
					if(m && m->Has("_HitColor") && m->Has("_HitMultiple"))
						hits.push_back(ReadHitEffect(m));
				}
			}
		}

		void Update(float t) override
		{
			for(const HitEffect &hit : hits) {
				const bool isRising = t < 0.5f;
				// Runs from 0 to 1 in each half: t = 0.25 and t = 0.75 both give 0.5. The colour
				// uses it as it is, while the multiple counts it backwards in the second half to
				// return to its start.
				const float s = isRising ? 2 * t : 2 * t - 1;
				hit.material->SetColor("_OverlayColor",
					isRising ? Color::Mix(hit.srcColor, hit.hitColor, s) : Color::Mix(hit.hitColor, Color(), s));
				hit.material->SetFloat("_OverlayMultiple",
					hit.srcMultipleValue + (hit.hitMultiple - hit.srcMultipleValue) * (isRising ? s : 1 - s));
			}
		}

	private:
		static constexpr float FLASH_SECONDS = 0.4f;

		struct HitEffect {
			Obj<Material> material;
			Color hitColor, srcColor;
			float hitMultiple, srcMultipleValue;
		};

		static HitEffect ReadHitEffect(const Obj<Material> &material)
		{
			// The colour starts from the current overlay, but the multiple from 1 or 0 by
			// "_HitColorChannel". A flash that starts during another one thus returns to the
			// resting multiple and not to a half-risen one.
			return {
				.material = material,
				.hitColor = material->GetColor("_HitColor"),
				.srcColor = material->GetColor("_OverlayColor"),
				.hitMultiple = material->GetFloat("_HitMultiple"),
				.srcMultipleValue = material->GetFloat("_HitColorChannel") != 0 ? 1.f : 0.f,
			};
		}

		vector<HitEffect> hits;
	};

	// Shows the pictures one after the other, each for the same time. The duration follows from
	// them: 8 pictures of 0.1 seconds take 0.8 seconds.
	class GActionAnimate : public GActionInterval {
	public:
		explicit GActionAnimate(AnimationParam animation) : param(std::move(animation))
		{
			// Reads `param`, as `animation` has already been moved from.
			duration = param.interval * float(param.frames.size());
		}

		Obj<GAction> Copy() const override { return New<GActionAnimate>(param); }

		void StartWithTarget(Ref<Node> node) override
		{
			GActionInterval::StartWithTarget(node);
			if(param.frames.empty())
				throw RangeError("a film without frames");
			spriteRenderer = node->Get<SpriteRenderer>();
			image = node->Get<Image>();
			// Shows the first picture at once, so that the node doesn't keep its old one until the
			// next update.
			Update(0);
		}

		void Update(float t) override
		{
			constexpr float TOLERANCE_FRAMES = 0.001f;
			const int count = int(param.frames.size());
			if(!count)
				return;
			// Picture i begins at t = i / count. The tolerance helps when rounding puts the
			// product just below a whole number: 2.9999 still selects picture 3. At t = 1 the
			// index would be the count itself, so it is held at the last picture.
			const Text &frame = param.frames[clamp(int(float(count) * t + TOLERANCE_FRAMES), 0, count - 1)];
			// A node with both components changes its sprite renderer alone.
			if(spriteRenderer)
				spriteRenderer->sprite = frame;
			else if(image)
				image->sprite = frame;
		}

	private:
		AnimationParam param;
		Ref<SpriteRenderer> spriteRenderer;
		Ref<Image> image;
	};
}

Obj<GAction> GAction::BlendTo(float duration, float alpha) { return New<GActionBlendTo>(duration, alpha); }
Obj<GAction> GAction::Flash() { return New<GActionFlash>(); }

Obj<GAction> GAction::Animate(const Text &name, const Text &atlasName, const Text &prefix, const vector<int> &frameIds, float interval)
{
	return New<GActionAnimate>(FrameManager::GetParam(name, atlasName, prefix, frameIds, interval));
}

Obj<GAction> GAction::Animate(const Text &name, const Text &atlasName, const Text &prefix, int frameCount, float interval)
{
	return New<GActionAnimate>(FrameManager::GetParam(name, atlasName, prefix, frameCount, interval));
}
}
