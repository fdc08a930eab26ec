/*
 * Tests the geometry of the view: rays and projected points, what walls and floors hide, what lies
 * in the view at all, and how detail and cuts are chosen. Most tests place a camera through the
 * Camera helper and multiply its view by its projection. HiddenSpace has to be used in order:
 * Begin with that matrix, then Add for the covers, then CloseCracks where pieces adjoin, and Hides
 * last.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class ViewTests
{
    private const float Aspect = 16f / 9f;

    private readonly World _world = new();

    /// <summary>
    /// A flat size of 0 means perspective, and 3 a view without it.
    /// </summary>
    [Theory]
    [InlineData(0f, 0.5f, 0.5f)]
    [InlineData(0f, 0.9f, 0.2f)]
    [InlineData(3f, 0.1f, 0.8f)]
    public void A_ray_through_a_point_of_the_view_meets_what_shows_there(float flatSize, float x, float y)
    {
        var camera = Camera(new Vector3(4f, 2f, -7f), new Vector3(20f, 130f, 0f));
        camera.OrthographicSize = flatSize;
        var (origin, direction) = camera.Ray(new Vector2(x, y), Aspect);

        // Any point along the ray must land on the same spot of the view, so the distance of 12 is
        // arbitrary.
        var seen = camera.ToView(origin + (direction * 12f), Aspect);

        Assert.Equal(x, seen.X, 3);
        Assert.Equal(y, seen.Y, 3);
        Assert.True(seen.Z > 0f);
    }

    /// <summary>
    /// The wall is 4 wide at z = 10. At z = 19.5 it covers up to x = 3.9, so a box that reaches
    /// from 3.5 to 4.5 sticks out. A box at z = 9 stands in front of the wall, and a wall turned by
    /// 180 degrees shows its back and hides nothing.
    /// </summary>
    [Theory]
    [InlineData(0f, 20f, 0f, true)]
    [InlineData(0f, 9f, 0f, false)]
    [InlineData(4f, 20f, 0f, false)]
    [InlineData(0f, -20f, 0f, false)]
    [InlineData(0f, 20f, 180f, false)]
    public void A_wall_hides_what_is_wholly_behind_it(float x, float z, float turn, bool isHidden)
    {
        var (a, b, c, d) = (new Vector3(-2f, -2f, 0f), new Vector3(-2f, 2f, 0f), new Vector3(2f, 2f, 0f), new Vector3(2f, -2f, 0f));
        var camera = Camera(Vector3.Zero, Vector3.Zero);
        var hidden = new HiddenSpace();
        hidden.Begin(camera.View * camera.Projection(Aspect));

        // The rotation comes first, so the wall turns on the spot before it is moved away.
        hidden.Add(new Cover([a, b, c, a, c, d]), Matrix4x4.CreateRotationY(turn * MathF.PI / 180f) * Matrix4x4.CreateTranslation(0f, 0f, 10f));

        Assert.Equal(isHidden, hidden.Hides(new Bounds(new Vector3(x - 0.5f, -0.5f, z - 0.5f), new Vector3(x + 0.5f, 0.5f, z + 0.5f))));
    }

    [Theory]
    [InlineData(0.5f, 0.1f, true)]
    [InlineData(0.5f, 0.8f, false)]
    [InlineData(-0.5f, 0.1f, false)]
    public void A_long_wall_seen_aslant_hides_what_stands_close_behind_it_unless_it_has_a_real_hole(float behind, float hole, bool isHidden)
    {
        var camera = Camera(Vector3.Zero, new Vector3(0f, 30f, 0f));
        var hidden = new HiddenSpace();
        hidden.Begin(camera.View * camera.Projection(Aspect));
        float h = hole / 2f;
        (float, float, float, float)[] around = [(-9f, -3f, 5f - h, 3f), (5f + h, -3f, 30f, 3f), (5f - h, h, 5f + h, 3f), (5f - h, -3f, 5f + h, -h)];
        foreach (var (left, low, right, high) in around)
        {
            var (a, b, c, d) = (new Vector3(left, low, 10f), new Vector3(left, high, 10f), new Vector3(right, high, 10f), new Vector3(right, low, 10f));
            hidden.Add(new Cover([a, b, c, a, c, d]), Matrix4x4.Identity);
        }

        // Needs all pieces to be added already, and must come before Hides. It closes the gap of
        // 0.1 but has to leave the one of 0.8 open.
        hidden.CloseCracks();

        Assert.Equal(isHidden, hidden.Hides(new Bounds(new Vector3(0f, -1f, 10f + behind), new Vector3(12f, 1f, 10.2f + behind))));
    }

    /// <summary>
    /// The camera is at height 0, the floor at -2 with its far edge at z = 5.5. A line of sight
    /// over that edge reaches the box's top, at -4, at z = 11. A box that ends at 9.5 stays below
    /// the line, one that ends at 13 shows.
    /// </summary>
    [Theory]
    [InlineData(9.5f, true)]
    [InlineData(13f, false)]
    public void A_floor_hides_what_lies_below_it_unless_it_is_seen_past_the_edge(float end, bool isHidden)
    {
        var camera = Camera(Vector3.Zero, new Vector3(8f, 0f, 0f));
        var hidden = new HiddenSpace();
        hidden.Begin(camera.View * camera.Projection(Aspect));
        var (a, b, c, d) = (new Vector3(-2.5f, -2f, 2.9f), new Vector3(-2.5f, -2f, 5.5f), new Vector3(2.5f, -2f, 5.5f), new Vector3(2.5f, -2f, 2.9f));

        hidden.Add(new Cover([a, b, c, a, c, d]), Matrix4x4.Identity);

        Assert.Equal(isHidden, hidden.Hides(new Bounds(new Vector3(-0.1f, -4.3f, 5.2f), new Vector3(4.1f, -4f, end))));
    }

    /// <summary>
    /// The boxes reach one unit to each side of their middle. The one at z = 410 lies beyond the
    /// far end of the view.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 10f, true)]
    [InlineData(0f, 0f, -10f, false)]
    [InlineData(30f, 0f, 10f, false)]
    [InlineData(0f, 9f, 10f, false)]
    [InlineData(0f, 0f, 410f, false)]
    [InlineData(8.9f, 0f, 10f, true)]
    public void Draws_boxes_that_reach_into_the_view_and_no_others(float x, float y, float z, bool shows)
    {
        var camera = Camera(Vector3.Zero, Vector3.Zero);
        var frustum = new Frustum(camera.View * camera.Projection(Aspect));
        var middle = new Vector3(x, y, z);

        Assert.Equal(shows, frustum.Touches(new Bounds(middle - Vector3.One, middle + Vector3.One)));
    }

    /// <summary>
    /// In the first case both ends are outside and just the middle crosses the view, so testing the
    /// ends wouldn't do. The last line has no length and counts as a point.
    /// </summary>
    [Theory]
    [InlineData(-20f, 20f, true)]
    [InlineData(-20f, -16f, false)]
    [InlineData(0f, 0f, true)]
    public void A_line_through_the_view_touches_it_wherever_it_begins(float from, float to, bool touches)
    {
        var camera = Camera(Vector3.Zero, Vector3.Zero);

        Assert.Equal(touches, new Frustum(camera.View * camera.Projection(Aspect)).Touches(new Vector3(from, 0f, 10f), new Vector3(to, 0f, 10f), 1f));
    }

    [Fact]
    public void Meshes_get_simpler_with_distance_and_finer_with_quality()
    {
        float[] heights = [1f, 0.3f, 0.12f, 0.01f];

        // The last height is far too small for level 2, but there are just three levels, so the
        // choice stops at the coarsest.
        Assert.Equal([0, 1, 2, 2], heights.Select(h => DetailLevel.Choose(h, 3)));
        // More detail moves the height of 0.12 from level 2 to level 0, while 0.01 stays at the
        // coarsest.
        Assert.Equal([0, 0, 0, 2], heights.Select(h => DetailLevel.Choose(h, 3, detail: 4f)));
        Assert.All(heights, h => Assert.Equal(0, DetailLevel.Choose(h, 1)));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void Worn_things_are_cut_away_with_the_body(bool isWorn, bool isCutAway)
    {
        var body = _world.Create("Body").Add<Skeleton>();
        // The hips lie at z = -0.1 and the head at -0.1 + 0.2 = 0.1, so the plane at z = 0 passes
        // between them. The band hangs on the head's side and counts as cut away only when its
        // material stays whole.
        var head = body.AddBone("Head", body.AddBone("Hips", null, new Vector3(0f, 0f, -0.1f), Quaternion.Identity, Matrix4x4.Identity), new Vector3(0f, 1f, 0.2f),
            Quaternion.Identity, Matrix4x4.Identity);
        var band = _world.Create("Band", head).Add<MeshRenderer>();
        band.Material = new Material("Band") { StaysWhole = isWorn };
        var camera = Camera(new Vector3(0f, 0f, -5f), Vector3.Zero);
        camera.Cuts.Add(new Plane(Vector3.UnitZ, 0f));

        Assert.Equal(isCutAway, ViewPoint.Of(camera, Aspect, flipped: false).CutsAway(band));
    }

    private Camera Camera(Vector3 at, Vector3 angles)
    {
        var o = _world.Create("camera");
        o.Transform.SetPositionAndRotation(at, Angles.ToRotation(angles));
        return o.Add<Camera>();
    }
}
