/*
 * Builds the triangles of a few fixed bodies and hands them out by name. Flat sides are made of
 * quads, the die bends each side of the cube at its edges, and the ball is a half circle turned
 * about the y axis. Triangles are written out in full, without an index list, and run clockwise
 * seen from outside. The bodies are built together at the first call of ByName and shared
 * afterwards, so a change to one would show wherever it is used.
 */
#include "Mesh.h"

#include "engine/core/Log.h"

using namespace std;

namespace Engine {
namespace {
	using Vertices = vector<Mesh::Vertex>;

	// The corners run clockwise, seen from the side that the normal points to.
	void AddQuad(Vertices &vertices, Vec3 corner, Vec3 right, Vec3 up, Vec3 normal)
	{
		// The picture's v runs downwards, so the lower left corner gets 0, 1 and the upper left
		// one 0, 0.
		const Mesh::Vertex a{corner, normal, {0, 1}};
		const Mesh::Vertex b{corner + up, normal, {0, 0}};
		const Mesh::Vertex c{corner + up + right, normal, {1, 0}};
		const Mesh::Vertex d{corner + right, normal, {1, 1}};
		vertices.insert(vertices.end(), {a, b, c, a, c, d});
	}

	struct Side {
		Vec3 right, up, normal;
	};

	// Front 1, right 2, top 3, bottom 4, left 5, back 6; opposite ones make 7.
	constexpr array CUBE_SIDES{
		Side{.right = {1, 0, 0}, .up = {0, 1, 0}, .normal = {0, 0, -1}},
		Side{.right = {0, 0, 1}, .up = {0, 1, 0}, .normal = {1, 0, 0}},
		Side{.right = {1, 0, 0}, .up = {0, 0, 1}, .normal = {0, 1, 0}},
		Side{.right = {1, 0, 0}, .up = {0, 0, -1}, .normal = {0, -1, 0}},
		Side{.right = {0, 0, -1}, .up = {0, 1, 0}, .normal = {-1, 0, 0}},
		Side{.right = {-1, 0, 0}, .up = {0, 1, 0}, .normal = {0, 0, 1}},
	};

	// A surface for each side.
	Obj<Mesh> Cube()
	{
		Obj<Mesh> cube = New<Mesh>();
		// The lower left corner lies half of each direction away from the centre. For the front,
		// normal - right - up is -1, -1, -1, which gives -0.5, -0.5, -0.5.
		for(const auto &[right, up, normal] : CUBE_SIDES)
			AddQuad(cube->surfaces.emplace_back(), (normal - right - up) * 0.5f, right, up, normal);
		return cube;
	}

	// A side that bends towards its neighbours. Its picture loses a little at each edge.
	void AddRoundedSide(Vertices &vertices, const Side &side)
	{
		constexpr float RADIUS = 0.13f;
		constexpr float FLAT = 0.5f - RADIUS;
		constexpr float PICTURE_SCALE = 0.9f;
		// How far the surface leans at each line across the side; it is flat between the middle two.
		const array leans{-1.f, -tan(numbers::pi_v<float> / 8), 0.f, 0.f, tan(numbers::pi_v<float> / 8), 1.f};

		// A point is the centre of a small ball, FLAT away from the middle in each direction, plus
		// RADIUS along its normal. In column 0 and row 2 the normal leans by 45 degrees: the point
		// lies 0.37 + 0.13 * 0.707 = 0.462 to the left and just as far out. The neighbouring side
		// reaches the same point with the same normal, so no gap or crease shows. Its u is 0.5 -
		// 0.462 * 0.9 = 0.084, which is the part of the picture lost at that edge.
		auto vertex = [&](size_t column, size_t row) {
			const Vec3 normal = (side.right * leans[column] + side.up * leans[row] + side.normal).Unit();
			const float x = column < 3 ? -FLAT : FLAT;
			const float y = row < 3 ? -FLAT : FLAT;
			const Vec3 position = side.right * x + side.up * y + side.normal * FLAT + normal * RADIUS;
			const float u = position.Dot(side.right) * PICTURE_SCALE;
			const float v = position.Dot(side.up) * PICTURE_SCALE;
			return Mesh::Vertex{position, normal, {0.5f + u, 0.5f - v}};
		};

		// Six lines make five strips each way. The middle patch is flat, and those around it bend.
		for(size_t column = 0; column + 1 < leans.size(); ++column) {
			for(size_t row = 0; row + 1 < leans.size(); ++row) {
				const Mesh::Vertex a = vertex(column, row), b = vertex(column, row + 1);
				const Mesh::Vertex c = vertex(column + 1, row + 1), d = vertex(column + 1, row);
				vertices.insert(vertices.end(), {a, b, c, a, c, d});
			}
		}
	}

	// A cube with round edges.
	Obj<Mesh> Die()
	{
		Obj<Mesh> die = New<Mesh>();
		for(const Side &side : CUBE_SIDES)
			AddRoundedSide(die->surfaces.emplace_back(), side);
		return die;
	}

	Obj<Mesh> Plane()
	{
		Obj<Mesh> plane = New<Mesh>();
		AddQuad(plane->surfaces.emplace_back(), {-5, 0, -5}, {10, 0, 0}, {0, 0, 10}, {0, 1, 0});
		return plane;
	}

	// Rotates a line in x and y about the y axis.
	Obj<Mesh> Lathe(const vector<Vec2> &line, int steps)
	{
		Obj<Mesh> body = New<Mesh>();
		Vertices &vertices = body->surfaces.emplace_back();

		// The line must have at least two points, as uv divides by their number less one. It has
		// to run upwards at positive x for the normals to point away from the axis.
		auto vertex = [&](size_t i, int step) {
			// The last step lands where step 0 was, but with u at 1 and not 0, so the picture
			// closes around the body.
			const float angle = 2 * numbers::pi_v<float> * float(step) / float(steps);
			const float s = sin(angle);
			const float c = cos(angle);
			// The direction comes from both neighbours of a point, which makes the shading smooth.
			// At either end the point itself replaces the missing neighbour.
			const Vec2 along = line[min(i + 1, line.size() - 1)] - line[i ? i - 1 : 0];
			// A quarter turn of the direction: a line going straight up, 0, 1, gives 1, 0, away
			// from the axis.
			const Vec2 out = Vec2{along.y, -along.x}.Unit();

			return Mesh::Vertex{
				.position = {line[i].x * s, line[i].y, -line[i].x * c},
				.normal = {out.x * s, out.y, -out.x * c},
				.uv = {float(step) / float(steps), 1 - float(i) / float(line.size() - 1)},
			};
		};

		for(size_t i = 0; i + 1 < line.size(); ++i) {
			for(int k = 0; k < steps; ++k) {
				Mesh::Vertex a = vertex(i, k), b = vertex(i + 1, k), c = vertex(i + 1, k + 1), d = vertex(i, k + 1);
				vertices.insert(vertices.end(), {a, b, c, a, c, d});
			}
		}
		return body;
	}

	Obj<Mesh> Ball()
	{
		// 12 rows need 13 points, 15 degrees apart, so that both poles are included.
		constexpr int ROWS = 12, STEPS = 20;
		vector<Vec2> line;
		for(int i = 0; i <= ROWS; ++i)
			line.push_back(Vec2{0, -0.5f}.Rotated(float(i) * 180 / ROWS));
		return Lathe(line, STEPS);
	}

	// A disc that faces the viewer, and its rim.
	Obj<Mesh> Coin()
	{
		constexpr int STEPS = 28;
		constexpr float RADIUS = 0.5f, HALF_THICKNESS = 0.05f;
		Obj<Mesh> coin = New<Mesh>();
		// Both surfaces must exist before the references are taken, since a growing vector would
		// move them.
		coin->surfaces.resize(2);
		Vertices &sides = coin->surfaces[0], &rim = coin->surfaces[1];

		for(int i = 0; i < STEPS; ++i) {
			// Two neighbouring points of the rim.
			const Vec2 p = Vec2{RADIUS, 0}.Rotated(360.f * float(i) / STEPS);
			const Vec2 q = Vec2{RADIUS, 0}.Rotated(360.f * float(i + 1) / STEPS);

			for(float z : {-HALF_THICKNESS, HALF_THICKNESS}) {
				const Vec3 normal{0, 0, z < 0 ? -1.f : 1.f};
				// With a radius of 0.5, x and y can be added to the picture's middle unscaled:
				// they reach from 0 to 1. Another radius would need a factor here.
				const Mesh::Vertex middle{{0, 0, z}, normal, {0.5f, 0.5f}};
				const Mesh::Vertex a{{p.x, p.y, z}, normal, {0.5f + p.x, 0.5f - p.y}};
				const Mesh::Vertex b{{q.x, q.y, z}, normal, {0.5f + q.x, 0.5f - q.y}};
				// The two faces are seen from opposite sides, so the order of the rim points is
				// swapped to keep both clockwise.
				if(z < 0)
					sides.insert(sides.end(), {middle, b, a});
				else
					sides.insert(sides.end(), {middle, a, b});
			}

			// The normals belong to the points and not to the quad, so neighbouring quads share
			// them and the rim looks round.
			const Vec3 normalP{p.x / RADIUS, p.y / RADIUS, 0}, normalQ{q.x / RADIUS, q.y / RADIUS, 0};
			const Mesh::Vertex a{{p.x, p.y, -HALF_THICKNESS}, normalP, {0, 1}};
			const Mesh::Vertex b{{q.x, q.y, -HALF_THICKNESS}, normalQ, {0, 0}};
			const Mesh::Vertex c{{q.x, q.y, HALF_THICKNESS}, normalQ, {1, 0}};
			const Mesh::Vertex d{{p.x, p.y, HALF_THICKNESS}, normalP, {1, 1}};
			rim.insert(rim.end(), {a, b, c, a, c, d});
		}
		return coin;
	}
}

pair<Vec3, Vec3> Mesh::Bounds() const
{
	// The limits start the wrong way round, so that the first vertex replaces both. If there is
	// none, least stays above most, and a default pair is returned.
	Vec3 least{1e9f, 1e9f, 1e9f}, most{-1e9f, -1e9f, -1e9f};
	for(const Vertices &surface : surfaces) {
		for(const Vertex &vertex : surface) {
			const Vec3 p = vertex.position;
			least = {min(least.x, p.x), min(least.y, p.y), min(least.z, p.z)};
			most = {max(most.x, p.x), max(most.y, p.y), max(most.z, p.z)};
		}
	}
	return least.x > most.x ? pair<Vec3, Vec3>() : pair(least, most);
}

Obj<Mesh> Mesh::ByName(const Text &name)
{
	// Never destroyed, so that it does not matter in which order the program ends its static objects.
	static const map<Text, Obj<Mesh>> &known = *new map<Text, Obj<Mesh>>{
		{"", nullptr},
		{"cube", Cube()},
		{"die", Die()},
		{"plane", Plane()},
		{"ball", Ball()},
		{"coin", Coin()},
	};

	auto it = known.find(name);
	if(it == known.end())
		Log::Warning("there is no model " + name);
	return it == known.end() ? nullptr : it->second;
}
}
