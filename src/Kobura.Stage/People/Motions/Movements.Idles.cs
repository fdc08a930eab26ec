/*
 * Builds the looping clips for a person who stands and waits, each written as a small table of
 * text. A row opens with its time and then lists channels with their numbers, such as chest 0 3 6;
 * a trailing R or L picks one side of the body, and the bare name covers both. Idles passes each
 * table to Idle, which makes a Movement with the settings that standing clips share, and a with
 * expression after the call can override one of them. Idles is an expression-bodied property, so
 * reading it builds the array and its movements anew.
 */
namespace Kobura.Stage.People;

/// <summary>Ways to stand around. The numbers in their names are those of the styles that players choose from.</summary>
public static partial class Movements
{
    /// <summary>
    /// The last row has to come before the length, because the time after it is the way back to the
    /// first row: the rows of idle end at 6.9 of 8, which leaves 1.1 to bring body from -3 to 0.
    /// That clip moves body between 3.4 and -3.2 in its own rows, so it sets WeightShift to 0 and
    /// isn't shifted a second time. In idle-14 the length of 2.4 holds two bounces of 1.2, alike
    /// but for the head, which tilts by 5 and then by -5. The ninth entry goes by the name
    /// idle-ready, not by a number.
    /// </summary>
    private static Movement[] Idles =>
    [
        // The weight goes from one leg to the other; chest and head balance it, each a little later.
        Idle("idle", 8f, """
            0.0  foot 2 0 0, footL 2.4 0 2.5, sole 0 12 0, body 0 -1.2 0, hips 0 0 0, chest 0 0 0, head 0 0 0, shoulder 0 0, arm 5 12 12, elbow 20, fist 0.3
            0.9  body 3.4 -1.5 0.4, hips 1 4 5
            1.2  chest -1 -3 -6, shoulderR -3 0, shoulderL 2 0, armL 8 14 14, armR 2 13 10
            1.6  body 3 -1.4 0.3, head 1 6 3
            3.6  body 3.1 -1.6 0.2, hips 1 4 5, chest 0 -2 -6, head -2 14 2, shoulderR -3 0, shoulderL 2 0, armL 8 14 14, armR 2 13 10
            4.4  body 0 -0.8 0, hips 0 0 0
            5.0  body -3.2 -1.5 0.3, hips 1 -4 -5, head 2 -2 -2
            5.4  chest 0 3 6, shoulderL -3 0, shoulderR 2 0, armR 8 14 14, armL 2 13 10
            6.9  body -3 -1.6 0.2, hips 1 -4 -5, chest 0 2 6, head 0 -11 -2, shoulderL -3 0, shoulderR 2 0, armR 8 14 14, armL 2 13 10
            """) with { WeightShift = 0f },

        // Hands behind the back, rocking on the toes.
        Idle("idle-2", 5f, """
            0.0  reach 3 -27 -12, chest -4 0 0, head 2 0 5, heel 0, body 0 -1 0, smile 0.5
            0.9  heel 0, body 0 -1.8 0
            1.3  heel 16, body 0 1.2 1.5, head -3 0 5
            1.9  heel 14, body 0 1 1.5
            2.4  heel 0, body 0 -1.6 -0.5
            3.2  body 0 -1 0, head 2 6 -6
            """),

        // One hand on the hip, the weight on one leg.
        Idle("idle-3", 6f, """
            0.0  body 3 -1.4 0, hips 0 -6 5, chest 0 4 -6, reachR 13 -14 3, flareR 1, footL 4 0 5, soleL 0 20 0, head 0 0 4
            2.2  chest 1 7 -5, head 2 14 2
            4.0  body 2.4 -1.6 0, chest 0 0 -6, head -2 -12 5
            """),

        // Arms crossed, looking around.
        Idle("idle-4", 6f, """
            0.0  reachR -5 -9 15, reachL -6 -6 17, flare 0.5, chest -3 0 0, head 0 0 0, foot 2 0 0
            1.8  chest -2 6 0, head 0 22 0, body 1 -1 0
            3.2  chest -2 5 0, head 2 18 0
            4.2  chest -3 -6 0, head -2 -20 2, body -1 -1 0
            5.2  head 0 -16 2
            """),

        // Stretching after a long lesson.
        Idle("idle-5", 7f, """
            0.0  body 0 -1 0, chest 0 0 0, head 0 0 0, reach rest, elbow 16, heel 0, eyes 0
            1.2  body 0 -2.4 0, chest 8 0 0, head 8 0 0, arm 20 18 10, elbow 30, heel 0, eyes 0
            2.4  body 0 1.4 0, chest -12 0 0, head -16 0 0, arm 158 24 0, elbow 12, heel 20, eyes 1, mouth 0.6
            3.4  body 0 1.6 0, chest -13 0 7, head -14 0 6, arm 164 20 0, elbow 6, heel 20, eyes 1
            4.6  body 0 -1.8 0, chest 4 0 0, head 4 0 0, arm 30 40 0, elbow 24, heel 0, eyes 0.4, mouth 0
            5.6  body 0 -1 0, chest 0 0 0, head 0 0 0, arm 3 13 8, elbow 16, eyes 0
            """),

        // Swinging the arms, bored.
        Idle("idle-6", 4f, """
            0.0  arm -16 13 0, elbow 8, chest 2 -8 0, head 4 6 6, hips 0 -4 0
            1.0  arm 34 13 20, elbow 34, chest 0 8 0, head -2 -4 6, hips 0 4 0, body 0 -1.8 0
            2.0  arm -16 13 0, elbow 8, chest 2 8 0, head 4 -6 -6, hips 0 4 0, body 0 -0.8 0
            3.0  arm 34 13 20, elbow 34, chest 0 -8 0, head -2 4 -6, hips 0 -4 0, body 0 -1.8 0
            """),

        // Broad and steady, hands in the pockets.
        Idle("idle-7", 6f, """
            0.0  foot 3.5 0 0, sole 0 14 0, reach 14 -30 4, flare 0.7, shoulder 4 0, chest -3 0 0, head -3 0 0
            2.0  body 1.6 -1.6 0, hips 0 0 3, chest -2 4 -3, head -3 10 -2
            4.2  body -1.6 -1.6 0, hips 0 0 -3, chest -2 -4 3, head -1 -12 2
            """),

        // Hands folded in front, polite.
        Idle("idle-8", 6f, """
            0.0  reach 0 -25 14, palm 20, foot -0.8 0 0, sole 0 2 0, head 3 0 0, smile 0.4
            2.0  head 5 5 4, chest 2 0 1, smile 0.6
            4.0  head 2 -5 -4, chest 0 0 -1
            """),

        Idle("idle-ready", 2f, """
            0.0  body 0 -5 0, footL 2 0 9, footR 4 0 -7, soleR 0 32 0, hips 0 18 0, chest 8 4 0, head -6 -20 0, reachR 10 1 15, reachL 9 4 20, fist 0.8
            1.0  body 0 -6.2 0, chest 10 4 0, reachR 10 -9.5 20, reachL 8 -4 26
            """),

        Idle("idle-10", 5f, """
            0.0  reachR 3 9 18, reachL -3 -11 14, head 4 0 6, footR 3 0 3, hips 0 0 -3
            2.5  reachR 3 10 18, head 0 -12 8, body -1.5 -1.4 0
            """),
        Idle("idle-11", 3f, """
            0.0  body 0 -1 0, footR 2 0 6, heelR 0, head 4 0 0, reach 16 -25 2, flare 1
            0.4  heelR -16
            0.8  heelR 0
            1.2  heelR -16
            1.6  heelR 0, head 0 12 0
            2.4  head 2 8 0
            """),
        Idle("idle-12", 6f, """
            0.0  head -14 0 0, chest -4 0 0, reach 3 -27 -12, eyes 0
            2.0  head -16 16 4, chest -5 4 0
            4.4  head -10 -14 -4, chest -4 -4 0
            """),
        Idle("idle-13", 4f, """
            0.0  body 0 -2 0, foot -1.5 0 0, sole 0 -8 0, reach 1 -20 15, shoulder 5 5, head 12 6 0, shy 0.6
            1.4  chest 4 10 0, head 14 -6 4
            2.8  chest 4 -10 0, head 12 10 -4
            """),
        Idle("idle-14", 2.4f, """
            0.0  body 0 -1 0, heel 0, smile 0.8, arm 10 16 10, elbow 50, head 0 0 5
            0.3  body 0 -2.4 0
            0.6  body 0 0.6 0, heel 14, arm 16 22 10
            0.9  body 0 -2.2 0, heel 0, arm 10 16 10
            1.2  body 0 -1 0, head 0 0 -5
            1.5  body 0 -2.4 0
            1.8  body 0 0.6 0, heel 14, arm 16 22 10
            2.1  body 0 -2.2 0, heel 0, arm 10 16 10
            """),
        Idle("idle-15", 7f, """
            0.0  reachL 8 -4 20, palmL 60, head 20 -10 0, chest 6 0 0
            2.0  head 22 -12 0, reachL 8 -3.4 20
            3.4  head 0 16 0
            4.6  head 2 12 0
            5.4  head 20 -10 0
            """),

        // Waiting for a friend: looking out, and once at the watch.
        Idle("idle-16", 7f, """
            0.0  reachR 0 -24 14, reachL 1 -25 13, palm 20, head 0 8 0, chest 0 0 0
            1.4  head -2 24 0, chest 0 6 0
            2.6  head -2 20 0, reachL 1 -25 13
            3.4  reachL 7 -7 21, flareL 0.4, head 17 -12 0, chest 4 0 0
            4.6  reachL 7 -6.4 21, flareL 0.4, head 18 -12 0
            5.4  reachL 1 -25 13, flareL 0, head -2 -20 0, chest 0 -5 0
            6.2  head -2 -22 0
            """),
    ];

    /// <summary>
    /// The initializer runs after the constructor has taken name, length and rows. A with
    /// expression at the call then works on a copy of the finished result, so its value wins: idle
    /// ends up with a WeightShift of 0 but keeps Loops and the Breath of 1.7. Changing a number
    /// here therefore reaches the standing clips together, except where such an expression replaces
    /// it. Length and rows are passed on as given, so whoever adds a clip must keep its row times
    /// in rising order and below the length.
    /// </summary>
    private static Movement Idle(string name, float length, string rows) => new(name, length, rows) { Loops = true, Breath = 1.7f, WeightShift = 1f };
}
