// What happens to a camera's picture on its way to the screen: light that shines over edges, blur,
// and materials for the whole of it.
#pragma once

#include "Camera.h"
#include "Draw.h"

namespace PostEffect {
// Asks whether the device can do it at all, and owns the materials that it makes. One that cannot
// work switches itself off and lets the picture pass as it is.
class CameraEffect : public Component, public PostProcess {
public:
	// Whether it can work; makes what it needs.
	virtual bool CheckResources();
	bool CheckSupport(bool needDepth = false);
	bool CheckSupport(bool needDepth, bool needHdr);
	Obj<Material> CheckShaderAndCreateMaterial(const Shader *s, Obj<Material> m2Create);
	Obj<Material> CreateMaterial(const Shader *s, Obj<Material> m2Create);
	void NotSupported();
	void ReportAutoDisable() const;
	bool Dx11Support() const { return supportDX11; }
	bool CheckShader(const Shader &s);
	// A line of one pixel along each edge, with every pass of the material.
	void DrawBorder(Obj<RenderTarget> dest, Obj<Material> material);

	void OnEnable() override { isSupported = true; }
	void OnStart() override { CheckResources(); }
	void OnDisable() override { _material = nullptr; }
	void OnDestroy() override { createdMaterials.Clear(); }
	void OnPicture(Obj<Texture> source, Obj<RenderTarget> dest) override;
	DrawOrder Reach() const override { return {upTo, order, 1e9f}; }

	// What lies there in the drawing order, or later, stays as it is.
	SortingLayer upTo = TOP_LAYER;
	int order = 0;

	explicit CameraEffect(const char *shader = "") : shader(shader) {}

protected:
	virtual void Draw(Obj<Texture> source, Obj<RenderTarget> dest);
	Text DisplayName() const;

	bool supportHDRTextures = true;
	bool supportDX11 = false;
	bool isSupported = true;
	List<Obj<Material>> createdMaterials;
	// The one that it draws with.
	Obj<Material> _material;

private:
	const char *shader;
};

// Bright places shine, the wider the larger the picture is.
class CameraBloom : public CameraEffect {
public:
	CameraBloom() : CameraEffect("Custom/CustomBloom") {}
	bool CheckResources() override { return CameraEffect::CheckResources(); }
	bool HasWork() const override { return intensity > 0; }

	static constexpr int MaxIterations = 6;
	bool highQuality = false;
	bool antiFlicker = true;
	float intensity = 0.25f;
	float threshold = 0.7f;
	float blurSize = 4.5f;
	float softKnee = 0.5f;

protected:
	void Draw(Obj<Texture> source, Obj<RenderTarget> dest) override;

private:
	std::array<Obj<RenderTarget>, MaxIterations> _blurBuffers1, _blurBuffers2;
};

// The same with less work.
class CameraBloom1 : public CameraEffect {
public:
	enum Resolution { Low, High };
	enum BlurType { Standard, Sgx };

	CameraBloom1() : CameraEffect("Custom/CustomBloom1") {}
	bool CheckResources() override { return CameraEffect::CheckResources(); }

	int downsample = 0;
	float threshold = 0.25f;
	float intensity = 0.75f;
	float blurSize = 1;
	Resolution resolution = Low;
	int blurIterations = 1;
	bool antiFlicker = false;
	BlurType blurType = Standard;

protected:
	void Draw(Obj<Texture> source, Obj<RenderTarget> dest) override;
};
constexpr const char *NamesOf(CameraBloom1::Resolution) { return "Low High"; }
constexpr const char *NamesOf(CameraBloom1::BlurType) { return "Standard Sgx"; }

class CameraBlur : public CameraEffect {
public:
	enum BlurType { StandardGauss, SgxGauss };

	CameraBlur() : CameraEffect("Custom/CameraBlur") {}
	bool CheckResources() override { return CameraEffect::CheckResources(); }
	bool HasWork() const override { return blurSize > 0; }
	// Nobody can tell whether all moves behind the blur: it looks at every sixth picture.
	Obj<Texture> Rest(int width, int height) override;
	void OnDisable() override;

	int downsample = 2;
	float blurSize = 1.5f;
	int blurIterations = 1;
	BlurType blurType = StandardGauss;

protected:
	void Draw(Obj<Texture> source, Obj<RenderTarget> dest) override;

private:
	Obj<RenderTarget> last;
	// Of the picture that it was made from, and how often it was shown.
	int width = 0, height = 0, shown = 0;
	int64_t frame = 0;
	float size = 0;
};
constexpr const char *NamesOf(CameraBlur::BlurType) { return "StandardGauss SgxGauss"; }
}

namespace Rivu {
// The whole picture through one material.
class UIPostProcess : public Component, public PostProcess {
public:
	void OnPicture(Obj<Texture> source, Obj<RenderTarget> dest) override { Draw::Copy(source, dest, PostMaterial); }

	Obj<Material> PostMaterial;
};

// Shows what its camera sees on a picture instead of on the screen.
class SpineRenderTexture : public Component {
public:
	void OnEnable() override;
	void OnFrame() override;
	void OnDisable() override;

	Ref<TexturePicture> rawImage;

private:
	Obj<RenderTarget> m_RT;
	Ref<Camera> m_Camera;
};

// Marks a camera for those who look for it.
class CameraEffect : public Component {};
}
