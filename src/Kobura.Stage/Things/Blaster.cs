/*
 * Builds a toy blaster from a handful of measurements, with the barrel pointing along +Z. Draw
 * first derives the body length, half width and centre height, then adds grip, body, trigger and
 * barrels, and last the optional tank, stock and scope. It only adds shapes to the Model it is
 * given, so the same record can draw into several models.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>The grip is at the origin.</summary>
internal sealed record Blaster(float Length, float Bore, float Tank, Color Body, Color Trim, bool HasStock = false, bool HasScope = false, int Mouths = 1)
{
    public void Draw(Model m)
    {
        float body = Length * 0.58f;
        float half = Bore * 1.5f;
        // The body block runs from 0.03 to 0.04 + 2 * half in Y, so this is its centre. Side
        // stripe, barrels and stock line up on it.
        float middle = 0.035f + half;
        m.Paint(Trim).Post(new(0f, -0.1f, -0.02f), 0.045f, 0.15f, 0.06f, 0.018f);
        m.Paint(Body).Block(new(-half, 0.03f, -0.1f), new(half, 0.04f + (half * 2f), body), half * 0.6f);
        m.Paint(Trim).Block(new(-half - 0.004f, middle - 0.012f, -0.04f), new(half + 0.004f, middle + 0.012f, body * 0.8f), 0.004f);
        m.Paint(Palette.Mustard).Rod(new(0f, 0.03f, 0.05f), new(0f, -0.015f, 0.06f), 0.008f);
        m.Paint(Trim).Rod(new(0f, -0.015f, 0.04f), new(0f, -0.015f, 0.1f), 0.007f);
        for (int i = 0; i < Mouths; i++)
        {
            // Spreads the barrels evenly about X = 0. One mouth gives 0; two with a Bore of 0.026
            // give -0.0221 and 0.0221.
            float x = (i - ((Mouths - 1) / 2f)) * Bore * 1.7f;
            m.Paint(Trim).Rod(new(x, middle, body - 0.02f), new(x, middle, Length), Bore * 0.75f, 14);
            m.Paint(Palette.Coral).Rod(new(x, middle, Length - 0.03f), new(x, middle, Length + 0.015f), Bore, 14, Bore * 1.15f);
            // Lies 0.001 in front of the muzzle ring's end, so the two faces do not share a plane.
            m.Paint(Palette.Navy).Disc(new(x, middle, Length + 0.016f), Vector3.UnitZ, Bore * 0.7f, 14);
        }

        if (Tank > 0f)
        {
            float top = 0.03f + (half * 2f);
            m.Paint(Palette.Sky).Ball(new(0f, top + (Tank * 0.8f), body * 0.35f), new Vector3(Tank * 0.85f, Tank, Tank * 1.4f), 2);
            m.Paint(Palette.White).Rod(new(0f, top + (Tank * 1.7f), body * 0.35f), new(0f, top + (Tank * 2f) + 0.01f, body * 0.35f), Tank * 0.4f, 12);
        }

        if (HasStock)
        {
            // A longer stock would stick out behind the shoulder, through long hair.
            m.Paint(Body).Rod(new(0f, middle, -0.08f), new(0f, middle - 0.01f, -0.14f), half * 0.55f, 10);
            m.Paint(Trim).Block(new(-half * 0.8f, middle - 0.07f, -0.165f), new(half * 0.8f, middle + 0.03f, -0.13f), 0.012f);
        }

        if (HasScope)
        {
            float top = 0.075f + (half * 2f);
            // A tank sits at 0.35 of the body, so the scope moves forward to 0.8 when there is
            // one.
            float z = Tank > 0f ? body * 0.8f : body * 0.35f;
            m.Paint(Trim).Rod(new(0f, top - 0.05f, z), new(0f, top, z), 0.01f);
            m.Paint(Trim).Rod(new(0f, top, z - 0.07f), new(0f, top, z + 0.07f), 0.022f, 12, 0.028f);
            m.Paint(Palette.Sky).Disc(new(0f, top, z + 0.071f), Vector3.UnitZ, 0.023f, 12);
        }
    }
}
