/*
 * Builds the looping ways of moving about from two base gaits, Walk and Run, and derives faster
 * versions of some of them. NormalGaits varies a base gait using "with" and hands it to GaitLoop,
 * optionally with rows that fix single dials or the face. Going then lists these loops, followed
 * by the results of MakeFaster for the forward walks and for the runs. Which loops get a fast
 * version depends on how their names begin, so renaming or adding one can change the list.
 */
namespace Kobura.Stage.People;

/// <summary>Ways to walk and run. The numbers in their names are those of the styles that players choose from.</summary>
public static partial class Movements
{
    /// <summary>
    /// Values not set here, GroundShare among them, come from the defaults of Gait, so a change of
    /// those defaults reaches the walks that don't override them. Each read creates a new Gait, and
    /// "with" changes only a copy.
    /// </summary>
    private static Gait Walk => new() { Speed = 0.95f, Bob = 1.5f, Sway = 2.2f, HipDrop = 5f, HipTurn = 9f, FootLift = 6f, ArmSwing = 28f };

    /// <summary>
    /// GroundShare below 0.5 is what makes MakeFaster treat a gait as a run. A variant raised to
    /// 0.5 or more would be sped up by the factors for walks, whatever its name.
    /// </summary>
    private static Gait Run => new()
    {
        Speed = 3.6f,
        GroundShare = 0.27f,
        FootLift = 15f,
        ToeUp = 8f,
        HeelUp = 48f,
        Sink = 3.5f,
        Bob = -2.6f,
        LeanForward = 12f,
        ArmSwing = 46f,
        ArmOut = 16f,
        Elbow = 86f,
        HipTurn = 9f,
        FeetAhead = -5f,
    };

    /// <summary>
    /// Added to the name of the normal gait, as in "walk-fast". Only names that Going selects exist
    /// in this form: there is no "jog-fast" or "walk-back-fast".
    /// </summary>
    public const string FastSuffix = "-fast";

    /// <summary>
    /// The speed test keeps out walk-back, which has a negative Speed, and walk-right and
    /// walk-left, whose Speed is 0 because they move by RightSpeed. push-walk, drag-walk and
    /// carry-walk are left out as their names don't begin with "walk". That gives five fast walks
    /// and nine fast runs after the normal gaits.
    /// </summary>
    private static Movement[] Going =>
    [
        .. NormalGaits,
        .. NormalGaits.Where(static m => m.Name.StartsWith("walk") && m.Gait!.Speed > 0f).Select(MakeFaster),
        .. NormalGaits.Where(static m => m.Name.StartsWith("run")).Select(MakeFaster),
    ];

    /// <summary>
    /// A row at time 0 holds for the whole loop, since ToCurve repeats its values at the end. It
    /// also takes dials away from IsFree: "reach" in sneak claims reach, arm and elbow of both
    /// sides, while armR and elbowR in drag-walk leave the left arm free. A row with only a smile
    /// claims no dial.
    /// </summary>
    private static Movement[] NormalGaits =>
    [
        GaitLoop("walk", 0.78f, Walk),
        GaitLoop("walk-2", 0.7f, Walk with { Speed = 1.1f, Bob = 1.6f, ArmSwing = 38f, FootLift = 7f, HipDrop = 4f }, "0 smile 0.5"),
        GaitLoop("walk-3", 0.74f, Walk with { Speed = 0.8f, Sway = 0.6f, HipTurn = 4f }, "0 reach 0 -24 14, head 6 0 0"),
        GaitLoop("walk-4", 0.72f, Walk with { Speed = 0.85f, ToeUp = -14f, HeelUp = 44f, Sink = 0.5f, FootLift = 8f, ArmOut = 24f, ArmSwing = 16f }),
        GaitLoop("walk-7", 0.84f, Walk with { Speed = 1f, Width = 2f, Sway = 2.2f, ArmOut = 20f, ArmSwing = 30f, HipTurn = 4f, LeanForward = 0f }),
        GaitLoop("walk-back", 0.84f, Walk with { Speed = -0.6f, HeelUp = 26f, ArmSwing = 14f, LeanForward = -2f }),
        GaitLoop("walk-right", 0.8f, Walk with { Speed = 0f, RightSpeed = 0.5f, Width = 4f, HipTurn = 0f, ArmSwing = 6f, HeelUp = 12f, ToeUp = 0f, ArmOut = 18f }),
        GaitLoop("walk-left", 0.8f, Walk with { Speed = 0f, RightSpeed = -0.5f, Width = 4f, HipTurn = 0f, ArmSwing = 6f, HeelUp = 12f, ToeUp = 0f, ArmOut = 18f }),
        GaitLoop("turn", 0.7f, Walk with { Speed = 0f, FootLift = 4f, HipTurn = 2f, ArmSwing = 5f, HeelUp = 14f, ToeUp = 0f }),
        GaitLoop("sneak", 1.1f, Walk with { Speed = 0.55f, Sink = 9f, FootLift = 9f, ToeUp = -8f, Bob = 0.6f, LeanForward = 20f },
            "0 reach 9 -6 20, fist 0.1, head -14 0 0"),
        GaitLoop("push-walk", 0.84f, Walk with { Speed = 0.8f, LeanForward = 16f, Sink = 3f, HeelUp = 46f }, "0 reach 12 -8 27, head -10 0 0, fist 0.8"),
        GaitLoop("drag-walk", 0.84f, Walk with { Speed = 0.85f, LeanForward = 15f, Sink = 3.5f, HeelUp = 42f, ArmSwing = 12f }, "0 armR -46 16 0, elbowR 6, fistR 1, head -9 0 0"),
        GaitLoop("carry-walk", 0.84f, Walk with { Speed = 0.75f, LeanForward = -5f, Sink = 2.5f, Width = 0f }, "0 reach 9 -13 20, palm 50, head 4 0 0"),

        GaitLoop(
            "jog", 0.58f,
            Run with { Speed =
                2.1f, GroundShare = 0.36f, FootLift = 9f, HeelUp = 42f, Sink = 2.5f, Bob = -1.8f, LeanForward = 7f, ArmSwing = 32f, Elbow = 74f, FeetAhead = -3f }),
        GaitLoop("run", 0.56f, Run),
        GaitLoop("run-2", 0.54f, Run with { Speed = 3.2f, Bob = -3.6f, FootLift = 18f, LeanForward = 6f }, "0 smile 0.6"),
        GaitLoop("run-3", 0.56f, Run with { ArmOut = 34f, ArmSwing = 26f, Elbow = 70f }),
        GaitLoop("run-4", 0.5f, Run with { Speed = 3f, FootLift = 8f, ArmSwing = 30f, HipTurn = 6f }),
        GaitLoop("run-5", 0.6f, Run with { Speed = 4f, GroundShare = 0.22f, FootLift = 20f, LeanForward = 18f, ArmSwing = 60f }),
        GaitLoop("run-6", 0.56f, Run with { Speed = 3.2f }, "0 reach 10 -2 16, fist 0.9"),
        GaitLoop("run-7", 0.6f, Run with { Width = 1.5f, ArmOut = 24f, HipTurn = 6f }),
        GaitLoop("run-8", 0.5f, Run with { Speed = 3.8f, LeanForward = 30f, Bob = -1f }, "0 arm -62 26 0, elbow 4, fist 0, head -26 0 0"),
        GaitLoop("run-9", 0.56f, Run with { Speed = 3.2f }, "0 arm 0 88 -10, elbow 8, fist 0, smile 1"),
    ];

    /// <summary>
    /// Shortens the loop and raises the speed together. For walk, 0.78 seconds become about 0.58
    /// and speed 0.95 becomes about 1.57, so speed times length grows by about 22 percent; for a
    /// run it grows by about 28 percent.
    /// </summary>
    private static Movement MakeFaster(Movement way)
    {
        // Going passes only movements made by GaitLoop, which sets Gait. One without a gait would
        // fail on the next line.
        var gait = way.Gait!;
        bool runs = gait.GroundShare < 0.5f;
        // What isn't named here is carried over, such as Loops, Bob and the width of the steps.
        return way with
        {
            Name = way.Name + FastSuffix,
            LengthSeconds = way.LengthSeconds * (runs ? 0.94f : 0.74f),
            Gait = gait with
            {
                Speed = gait.Speed * (runs ? 1.36f : 1.65f),
                GroundShare = gait.GroundShare * (runs ? 0.82f : 0.92f),
                FootLift = gait.FootLift + 2f,
                Sink = gait.Sink + (runs ? 1.2f : 0.5f),
                LeanForward = gait.LeanForward + 4f,
                ArmSwing = gait.ArmSwing * 1.25f,
                Elbow = gait.Elbow + (runs ? 4f : 16f),
            },
        };
    }

    /// <summary>
    /// Without rows no dial gets a key, so IsFree is true for all of them. Rows given here need a
    /// time in front, as in "0 smile 0.5".
    /// </summary>
    private static Movement GaitLoop(string name, float length, Gait gait, string rows = "") =>
        new(name, length, rows) { Loops = true, Gait = gait };
}
