/*
 * Shapes a bun and a sprig at a root on the head, along the direction that points away from it.
 * Build chooses between them by the part's kind and passes in what Root computed. The bun is a
 * loft of rings, the sprig a clump along a curved path, and both append to the surface they are
 * given.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static partial class HairParts
{
    private static void Bun(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float size = part["size", 0.055f];
        // The first ring lies one size below this centre, so the bun starts 0.45 of its size
        // inside the root and shows no gap.
        var center = root + (away * size * 0.55f);
        Ring At(float out_, float r) => Ring.Across(center + (away * out_ * size), away, r * size, r * size);
        // Distances and radii are shares of size, and the zero radii close both ends.
        var bun = new Loft(At(-1f, 0f), At(-0.85f, 0.5f), At(-0.4f, 0.92f), At(0.1f, 1f), At(0.6f, 0.78f), At(0.9f, 0.38f), At(0.97f, 0f))
        {
            Relief = (around, along) => size * 0.04f * MathF.Cos(((around * 4f) + (along * 1.6f)) * MathF.Tau),
        };
        bun.AddTo(hair, detail.Sides(20), detail.Steps(2), static (around, along) => new Vector2(around, along), HairPainter.Tone(1f, 0.3f));
    }

    private static void Sprig(Surface hair, HairPart part, Detail detail, Vector3 root, Vector3 away)
    {
        float length = part["length", 0.10f];
        float width = part["thick", 0.014f];

        var side = new Vector3(part["lean", 0.5f], 0f, -0.7f);
        // The outward sine peaks near t = 0.65 while the sideways part grows with the square of t,
        // so the sprig rises first and then droops over.
        Vector3 At(float t) => root - (away * 0.012f) + (away * (length * 0.85f * MathF.Sin(t * 2.4f))) + (side * (length * 1.3f * t * t));
        var path = new Clump.Point[5];
        for (int i = 0; i < path.Length; i++)
        {
            float t = i / 4f;
            path[i] = new Clump.Point(At(t), Vector3.Normalize((away * 0.4f) + new Vector3(0f, 0.1f, 0.6f)), width * (1.02f - (t * t)), width * 0.75f * (1.02f - (t * t)));
        }

        Clump.AddTo(hair, path, detail.Pieces(7), static (across, along) => new Vector2(across, 0.25f + (along * 0.5f)), HairPainter.Tone(1f, 0.3f), detail.IsNear);
    }
}
