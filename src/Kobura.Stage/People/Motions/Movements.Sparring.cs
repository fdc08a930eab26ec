/*
 * Describes fighting movements as short keyframe scripts: attacks, a block, reactions to being
 * hit, and the sequence from falling to standing up again. A script line holds a time followed by
 * comma-separated channels with their numbers. The two constants are pasted into the scripts as
 * text, so the attacks share one stance. The entries are only data here; the Clips table reads the
 * Sparring property once, indexes the entries by name and turns a script into a Clip when it is
 * first asked for.
 */
namespace Kobura.Stage.People;

public static partial class Movements
{
    /// <summary>
    /// Six attacks, from "punch" to "swing", use this stance as both their first and last key, so
    /// one can follow another without a jump in the channels named here. An edit therefore moves
    /// both ends of all six. The text has no time and no trailing comma, because the scripts put a
    /// time before it and sometimes add channels after it. A channel that is missing here has to be
    /// reset by the script itself: "punch" lifts heelR to 40 and so writes "heelR 0" next to the
    /// stance.
    /// </summary>
    internal const string Guard = "body 0 -5 0, footL 2 0 9, footR 4 0 -7, soleR 0 32 0, hips 0 18 0, chest 8 4 0, head -6 -20 0, reachR 10 1 15, reachL 9 4 20, fist 0.9";

    /// <summary>
    /// Arm pose for the 0.34 key of "kick", where the leg is stretched and kneeR drops from 96 to
    /// 6. It sets the arms through arm and elbow values, while the stance before and after it uses
    /// reachR and reachL. Like the stance, it is inserted in the middle of a line, so it must stay
    /// a plain channel list without a time or an outer comma.
    /// </summary>
    private const string KickArms = "armR -28 48 0, elbowR 18, armL 54 36 0, elbowL 36";

    /// <summary>
    /// One-shot entries have their last key exactly at the length given, such as 0.6 in "punch";
    /// looping ones stop earlier, such as 0.9 of 1.2 in "block", leaving 0.3 to get back to the
    /// first pose. The two 0.42 lines in "kick-high" name different channels and together form one
    /// pose. Strikes hold their contact pose over two close keys: "punch" has reachR 22 7 28 at
    /// 0.24 and 21 6 27 at 0.34. "knock-out" ends in the pose that starts "knocked-out", and
    /// "get-up" begins with the same turn, body, head and arm values, so change these three
    /// together.
    /// </summary>
    private static Movement[] Sparring =>
    [
        new("punch", 0.6f, $"""
            0.0   {Guard}, heelR 0
            0.12  chest 6 26 0, hips 0 26 0, reachR 13 -5 8, body 1.6 -7 -4
            0.24  chest 14 -28 0, hips 4 -12 0, reachR 22 7 28, reachL 11 -8 9, body -1 -6 9, heelR 40, head -6 24 0
            0.34  chest 14 -26 0, hips 4 -11 0, reachR 21 6 27, reachL 11 -8 9, body -1 -6 8, heelR 38
            0.6   {Guard}, heelR 0
            """) { LagSeconds = 0f, Breath = 0f },
        new("punch-2", 0.6f, $"""
            0.0   {Guard}
            0.12  chest 6 -18 0, reachL 13 -6 9, body 0 -8 -3
            0.24  chest 12 26 0, hips 2 22 0, reachL 23 7 27, reachR 11 -8 9, body 0 -6 8, head -6 -34 0
            0.34  chest 12 25 0, hips 2 21 0, reachL 22 6 26, reachR 11 -8 9, body 0 -6 7
            0.6   {Guard}
            """) { LagSeconds = 0f, Breath = 0f },
        new("kick", 0.8f, $"""
            0.0   {Guard}
            0.2   legR 72 5 0, kneeR 96, body 0 -2.4 0, chest 6 -6 0, hips -4 -12 0, footL 1 0 4
            0.34  legR 80 6 0, kneeR 6, soleR 20 0 0, chest -14 -10 -3, hips -14 -18 4, body -1 -0.4 -3, {KickArms}, footL 1 0 4, heelL 12, head 10 12 0
            0.46  legR 78 6 0, kneeR 12, chest -13 -10 -3, hips -13 -18 4, footL 1 0 4, heelL 10
            0.62  legR 52 6 0, kneeR 80, hips -2 6 0, chest 5 0 0, soleR 0 0 0, heelL 0, head 0 0 0
            0.8   {Guard}
            """) { LagSeconds = 0f, Breath = 0f },
        new("kick-high", 1f, $"""
            0.0   {Guard}
            0.24  legR 74 10 0, kneeR 100, hips 0 -14 4, chest 6 -8 -4, body -2 -2 0, footL 1 0 2, reachR 10 0 14, reachL 9 4 18
            0.42  legR 96 14 0, kneeR 4, hips -18 -24 8, chest -20 -12 -6, soleR 30 0 0, body -3 1 -4, armR -20 54 0
            0.42  elbowR 14, armL 46 50 0, elbowL 30, footL 1 0 2, heelL 26, head 16 26 -6, mouth 0.6
            0.56  legR 94 14 0, kneeR 8, hips -18 -25 8, chest -20 -12 -6, body -3 1 -4, footL 1 0 2, heelL 24
            0.74  legR 56 8 0, kneeR 80, hips 0 0 0, chest 6 0 0, soleR 0 0 0, footL 1 0 2, heelL 0
            1.0   {Guard}
            """) { LagSeconds = 0f, Breath = 0f },
        new("jump-kick", 0.9f, $"""
            0.0   {Guard}
            0.16  body 0 -13 0, chest 20 0 0, footR 4 0 -7, footL 2 0 9
            0.36  body 0 14 4, chest -6 0 0, legR 60 5 0, kneeR 74, legL 20 6 0, kneeL 80, arm 60 50 0, elbow 50
            0.48  body 0 13 6, legR 60 5 0, kneeR 10, legL 16 6 0, kneeL 94, chest -12 0 0, arm 30 60 0
            0.66  body 0 -10 2, chest 16 0 0, footR 4 0 -7, footL 2 0 9
            0.9   {Guard}
            """) { LagSeconds = 0f, Breath = 0f },
        new("swing", 0.8f, $"""
            0.0   {Guard}, wristR 0 -40 0
            0.22  reachR 25 20 4, flareR 0.8, reachL -8 10 21, chest -10 22 0, hips 0 26 0, body 1 -3 -3, head 0 -30 0, wristR 0 -45 0
            0.36  reachR 0 -10 28, reachL 4 -12 26, chest 26 -24 0, hips 8 -8 0, body -1 -9 5, head -10 18 0, heelR 34, wristR 0 0 0
            0.5   reachR -4 -15 24, reachL 8 -16 22, chest 28 -30 0, hips 8 -10 0, body -1 -9 5, heelR 34
            0.8   {Guard}, heelR 0, wristR 0 -40 0
            """) { LagSeconds = 0f, Breath = 0f },
        new("block", 1.2f, """
            0.0  body 0 -9 -2, reachR 1 16 20, reachL -1 12 23, flare 0.6, fist 1, chest 10 0 0, head 10 0 0, footL 3 0 9, footR 4 0 -9, soleR 0 30 0, hips 0 14 0, eyes 0
            0.3  body 0 -9 0, reachR 1 17 22, reachL -1 13 25, chest 8 0 0
            0.4  body 0 -15 -9, reachR 3 14 14, reachL 1 11 17, chest 22 -8 0, head 20 8 0, hips -6 14 0, eyes 1, heelL -12
            0.6  body 0 -14 -8, reachR 3 14 15, reachL 1 11 18, chest 20 -6 0, head 18 6 0, heelL -8
            0.9  body 0 -9 -2, reachR 1 16 20, reachL -1 12 23, chest 10 0 0, head 8 0 0, hips 0 14 0, eyes 0, heelL 0
            """) { Loops = true },
        new("hit", 0.7f, """
            0.0   body 0 -1 0, chest 0 0 0, head 0 0 0, foot 0.8 0 0
            0.09  body 0 -4 -6, hips -4 0 0, chest -16 14 5, head -18 16 6, arm 34 46 0, elbow 50, eyes 1, footR 1 0 0, mouth 0.6
            0.26  body 0 -6 -8, chest 14 8 2, head 12 6 0, footR 2 0 -12, eyes 1
            0.7   body 0 -1 0, hips 0 0 0, chest 0 0 0, head 0 0 0, foot 0.8 0 0, arm 3 13 8, elbow 16, eyes 0, mouth 0
            """) { Breath = 0f },
        new("float-hit", 1.6f, """
            0.0  turn -14 0 0, body 0 6 0, chest -18 0 0, head -16 0 0, arm 20 70 0, elbow 30, fist 0, legR 10 8 0, kneeR 40, legL 30 8 0, kneeL 50, sole 30, surprised 1, mouth 0.6
            0.8  turn -8 0 6, body 0 10 0, arm 40 84 0, legR 30 8 0, legL 10 8 0, head -12 10 0
            """) { Loops = true },
        new("knock-out", 1.3f, """
            0.0   turn 0 0 0, body 0 -1 0, chest 0 0 0, head 0 0 0, foot rest, arm 3 13 8, dizzy 0
            0.25  turn 6 0 6, body 2 -3 0, chest -6 0 8, head 10 0 -14, arm 12 30 0, foot 2 0 0, dizzy 1, eyes 0.5
            0.5   turn -4 0 -6, body -2 -5 0, chest 4 0 -8, head 8 0 14, footR 3 0 -4, footL 3 0 4
            0.8   turn -40 0 0, body 0 -32 -10, chest 16 0 0, head 22 0 0, leg 50 6 0, knee 70, arm 50 50 0
            1.0   turn -86 0 0, body 0 -45 -12, chest 4 0 0, head 18 0 0, leg 22 4 0, knee 20, arm 30 70 0, eyes 1
            1.12  leg 28 4 0, knee 26, body 0 -44 -12
            1.3   turn -88 0 0, body 0 -46 -12, head 16 0 0, leg 2 3 0, knee 6, sole 20, arm 4 66 0, elbow 26, fist 0, dizzy 1, eyes 1
            """) { Breath = 0f },
        new("knocked-out", 3f, """
            0.0  turn -88 0 0, body 0 -46 -12, head 16 0 0, leg 2 3 0, knee 6, sole 20, arm 4 66 0, elbow 26, fist 0, dizzy 1, eyes 1
            1.5  head 16 0 6
            """) { Loops = true, Breath = 1.6f },
        new("get-up", 2f, """
            0.0   turn -88 0 0, body 0 -46 -12, chest 0 0 0, head 16 0 0, foot 3 0 33, heel -70, arm 4 66 0, elbow 26, bear 0, dizzy 1, eyes 1
            0.5   turn -16 0 0, body 0 -46 -12, chest 34 0 0, head 6 0 0, foot 3 0 22, heel 0, arm -46 20 0, elbow 6, bear 1 60, eyes 0.4, dizzy 0.4
            0.85  turn 0 14 0, body 2 -40 -11, chest 40 14 0, head -10 -20 0, foot 3 0 3, heel 10, armR -44 24 0, elbowR 6, bearR 1 70, armL 60 14 0, elbowL 30, bearL 0, eyes 0
            1.2   turn 0 8 0, body 2 -31 2, hips 16 0 0, chest 50 8 4, head -30 -8 0, foot 3 0 0, heel 36, armR 40 26 0, elbowR 6, bearR 1 20, reachL 8 -18 20, bearL 0, dizzy 0
            1.55  turn 0 2 0, body 0 -12 1, hips 10 0 0, chest 30 0 0, head -16 0 0, foot 2 0 0, heel 6, armR 34 14 0, elbowR 20, bearR 0, reachL 9 -20 17
            2.0   turn 0 0 0, body 0 -1 0, hips 0 0 0, chest 0 0 0, head 0 0 0, foot rest, heel 0, arm 3 13 8, elbow 16
            """) { Breath = 0f },
    ];
}
