// Effects on a camera's picture: bloom, blur, and materials for the whole picture.
#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Draw.h"

namespace PostEffect {
// Checks what the device supports, and owns the materials that it creates. An unsupported effect switches itself off and passes the
// picture on unchanged.
class CameraEffect : public Component, public PostProcess {
public:
	explicit CameraEffect(const char *shader = "") : shader(shader) {}

	// Creates the materials. False when the device does not support the effect.
	bool CheckResources();
	bool CheckSupport(bool needDepth = false);
	// Both return `m2Create`, the material so far, if it has this shader already, or else one that was made before.
	Obj<Material> CheckShaderAndCreateMaterial(const Shader *wanted, Obj<Material> m2Create);
	Obj<Material> CreateMaterial(const Shader *wanted, Obj<Material> m2Create);
	void NotSupported();
	void ReportAutoDisable() const;

	// For further effects; those of the game do without these.

	bool CheckSupport(bool needDepth, bool needHdr);
	bool Dx11Support() const { return supportDX11; }
	bool CheckShader(const Shader &outdated);
	// A line of one pixel along each edge, with every pass of the material.
	void DrawBorder(Obj<RenderTarget> target, Obj<Material> material);

	void OnEnable() override { isSupported = true; }
	void OnStart() override { CheckResources(); }
	void OnDisable() override { _material = nullptr; }
	void OnDestroy() override { createdMaterials.Clear(); }
	void OnPicture(Obj<Texture> source, Obj<RenderTarget> target) override;
	DrawOrder LastOrder() const override { return DrawOrder::BeginOf(upTo, order); }

	// Drawables from this layer and order on stay unchanged.
	SortingLayer upTo = TOP_LAYER;
	int order = 0;

protected:
	virtual void Draw(Obj<Texture> source, Obj<RenderTarget> target);
	Text DisplayName() const;

	bool supportHDRTextures = true;
	const bool supportDX11 = false;
	bool isSupported = true;
	// All that the effect has made, one for each shader. It keeps them while it is disabled.
	SharedList<Obj<Material>> createdMaterials;
	// The material that the effect draws with; none while it is disabled.
	Obj<Material> _material;

private:
	const char *shader;
};

// Makes bright areas glow. The radius grows with the picture.
class CameraBloom : public CameraEffect {
public:
	CameraBloom() : CameraEffect("Custom/CustomBloom") {}
	bool HasWork() const override { return intensity > 0; }

	static constexpr int MaxIterations = 6;
	bool highQuality = false;
	bool antiFlicker = true;
	float intensity = 0.25f;
	float threshold = 0.7f;
	float blurSize = 4.5f;
	float softKnee = 0.5f;

protected:
	void Draw(Obj<Texture> source, Obj<RenderTarget> target) override;

private:
	// Sets up the shader for a picture of that height. Returns how often the picture is halved.
	int SetParameters(int height);

	std::array<Obj<RenderTarget>, MaxIterations> _blurBuffers1, _blurBuffers2;
};

// A cheaper bloom.
class CameraBloom1 : public CameraEffect {
public:
	enum Resolution { Low, High };
	friend constexpr const char *NamesOf(Resolution) { return "Low High"; }
	enum BlurType { Standard, Sgx };
	friend constexpr const char *NamesOf(BlurType) { return "Standard Sgx"; }

	CameraBloom1() : CameraEffect("Custom/CustomBloom1") {}

	int downsample = 0;
	float threshold = 0.25f;
	float intensity = 0.75f;
	float blurSize = 1;
	Resolution resolution = Low;
	int blurIterations = 1;
	bool antiFlicker = false;
	BlurType blurType = Standard;

protected:
	void Draw(Obj<Texture> source, Obj<RenderTarget> target) override;
};

class CameraBlur : public CameraEffect {
public:
	enum BlurType { StandardGauss, SgxGauss };
	friend constexpr const char *NamesOf(BlurType) { return "StandardGauss SgxGauss"; }

	CameraBlur() : CameraEffect("Custom/CameraBlur") {}
	bool HasWork() const override { return blurSize > 0; }
	// Shows each blurred picture for several frames: behind a blur nobody sees the difference.
	Obj<Texture> ReuseResult(int w, int h) override;
	void OnDisable() override;

	int downsample = 2;
	float blurSize = 1.5f;
	int blurIterations = 1;
	BlurType blurType = StandardGauss;

protected:
	void Draw(Obj<Texture> source, Obj<RenderTarget> target) override;

private:
	struct Blurred {
		Obj<RenderTarget> picture;
		// The size of the picture that was blurred last.
		int width = 0, height = 0;
		// The `blurSize` that it was blurred with.
		float blurSize = 0;
		// How often the picture was shown again.
		int repeatCount = 0;
	};

	Blurred last;
	// The last frame with a blur.
	int64_t frame = 0;
};
}

namespace Rivu {
// Draws the whole picture with one material.
class UIPostProcess : public Component, public PostProcess {
public:
	void OnPicture(Obj<Texture> source, Obj<RenderTarget> target) override { Draw::Copy(source, target, PostMaterial); }

	Obj<Material> PostMaterial;
};
}
