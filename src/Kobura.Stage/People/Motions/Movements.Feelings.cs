/*
 * Supplies the movements for moods such as laughing, crying or being scared, each as a length in
 * seconds and text rows of keyframes. MovementCurves.Read turns rows of this kind into keys per
 * dial and face value, and MakeCurves turns the keys into curves that are sampled by time. For a
 * loop, MakeCurves repeats the first value of a named dial at the end, so the looping texts here
 * stop short of their length and need no closing row. The one that plays once, surprised, has to
 * write its own way back in a row at its full 1.5 seconds.
 */
namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// A value must be repeated to be held, because a dial is always on its way to the next row
    /// that names it. In shy, heelR is named only at 2.7: ToCurve adds the resting value at 0 and,
    /// for the loop, at 3.6, so the heel heads for 16 from the start. In surprised, reach leaves
    /// its resting value at 0 for the row at 0.26, and "reach rest" returns it at 1.5. The rows of
    /// angry are one half: AddMirrored repeats the footR key of 0.3 as a footL key, later by the
    /// half it is given.
    /// </summary>
    private static Movement[] Feelings =>
    [
        new("laugh", 1.8f, """
            0.0  reachR 2 -16 14, reachL 5 -18 13, hips 4 0 0, chest 14 0 0, head 2 0 0, shoulder 3 0, body 0 -4 -2, smile 1, mouth 0.8, eyes 1
            0.16 chest 20 0 0, head 8 0 0, shoulder 10 0, body 0 -5.4 -2
            0.34 chest 14 0 0, head 0 0 4, shoulder 3 0, body 0 -3.6 -2
            0.5  chest 21 0 0, head 8 0 4, shoulder 10 0, body 0 -5.4 -2, hips 4 0 0
            0.85 hips -3 0 3, chest -6 0 4, head -18 0 5, shoulder 4 0, body 1.6 -1 1, mouth 1
            1.02 chest -3 0 4, head -13 0 5, shoulder 10 0
            1.2  chest -7 0 4, head -19 0 4, shoulder 4 0, body 1.6 -1 1
            1.45 hips 0 0 0, chest 4 0 0, head -8 0 0, shoulder 8 0, mouth 0.7
            """) { Loops = true, Breath = 0f },
        new("cheer", 1.2f, """
            0.0   body 0 -6 0, chest 10 0 0, head 0 0 0, arm 60 20 0, elbow 110, fist 0.9, foot 1 0 0, heel 0, smile 1, mouth 0.4
            0.16  heel 40
            0.3   body 0 11 0, chest -8 0 0, head -14 0 0, arm 0 146 -50, elbow 22, foot 1 12 0, heel 46, mouth 0.9
            0.5   body 0 6 0, foot 1 6 0, heel 30, arm 0 152 -50
            0.62  body 0 -7 0, chest 8 0 0, head 0 0 0, foot 1 0 0, heel 0, arm 0 120 -50, elbow 66
            0.85  body 0 -3 0, chest 0 0 0, head -6 0 0, arm 0 138 -50, elbow 40
            """) { Loops = true, Breath = 0f },
        new("cry", 2.4f, """
            0.0  reach 8 22 23, flare 0.2, fist 0.7, chest 14 0 0, head 22 0 0, shoulder 5 5, sad 1, eyes 1, body 0 -2 0
            0.3  chest 17 0 0, shoulder 10 6
            0.6  chest 13 0 0, shoulder 5 5, head 24 0 3
            0.9  chest 17 0 0, shoulder 10 6
            1.3  chest 12 0 0, shoulder 5 5, head 21 0 -3
            """) { Loops = true, Breath = 0f },
        new("sad", 5f, """
            0.0  chest 13 0 0, hips -3 0 0, head 20 0 0, shoulder -5 7, arm 12 9 12, elbow 12, sad 1, body 0 -2 0
            1.6  head 23 9 3, chest 15 0 0
            2.6  chest 9 0 0, shoulder 2 5, head 16 4 0
            3.2  chest 15 0 0, shoulder -6 7, head 23 -4 0
            """) { Loops = true },
        new("surprised", 1.5f, """
            0.0   body 0 -1 0, chest 0 0 0, head 0 0 0, surprised 0
            0.1   body 0 -3 0, chest 6 0 0, head 5 0 0
            0.26  body 0 6 -2, foot 1 6 0, chest -12 0 0, head -12 0 0, reach 13 7 18, fist 0, wrist -30 0 0, shoulder 11 0, heel 14, surprised 1, mouth 0.8
            0.42  body 0 -4 -2, foot 1 0 0, chest -8 0 0, heel 0
            0.6   body 0 -1 -2
            1.0   body 0 -1 -2, chest -7 0 0, head -8 0 0, reach 12 5 18, shoulder 8 0, surprised 1, mouth 0.7
            1.5   body 0 -1 0, chest 0 0 0, head 0 0 0, reach rest, wrist 0 0 0, shoulder 0 0, surprised 0.2, mouth 0
            """),
        new("angry", 1.05f, """
            0.0  foot 3 0 0, arm -12 24 20, elbow 34, fist 1, chest 10 4 0, head -6 -8 0, shoulder 7 0, angry 1, footR 3 0 0, heelR 0, body 0 -2 0
            0.3  footR 3 10 4, chest 5 -3 4, armR 14 22 20, armL -26 26 20, shoulder 10 0, body -1.5 -1 0
            0.44 footR 3 0 1, chest 16 0 0, head 0 0 0, armR -20 26 20, armL 6 24 20, body 0 -4 0
            0.6  chest 11 -3 0, head -6 5 2, body 0 -2.4 0, shoulder 7 0
            0.8  footR 3 0 0, chest 12 -5 0, head -4 9 -2, arm -12 24 20
            """) { Loops = true, HasMirroredHalf = true, Breath = 0.6f },
        new("shy", 3.6f, """
            0.0  foot -1.6 0 0, sole 0 -12 0, reach 0 -18 15, shoulder 7 6, chest 6 8 0, head 15 -10 7, shy 1, body 0 -2 0, smile 0.3
            0.9  chest 6 -7 0, head 17 8 7
            1.8  chest 6 8 0, head 14 -14 6
            2.7  chest 6 -7 0, head 18 6 6, heelR 16
            """) { Loops = true },
        new("hide-face", 2.6f, """
            0.0  reach 7 24 23, flare 0.3, fist 0, chest 12 0 0, head 24 0 0, shoulder 6 5, shy 1, eyes 1, foot -1.4 0 0, sole 0 -10 0, body 0 -3 0
            0.6  head 23 7 0, chest 12 4 0
            1.2  head 24 -7 0, chest 12 -4 0
            1.8  head 23 5 0, chest 12 3 0
            """) { Loops = true },
        new("scared", 1.6f, """
            0.0   body 0 -6 -3, hips -4 0 0, chest 14 0 0, head -2 0 0, reach 5 6 17, fist 0.8, shoulder 12 5, foot -1.4 0 0, sole 0 -10 0, surprised 0.7, sad 0.6
            0.2   body 0.6 -6.2 -3, chest 15 2 0, reach 5 7 17
            0.4   body -0.6 -6 -3, chest 14 -2 0, reach 5 6 17
            0.6   body 0.6 -6.2 -3, chest 15 2 0, reach 5 7 17
            0.8   body -0.6 -6 -3, chest 14 -2 0, head -2 14 0
            1.1   body 0.6 -6.2 -3, chest 15 2 0, reach 5 6 17
            1.3   body -0.6 -6 -3, chest 14 -2 0, head -2 -12 0
            """) { Loops = true, Breath = 0f },
        new("unwell", 3f, """
            0.0  reachR 2 -20 14, reachL 3 -18 14, hips 10 0 0, chest 24 0 0, head 14 0 0, body 0 -4 -3, sad 1, eyes 0.6
            0.8  chest 28 0 3, head 18 0 4
            1.6  chest 24 0 -3, head 13 0 -4
            """) { Loops = true },
    ];
}
