using System.Globalization;

namespace Kobura.Stage.People;

/// <summary>
/// How a straw puppet is undone with a joke: for each number a movement of whoever does it and one of the puppet. They are put together
/// from short acts that follow each other.
/// </summary>
internal static class FinaleMovements
{
    // What somebody does: seconds, and rows from the beginning of the act.
    private static readonly Dictionary<string, (float Takes, string Rows)> Acts = new()
    {
        ["poke"] = (0.5f,
            "0.12 chest 6 26 0, hips 0 26 0, reachR 13 -5 8 | 0.24 chest 14 -28 0, hips 4 -12 0, reachR 20 -2 30, head -6 24 0 | "
                + "0.38 chest 13 -24 0, reachR 19 -3 27"),
        ["jab"] = (0.5f, "0.12 chest 6 -18 0, reachL 13 -6 9 | 0.24 chest 12 26 0, hips 2 22 0, reachL 20 -2 30, head -6 -30 0 | 0.36 chest 12 24 0, reachL 19 -3 27"),
        ["swing"] = (0.8f,
            "0.24 reachR 25 20 4, flareR 0.8, reachL -8 10 21, chest -10 22 0, hips 0 26 0 | "
                + "0.4 reachR 0 -6 30, reachL 4 -12 26, chest 24 -24 0, hips 8 -8 0 | 0.56 reachR -4 -12 25, chest 26 -30 0"),
        ["sweep"] = (0.9f,
            "0.3 reachR 28 -8 2, chest 20 34 0, hips 0 30 0, body 0 -12 0 | 0.5 reachR -8 -22 26, chest 34 -30 0, hips 6 -14 0, body 0 -14 2 | "
                + "0.7 reachR -14 -18 18, chest 24 -34 0, body 0 -8 0"),
        ["tickle"] = (1.2f, "0.2 reach 8 -6 27, fist 0.2, chest 12 0 0 | 0.35 reach 10 -2 29 | 0.5 reach 6 -8 29 | 0.65 reach 10 -2 29 | 0.8 reach 6 -8 29 | 0.95 reach 9 -3 29"),
        ["hat"] = (0.7f, "0.2 reach 9 30 20, flare 0.6, heel 18, body 0 2 0, chest -6 0 0 | 0.4 reach 8 14 30, heel 0, body 0 -6 3, chest 14 0 0 | 0.55 reach 8 12 29"),
        ["shake"] = (1.3f,
            "0.2 reachR 4 0 30, chest 8 -10 0 | 0.32 reachR 4 12 30 | 0.44 reachR 4 -10 30 | 0.56 reachR 4 14 30 | "
                + "0.68 reachR 4 -10 30 | 0.8 reachR 4 14 30 | 0.92 reachR 4 -10 30 | 1.1 reachR 6 2 28"),
        ["boo"] = (0.9f,
            "0.25 body 0 -12 0, chest 22 0 0, reach 10 -4 16, fist 0 | "
                + "0.45 body 0 6 3, heel 24, arm 130 40 0, elbow 30, chest -8 0 0, mouth 1, surprised 1 | 0.7 body 0 2 2, heel 12, arm 120 44 0"),
        ["pat"] = (0.9f,
            "0.12 reachR 14 4 18 | 0.22 reachR 12 -2 30, reachL 14 4 18 | 0.32 reachR 14 4 18, reachL 12 -2 30 | "
                + "0.42 reachR 12 -2 30, reachL 14 4 18 | 0.52 reachR 14 4 18, reachL 12 -2 30 | 0.62 reachR 12 -2 30 | 0.75 reachL 12 -4 28"),
        ["leap"] = (0.9f,
            "0.18 body 0 -14 0, chest 22 0 0 | 0.42 body 0 16 6, legR 50 5 0, kneeR 70, legL 20 6 0, kneeL 80, reachR 18 30 6, flareR 0.8 | "
                + "0.58 body 0 6 10, reachR 0 -4 32, chest 20 -12 0, footR 3 0 -3, footL 3 0 6 | 0.75 body 0 -10 6, reachR -4 -12 26, chest 28 -18 0"),
        ["turn"] = (1.1f, "0.25 reachR 6 34 20, flareR 0.7, heel 14 | 0.5 reachR -10 36 18 | 0.75 reachR 18 36 12 | 0.95 reachR 4 34 20, heel 0"),
        ["kick"] = (0.8f,
            "0.2 legR -24 4 0, kneeR 60, footL 1 0 3, chest 8 0 0 | 0.36 legR 56 4 0, kneeR 8, chest -12 -8 0, armL 50 30 0, armR -24 40 0 | "
                + "0.5 legR 44 4 0, kneeR 20 | 0.7 footR 3 0 -4"),
        ["wave"] = (1.2f, "0.2 reachR 16 28 14, fistR 0, smile 1 | 0.4 reachR 22 28 12 | 0.6 reachR 12 29 14 | 0.8 reachR 22 28 12 | 1 reachR 14 28 14"),
        ["five"] = (0.8f, "0.25 reachR 12 26 6, flareR 0.6, chest -8 22 0 | 0.42 reachR 4 18 32, chest 12 -20 0, heelR 26 | 0.6 reachR 4 16 28"),
        ["cheer"] = (0.9f,
            "0.2 arm 150 24 0, elbow 12, fist 1, heel 20, body 0 3 0, chest -8 0 0, smile 1 | "
                + "0.4 body 0 -3 0, heel 0, arm 130 30 0 | 0.6 body 0 3 0, heel 20, arm 154 24 0"),

        // What it does to the puppet.
        ["jolt"] = (0.5f, "0.1 body 0 -4 -6, chest -16 14 5, head -18 16 6, arm 34 46 0, elbow 50 | 0.3 body 0 -5 -7, chest 14 8 2, head 12 6 0, footR 2 0 -10"),
        ["bow"] = (0.6f, "0.14 body 0 -4 -5, chest 46 0 0, head 26 0 0, arm 40 20 0 | 0.4 chest 30 0 0, head 10 0 0"),
        ["giggle"] = (1.2f,
            "0.2 chest 24 8 8, body 2 -5 0, arm 10 8 0, elbow 80 | 0.4 chest 20 -10 -10, body -2 -4 0 | "
                + "0.6 chest 26 10 10, body 2 -6 0 | 0.8 chest 20 -10 -10, body -2 -4 0 | 1 chest 26 8 8, body 1 -6 0"),
        ["blind"] = (0.9f,
            "0.1 body 0 -10 0, head 30 0 0, chest 16 0 0 | 0.35 arm 80 20 0, elbow 10, head 10 30 0, chest 6 16 0 | "
                + "0.6 arm 84 -6 0, head 10 -30 0, chest 6 -18 0 | 0.8 arm 80 20 0"),
        ["rattle"] = (1.3f,
            "0.2 reachR 4 0 30, chest 8 -10 0 | 0.32 body 0 5 0, chest -8 0 10, head -14 0 -14, legL 30 10 0 | "
                + "0.44 body 0 -8 0, chest 20 0 -10, head 20 0 14, footL 4 0 0 | 0.56 body 0 6 0, chest -8 0 10, head -14 0 -14, legR 30 10 0 | "
                + "0.68 body 0 -8 0, chest 20 0 -10, head 20 0 14, footR 4 0 0 | "
                + "0.8 body 0 6 0, chest -8 0 10, head -16 0 -14 | 0.92 body 0 -8 0, chest 20 0 0, head 20 0 0"),
        ["fright"] = (0.7f,
            "0.14 body 0 -4 0, chest 8 0 0 | 0.3 body 0 18 0, arm 140 50 0, elbow 10, leg 20 14 0, knee 30, head -16 0 0 | "
                + "0.55 body 0 -8 0, foot 4 0 0, arm 90 60 0"),
        ["look"] = (1.1f, "0.2 head 0 50 0, chest 0 20 0 | 0.5 head 0 -50 0, chest 0 -20 0 | 0.8 head 0 50 0, chest 0 20 0 | 1 head 0 -20 8, chest 0 0 0"),
        ["hop"] = (0.7f, "0.15 body 0 -6 0 | 0.32 body 0 16 0, leg 40 10 0, knee 60, arm 60 70 0 | 0.55 body 0 -6 0, foot 3 0 0, arm 30 50 0"),
        ["whirl"] = (1f, "0 turn 0 0 0 | 0.2 turn 0 90 0, arm 60 70 0, elbow 10 | 0.45 turn 0 270 0, arm 80 86 0 | 0.7 turn 0 420 0 | 1 turn 0 540 0, arm 40 50 0, head 0 0 14"),
        ["back"] = (1f,
            "0.1 arm 60 60 0, heel -10 | 0.35 turn -44 0 0, body 0 -18 -10, arm 90 60 0 | "
                + "0.6 turn -88 0 0, body 0 -46 -14, leg 30 8 0, knee 10, arm 60 80 0 | 0.72 leg 8 6 0, body 0 -45 -14 | 0.9 leg 2 5 0"),
        ["board"] = (0.9f,
            "0.1 arm 2 4 0, elbow 0, heel -14, head 0 0 0 | 0.3 turn -20 0 0, body 0 -4 -10 | 0.6 turn -88 0 0, body 0 -46 -40, leg 0 2 0, knee 0 | "
                + "0.7 turn -84 0 0, body 0 -44 -40 | 0.8 turn -88 0 0, body 0 -46 -40"),
        ["front"] = (1f,
            "0.12 chest 20 0 0, arm 60 40 0 | 0.4 turn 40 0 0, body 0 -20 12, arm 130 30 0 | "
                + "0.65 turn 84 0 0, body 0 -44 20, arm 160 30 0, leg 4 6 0, knee 40 | 0.85 knee 6, body 0 -45 20"),
        ["sit"] = (0.9f,
            "0.1 heel -14, arm 60 50 0 | 0.35 body 0 -30 -8, leg 70 10 0, knee 30, chest 20 0 0 | "
                + "0.5 body 0 -45 -10, leg 84 12 0, knee 12, arm 20 40 0, chest 10 0 0 | "
                + "0.65 body 0 -42 -10, head -10 0 10 | 0.8 body 0 -45 -10, head 14 0 -10"),
        ["dizzy"] = (0.9f,
            "0.1 turn 0 540 0, body 2 -3 0, chest -6 0 12, head 10 0 -16 | 0.35 turn 6 560 6, body -3 -5 0, chest 4 0 -12, head 8 0 16 | "
                + "0.6 turn -50 560 0, body 0 -30 -10, leg 50 6 0, knee 60, arm 50 50 0 | 0.85 turn -88 560 0, body 0 -46 -12, leg 4 6 0, knee 8, arm 20 70 0"),
    };

    // Of each number: what the player does, and what the puppet does. The last act of the puppet is how it falls.
    private static readonly (string Player, string Puppet)[] Finales =
    [
        ("poke jab swing", "jolt jolt jolt back"),
        ("tickle swing", "giggle jolt back"),
        ("poke swing", "jolt whirl dizzy"),
        ("hat cheer", "blind sit"),
        ("jab hat", "jolt blind board"),
        ("shake cheer", "rattle sit"),
        ("poke shake", "jolt rattle board"),
        ("tickle boo", "giggle fright sit"),
        ("boo cheer", "fright back"),
        ("swing hat", "jolt look front"),
        ("turn boo", "look fright board"),
        ("sweep swing", "hop jolt back"),
        ("leap cheer", "look board"),
        ("pat tickle", "jolt giggle front"),
        ("tickle poke", "giggle bow sit"),
        ("swing turn", "jolt whirl dizzy"),
        ("turn wave", "whirl dizzy"),
        ("pat pat", "rattle back"),
        ("five turn", "bow whirl dizzy"),
        ("five leap", "bow look front"),
        ("wave poke", "look jolt board"),
        ("kick cheer", "hop sit"),
    ];

    public static Movement[] All =>
    [
        .. Finales.Select(static (f, i) => Chain($"finale-{i + 1}", f.Player, Movements.Guard)),
        .. Finales.Select(static (f, i) => Chain($"undone-{i + 1}", f.Puppet, "")),
    ];

    /// <param name="between">How the body stands at first, and between two acts; empty for one that goes on from where it is.</param>
    private static Movement Chain(string name, string acts, string between)
    {
        float time = 0f;
        List<string> rows = [$"0 {(between.Length > 0 ? between : "body 0 -1 0, chest 0 0 0, head 0 0 0, arm 10 16 0, elbow 16, turn 0 0 0")}"];
        foreach (string act in acts.Split(' '))
        {
            var (takes, steps) = Acts[act];
            foreach (string step in steps.Split('|', StringSplitOptions.TrimEntries))
            {
                int space = step.IndexOf(' ');
                rows.Add($"{Number(time + float.Parse(step[..space], CultureInfo.InvariantCulture))}{step[space..]}");
            }

            time += takes;
            if (between.Length > 0)
            {
                rows.Add($"{Number(time)} {between}, heel 0");
            }
        }

        return new Movement(name, time, string.Join('\n', rows)) { Breath = 0f };

        static string Number(float seconds) => seconds.ToString("0.###", CultureInfo.InvariantCulture);
    }
}
