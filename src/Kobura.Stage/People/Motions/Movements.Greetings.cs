/*
 * Supplies greetings and other signs to a partner, such as waving, bowing, refusing and pointing,
 * as keyframe rows in the notation of MovementCurves.Read. None of them loops, so ToCurve adds no
 * key at the end, and each text closes with a row at exactly its length that leads the body back.
 * When a length changes, that last row has to move with it. A dial first named after 0 starts from
 * its resting value, and a face value from zero. Many gestures first move a little the other way:
 * nod takes the head to -5 before it goes down to 24.
 */
namespace Kobura.Stage.People;

/// <summary>Gestures that play once and end in a relaxed stand.</summary>
public static partial class Movements
{
    /// <summary>
    /// A name without R or L sets both sides, so wave can start and end both arms with one "arm 3
    /// 13 8" and move them apart in between: armR arrives at 0.42, armL only at 0.46, which lets
    /// the left arm trail. In bow, nearly equal values at 0.55 and 0.95 keep the body down, and
    /// "reach rest" then lets go of the hands. In refuse, the reach goes 8, 4, 12, 4 from side to
    /// side while the wrist, -60 at 0.3 and 1.05, keeps still. Drop the second wrist value and it
    /// would begin to return at 0.3.
    /// </summary>
    private static Movement[] Greetings =>
    [
        new("wave", 1.9f, """
            0.0   arm 3 13 8, elbow 16, fistR 0.3, chest 0 0 0, hips 0 0 0, head 0 0 0, body 0 -1 0, heelR 0, smile 0.3
            0.14  armR 0 16 0, elbowR 30, body 2 -3.6 0, chest 6 0 -5, head 5 0 0
            0.42  armR 12 104 -80, elbowR 68, fistR 0, chest -4 8 12, hips 0 6 -7, head -5 0 9, shoulderR 11 0, body -4.4 -0.2 1, heelR 22, smile 1, mouth 0.5
            0.46  armL -12 32 0, elbowL 42
            0.62  elbowR 82, wristR 0 14 0, chest -3 3 6, head -4 -3 2, body -3.4 -1 1
            0.84  elbowR 36, wristR 0 -14 0, chest -4 9 13, head -5 2 10, body -4.8 0 1, armL -16 38 0
            1.06  elbowR 80, wristR 0 14 0, chest -3 3 6, head -4 -3 2, body -3.4 -1 1
            1.28  elbowR 52, wristR 0 -10 0, chest -3 8 12, hips 0 6 -7, armR 12 102 -80, head -5 2 9, body -4.4 -0.2 1, shoulderR 10 0, heelR 20, smile 1, mouth 0.4
            1.32  armL -12 32 0, elbowL 40
            1.56  armR 10 30 -30, elbowR 84, wristR 0 0 0, chest 3 0 2, body 0 -2 0
            1.9   arm 3 13 8, elbow 16, fistR 0.35, chest 0 0 0, hips 0 0 0, head 0 0 0, shoulderR 0 0, body 0 -1 0, heelR 0, smile 0.3, mouth 0
            """),
        new("wave-both", 1.8f, """
            0.0   arm 3 13 8, elbow 16, heel 0, body 0 -1 0, smile 0.4, fist 0
            0.14  body 0 -4 0, arm -10 12 0, chest 6 0 0
            0.4   arm 0 140 -70, elbow 30, heel 18, body 0 1 0, chest -5 0 0, head -6 0 0, smile 1, mouth 0.5
            0.6   arm 0 118 -70, elbow 44
            0.8   arm 0 142 -70, elbow 26, heel 14
            1.0   arm 0 118 -70, elbow 44
            1.2   arm 0 142 -70, elbow 26, heel 10, head -6 0 0, chest -5 0 0, mouth 0.4
            1.8   arm 3 13 8, elbow 16, heel 0, body 0 -1 0, chest 0 0 0, head 0 0 0, smile 0.4, mouth 0
            """),
        new("bow", 1.7f, """
            0.0   hips 0 0 0, chest 0 0 0, head 0 0 0, body 0 -1 0, foot 0.8 0 0
            0.14  chest -3 0 0, head -2 0 0
            0.55  hips 26 0 0, chest 20 0 0, head 14 0 0, body 0 -1.4 -5, foot -0.6 0 0, reach 5 -30 15, eyes 1
            0.95  hips 27 0 0, chest 21 0 0, head 16 0 0, body 0 -1.4 -5, foot -0.6 0 0, reach 5 -30 15, eyes 1
            1.7   hips 0 0 0, chest 0 0 0, head 0 0 0, body 0 -1 0, foot 0.8 0 0, reach rest, eyes 0, smile 0.5
            """),
        new("bow-deep", 2.2f, """
            0.0   hips 0 0 0, chest 0 0 0, head 0 0 0, body 0 -1 0
            0.7   hips 46 0 0, chest 26 0 0, head 16 0 0, body 0 -2 -9, reach 5 -32 13, eyes 1
            1.4   hips 47 0 0, chest 27 0 0, head 18 0 0, body 0 -2 -9, reach 5 -32 13, eyes 1
            2.2   hips 0 0 0, chest 0 0 0, head 0 0 0, body 0 -1 0, reach rest, eyes 0
            """),
        new("curtsy", 1.6f, """
            0.0   body 0 -1 0, footL 0.8 0 0, heelL 0, arm 3 13 8, elbow 16, head 0 0 0
            0.6   body 0 -9 -2, footL -5 0 -12, heelL 40, arm 8 40 0, elbow 26, fist 0.8, chest 6 0 0, head 14 0 6, smile 0.7, eyes 0.6
            0.9   body 0 -9 -2, footL -5 0 -12, heelL 40, arm 8 40 0, head 14 0 6, chest 6 0 0
            1.6   body 0 -1 0, footL 0.8 0 0, heelL 0, arm 3 13 8, elbow 16, chest 0 0 0, head 0 0 0, smile 0.4, eyes 0
            """),
        new("nod", 1.1f, """
            0.0   head 0 0 0, chest 0 0 0, smile 0.3
            0.12  head -5 0 0
            0.3   head 24 0 0, chest 4 0 0
            0.5   head -2 0 0, chest 1 0 0, smile 0.6
            0.7   head 17 0 0, chest 2 0 0
            1.1   head 0 0 0, chest 0 0 0, smile 0.3
            """),
        new("shake-head", 1.3f, """
            0.0   head 0 0 0, chest 0 0 0
            0.2   head 2 32 2, chest 0 -2 0
            0.45  head 4 -34 -2, chest 0 2 0, sad 0.4
            0.7   head 4 28 2, chest 0 -2 0
            0.95  head 3 -14 0
            1.3   head 0 0 0, chest 0 0 0, sad 0
            """),
        new("refuse", 1.7f, """
            0.0   head 0 0 0, body 0 -1 0, chest 0 0 0
            0.3   reach 8 0 27, wrist -60 0 0, fist 0, head 4 20 0, body 0 -1.6 -3, chest -6 0 0, sad 0.5
            0.55  reach 4 0 27, head 4 -22 0
            0.8   reach 12 0 26, head 4 20 0
            1.05  reach 4 0 27, head 4 -16 0, wrist -60 0 0, body 0 -1.6 -3, chest -6 0 0
            1.7   reach rest, wrist 0 0 0, fist 0.35, head 0 0 0, body 0 -1 0, chest 0 0 0, sad 0
            """),
        new("refuse-crossed", 1.8f, """
            0.0   chest 0 0 0, head 0 0 0, fist 0
            0.35  reach -5 8 22, flare 0.3, head 0 0 0, chest -3 0 0, angry 0.5
            0.6   head 4 18 0
            0.85  head 4 -18 0
            1.15  reach -5 8 22, head 2 10 0, chest -3 0 0
            1.8   reach rest, head 0 0 0, chest 0 0 0, fist 0.35, angry 0
            """),
        new("turn-away", 2.4f, """
            0.0  chest 0 0 0, head 0 0 0, angry 0
            0.5  reachR -5 -9 15, reachL -6 -6 17, flare 0.5, chest -4 -16 0, head -12 -40 4, angry 0.7, eyes 1, body 1 -1 0
            1.7  reachR -5 -9 15, reachL -6 -6 17, chest -4 -18 0, head -13 -42 4, eyes 1
            2.4  reach rest, chest 0 0 0, head 0 0 0, angry 0, eyes 0, body 0 -1 0
            """),
        new("salute", 1.6f, """
            0.0   reachR rest, chest 0 0 0, heelR 0, fistR 0
            0.35  reachR 18 26 11, flareR 1, fistR 0, palmR -20, chest -5 0 0, head -3 0 0, foot -1.4 0 0, sole 0 14 0, shoulder 3 0
            1.1   reachR 18 26 11, chest -5 0 0, head -3 0 0, foot -1.4 0 0
            1.6   reachR rest, chest 0 0 0, head 0 0 0, foot 0.8 0 0, sole 0 7 0
            """),
        new("point", 1.8f, """
            0.0   arm 3 13 8, elbow 16, fistR 0.35, indexR 0.35, chest 0 0 0, hips 0 0 0, head 0 0 0, shoulderR 0 0, body 0 -1 0, footR 0 0 0, heelL 0
            0.2   armR 30 10 20, elbowR 96, chest -4 22 0, hips 0 8 0, head 2 -8 0, body -1 -2.4 -4, footR 0 3 3
            0.45  armR 88 20 20, elbowR 2, fistR 0.95, indexR 0, chest 9 -17 -3, hips 4 -6 0, head -8 18 4, shoulderR 0 12, body 1 -3 7, smile 0.4, footR 0 0 9, heelL 24
            0.5   armL -30 24 0, elbowL 38
            1.3   armR 87 20 20, elbowR 5, fistR 0.95, indexR 0, chest 8 -16 -3, hips 4 -6 0, head -8 17 3, shoulderR 0 10, body 1 -2.8 6.4, footR 0 0 9, heelL 22
            1.35  armL -26 22 0, elbowL 34
            1.55  footR 0 3 4
            1.8   arm 3 13 8, elbow 16, fistR 0.35, indexR 0.35, chest 0 0 0, hips 0 0 0, head 0 0 0, shoulderR 0 0, body 0 -1 0, footR 0 0 0, heelL 0
            """),
    ];
}
