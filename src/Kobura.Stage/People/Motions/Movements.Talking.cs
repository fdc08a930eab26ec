/*
 * Describes conversation movements as keyframe scripts: speaking in several moods, listening,
 * thinking, scratching the head and looking down. Speech is shown by mouth values that rise and
 * fall along with hand and head gestures, with no link to any spoken text. The Talking property is
 * one of the groups that the Clips table flattens into its index, so an entry becomes available by
 * its name as soon as it stands in this array. That name must differ from the names in the other
 * groups too, since they share one dictionary.
 */
namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// Seven entries loop and share WeightShift 1 and Breath 1.4; "scratch-head" plays once, so it
    /// starts and ends with reachR at rest, elbowR 16 and the head at zero, and brings shy back to
    /// 0. The loops leave time after the last key for the way back: "talk" is 5 long and its last
    /// key is at 4.1, which leaves 0.9. A key lists just the channels that matter at that moment;
    /// in "listen" the head alone changes after 0.0, going 3, 12, 2, 9, 2 for two nods. When adding
    /// a key to a loop, keep it below the length, or no time remains for the return.
    /// </summary>
    private static Movement[] Talking =>
    [
        new("talk", 5f, """
            0.0   chest 0 0 0, head 2 0 0, reachR 8 -15 18, reachL 7 -22 13, fist 0.3, palm 10, smile 0.4, mouth 0.1
            0.3   reachR 5 -17 16, head 5 2 0
            0.6   reachR 21 -1 20, palmR 60, fistR 0, head -5 9 6, chest -3 7 0, mouth 0.7
            1.3   reachR 20 -2 20, palmR 60, chest -2 6 0, head -3 8 5, mouth 0.3
            1.5   reachR 18 -10 22, head 7 6 3, mouth 0.6
            1.75  reachR 20 -4 21, head 0 6 4, mouth 0.2
            2.5   reachR 9 -16 17, palmR 10, reachL 6 -17 16, head 3 -2 0, chest 2 0 0
            2.85  reachR 16 -3 21, reachL 18 -2 21, palm 60, fist 0, head -6 -8 -6, chest -4 -6 0, mouth 0.7
            3.6   reachR 15 -4 21, reachL 17 -3 21, palm 58, chest -3 -5 0, head -4 -7 -5, mouth 0.3
            3.8   reachR 14 -11 22, reachL 15 -10 22, head 7 -4 -2, chest 2 -3 0, mouth 0.6
            4.1   reachR 15 -6 21, reachL 16 -6 21, head 0 -3 -2, mouth 0.2
            """) { Loops = true, WeightShift = 1f, Breath = 1.4f },
        new("talk-lively", 3.2f, """
            0.0  reach 10 -8 20, palm 50, fist 0, head 0 0 0, chest 2 0 0, body 0 -1.6 0, smile 0.8, mouth 0.3
            0.4  reach 20 4 16, head -6 0 0, chest -4 0 0, body 0 -0.4 0, mouth 0.9
            0.8  reach 14 -6 20, head 5 8 0, chest 4 4 0, body 0 -1.8 1, mouth 0.3
            1.3  reachR 14 10 20, reachL 10 -8 20, head -2 14 4, chest 0 8 0, mouth 0.8
            1.7  reachR 12 -4 22, head 6 10 0
            2.1  reachL 16 10 20, reachR 10 -10 20, head -2 -12 -4, chest 0 -8 0, mouth 0.8
            2.6  reachL 12 -6 22, head 5 -4 0, mouth 0.3
            """) { Loops = true, WeightShift = 1f, Breath = 1.4f },
        new("talk-quiet", 4.8f, """
            0.0  reachR 3 -16 18, reachL 2 -18 16, head 6 0 0, chest 3 0 0, mouth 0.1
            1.0  reachR 6 -13 19, head 2 6 5, mouth 0.4
            1.8  reachR 3 -16 18, head 8 2 3, mouth 0.1
            2.8  reachL 6 -14 19, head 2 -8 -5, mouth 0.4
            3.8  reachL 2 -18 16, head 7 -2 0, mouth 0.2
            """) { Loops = true, WeightShift = 1f, Breath = 1.4f },
        new("explain", 4f, """
            0.0  reachL 7 -12 20, palmL 70, reachR 8 0 22, fistL 0, fistR 0.2, head 4 -4 0, chest 3 -3 0, mouth 0.3
            0.5  reachR 5 -8 22, head 8 -6 0, mouth 0.6
            0.9  reachR 8 2 22, head 0 4 0
            1.4  reachR 5 -8 22, head 8 -6 0, mouth 0.6
            2.2  reachR 15 10 18, head -4 8 4, chest -2 4 0, mouth 0.7
            3.0  reachR 14 8 19, head 2 2 3, mouth 0.3
            """) { Loops = true, WeightShift = 1f, Breath = 1.4f },
        new("listen", 4f, """
            0.0  reach 0 -25 14, palm 20, head 3 0 7, chest 2 0 0, smile 0.4
            1.0  head 3 0 8
            1.3  head 12 0 7
            1.6  head 2 0 7
            1.9  head 9 0 7
            2.3  head 2 4 6
            """) { Loops = true, WeightShift = 1f, Breath = 1.4f },
        new("think", 4.6f, """
            0.0  reachR 3 12 17, reachL -5 -9 14, fistR 0.6, head 4 6 6, chest 2 0 0, body 1 -1.2 0
            1.6  head -10 20 8, chest -2 4 0
            3.0  head -9 16 6
            3.6  head 6 2 4, reachR 3 11 17
            """) { Loops = true, WeightShift = 1f, Breath = 1.4f },
        new("scratch-head", 2.2f, """
            0.0   reachR rest, elbowR 16, head 0 0 0, fistR 0.3
            0.5   reachR 12 35 -2, flareR 1, fistR 0.5, head 8 -8 -9, chest 0 0 -3, shy 0.4
            0.75  reachR 10 37 -2
            1.0   reachR 13 34 -2
            1.25  reachR 10 37 -2
            1.5   reachR 12 35 -2, head 6 -6 -9, chest 0 0 -3
            2.2   reachR rest, elbowR 16, head 0 0 0, chest 0 0 0, shy 0
            """),
        new("look-down", 3f, """
            0.0  head 26 0 0, chest 10 0 0, shoulder -3 5, sad 0.4
            1.5  head 28 8 2, chest 11 0 0
            """) { Loops = true, WeightShift = 1f, Breath = 1.4f },
    ];
}
