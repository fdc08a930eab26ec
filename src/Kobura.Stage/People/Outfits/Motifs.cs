/*
 * Builds small figures as distance shapes: functions that give a value below zero inside the
 * figure and above zero outside. Named picks the figure by its word and falls back to a plain
 * oval, so a word without a case, such as "dot", still gives a shape. Flower and Star compute
 * their value from an angle and a length, while the others join, cut or intersect shapes from
 * Flat.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Sizes are measured from a figure's middle.</summary>
internal static class Motifs
{
    public static DistanceShape Named(string name, Vector2 at, float size) => name switch
    {
        "flower" => Flower(at, size),
        "star" => Star(at, size),
        "heart" => Heart(at, new Vector2(size)),
        "moon" => Flat.Oval(at, new Vector2(size)).Cut(Flat.Oval(at + (new Vector2(0.42f, 0.22f) * size), new Vector2(size * 0.82f))),
        "paw" => Paw(at, size),
        "leaf" => Flat.Oval(at + (new Vector2(-0.5f, 0f) * size), new Vector2(size)).Intersect(Flat.Oval(at + (new Vector2(0.5f, 0f) * size), new Vector2(size))),
        "drop" => Distance.Union(
            Flat.Oval(at + new Vector2(0f, -0.35f * size), new Vector2(size * 0.62f)),
            Flat.Polygon(at + (new Vector2(-0.54f, -0.05f) * size), at + (new Vector2(0.54f, -0.05f) * size), at + new Vector2(0f, size))),
        "gem" => Flat.Polygon(at + new Vector2(0f, -size), at + new Vector2(-size * 0.72f, 0f), at + new Vector2(0f, size), at + new Vector2(size * 0.72f, 0f)),
        "cloud" => Distance.Union(
            Flat.Oval(at + (new Vector2(-0.62f, -0.18f) * size), new Vector2(size * 0.42f)), Flat.Oval(at + (new Vector2(0.62f, -0.18f) * size), new Vector2(size * 0.42f)),
            Flat.Oval(at, new Vector2(size * 0.62f))),
        _ => Flat.Oval(at, new Vector2(size)),
    };

    private static DistanceShape Flower(Vector2 at, float size) => p =>
    {
        var q = new Vector2(p.X - at.X, p.Y - at.Y);
        // Five petals reach from 0.44 to 1 times the size as the cosine swings between -1 and 1.
        float petals = 0.72f + (0.28f * MathF.Cos(MathF.Atan2(q.Y, q.X) * 5f));
        // The second term is above zero within 0.2 of the size, which leaves a hole in the middle.
        return MathF.Max(q.Length() - (size * petals), (size * 0.2f) - q.Length());
    };

    private static DistanceShape Paw(Vector2 at, float size)
    {
        DistanceShape Toe(float x, float y) => Flat.Oval(at + (new Vector2(x, y) * size), new Vector2(size * 0.24f, size * 0.30f));
        return Distance.Union(
            Flat.Oval(at + new Vector2(0f, -0.35f * size), new Vector2(size * 0.56f, size * 0.46f)),
            Toe(-0.72f, 0.12f), Toe(-0.26f, 0.55f), Toe(0.26f, 0.55f), Toe(0.72f, 0.12f));
    }

    private static DistanceShape Star(Vector2 at, float size) => p =>
    {
        var q = new Vector2(p.X - at.X, p.Y - at.Y);
        // X goes first into Atan2, so the angle counts from the upright axis.
        float spikes = MathF.Abs(Dyer.Sawtooth(MathF.Atan2(q.X, q.Y) * 5f / MathF.Tau)) * 2f;
        // Squaring bends the sides of the spikes inward. The factor 0.6 leaves the outline at zero
        // and only flattens the slope of the values around it.
        return (q.Length() - (size * (0.42f + (0.58f * spikes * spikes)))) * 0.6f;
    };

    public static DistanceShape Heart(Vector2 at, Vector2 size)
    {
        // The tip lies at -Y. Width and height are scaled apart, so a heart can be stretched.
        var tip = Flat.Polygon(at + (new Vector2(-0.86f, 0.06f) * size), at + (new Vector2(0.86f, 0.06f) * size), at + (new Vector2(0f, -1f) * size));
        return Distance.Union(
            tip, Flat.Oval(at + (new Vector2(0.46f, 0.36f) * size), 0.52f * size), Flat.Oval(at + (new Vector2(-0.46f, 0.36f) * size), 0.52f * size));
    }
}
