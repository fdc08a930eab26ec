using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;
using Kobura.Game.Places.Maps;
using Kobura.Game.Places.Props;
using Kobura.Game.Places.School;

namespace Kobura.Game.Places.Story;

/// <summary>What belongs to the buildings of the school yard.</summary>
internal static class SchoolThings
{
    /// <summary>A roof over the main door with the school's name, and its clock above.</summary>
    public static readonly Prop Porch = new(static m =>
    {
        m.Post(Palette.Coral, 0f, 3f, 2f, 9f, 0.3f, 4f, 0.06f).Post(Palette.White, 0f, 2.92f, 2f, 9.2f, 0.12f, 4.2f, 0.03f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-4f, 3.4f), (4f, 3.4f), (-4f, 0.6f), (4f, 0.6f)])
        {
            m.Post(Palette.White, x, 0f, z, 0.34f, 3f, 0.34f, 0.04f).Post(Palette.StoneDark, x, 0f, z, 0.5f, 0.3f, 0.5f, 0.03f);
            m.SolidPost(new Vector3(x, 0f, z), 0.4f, 3f, 0.4f);
        }

        m.Post(Palette.Navy, 0f, 3.35f, 3.9f, 6.6f, 0.74f, 0.1f, 0.03f);
        Lettering.Write(m, "TOKAZE HIGH", new Vector3(0f, 3.73f, 3.96f), 0.42f, Palette.White, Finish.Glow);
        m.Paint(Palette.White).Disc(new Vector3(0f, 8.6f, 0.12f), Vector3.UnitZ, 1.15f, 28);
        m.Rod(Palette.Coral, new Vector3(0f, 8.6f, 0f), new Vector3(0f, 8.6f, 0.1f), 1.3f, 28);
        m.Post(Palette.Navy, 0f, 8.6f, 0.14f, 0.08f, 0.85f, 0.03f).Post(Palette.Navy, 0.26f, 8.55f, 0.14f, 0.6f, 0.09f, 0.03f);
        m.Post(Palette.Paving, 0f, -0.5f, 2f, 9.4f, 0.56f, 4.4f, 0.03f);
        m.Lamp(new Vector3(0f, 2.6f, 2f), 9f, 1.2f);
        m.Put(FlowerPot.Orange, new Vector3(-3f, 0.06f, 0.7f), 0f, 1.7f).Put(FlowerPot.Orange, new Vector3(3f, 0.06f, 0.7f), 0f, 1.7f).Put(Bench.Prop, new Vector3(-2.9f, 0.06f, 2.4f), 90f);
    });

    /// <summary>A roof with a railing: where the stairs arrive, a garden, and a telescope for the sea.</summary>
    public static Model Roof(float width, float depth, Color rail)
    {
        var m = new Model();
        var (x, z) = ((width / 2f) - 0.2f, (depth / 2f) - 0.2f);
        OuterStairs.Rail(m, new Vector3(-x, 0f, -z), new Vector3(x, 0f, -z), rail);
        OuterStairs.Rail(m, new Vector3(x, 0f, -z), new Vector3(x, 0f, z), rail);
        OuterStairs.Rail(m, new Vector3(x, 0f, z), new Vector3(-x, 0f, z), rail);
        OuterStairs.Rail(m, new Vector3(-x, 0f, z), new Vector3(-x, 0f, -z), rail);
        m.Put(Facade.Hut(4.4f, 5f, Palette.Cream, rail), new Vector3(-17.1f, 0f, 0f));
        m.Paint(Palette.LeafLight, Finish.Airy).Floor(-6f, -4.6f, 6f, 4.6f, 0.09f, 3f);
        for (int i = 0; i < 5; i++)
        {
            m.Put(FlowerPot.Of(i), new Vector3(-5f + (i * 2.5f), 0.08f, 4f), 0f, 1.5f);
            m.Put(FlowerBed.Prop, new Vector3(-5f + (i * 2.5f), 0.08f, -4.2f));
        }

        m.Put(Parasol.Prop, new Vector3(-2.5f, 0.08f, 0f)).Put(CafeTable.Prop, new Vector3(-2.5f, 0.08f, 0f)).Put(CafeTable.Prop, new Vector3(2.5f, 0.08f, 0.6f), 40f);
        m.Put(Bench.Prop, new Vector3(12f, 0.06f, -4.8f)).Put(Bench.Prop, new Vector3(15f, 0.06f, -4.8f)).Put(Bench.Prop, new Vector3(-10f, 0.06f, 4.6f), 180f);
        Laundry.Draw(m, new Vector3(9f, 1.9f, 3f), new Vector3(15f, 1.9f, 3f), 5);
        foreach (float side in (ReadOnlySpan<float>)[9f, 15f])
        {
            m.Rod(Palette.White, new Vector3(side, 0f, 3f), new Vector3(side, 2f, 3f), 0.04f);
        }

        m.Put(Telescope, new Vector3(19.6f, 0f, -3f), 120f);
        return m;
    }

    public static readonly Prop Telescope = new(static m =>
    {
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3f);
            m.Rod(Palette.Wood, new Vector3(sin * 0.4f, 0f, cos * 0.4f), new Vector3(0f, 1.05f, 0f), 0.03f, 5);
        }

        m.Paint(Palette.Navy).Rod(new Vector3(0f, 1f, -0.4f), new Vector3(0f, 1.35f, 0.55f), 0.07f, 12, 0.1f);
        m.Rod(Palette.Mustard, new Vector3(0f, 1.33f, 0.5f), new Vector3(0f, 1.36f, 0.58f), 0.115f, 14);
        m.SolidPost(Vector3.Zero, 0.5f, 1.2f, 0.5f);
    });
}
