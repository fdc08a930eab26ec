using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Detects a hand at the front of a body's own hips, a hand or a face at another body's hips, and a held thing at another body's hips or face.
/// </summary>
internal static class HandsAtHips
{
    // Relative to the joint of the hips, for a body of the usual size. The box is low enough to allow clapping, drumming and playing the guitar.
    private static readonly Vector3 HipsHalfSize = new(0.08f, 0.11f, 0.32f), HipsMiddle = new(0f, -0.05f, 0f);

    // Relative to the joint of the head.
    private static readonly Vector3 FaceMiddle = new(0f, 0.05f, 0.1f);

    private const float FaceTouchMetres = 0.15f;

    private const float CheckStepMetres = 0.1f;

    private static readonly (string Bone, Vector3 At)[] Parts = [("RightHandMiddle1", default), ("LeftHandMiddle1", default), ("Head", FaceMiddle)];

    private static readonly string[] Hands = ["RightHand", "LeftHand"];

    public static bool Has(Skeleton body) =>
        Parts.Any(p => body[p.Bone]?.Point(p.At) is { } at && body.World.Live<Skeleton>().Any(
            other => IsAtHips((Skeleton)other, at, isOwn: other == body) && (other != body || p.Bone != "Head")))
        || Hands.Any(h => HoldsThingAtSomebody(body, body[h]));

    private static bool IsAtHips(Skeleton body, Vector3 place, bool isOwn = false) =>
        body["Hips"]?.InversePoint(place) - HipsMiddle is { } at && MathF.Abs(at.X) < HipsHalfSize.X && MathF.Abs(at.Y) < HipsHalfSize.Y && MathF.Abs(at.Z) < HipsHalfSize.Z && (!isOwn || at.Z > 0f);

    private static bool HoldsThingAtSomebody(Skeleton body, Transform? hand)
    {
        var thing = hand?.Children.FirstOrDefault(static t => t.Object.ActiveSelf && t.Name.EndsWith("(Clone)", StringComparison.Ordinal))
            ?? body.Object.Get<ThirdPersonCharacter>()?.HeldThing?.Transform;
        if (thing is null || FarEnd(thing, hand!.Position) is not { } end)
        {
            return false;
        }

        int places = 1 + (int)(Vector3.Distance(hand.Position, end) / CheckStepMetres);
        return Enumerable.Range(1, places).Select(i => Vector3.Lerp(hand.Position, end, i / (float)places)).Any(at => body.World.Live<Skeleton>().Any(
            other => other != body && (IsAtHips((Skeleton)other, at) || (((Skeleton)other)["Head"] is { } head && Vector3.Distance(head.Point(FaceMiddle), at) < FaceTouchMetres))));
    }

    /// <summary>Null for a thing without a shape.</summary>
    private static Vector3? FarEnd(Transform thing, Vector3 hand)
    {
        Vector3[] corners = [.. thing.Object.AllBelow<MeshRenderer>().Where(static r => r.Mesh is not null)
            .SelectMany(static r => Enumerable.Range(0, 8).Select(i => r.Transform.Point(Corner(r.Mesh!.Bounds, i)))).Select(thing.InversePoint)];
        if (corners.Length == 0)
        {
            return null;
        }

        var box = Bounds.Of(corners);
        var half = box.Size / 2f;
        var along = half.X > MathF.Max(half.Y, half.Z) ? new Vector3(half.X, 0f, 0f) : half.Y > half.Z ? new(0f, half.Y, 0f) : new(0f, 0f, half.Z);
        return new[] { thing.Point(box.Center + along), thing.Point(box.Center - along) }.MaxBy(end => Vector3.DistanceSquared(end, hand));

        static Vector3 Corner(Bounds box, int i) => new((i & 1) == 0 ? box.Min.X : box.Max.X, (i & 2) == 0 ? box.Min.Y : box.Max.Y, (i & 4) == 0 ? box.Min.Z : box.Max.Z);
    }
}
