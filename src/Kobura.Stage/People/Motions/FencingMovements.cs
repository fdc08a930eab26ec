/*
 * Turns a table of sword blows into movements. Each entry holds a name, a length in seconds and
 * rows of text, where a row starts with its time and then sets dials, with R or L at the end of a
 * dial for one side. The table leaves out the first and last row, because All puts the guard pose
 * around each entry while it builds the movement. Times count from the start of the blow, so those
 * in the table lie between 0 and its length. Spins count on in one direction: -360 or -720 is a
 * whole number of rounds and faces forward again.
 */
namespace Kobura.Stage.People;

/// <summary>Each blow with a foam sword swings far back first, so that everybody sees it coming.</summary>
internal static class FencingMovements
{
    /// <summary>
    /// Starts the name of each two-handed blow, so that "-special-1" becomes "blow-2h-special-1".
    /// One-handed names are written out in the table, so a change here leaves them as they are.
    /// </summary>
    public const string TwoHandedPrefix = "blow-2h";

    // A guard pose comes before and after these rows. In two-handed blows, the held sword leads the left hand to its handle.
    private static readonly (string Name, float Seconds, string Rows)[] Blows =
    [
        ("blow-1h-1", 0.55f,
            "0.14 reachR 24 22 2, chest -10 20 0, hips 0 22 0, head 0 -26 0 | "
                + "0.26 reachR -2 -8 29, chest 24 -24 0, hips 8 -8 0, heelR 30, head -8 18 0 | 0.36 reachR -8 -14 24, chest 26 -28 0"),
        ("blow-1h-2", 0.55f,
            "0.14 reachR -14 6 16, chest 6 -30 0, hips 0 -20 0, head 0 24 0 | "
                + "0.27 reachR 22 4 24, chest 10 24 0, hips 4 18 0, head 0 -22 0 | 0.37 reachR 27 2 12, chest 8 30 0"),
        ("blow-1h-3", 0.6f,
            "0.16 reachR 15 0 -6, chest 4 30 0, hips 0 28 0, head 0 -30 0, body 0 -6 -4 | "
                + "0.28 reachR 2 2 36, chest 12 -26 0, hips 4 -12 0, body 0 -7 10, footR 4 0 -12, heelR 40 | 0.42 reachR 2 0 34"),
        ("blow-1h-special-1", 0.9f,
            "0.2 reachR 26 6 4, chest 8 30 0, hips 0 26 0, body 0 -10 0 | 0.45 turn 0 -180 0, reachR 28 0 14, armL 60 60 0 | "
                + "0.66 turn 0 -360 0, reachR 10 -4 28, chest 14 -20 0, body 0 -9 4 | 0.78 turn 0 -360 0, reachR -8 -8 24"),
        ("blow-1h-special-2", 1f,
            "0.18 body 0 -14 0, chest 24 0 0, reachR 16 20 4 | 0.42 body 0 18 6, legR 50 5 0, kneeR 70, legL 20 6 0, kneeL 80, reachR 12 34 2, "
                + "chest -12 0 0 | 0.6 body 0 -10 12, reachR -2 -14 28, chest 32 -14 0, footR 3 0 -5, footL 3 0 10 | 0.78 reachR -6 -18 24"),
        ("blow-1h-special-3", 1f,
            "0.14 reachR 24 24 2, chest -10 22 0 | 0.28 reachR -8 -12 26, chest 24 -26 0, hips 6 -8 0 | 0.44 reachR -14 24 12, chest -8 -22 0 | "
                + "0.6 reachR 20 -14 24, chest 24 22 0, hips 6 14 0 | 0.76 reachR 4 2 36, chest 10 -20 0, body 0 -6 8"),
        ("blow-1h-special-4", 1.1f,
            "0.24 reachR 20 -22 -4, chest 34 26 0, body 0 -16 0, hips 0 20 0 | 0.46 reachR 4 34 18, chest -16 -14 0, body 0 10 4, heel 30, head -20 0 0 | "
                + "0.62 reachR 20 36 -4, body 0 4 2 | 0.8 reachR 0 -14 30, chest 34 -20 0, body 0 -12 8, heel 0"),
        (TwoHandedPrefix + "-1", 0.7f, "0.2 reachR 8 34 0, chest -16 0 0, body 0 2 -2 | 0.34 reachR -8 -10 28, chest 28 0 0, hips 8 0 0, body 0 -9 6 | 0.48 reachR -8 -14 26"),
        (TwoHandedPrefix + "-2", 0.7f,
            "0.2 reachR 24 4 2, chest 6 36 0, hips 0 28 0, head 0 -36 0 | "
                + "0.36 reachR -12 0 26, chest 14 -34 0, hips 4 -22 0, head 0 30 0 | 0.5 reachR -18 0 16, chest 12 -42 0"),
        (TwoHandedPrefix + "-3", 0.75f,
            "0.2 reachR -18 2 14, chest 6 -40 0, hips 0 -26 0, head 0 36 0 | "
                + "0.36 reachR 12 0 28, chest 14 26 0, hips 4 22 0, head 0 -24 0 | 0.52 reachR 24 2 14, chest 10 36 0"),
        (TwoHandedPrefix + "-4", 0.75f, "0.2 reachR 8 -24 4, chest 36 22 0, body 0 -14 0 | 0.38 reachR -4 26 24, chest -10 -14 0, body 0 4 4, heel 20 | 0.54 reachR -10 34 10, heel 0"),
        (TwoHandedPrefix + "-5", 0.95f,
            "0.2 reachR 22 2 8, chest 10 34 0, hips 0 26 0, body 0 -9 0 | 0.42 turn 0 -170 0, reachR 14 0 26 | "
                + "0.62 turn 0 -360 0, reachR -6 -2 28, chest 16 -26 0 | 0.76 turn 0 -360 0, reachR -14 -4 20"),
        (TwoHandedPrefix + "-special-1", 1.2f,
            "0.3 reachR 20 4 0, chest 8 34 0, hips 0 26 0, body 0 -10 -2 | 0.5 reachR 8 34 0, chest -18 0 0, body 0 12 2, leg 24 6 0, knee 50 | "
                + "0.7 reachR -8 -18 26, chest 38 0 0, body 0 -14 12, foot 3 0 0 | 0.9 reachR -8 -20 24"),
        (TwoHandedPrefix + "-special-2", 1.2f,
            "0.16 reachR 24 4 4, chest 6 34 0 | 0.32 reachR -14 0 24, chest 12 -34 0 | 0.5 reachR -18 10 14, chest 0 -38 0 | "
                + "0.66 reachR 16 -2 26, chest 14 28 0 | 0.82 reachR 8 34 2, chest -14 0 0 | 0.98 reachR -8 -12 28, chest 30 0 0, body 0 -10 8"),
        (TwoHandedPrefix + "-special-3", 1.1f,
            "0.24 reachR 14 4 -8, chest 4 34 0, hips 0 30 0, body 0 -8 -6 | 0.42 reachR -6 2 36, chest 16 -22 0, body 0 -8 14, footR 4 0 -14, heelR 40 | "
                + "0.6 reachR -2 0 20, body 0 -8 4 | 0.76 reachR -6 4 36, body 0 -8 16"),
        (TwoHandedPrefix + "-special-4", 1.4f,
            "0.2 reachR 22 0 10, chest 10 30 0, body 0 -10 0 | 0.5 turn 0 -240 0, reachR 16 4 26 | 0.8 turn 0 -540 0, reachR 14 8 26 | "
                + "1 turn 0 -720 0, reachR 4 34 6, chest -12 0 0, body 0 6 2 | 1.16 turn 0 -720 0, reachR -8 -16 28, chest 36 0 0, body 0 -13 8"),
    ];

    /// <summary>
    /// Builds new movements at each read. For "blow-2h-1" the text becomes five lines: the guard at
    /// 0, the rows at 0.2, 0.34 and 0.48, and the guard again at 0.7. Only a bar with a space on
    /// both sides becomes a line break, so a string that is continued on the next line must keep
    /// its final " | ". Invariant formatting writes 0.7 with a point in every culture; a decimal
    /// comma would look like the comma between two dials. The closing "heel 0" names both sides, so
    /// it also brings down a heel that a row lifted with heelR or heel.
    /// </summary>
    public static Movement[] All =>
    [
        .. Blows.Select(
            static b => new Movement(b.Name, b.Seconds, FormattableString.Invariant(
                $"0 {Movements.Guard}, heelR 0\n{b.Rows.Replace(" | ", "\n", StringComparison.Ordinal)}\n{b.Seconds} {Movements.Guard}, heel 0"))
            {
                LagSeconds = 0f, Breath = 0f,
            }),
    ];
}
