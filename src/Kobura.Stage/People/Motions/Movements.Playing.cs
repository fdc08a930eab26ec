/*
 * Supplies the clips for play and performance, from sliding, riding and driving to music, singing,
 * magic and archery. Most of the care is in the timing of the rows: strokes, hits and shots are
 * placed one by one, and the body moves in the same rows as the hands. Where a first pose is too
 * long for one line, a second row with the time 0.0 carries on with other channels, so both lines
 * belong to the same moment. Entries may leave channels out: umbrella names only the left hand and
 * says nothing of legs, head or right arm.
 */
namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// In drum the hands take turns at 7 -16 21, at 0.14, 0.44, 0.72, 0.84, 0.96 and 1.06: two slow
    /// beats, then a quick run, and the right hand strikes again 0.28 later in the next loop. Its
    /// LagSeconds stays at 0.02, as strokes 0.1 apart leave little room for trailing. The first row
    /// of shoot equals that of aim, and its last row restores the arms, chest and body, so edit
    /// both clips together. In cast the foot values are repeated at 1.0 to keep the feet planted
    /// until then. In vanish, turn ends at 360 to complete the spin instead of unwinding.
    /// </summary>
    private static Movement[] Playing =>
    [
        new("slide", 2f, """
            0.0  body 0 -44 0, hips -24 0 0, chest -14 0 0, leg 62 2 0, knee 24, sole 12, arm 148 34 0, elbow 18, fist 0, head 18 0 0, smile 1, mouth 0.5
            0.5  arm 156 44 0, head 16 8 3
            1.0  arm 146 36 0, head 18 0 0, sole 4
            1.5  arm 154 46 0, head 16 -8 -3
            """) { Loops = true },
        new("ride", 1.2f, """
            0.0  body 0 -36 0, leg 60 2 0, knee 148, sole 80, reach 6 -16 22, fist 0.9, chest 6 0 0, hips 0 0 0, head 0 0 0
            0.3  body 0 -34 0, chest 3 0 0, hips 5 0 0
            0.6  body 0 -36 0, chest 8 0 0, hips 0 0 0, head 3 0 0
            0.9  body 0 -34 0, chest 3 0 0, hips 5 0 0
            """) { Loops = true },
        new("drive", 3f, """
            0.0  body 0 -10.6 0, leg 76 2 0, knee 54, sole 4, reach 10 0 26, fist 0.9, flare 0.2, chest -4 0 0, head 2 0 0
            0.8  reachR 10 3 26, reachL 10 -3 26, chest -4 3 0, head 0 8 0
            1.6  reachR 10 -2 26, reachL 10 2 26, chest -4 -2 0, head 2 -6 0
            """) { Loops = true },
        new("guitar", 3.2f, """
            0.0  reachL 20 4 17, palmL 80, fistL 0.7, reachR 7 -11 17, fistR 0.5, hips 0 0 5, chest 4 8 -6
            0.0  head 2 -14 4, body 3 -2 0, footL 6 0 4, footR 5 0 -4, soleL 0 16 0, soleR 0 20 0, smile 0.8, eyes 0
            0.2  reachR 4 -25 15, body 3 -7 0, head 26 -12 0
            0.4  reachR 7 -11 17, body 3 -2 0, head 2 -14 4
            0.6  reachR 4 -25 15, body 0 -7 0, head 26 -12 0
            0.8  reachR 7 -11 17, reachL 18 2 18, body -3 -2 0, hips 0 0 -5, chest 4 10 6, head 2 -16 -4
            1.0  reachR 4 -25 15, body -3 -7 0, head 26 -14 0
            1.2  reachR 7 -11 17, body -3 -2 0, head 2 -16 -4
            1.4  reachR 4 -25 15, reachL 18 2 18, head 20 -12 0, chest 8 8 0
            1.7  reachR 6 -12 17, reachL 12 9 21, body 0 -9 5, hips -10 0 0, chest -18 8 0, head -16 -10 0, eyes 1, mouth 0.6
            1.85 reachR 4 -20 16
            2.0  reachR 6 -12 17, reachL 14 8 20
            2.15 reachR 4 -20 16
            2.3  reachR 6 -12 17, reachL 11 10 21, body 0 -11 6, hips -12 0 0, chest -21 4 0, head -18 -10 0, eyes 1, mouth 0.8
            2.45 reachR 4 -20 16
            2.6  reachR 10 10 18, reachL 14 8 20, body 0 -9 4, hips -8 0 0, chest -14 14 0, head -10 -14 0, eyes 1
            2.85 reachR 3 -27 15, reachL 20 4 17, body 3 -8 0, hips 4 0 0, chest 14 0 0, head 24 -10 0, eyes 0, mouth 0.2
            """) { Loops = true, LagSeconds = 0.02f },
        new("violin", 2.4f, """
            0.0  reachL 9 10 25, palmL 80, fistL 0.6, flareL 0.2, reachR 1 13 17, fistR 0.6, flareR 0.7, footL 2 0 5, footR 3 0 -4, soleL 0 12 0, soleR 0 24 0
            0.0  body -2.6 -1.4 -1, hips 0 4 4, chest 5 9 -7, shoulderR 6 8 0, head 8 15 -10, eyes 0.6, smile 0.4
            0.55 reachR 15 11 23, flareR 0.4, body 2.4 -2.6 2, hips 0 -4 -4, chest -5 -9 6, shoulderR -3 0 0, head 3 9 -5
            0.7  heelR 0, heelL 10
            1.2  reachR 1 13 17, flareR 0.7, body -2.6 -2.4 0, hips 0 4 4, chest 9 10 -7, shoulderR 6 8 0, head 12 16 -11, heelL 0, eyes 1
            1.45 reachR 8 12 20, chest 4 2 -2, body -0.6 -3 0
            1.7  reachR 2 13 17.5, chest 7 7 -5, body -1.4 -2 0, head 9 14 -10
            2.1  reachR 14 11 22.5, flareR 0.4, body 2.4 -1 1, hips 0 -3 -3, chest -7 -7 5, shoulderR -3 0 0, head -3 10 -5, eyes 0.8
            """) { Loops = true },
        new("volley", 0.8f, """
            0.0   arm 3 13 8, elbow 16, wrist 0 0 0, fist 0.2, body 0 -1 0, chest 0 0 0, head -6 0 0, foot 2 0 0, heel 0
            0.14  arm 96 26 0, elbow 92, wrist -30 0 0, fist 0, body 0 -7 0, chest -4 0 0, head -20 0 0
            0.3   arm 142 16 0, elbow 22, wrist -20 0 0, fist 0, body 0 1 0, chest -7 0 0, head -24 0 0, heel 22, smile 0.8
            0.42  arm 138 14 0, elbow 14, body 0 1 0, heel 20
            0.8   arm 3 13 8, elbow 16, wrist 0 0 0, fist 0.2, body 0 -1 0, chest 0 0 0, head -4 0 0, heel 0, foot 0.8 0 0
            """) { LagSeconds = 0f },
        new("hold-line", 5f, """
            0.0  reachR 7 8 21, reachL 5 -4 18, fist 0.9, chest -5 0 0, head -16 0 0, footR 3 0 -5, footL 2 0 4, smile 0.6
            1.2  reachR 8 2 17, reachL 4 -6 16, chest -9 4 0, head -18 6 2, body 0 -2 -2
            2.4  reachR 6 12 22, reachL 5 -2 19, chest -4 -2 0, head -20 -4 0, body 0 -1 0, mouth 0.4
            3.8  reachR 8 5 19, chest -7 3 0, head -15 8 3, mouth 0
            """) { Loops = true },
        new("umbrella", 4f, """
            0.0  reachL 15 -8 12, fistL 0.9
            2.0  reachL 15 -7.4 12.4
            """) { Loops = true, Breath = 0f },
        new("sing", 4.8f, """
            0.0  reachR 3 11 15, fistR 0.8, flareR 0.3, armL 14 26 0, elbowL 40, palmL 40, fistL 0, chest -2 4 -2, head -6 6 4, body 0 -1 0, mouth 0.7, eyes 0.4
            0.6  mouth 0.2, head -2 2 2, body 1 -1.6 0
            1.2  mouth 0.9, head -8 -4 -3, armL 40 34 0, elbowL 60
            2.0  mouth 0.4, head -4 -8 -4, body -1 -1 0
            2.6  mouth 0.8, head -9 0 0, armL 62 40 0, elbowL 30, chest -6 0 0, eyes 1
            3.6  mouth 0.3, head -3 6 3, armL 20 28 0, elbowL 44, chest 0 3 0, eyes 0.2, smile 0.6
            4.2  mouth 0.7, body 1 -1.6 0
            """) { Loops = true },
        new("drum", 1.2f, """
            0.0  reachR 10 6 15, reachL 7 -15 21, fist 0.9, shoulderR 12 0 0, shoulderL -4 6 0, footL 3 0 4, footR 4 0 -2, sole 0 12 0, smile 0.6
            0.0  body -1.8 -2 0, hips 0 6 4, chest 4 13 -7, head 2 -10 6
            0.14 reachR 7 -16 21, shoulderR -5 8 0, body -0.6 -4.6 1, chest 13 -6 2, head 19 0 0
            0.3  reachR 8 -8 19, reachL 10 6 15, shoulderL 12 0 0, shoulderR -2 4 0, body 1.8 -2 0, hips 0 -6 -4, chest 4 -13 7, head 2 10 -6
            0.44 reachL 7 -16 21, shoulderL -5 8 0, body 0.6 -4.6 1, chest 13 6 -2, head 19 0 0
            0.6  reachR 10 2 16, reachL 8 -9 19, shoulderR 8 0 0, body -1 -2.4 0, chest 6 9 -4, head 6 -6 4
            0.72 reachR 7 -16 21, reachL 9 0 17, shoulderR -5 8 0, shoulderL 6 0 0, chest 12 -4 2, head 14 0 0
            0.84 reachR 9 0 17, reachL 7 -16 21, shoulderL -5 8 0, shoulderR 6 0 0, body 1 -3.6 0, chest 12 4 -2
            0.96 reachR 7 -16 21, reachL 9 0 17, shoulderR -5 8 0, body 0 -4 0, chest 12 -3 0, head 12 0 0
            1.06 reachL 7 -16 21, reachR 9 0 16, shoulderR 6 0 0, chest 9 6 -3, hips 0 2 2, head 8 -5 3
            """) { Loops = true, LagSeconds = 0.02f },
        new("cast", 1.4f, """
            0.0   chest 0 0 0, body 0 -1 0, head 0 0 0, fist 0.3
            0.35  reachR 10 -8 8, reachL 8 -4 10, chest -4 22 0, body 1 -4 -4, head 0 -18 0, footL 2 0 6, footR 3 0 -6, fist 0.2
            0.6   reach 5 2 29, wrist -70 0 0, fist 0, chest 12 0 0, hips 4 0 0, body 0 -5 4, head -8 0 0, footL 2 0 6, footR 3 0 -6, heelR 26, mouth 0.5
            1.0   reach 5 3 29, chest 11 0 0, hips 4 0 0, body 0 -5 4, footL 2 0 6, footR 3 0 -6, heelR 26
            1.4   reach rest, wrist 0 0 0, chest 0 0 0, hips 0 0 0, body 0 -1 0, head 0 0 0, footL 0.8 0 0, footR 0.8 0 0, heelR 0, mouth 0
            """),
        new("gather-power", 1.6f, """
            0.0  reach 15 -12 14, wrist -20 0 0, fist 0, foot 5 0 0, sole 0 14 0, body 0 -8 0, chest 12 0 0, head -2 0 0, angry 0.3
            0.5  reach 9 2 20, flare 0.5, body 0 -4 0, chest 1 3 0, head -6 0 0
            0.8  reach 7 0 20, flare 0.5, body 0 -5 0, chest 4 -3 0
            1.1  reach 9 2 20, body 0 -4 0, chest 1 0 0
            """) { Loops = true },
        new("vanish", 1.2f, """
            0.0  reach rest, body 0 -1 0, turn 0 0 0, heel 0
            0.3  reach 4 -6 16, body 0 -6 0, chest 14 0 0, head 14 0 0, eyes 1, turn 0 -20 0
            0.7  arm 160 22 0, body 0 1 0, chest -8 0 0, head -10 0 0, heel 30, turn 0 180 0
            1.2  arm 3 13 8, body 0 -1 0, chest 0 0 0, head 0 0 0, heel 0, turn 0 360 0, eyes 0
            """),
        new("aim", 3f, """
            0.0  reachR 7 4 17, reachL -2 3 27, flareR 0.7, fist 0.9, footL 2 0 7, footR 4 0 -7, soleR 0 30 0, hips 2 24 0, chest 6 8 0, head 4 -30 -5, body 0 -4 0
            1.5  reachR 7 4.4 17, reachL -2 3.5 27, body 0 -4.3 0
            """) { Loops = true, Breath = 0.5f },
        new("shoot", 0.4f, """
            0.0   reachR 7 4 17, reachL -2 3 27, flareR 0.7, fist 0.9, footL 2 0 7, footR 4 0 -7, soleR 0 30 0, hips 2 24 0, chest 6 8 0, head 4 -30 -5, body 0 -4 0
            0.06  reachR 8 7 12, reachL -2 7 23, chest 0 12 0, body 0 -4 -2
            0.4   reachR 7 4 17, reachL -2 3 27, chest 6 8 0, body 0 -4 0
            """) { Breath = 0f, LagSeconds = 0f },
        new("sway", 4f, """
            0.0  reachR 7 4 17, reachL -2 3 27, flareR 0.7, fist 0.9, chest 4 6 0, head 4 -30 -5
            1.0  chest 10 14 2
            2.0  chest 6 4 -2
            3.0  chest 12 10 1
            """) { Loops = true },
        new("hold-ready", 3f, """
            0.0  reachR 8 -12 14, reachL 0 -4 20, fist 0.9, footL 2 0 4, footR 3 0 -4, chest 3 8 0, head 0 -8 0
            1.5  head 0 10 0, chest 3 6 0
            """) { Loops = true },
    ];
}
