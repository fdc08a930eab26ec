using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Knows when somebody whom another game poses has to hold still: a hand goes to and fro before their hips, or a hand or the face at those of another
/// person, an animal or a doll. No moderator looks at what players make before the room does.
/// </summary>
internal sealed class SteadyHands(SceneObject who)
{
    // Metres of a swing. Folded hands of who laughs or shifts their weight make narrower ones, arms in a dance wider ones.
    private const float Narrowest = 0.06f, Widest = 0.3f;

    // Metres to a side, up or down, and forward from a place below the middle of the hips, for a body of the usual size. Higher up hands clap, drum and play
    // the guitar.
    private static readonly Vector3 Before = new(0.08f, 0.11f, 0.32f), Below = new(0f, -0.05f, 0f);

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
            var part = bones["Hips"]!.InversePoint(bones[Parts[i].Bone]!.Point(Parts[i].At));
            if (_sways[i].Ends(part, Narrowest) < Widest && AreAtHips(bones["Hips"]!.Point(_sways[i].Middle), isFace: Parts[i].Bone == "Head") && !_swings.Take(now))
            {
                _steadyUntil = now + SteadyHips.Calm;
            }
        }

        return now < _steadyUntil;
    }

    private bool AreAtHips(Vector3 part, bool isFace)
    {
        foreach (Skeleton body in who.World.Live<Skeleton>())
        {
            if (body["Hips"]?.InversePoint(part) - Below is { } at && MathF.Abs(at.X) < Before.X && MathF.Abs(at.Y) < Before.Y
                && MathF.Abs(at.Z) < Before.Z && (body.Object != who || (!isFace && at.Z > 0f)))
            {
                return true;
            }
        }

        return false;
    }
}
