/*
 * Describes still postures, such as those struck for a picture, as single lines of channels and
 * lets them breathe slightly so that they don't look frozen. Poses passes each line to Pose, which
 * adds the time, a small movement of the body and the loop settings. Text shared between poses is
 * kept in a constant and inserted by interpolation. The t-pose goes round the helper, because it
 * has to stay without movement: one row, a length of 1 and a Breath of 0.
 */
namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// The order runs from the whole hand to the single fingers: fistR 1 closes the hand, then
    /// indexR and middleR with a first number of 0 open two fingers again, spread apart by 9 and
    /// -7. The channels end in R, so the constant fits only the right hand. The selfie entry raises
    /// the left hand and writes the same four values out with L; a change to the sign here has to
    /// be made there too.
    /// </summary>
    private const string PeaceSign = "fistR 1, thumbR 0.95, indexR 0 9, middleR 0 -7";

    /// <summary>
    /// An entry is one line without a time, since Pose writes the time in front of it. It must not
    /// end in a comma or contain a line break, because Pose continues the same row after it. Long
    /// lines are joined with +, and the first piece then has to end in a comma and a space, as in
    /// pose-ready, or two channels would run together. The constant PeaceSign sits between commas
    /// for the same reason. Each read of the property builds the array again.
    /// </summary>
    private static Movement[] Poses =>
    [
        Pose("pose-peace", $"reachR 20 17 13, palmR 10, wristR 0 -12, {PeaceSign}, reachL 13 -14 3, flareL 1, hips 0 0 -4, chest 0 0 6, head 0 4 10, footL 3 0 4, smile 1"),
        Pose("pose-heart", "reach 6 3.5 21, flare 0.3, fist 0.5, thumb 0 1, wrist -20 30, palm 45, head 0 0 8, chest -3 0 4, smile 1, footL 0 0 4, heelL 18"),
        Pose("show-hands", "reach 9 3 18, flare 0.4, fist 0, palm -45, wrist 0 0, smile 0.8"),
        Pose("pose-thumb", "reachR 14 4 25, fistR 1, thumbR -1, reachL 13 -14 3, flareL 1, chest -2 -8 0, head 0 6 6, smile 0.9"),
        Pose("pose-cheeks", "reach 12 15 18, fist 0.7, head 2 0 10, chest 3 0 -3, foot -1 0 0, sole 0 -8 0, smile 1"),
        Pose("pose-proud", "reach 13 -14 3, flare 1, foot 4 0 0, sole 0 14 0, chest -9 0 0, head -8 0 0, smile 0.8"),
        Pose("pose-fist", "armR 0 150 -40, elbowR 8, fistR 1, reachL 13 -14 3, flareL 1, chest -5 0 5, head -8 0 0, heelL 24, footL 2 0 -5, smile 1, mouth 0.6"),
        Pose("pose-wink", $"reachR 19 15 17, palmR 10, wristR -15 -15, {PeaceSign}, armL -14 20 0, chest 0 -8 5, head 0 8 12, footL -1 0 -6, heelL 40, smile 1, wink 1"),
        Pose("pose-shush", "reachR 2 15 21, fistR 1, indexR 0, thumbR 0.9, armL -20 14 0, chest 7 0 0, head 5 0 7, smile 0.5"),
        Pose("pose-jump", "arm 0 142 -60, elbow 22, fist 0, footR 0 0 0, heelR 34, legL -16 8 0, kneeL 82, soleL 30, chest -5 0 0, head -6 0 5, smile 1, mouth 0.8"),
        Pose("pose-book", "reachR 3 -6 14, reachL 1 -11 14, flare 0.2, head 3 0 8, foot -1 0 0, sole 0 0 0, smile 0.6"),
        Pose("pose-hero", "foot 6 0 0, sole 0 18 0, reach 13 -14 3, flare 1, fist 1, chest -10 -12 0, head -8 18 0, angry 0.2, smile 0.5"),
        Pose(
            "pose-ready",
            "footL 3 0 12, footR 4 0 -12, heelR 26, body 0 -9 2, hips 4 16 0, chest 12 0 0, "
                + "head -12 -14 0, armR -40 16 0, elbowR 80, armL 56 10 20, elbowL 84, fist 1"),
        Pose("pose-tough", "reachR -5 -9 15, reachL -6 -6 17, flare 0.6, foot 4 0 0, sole 0 16 0, chest -7 0 0, head -5 0 7, angry 0.4"),
        Pose("pose-dab", "armR 30 118 0, elbowR 2, reachL 0 16 26, flareL 1, chest 4 14 8, head 14 22 0, foot 4 0 0, footR 5 0 2, fist 0, body 1 -4 0"),
        Pose("pose-magic", "armR 100 14 0, elbowR 6, fistR 0.8, armL 70 60 0, elbowL 20, fistL 0, footR 1 0 7, footL 2 0 -7, chest 0 -12 0, head -3 10 0, smile 0.5"),
        Pose(
            "selfie",
            "armR 80 38 0, elbowR 4, fistR 0.7, palmR -40, reachL 19 16 14, palmL 10, wristL 0 -12, fistL 1, "
                + "thumbL 0.95, indexL 0 9, middleL 0 -7, chest -3 -8 3, head -5 8 3, smile 1"),
        new("t-pose", 1f, "0.0 arm 0 90 0, elbow 0, fist 0, body 0 -0.6 0, leg 0 0 0, knee 0") { Loops = true, Breath = 0f },
    ];

    /// <summary>
    /// Turns one line into a table of two rows. For show-hands the first becomes 0.0 reach 9 3 18,
    /// then the rest of the line, then body 0 -1.4 0; the second is 1.5 body 0 -1.9 0. The body
    /// thus sinks by 0.5 in the first half of the 3 and rises again in the second half, when the
    /// loop returns to its start. The second row names nothing but body, so hands, head and feet
    /// keep the values of the first. Moving the 1.5 away from the middle would make one way quicker
    /// than the other.
    /// </summary>
    private static Movement Pose(string name, string row) =>
        new(name, 3f, $"0.0 {row}, body 0 -1.4 0\n1.5 body 0 -1.9 0") { Loops = true, Breath = 1.3f };
}
