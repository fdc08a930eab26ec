/*
 * Checks that surfaces are built closed and facing outwards, that thinning them keeps their form,
 * and that a canvas paints in the right pixels. The surfaces come from a distance function, from
 * Slab and Tube, or corner by corner, and most then go through EdgeCollapse.Thin with a limit of
 * triangles. AssertClosed looks at how triangles share their corners, while Volume gives a signed
 * size, so a surface turned inside out fails by its sign.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Modelling;

public sealed class ModellingTests
{
    /// <summary>
    /// The shape wrapped in it reaches to x = 0.9 + 0.2 = 1.1, so there is still 0.1 between its
    /// tip and the border.
    /// </summary>
    private static readonly Bounds Room = new(new(-1.2f), new(1.2f));

    [Fact]
    public void A_wrapped_and_thinned_shape_stays_closed_and_faces_outwards()
    {
        var shape = Distance.Melt(0.2f, Distance.Ball(Vector3.Zero, 0.6f), Distance.Rod(Vector3.Zero, new(0.9f, 0f, 0f), 0.3f, 0.2f));
        var fine = SurfaceNets.Wrap(shape, Room, 0.1f, Color.White);
        var thin = EdgeCollapse.Thin(fine, 200);
        Assert.InRange(thin.TriangleCount, 60, 200);
        foreach (var surface in new[] { fine, thin })
        {
            AssertClosed(surface);
            // The shape is a function giving the distance to its surface, so a value near 0 means
            // that a corner has stayed on it, also after thinning.
            Assert.All(surface.Positions, p => Assert.InRange(shape(p), -0.01f, 0.01f));
            Assert.InRange(Volume(surface), 0.8f, 1.4f);
        }
    }

    [Fact]
    public void A_thing_with_hard_edges_is_thinned_out_for_the_distance()
    {
        var (slab, hard) = (new Surface(), new Surface());
        Slab.AddTo(slab, static (u, v) => new Vector3(0.5f - u, 0.5f - v, 0f), 0.2f, 12, 12, static (_, _) => default, Color.White);
        // Gives each triangle three corners of its own, so that no two share an index even where
        // their positions are equal.
        foreach (int i in slab.Indices)
        {
            hard.Indices.Add(hard.Corner(slab.Positions[i], default, default, Color.White));
        }

        hard.SmoothNormals();
        // As no corners are shared, joinsSeams must bring together those at equal positions; by
        // index alone, each edge would look like an open border.
        var thin = EdgeCollapse.Thin(hard, hard.TriangleCount / 10, joinsSeams: true);
        // A box cannot have fewer than 12 triangles, two for each of its six sides.
        Assert.InRange(thin.TriangleCount, 12, hard.TriangleCount / 10);
        Assert.Equal(Volume(hard), Volume(thin), 0.01f);
        for (int i = 0; i < thin.Indices.Count; i += 3)
        {
            var (a, b, c) = (thin.Positions[thin.Indices[i]], thin.Positions[thin.Indices[i + 1]], thin.Positions[thin.Indices[i + 2]]);
            var face = Vector3.Cross(b - a, c - a);
            // Above 0.5 the face and the normal of its first corner are less than 60 degrees
            // apart. Triangles with almost no area are passed over, since their direction means
            // nothing.
            Assert.True(face.Length() < 1e-4f || Vector3.Dot(Vector3.Normalize(face), thin.Normals[thin.Indices[i]]) > 0.5f, $"{face} is lit as it lies");
        }
    }

    [Fact]
    public void An_open_dome_keeps_its_height_in_the_distance()
    {
        var dome = new Surface();
        const int Around = 60, Up = 8;
        // Dividing by Up + 1 ends the rings at 80 degrees instead of 90, so the dome is open above
        // as well as below. Its highest ring lies at sin 80° = 0.985.
        for (int i = 0; i <= Up; i++)
        {
            for (int k = 0; k < Around; k++)
            {
                var ((sin, cos), (high, wide)) = (MathF.SinCos(k * MathF.Tau / Around), MathF.SinCos(i * MathF.PI / 2f / (Up + 1)));
                dome.Corner(new Vector3(cos * wide, high, sin * wide), new Vector3(cos * wide, high, sin * wide), default, Color.White);
                if (i > 0)
                {
                    // The remainder closes the ring: after k = 59 comes 0 again. Before that, next
                    // names a corner that is added only in the following turn.
                    int next = (i * Around) + ((k + 1) % Around);
                    dome.Triangle((i * Around) + k, next, next - Around);
                    dome.Triangle((i * Around) + k, next - Around, ((i - 1) * Around) + k);
                }
            }
        }

        var thin = EdgeCollapse.Thin(dome, dome.TriangleCount / 10, joinsSeams: true);
        Assert.InRange(thin.TriangleCount, 30, dome.TriangleCount / 10);
        // The open borders must not shrink inwards, so height and width may lose a tenth at most.
        Assert.InRange(thin.Positions.Max(static p => p.Y), 0.9f, 1f);
        Assert.InRange(thin.Positions.Max(static p => p.X), 0.9f, 1f);
    }

    [Fact]
    public void Bodies_that_touch_are_thinned_out_for_the_distance()
    {
        const int Around = 24;
        var cones = new Surface();
        for (int k = 0; k < Around; k++)
        {
            var (sin, cos) = MathF.SinCos(k * MathF.Tau / Around);
            cones.Corner(new Vector3(cos, 0f, sin), Vector3.UnitY, default, Color.White);
        }

        // These come after the ring, whose corners therefore have the indices 0 to 23; the loop
        // below relies on that.
        int top = cones.Corner(Vector3.UnitY, Vector3.UnitY, default, Color.White), tip = cones.Corner(-Vector3.UnitY, -Vector3.UnitY, default, Color.White);
        for (int k = 0; k < Around; k++)
        {
            int next = (k + 1) % Around;
            cones.Triangle(next, k, top);
            cones.Triangle(k, next, tip);
            // Two flat fans from corner 0, facing opposite ways, close the upper and the lower
            // cone. Each edge of the ring then belongs to more than two triangles, which is the
            // hard case here. For k = 0 and k = 23 the fan triangle names corner 0 twice and has
            // no area.
            cones.Face(0, k, next);
            cones.Face(0, next, k);
        }

        Assert.InRange(EdgeCollapse.Thin(cones, 40, joinsSeams: true).TriangleCount, 12, 40);
    }

    [Fact]
    public void A_slab_and_a_tube_are_closed_and_face_outwards()
    {
        var slab = new Surface();
        Slab.AddTo(slab, static (u, v) => new Vector3(0.5f - u, 0.5f - v, 0f), 0.1f, 3, 2, static (_, _) => default, Color.White);
        Assert.Equal(0.1f, Volume(slab), 0.001f);

        var tube = new Surface();
        Tube.AddTo(tube, [new(0f, 0f, 0f), new(0f, 0f, 0.5f), new(0f, 0f, 1f)], 0.1f, 24, Color.White);
        // A tube with 24 sides holds a little less than a round one, about 0.03106 instead of
        // 0.03142, which is within the tolerance.
        Assert.Equal(MathF.PI * 0.01f, Volume(tube), 0.001f);
    }

    [Fact]
    public void A_canvas_paints_smooth_edges_where_its_pixels_lie()
    {
        var picture = new Picture(40, 20);
        // The canvas covers only the right half, 20 pixels for 2 units. The oval's middle
        // therefore lies at pixel (30, 10), and its radius of 0.525 is 5.25 pixels, so its edge
        // falls inside pixels and not between them.
        new Canvas(picture, (20, 0, 20, 20), static at => new Vector3(at.X * 2f, at.Y * 2f, 0f))
            .Fill(Color.White).Fill(Flat.Oval(new(1f, 1f), new(0.525f)), Color.Black);
        Assert.Equal(Color.Clear, picture[10, 10]);
        Assert.Equal(Color.Black, picture[30, 10]);
        Assert.Equal(Color.White, picture[21, 1]);
        Assert.Contains(Enumerable.Range(20, 20), x => picture[x, 10].R is > 10 and < 245);
    }

    /// <summary>
    /// Each edge may be used once in each direction: where one triangle goes from a to b, its
    /// neighbour must go from b to a. Edges are compared by index, so a surface with doubled
    /// corners at its seams would fail although it looks closed.
    /// </summary>
    private static void AssertClosed(Surface surface)
    {
        var edges = new HashSet<(int, int)>();
        for (int i = 0; i < surface.Indices.Count; i += 3)
        {
            for (int k = 0; k < 3; k++)
            {
                Assert.True(edges.Add((surface.Indices[i + k], surface.Indices[i + ((k + 1) % 3)])));
            }
        }

        Assert.All(edges, e => Assert.Contains((e.Item2, e.Item1), edges));
    }

    /// <summary>Positive only if the triangles face outwards.</summary>
    private static float Volume(Surface s)
    {
        // Adds up the signed volumes of the tetrahedra between the origin and each triangle. Only
        // for a closed surface is the sum independent of where the origin lies.
        float sum = 0f;
        for (int i = 0; i < s.Indices.Count; i += 3)
        {
            sum += Vector3.Dot(s.Positions[s.Indices[i]], Vector3.Cross(s.Positions[s.Indices[i + 1]], s.Positions[s.Indices[i + 2]])) / 6f;
        }

        return sum;
    }
}
