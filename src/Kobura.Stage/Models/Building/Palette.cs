/*
 * Holds the shared colours and a repeatable substitute for randomness. Chance turns a whole number
 * into a share from 0 to 1 without keeping any state, so models drawn again, or on several
 * threads, come out the same. Vary builds on it to shift the brightness of a colour, and
 * OpeningFill uses it to choose how windows look. Callers derive the number from a position or an
 * index.
 */
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Palette
{
    public static readonly Color Cream = Color.FromHex("#FFF4DF");
    public static readonly Color Plaster = Color.FromHex("#F8E6C8");
    public static readonly Color Peach = Color.FromHex("#F9CFAE");
    public static readonly Color Coral = Color.FromHex("#EE8F78");
    public static readonly Color Brick = Color.FromHex("#D57C5C");
    public static readonly Color Roof = Color.FromHex("#C7644A");
    public static readonly Color RoofBlue = Color.FromHex("#5E83B5");
    public static readonly Color Teal = Color.FromHex("#5FB7AE");
    public static readonly Color Sky = Color.FromHex("#9AD3E8");
    public static readonly Color Navy = Color.FromHex("#43527F");
    public static readonly Color Mustard = Color.FromHex("#F5C451");
    public static readonly Color Rose = Color.FromHex("#F2A0B5");
    public static readonly Color Red = Color.FromHex("#E2604F");
    public static readonly Color WoodLight = Color.FromHex("#E3B780");
    public static readonly Color Wood = Color.FromHex("#C58E5B");
    public static readonly Color WoodDark = Color.FromHex("#8C5D40");
    public static readonly Color Stone = Color.FromHex("#DDD2C1");
    public static readonly Color StoneDark = Color.FromHex("#B9AC9A");
    public static readonly Color Paving = Color.FromHex("#EBDCC2");
    public static readonly Color Asphalt = Color.FromHex("#9896A6");
    public static readonly Color Sand = Color.FromHex("#F0DCAE");
    public static readonly Color Clay = Color.FromHex("#DE9D72");
    public static readonly Color Grass = Color.FromHex("#A5D27C");
    public static readonly Color GrassDeep = Color.FromHex("#8DC46D");
    public static readonly Color Leaf = Color.FromHex("#6FB75C");
    public static readonly Color LeafLight = Color.FromHex("#A8D867");
    public static readonly Color LeafDeep = Color.FromHex("#4C9760");
    public static readonly Color Blossom = Color.FromHex("#FBC6D4");
    public static readonly Color BlossomDeep = Color.FromHex("#EE94B1");
    public static readonly Color Bark = Color.FromHex("#8A6350");
    public static readonly Color Metal = Color.FromHex("#A9B2C2");
    public static readonly Color MetalDark = Color.FromHex("#5F667C");
    public static readonly Color White = Color.FromHex("#FFFDF7");
    public static readonly Color Board = Color.FromHex("#3F7462");
    /// <summary>
    /// Model.Lamp gives this colour to the lamps it adds.
    /// </summary>
    public static readonly Color Lamp = Color.FromHex("#FFE9B8");
    public static readonly Color NightLight = Color.FromHex("#FFB870");
    public static readonly Color Moonlight = Color.FromHex("#8FB4FF");

    /// <summary>
    /// The brightness factor lies between 1 - amount and 1 + amount. With the default amount, a
    /// chance of 0.5 leaves the colour as it is and 0.75 gives 1.03.
    /// </summary>
    public static Color Vary(this Color color, int number, float amount = 0.06f) =>
        color.Shade(1f + ((Chance(number) - 0.5f) * 2f * amount));

    /// <summary>From 0 to 1. The same number always gives the same result.</summary>
    public static float Chance(int number)
    {
        // The steps of the PCG hash, which spread neighbouring numbers far apart. Negative numbers
        // are fine, as the cast wraps them, and the arithmetic relies on overflow wrapping around
        // too.
        uint x = (uint)number * 747796405u + 2891336453u;
        // The top four bits choose a shift from 4 to 19.
        x = ((x >> (int)((x >> 28) + 4)) ^ x) * 277803737u;
        // Both ends are possible: the largest values round to exactly 1 as a float. Code that
        // picks from a list by this share must allow for that.
        return ((x >> 22) ^ x) / (float)uint.MaxValue;
    }
}
