using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Knows when somebody whom another game poses has to hold still: a hand goes to and fro before their hips, or a hand or the face at another person's. No
/// moderator looks at what players make before the room does.
/// </summary>
internal sealed class SteadyHands(SceneObject who)
{
    // Metres of a swing. Who swings the arms in a dance makes wider ones.
    private const float Narrowest = 0.03f, Widest = 0.3f;

    // Metres from the middle of the hips to a side, up or down, and forward, for a body of the usual size.
    private static readonly Vector3 Before = new(0.12f, 0.16f, 0.32f);

    // The face is so far from the joint of the head.
    private static readonly (string Bone, Vector3 At)[] Parts = [("RightHandMiddle1", default), ("LeftHandMiddle1", default), ("Head", new(0f, 0.05f, 0.1f))];

    private readonly Sway[] _sways = new Sway[Parts.Length];
    private readonly Ration _swings = SteadyHips.Swings;
    private double _steadyUntil;

    /// <summary>Call it in each frame.</summary>
    public bool AreNeeded()
    {
        var (bones, now) = (who.Get<Skeleton>()!, who.World.Time.Now);
        for (int i = 0; i < Parts.Length; i++)
        {
            var part = bones[Parts[i].Bone]!.Point(Parts[i].At);
            if (_sways[i].Ends(bones["Hips"]!.InversePoint(part), Narrowest) < Widest && AreAtHips(part, isFace: Parts[i].Bone == "Head") && !_swings.Take(now))
            {
                _steadyUntil = now + SteadyHips.Calm;
            }
        }

        return now < _steadyUntil;
    }

    private bool AreAtHips(Vector3 part, bool isFace)
    {
        foreach (var person in who.World.Live<Person>())
        {
            if (person.Object.Get<Skeleton>()?["Hips"]?.InversePoint(part) is { } at && MathF.Abs(at.X) < Before.X && MathF.Abs(at.Y) < Before.Y
                && MathF.Abs(at.Z) < Before.Z && (person.Object != who || (!isFace && at.Z > 0f)))
            {
                return true;
            }
        }

        return false;
    }
}
