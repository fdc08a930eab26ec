/*
 * Declares the ways in which two players meet and the invitations that lead to them. When an
 * invitation is accepted, its Begins receives an Accord; Meet then makes the own Companion lead or
 * join, depending on whose invitation it is, and Part makes it leave at the end. Before and Beside
 * work out where the companion stands, facing the leader or at its side. Sitting is left to
 * SittingTogether, and a gift also runs through Gifts.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Friendly actions that two players share once the asked one has agreed, such as a hug.</summary>
internal static class PairGames
{
    private const Bars WholeBody = Bars.Walking | Bars.Posture | Bars.Hands;

    private const float EmbraceMetres = 0.21f, PastHeadMetres = 0.12f, ArmsLengthMetres = 0.62f, SideMetres = 0.5f;

    private const float MostGroundDifferenceMetres = 0.25f;

    // One arm goes over the other player's shoulder and one below, so that no arms collide.
    private static readonly Touch[] EmbracingTouches =
    [
        new("Right", "Spine3", new(-0.07f, 0.02f, -0.1f), Vector3.UnitZ, new(0.6f, 1f, 0f)),
        new("Left", "Spine2", new(0.09f, 0.02f, -0.085f), new(-0.5f, 0f, 1f), new(1f, -0.5f, 0f)),
    ];

    /// <summary>
    /// The companion arrives 0.62 metres away and steps 0.41 closer, to 0.21, for people of size 1.
    /// The step eases in from 0.7 seconds and is back at 0 by 2.8, just within the hug's 2.9.
    /// Touches without CanWalk make this an embrace, which MeetingHands treats differently from
    /// joined hands.
    /// </summary>
    [Listed]
    internal static readonly Companionship Embracing = new("embracing", static (leader, other) => Before(leader, other, ArmsLengthMetres, PastHeadMetres))
    {
        RoomMetres = ArmsLengthMetres, Approach = (ArmsLengthMetres - EmbraceMetres, 0.7f, 2.8f), Movements = ("hug", "hug"), Touches = (EmbracingTouches, EmbracingTouches),
    };

    [Listed]
    private static readonly Companionship Clapping = new("clapping", static (leader, other) => Before(leader, other, ArmsLengthMetres))
    {
        RoomMetres = ArmsLengthMetres, Movements = ("high-five", "high-five"), Hands = ("Right", "Right"),
    };

    /// <summary>
    /// Has no movements or hands. SittingTogether uses it to bring players near each other, and
    /// waits for its ArrivalSeconds before sitting down.
    /// </summary>
    [Listed]
    internal static readonly Companionship ComingNear = new("near", Beside) { ArrivalSeconds = 0.8f };

    /// <summary>
    /// Beside puts the companion at the leader's left, hence the leader's left hand and the
    /// companion's right. CanWalk makes MeetingHands hold them together throughout.
    /// </summary>
    [Listed]
    private static readonly Companionship HandInHand = new("hand in hand", Beside) { Movements = ("hold-hand-left", "hold-hand-right"), Hands = ("Left", "Right"), CanWalk = true };

    /// <summary>
    /// Gifts adds its own delay to this ArrivalSeconds, so a change here also moves the moment at
    /// which the gift changes hands.
    /// </summary>
    [Listed]
    internal static readonly Companionship Giving = new("giving", static (leader, other) => Before(leader, other, ArmsLengthMetres))
    {
        RoomMetres = ArmsLengthMetres, Movements = ("give", "take"), Hands = ("Right", "Right"),
    };

    [Listed(Order = 1)]
    private static readonly Invitation Hug = new("HUG", "Hug", "friendship")
    {
        Question = static (name, _) => $"{name} would like to hug you",
        YesStatistic = DoStats.HUG,
        NeedsSimilarHeight = true,
        SharedEngagement = new("hugs", WholeBody, WholeBody | Bars.Travelling) { EndButton = "CANCEL" },
        MostSharedSeconds = 2.9f,
        Begins = static it => Meet(it, Embracing),
        Ends = Part,
    };

    [Listed(Order = 2)]
    private static readonly Invitation HoldHands = new("HOLD_HANDS", "Hold hands", "people")
    {
        Question = static (name, _) => $"{name} would like to go hand in hand with you",
        YesStatistic = DoStats.HOLD_HANDS,
        SharedEngagement = new("goes hand in hand", Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands | Bars.Travelling) { EndButton = "CANCEL" },
        Begins = static it => Meet(it, HandInHand),
        Ends = Part,
    };

    [Listed(Order = 3)]
    private static readonly Invitation HighFive = new("HIGH-FIVE", "High five", "hand")
    {
        Question = static (name, _) => $"{name} wants a high five",
        YesStatistic = DoStats.HIGH_FIVE,
        NeedsSimilarHeight = true,
        SharedEngagement = new("gives a high five", WholeBody, WholeBody | Bars.Travelling) { EndButton = "CANCEL" },
        MostSharedSeconds = 2f,
        Begins = static it => Meet(it, Clapping),
        Ends = Part,
    };

    /// <summary>
    /// Sets no shared time limit here; SittingTogether stops the invitation itself once its player
    /// is no longer seated.
    /// </summary>
    [Listed(Order = 4)]
    private static readonly Invitation SitDown = new("SIT-DOWN", "Sit together", "sit")
    {
        Question = static (name, _) => $"{name} would like to sit with you",
        SharedEngagement = new("sits with somebody", Bars.Posture | Bars.Walking, Bars.None),
        Begins = static it => it.Me.Object.Get<SittingTogether>()?.Begin(it),
        Ends = static it => it.Me.Object.Get<SittingTogether>()?.End(),
    };

    [Listed(Order = 5)]
    private static readonly Invitation GiveGift = new("GIVE-GIFT", "Give a gift", "gift")
    {
        Question = static (name, gift) => $"{name} has a gift for you: {Gifts.NameOf(gift)}",
        YesStatistic = DoStats.GIVE_GIFT,
        Options = static () => Gifts.All,
        Gift = static gift => gift,
        SharedEngagement = new("gives a gift", Bars.Hands, WholeBody | Bars.Travelling) { EndButton = "CANCEL" },
        MostSharedSeconds = 2f,
        Begins = HandOver,
        Ends = EndHandOver,
    };

    internal static void HandOver(Accord it)
    {
        // If either one sits, both only strike the pose for their part. Meet would move the
        // companion to a place in front of the leader, away from its seat.
        if (IsSitting(it.Me) || IsSitting(it.Other))
        {
            it.Me.Object.Get<Posing>()?.Strike(it.IsMine ? Giving.Movements.Leader : Giving.Movements.Companion);
        }
        else
        {
            Meet(it, Giving);
        }

        // Runs for seated players too, since the gift changes hands either way.
        it.Me.Object.Get<Gifts>()?.Begin(it);
    }

    internal static void EndHandOver(Accord it)
    {
        // Also runs after a seated handover, in which Meet was not called.
        Part(it);
        it.Me.Object.Get<Gifts>()?.End(it);
    }

    private static void Meet(Accord it, Companionship how)
    {
        var own = it.Me.Object.Get<Companion>()!;
        if (it.IsMine)
        {
            own.Lead(it.Other, how);
        }
        else
        {
            own.Join(it.Other, how);
        }
    }

    private static bool IsSitting(Avatar who) => who.Object.Get<ThirdPersonCharacter>()?.isSitting() == true;

    private static void Part(Accord it) => it.Me.Object.Get<Companion>()?.Leave();

    /// <summary>
    /// Distances grow with the mean size of the two: sizes 1.2 and 0.8 leave 0.62 metres as it is.
    /// The result is turned to face the leader.
    /// </summary>
    private static (Vector3 At, Quaternion Turn) Before(SceneObject leader, SceneObject other, float far, float aside = 0f)
    {
        var place = leader.Transform;
        var level = place.Position + (((place.Forward * far) + (place.Right * aside)) * Companionship.MeanSize(leader, other));

        // The companion follows a hovering or sinking leader, so that faces stay level.
        float higher = Vector3.Dot(Surroundings.OnGround(leader, level) - level, place.Up);
        // Small steps in the ground are followed, larger ones ignored: 0.1 metres higher lifts the
        // companion, while 0.4 keeps it level with the leader.
        return (level + (place.Up * (MathF.Abs(higher) > MostGroundDifferenceMetres ? 0f : higher)), Angles.Look(-place.Forward, place.Up));
    }

    /// <summary>The place at the leader's left. Without space there, as in a door, it moves behind the leader.</summary>
    private static (Vector3 At, Quaternion Turn) Beside(SceneObject leader, SceneObject other)
    {
        var place = leader.Transform;
        float far = SideMetres * Companionship.MeanSize(leader, other);
        float aside = Surroundings.FreeMetres(leader, -place.Right, far);
        // Keeps the distance at far while the companion slides backwards: with far 0.5 and only
        // 0.3 free at the side, it stands 0.4 behind. This relies on aside being no more than far,
        // as the root would otherwise be NaN.
        float behind = MathF.Sqrt((far * far) - (aside * aside));
        return (Surroundings.OnGround(leader, place.Position - (place.Right * aside) - (place.Forward * behind)), place.Rotation);
    }
}
