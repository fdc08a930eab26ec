using System.Numerics;

namespace Kobura.Stage.Models;

/// <summary>The origin is at the upper edge of the board.</summary>
internal static class ClosedSign
{
    public static readonly Prop Prop = new(static m =>
    {
        m.Post(Palette.Wood, 0f, -0.34f, 0.015f, 1.24f, 0.34f, 0.03f, 0.01f);
        m.Post(Palette.Cream, 0f, -0.31f, 0.022f, 1.16f, 0.28f, 0.03f, 0.005f);
        Lettering.Write(m, "CLOSED TODAY", new Vector3(0f, -0.17f, 0.039f), 0.1f, Palette.Navy);
    });
}
