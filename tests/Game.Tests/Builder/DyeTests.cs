/*
 * Checks how a dye recolours the meshes and the material of a thing and how it takes the colour
 * off again. One test works on spawned bushes and looks at their coarser meshes, the other changes
 * dyes on several threads, with a world per iteration. Both put the colour on through Show and
 * read the result from the MeshRenderer, without running a frame in between.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Xunit;

namespace Kobura.GameTests.Builder;

public sealed class DyeTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Leaves_have_the_chosen_colour_from_afar_too_and_get_their_own_back()
    {
        var bush = _game.World.Spawn("props/bush", default, Quaternion.Identity);
        var leaves = bush.AllBelow<MeshRenderer>().First(static r => r.CoarserMeshes.Count > 0);
        var own = leaves.CoarserMeshes;
        var dye = bush.Add<Dye>();
        dye.Show(Color.FromHex("#FF0000"), null, isMirrored: false);
        // With R equal to G the vertex colours do not lean to red, so the red has to come from the
        // material's tint.
        Assert.All(leaves.CoarserMeshes, static mesh => Assert.All(mesh.Colors!, static c => Assert.Equal(c.R, c.G)));
        Assert.Equal(Color.FromHex("#FF0000"), leaves.Material.Tint);

        var other = _game.World.Spawn("props/bush", new(3f, 0f, 0f));
        other.Add<Dye>().Show(Color.FromHex("#00FF01"), null, isMirrored: false);
        Assert.Equal(leaves.CoarserMeshes, other.AllBelow<MeshRenderer>().First(static r => r.CoarserMeshes.Count > 0).CoarserMeshes);
        dye.Show(null, null, isMirrored: false);
        Assert.Equal(own, leaves.CoarserMeshes);
    }

    [Fact]
    public void Worlds_that_are_built_in_parallel_can_dye_their_things()
    {
        var shown = new Color[8];
        Parallel.For(0, shown.Length, i =>
        {
            using var world = new World();
            var thing = world.Create("thing");
            var own = Shapes.Box(Vector3.One);
            var box = thing.Add<MeshRenderer>(r =>
            {
                r.Mesh = new Mesh(own.Positions, own.Normals, own.Indices) { Colors = Array.ConvertAll(own.Positions, static _ => Color.White) };
                r.Material = new Material("box");
            });
            for (int shade = 0; shade < 1000; shade++)
            {
                // The byte wraps, as shade runs to 999: shade 256 gives red 0 again. Pictures
                // needs at least five entries for this index.
                thing.GetOrAdd<Dye>().Show(new Color((byte)shade, (byte)i, 0), Pattern.Pictures[shade % 5], isMirrored: shade % 2 == 0);
            }

            thing.GetOrAdd<Dye>().Show(Color.White, null, isMirrored: false);
            // Each iteration writes a slot of its own, so the array needs no lock.
            shown[i] = box.Material.Tint;
        });
        Assert.All(shown, static c => Assert.Equal(Color.White, c));
    }
}
