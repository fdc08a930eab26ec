/*
 * Supplies smaller gestures, a few hops and poses, and ways to sit and lie, as keyframe rows in
 * the notation of MovementCurves.Read. Those written as rows that play once start and end with the
 * shared Upright text, and their last row lies exactly at their length. The loops leave out a
 * closing row, because ToCurve copies the first key to the end. Fingers follow the fist of their
 * side until a row gives them a curve of their own. A name that is neither a dial nor a face value
 * makes Read throw a FormatException, so a typing error in a row doesn't pass silently.
 */
namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// Brings chest and head back to zero and is pasted into interpolated rows after the time. It
    /// has no comma at either end, so the row around it must supply them: Read would take an empty
    /// part between commas for a name and fail. In a movement that plays once it is needed in the
    /// last row too, since ToCurve adds a key at the end only for loops. Hips are not part of it,
    /// which is why nod-deep and salute-wink reset them separately. A change here alters the start
    /// or end of each gesture that uses it.
    /// </summary>
    private const string Upright = "chest 0 0 0, head 0 0 0";

    /// <summary>
    /// Repeated values are holds. In nod-deep, chest 12 stands at 0.4 and 0.9, so the chest stays
    /// down for half a second, while fistR, 1 at 0.4 and next named at 1.6, opens during all that
    /// time. In hug-high, arm rows up to 0.4 let the arms swing and reach at 0.9 leads the hands,
    /// so HandsLed goes from 0 to 1 between them. The sitting and lying loops name leg instead of
    /// foot at 0.0, which makes FeetLed 0 throughout, so the feet are not held to a place. Pose
    /// takes its dials without a time in front.
    /// </summary>
    private static Movement[] Gestures =>
    [
        new("nod-small", 0.8f, $"""
            0.0   {Upright}, smile 0.3
            0.22  head 12 0 3, smile 0.6, eyes 0.6
            0.42  head 1 0 2, eyes 0
            0.8   {Upright}
            """),
        new("nod-deep", 1.6f, $"""
            0.0   {Upright}, reachR rest
            0.4   head 24 0 0, chest 12 0 0, hips 6 0 0, reachR 3 1 16, fistR 1, eyes 1
            0.9   head 25 0 0, chest 12 0 0, hips 6 0 0, reachR 3 1 16, eyes 1
            1.6   {Upright}, hips 0 0 0, reachR rest, fistR 0.35, eyes 0, smile 0.4
            """),
        new("wave-small", 1.5f, $"""
            0.0   {Upright}, reachR rest, smile 0.4
            0.3   reachR 15 5 18, fistR 0, head 2 0 8, smile 0.9
            0.5   wristR 0 22 0
            0.7   wristR 0 -18 0
            0.9   wristR 0 22 0
            1.1   reachR 15 5 18, wristR 0 0 0, head 2 0 8
            1.5   {Upright}, reachR rest, fistR 0.35
            """),
        new("tip-hat", 1.7f, $"""
            0.0   {Upright}, reachR rest, fistR 0.3
            0.45  reachR 9 33 11, flareR 0.9, fistR 0.6, head 6 0 0
            0.75  reachR 13 37 13, head 18 6 6, chest 8 0 0, smile 0.9
            1.05  reachR 9 33 11, head 6 4 4, chest 4 0 0
            1.7   {Upright}, reachR rest, fistR 0.35, flareR 0, smile 0.4
            """),
        new("salute-quick", 1.1f, $"""
            0.0   {Upright}, reachR rest, fistR 1, indexR 0, middleR 0, thumbR 0.8
            0.26  reachR 14 27 13, flareR 0.8, head -2 0 5, smile 0.8
            0.5   reachR 23 24 24, flareR 0.3, head -4 0 7
            1.1   {Upright}, reachR rest, fistR 0.35, indexR 0.35, middleR 0.35, thumbR 0.35
            """),
        new("salute-wink", 1.8f, $"""
            0.0   {Upright}, reachR rest, fistR 1, indexR 0 9, middleR 0 -7, thumbR 0.9, heelL 0
            0.4   reachR 13 27 14, flareR 0.7, head 2 -4 12, hips 0 0 -5, chest 0 0 6, heelL 30, smile 1, wink 1
            1.2   reachR 14 27 15, head 2 -4 13, hips 0 0 -5, chest 0 0 6, heelL 30, smile 1, wink 1
            1.8   {Upright}, reachR rest, fistR 0.35, indexR 0.35, middleR 0.35, thumbR 0.35, hips 0 0 0, heelL 0, smile 0.4, wink 0
            """),
        new("blush", 3.2f, """
            0.0   reach -2 -16 -13, shoulder 5 0, chest 4 12 0, head 14 -14 8, shy 1, smile 0.3, footL 0 0 7, heelL 34, body 1.4 -1.6 0
            0.8   chest 4 -10 0, head 16 10 8
            1.6   chest 4 12 0, head 12 -18 7, heelL 20
            2.4   chest 4 -10 0, head 16 8 8, heelL 36
            """) { Loops = true },
        new("peek", 3f, """
            0.0   reach 7 24 23, flare 0.3, fist 0, chest 10 0 0, head 20 0 0, shoulder 6 5, shy 1, eyes 1, body 0 -3 0
            1.0   reach 7 24 23, index 0 10, head 18 0 0, eyes 1
            1.3   reachR 10 20 22, index 0 14, head 10 0 6, eyes 0
            2.2   reachR 10 20 22, index 0 14, head 9 8 6, eyes 0
            2.5   reachR 7 24 23, index 0 0, head 20 0 0, eyes 1
            """) { Loops = true },
        new("tremble", 0.5f, """
            0.0   body 0.4 -9 -2, chest 20 0 0, head 4 0 0, reach -3 -2 18, flare 0.2, fist 0.9, shoulder 12 6, foot -1.6 0 0, sole 0 -12 0, surprised 0.6, sad 0.6
            0.12  body -0.4 -9.2 -2, head 4 2 0, reach -3 -1.6 18
            0.25  body 0.4 -9 -2, chest 20.6 0 0, head 4 0 0, reach -3 -2.2 18
            0.38  body -0.4 -9.2 -2, head 4 -2 0, reach -3 -1.8 18
            """) { Loops = true, Breath = 0f },
        new("hug-high", 2.4f, $"""
            0.0   arm 3 13 8, elbow 16, {Upright}, heel 0, body 0 -1 0
            0.4   arm 80 50 0, elbow 24, fist 0, heel 20, smile 1
            0.9   reachR 5 17 26, reachL 5 21 25, flare 0.5, chest -4 0 -6, head -6 0 -12, heel 34, smile 1, eyes 1
            1.7   reachR 5 17 26, reachL 5 21 25, chest -4 0 -6, head -6 0 -12, heel 32, eyes 1
            2.4   reach rest, elbow 16, {Upright}, heel 0, body 0 -1 0, smile 0.6, eyes 0
            """),
        new("hop", 0.9f, """
            0.0   body 0 -9 0, chest 8 0 0, head -4 0 0, arm -30 16 0, elbow 20, foot 1 0 0, heel 0, smile 1
            0.2   heel 42
            0.38  body 0 12 0, chest -4 0 0, arm 30 60 0, elbow 30, foot 1 13 0, heel 44, mouth 0.6
            0.6   body 0 0 0, foot 1 0 0, heel 10
            0.74  body 0 -10 0, chest 9 0 0, arm -10 20 0, heel 0, mouth 0
            """) { Loops = true, Breath = 0f },
        new("think-2", 4f, """
            0.0   reachR 9 27 13, flareR 0.8, fistR 1, indexR 0, thumbR 0.8, reachL -5 -9 14, head 10 8 8, chest 3 0 0, body 1 -1.2 0, eyes 1
            1.8   head 12 6 9, eyes 1
            2.1   reachR 15 34 18, flareR 0.2, head -8 0 0, chest -4 0 0, eyes 0, surprised 0.3, smile 0.9, mouth 0.5
            3.2   reachR 15 35 18, head -8 0 3, chest -4 0 0, smile 0.9
            """) { Loops = true, WeightShift = 1f },
        new("scratch-cheek", 2f, $"""
            0.0   reachR rest, {Upright}, fistR 0.35, indexR 0.35
            0.5   reachR 9 18 17, flareR 0.4, fistR 0.9, indexR 0.2, head 6 14 7, shy 0.5, smile 0.4
            0.75  reachR 9 19.5 17, indexR 0.4
            1.0   reachR 9 17.5 17, indexR 0.2
            1.25  reachR 9 19.5 17, indexR 0.4, head 6 16 7, shy 0.5
            2.0   reachR rest, {Upright}, fistR 0.35, indexR 0.35, shy 0
            """),
        new("wink", 1.2f, $"""
            0.0   {Upright}, smile 0.6
            0.25  head 2 -6 12, chest 0 -4 4, smile 1, wink 1
            0.7   head 2 -6 13, chest 0 -4 4, smile 1, wink 1
            1.2   {Upright}, smile 0.6, wink 0
            """),
        new("medicine", 3f, $"""
            0.0   {Upright}, reachR 9 -8 20, fistR 0.8, reachL 8 -14 20, palmL 60, fistL 0.4, sad 0.5
            0.7   reachR 2 15 21, flareR 0.4, fistR 0.8, head -4 0 0, mouth 0.8
            1.0   reachR 2 17 19, head -12 0 0, chest -4 0 0, eyes 1, mouth 0.3
            1.4   reachR 6 -4 20, head 8 0 -6, chest 6 0 0, eyes 1, mouth 0
            2.0   reachR 9 -8 20, head 10 18 0, shoulder 8 0, eyes 1, sad 0.9
            2.5   head 2 0 4, shoulder 0 0, eyes 0, sad 0, smile 0.7
            """) { Loops = true },
        Pose(
            "pose-hero-2",
            "armR 100 30 0, elbowR 2, fistR 1, indexR 0, thumbR 0.7, reachL 13 -14 3, flareL 1, fistL 1, footL 4 0 12, "
                + "footR 4 0 -8, body 0 -6 3, chest -4 -10 0, head -10 -8 0, angry 0.2, smile 0.6"),
        new("sit-straight", 6f, """
            0.0  body 0 -38 0, leg 61 2 0, knee 151, sole 80, reach 6 -23 14, fist 0.1, chest -4 0 0, head -2 0 0, shoulder -3 0
            3.0  chest -5 0 0, head 0 0 0, eyes 1
            """) { Loops = true },
        new("lie-star", 6f, """
            0.0  turn -88 0 0, body 0 -46 0, head 14 0 0, arm 0 80 0, elbow 10, fist 0.2, leg 3 2 0, knee 5, sole 26, smile 0.6
            3.0  head 14 10 6, eyes 0.8
            """) { Loops = true },
        new("lie-curled", 6f, """
            0.0  turn 0 0 88, body 0 -43 0, chest 24 0 0, head 20 0 6, arm 62 4 0, elbow 120, leg 74 0 0, knee 104, sole 20, eyes 1, smile 0.3
            3.0  chest 27 0 0
            """) { Loops = true },
        new("lie-read", 5f, """
            0.0  turn 88 0 0, body 0 -46 0, chest -24 0 0, head -18 0 0, reachR 8 4 17, reachL 8 4 17, fist 0.4, legR 0 4 0, kneeR 36, legL 0 4 0, kneeL 12, sole 50
            1.6  kneeR 12, kneeL 36, head -17 -8 0
            3.3  kneeR 36, kneeL 12, head -17 8 0
            """) { Loops = true },
    ];
}
