using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>A look for all placed things. People and their clothes keep theirs.</summary>
public sealed record ThingLook(string Text, Action<Material> Change)
{
    /// <summary>Rooms and saved games store the index in this list, so the order must not change.</summary>
    public static readonly IReadOnlyList<ThingLook> All =
    [
        new("Toon Outline", static m => m.Outline = 0.007f),
        new("Material", static m => m.Gloss = 0.7f),
        new("Stealth", static m => m.Tint = Mix(m.Tint, Color.FromHex("#6E7390"))),
        new("Clear", static m => m.Shading = Shading.Unlit),
        new("Anime", static m => (m.Outline, m.ShadeTint, m.Emission) = (0.004f, new Vector3(1.15f, 1.05f, 1.2f), Color.FromHex("#1C1420"))),
        new("Toon", static _ => { }),
        new("Toon Both Sided", static m => m.TwoSided = true),
    ];

    public static ThingLook Usual => All[5];

    private static Color Mix(Color a, Color b) => new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), a.A);
}
