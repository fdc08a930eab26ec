using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;
using Kobura.Game.Places.Props;

namespace Kobura.Game.Places.Story;

/// <summary>What makes the village a village.</summary>
internal static class VillageThings
{
    /// <summary>The heroine's home, as wide as its rooms inside. Its doors belong to the plan.</summary>
    public static readonly Prop Home = new(static m =>
    {
        m.Put(Facade.Cottage(11f, 7f, 5.4f, Color.FromHex("#FFF0DA"), Palette.Coral, Palette.Teal), Vector3.Zero);

        // The garage stands beside it, a little back.
        m.Put(Facade.Hut(4.6f, 6f, Palette.Peach, Palette.Roof), new Vector3(-7.6f, 0f, -0.3f));
        foreach (var (x, y, number) in (ReadOnlySpan<(float, float, int)>)[(-3.6f, 0.9f, 2), (3.4f, 0.9f, 4), (-3.6f, 3.5f, 6), (0f, 3.5f, 8), (3.4f, 3.5f, 10)])
        {
            m.Put(Facade.Window(number, Palette.Teal, 1.4f), new Vector3(x, y, 3.5f));
            m.Put(Facade.Window(number + 2, Palette.Teal, 1.3f), new Vector3(x, y, -3.5f), 180f);
            if (y > 1f)
            {
                m.Put(FlowerBed.Prop, new Vector3(x, y - 0.35f, 3.72f), 0f, 0.55f);
            }
        }

        // A little roof over the front door, and the family's name beside it.
        m.Post(Palette.Coral, 0f, 2.5f, 4.1f, 2.2f, 0.14f, 1.3f, 0.04f).Rod(Palette.White, new Vector3(-0.95f, 0f, 4.6f), new Vector3(-0.95f, 2.5f, 4.6f), 0.06f).Rod(Palette.White, new Vector3(0.95f, 0f, 4.6f), new Vector3(0.95f, 2.5f, 4.6f), 0.06f);
        m.Post(Palette.Stone, 0f, -0.6f, 4.2f, 2.4f, 0.62f, 1.5f, 0.02f);
        m.Post(Palette.Wood, 1.25f, 1.35f, 3.53f, 0.5f, 0.22f, 0.04f, 0.01f);
        Lettering.Write(m, "KOBURA", new Vector3(1.25f, 1.46f, 3.56f), 0.1f, Palette.White);
        m.Lamp(new Vector3(0f, 2.2f, 4.4f), 7f, 1f);
        m.Put(FlowerPot.Prop, new Vector3(-1.6f, 0f, 4f), 0f, 1.4f).Put(FlowerPot.Orange, new Vector3(1.9f, 0f, 4f), 0f, 1.3f);
    });

    /// <summary>Where the lane's women met for a hundred years.</summary>
    public static readonly Prop Well = new(static m =>
    {
        m.Paint(Palette.StoneDark).Lathe(Vector3.Zero, [new(0.95f, 0f), new(0.9f, 0.75f), new(1f, 0.76f), new(1f, 0.9f), new(0.72f, 0.9f), new(0.72f, 0.2f)], 18);
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.4f, 0f), Vector3.UnitY, 0.74f, 18);
        foreach (float x in (ReadOnlySpan<float>)[-0.85f, 0.85f])
        {
            m.Post(Palette.Wood, x, 0f, 0f, 0.14f, 2.2f, 0.14f, 0.02f);
        }

        m.Paint(Palette.Coral).Saddle(new Vector3(-1.25f, 2.05f, -0.85f), new Vector3(1.25f, 2.75f, 0.85f), 0.1f);
        m.Rod(Palette.WoodDark, new Vector3(-0.9f, 1.7f, 0f), new Vector3(0.9f, 1.7f, 0f), 0.07f, 8).Rod(Palette.Sand, new Vector3(0.1f, 1.7f, 0f), new Vector3(0.1f, 1.15f, 0f), 0.015f, 4);
        m.Paint(Palette.WoodLight).Lathe(new Vector3(0.1f, 0.92f, 0f), [new(0.13f, 0f), new(0.17f, 0.24f), new(0.14f, 0.24f), new(0f, 0.05f)], 12);
        m.SolidPost(Vector3.Zero, 1.8f, 0.9f, 1.8f);
    });

    /// <summary>Sweets of all colours behind a striped awning.</summary>
    public static readonly Prop SweetStall = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 0f, 0f, 2.6f, 0.85f, 1f, 0.02f).Post(Palette.White, 0f, 0.85f, 0f, 2.7f, 0.06f, 1.1f, 0.01f);
        for (int i = 0; i < 8; i++)
        {
            m.Post(i % 2 == 0 ? Palette.Rose : Palette.White, -1.23f + (i * 0.35f), 2.2f, 0.1f, 0.35f, 0.08f, 1.7f, 0.02f);
            m.Post(i % 2 == 0 ? Palette.Rose : Palette.White, -1.23f + (i * 0.35f), 2f, 0.95f, 0.35f, 0.22f, 0.04f, 0.02f);
        }

        foreach (float x in (ReadOnlySpan<float>)[-1.3f, 1.3f])
        {
            m.Rod(Palette.White, new Vector3(x, 0f, 0.45f), new Vector3(x, 2.2f, 0.45f), 0.04f).Rod(Palette.White, new Vector3(x, 0f, -0.45f), new Vector3(x, 2.2f, -0.45f), 0.04f);
        }

        Span<Color> colors = [Palette.Coral, Palette.Sky, Palette.Mustard, Palette.LeafLight, Palette.Rose];
        for (int i = 0; i < 5; i++)
        {
            float x = -1f + (i * 0.5f);
            m.Paint(colors[i]).Lathe(new Vector3(x, 0.91f, 0.1f), [new(0.13f, 0f), new(0.15f, 0.24f), new(0.1f, 0.3f), new(0f, 0.3f)], 12);
            m.Paint(Palette.White).Lathe(new Vector3(x, 1.2f, 0.1f), [new(0.11f, 0f), new(0.11f, 0.05f), new(0f, 0.06f)], 12);
        }

        m.SolidPost(Vector3.Zero, 2.7f, 0.95f, 1.1f);
        m.Lamp(new Vector3(0f, 1.9f, 0.3f), 5f, 0.9f);
    });
}
