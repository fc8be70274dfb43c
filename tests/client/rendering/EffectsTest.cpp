/*
 * Draws small scenes and checks the work that effects give to the painter. Most tests show a
 * scene, run a frame and compare the painter's list of steps, either as passes with target sizes
 * or as the order of drawing and copying. The steps belong to the latest frame, so a changed
 * setting shows after the next RunFrame. The last tests watch nodes instead: particle masks,
 * turning, delays and touch sparks.
 */
#include "tests/stage/StageFixture.h"

#include "client/View.h"
#include "client/rendering/Outlines.h"
#include "client/rendering/PostEffects.h"
#include "client/rendering/UITouchEffect.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/render/GraphicsCard.h"

using namespace std;
using namespace Rivu;

namespace {
// The steps of the effects: pass and size of the target.
Text Steps(const Painter &painter)
{
	// Skips steps that draw models. A copy without a material is written as "copy", and one
	// without a target goes to the screen and has no size: "1 960x540, 7, ".
	Text all;
	for(const DrawStep &s : painter.Steps()) {
		if(!s.copy)
			continue;
		all += s.copy->material ? to_string(s.copy->pass) : "copy";
		if(s.target)
			all += " " + to_string(s.target->Width()) + "x" + to_string(s.target->Height());
		all += ", ";
	}
	return all;
}
}

using EffectsTest = StageFixture;

TEST_F(EffectsTest, BloomGoesDownAndUpAgain)
{
	Screen::Resize(1920, 1080);
	Ref<PostEffect::CameraBloom> bloom = Show("  /camera: { Camera, CameraBloom }\n")->Find("camera")->Get<PostEffect::CameraBloom>();
	// Sizes are halved and rounded down, from 960x540 to 30x16 (135 becomes 67), then the same
	// sizes are climbed again. The last pass goes to the screen.
	EXPECT_EQ(Steps(painter), "1 960x540, 3 480x270, 4 240x135, 4 120x67, 4 60x33, 4 30x16, 5 60x33, 5 120x67, 5 240x135, 5 480x270, 7, ");
	// High quality starts at the full size, 64x64 instead of 32x32, and climbs with passes 6 and 8
	// in place of 5 and 7.
	bloom->highQuality = true;
	Screen::Resize(64, 64);
	App::RunFrame(0.01f);
	EXPECT_EQ(Steps(painter), "1 64x64, 3 32x32, 4 16x16, 6 32x32, 8, ");
}

TEST_F(EffectsTest, BlurAndFastBloomWorkOnSmallPictures)
{
	Screen::Resize(1920, 1080);
	Ref<Node> top = Show(
		"  /camera: { Camera, CameraBlur: { blurIterations: 2, blurType: SgxGauss }, CameraBloom1: { downsample: 1, enabled: false } }\n");
	Ref<Node> camera = top->Find("camera");

	// The blur works on a quarter of each side, 1920x1080 becoming 480x270. After pass 0 come two
	// rounds of passes 3 and 4, one for each of the blurIterations, then the copy to the screen.
	const Text whole = "0 480x270, 3 480x270, 4 480x270, 3 480x270, 4 480x270, copy, ";
	EXPECT_EQ(Steps(painter), whole);

	// The blur updates only now and then, and the scene behind it isn't drawn in between.
	int looks = 0;
	for(int i = 0; i < 12; ++i) {
		App::RunFrame(0.01f);
		looks += Steps(painter) == whole;
		// In between, the last blurred picture is copied to the screen; a single step proves that
		// the scene wasn't drawn.
		EXPECT_TRUE(Steps(painter) == whole || (Steps(painter) == "copy, " && painter.Steps().size() == 1));
	}
	EXPECT_EQ(looks, 2);

	// A changed setting can't wait for the next regular update, as the kept picture no longer fits
	// it.
	camera->Get<PostEffect::CameraBlur>()->blurSize = 2;
	App::RunFrame(0.01f);
	EXPECT_EQ(Steps(painter), whole) << "it has to look again";

	camera->Get<PostEffect::CameraBlur>()->SetEnabled(false);
	camera->Get<PostEffect::CameraBloom1>()->SetEnabled(true);
	App::RunFrame(0.01f);
	EXPECT_EQ(Steps(painter), "6 960x540, 1 480x270, 2 480x270, 3 480x270, 0, ");
}

TEST_F(EffectsTest, NodesAboveAnEffectStayUnchanged)
{
	// `upTo` names a sorting layer, and nodes on that layer or above are drawn after the effect.
	// So the blur takes /below alone, the bloom takes the window as well, and the box stays out of
	// both.
	Ref<Node> top = Show(R"(  /camera: { Camera, CameraBlur: { upTo: Popup }, CameraBloom1: { upTo: MessageBox } }
  /below: { SpriteRenderer: white, size: 9 }
  /box: { SpriteRenderer: { sprite: white, sortingLayer: MessageBox }, size: 9 }
  /window: { SpriteRenderer: { sprite: white, sortingLayer: Popup }, size: 9 }
)");

	// The scene and its blur, the window and its bloom, then the box.
	auto order = [&] {
		// Repeated letters are merged, because an effect takes several copies and a layer may take
		// several draws: only the change between the two kinds counts.
		Text all;
		auto add = [&](char c) {
			if(!all.ends_with(c))
				all += c;
		};

		for(const DrawStep &s : painter.Steps()) {
			if(s.copy)
				add('e');
			else if(s.callCount)
				add('d');
		}
		return all;
	};

	EXPECT_EQ(order(), "deded");
	EXPECT_FALSE(painter.Steps().back().target);

	// An effect without work takes no step.
	top->Find("camera")->Get<PostEffect::CameraBlur>()->blurSize = 0;
	App::RunFrame(0.01f);
	// Without the blur nothing separates /below from the window: both are drawn, the bloom
	// follows, then the box.
	EXPECT_EQ(order(), "ded");
}

TEST_F(EffectsTest, AnEffectThatTheDeviceCannotRunLetsThePicturePass)
{
	// Must be set before the blur is added, as it finds out then that it can't run and disables
	// itself.
	GraphicsCard::SetEffects(false);
	Ref<Node> camera = Show("  /camera: { Camera }\n")->Find("camera");
	Ref<PostEffect::CameraBlur> blur = camera->Add<PostEffect::CameraBlur>();
	App::RunFrame(0.01f);
	EXPECT_FALSE(blur->IsEnabled());
	EXPECT_NE(Log::TakeLines().at(0).find("has been disabled as it's not supported"), Text::npos);

	GraphicsCard::SetEffects(true);
	App::RunFrame(0.01f);
	// The effect doesn't come back by itself when the card can run it again. One step is the bare
	// scene; it takes SetEnabled to bring the blur back.
	EXPECT_EQ(painter.Steps().size(), 1u);
	blur->SetEnabled(true);
	App::RunFrame(0.01f);
	EXPECT_GT(painter.Steps().size(), 3u);
}

TEST_F(EffectsTest, OnlyMarkedModelsGlowEachInItsOwnColour)
{
	// /a and /b are marked by OutlineBreath, and /b brings its own colour. /c has no mark and must
	// not be drawn into the mask picture.
	Ref<Node> top = Show(R"(  /models: { /a: { SpriteRenderer: white, OutlineBreath, size: 9 },
    /b: { SpriteRenderer: { sprite: white, material: { shader: Fish2DShader, _OutlightColor: 00FF00 } }, OutlineBreath, size: 9 },
    /c: { SpriteRenderer: white, size: 9 } }
  /camera: { Camera, OutlinePostEffectCmdBuffer: { targetObject_Orthographic: ../models, iteration: 0 } }
)");

	const vector<DrawStep> &steps = painter.Steps();
	// The scene, the cleared mask, two models on it, a copy of the scene, one pair of blurs, one that clears gaps, and two that add the
	// glow.
	ASSERT_EQ(steps.size(), 10u);
	EXPECT_TRUE(steps[1].clearColor);
	auto color = [&](size_t step) { return painter.Calls()[steps[step].firstCall].material->values[3].number; };
	EXPECT_EQ(color(3), (Vec4{0, 1, 0, 1}));
	EXPECT_NE(color(2), color(3));
	// The glow is made at a quarter of the 1136x640 screen, 284x160. The steps of the mask are
	// missing here because they draw models and copy nothing.
	EXPECT_EQ(Steps(painter), "copy, 0 284x160, 0 284x160, 1 284x160, 2 1136x640, 3, ");

	// Small models take no work on the whole screen.
	EXPECT_EQ(steps[4].copy->area, (Rect{0, 0, 1, 1}));
	for(size_t i = 5; i < 10; ++i) {
		EXPECT_LT(steps[i].copy->area.Width(), 0.1f);
		// In pixels the area must hold the model's 9 and 3 more on both sides, so more than 15,
		// and by the check above it stays below 113.6.
		EXPECT_GT(steps[i].copy->area.Width() * 1136, 9 + 2 * 3);
		EXPECT_NEAR(steps[i].copy->area.Centre().x, 0.5f, 0.001f);
	}

	// Models that are marked later glow after the next call.
	top->Find("models/c")->Add<OutlineBreath>();
	// The mark alone changes nothing; addOutLightFish makes the effect collect its models anew,
	// and /c adds one step.
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Steps().size(), 10u);
	OutlinePostEffectCmdBuffer::_inst->addOutLightFish();
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Steps().size(), 11u);
}

TEST_F(EffectsTest, AModelThatTakesAnothersPlaceGlowsLikeIt)
{
	Ref<Node> top = Show(R"(  /models: { /a: { SpriteRenderer: white, OutlineBreath, size: 9 }, /b: { SpriteRenderer: white, size: 9 } }
  /camera: { Camera, OutlinePostEffectCmdBuffer: { targetObject_Orthographic: ../models }, CameraBloom: { intensity: 0 },
    CameraBlur: { blurSize: 0 }, SceneEffects }
)");
	App::RunFrame(0.01f);
	// Bloom and blur are set to do nothing, so the count depends on the outline.
	const size_t stepCount = painter.Steps().size();
	DestroyNow(top->Find("models/a"));
	// addOutLightFish isn't called here. If /b weren't picked up in place of the destroyed /a, its
	// step would be missing and the count would fall.
	top->Find("models/b")->Add<OutlineBreath>();
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Steps().size(), stepCount);
}

TEST_F(EffectsTest, ParticlesKeepToTheirMaskWhenTheirMaterialCan)
{
	Ref<Node> top = Show(R"(  /mask: { ParticleMask, size: [200, 100],
    /a: { ParticleSystem: { sprite: star, material: Mobile/Particles/Additive Mask } }, /b: { ParticleSystem: star } }
)");
	Ref<Node> mask = top->Find("mask");
	Obj<Material> material = mask->Find("a")->Get<ParticleSystem>()->Materials().at(0);
	// The limits are the mask's edges around its centre, divided by 100: a width of 200 gives -1
	// on the left, a height of 100 gives 0.5 at the top.
	EXPECT_FLOAT_EQ(material->GetFloat("_MinX"), -1);
	EXPECT_FLOAT_EQ(material->GetFloat("_MaxY"), 0.5f);
	// The same material must follow the mask: half of 400 is 200, so the right edge moves to 2.
	mask->size.x = 400;
	App::RunFrame(0.01f);
	EXPECT_FLOAT_EQ(material->GetFloat("_MaxX"), 2);
}

TEST_F(EffectsTest, WhatTurnsByItselfIsAsFastAtAnyFrameRate)
{
	// A rotation of 1 makes 60 degrees in a second, whether that second has 20 frames or 60.
	for(int framesPerSecond : {20, 60}) {
		Ref<Node> turning = Show("  /turning: { EffectRotate: { rotate: [0, 0, 1] } }\n")->Find("turning");
		const float before = turning->localEuler.z;
		for(int i = 0; i < framesPerSecond; ++i)
			App::RunFrame(1 / float(framesPerSecond));
		EXPECT_NEAR(turning->localEuler.z - before, 60, 0.5f) << framesPerSecond;
	}
}

TEST_F(EffectsTest, AnEffectBeginsLaterEachTimeItIsShown)
{
	Ref<Node> effect = Show("  /effect: { EffectDelay: 0.5, /star: { Image: star } }\n")->Find("effect");
	App::Run(0.2f);
	// Showing the effect again restarts its delay. At the first check 0.65 seconds have passed
	// since the beginning but just 0.45 since this point, so the star still waits; 0.1 later the
	// 0.5 are over.
	effect->SetActive(false);
	effect->SetActive(true);
	App::Run(0.45f);
	EXPECT_FALSE(effect->Find("star")->IsActive());
	App::Run(0.1f);
	EXPECT_TRUE(effect->Find("star")->IsActive());
}

TEST_F(EffectsTest, SparksFlyWhereNoFishIsTouched)
{
	Ref<Node> touch = Show("  /touch: { Rivu/UITouchEffect, /sparks: { ParticleSystem: { sprite: star, burst: 3 } } }\n")->Find("touch");
	Ref<ParticleSystem> sparks = touch->Find("sparks")->Get<ParticleSystem>();

	auto tap = [&] {
		// Sparks of an earlier tap would still be playing and hide that this one made none.
		sparks->Clear();
		sparks->Stop();
		Input::Press({300, 200});
		App::RunFrame(0.01f);
		Input::Release({300, 200});
		App::RunFrame(0.01f);
		return sparks->IsPlaying();
	};

	EXPECT_TRUE(tap());
	EXPECT_NEAR(Touch::ToScreen(*sparks->node).x, 300, 0.01f);

	// Claims the touch in each frame, as a table does whose fish was hit, so the same tap must
	// give no sparks.
	struct Table : Component {
		void OnFrame() override { Rivu::UITouchEffect::MarkTakenByTable(); }
	};

	touch->Add<Table>();
	EXPECT_FALSE(tap());
}
