using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Places;

/// <summary>The grip is at the origin.</summary>
internal static class Toys
{
    [CatalogueFamily("toys")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("toys/FEATHER", DrawFeather);
        catalogue.AddThing("toys/CHICKEN", DrawChicken);
        LooseThings.AddTool(catalogue, "feather", "Knife1", "toys/FEATHER", new(0f, 0.18f, 0f), new(0.12f, 0.5f, 0.05f));
        LooseThings.AddTool(catalogue, "chicken", "Knife2", "toys/CHICKEN", new(0f, 0.15f, 0f), new(0.16f, 0.5f, 0.1f));
        for (int i = 1; i <= 4; i++)
        {
            LooseThings.AddTool(
                catalogue, $"range-blaster-{i}", $"Blaster{i}",
                i == 4 ? "ui_qev_items/weapon_prefabs/WEAPON_AR_01" : $"ai_weapons/WEAPON_AI_0{i}", Vector3.Zero, new(0.1f, 0.2f, 0.7f));
        }
    }

    private static void DrawFeather(Model m)
    {
        m.Paint(Palette.Mustard).Rod(new(0f, -0.08f, 0f), new(0f, 0.08f, 0f), 0.014f, 12);
        for (int i = 0; i < 9; i++)
        {
            float y = 0.07f + (i * 0.042f);
            float wide = 0.075f * MathF.Sin((i + 1.4f) * 0.31f);
            m.Paint(i % 2 == 0 ? Palette.Rose : Palette.Rose.Shade(1.1f)).Ball(new(0.02f * MathF.Sin(i * 0.3f), y, 0f), new Vector3(wide, 0.045f, 0.016f), 2);
        }

        m.Paint(Palette.White).Rod(new(0f, 0.07f, 0f), new(0.012f, 0.42f, 0f), 0.006f, 8, 0.003f);
    }

    private static void DrawChicken(Model m)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.Coral).Rod(new(side * 0.012f, -0.08f, 0f), new(side * 0.02f, 0.08f, 0f), 0.009f, 10);
            m.Paint(Palette.Mustard).Ball(new(side * 0.058f, 0.17f, 0f), new Vector3(0.022f, 0.055f, 0.03f), 2);
            m.Paint(Palette.Navy).Ball(new(side * 0.018f, 0.375f, 0.022f), 0.007f, 2);
        }

        m.Paint(Palette.Mustard).Ball(new(0f, 0.15f, 0f), new Vector3(0.058f, 0.085f, 0.05f), 3);
        m.Paint(Palette.Mustard).Rod(new(0f, 0.2f, 0f), new(0f, 0.36f, 0f), 0.026f, 12, 0.022f);
        m.Paint(Palette.Mustard).Ball(new(0f, 0.375f, 0f), 0.031f, 2);
        m.Paint(Palette.Coral).Rod(new(0f, 0.372f, 0.02f), new(0f, 0.368f, 0.065f), 0.011f, 10, 0.002f);
        m.Paint(Palette.Red).Ball(new(0f, 0.41f, 0f), new Vector3(0.008f, 0.02f, 0.026f), 2);
    }
}
