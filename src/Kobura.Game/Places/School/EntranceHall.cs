/*
 * Furnishes the entrance hall as a single Prop. The shoe racks, the plants at the corridor end and
 * the floor markings are laid out evenly about Middle, so that line through the hall stays open.
 * The helper methods draw into the model they are given, in the hall's coordinates; only Welcome
 * builds a model of its own first, because its row must be turned to face into the hall.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

/// <summary>The origin is the south-west corner of the hall.</summary>
internal static class EntranceHall
{
    private const float Width = SchoolPlan.MiddleRoomHalfWidth * 2f;
    private const float Middle = Width / 2f;
    private const float Depth = SchoolPlan.RoomDepth - 0.3f;

    public static readonly Prop Prop = new(static m =>
    {
        foreach (float x in (ReadOnlySpan<float>)[3.65f, 4.2f, Width - 4.2f, Width - 3.65f])
        {
            m.Put(ShoeRack.Prop, new Vector3(x, 0f, 3.3f), 90f);
        }

        Floor(m);
        Welcome(m, new Vector3(Middle, 2.78f, Depth + 0.06f));
        m.Put(TrophyCase.Prop, new Vector3(Width - 0.09f, 0f, 4.9f), -90f);
        m.Put(NoticeBoard.Prop, new Vector3(0.09f, 0.15f, 5.4f), 90f);
        m.Put(Bench.Prop, new Vector3(0.5f, 0f, 5.4f), 90f);
        Scarf(m, new Vector3(0.5f, 0.4f, 5.9f));
        Furnishings.Pictures(m, new Vector3(0.09f, 1.25f, 2.5f), 90f, 3);
        for (int i = 0; i < 3; i++)
        {
            Poster.Draw(m, new Vector3(Width - 0.09f, 1.15f, 1.3f + (i * 0.8f)), -90f, i + 2, 1.1f);
        }

        UmbrellaStand.Draw(m, new Vector3(5f, 0f, 0.45f));
        m.Put(FlowerPot.Orange, new Vector3(0.6f, 0f, 0.6f), 0f, 1.6f);
        m.Put(FlowerPot.Fern, new Vector3(Width - 0.6f, 0f, 0.6f), 0f, 1.7f);
        m.Put(FlowerPot.SwordPlant, new Vector3(2.1f, 0f, Depth - 0.25f), 0f, 1.5f);
        m.Put(FlowerPot.SwordPlant, new Vector3(Width - 2.1f, 0f, Depth - 0.25f), 0f, 1.5f);
        Furnishings.CeilingLamps(m, Width, 4);
    });

    private static void Floor(Model m)
    {
        // Flat shapes that overlap lie a few millimetres apart in height, since surfaces in one
        // plane would flicker: the mat uses 0.02 and 0.025, the round emblem climbs from 0.014 to
        // 0.023.
        m.Paint(Palette.Teal.Shade(0.85f), Finish.Airy).Floor(Middle - 1.5f, 0.15f, Middle + 1.5f, 2f, 0.02f);
        m.Paint(Palette.Teal, Finish.Airy).Floor(Middle - 1.35f, 0.3f, Middle + 1.35f, 1.85f, 0.025f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.Teal, Finish.Airy).Floor(Middle + (side * 1.42f) - 0.06f, 2f, Middle + (side * 1.42f) + 0.06f, Depth + 0.4f, 0.012f);
        }

        var middle = new Vector3(Middle, 0.014f, 4.9f);
        m.Paint(Palette.Teal, Finish.Airy).Disc(middle, Vector3.UnitY, 1.25f, 30);
        m.Paint(Palette.Cream, Finish.Airy).Disc(middle + new Vector3(0f, 0.003f, 0f), Vector3.UnitY, 1.14f, 30);
        // Five petals stand 72 degrees apart. Neighbours overlap at one height, which does not
        // show because they share a colour. They reach 0.55 + 0.38 = 0.93 from the middle, inside
        // the cream disc of 1.14.
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            m.Paint(Palette.Blossom, Finish.Airy).Disc(middle + new Vector3(sin * 0.55f, 0.006f, cos * 0.55f), Vector3.UnitY, 0.38f, 14);
        }

        m.Paint(Palette.Mustard, Finish.Airy).Disc(middle + new Vector3(0f, 0.009f, 0f), Vector3.UnitY, 0.2f, 12);
    }

    private static void Welcome(Model m, Vector3 middle)
    {
        // The translated word may have another length, so the row is centred from its letter count
        // and the five colours repeat.
        string word = TranslationManager.SignText("Welcome").ToUpperInvariant();
        Span<Color> colors = [Palette.Coral, Palette.Sky, Palette.Mustard, Palette.Teal, Palette.Rose];
        var row = new Model();
        for (int i = 0; i < word.Length; i++)
        {
            // The first letter gets the largest x, which is the reader's left: seven letters run
            // from 1.5 to -1.5.
            float x = (i - ((word.Length - 1) / 2f)) * -0.5f;
            // A parabola makes the row sag in the middle; at x = 1.5 a flag hangs 0.108 higher
            // than at 0.
            float hang = 0.048f * x * x;
            row.Post(colors[i % 5], x, -0.24f + hang, 0f, 0.42f, 0.44f, 0.02f, 0.008f);
            Lettering.Write(row, word[i..(i + 1)], new Vector3(x, hang, 0.014f), 0.24f, Palette.White);
        }

        m.Put(row, middle, 180f);
    }

    private static void Scarf(Model m, Vector3 at)
    {
        // Each pass adds one stripe to the part lying flat and one to the part hanging down past
        // its end. From a height of 0.4 the lowest stripe ends at 0.09, still above the floor.
        for (int i = 0; i < 6; i++)
        {
            var color = i % 2 == 0 ? Palette.Red : Palette.Cream;
            m.Post(color, at.X - 0.12f + (i * 0.06f), at.Y, at.Z, 0.06f, 0.03f, 0.17f);
            m.Post(color, at.X + 0.22f, at.Y - 0.06f - (i * 0.05f), at.Z, 0.025f, 0.05f, 0.17f);
        }
    }
}
