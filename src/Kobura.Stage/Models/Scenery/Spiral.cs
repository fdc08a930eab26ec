/*
 * Builds a curved walkway from short straight pieces, with matching solids. Draw divides the angle
 * into steps, and Place and Outwards give the centre and the outward direction at each step.
 * Neighbouring pieces ask for the same step at their shared border, so their edges meet. Each
 * piece gets three planks, a solid floor and an outer railing, while the inner and end railings
 * depend on the flags.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>A walk of planks around an upright axis, rising or level, with a railing on the outside.</summary>
/// <param name="StartDegrees">0 for north, 90 for east.</param>
/// <param name="EndDegrees">May be more than 360 degrees after the start.</param>
internal sealed record Spiral(float Radius, float Width, float StartDegrees, float EndDegrees, float StartHeight, float EndHeight)
{
    public Color PlankColor { get; init; } = Palette.WoodLight;

    public Color RailColor { get; init; } = Palette.White;

    public bool HasInnerRail { get; init; }

    public bool HasEndRail { get; init; }

    public Vector3 Foot { get; init; }

    /// <summary>
    /// The result is a copy with another foot, so one set of measures can serve several places.
    /// </summary>
    public Spiral At(Vector3 foot) => this with { Foot = foot };

    public void Draw(Model m)
    {
        // Rounding up keeps each piece at 12 degrees or less: 90 degrees give 8 pieces of 11.25.
        // An end at or before the start gives no pieces.
        int pieces = (int)MathF.Ceiling((EndDegrees - StartDegrees) / 12f);
        for (int i = 0; i < pieces; i++)
        {
            var (a, b) = (Place(i, pieces, Radius), Place(i + 1, pieces, Radius));
            var (aside, next) = (Outwards(i, pieces) * Width / 2f, Outwards(i + 1, pieces) * Width / 2f);
            for (int k = 0; k < 3; k++)
            {
                // Each plank fills 0.92 of its third of the piece, and the rest is the gap to the
                // next plank.
                Plank(m.Paint(PlankColor.Vary((i * 3) + k, 0.06f)), a, b, aside, next, k / 3f, (k + 0.92f) / 3f);
            }

            // A solid is as long as the outer edge, so that it leaves no gap to the next one.
            var turn = Angles.Look(b - a);
            float length = Vector3.Distance(a + aside, b + next) + 0.05f;
            // The solid is 0.3 thick and its centre is moved down by half of that along its own
            // tilted up direction, so its top lies on the walking surface even on a slope.
            m.Solids.Add(new Solid(((a + b) / 2f) - (Vector3.Transform(Vector3.UnitY, turn) * 0.15f), new Vector3(Width, 0.3f, length), turn));
            Railing(m, a + aside, b + next);
            if (HasInnerRail)
            {
                Railing(m, a - aside, b - next);
            }
        }

        if (HasEndRail)
        {
            var (end, aside) = (Place(pieces, pieces, Radius), Outwards(pieces, pieces) * Width / 2f);
            Railing(m, end - aside, end + aside);
        }
    }

    private Vector3 Outwards(int step, int steps)
    {
        var (sin, cos) = MathF.SinCos((StartDegrees + ((EndDegrees - StartDegrees) * step / steps)) * MathF.PI / 180f);
        return new Vector3(sin, 0f, cos);
    }

    /// <summary>
    /// Height follows the same fraction as the angle. With 8 steps from 0 to 4, step 2 is at 1.0.
    /// Past 360 degrees the direction repeats but the height goes on, which lets turns lie above
    /// each other.
    /// </summary>
    private Vector3 Place(int step, int steps, float radius) =>
        Foot + (Outwards(step, steps) * radius) + new Vector3(0f, StartHeight + ((EndHeight - StartHeight) * step / steps), 0f);

    private static void Plank(Shapes.Draft draft, Vector3 a, Vector3 b, Vector3 aside, Vector3 next, float from, float to)
    {
        var (left, right) = (Vector3.Lerp(a - aside, b - next, from), Vector3.Lerp(a + aside, b + next, from));
        var (leftEnd, rightEnd) = (Vector3.Lerp(a - aside, b - next, to), Vector3.Lerp(a + aside, b + next, to));
        var down = new Vector3(0f, -0.12f, 0f);
        Face(draft, Vector3.UnitY, left, right, rightEnd, leftEnd);
        Face(draft, -Vector3.UnitY, left + down, right + down, rightEnd + down, leftEnd + down);
        Face(draft, Vector3.Normalize(aside), right, rightEnd, rightEnd + down, right + down);
        Face(draft, -Vector3.Normalize(aside), left, leftEnd, leftEnd + down, left + down);
    }

    private static void Face(Shapes.Draft draft, Vector3 normal, Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        draft.Quad(draft.Corner(a, normal), draft.Corner(b, normal), draft.Corner(c, normal), draft.Corner(d, normal));

    private void Railing(Model m, Vector3 from, Vector3 to)
    {
        // Only the start gets an upright, because the next piece begins where this one ends.
        m.Rod(RailColor, from - new Vector3(0f, 0.1f, 0f), from + new Vector3(0f, 0.95f, 0f), 0.035f, 5);
        m.Rod(RailColor, from + new Vector3(0f, 0.95f, 0f), to + new Vector3(0f, 0.95f, 0f), 0.04f, 5);
        m.Rod(RailColor, from + new Vector3(0f, 0.5f, 0f), to + new Vector3(0f, 0.5f, 0f), 0.02f, 4);
        // The solid reaches from 0.1 below the walk to 2.1 above it, far higher than the visible
        // rail at 0.95. Its direction ignores the slope, so it stays upright.
        m.Solids.Add(new Solid(
            ((from + to) / 2f) + new Vector3(0f, 1f, 0f), new Vector3(0.1f, 2.2f, Vector3.Distance(from, to)),
            Angles.Look((to - from) with { Y = 0f }), IsSeeThrough: true));
    }
}
