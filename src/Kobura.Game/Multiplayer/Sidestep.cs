using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Multiplayer;

/// <param name="faceMetres">Least distance between a face and the other body's hips.</param>
internal sealed class Sidestep(SceneObject who, Skeleton body, float faceMetres)
{
    internal const float ArmInArmMetres = 0.32f;

    // For bodies of the usual size. Two parts are kept apart unless the upper one is at least its clearance above the lower one. A walker's head
    // is always high enough above a lying body, even on stairs.
    private const float BodyClearanceMetres = 0.6f, HeadClearanceMetres = 0.3f, LeastLyingHipsToHeadMetres = 0.25f;

    private static readonly string[] HeadAndHips = ["Head", "Hips"], HeadHipsAndLegs = [.. HeadAndHips, "LeftLeg", "RightLeg", "LeftFoot", "RightFoot"];

    private readonly bool _isAnimal = body.Object.Get<Animal>() is not null;

    // Direction of all steps away from lying bodies. With a new direction for each body, the second step could lead back to the first body.
    private Vector3? _aside;

    public void MoveAwayFrom(SceneObject other)
    {
        if (other.Get<Skeleton>() is not { } others)
        {
            return;
        }

        // For an animal, the poses at rest count. Otherwise it would move aside whenever it lowers its head to sniff.
        bool lies = !StandsBeside.IsAtStandingHeight(other, "Hips"), isOtherAtRest = _isAnimal && !lies;
        string[] own = _isAnimal || StandsBeside.IsAtStandingHeight(who, "Hips") ? HeadAndHips : HeadHipsAndLegs, theirs = lies ? HeadHipsAndLegs : HeadAndHips;
        float size = who.Transform.WorldScale.Y, othersSize = other.Transform.WorldScale.Y;
        var (up, before) = (other.Transform.Up, who.Transform.Position);
        var way = (lies ? _aside : null) ?? Way(Place(others, "Hips", isOtherAtRest)!.Value);
        foreach (string part in own)
        {
            foreach (string othersPart in theirs.Where(p => HeadAndHips.Contains(p) || HeadAndHips.Contains(part)))
            {
                if (Place(body, part, _isAnimal) - Place(others, othersPart, isOtherAtRest) is { } between
                    && Vector3.Dot(between, up) / MathF.Max(size, othersSize) is var high && high > -Clearance(othersPart) && high < Clearance(part))
                {
                    Widen(Level(between), (size + othersSize) / 2f * (part == othersPart ? ArmInArmMetres : faceMetres));
                }
            }
        }

        _aside = lies && who.Transform.Position != before ? way : _aside;

        // Straight away from the other body, or to the side if it lies or crawls.
        Vector3 Way(Vector3 hips)
        {
            var (from, length) = (Level(before - hips), Level(others["Head"]!.Position - hips));
            var side = Vector3.Cross(up, length);
            from = !lies || length.Length() <= LeastLyingHipsToHeadMetres * othersSize ? from : Vector3.Dot(side, from) < 0f ? -side : side;
            return from.Length() > 0.01f ? Vector3.Normalize(from) : other.Transform.Right;
        }

        void Widen(Vector3 gap, float least)
        {
            float along = Vector3.Dot(gap, way), needed = (least * least) - gap.LengthSquared() + (along * along);
            if (needed > 0f && MathF.Sqrt(needed) > along)
            {
                who.Transform.Position += way * (MathF.Sqrt(needed) - along);
            }
        }

        Vector3 Level(Vector3 it) => it - (Vector3.Dot(it, up) * up);
    }

    private static float Clearance(string part) => part == "Head" ? HeadClearanceMetres : BodyClearanceMetres;

    private static Vector3? Place(Skeleton whose, string part, bool isAtRest) =>
        !isAtRest ? whose[part]?.Position : whose.Modelled(part) is { } usual ? whose.Transform.Point(usual) : null;
}
