using System.Numerics;

namespace Kobura.Stage.People;

/// <summary>
/// What the rows of a movement can set on a body. Places are centimetres and turns degrees.
/// "Outwards" means away from the body's middle, so both sides take the same values.
/// </summary>
public enum Dial
{
    /// <summary>Moves the pelvis from its standing place: right, up, forward.</summary>
    Body,

    /// <summary>Turns the whole body about its pelvis.</summary>
    Turn,

    /// <summary>Turns of pelvis, back and head: bow forward, turn right, lean left.</summary>
    Hips,
    Chest,
    Head,

    /// <summary>Raises the shoulder, and draws it forward.</summary>
    Shoulder,

    /// <summary>Swings the arm forward, spreads it outwards, rolls it inwards. 0 hangs, 90 is level, 180 points up.</summary>
    Arm,
    Elbow,

    /// <summary>Rolls the forearm: palm up.</summary>
    Palm,

    /// <summary>Bends the hand: towards the palm, and towards the thumb.</summary>
    Wrist,

    /// <summary>Leads the hand to a place, measured from the middle of the chest: outwards, up, forward. Replaces arm and elbow.</summary>
    Reach,

    /// <summary>Lifts the elbow of a reaching arm sideways, 0 to 1.</summary>
    Flare,

    /// <summary>Closes the hand, 0 to 1.</summary>
    Fist,

    /// <summary>Closes one finger, 0 to 1, and points it so many degrees to the thumb's side. Unset, the finger follows the fist.</summary>
    Index,
    Middle,
    Ring,
    Pinky,

    /// <summary>The first number lays the thumb across the palm (1) or stretches it aside (-1). The second points it away from the palm, 0 to 1.</summary>
    Thumb,

    /// <summary>Puts the flat hand on the ground below it, 0 to 1. The fingers point forward, or so many degrees outwards.</summary>
    Bear,

    /// <summary>Moves the foot from its standing place: outwards, up, forward. The leg follows.</summary>
    Foot,

    /// <summary>Lifts the heel, standing on the ball; less than 0 lifts the toes, standing on the heel.</summary>
    Heel,

    /// <summary>Turns the foot: toes down, outwards, and on its edge.</summary>
    Sole,

    KneeOut,

    /// <summary>Swings the leg from the hip instead of placing the foot: forward, outwards, rolled outwards.</summary>
    Leg,
    Knee,
}

internal static class Dials
{
    public const int Count = (int)Dial.Knee + 1;

    public static bool IsSided(Dial dial) => dial >= Dial.Shoulder;

    public static bool IsFinger(Dial dial) => dial is >= Dial.Index and <= Dial.Thumb;

    public static Vector3 Resting(Dial dial) => dial switch
    {
        Dial.Body => new(0f, -0.8f, 0f),
        Dial.Arm => new(3f, 13f, 8f),
        Dial.Elbow => new(16f, 0f, 0f),

        // Where the hand hangs with the arm and elbow values above.
        Dial.Reach => new(18.5f, -25f, 5.5f),
        >= Dial.Fist and <= Dial.Thumb => new(0.35f, 0f, 0f),
        Dial.Foot => new(0.8f, 0f, 0f),
        Dial.Sole => new(0f, 7f, 0f),
        _ => default,
    };

    public static Vector3 Mirrored(Dial dial, Vector3 value) =>
        IsSided(dial) ? value
        : dial == Dial.Body ? value with { X = -value.X }
        : value with { Y = -value.Y, Z = -value.Z };
}
