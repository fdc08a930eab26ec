using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Has nobody whom another game moves hold a hand to and fro before their hips, or a hand or the face at those of another person, an animal or a doll, nor what
/// a hand holds there or at a face: after a swing or two the arms stay until it is calm. No moderator looks at what players make before the room does. A gesture
/// that is played as a whole stays as it is.
/// </summary>
[PartOf(Home.Person)]
public sealed class SteadyHands : Component
{
    // Metres of a swing. Folded hands of who laughs or shifts their weight make narrower ones, arms in a dance wider ones.
    private const float Narrowest = 0.06f, Widest = 0.3f;

    // The same for the far end of what a hand holds.
    private const float WidestOfThing = 0.5f;

    /// <summary>Metres between two places at which one looks what a long thing is at.</summary>
    private const float Apart = 0.1f;

    /// <summary>Metres from the middle of a face to what is at it.</summary>
    private const float AtFace = 0.15f;

    /// <summary>Part of a movement after which it counts as a whole one.</summary>
    private const float Whole = 0.8f;

    /// <summary>Seconds in which arms that were kept still come to where they are told to be.</summary>
    private const float Coming = 0.3f;

    // Metres to a side, up or down, and forward from a place below the middle of the hips, for a body of the usual size. Higher up hands clap, drum and play
    // the guitar.
    private static readonly Vector3 Before = new(0.08f, 0.11f, 0.32f), Below = new(0f, -0.05f, 0f);

    // The face is so far from the joint of the head.
    private static readonly Vector3 Face = new(0f, 0.05f, 0.1f);

    private static readonly (string Bone, Vector3 At)[] Parts = [("RightHandMiddle1", default), ("LeftHandMiddle1", default), ("Head", Face)];

    private static readonly string[] Hands = ["RightHand", "LeftHand"];

    private static readonly string[] Upper = [.. WalkPart.All.Where(static p => p.Face == FaceParts.None).SelectMany(static p => p.Bones)];

    private readonly Sway[] _sways = new Sway[Parts.Length + Hands.Length];

    // Whether the last swing of each was no wider than those that count. Who dances may make a single one there between wide ones.
    private readonly bool[] _wasNarrow = new bool[Parts.Length + Hands.Length];
    private readonly Ration _swings = SteadyHips.Swings;

    // Who is felled, gets up, laughs and goes on has broken off three movements.
    private readonly Ration _cuts = new(10, atOnce: 3);
    private readonly Quaternion[] _kept = new Quaternion[Upper.Length];

    // Of the whole body and of the arms: what they did last, which one that was, and how much of it they have shown.
    private readonly (string? Movement, int Begun, float Rounds)[] _last = new (string?, int, float)[PersonController.Arms + 1];

    // What each of them holds, and where the far end of that is.
    private readonly (Transform? Thing, Vector3 End)[] _held = new (Transform?, Vector3)[Hands.Length];

    private Animator? _animator;
    private Skeleton _bones = null!;
    private double _steadyUntil, _cutShortUntil;
    private float _part;

    /// <summary>Whether the body has to hold still now. Call it in each frame in which it is posed.</summary>
    public bool AreNeeded() => AreNeeded(isTold: true);

    /// <summary>Call it when everything else has moved the body.</summary>
    internal void Settle(float seconds)
    {
        if (_animator is not { IsLed: true })
        {
            return;
        }

        bool isCutShort = IsCutShort();
        if (NaturalPose.IsPosed(_animator))
        {
            _part = 0f;
            return;
        }

        bool isSteady = AreNeeded(isCutShort);
        if (isSteady && _part == 0f)
        {
            for (int i = 0; i < Upper.Length; i++)
            {
                _kept[i] = _bones[Upper[i]]?.LocalRotation ?? default;
            }
        }

        _part = isSteady ? 1f : MathF.Max(0f, _part - (seconds / Coming));
        for (int i = 0; i < Upper.Length && _part > 0f; i++)
        {
            if (_bones[Upper[i]] is { } bone)
            {
                bone.LocalRotation = Quaternion.Slerp(bone.LocalRotation, _kept[i], _part);
            }
        }
    }

    protected override void OnStart() => (_animator, _bones) = (Object.Get<Animator>(), Object.Get<Skeleton>()!);

    private bool AreNeeded(bool isTold)
    {
        double now = World.Time.Now;
        for (int i = 0; i < Parts.Length; i++)
        {
            if (HasSwung(i, _bones[Parts[i].Bone]!.Point(Parts[i].At), Widest) && isTold
                && AreAtHips(_bones["Hips"]!.Point(_sways[i].Middle), isFace: Parts[i].Bone == "Head") && !_swings.Take(now))
            {
                _steadyUntil = now + SteadyHips.Calm;
            }
        }

        for (int i = 0; i < Hands.Length; i++)
        {
            // Blows with a sword may cut each other short.
            if (EndOfThing(i) is { } end && HasSwung(Parts.Length + i, end, WidestOfThing) && NaturalPose.IsPosed(_animator!)
                && IsThingAtSomebody(_bones[Hands[i]]!.Position, _bones["Hips"]!.Point(_sways[Parts.Length + i].Middle), static _ => true) && !_swings.Take(now))
            {
                _steadyUntil = now + SteadyHips.Calm;
            }
        }

        return now < _steadyUntil;
    }

    /// <summary>Whether a part of the body, or what it holds, turns back after two swings that are no wider than that.</summary>
    private bool HasSwung(int part, Vector3 at, float widest)
    {
        if (_sways[part].Ends(_bones["Hips"]!.InversePoint(at), Narrowest) is not { } wide)
        {
            return false;
        }

        bool goesOn = _wasNarrow[part] && wide < widest;
        _wasNarrow[part] = wide < widest;
        return goesOn;
    }

    /// <summary>
    /// Whether movements give way to others before they are over. Who only stands or goes may begin one at any time, and now and then somebody breaks one off,
    /// as who gets up and goes at once.
    /// </summary>
    private bool IsCutShort()
    {
        double now = World.Time.Now;
        bool isCut = false;
        for (int i = 0; i < _last.Length; i++)
        {
            var (movement, begun, rounds) = _last[i];
            _last[i] = (_animator!.StateName(i), _animator.Entered(i), _animator.StateTime(i));
            isCut |= _last[i].Begun != begun && rounds < Whole && movement is not (null or PersonController.Moving or PersonController.Gap or PersonController.Free);
        }

        if (isCut && !_cuts.Take(now))
        {
            _cutShortUntil = now + SteadyHips.Short;
        }

        return now < _cutShortUntil;
    }

    private bool HoldThing => EndOfThing(0) is not null || EndOfThing(1) is not null;

    /// <summary>Whether a hand holds something at the hips or the face of another one, who has nothing to fence with.</summary>
    internal bool HoldThingAtSomebody()
    {
        for (int i = 0; i < Hands.Length; i++)
        {
            if (EndOfThing(i) is { } end && IsThingAtSomebody(_bones[Hands[i]]!.Position, end, static body => body.Object.Get<SteadyHands>() is not { HoldThing: true }))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The far end of what a hand holds, or both; null for nothing.</summary>
    private Vector3? EndOfThing(int hand)
    {
        // Rings are on fingers.
        var thing = _bones[Hands[hand]]!.Children.FirstOrDefault(static t => t.Object.ActiveSelf && t.Name.EndsWith("(Clone)", StringComparison.Ordinal))
            ?? Object.Get<ThirdPersonCharacter>()?.HeldThing?.Transform;
        if (thing?.Object.GetBelow<MeshRenderer>() is not { Mesh: not null })
        {
            return null;
        }

        if (_held[hand].Thing != thing)
        {
            _held[hand] = (thing, FarEnd(thing, _bones[Hands[hand]]!.Position));
        }

        return thing.Point(_held[hand].End);
    }

    /// <summary>In the thing's own space.</summary>
    private static Vector3 FarEnd(Transform thing, Vector3 hand)
    {
        Vector3[] corners = [.. thing.Object.AllBelow<MeshRenderer>().Where(static r => r.Mesh is not null)
            .SelectMany(static r => Enumerable.Range(0, 8).Select(i => r.Transform.Point(Corner(r.Mesh!.Bounds, i)))).Select(thing.InversePoint)];
        var box = Bounds.Of(corners);
        var half = box.Size / 2f;
        var along = half.X > MathF.Max(half.Y, half.Z) ? new Vector3(half.X, 0f, 0f) : half.Y > half.Z ? new(0f, half.Y, 0f) : new(0f, 0f, half.Z);
        return new[] { box.Center + along, box.Center - along }.MaxBy(end => Vector3.DistanceSquared(thing.Point(end), hand));

        static Vector3 Corner(Bounds box, int i) => new((i & 1) == 0 ? box.Min.X : box.Max.X, (i & 2) == 0 ? box.Min.Y : box.Max.Y, (i & 4) == 0 ? box.Min.Z : box.Max.Z);
    }

    private bool IsThingAtSomebody(Vector3 hand, Vector3 end, Predicate<Skeleton> counts)
    {
        int places = 1 + (int)(Vector3.Distance(hand, end) / Apart);
        foreach (Skeleton body in World.Live<Skeleton>())
        {
            for (int i = 1; body.Object != Object && i <= places; i++)
            {
                var at = Vector3.Lerp(hand, end, i / (float)places);
                if ((FromHips(body, at) is not null || (body["Head"] is { } head && Vector3.Distance(head.Point(Face), at) < AtFace)) && counts(body))
                {
                    return true;
                }
            }
        }

        return false;
    }

    private bool AreAtHips(Vector3 part, bool isFace)
    {
        foreach (Skeleton body in World.Live<Skeleton>())
        {
            if (FromHips(body, part) is { } at && (body.Object != Object || (!isFace && at.Z > 0f)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Where something is, seen from a body's hips; null if it isn't at them.</summary>
    private static Vector3? FromHips(Skeleton body, Vector3 place) =>
        body["Hips"]?.InversePoint(place) - Below is { } at && MathF.Abs(at.X) < Before.X && MathF.Abs(at.Y) < Before.Y && MathF.Abs(at.Z) < Before.Z ? at : null;
}
