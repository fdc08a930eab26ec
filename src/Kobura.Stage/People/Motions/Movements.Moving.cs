/*
 * Holds the clips for getting about: leaving the ground and landing, crouching and crawling,
 * swimming, flying and rolling. Loops end their rows before the length and use the remaining time
 * to return to the first row, while one-off clips put their last row exactly on the length. Some
 * clips join, so the closing pose of one is the opening pose of another and the two must be edited
 * together. Events stand beside the rows with a time of their own, which has to be moved by hand
 * when the rows are retimed.
 */
namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// The last row of get-down and the first rows of get-off and crawl-wait share body 0 -27 -16,
    /// turn 82 0 0 and the limb angles; change one alone and the person jumps between clips. In
    /// crawl the rows give one half of the gait, armR going from 112 to 88 and armL from 58 to 88,
    /// and HasMirroredHalf stands for the half with the sides swapped. In roll, turn climbs to 360,
    /// since a closing 0 would run back from 326. One swim loop covers 1.3 * 1.6 = 2.08 metres.
    /// StopFlyUp and StopFlyDown come at 0.88, just inside the length of 0.9.
    /// </summary>
    private static Movement[] Moving =>
    [
        new("jump", 0.6f, """
            0.0   body 0 -9 -1, chest 18 0 0, head -8 0 0, arm -45 16 0, elbow 20, heel 0, hips 10 0 0
            0.14  body 0 2 1, chest -2 0 0, arm 60 20 0, elbow 40, heel 46, foot rest, hips 0 0 0
            0.34  chest 0 0 0, head 0 0 0, arm 105 38 0, elbow 36, legR 42 4 0, kneeR 72, legL 8 4 0, kneeL 46, sole 24, body 0 2 0
            0.6   arm 80 60 0, elbow 30, legR 36 6 0, kneeR 58, legL 14 6 0, kneeL 44, sole 20
            """) { Events = [new(0.02f, "DoJumpSoundEffect", "")] },

        // A jump out of a run.
        new("leap", 0.6f, """
            0.0   body 0 -4 1, hips 8 -8 0, chest 10 12 0, head -8 0 0, legL 58 4 0, kneeL 78, legR -22 4 0
            0.0   kneeR 10, soleR 40, soleL 10, armR 54 14 10, elbowR 84, armL -44 18 0, elbowL 70, fist 0.7
            0.16  body 0 2 2, hips 4 -10 0, chest 2 16 0, head -4 0 0, legL 66 4 0, kneeL 60, legR -38 4 0, kneeR 26, soleR 50, armR 74 20 10, elbowR 60, armL -56 26 0, elbowL 50
            0.6   chest 8 12 0, head 4 0 0, legL 52 4 0, kneeL 34, soleL -6, legR -34 4 0, kneeR 56, soleR 40, armR 58 40 0, elbowR 44, armL -40 44 0, elbowL 36
            """) { Events = [new(0.02f, "DoJumpSoundEffect", "")] },
        new("leap-down", 0.8f, """
            0.0  chest 8 12 0, hips 4 -10 0, head 6 0 0, legL 46 4 0, kneeL 30, soleL -8, legR -30 4 0
            0.0  kneeR 58, soleR 40, armR 56 46 0, elbowR 40, armL -36 48 0, elbowL 34, fist 0.5
            0.4  chest 10 10 0, legL 40 4 0, kneeL 26, legR -24 4 0, armR 62 54 0, armL -28 54 0
            """) { Loops = true, Breath = 0f },
        new("fall", 0.8f, """
            0.0  arm 50 78 0, elbow 30, legR 30 6 0, kneeR 50, legL 12 6 0, kneeL 40, sole 20, chest 6 0 0, head 8 0 0
            0.4  arm 62 92 0, elbow 22, legR 16 8 0, kneeR 44, legL 28 8 0, kneeL 48
            """) { Loops = true, Breath = 0f },
        new("land", 0.5f, """
            0.0   body 0 -3 0, hips 4 0 0, chest 4 0 0, head 4 0 0, arm 50 60 0, elbow 30, foot 2 0 0
            0.1   body 0 -13 -2, hips 14 0 0, chest 20 0 0, head -6 0 0, arm 14 34 0, elbow 34
            0.22  body 0 -10 -1, chest 14 0 0, head -10 0 0
            0.5   body 0 -0.8 0, hips 0 0 0, chest 0 0 0, head 0 0 0, arm 3 13 8, elbow 16, foot 0.8 0 0
            """) { Events = [new(0f, "DoFootStepsSound", ""), new(0.06f, "DoFootStepsSound", "")] },
        new("crouch", 3f, """
            0.0  body 0 -22 -4, hips 16 0 0, chest 24 0 0, head -26 0 0, footR 2 0 -4, heelR 40, footL 2 0 6, reach 8 -14.5 22, palm -30
            1.5  body 0 -22.8 -4, head -24 8 0
            """) { Loops = true },

        new("crawl", 0.34f, """
            0.0   body -1 -27 -16, turn 82 0 0, chest 0 0 5, hips 0 0 -5, head -52 0 0, fist 0, bear 1 15, armR 112 8 0
            0.0   elbowR 8, armL 58 8 0, elbowL 16, legR 60 5 0, kneeR 80, legL 104 5 0, kneeL 108, sole 58
            0.17  armR 88 8 0, elbowR 4, armL 88 12 0, elbowL 50, bearR 1 15, bearL 0.3 15, legR 82 5 0, kneeR 90, legL 80 7 0, kneeL 114, body 0 -26.4 -16
            """) { Loops = true, HasMirroredHalf = true, Breath = 0.4f, LagSeconds = 0f, TravelMetresPerSecond = 0.5f },
        new("get-down", 0.5f, """
            0.0   body 0 -1 0, turn 0 0 0, chest 0 0 0, head 0 0 0, arm 3 13 8, elbow 16, foot rest, heel 0
            0.24  body 0 -24 -8, turn 30 0 0, chest 34 0 0, head -24 0 0, arm 66 10 0, elbow 14, foot 1 0 -8, heel 44, bear 0 15, fist 0
            0.5   body 0 -27 -16, turn 82 0 0, chest 0 0 0, head -50 0 0, arm 86 10 0, elbow 6, leg 82 6 0, knee 90, sole 58, bear 1 15, fist 0
            """) { Breath = 0f, LagSeconds = 0f },
        new("get-off", 0.5f, """
            0.0   body 0 -27 -16, turn 82 0 0, chest 0 0 0, head -50 0 0, arm 86 10 0, elbow 6, leg 82 6 0, knee 90, sole 58, bear 1 15, fist 0
            0.24  body 0 -24 -8, turn 30 0 0, chest 34 0 0, head -24 0 0, arm 60 10 0, elbow 14, foot 1 0 -8, heel 44, sole rest, bear 0 15
            0.5   body 0 -1 0, turn 0 0 0, chest 0 0 0, head 0 0 0, arm 3 13 8, elbow 16, foot rest, heel 0, fist 0.35
            """) { Breath = 0f, LagSeconds = 0f },
        new("crawl-wait", 3f, """
            0.0  body 0 -27 -16, turn 82 0 0, head -50 0 0, fist 0, bear 1 15, arm 86 10 0, elbow 6, leg 82 6 0, knee 90, sole 58
            1.0  head -48 22 0, chest 0 3 0
            2.0  head -50 -22 0, chest 0 -3 0
            """) { Loops = true },
        new("swim", 1.6f, """
            0.0   turn 74 0 0, body 0 4 0, head -42 0 0, arm 172 8 0, elbow 4, leg 2 3 0, knee 4, sole 50, fist 0
            0.2   legR 18 3 0, kneeR 10, legL -14 3 0, kneeL 24
            0.4   arm 120 46 20, elbow 40, head -50 0 0, turn 66 0 0, legR -14 3 0, kneeR 24, legL 18 3 0, kneeL 10
            0.7   arm 62 20 40, elbow 116, head -54 0 0, turn 62 0 0, body 0 7 0, legR 20 3 0, kneeR 10, legL -14 3 0, kneeL 26
            1.0   arm 132 10 10, elbow 52, head -46 0 0, turn 70 0 0, legR -14 3 0, kneeR 24, legL 18 3 0, kneeL 10
            1.3   arm 168 8 0, elbow 8, legR 16 3 0, kneeR 8, legL -12 3 0, kneeL 20, body 0 4 0
            """) { Loops = true, Breath = 0f, TravelMetresPerSecond = 1.3f, Events = [new(0.3f, "DoSwimmingSoundEffect", "")] },
        new("float", 2f, """
            0.0  turn 14 0 0, arm 30 60 20, elbow 40, fist 0, legR 20 10 0, kneeR 40, legL -8 10 0, kneeL 30, sole 30, head -8 0 0, body 0 0 0
            1.0  arm 30 36 20, elbow 60, legR -8 10 0, kneeR 30, legL 20 10 0, kneeL 40, body 0 3 0
            """) { Loops = true },
        new("fly", 2.4f, """
            0.0  turn 62 0 0, body 0 6 0, head -46 0 0, armR 164 12 0, elbowR 6, fistR 0.9, armL 4 16 0, elbowL 14, legR 4 3 0, kneeR 10, legL 10 3 0, kneeL 34, sole 44, smile 0.6
            1.2  turn 66 0 4, body 0 9 0, head -50 0 0, armR 168 14 0, kneeL 26, kneeR 16
            """) { Loops = true },
        new("fly-wait", 2.4f, """
            0.0  body 0 6 0, arm 16 34 0, elbow 20, fist 0, legR 14 4 0, kneeR 38, legL 2 4 0, kneeL 14, sole 34, smile 0.4
            1.2  body 0 10 0, arm 20 44 0, elbow 14, kneeR 30, kneeL 20, head 4 0 0
            """) { Loops = true },
        new("fly-up", 0.9f, """
            0.0   body 0 -10 0, chest 16 0 0, arm -30 20 0, elbow 30, head -14 0 0
            0.3   body 0 6 0, chest -6 0 0, arm 165 14 0, elbow 6, heel 50, head -22 0 0
            0.9   body 0 10 0, leg 4 3 0, knee 14, sole 46, arm 168 12 0, fist 0.9, head -24 0 0
            """) { Events = [new(0.88f, "StopFlyUp", "")] },
        new("fly-down", 0.9f, """
            0.0   body 0 8 0, leg 6 4 0, knee 20, sole 40, arm 20 70 0, elbow 14, fist 0, head 16 0 0
            0.5   body 0 -2 0, foot 1 0 0, arm 24 60 0, heel 0
            0.66  body 0 -10 0, chest 16 0 0, arm 10 34 0, head 0 0 0
            0.9   body 0 -1 0, chest 0 0 0, arm 3 13 8
            """) { Events = [new(0.88f, "StopFlyDown", "")] },
        new("roll", 1f, """
            0.0   turn 0 0 0, body 0 -8 0, chest 20 0 0, head 10 0 0, reach 12 -14 20, foot rest
            0.22  turn 76 0 0, body 0 -18 8, chest 56 0 0, head 46 0 0, reach 12 2 20, leg 60 4 0, knee 50
            0.42  turn 168 0 0, body 0 -18 14, chest 74 0 0, head 60 0 0, reach 12 0 18, leg 100 4 0, knee 110
            0.6   turn 262 0 0, body 0 -42 10, chest 60 0 0, head 44 0 0, reach 12 -18 18, leg 116 4 0, knee 128
            0.78  turn 326 0 0, body 0 -36 0, chest 44 0 0, head 10 0 0, leg 104 4 0, knee 124
            1.0   turn 360 0 0, body 0 -2 0, chest 4 0 0, head 0 0 0, reach rest, foot rest
            """) { Breath = 0f, LagSeconds = 0f },
    ];
}
