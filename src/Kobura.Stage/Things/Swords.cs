/*
 * Registers swords, a hammer and a pickaxe, drawn from simple solids around a vertical shaft.
 * Swords and hammer appear under two folders with the same drawings, so a change to a Draw method
 * shows in both. The two swords differ only in the colours of blade and trim.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>The grip is at the origin, and the weapon points up.</summary>
internal static class Swords
{
    [CatalogueFamily("swords")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string folder in new[] { "ai_weapons/", "ui_qev_items/weapon_prefabs/" })
        {
            catalogue.AddThing(folder + "WEAPON_SWORD_ICE", static m => DrawSword(m, Palette.Sky, Palette.RoofBlue));
            catalogue.AddThing(folder + "WEAPON_SWORD_COLD", static m => DrawSword(m, Palette.WoodLight, Palette.Coral));
            catalogue.AddThing(folder + "WEAPON_HAMMER", DrawHammer);
        }

        catalogue.AddThing("Weapons/AI_PICK_AXE", static m =>
        {
            // A wider pickaxe would touch the holder's face.
            m.Rod(Palette.Wood, new(0f, -0.1f, 0f), new(0f, 0.5f, 0f), 0.02f, 12);
            // Draws the head's two halves as mirror images. On each side the second rod starts at
            // 0.096, just inside the first one's end at 0.1 and with the same radius of 0.029,
            // which hides the joint.
            for (int side = -1; side <= 1; side += 2)
            {
                m.Paint(Palette.Teal).Rod(new(0f, 0.46f, 0f), new(side * 0.1f, 0.448f, 0f), 0.036f, 12, 0.029f);
                m.Paint(Palette.Teal).Rod(new(side * 0.096f, 0.449f, 0f), new(side * 0.175f, 0.405f, 0f), 0.029f, 12, 0.016f);
                m.Paint(Palette.White).Ball(new(side * 0.175f, 0.405f, 0f), 0.02f, 2);
            }
        });
    }

    private static void DrawSword(Model m, Color blade, Color trim)
    {
        m.Paint(trim).Rod(new(0f, -0.09f, 0f), new(0f, 0.08f, 0f), 0.02f, 12);
        m.Paint(Palette.Mustard).Ball(new(0f, -0.1f, 0f), 0.032f, 2);
        m.Paint(Palette.Mustard).Block(new(-0.12f, 0.07f, -0.03f), new(0.12f, 0.11f, 0.03f), 0.016f);
        m.Paint(blade).Block(new(-0.045f, 0.1f, -0.016f), new(0.045f, 0.68f, 0.016f), 0.014f);
        // The rounded tip is centred just below the blade's end at 0.68 and carries it up to 0.74.
        m.Paint(blade).Ball(new(0f, 0.67f, 0f), new Vector3(0.045f, 0.07f, 0.016f), 2);
        // Slightly thicker than the blade, 0.019 against 0.016, so the stripe shows on both faces.
        m.Paint(Palette.White).Block(new(-0.01f, 0.13f, -0.019f), new(0.01f, 0.62f, 0.019f), 0.003f);
        Emblem.Draw(m.Paint(trim), Emblem.Star, new(0f, 0.09f, 0f), 0.032f, 0.04f);
    }

    private static void DrawHammer(Model m)
    {
        m.Rod(Palette.Mustard, new(0f, -0.1f, 0f), new(0f, 0.42f, 0f), 0.022f, 12);
        m.Paint(Palette.Coral).Ball(new(0f, -0.1f, 0f), 0.03f, 2);
        m.Rod(Palette.Coral, new(-0.07f, 0.45f, 0f), new(0.07f, 0.45f, 0f), 0.07f, 20);
        for (int side = -1; side <= 1; side += 2)
        {
            for (int i = 0; i < 3; i++)
            {
                // The bands are 0.022 wide, as is their spacing, so they meet without gaps: 0.069
                // to 0.091, 0.091 to 0.113 and 0.113 to 0.135, where the end cap begins. A change
                // to one number needs the others to follow.
                float x = side * (0.08f + (i * 0.022f));
                m.Rod(i % 2 == 0 ? Palette.Cream : Palette.Mustard, new(x - 0.011f, 0.45f, 0f), new(x + 0.011f, 0.45f, 0f), 0.084f, 20);
            }

            m.Rod(Palette.Coral, new(side * 0.135f, 0.45f, 0f), new(side * 0.175f, 0.45f, 0f), 0.095f, 20);
        }
    }
}
