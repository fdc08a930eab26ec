/*
 * Describes movements for handling things and doing chores: lifting, carrying, throwing, eating,
 * reading, cleaning, digging, pushing and pulling. The scripts move the body only; the objects are
 * not mentioned, so hand positions and fist values have to suit whatever is being held. Two
 * entries also carry timed events, which have to stay aligned with the keys of their scripts. The
 * Clips table reads the Working property once, indexes the entries by name and builds a Clip from
 * a script on first request.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// Fist values mark the grip: "pick-up" closes fistR from 0 at 0.5 to 0.9 at 0.66 while the
    /// hand is low, and "throw" opens it from 0.9 to 0 by 0.56. "pick-up" ends with the arm still
    /// holding, at reachR 10 -14 19, close to where "put-down" starts. Event times are written
    /// apart from the script: in "chop" 0.52 is the key of the downstroke, and in "catch" 0.34 is
    /// the top of the jump (body 14) and 0.52 the landing (body -28). Moving such a key means
    /// moving its event as well.
    /// </summary>
    private static Movement[] Working =>
    [
        new("carry", 4f, """
            0.0  reach 9 -13 20, palm 50, fist 0.3, shoulder -2 5 0, foot 2 0 0, sole 0 10 0, chest -9 0 3, hips 3 0 -3, head 7 0 -2, body 1.8 -2.4 -2
            1.5  reach 9 -15 20.5, shoulder -6 5 0, chest -6 3 -3, hips 3 0 3, head 4 12 2, body -2 -3.4 -1.6
            2.3  reach 9 -16 20.5, shoulder -7 5 0, chest 0 2 0, hips 4 0 0, head 9 4 0, body -0.6 -6 -1
            2.55 reach 9 -10 18.5, shoulder 11 2 0, chest -13 0 0, hips 0 0 0, head 3 0 0, body 0 0.6 -2, heel 8
            2.9  reach 9 -13 20, shoulder 0 5 0, chest -8 0 2, body 1.2 -2.6 -2, heel 0
            """) { Loops = true },
        new("carry-one", 4f, """
            0.0  reachR 11 -12 20, palmR 70, fistR 0.6, shoulderR -4 4 0, chest -2 0 5, hips 0 0 -2, head 0 0 -3, armL 6 22 0
            2.0  reachR 11 -14 20, shoulderR -7 4 0, chest -3 4 7, head 2 10 -2, armL 2 26 0
            """) { Loops = true, WeightShift = 0.8f },
        new("pick-up", 1.5f, """
            0.0   body 0 -1 0, hips 0 0 0, chest 0 0 0, head 0 0 0, heelL 0, armR 3 13 8, footL 0.8 0 0, footR 0.8 0 0
            0.5   body 0 -25 -4, hips 8 0 0, chest 54 -10 0, head 0 4 0, armR 62 32 0, elbowR 4, fistR 0, footR 1 0 6, footL 2 0 -8, heelL 46, armL 20 20 0, elbowL 60
            0.66  armR 60 30 0, fistR 0.9, chest 56 -10 0, hips 8 0 0, body 0 -26 -4, footR 1 0 6, footL 2 0 -8, heelL 46
            1.15  body 0 -2 0, hips 2 0 0, chest 0 0 0, head 6 0 0, reachR 10 -12 20, palmR 40, fistR 0.9, footL 0.8 0 0, footR 0.8 0 0, heelL 0
            1.5   body 0 -1 0, hips 0 0 0, chest 0 0 0, head 0 0 0, reachR 10 -14 19, armL 3 13 8, elbowL 16
            """),
        new("put-down", 1.2f, """
            0.0  reachR 10 -12 20, fistR 0.9, body 0 -1 0, hips 0 0 0, chest 0 0 0
            0.55  body 0 -24 -5, hips 8 0 0, chest 55 -10 0, armR 62 32 0, elbowR 4, fistR 0.8, head 0 0 0
            0.7  fistR 0, body 0 -24 -5, hips 8 0 0, chest 55 -10 0, armR 62 32 0
            1.2  body 0 -1 0, hips 0 0 0, chest 0 0 0, armR 3 13 8, elbowR 16, fistR 0.35
            """),
        new("throw", 1.1f, """
            0.0   chest 0 0 0, hips 0 0 0, body 0 -1 0, footL 0.8 0 0, armR 3 13 8, elbowR 16, head 0 0 0, footR 0.8 0 0
            0.32  chest -10 34 0, hips 0 16 0, body 2 -3 -6, footL 2 5 4, armR -30 94 -90, elbowR 106, fistR 0.9, armL 78 10 0, elbowL 10, head 0 -24 0
            0.46  footL 2 0 13, body 0 -4 0, chest 0 10 0, hips 0 0 0, armR 40 104 -90, elbowR 90
            0.56  chest 20 -28 0, hips 6 -14 0, body -1 -4 6, armR 96 22 -20, elbowR 8, fistR 0, armL -20 24 0, head -8 18 0, footR 1 0 0, heelR 40, wristR 30 0 0
            0.74  chest 28 -36 0, armR 40 -8 0, elbowR 16, body -1 -4 6, hips 6 -16 0, heelR 46, footL 2 0 13
            1.1   chest 0 0 0, hips 0 0 0, body 0 -1 0, footL 0.8 0 0, armR 3 13 8, elbowR 16, armL 3 13 8, elbowL 16, head 0 0 0, heelR 0, wristR 0 0 0
            """) { LagSeconds = 0.03f },
        new("throw-away", 1f, """
            0.0   armR 3 13 8, elbowR 30, chest 0 0 0, head 0 0 0
            0.25  armR 20 6 30, elbowR 100, chest 2 -14 0, fistR 0.9
            0.42  armR 24 74 0, elbowR 14, fistR 0, chest 2 16 0, head 6 18 0
            1.0   armR 3 13 8, elbowR 16, chest 0 0 0, head 0 0 0, fistR 0.35
            """),
        new("take", 1.3f, """
            0.0  reachR rest, body 0 -1 0, chest 0 0 0, fistR 0.2
            0.4  reachR 7 -2 30, fistR 0, palmR 40, body 0 -1.6 1, chest 4 -8 0, head 0 4 0
            0.55  reachR 7 -2 30, fistR 0.9, body 0 -1.6 1, chest 4 -8 0
            0.95  reachR 5 -12 16, body 0 -1 0, chest 0 0 0, head 10 0 0, smile 0.6
            1.3  reachR 8 -13 18, head 0 0 0
            """),
        new("give", 1.6f, """
            0.0  reach 6 -14 16, palm 60, chest 0 0 0, body 0 -1 0, head 4 0 0
            0.5  reach 6 -6 29, palm 70, fist 0, chest 5 0 0, hips 2 0 0, body 0 -1.4 -1, head 2 0 5, smile 0.8
            1.1  reach 6 -6 29, chest 5 0 0, hips 2 0 0, smile 0.8
            1.6  reach rest, palm 0, chest 0 0 0, hips 0 0 0, body 0 -1 0, head 0 0 0
            """),
        new("hold-out", 3f, """
            0.0  reachR 6 -3 29, palmR 60, fistR 0.8, chest 4 0 0, head 0 0 4, smile 0.9
            1.5  reachR 6 -2 29.5, palmR 60, fistR 0.8, chest 5 0 0, head 2 0 6, smile 0.9
            """) { Loops = true },
        new("eat", 2.4f, """
            0.0   reachR 8 -10 20, reachL 8 -14 20, palmL 60, fistR 0.8, head 10 0 0, mouth 0
            0.5   reachR 2 16 21, flareR 0.4, head 4 0 0, mouth 0.9, palmR 30
            0.75  reachR 2 16 20.5, head 8 0 0, mouth 0.1
            1.1   reachR 8 -8 20, head 2 0 3, mouth 0.3, smile 0.6
            1.4   mouth 0, head 4 0 3
            1.7   mouth 0.3, head 1 0 -3
            2.0   mouth 0, head 5 0 0
            """) { Loops = true },
        new("drink", 2.6f, """
            0.0  reachR 9 -10 20, fistR 0.8, head 2 0 0, chest 0 0 0
            0.6  reachR 2 15 21, flareR 0.4, head -4 0 0, mouth 0.4
            1.1  reachR 1 22 19, flareR 0.7, head -18 0 0, chest -5 0 0, eyes 1, mouth 0.4
            1.7  reachR 1 22.5 19, head -19 0 0, chest -5 0 0, eyes 1
            2.2  reachR 9 -8 20, flareR 0.2, head 2 0 0, chest 0 0 0, eyes 0, mouth 0, smile 0.8
            """) { Loops = true },
        new("read", 6f, """
            0.0  reach 6 -5 20, palm 60, fist 0.5, head 18 -6 0, chest 4 0 0
            1.6  head 19 7 0
            1.9  head 17 -6 0
            3.4  head 20 7 0
            3.7  reachR 6 -4 20, head 18 7 0
            4.1  reachR 0 -1 21, head 16 -4 0
            4.5  reachR 6 -5 20, head 18 -6 0
            """) { Loops = true, WeightShift = 0.8f },
        new("write", 2.4f, """
            0.0  reachL 7 -12 19, palmL 60, reachR 2 -8 21, fistR 0.8, head 22 4 4, chest 7 0 0
            0.3  reachR 3.5 -7 21
            0.6  reachR 4 -8.4 21
            0.9  reachR 5.5 -7 21
            1.2  reachR 6 -8.4 21, head 22 8 4
            1.5  reachR 7.5 -7 21
            1.8  reachR 8 -8 21, head 21 9 4
            2.1  reachR 4 -4 20
            """) { Loops = true, WeightShift = 0.8f, LagSeconds = 0f },
        new("phone", 4f, """
            0.0  reachR 19 22 6, flareR 0.5, fistR 0.7, head 0 6 -7, reachL -4 -12 14, mouth 0.2, smile 0.4
            1.2  head 4 10 -8, mouth 0.5, body 1.4 -1.2 0, hips 0 0 2
            2.2  head -4 4 -7, mouth 0.1
            3.0  head 3 -2 -8, mouth 0.5, body -0.6 -1 0, hips 0 0 0
            """) { Loops = true, WeightShift = 0.8f },
        new("text", 3.6f, """
            0.0  reach 4 -4 20, palm 40, fist 0.6, head 18 0 0, chest 6 0 0
            0.4  reachR 4 -4.6 20
            0.6  reachR 4 -4 20
            0.9  reachR 3 -4.6 20
            1.2  reachR 4 -4 20, head 20 3 3, smile 0.5
            2.4  head 17 -3 0
            """) { Loops = true, WeightShift = 0.8f, LagSeconds = 0f },
        new("photo", 2.4f, """
            0.0  reach 6 23 21, flare 0.5, fist 0.7, head 2 0 5, chest -2 0 0, footL 1 0 5
            1.0  body 0 -4 1, head 2 0 7
            1.3  body 0 -4 1, reachR 6 22.2 21
            1.5  reachR 6 23 21
            """) { Loops = true },
        new("sweep", 1.5f, """
            0.0   reachR 3 -2 19, reachL 6 -18 19, fist 0.9, hips 4 12 0, chest 14 16 0, head 10 -16 0, body 2 -3 0, footR 3 0 4, footL 3 0 -4
            0.6   reachR -2 -4 22, reachL 14 -20 18, hips 4 -10 0, chest 16 -18 0, head 10 16 0, body -2 -3.6 0
            0.85  reachR 0 -1 22, reachL 13 -15 20, chest 14 -16 0
            """) { Loops = true },
        new("wipe", 1.4f, """
            0.0  reachR 4 -16 24, fistR 0.2, reachL 12 -20 14, hips 14 0 0, chest 24 8 0, head -4 0 0, body 0 -4 -4
            0.35  reachR 12 -16 27, chest 24 0 0
            0.7  reachR 16 -16 22, chest 24 12 0
            1.05  reachR 9 -16 18, chest 24 14 0
            """) { Loops = true },
        new("scrub", 1.2f, """
            0.0  turn 82 0 0, body 0 -27 -16, leg 82 5 0, knee 90, sole 58, chest 12 0 0, head -58 0 0, armL 96 8 0, elbowL 4, armR 88 4 0, elbowR 14, bear 1 10, fist 0.2
            0.3  armR 98 14 0, elbowR 4
            0.6  armR 110 10 0, elbowR 10
            0.9  armR 98 -4 0, elbowR 18
            """) { Loops = true, Breath = 0f },
        new("chop", 1.1f, """
            0.0   reachR 4 -4 20, reachL 2 -14 19, fist 0.9, body 0 -2 0, chest 0 0 0, footR 3 0 -5, footL 3 0 5, head 0 0 0
            0.34  reachR 25 20 4, flareR 0.8, reachL -8 10 21, chest -14 8 0, body 0 0 -2, head -8 0 0, wristR 0 -45 0, fist 0.9, footR 3 0 -5, footL 3 0 5
            0.52  reachR 2 -16 27, reachL 0 -20 24, chest 34 -4 0, hips 12 0 0, body 0 -9 0, head -6 0 0, wristR 0 0 0, footR 3 0 -5, footL 3 0 5
            0.7   reachR 2 -15 27, reachL 0 -19 24, chest 32 -4 0, hips 12 0 0, body 0 -9 0
            1.1   reachR 4 -4 20, reachL 2 -14 19, chest 0 0 0, hips 0 0 0, body 0 -2 0, head 0 0 0
            """) { LagSeconds = 0.02f, Events = [new(0.3f, "pickAxe", "step1"), new(0.52f, "pickAxe", "step2")] },

        new("dig", 2.4f, """
            0.0   reachR 4 2 22, reachL 2 -16 24, fist 0.9, hips 6 0 0, chest 16 0 0, head 10 0 0, body 0 -4 0, footR 4 0 -5, footL 3 0 4, heelR 0
            0.35  reachR 4 3 23, reachL 2 -14 26, body -3 -3 -2, footR 4 16 10, chest 18 0 0, footL 3 0 2
            0.6   reachR 4 -8 22, reachL 2 -24 22, body 2 -9 5, footR 4 7 12, hips 12 0 0, chest 26 0 0, head 4 0 0, footL 3 0 2, heelL 22
            0.85  reachR 4 -8 22, reachL 2 -24 22, body 2 -9 5, footR 4 7 12, hips 12 0 0, chest 26 0 0, footL 3 0 2, heelL 20
            1.1   reachR 12 -12 18, reachL 0 -22 25, body 0 -13 -2, footR 4 0 -6, hips 14 0 0, chest 34 0 0, head -4 0 0, footL 3 0 4, heelL 0
            1.45  reachR 12 -6 12, reachL -6 -4 26, body 0 -6 -2, hips 2 -18 0, chest 4 -24 0, head 0 0 0
            1.65  reachR 10 -2 14, reachL 2 14 25, body -2 -2 -3, hips -4 -28 0, chest -10 -36 0, head -8 -10 0, heelR 24, mouth 0.4
            2.0   reachR 6 0 20, reachL 2 -8 24, hips 0 -8 0, chest 6 -10 0, head 0 0 0, body 0 -3 0, heelR 0, mouth 0
            """) { Loops = true },
        new("catch", 1.2f, """
            0.0   reachR 4 -4 20, reachL 2 -12 19, fist 0.9, body 0 -2 0, chest 0 0 0, head 0 0 0, hips 0 0 0, foot rest, heel 0
            0.16  reachR 14 -2 8, reachL 0 -4 20, body 0 -20 -4, chest 34 20 0, head -20 -10 0, hips 8 0 0, footL 3 0 6, footR 4 0 -8, heelR 30
            0.34  reachR 10 30 10, reachL 0 28 14, body 0 14 4, chest -16 0 0, hips -4 0 0, head 4 0 0, footL 3 16 4, footR 4 18 -12, heel 40, mouth 0.7
            0.52  reachR 2 -12 28, reachL 2 -18 27, body 0 -28 10, chest 46 0 0, hips 14 0 0, head -30 0 0, footL 3 0 14, footR 4 0 -12, heelR 48, heelL 0
            0.82  reachR 2 -13 28, reachL 2 -19 27, body 0 -29 10, chest 47 0 0, hips 14 0 0, head -26 0 0, footL 3 0 14, footR 4 0 -12, heelR 48, mouth 0.2, smile 1
            1.2   reachR 4 -4 20, reachL 2 -12 19, body 0 -2 0, chest 0 0 0, hips 0 0 0, head 0 0 0, foot rest, heel 0
            """) { LagSeconds = 0.02f, Events = [new(0.34f, "pickNet", "step1"), new(0.52f, "pickNet", "step2")] },
        new("push", 2.2f, """
            0.0  reach 10 0 29, wrist -60 0 0, fist 0, hips 8 0 0, chest 14 0 0, head -10 0 0, body 0 -8 -4, footR 2 0 -12, heelR 26, footL 2 0 8, heelL 0, angry 0.2
            0.5  reach 11 2 17, hips 16 0 0, chest 26 0 0, head -4 0 0, body 0 -11 12, heelR 52, angry 0.9, eyes 0.6
            1.0  reach 11 2 16, hips 17 3 0, chest 27 0 2, head 6 0 0, body 1 -11.6 13, footR 2 0 -18, heelR 56, angry 0.9, eyes 1
            1.3  reach 11 1 19, body 0 -12 9, footR 2 6 -8, heelR 40, footL 2 0 8
            1.6  reach 10 0 25, hips 10 0 0, chest 18 0 0, head -12 0 0, body 0 -9 0, footR 2 0 -12, heelR 30, footL 2 0 8, angry 0.2, eyes 0, mouth 0.4
            """) { Loops = true },

        // The hands are held as in "push-walk".
        new("push-wait", 5f, """
            0.0  reach 12 -8 27, fist 0.8, hips 6 0 0, chest 9 0 0, head -8 0 0, footR 1 0 3, footL 2 0 -4, body 0 -1.6 0
            1.8  head -6 16 3
            3.4  head -9 -12 -3
            """) { Loops = true, WeightShift = 0.8f, Breath = 1.4f },
        new("drag", 3f, """
            0.0  armR -34 18 0, elbowR 8, fistR 1, chest 4 8 0, head -2 14 0
            1.5  chest 6 8 0
            """) { Loops = true, Breath = 1.2f },
        new("pull", 2.2f, """
            0.0  reachR 3 -8 30, reachL 4 -12 27, fist 1, hips 8 0 0, chest 14 0 0, head -10 0 0, body 0 -8 2, footL 2 0 12, heelL 0, footR 4 0 -6, soleR 0 30 0
            0.55 reachR 4 -8 17, reachL 5 -12 14, hips -14 0 0, chest -14 -6 0, head 12 0 0, body 0 -17 -18, heelL -22, angry 0.9, eyes 0.7
            1.05 reachR 4 -9 15, reachL 5 -13 12, hips -17 0 0, chest -18 -8 0, head 18 0 0, body 0 -19 -21, heelL -26, angry 0.9, eyes 1
            1.5  reachR 3 -8 24, reachL 4 -12 14, hips -4 0 0, chest 0 10 0, head 0 0 0, body 0 -11 -8, footL 2 0 12, footR 4 0 -6, heelL -6, angry 0.3, eyes 0, mouth 0.4
            1.8  reachR 3 -8 30, reachL 4 -12 20, hips 4 0 0, chest 10 6 0, body 0 -9 -1
            """) { Loops = true },
    ];
}
