/*
 * Provides the swimming ring under a template name, so that slide tops and riders spawn the same
 * model. The ring is a closed circle of 20 short rods.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class SwimRing
{
    public const string Name = "INTERACTIVE/WATER_SLIDES/SLIDE_CARRIAGE_2";

    private static readonly Prop Ring = new(static m =>
    {
        const int Parts = 20;
        for (int i = 0; i < Parts; i++)
        {
            var (a, b) = (At(i), At(i + 1));
            // Colours change after two pieces: 0 and 1 are rose, 2 and 3 white, 4 and 5 rose
            // again.
            m.Rod(i / 2 % 2 == 0 ? Palette.Rose : Palette.White, a, b, 0.105f, 10);
        }

        static Vector3 At(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Parts);
            return new Vector3(sin * 0.34f, 0.1f, cos * 0.34f);
        }
    });

    [Template(Name)]
    public static void Build(SceneObject it) => Ring.Build(it);
}
