/*
 * Registers the models for monster loot in a catalogue, each under a VW_LOOT name with a function
 * that draws it. The functions are static and capture nothing, so they depend only on the given
 * model and shared colours. Whoever asks for a thing by name needs exactly the same text.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Island;

internal static class LootThings
{
    private static readonly Color Gold = Color.FromHex("#FFC83D");

    [CatalogueFamily("monster-loot")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("VW_LOOT/GOLD", static m =>
        {
            m.Paint(Gold).Rod(new(0f, 0f, -0.025f), new(0f, 0f, 0.025f), 0.17f, 28);
            // The coin's faces lie at 0.025 to either side, so stars at 0.03 stand out on both.
            Emblem.Draw(m.Paint(Gold.Shade(1.25f)), Emblem.Star, new(0f, 0f, 0.03f), 0.1f, 0.012f);
            Emblem.Draw(m.Paint(Gold.Shade(1.25f)), Emblem.Star, new(0f, 0f, -0.03f), 0.1f, 0.012f);
        });
        catalogue.AddThing("VW_LOOT/HEAL_NOW", static m => Emblem.Draw(m.Paint(Palette.Coral), Emblem.Heart, Vector3.Zero, 0.2f, 0.08f));
        catalogue.AddThing("VW_LOOT/DMG_UP_NOW", static m => Emblem.Draw(m.Paint(Palette.Sky), Emblem.Star, Vector3.Zero, 0.22f, 0.08f));
        catalogue.AddThing("VW_LOOT/MARK", static m =>
        {
            var light = m.Paint(Gold, Finish.Glow);
            Emblem.Draw(light, Emblem.Star, new(0f, 1.1f, 0f), 0.2f, 0.05f);
            // An arrow pointing down: its tip is at 0.6 m, its head ends at 0.76 and its shaft at
            // 0.9.
            light.Lathe(new(0f, 0.6f, 0f), [new(0f, 0f), new(0.09f, 0.16f), new(0.035f, 0.16f), new(0.035f, 0.3f)], 12);
        });
        catalogue.AddThing("VW_LOOT/LOOT_ANY_OPEN", static m =>
        {
            m.Paint(Palette.Teal).Block(new(-0.3f, 0f, -0.2f), new(0.3f, 0.24f, 0.2f), 0.02f);
            // Rises 0.005 above the teal box, so the open chest looks dark inside.
            m.Paint(Palette.Navy).Block(new(-0.26f, 0.2f, -0.16f), new(0.26f, 0.245f, 0.16f), 0.01f);

            m.Paint(Palette.Teal.Shade(1.1f)).Rod(new(-0.3f, 0.36f, -0.3f), new(0.3f, 0.36f, -0.3f), 0.14f, 20);
            foreach (float x in (ReadOnlySpan<float>)[-0.24f, 0f, 0.24f])
            {
                m.Paint(Palette.White).Rod(new(x - 0.025f, 0.36f, -0.3f), new(x + 0.025f, 0.36f, -0.3f), 0.15f, 20);
                m.Paint(Palette.White).Block(new(x - 0.025f, 0f, -0.21f), new(x + 0.025f, 0.24f, 0.21f), 0.006f);
            }

            Emblem.Draw(m.Paint(Gold), Emblem.Star, new(0f, 0.34f, 0.02f), 0.1f, 0.03f);
        });
    }
}
