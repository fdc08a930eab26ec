/*
 * Provides the clips for a person at rest, on a chair, on the ground or lying down, and the two
 * transitions between standing and the chair. The chair clips draw their legs from HangingLegs,
 * and sit, sit-down and stand-up take the whole posture from ChairPose, so that one can follow
 * another without a visible jump. Clips on the ground don't use these constants and set their own
 * body height and leg angles. The transitions run once, with their last row on the length, while
 * the resting clips loop.
 */
namespace Kobura.Stage.People;

/// <summary>Sitting, kneeling and lying. The position of the person's object is under the pelvis.</summary>
public static partial class Movements
{
    /// <summary>Metres from the position of a sitting person's object up to the seat.</summary>
    public const float SeatHeightMetres = 0.38f;

    /// <summary>
    /// Sets the pelvis height and both legs for the chair clips. Its knee value of 82 is also
    /// written out in sit, sit-2 and sit-4, where kneeR or kneeL swings away and comes back: kneeR
    /// goes from 82 to 64 and back to 82 in sit-2. Change the angle here and those rows need the
    /// same change, or the leg won't return to where it hung.
    /// </summary>
    private const string HangingLegs = "body 0 -9.1 0, leg 82 1 0, knee 82, sole 32 0 0";
    /// <summary>
    /// Extends the hanging legs with hands laid in front of the body. It can be a const only
    /// because what it inserts is itself a constant string; a number or a computed value between
    /// the braces would not compile. It carries no time and no closing comma, so a row must supply
    /// both around it.
    /// </summary>
    private const string ChairPose = $"{HangingLegs}, reach 8 -20 15, palm -30, fist 0.2";

    /// <summary>
    /// The last row of sit-down and the first rows of stand-up and sit use ChairPose with hips 0 0
    /// 0, chest 3 0 0 and head 0 0 0, so the three must stay in step. Before that, sit-down lowers
    /// body to -11.4 at 0.74 and lets it come up to -9.1, as if the seat gave way a little.
    /// Standing lies 12 in front of the seat in both transitions, as the third number of body
    /// shows. In sit-3, leg 86 1 0 follows HangingLegs, which already says leg 82 1 0; it has to
    /// stay behind the constant to replace that value.
    /// </summary>
    private static Movement[] Resting =>
    [
        new("sit", 11f, $"""
            0.0   {ChairPose}, chest 3 0 0, hips 0 0 0, head 0 0 0, shoulder 0 0
            1.4   chest 4 5 -2, head 2 20 3
            2.8   chest 4 4 -2, head 3 15 2
            3.6   chest 5 -2 1, head 8 -3 -3, kneeR 82
            4.0   kneeR 58
            4.4   kneeR 94
            4.8   kneeR 60, head 9 4 -2
            5.2   kneeR 82
            6.2   chest 9 0 0, hips 2 0 0, head 4 0 0, shoulder -3 3
            7.0   chest -3 0 0, hips -1 0 0, head -5 0 0, shoulder 5 0
            7.8   chest 2 0 0, hips 0 0 0, head 0 0 0, shoulder 0 0
            8.8   chest 3 -6 2, head 1 -22 -3
            10.0  chest 3 -5 2, head 2 -16 -2
            """) { Loops = true, Breath = 1.6f },
        new("sit-2", 6f, $"""
            0.0  {HangingLegs}, reach 15 -26 -6, flare 0.4, chest -10 0 0, head 6 0 0, smile 0.4
            0.9  kneeR 64
            1.4  kneeR 82, chest -9 4 -4, head 4 14 5
            2.2  kneeL 64
            2.8  kneeL 82
            3.6  chest -12 0 0, head -6 2 0
            4.6  kneeR 66, chest -9 -4 4, head 5 -14 -5
            5.1  kneeR 82
            """) { Loops = true, Breath = 1.6f },
        new("sit-3", 7f, $"""
            0.0  {HangingLegs}, leg 86 1 0, hips 4 0 0, chest 17 0 0, reachR 2 11 16, reachL 6 -17 21, head -12 0 7
            2.4  chest 19 4 2, head -12 12 9
            4.0  chest 16 2 0, head -16 6 5
            5.6  chest 19 -3 0, head -10 -8 6
            """) { Loops = true, Breath = 1.6f },
        new("sit-4", 7f, $"""
            0.0  {HangingLegs}, chest 3 0 0, reachR -6 -8 21, reachL -6 -6 22, flare 0.6, head 2 0 0
            1.8  head 4 16 3, chest 4 4 -2
            3.6  head 6 10 2, chest 6 2 0, kneeR 82
            4.0  kneeR 68
            4.4  kneeR 82
            5.4  head 0 -14 -4, chest 1 -4 2
            """) { Loops = true, Breath = 1.6f },
        new("sit-down", 0.9f, $"""
            0.0   body 0 -1 12, foot 0 0 16, chest 0 0 0, hips 0 0 0, arm 3 13 8, elbow 16, head 0 0 0
            0.25  body 0 -3 11, hips 12 0 0, chest 13 0 0, head -2 14 0, arm 24 16 8
            0.62  body 0 -9.6 1, hips 11 0 0, chest 16 0 0, head -14 4 0, reach 9 -19 14
            0.74  body 0 -11.4 0, hips 4 0 0, chest 10 0 0, head -2 0 0
            0.9   {ChairPose}, hips 0 0 0, chest 3 0 0, head 0 0 0
            """),
        new("stand-up", 0.8f, $"""
            0.0   {ChairPose}, hips 0 0 0, chest 3 0 0, head 0 0 0
            0.26  body 0 -9.6 3, hips 16 0 0, chest 28 0 0, head -10 0 0, reach 8 -18 18
            0.58  body 0 -2 10, hips 4 0 0, chest 6 0 0, arm 16 14 8, elbow 20, head 0 0 0
            0.8   body 0 -1 12, foot 0 0 13, hips 0 0 0, chest 0 0 0, arm 3 13 8, elbow 16
            """),

        new("sit-ground", 6f, """
            0.0  body 0 -46 0, hips -32 0 0, chest -28 0 0, leg 55 3 0, knee 6, sole -6, arm -45 12 0, elbow 2, shoulder -9 0, bear 1 130, fist 0, head 39 0 0
            2.0  head 35 18 4, chest -28 2 0
            3.4  soleR -14
            4.4  head 31 -16 -4, chest -28 -2 0, soleR 4
            """) { Loops = true },
        new("sit-kneel", 6f, """
            0.0  body 0 -38 0, leg 61 3 0, knee 151, sole 80, reach 7 -24 13, chest 2 0 0, head 2 0 0
            3.0  chest 4 0 0, head 6 8 2
            """) { Loops = true },
        new("sit-knees", 6f, """
            0.0  body 0 -46 0, hips -14 0 0, chest 26 0 0, leg 92 2 0, knee 52, sole 24, reachR 4 -12 28.5, reachL 3 -10 29.5, head -4 0 0
            2.2  head -6 16 6, chest 23 3 0, soleR 10
            4.0  head -2 -8 -4, chest 27 -2 0, soleR 24
            """) { Loops = true },
        new("lie", 6f, """
            0.0  turn -88 0 0, body 0 -46 0, head 16 0 0, arm 4 26 0, elbow 24, legR 2 2 0, kneeR 4, legL 8 2 0, kneeL 22, sole 26, eyes 0.3
            3.0  head 18 14 0, eyes 0.6
            """) { Loops = true },
        new("lie-side", 6f, """
            0.0  turn 0 0 88, body 0 -43 0, chest 14 0 0, head 12 0 8, armL 92 4 0, elbowL 106
            0.0  armR 52 10 0, elbowR 62, legR 46 -4 0, kneeR 70, legL 28 0 0, kneeL 48, sole 30, eyes 1
            3.0  chest 16 0 0
            """) { Loops = true },
        new("lie-front", 4f, """
            0.0  turn 88 0 0, body 0 -46 0, chest -26 0 0, head -30 0 0, reach 3 7 17, legR 0 4 0, kneeR 18, legL 0 4 0, kneeL 8, sole 60, smile 0.4
            2.0  kneeR 8, kneeL 18, head -28 8 8
            """) { Loops = true },
    ];
}
