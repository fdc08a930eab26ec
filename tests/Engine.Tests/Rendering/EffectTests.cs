/*
 * Tests particles, decals and the easing of picture sharpness. The particle and decal tests put
 * components into a shared world, let it run for some game time and then look at the result,
 * because the components do their work while the world steps. The easing test feeds frame times in
 * directly and needs no world.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class EffectTests
{
    private readonly World _world = new();

    [Fact]
    public void Specks_come_at_their_rate_end_with_their_life_and_never_exceed_their_number()
    {
        var emitter = _world.Create("sparks").Add<ParticleEmitter>(static p => (p.ParticlesPerSecond, p.LifeSeconds, p.LifeSpreadShare, p.MostParticles) = (20f, 1f, 0f, 50));
        _world.Run(3f);
        // At 20 a second with a life of one second, about 20 specks live at once, however long the
        // world runs.
        Assert.InRange(emitter.Count, 18, 21);

        emitter.Burst(500);
        Assert.Equal(50, emitter.Count);

        emitter.IsEmitting = false;
        // A little longer than one life, so that the last specks have ended too.
        _world.Run(1.1f);
        Assert.Equal(0, emitter.Count);
    }

    /// <summary>
    /// The same size of 0.5 is invisible at a distance of 1.4 and fully visible at 3. The
    /// description stands on both sides of the comparison so that a failure names its case.
    /// </summary>
    [Theory]
    [InlineData("a dragon's fire at the lens", 0.5f, 1.4f, 0f)]
    [InlineData("one beside the player", 0.5f, 3f, 1f)]
    [InlineData("stars around the player's head", 0.2f, 2.5f, 1f)]
    [InlineData("a snowflake", 0.09f, 1f, 1f)]
    public void Large_specks_close_to_the_lens_are_invisible(string speck, float size, float distance, float opacity) =>
        Assert.Equal((speck, opacity), (speck, ParticleEmitter.Opacity(size, distance)));

    [Fact]
    public void A_decal_lies_on_the_ground_below_it_and_follows_its_box()
    {
        _world.Create("ground").Add<MeshRenderer>(static r => (r.Mesh, r.Material) = (Shapes.Box(new Vector3(10f, 1f, 10f)), new Material("ground")));
        var decal = _world.Create("mark").Add<Decal>(static d => d.Size = new Vector3(2f, 1f, 4f));
        // The ground's top is at y = 0.5, and the decal's box reaches from 0.1 to 1.1, so it cuts
        // the surface. The mark comes out flat, 2 by 4 with no height.
        decal.Transform.Position = new Vector3(1f, 0.6f, 0f);
        _world.Run(0.1f);

        var shown = decal.Object.GetBelow<MeshRenderer>()!;
        Assert.True(Vector3.Distance(new Vector3(2f, 0f, 4f), shown.Mesh!.Bounds.Size) < 0.001f);
        Assert.Equal(0.5f, shown.WorldBounds.Center.Y, 0.01f);

        decal.Transform.Position = new Vector3(0f, 20f, 0f);
        _world.Run(0.1f);
        // From y = 20 the box reaches no surface. The renderer stays, but its mesh is taken away.
        Assert.Null(shown.Mesh);
    }

    [Fact]
    public void A_decal_lies_on_a_wall_that_only_has_a_collider()
    {
        var wall = _world.Create("wall").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, 2f, 0f), new Vector3(6f, 4f, 0.2f)));
        var decal = _world.Create("mark").Add<Decal>(d => (d.Size, d.Wall) = (new Vector3(1f, 0.6f, 1f), wall));
        // The wall ends at x = 3 and its near face is at z = -0.1. A mark one unit wide around x =
        // 2.8 would reach from 2.3 to 3.3, so it must be cut off at 3.
        decal.Transform.SetPositionAndRotation(new Vector3(2.8f, 1f, -0.1f), Angles.Look(Vector3.UnitY, -Vector3.UnitZ));
        _world.Run(0.1f);

        var bounds = decal.Object.GetBelow<MeshRenderer>()!.WorldBounds;
        Assert.Equal(-0.1f, bounds.Center.Z, 0.02f);
        Assert.Equal((2.3f, 3f), (bounds.Min.X, bounds.Max.X), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.01f);
    }

    [Fact]
    public void A_slow_machine_gets_a_coarser_picture_and_a_hiccup_changes_nothing()
    {
        var easing = new FrameEasing();
        for (int i = 0; i < 24; i++)
        {
            // Four long frames raise the mean to about 0.11 s, above the steady 0.08 s that
            // coarsens the picture below. Single long frames must therefore not count like a
            // lasting slowness.
            easing.AddFrame(i % 6 == 0 ? 0.5 : 0.03);
        }

        Assert.Equal(1f, easing.Scale);
        for (int i = 0; i < 240; i++)
        {
            easing.AddFrame(0.08);
        }

        float coarse = easing.Scale;
        Assert.InRange(coarse, 0.5f, 0.7f);
        for (int i = 0; i < 1000; i++)
        {
            easing.AddFrame(0.01);
        }

        Assert.Equal(1f, easing.Scale);
    }
}
