/*
 * Describes looping dances as text: every row starts with a time in seconds, followed by channels
 * such as body, hips or reach with their values. The number after the name fits whole beats, 1
 * being two beats, 2 four and 0.5 one, and the times in the rows stay below it. Whoever changes
 * the tempo of a dance has to move that number and the row times together.
 */
namespace Kobura.Game.Customization.Motions;

/// <summary>Dances at 120 beats a minute; half a second is a beat.</summary>
public static partial class Movements
{
    /// <summary>
    /// Every read builds the array and its movements anew, so read it once and keep the result. The
    /// last rows come at 0.75 of 1, 1.75 of 2 and 0.34 of 0.5 seconds; the rest of each loop is
    /// left for the way back to the first row.
    /// </summary>
    private static Movement[] Dances =>
    [
        // Step and clap: right, touch, left, touch.
        new("dance", 1f, """
            0.0   body 6 -2 0, footR 12 0 0, footL 5 0 0, heelL 0, hips 0 0 5, chest 2 8 -7, head 0 -8 5, reach 16 4 16, fist 0.1, smile 1
            0.25  body 9 -4.6 0, footL -1 6 1, heelL 20, reach 18 8 14
            0.5   body 10 -1.4 0, footL -9 0 3, heelL 26, hips 0 0 8, chest 0 14 -10, reach 4.4 10 21, head -8 -10 8
            0.75  body 6 -4.4 0, footL -4 5 1, footR 12 0 0, chest 2 6 -4, reach 12 2 19
            """) { Loops = true, Mirrors = true, Late = 0.03f, Breath = 0f },

        // Rolling arms, pointing to the sky and to the ground.
        new("dance-2", 2f, """
            0.0   body 2 -3 0, footR 4 0 0, footL 4 0 0, armR 0 148 -40, elbowR 6, fistR 0.2, reachL 17 -25 2, flareL 1, hips 0 -10 -6, chest 0 14 8, head -8 26 0, heelL 30, smile 1
            0.35  body 2 -4 0, armR 0 144 -40, elbowR 10, heelL 26
            0.5   body 0 -6 0, reachR 4 -8 19, chest 6 0 0, head 4 0 0, heelL 0, hips 0 0 0, flareL 0.4
            0.75  body -1 -3 0, reachR -6 -20 20, chest 12 -22 -4, head 10 -20 0, hips 0 8 4, heelR 26
            1.0   body 2 -3 0, armR 0 148 -40, elbowR 6, hips 0 -10 -6, chest 0 14 8, head -8 26 0, heelL 30, heelR 0
            1.25  body 0 -6 0, reachR 8 -4 20, reachL 8 -10 20, chest 6 0 0, head 2 0 0, heelL 0, hips 0 0 0
            1.5   reachR 8 -10 20, reachL 8 -4 20, body 0 -3 0
            1.75  reachR 8 -4 20, reachL 8 -10 20, body 0 -6 0
            """) { Loops = true, Mirrors = true, Late = 0.03f, Breath = 0f },

        // Skipping from foot to foot with swinging arms.
        new("dance-3", 0.5f, """
            0.0    body 2 -3 0, footR 0 0 0, heelR 0, legL 50 6 0, kneeL 88, soleL 16, hips 0 -8 3, chest 4 12 -5, head 0 -8 5, armR -20 30 0, armL 76 30 0, elbow 56, fist 0.7, smile 1, mouth 0.4
            0.14   body 2 -5 0, heelR 0, footR 0 0 0
            0.34   body 0 5 0, footR 0 4 0, heelR 40, legL 34 6 0, kneeL 70, armR 28 34 0, armL 28 34 0
            """) { Loops = true, Mirrors = true, Late = 0.02f, Breath = 0f },
    ];
}
