/*
 * Builds two living decorations for story scenes: a ring of sleeping cats, and butterflies that
 * circle around a soft light. Static Props hold the drawing code, and the template methods place
 * those Props on the scene object they receive. The cats stay where they are drawn, while the
 * butterflies move because their parents spin.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class LivingThings
{
    private static readonly Prop Cats = new(static m =>
    {
        var (black, brown, white) = (Color.FromHex("#4B4660"), Color.FromHex("#B27A50"), Palette.White);
        ReadOnlySpan<(Color Fur, Color Light)> coats =
        [
            (Color.FromHex("#F2B06C"), white), (black, black), (brown, white), (white, Palette.Cream), (white, brown), (white, Palette.Metal),
            (Color.FromHex("#9A8272"), Palette.Sand),
        ];
        for (int i = 0; i < coats.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / coats.Length);
            // Seven coats stand about 51.4 degrees apart on the oval, so a turn of 51 degrees per
            // cat nearly follows its place in the ring.
            m.Put(SleepingCat.InCoat(coats[i].Fur, coats[i].Light), new Vector3(sin * 0.8f, 0f, cos * 0.7f), i * 51f);
        }
    });

    private static readonly Prop Wings = new(static m =>
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var wing = m.Paint(Palette.Mustard, Finish.Glow);
            wing.Plate(Vector3.Zero, new Vector3(side * 0.1f, 0.05f, 0.02f), new Vector3(0f, 0.01f, 0.09f), Vector3.UnitY * 0.003f);
            wing.Plate(Vector3.Zero, new Vector3(side * 0.07f, 0.03f, -0.04f), new Vector3(0f, 0.01f, 0.05f), Vector3.UnitY * 0.003f);
        }
    });

    [Template("story/clowder")]
    public static void BuildCats(SceneObject it) => Cats.Build(it);

    [Template("story/butterflies")]
    public static void BuildButterflies(SceneObject it)
    {
        for (int i = 0; i < 12; i++)
        {
            // The pivot stays on the centre line and the butterfly sits off it, so spinning the
            // pivot carries the butterfly in a circle. Heights repeat after 4 and radii after 5,
            // so no two of the 12 share both.
            var way = it.AddChild("Way", new Vector3(0f, 0.5f + (i % 4 * 0.35f), 0f), new Vector3(0f, i * 67f, 0f));
            way.Add<Maps.Spins>(s => s.DegreesPerSecond = 24f + (i * 5f));
            Wings.Build(way.AddChild("Butterfly", new Vector3(0.5f + (i % 5 * 0.35f), 0f, 0f)));
        }

        it.AddChild("Light", Vector3.UnitY).Add<PointLight>(static l => (l.ReachMetres, l.Strength, l.Color) = (5f, 0.7f, Palette.Mustard));
    }
}
