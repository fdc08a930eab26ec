/*
 * Describes movements for people who touch or act side by side, such as hugging, holding hands,
 * carrying someone and being carried, along with clapping and hopping on hot feet. A script covers
 * one person only, so a shared scene needs two entries played at once, and nothing here places the
 * two people or starts them together. Partner entries are matched by equal lengths and key times
 * instead. The Clips table reads the Together property once and makes its entries available by
 * name.
 */
namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// "piggyback-carry" and "piggyback-ride", like "cradle" and "cradled", are both 4 long with
    /// keys at 0.0 and 2.0, so partners started together stay in step; change lengths and times in
    /// pairs. "hold-hand-left" mirrors "hold-hand-right" by keeping the arm numbers and negating
    /// the head's second and third values: 0 14 4 becomes 0 -14 -4. "clap" holds two claps per
    /// loop, with the hands close (4.4) at 0.0 and 0.45 and apart (15) at 0.25 and 0.7. In
    /// "hot-feet" the keys at 0.0 and 0.6 match, as do 0.3 and 0.9, so the step pattern repeats
    /// every 0.6.
    /// </summary>
    private static Movement[] Together =>
    [
        new("clap", 0.9f, """
            0.0   reach 4.4 2 22, fist 0, palm 10, flare 0.2, chest 2 0 0, head 2 0 4, smile 1, body 0 -1 0
            0.12  reach 6 2 22
            0.25  reach 15 -1 19, head -2 0 4, body 0 -1.6 0
            0.45  reach 4.4 2 22, head 2 0 -2, body 0 -1 0
            0.57  reach 6 2 22
            0.7   reach 15 -1 19, head -2 0 -2, body 0 -1.6 0
            """) { Loops = true, LagSeconds = 0f },

        // The hand stays up for a moment, because the other player's hand comes a little later.
        new("high-five", 1.4f, """
            0.0   armR 3 13 8, elbowR 16, chest 0 0 0, body 0 -1 0, head 0 0 0, fistR 0.2
            0.25  armR 30 70 -70, elbowR 100, chest -4 22 0, body 1 -2 -3, smile 0.8, fistR 0
            0.44  reachR 12 23 23, wristR -20 0 0, chest 4 -18 0, body -1 0 3, heelR 24, head -6 10 0, smile 1, mouth 0.6
            0.54  reachR 12 23 22, chest 4 -16 0, body -1 0 2, heelR 20
            0.9   reachR 12 22.5 22, chest 4 -15 0, heelR 16
            1.4   reachR rest, elbowR 16, wristR 0 0 0, chest 0 0 0, body 0 -1 0, heelR 0, head 0 0 0, smile 0.6, mouth 0
            """) { LagSeconds = 0f },

        new("hug", 2.4f, """
            0.0  arm 3 13 8, elbow 16, chest 0 0 0, head 0 0 0, body 0 -1 0
            0.4  arm 50 60 0, elbow 30, fist 0, smile 1, body 0 -1 0
            0.9  reachR 6 10 26, reachL 6 0 26, flare 0.6, chest 5 0 12, head 2 0 17, body 2 -1 2, smile 1, eyes 1
            1.2  reachR 6 8 26
            1.4  reachR 6 11 26
            1.7  reachR 6 10 26, reachL 6 0 26, chest 5 0 12, head 2 0 17, body 2 -1 2, eyes 1
            2.4  reach rest, elbow 16, chest 0 0 0, head 0 0 0, body 0 -1 0, smile 0.6, eyes 0
            """),

        new("hold-hand-right", 3f, """
            0.0  armR 8 30 0, elbowR 14, fistR 0.7, chest 0 0 0, head 0 8 0, smile 0.5
            1.5  armR 16 30 0, elbowR 18, head 0 14 4
            """) { Loops = true },
        new("hold-hand-left", 3f, """
            0.0  armL 8 30 0, elbowL 14, fistL 0.7, chest 0 0 0, head 0 -8 0, smile 0.5
            1.5  armL 16 30 0, elbowL 18, head 0 -14 -4
            """) { Loops = true },
        new("piggyback-carry", 4f, """
            0.0  hips 8 0 0, chest 18 0 0, head -16 0 -11, arm -8 30 20, elbow 74, palm 40, fist 0.5, body 0 -4 0, foot 2.4 0 0
            2.0  body 1 -4.6 0, head -16 10 -12
            """) { Loops = true },
        new("piggyback-ride", 4f, """
            0.0  leg 48 26 0, knee 78, sole 10, reachR 2 -4 24, reachL 2 -2 25, chest 10 0 18, head -4 0 -6, smile 0.8
            2.0  sole -4, head -4 -10 -4, chest 11 0 18
            """) { Loops = true },

        new("cradle", 4f, """
            0.0  reach 17 -8 22, palm 80, fist 0.2, chest -8 0 0, head 10 -16 0, body 0 -2 -2
            2.0  head 8 -10 0, chest -9 0 0
            """) { Loops = true },
        new("cradled", 4f, """
            0.0  turn -60 0 0, leg 58 1 0, knee 66, sole 24, armR 50 20 0, elbowR 60, armL 14 4 0, elbowL 80, chest 14 0 0, head 20 -56 -12, smile 0.8
            2.0  head 18 -62 -12, sole 18
            """) { Loops = true },

        new("arm-around", 4f, """
            0.0  armR 6 86 0, elbowR 26, fistR 0.2, reachL 13 -14 3, flareL 1, chest 0 4 -4, head 0 14 -6, smile 0.9, body 0 -1 0
            2.0  head 2 8 -9, chest 1 2 -5, body 0.6 -1.4 0
            """) { Loops = true },

        new("hot-feet", 1.2f, """
            0.0  arm 20 40 0, elbow 80, fist 0, head -6 0 0, mouth 0.7, footL 0 12 4, footR 0 0 0, body -2 2 0
            0.3  footL 0 0 0, footR 0 12 4, body 2 2 0, arm 40 60 0
            0.6  footL 0 12 4, footR 0 0 0, body -2 2 0, arm 20 40 0
            0.9  footL 0 0 0, footR 0 12 4, body 2 2 0, arm 40 60 0
            """) { Loops = true },
    ];
}
