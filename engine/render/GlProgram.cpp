/*
 * Puts fragment shaders together from pieces of text, compiles them with one common vertex shader
 * and looks up their uniforms. The constructor joins the common start, the uniforms of the
 * properties, a function Own for the picture's colour and the pass's own code, then adds a main
 * that calls Look. A step that fails to compile or link ends in an Error with the driver's log.
 * The order of the slots and the texture units set here must match what the renderer passes later.
 */
#include "GlProgram.h"

#include <epoxy/gl.h>

using namespace std;

namespace Engine {
namespace {
	// The vertex shader: converts pixels to the range from -1 to 1.
	constexpr char VERTEX_SHADER[] = R"(#version 300 es
		layout(location = 0) in vec2 at;
		layout(location = 1) in vec2 uv;
		layout(location = 2) in float page;
		layout(location = 3) in vec4 colour;
		layout(location = 4) in vec4 light;
		uniform vec2 size;
		out vec3 place;
		out vec2 within;
		out lowp vec4 tint;
		out lowp vec4 addedLight;

		void main()
		{
			place = vec3(uv, page);
			within = vec2(light.x + light.y * 256.0, light.z + light.w * 256.0) * 255.0 / 65535.0;
			tint = colour;
			addedLight = light;
			gl_Position = vec4(at * size - 1.0, 0.0, 1.0);
		})";
	// Main clamps its place, so that reading past the edge does not reach neighbours on the page.
	// World undoes the view's scale and shift: with a view of (50, 50, 400, 300), the pixel (500,
	// 350) is the place (2, 1).
	constexpr char FRAGMENT_SHADER_START[] = R"(#version 300 es
		precision highp float;
		precision lowp sampler2DArray;
		uniform sampler2DArray atlas;
		uniform vec4 mainRect;
		uniform float mainPage;
		uniform vec2 texel;
		uniform float time;
		uniform vec4 view;
		in vec3 place;
		in vec2 within;
		in lowp vec4 tint;
		// The alpha of the light tells how grey the picture is.
		in lowp vec4 addedLight;
		out lowp vec4 result;
		vec4 Main(vec2 uv) { return texture(atlas, vec3(mix(mainRect.xy, mainRect.zw, clamp(uv, 0.0, 1.0)), mainPage)); }
		vec2 World() { return (gl_FragCoord.xy - view.zw) / view.xy; }
		)";

	// The light's alpha mixes the colour towards its brightness: full red becomes a grey of 0.3 at
	// alpha 1. Added light is multiplied by the picture's alpha, or transparent places would glow.
	constexpr char LIT_COLOR[] = R"(
		vec4 Own()
		{
			lowp vec4 c = texture(atlas, place) * tint;
			return vec4(mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), addedLight.a) + addedLight.rgb * c.a, c.a);
		}

		)";

	// Throws with what the driver says when the step has failed, such as the line of a mistake.
	void RequireSuccess(GLuint id, GLenum step, PFNGLGETSHADERIVPROC getStatus, PFNGLGETSHADERINFOLOGPROC getLog)
	{
		GLint isDone;
		getStatus(id, step, &isDone);
		if(isDone)
			return;
		char log[1000];
		getLog(id, sizeof log, nullptr, log);
		throw Error(log);
	}

	GLuint CompileProgram(const Text &fragmentShader)
	{
		GLuint program = glCreateProgram();
		for(auto [kind, text] :
			{pair<GLenum, const char *>{GL_VERTEX_SHADER, VERTEX_SHADER}, {GL_FRAGMENT_SHADER, fragmentShader.c_str()}}) {
			GLuint shader = glCreateShader(kind);
			glShaderSource(shader, 1, &text, nullptr);
			glCompileShader(shader);
			RequireSuccess(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
			glAttachShader(program, shader);
			// This just marks the shader: it lives on while it is attached to the program.
			glDeleteShader(shader);
		}

		glLinkProgram(program);
		RequireSuccess(program, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);
		return program;
	}

	// The uniforms of a property and, for a texture, the function that reads it.
	Text PropertyCode(const Shader::Property &p)
	{
		// A property Glow gets the uniforms Glow, PictureGlow, RectGlow and PageGlow, and the
		// function AtGlow. A negative page stands for no picture and reads as transparent.
		Text code = "uniform vec4 NAME;\n";
		if(p.isTexture) {
			code += "uniform sampler2DArray PictureNAME;\n"
					"uniform vec4 RectNAME;\n"
					"uniform float PageNAME;\n"
					"vec4 AtNAME(vec2 uv) { return PageNAME < 0.0 ? vec4(0.0) : "
					"texture(PictureNAME, vec3(mix(RectNAME.xy, RectNAME.zw, uv), PageNAME)); }\n";
		}
		return Texts::Replace(code, "NAME", p.name);
	}
}

GlProgram::GlProgram(const Shader *shader, int pass, Source source)
{
	Text text = FRAGMENT_SHADER_START;
	if(shader) {
		for(const Shader::Property &p : shader->properties)
			text += PropertyCode(p);
	}

	if(source == COPIED)
		text += "vec4 Own() { return Main(within); }\n";
	else if(source == LIT)
		text += LIT_COLOR;
	else
		text += "vec4 Own() { return texture(atlas, place) * tint; }\n";
	// The code of a pass has to define Look, and comes last because GLSL knows just the functions
	// declared above a call.
	text += shader ? shader->passes.at(pass).code : "vec4 Look(vec2 uv) { return Own(); }";

	id = CompileProgram(text + "\nvoid main() { result = Look(within); }");
	// A uniform that the program does not use gets the location -1, which glUniform calls ignore.
	size = Locate("size");
	mainRect = Locate("mainRect");
	mainPage = Locate("mainPage");
	texel = Locate("texel");
	time = Locate("time");
	view = Locate("view");

	// glUniform1i below sets the sampler of the program in use.
	glUseProgram(id);
	if(shader) {
		for(size_t i = 0; i < shader->properties.size(); ++i) {
			const Text &name = shader->properties[i].name;
			slots.push_back({Locate(name), Locate("Picture" + name), Locate("Rect" + name), Locate("Page" + name)});
			// Unit 0 is left to the atlas, so property 0 reads from unit 1. Properties without a
			// texture have no sampler, but keep their slot so that the numbering holds.
			if(slots.back().picture >= 0)
				glUniform1i(slots.back().picture, GLint(i) + 1);
		}
	}
}

void GlProgram::PassRegion(int uniform, const Region &region)
{
	constexpr float PAGE_UNITS = Region::UNITS_PER_PAGE;
	// Left and top become the corner that shaders reach at (0, 0), right and bottom the one at (1,
	// 1).
	glUniform4f(uniform, region.left / PAGE_UNITS, region.top / PAGE_UNITS, region.right / PAGE_UNITS, region.bottom / PAGE_UNITS);
}

int GlProgram::Locate(const Text &name) const { return glGetUniformLocation(id, name.c_str()); }
}
