/*
 * Builds the parts of the practice crane as separate props, so that mast, boom, hook and cable can
 * be placed and moved on their own. Each builder draws in metres around its own origin: the mast
 * rises from the ground, the boom reaches along +Z from its pivot, and the cable hangs down. The
 * boom takes its wheel position from Crane.HookReachMetres, so both follow one number.
 */
using System.Numerics;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

internal static class CraneShape
{
    public const float BoomHeightMetres = 2.9f;

    public static readonly Prop Mast = new(static m =>
    {
        m.Post(Palette.Stone, 0f, 0f, 0f, 0.9f, 0.14f, 0.9f, 0.03f);
        m.Paint(Palette.Mustard).Rod(new(0f, 0.12f, 0f), new(0f, BoomHeightMetres, 0f), 0.09f, 16, 0.07f);
        for (int i = 0; i < 3; i++)
        {
            // The bands have a radius of 0.094 against at most 0.09 for the mast, so they stand
            // out from it. They begin at heights 0.45, 0.67 and 0.89.
            m.Paint(Palette.Navy).Rod(new(0f, 0.45f + (i * 0.22f), 0f), new(0f, 0.55f + (i * 0.22f), 0f), 0.094f, 16);
        }

        m.Post(Palette.Teal, 0f, 0.95f, 0.13f, 0.24f, 0.32f, 0.12f, 0.02f);
        m.Paint(Palette.Red, Finish.Glow).Ball(new(0f, 1.14f, 0.195f), new Vector3(0.04f, 0.04f, 0.02f), 2);
        m.SolidPost(Vector3.Zero, 0.5f, BoomHeightMetres, 0.5f);
    });

    public static readonly Prop Boom = new(static m =>
    {
        m.Paint(Palette.MetalDark).Ball(Vector3.Zero, new Vector3(0.14f, 0.1f, 0.14f), 2);
        // The beam is 2.5 long around z = 0.85, so it runs from 0.4 behind the pivot to 2.1 in
        // front of it.
        m.Post(Palette.Mustard, 0f, -0.01f, 0.85f, 0.1f, 0.1f, 2.5f, 0.02f);
        m.Post(Palette.Teal, 0f, -0.1f, -0.42f, 0.26f, 0.24f, 0.3f, 0.03f);
        m.Paint(Palette.MetalDark).Rod(new(0f, 0.3f, 0f), new(0f, 0.08f, 1.9f), 0.012f, 6);
        m.Paint(Palette.MetalDark).Rod(new(0f, 0.08f, 0f), new(0f, 0.32f, 0f), 0.035f, 8);
        m.Paint(Palette.MetalDark).Rod(new(-0.05f, 0f, Crane.HookReachMetres), new(0.05f, 0f, Crane.HookReachMetres), 0.08f, 16);
    });

    public static readonly Prop Hook = new(static m =>
    {
        m.Paint(Palette.MetalDark).Rod(new(0f, 0.02f, 0f), new(0f, 0.12f, 0f), 0.035f, 10);
        m.Paint(Palette.Coral).Ball(new(0f, -0.02f, 0f), new Vector3(0.11f, 0.06f, 0.11f), 2);
        m.Paint(Palette.White).Ball(new(0f, -0.045f, 0f), new Vector3(0.085f, 0.045f, 0.085f), 2);
    });

    /// <summary>One metre of cable, downwards from its origin.</summary>
    public static readonly Prop Cable = new(static m => m.Paint(Palette.MetalDark).Rod(Vector3.Zero, -Vector3.UnitY, 0.011f, 6));
}
