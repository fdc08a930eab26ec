/*
 * Builds a sitting animal from painted balls and rods on a model, facing +Z. Draw runs once from
 * body to head and tail, then loops over both sides for ears, eyes and legs, and ends with collar
 * and bell. The record's values shape only the coat, ears and tail; the other measures are fixed,
 * so a change to them alters each animal.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Things;

/// <summary>A small animal that sits and looks at you. Ears and tail tell what it is.</summary>
internal sealed record Pet(Color Fur, Color Light, Vector3 Ear, float EarLean, Vector3 Tail, Color? Patch = null, bool HasPointedEars = false)
{
    private static readonly Color Dark = Color.FromHex("#3B3048");

    public void Draw(Model m)
    {
        m.Paint(Fur).Ball(new(0f, 0.13f, -0.02f), new Vector3(0.1f, 0.13f, 0.11f), 3);
        // Reaches z 0.105, while the fur behind it ends at 0.09, so the light belly shows in
        // front.
        m.Paint(Light).Ball(new(0f, 0.13f, 0.035f), new Vector3(0.065f, 0.095f, 0.07f), 2);
        m.Paint(Fur).Ball(new(0f, 0.31f, 0.03f), new Vector3(0.13f, 0.108f, 0.11f), 3);
        m.Paint(Light).Ball(new(0f, 0.275f, 0.112f), new Vector3(0.052f, 0.036f, 0.04f), 2);
        m.Paint(Dark).Ball(new(0f, 0.293f, 0.15f), new Vector3(0.013f, 0.009f, 0.008f), 2);
        m.Paint(Fur).Ball(new Vector3(0.03f, 0.07f, -0.12f) + new Vector3(0f, Tail.Y * 0.7f, -Tail.Z * 0.4f), Tail, 2);
        // The tip sits higher than the tail so that it sticks out: for Tail.Y 0.09 it ends at
        // about 0.255, the tail at 0.223.
        m.Paint(Light).Ball(new Vector3(0.03f, 0.07f, -0.12f) + new Vector3(0f, Tail.Y * 1.5f, -Tail.Z * 0.4f), Tail * 0.55f, 2);
        for (int side = -1; side <= 1; side += 2)
        {
            // EarLean 0 stands the ear up, 1 moves it outwards and lets it hang: with Ear.Y 0.065
            // and lean 1 its middle is at 0.3705.
            var ear = new Vector3(side * (0.075f + (EarLean * 0.05f)), 0.39f + (Ear.Y * (0.7f - EarLean)), 0.02f);
            if (HasPointedEars)
            {
                var (foot, tip) = (new Vector3(side * 0.075f, 0.365f, 0.025f), new Vector3(side * 0.105f, 0.365f + (Ear.Y * 2f), 0.02f));
                m.Paint(Fur).Rod(foot, tip, Ear.X * 1.4f, 16, 0.006f);
                m.Paint(Palette.Rose).Rod(foot + (Vector3.UnitZ * 0.016f), Vector3.Lerp(foot, tip, 0.8f) + (Vector3.UnitZ * 0.01f), Ear.X, 14, 0.004f);
            }
            else
            {
                m.Paint(Patch ?? Fur).Ball(ear, Ear, 2);
                m.Paint(Palette.Rose).Ball(ear + new Vector3(0f, -0.004f, Ear.Z * 0.6f), Ear * 0.62f, 2);
            }

            if (Patch is { } patch)
            {
                m.Paint(patch).Ball(new(side * 0.055f, 0.318f, 0.1f), new Vector3(0.032f, 0.036f, 0.034f), 2);
            }

            m.Paint(Dark).Ball(new(side * 0.055f, 0.322f, 0.126f), new Vector3(0.017f, 0.022f, 0.012f), 2);
            // The shift of 0.005 isn't mirrored, so both eyes shine on the same side.
            m.Paint(Palette.White).Ball(new((side * 0.055f) + 0.005f, 0.331f, 0.136f), 0.0055f, 1);
            m.Paint(Patch ?? Fur).Rod(new(side * 0.045f, 0.13f, 0.06f), new(side * 0.045f, 0.02f, 0.09f), 0.028f, 12, 0.026f);
            m.Paint(Light).Ball(new(side * 0.045f, 0.02f, 0.1f), new Vector3(0.031f, 0.021f, 0.036f), 2);
            m.Paint(Patch ?? Fur).Ball(new(side * 0.085f, 0.04f, 0f), new Vector3(0.038f, 0.04f, 0.07f), 2);
        }

        m.Paint(Palette.Coral).Rod(new(0f, 0.208f, 0.015f), new(0f, 0.225f, 0.015f), 0.08f, 20);
        m.Paint(Palette.Mustard).Ball(new(0f, 0.205f, 0.098f), 0.014f, 2);
    }
}
