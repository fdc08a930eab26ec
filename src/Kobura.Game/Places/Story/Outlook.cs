/*
 * Draws a landscape of grass, trees, houses and hills around a building, with a bare zone left
 * about the building itself. Everything is first drawn on a separate model with the ground at
 * zero, then put into the caller's model in one step, lowered by the height of the viewer's floor.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Town;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>The land around a house, for the view through its windows.</summary>
internal static class Outlook
{
    private const float TreelessMetres = 9f;

    /// <param name="height">Metres from the ground up to the floor on which the player stands.</param>
    public static void Draw(Model m, Vector2 min, Vector2 max, float height)
    {
        var land = new Model();
        Ground.Grass(land, -150f, -150f, 150f, 150f, 25f);
        for (int i = 0; i < 90; i++)
        {
            var at = new Vector2(-75f + (150f * Palette.Chance(i + 300)), -75f + (150f * Palette.Chance(i + 700)));
            // The Y of these vectors is the scene's Z. Spots inside the widened rectangle are
            // dropped, not moved, so fewer than 90 trees may stand.
            if (at.X < min.X - TreelessMetres || at.X > max.X + TreelessMetres || at.Y < min.Y - TreelessMetres || at.Y > max.Y + TreelessMetres)
            {
                Trees.PlantFar(land, new Vector3(at.X, 0f, at.Y), 0.9f + (0.7f * Palette.Chance(i)), i);
            }
        }

        for (int i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16f);
            if (i % 2 == 0)
            {
                // Every second of the 16 directions gets a house, turned to look back at the
                // centre.
                land.Put(House.Draw(i + 7), new Vector3(sin * 88f, 0f, cos * 88f), Angles.FromRotation(Angles.Look(new Vector3(-sin, 0f, -cos))).Y);
            }

            land.Paint(Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i + 90)), Finish.Airy)
                .Ball(new Vector3(sin * 150f, -6f, cos * 150f), new Vector3(50f, 20f + (16f * Palette.Chance(i + 60)), 40f), 2);
        }

        m.Put(land, new Vector3(0f, -height, 0f));
    }
}
