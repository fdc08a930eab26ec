/*
 * Registers the toy weapons in the catalogue, most of them as Blaster records with sizes and
 * colours that vary by index. Add turns one drawing method into three entries: the weapon alone,
 * an icon made from its side picture, and the weapon with two arms. The pointer, the ai_weapons
 * toys and the shells go to the catalogue directly, so they get no icon. The remaining methods
 * draw what a Blaster can't: rocket tube, bow, dart, capsule and arm.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>Toy weapons, also with arms for the player's own view.</summary>
internal static class Blasters
{
    /// <summary>
    /// Bodies and Trims are read as pairs by the same index, and the loops below count on four
    /// entries in both.
    /// </summary>
    private static readonly Color[] Bodies = [Palette.Teal, Palette.Mustard, Palette.Rose, Palette.LeafLight];
    private static readonly Color[] Trims = [Palette.White, Palette.RoofBlue, Palette.Cream, Palette.Coral];

    [CatalogueFamily("blasters")]
    public static void AddTo(Catalogue catalogue)
    {
        for (int i = 0; i < 4; i++)
        {
            var (body, trim) = (Bodies[i], Trims[i]);
            Add(catalogue, $"PISTOL_{i + 1}", new Blaster(0.24f + (i * 0.02f), 0.02f, 0.035f + (i * 0.004f), body, trim).Draw);
            Add(catalogue, $"SHOT_GUN_{i + 1}", new Blaster(0.5f + (i * 0.03f), 0.026f, 0f, body, trim, HasStock: true, Mouths: 2).Draw);
            // Only the third and fourth have a stock, and only the fourth has three mouths.
            Add(catalogue, $"MACHINE_GUN_{i + 1}", new Blaster(0.48f + (i * 0.03f), 0.027f, 0.07f, body, trim, HasStock: i > 1, Mouths: i == 3 ? 3 : 1).Draw);
            // The remainder is taken before the product, so the tank is 0 for i = 0 and 2, and
            // 0.05 for i = 1 and 3. Those with a tank get their scope further forward.
            Add(catalogue, $"SNIPER_RIFLE_{i + 1}", new Blaster(0.74f + (i * 0.04f), 0.022f, i % 2 * 0.05f, body, trim, HasStock: true, HasScope: true).Draw);
        }

        // Bypasses Add, as this one has a single arm and exists only under weaponArms. The beam
        // and its end dot are plain shapes of a fixed length, ending at Z = 1.6.
        catalogue.AddThing("weaponArms/LaserBurnPointer ACTUAL RAYCAST", static m =>
        {
            m.Paint(Palette.Navy).Rod(new(0f, 0f, -0.09f), new(0f, 0f, 0.08f), 0.014f, 14);
            m.Paint(Palette.Metal).Rod(new(0f, 0f, 0.08f), new(0f, 0f, 0.1f), 0.016f, 14);
            m.Paint(Palette.Red, Finish.Glow).Rod(new(0f, 0f, 0.1f), new(0f, 0f, 1.6f), 0.0035f, 6);
            m.Paint(Palette.Red, Finish.Glow).Ball(new(0f, 0f, 1.6f), 0.016f, 2);
            DrawArm(m, new(0f, -0.02f, -0.02f), new(0.16f, -0.2f, -0.4f));
        });
        Add(catalogue, "SPECIAL_FLAME_THROWER", new Blaster(0.5f, 0.045f, 0.1f, Palette.Rose, Palette.White).Draw);
        Add(catalogue, "SPECIAL_ROCKET_LAUNCHER", DrawRocketTube);
        Add(catalogue, "SPECIAL_ARCHER", static m => DrawBow(m, upright: true));
        Add(catalogue, "SPECIAL_CROSSBOW", static m =>
        {
            m.Paint(Palette.WoodLight).Block(new(-0.02f, 0.02f, -0.24f), new(0.02f, 0.06f, 0.3f), 0.012f);
            m.Paint(Palette.Wood).Post(new(0f, -0.09f, -0.06f), 0.035f, 0.12f, 0.05f, 0.014f);
            DrawBow(m, upright: false);
        });

        for (int i = 0; i < 3; i++)
        {
            // The colour indices are shifted and wrap at four, so body and trim pair up
            // differently from the hand weapons: i = 2 takes Bodies[3] and Trims[0].
            var toy = new Blaster(0.46f + (i * 0.08f), 0.026f, i == 1 ? 0f : 0.055f, Bodies[(i + 1) % 4], Trims[(i + 2) % 4], HasStock: true, HasScope: i == 2);
            catalogue.AddThing($"ai_weapons/WEAPON_AI_0{i + 1}", toy.Draw);
            if (i == 0)
            {
                catalogue.AddThing("ui_qev_items/weapon_prefabs/WEAPON_AR_01", toy.Draw);
                catalogue.AddThing("Weapons/AI_RIFLE", toy.Draw);
            }

            var color = Bodies[i];
            // The loop variable is shared by the lambdas made in the loop, so code that runs later
            // would read its final value. This copy keeps each one's own number, while the test i
            // == 0 below is settled at once, during registration.
            int number = i;
            catalogue.AddThing($"Shell Items/SNIPER_SHELL_{i + 1}", i == 0 ? m => DrawDart(m, color, 0.12f) : m => DrawCapsule(m, color, number == 1 ? 0.011f : 0.016f));
        }
    }

    /// <summary>
    /// The shell runs two thicknesses either way from the origin, and its white cap adds 0.6 more:
    /// for 0.011 that is -0.022 to 0.022, then up to 0.0286.
    /// </summary>
    private static void DrawCapsule(Model m, Color color, float thick)
    {
        m.Paint(color).Rod(-Vector3.UnitZ * thick * 2f, Vector3.UnitZ * thick * 2f, thick, 10);
        m.Paint(Palette.White).Rod(Vector3.UnitZ * thick * 2f, Vector3.UnitZ * thick * 2.6f, thick * 1.15f, 10);
    }

    private static void DrawDart(Model m, Color color, float length)
    {
        // Every other measure follows from length. For 0.12 the shaft radius is 0.0084, the flared
        // head covers Z from 0.0456 to 0.06, and the two crossed fins cover -0.06 to -0.036.
        float thick = length * 0.07f;
        m.Paint(color).Rod(-Vector3.UnitZ * length / 2f, Vector3.UnitZ * length * 0.38f, thick, 12);
        m.Paint(Palette.Navy).Rod(Vector3.UnitZ * length * 0.38f, Vector3.UnitZ * length / 2f, thick * 0.7f, 16, thick * 2.6f);
        float fin = length * 0.2f;
        float back = -length / 2f;
        m.Paint(Palette.White).Block(new(-fin, -thick * 0.2f, back), new(fin, thick * 0.2f, back + fin), thick * 0.1f);
        m.Paint(Palette.White).Block(new(-thick * 0.2f, -fin, back), new(thick * 0.2f, fin, back + fin), thick * 0.1f);
    }

    /// <summary>
    /// The key becomes part of three catalogue names, so it must be unique among the weapons. The
    /// draw action is kept by three lambdas and can run for different models, so it must not depend
    /// on an earlier run.
    /// </summary>
    private static void Add(Catalogue catalogue, string key, Action<Model> draw)
    {
        catalogue.AddThing("weaponsInHand/" + key, draw);
        catalogue.AddAsset("weaponicons/ui_" + key, () =>
        {
            var model = new Model();
            draw(model);
            return new Texture(SidePicture.Of(model), key);
        });
        catalogue.AddThing("weaponArms/arms@" + key, m =>
        {
            draw(m);
            // The first arm reaches to the grip near the origin, the second to the fore-end at Z =
            // 0.2. Both points are fixed and do not follow the weapon's length.
            DrawArm(m, new(0f, -0.035f, -0.01f), new(0.16f, -0.2f, -0.4f));
            DrawArm(m, new(0f, 0.01f, 0.2f), new(-0.2f, -0.2f, -0.34f));
        });
    }

    /// <summary>
    /// Places hand, cuff and sleeve as fractions of the line from hand to elbow. The sleeve starts
    /// at 0.26 while the cuff ends at 0.28, and this overlap keeps the joint closed.
    /// </summary>
    private static void DrawArm(Model m, Vector3 hand, Vector3 elbow)
    {
        var wrist = Vector3.Lerp(hand, elbow, 0.16f);
        m.Paint(Color.FromHex("#FBD9BE")).Ball(hand, new Vector3(0.045f, 0.042f, 0.05f), 2);
        m.Paint(Palette.White).Rod(wrist, Vector3.Lerp(hand, elbow, 0.28f), 0.047f, 14);
        m.Paint(Palette.Navy).Rod(Vector3.Lerp(hand, elbow, 0.26f), elbow, 0.05f, 14, 0.066f);
    }

    private static void DrawRocketTube(Model m)
    {
        // The four tube pieces overlap along Z: the rear flare reaches to -0.32 inside the tube,
        // the front ring starts at 0.3, and the nose starts inside that ring at 0.35. Moving one
        // end means checking its neighbour.
        m.Paint(Palette.Teal).Rod(new(0f, 0.1f, -0.34f), new(0f, 0.1f, 0.34f), 0.07f, 18);
        m.Paint(Palette.White).Rod(new(0f, 0.1f, -0.4f), new(0f, 0.1f, -0.32f), 0.095f, 18, 0.072f);
        m.Paint(Palette.Mustard).Rod(new(0f, 0.1f, 0.3f), new(0f, 0.1f, 0.36f), 0.08f, 18);
        m.Paint(Palette.White).Rod(new(0f, 0.1f, 0.35f), new(0f, 0.1f, 0.5f), 0.062f, 18, 0.008f);
        m.Paint(Palette.White).Post(new(0f, -0.09f, 0f), 0.045f, 0.14f, 0.06f, 0.018f);
        m.Paint(Palette.White).Post(new(0f, -0.06f, 0.19f), 0.04f, 0.11f, 0.05f, 0.016f);
        Emblem.Draw(m.Paint(Palette.Mustard), Emblem.Star, new(0f, 0.2f, 0f), 0.045f, 0.012f);
    }

    /// <summary>
    /// Draws the bow with its string and arrow. Upright, the limbs run along Y; otherwise they run
    /// along X at a height of 0.06, to lie on the crossbow's stock.
    /// </summary>
    private static void DrawBow(Model m, bool upright)
    {
        const int Parts = 12;
        float size = upright ? 0.5f : 0.26f;
        // Maps t from -1 to 1 onto the limb's curve. The square sweeps the limbs back, and the
        // sixth power, which counts only near the ends, eases that sweep. Upright, the middle is
        // at Z = 0.02 and the tips are at 0.02 - 0.21 + 0.06 = -0.13.
        Vector3 At(float t)
        {
            float along = t * size;
            float ahead = (upright ? 0.02f : 0.26f) - (t * t * size * 0.42f) + (MathF.Pow(MathF.Abs(t), 6f) * size * 0.12f);
            return upright ? new(0f, along, ahead) : new(along, 0.06f, ahead);
        }

        for (int i = 0; i < Parts; i++)
        {
            float a = (i * 2f / Parts) - 1f;
            float b = ((i + 1) * 2f / Parts) - 1f;
            // Parts 5 and 6 cover t from -1/6 to 1/6, the middle of the bow.
            bool isGrip = i is 5 or 6;
            m.Paint(isGrip ? Palette.Coral : Palette.Wood).Rod(At(a), At(b), isGrip ? 0.02f : 0.015f, 10);
        }

        // The string is two straight rods that meet here, and the arrow starts at the same point,
        // so moving it moves the string, the arrow and its feather together.
        var nock = upright ? new Vector3(0f, 0f, -0.24f) : new Vector3(0f, 0.06f, 0.02f);
        m.Paint(Palette.White).Rod(At(-0.97f), nock, 0.004f, 5);
        m.Paint(Palette.White).Rod(At(0.97f), nock, 0.004f, 5);
        var tip = nock + (Vector3.UnitZ * (upright ? 0.46f : 0.34f));
        m.Paint(Palette.WoodLight).Rod(nock, tip, 0.008f, 8);
        m.Paint(Palette.Coral).Rod(tip, tip + (Vector3.UnitZ * 0.035f), 0.012f, 12, 0.035f);
        m.Paint(Palette.Rose).Post(nock + new Vector3(0f, -0.02f, 0.035f), 0.006f, 0.04f, 0.06f);
    }
}
