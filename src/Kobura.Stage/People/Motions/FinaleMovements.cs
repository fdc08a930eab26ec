/*
 * Builds two movements for each joke, "finale-N" for the player and "undone-N" for the puppet,
 * numbered from 1 in the order of the table. The player's rows are written out in full, while the
 * puppet's side is a list of cues such as "0.32 tipped", each of which places a ready-made act at
 * that time. Both sides count from the same zero, so a cue has to fit the moment at which the
 * player's hand arrives; if one is moved, the other must follow. The player returns to its
 * standing pose at the end, but the puppet stays as its last act leaves it. Both builders pass on
 * plain text, one row to a line, and share the helpers that read and write the times.
 */
using System.Globalization;

namespace Kobura.Stage.People;

/// <summary>Jokes with which a player defeats a straw puppet. Each has a movement for the player and one for the puppet.</summary>
internal static class FinaleMovements
{
    /// <summary>
    /// First and last row of each player movement. It places the hands with reach, which replaces
    /// arm and elbow, so it also takes over from jokes that swing the arms with arm values. It does
    /// not name turn: jokes that turn the player have to bring the body round themselves, to 0 or
    /// to whole rounds such as 360 or 1080. Facial values are not reset here either, so a joke that
    /// opens the mouth or closes the eyes sets them back in its own rows where that is wanted.
    /// </summary>
    private const string Player = "body 0 -2 0, hips 0 0 0, chest 4 0 0, head 0 0 0, reach 19 -25 4, wrist 0 0 0, fist 0.35, flare 0, foot 1 0 0, heel 0";
    /// <summary>
    /// First row of each puppet movement, and not repeated at the end. The acts are written to
    /// start from about this pose, with the arms set by arm and elbow. It does name turn, so the
    /// puppet begins facing forward before acts such as whirl or board turn it.
    /// </summary>
    private const string Puppet = "body 0 -1 0, chest 0 0 0, head 0 0 0, arm 10 16 0, elbow 16, turn 0 0 0";

    // Times count from the beginning of the act.
    private static readonly Dictionary<string, (float Takes, string Rows)> PuppetActs = new()
    {
        ["tipped"] = (0.3f, "0.08 chest 4 14 8, head 4 24 12 | 0.22 chest 0 6 3, head 0 30 6"),
        ["tipped-left"] = (0.3f, "0.08 chest 4 -14 -8, head 4 -24 -12 | 0.22 chest 0 -6 -3, head 0 -30 -6"),
        ["hat"] = (0.4f, "0.08 body 0 -9 0, head 16 0 0 | 0.28 body 0 -4 0, head 8 0 0"),
        ["sneeze"] = (0.8f,
            "0.25 head -24 0 0, chest -12 0 0, body 0 1 -2 | 0.42 head -30 0 0, chest -16 0 0, arm 20 40 0 | "
                + "0.5 head 34 0 0, chest 38 0 0, body 0 -8 -4, arm -20 40 0 | 0.7 head 10 0 0, chest 14 0 0"),
        ["wave"] = (0.8f, "0.15 armR 130 34 0, elbowR 40 | 0.3 armR 130 14 0 | 0.45 armR 130 40 0 | 0.6 armR 130 14 0 | 0.75 armR 130 40 0"),
        ["look-up"] = (0.4f, "0.25 head -26 0 0, chest -8 0 0"),
        ["sway"] = (0.9f, "0.15 body 5 -2 0, chest 0 0 -8, head 0 0 8 | 0.45 body -5 -2 0, chest 0 0 8, head 0 0 -8 | 0.75 body 5 -2 0, chest 0 0 -8, head 0 0 8"),
        ["frog"] = (0.8f, "0.2 body 0 -22 -4, chest 10 0 0, arm 50 20 0 | 0.45 body 0 16 0, leg 20 10 0, knee 30, arm 120 40 0 | 0.65 body 0 -20 -4, foot 4 0 0, arm 50 20 0"),
        ["jolt"] = (0.5f, "0.1 body 0 -4 -6, chest -16 14 5, head -18 16 6, arm 34 46 0, elbow 50 | 0.3 body 0 -5 -7, chest 14 8 2, head 12 6 0, footR 2 0 -10"),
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
        ["sit"] = (0.9f,
            "0.1 heel -14, arm 60 50 0 | 0.35 body 0 -30 -8, leg 70 10 0, knee 30, chest 20 0 0 | "
                + "0.5 body 0 -45 -10, leg 84 12 0, knee 12, arm 20 40 0, chest 10 0 0 | "
                + "0.65 body 0 -42 -10, head -10 0 10 | 0.8 body 0 -45 -10, head 14 0 -10"),
        ["dizzy"] = (0.9f,
            "0.1 turn 0 540 0, body 2 -3 0, chest -6 0 12, head 10 0 -16 | 0.35 turn 6 560 6, body -3 -5 0, chest 4 0 -12, head 8 0 16 | "
                + "0.6 turn -50 560 0, body 0 -30 -10, leg 50 6 0, knee 60, arm 50 50 0 | 0.85 turn -88 560 0, body 0 -46 -12, leg 4 6 0, knee 8, arm 20 70 0"),
    };

    /// <summary>
    /// The place in this table gives the number in both names, so an entry put in the middle
    /// renumbers all that follow. In the player's text, a line break or a bar ends a row. In the
    /// puppet's text, commas separate cues, and each cue is a time, one space and a key of
    /// PuppetActs. Each cue list ends with sit, back, board or dizzy, the acts that bring the
    /// puppet down, because nothing is added after the last one. dizzy begins at turn 540, exactly
    /// where whirl stops, so here it only ever follows whirl.
    /// </summary>
    private static readonly (string Player, string Puppet)[] Finales =
    [
        // A tap on one shoulder, on the other, then the hat.
        ("""
            0.2   reachR 13 22 22, chest 6 10 0, indexR 0, fistR 0.9
            0.32  reachR 10 8 33, chest 12 -14 0, body 0 -4 5
            0.5   reachR 17 -12 12, reachL 13 22 22, chest 6 -10 0, indexL 0, fistL 0.9
            0.66  reachL 10 8 33, chest 12 14 0
            0.86  reachL 17 -12 12, reachR 4 36 14, chest -6 0 0, heel 26, body 0 2 2
            1.04  reachR 3 22 32, chest 8 0 0, heel 0, body 0 -4 3
            1.3   reachR 3 30 24, chest 8 0 0, smile 1
            """, "0.32 tipped, 0.66 tipped-left, 1.04 hat, 1.5 sit"),

        // Tickles with a feather in the pose of a fencer: one foot ahead, the free hand high behind.
        ("""
            0.25  turn 0 40 0, footR 0 0 16, footL 4 0 -16, body 0 -10 2, reachR 6 8 30, reachL 16 26 -4, flareL 1, head 0 -40 0
            0.45  reachR 4 0 33, wristR 0 -30 0, body 0 -13 8, smile 1
            0.55  reachR 9 4 32 | 0.65  reachR 1 0 32 | 0.75  reachR 9 5 32 | 0.85  reachR 1 0 32 | 0.95  reachR 9 5 32 | 1.05  reachR 1 0 32
            1.15  reachR 9 5 32 | 1.25  reachR 1 0 32 | 1.35  reachR 9 5 32
            1.6   reachR 4 8 28, body 0 -6 0, turn 0 0 0, head 0 0 0
            """, "0.45 giggle, 1.5 back"),

        // Stirs the puppet like a big pot.
        ("""
            0.2   reachR 4 12 12, reachL -2 14 14, flare 0.9, chest -4 0 0
            0.35  reachR 4 6 29, wristR 0 -30 0, reachL -2 6 27, chest 14 0 0, body 0 -5 5
            0.55  reachR 14 8 25, reachL 10 8 22, chest 10 16 4, hips 0 6 0
            0.75  reachR 4 14 28, reachL -2 14 26, chest 2 0 0 | 0.9  reachR -8 6 26, reachL 6 6 28, chest 12 -18 -4, hips 0 -6 0
            1.05  reachR 4 0 28, reachL -2 0 26, chest 18 0 0 | 1.2  reachR 14 8 25, reachL -8 8 24, chest 10 18 4, hips 0 6 0
            1.35  reachR 4 14 28, reachL -2 14 26, chest 2 0 0 | 1.5  reachR -8 6 26, reachL 6 6 28, chest 12 -18 -4
            1.7   reachR 10 4 26, chest 8 0 0, hips 0 0 0
            """, "0.35 jolt, 0.8 whirl, 1.8 dizzy"),

        // Peekaboo: the hat comes down over the puppet's eyes, and the player hides too.
        ("""
            0.25  reach 14 34 10, flare 1, heel 24, body 0 2 0, chest -8 0 0
            0.45  reach 9 16 31, heel 0, body 0 -6 5, chest 16 0 0
            0.8   reach 6 17 15, flare 0.8, fist 0, chest 10 0 0, body 0 -9 -4, head 14 0 0
            1.25  reach 6 17 15
            1.4   reach 24 18 12, chest -6 0 0, body 0 0 0, head -6 0 0, mouth 1, smile 1
            1.8   reach 25 17 12
            """, "0.45 hat, 0.85 blind, 1.7 sit"),

        // A boxer who dances, and then only tips the hat.
        ("""
            0.12  reach 7 12 17, fist 1, body -4 2 0, heel 24, chest 8 0 6 | 0.26  body -5 -7 0, heel 0
            0.4   body 4 3 0, heel 24, chest 8 0 -6 | 0.54  body 5 -7 0, heel 0
            0.68  body -4 3 0, heel 24, chest 8 0 6 | 0.82  body -3 -7 0, heel 0, chest 8 -12 0
            0.94  reachL 8 4 33, chest 12 22 0, body 0 -5 5 | 1.06  reachL 7 12 17, chest 8 0 0
            1.35  reachR 4 20 31, fistR 0.9, indexR 0, heel 20, chest 12 -14 0 | 1.55  reachR 4 27 28, smile 1
            """, "0.94 jolt, 1.35 hat, 1.8 board"),

        // A handshake that is polite at first; then neither can let go.
        ("""
            0.25  chest 30 0 0, body 0 -2 -5, head 8 0 0, reach 19 -25 4 | 0.5  chest 30 0 0, body 0 -2 -5
            0.75  chest 8 -10 0, head 0 0 0, reachR 4 2 32, body 0 -3 5, smile 1
            0.9   reachR 4 9 31 | 1.02  reachR 4 -6 31 | 1.14  reachR 4 12 31, body 0 1 5 | 1.26  reachR 4 -9 31, body 0 -7 5, reachL 5 2 30
            1.38  reach 4 16 30, body 0 3 5, heel 20 | 1.5  reach 4 -11 30, body 0 -10 5, heel 0
            1.62  reach 4 18 30, body 0 4 5, heel 24 | 1.74  reach 4 -12 30, body 0 -11 5, heel 0 | 1.86  reach 4 18 30, body 0 3 5
            """, "0.4 tipped, 0.7 rattle, 2 sit"),

        // A finger comes flying like a bee, lands on the nose, and then says hello.
        ("""
            0.15  reachR 24 24 10, fistR 1, indexR 0, flareR 0.8, head -10 -26 0, chest -4 10 0
            0.32  reachR 6 34 16, head -18 0 0 | 0.48  reachR -10 24 22, head -6 20 0, chest 0 -10 0 | 0.62  reachR 4 8 24, head 4 0 0
            0.76  reachR 18 20 22, head -6 -20 0, chest 2 8 0 | 0.9  reachR 6 30 24, head -14 0 0 | 1.04  reachR 2 18 34, chest 12 -12 0, body 0 -4 5
            1.25  reachR 2 18 33, smile 1
            1.5   reachR 4 2 32, fistR 0.3, indexR 0.3, head 0 0 0 | 1.62  reachR 4 12 31 | 1.74  reachR 4 -6 31 | 1.86  reachR 4 12 31
            """, "0.1 look, 1.04 jolt, 1.5 rattle, 2.7 board"),

        // On tiptoe, tickling one ear and then the other.
        ("""
            0.3   heel 36, body 0 3 4, reachR 8 32 14, flareR 0.8, reachL 6 12 14, fistL 0, chest 2 0 0
            0.45  reachR 16 30 20, chest 2 12 -6 | 0.55  reachR 16 25 22 | 0.65  reachR 16 30 20 | 0.75  reachR 16 25 22, smile 1
            0.95  reachR -8 31 22, chest 2 -16 6 | 1.05  reachR -8 26 24 | 1.15  reachR -8 31 22 | 1.25  reachR -8 26 24
            1.5   heel 0, body 0 -12 -4, chest 22 0 0, reach 5 15 14, flare 0.6
            """, "0.45 tipped, 0.75 tipped-left, 1.05 giggle, 2.1 sit"),

        // Sneaks up, small as a mouse, and is suddenly very tall.
        ("""
            0.2   body 0 -26 -6, chest 34 0 0, head -20 0 0, reach 9 6 16, fist 0, flare 0.3, footR 2 6 4, footL 2 0 0
            0.4   footR 2 0 8, body 2 -25 -2 | 0.6  footL 2 6 6, body -2 -25 2 | 0.8  footL 2 0 10, body 0 -27 4 | 1.05  body 0 -29 4
            1.2   body 0 6 6, chest -8 0 0, head 0 0 0, arm 140 40 0, elbow 20, fist 0, heel 30, mouth 1, surprised 1
            1.6   body 0 4 6, arm 132 46 0, heel 24 | 1.8  mouth 0, smile 1
            """, "1.2 fright, 1.9 back"),

        // Looks the other way and whistles, while the hand goes up by itself.
        ("""
            0.25  turn 0 80 0, footR 2 0 -3, footL 2 0 3, head -10 30 0, mouth 0.4, reachL 8 -14 -12, reachR 20 -18 0
            0.6   reachR 30 -4 0, chest 0 0 4, head -14 34 6 | 0.85  reachR 26 24 2, flareR 0.8
            1.05  reachR 31 12 2, chest 0 0 -8 | 1.2  reachR 26 24 2 | 1.35  reachR 31 12 2, chest 0 0 -8
            1.6   reachR 20 -18 0, chest 0 0 0, head -10 30 0, turn 0 80 0 | 2  turn 0 0 0, head 0 0 0, smile 1
            """, "1.05 hat, 1.4 look, 2.4 board"),

        // A tap on one shoulder, and the player is gone behind the other.
        ("""
            0.2   reachR 18 20 20, flareR 0.6, chest 4 6 -6, body 4 -2 4 | 0.32  reachR 15 12 30
            0.5   body -12 -24 0, chest 26 -10 14, head -10 0 0, reach 8 4 14 | 0.85  body -12 -24 0
            1.05  body -4 -2 4, chest 4 -20 6, reachR -14 20 20, head 0 0 0 | 1.17  reachR -12 12 30
            1.35  body 12 -24 0, chest 26 10 -14, head -10 0 0, reach 8 4 14 | 1.7  body 12 -24 0, smile 1
            """, "0.32 tipped, 0.65 look, 1.3 look, 2.3 board"),

        // Wipes the floor, and the feet on it too.
        ("""
            0.2   body 0 -16 0, chest 44 0 0, head -20 0 0, reachR 6 -14 26, reachL 0 -8 22, flare 0.5
            0.4   reachR 20 -16 20, reachL 12 -10 18, chest 44 16 0 | 0.6  reachR -6 -16 24, reachL 14 -10 20, chest 44 -16 0
            0.8   reachR 20 -16 20, reachL 12 -10 18, chest 44 16 0 | 1  reachR -6 -16 24, reachL 14 -10 20, chest 44 -16 0
            1.2   reachR 22 -16 18, reachL 10 -10 18, chest 46 26 0 | 1.4  reachR -12 -16 24, reachL 18 -10 18, chest 46 -30 0
            1.6   body 0 -6 0, chest 14 -10 0, head 0 0 0, smile 1
            """, "0.3 hop, 1.35 back"),

        // Goes back for a run-up, flies, and lands softly on the hat.
        ("""
            0.2   body 0 -8 -12, footR 2 0 -18, footL 2 0 -4, chest 18 0 0, reach 16 -20 -10
            0.4   body 0 -14 -16, chest 28 0 0, reach 18 -14 -16 | 0.5  legR 30 5 0, kneeR 50, legL 0 6 0, kneeL 40
            0.75  body 0 34 4, legR 56 5 0, kneeR 80, legL -10 6 0, kneeL 70, reachR 8 34 8, reachL 6 34 10, flare 0.8, chest -12 0 0, mouth 1
            0.95  body 0 18 10, reach 4 18 29, chest 14 0 0
            1.15  body 0 -16 12, footR 3 0 12, footL 3 0 10, reach 4 16 29, chest 10 0 0, mouth 0
            1.5   body 0 -6 6, chest 2 0 0, footR 3 0 6, footL 3 0 4, reach 20 4 18, smile 1
            """, "0.4 look, 1 hat, 1.4 board"),

        // Dusting with a feather duster; then the dust comes.
        ("""
            0.15  reachR 16 24 22, flareR 0.5, reachL 17 -12 2, chest 2 6 -4, heel 14
            0.25  reachR 12 20 27 | 0.35  reachR 17 22 24 | 0.45  reachR 11 16 28 | 0.55  reachR 17 16 25 | 0.65  reachR 10 10 29 | 0.75  reachR 16 8 26
            0.85  reachR -8 20 26, chest 2 -14 4, heel 0 | 0.95  reachR -2 16 28 | 1.05  reachR -8 12 27 | 1.15  reachR -2 8 29
            1.45  reachR 17 -14 8, head -26 0 0, chest -14 0 0, eyes 1, mouth 0.6
            1.6   head 24 0 0, chest 34 0 0, body 0 -8 -3, reachL 4 18 15, flareL 0.8, mouth 0 | 1.9  head 0 0 0, chest 8 0 0, eyes 0
            """, "0.35 tipped, 0.9 tipped-left, 1.3 sneeze, 2.1 back"),

        // Whisking with a whisk that shakes its holder.
        ("""
            0.2   reachR 8 8 16, reachL 2 10 24, flare 0.9, footR 4 0 -12, footL 3 0 10, body 0 -9 -2, chest 12 0 0
            0.4   reachR 8 5 22, wristR 0 -40 0, reachL 2 7 29, body 2 -10 5, chest 14 5 4, eyes 0.5 | 0.46  body -2 -9 5, chest 14 -5 -4
            0.52  body 2 -11 5, chest 14 5 4 | 0.58  body -2 -9 6, chest 14 -5 -4 | 0.64  body 2 -11 6, chest 14 5 4 | 0.7  body -2 -9 6, chest 14 -5 -4
            0.76  body 2 -11 6, chest 14 5 4 | 0.82  body -2 -9 7, chest 14 -5 -4 | 0.88  body 2 -11 7, chest 14 5 4 | 0.94  body -2 -9 7, chest 14 -5 -4
            1     body 2 -11 7, chest 14 5 4 | 1.06  body -2 -9 7, chest 14 -5 -4 | 1.12  body 2 -11 7, chest 14 5 4 | 1.18  body -2 -9 7, chest 14 -5 -4
            1.5   body 0 -6 0, chest 4 0 0, reachR 10 2 20, reachL 6 6 20, eyes 0, smile 1
            """, "0.4 giggle, 1.3 jolt, 1.7 sit"),

        // Turns like a top, with the arms held out.
        ("""
            0.15  turn 0 -30 0, leg 3 5 0, knee 8, arm 20 40 0, elbow 20
            0.4   turn 0 60 0, arm 6 84 0, elbow 4, body 0 -2 0 | 0.7  turn 0 330 0 | 1  turn 0 640 0, smile 1 | 1.3  turn 0 930 0 | 1.55  turn 0 1060 0, arm 10 60 0
            1.75  turn 0 1080 0, foot 4 0 0, chest 6 0 10, head 4 0 12, arm 20 40 0, dizzy 1 | 2  chest 6 0 -10, head 4 0 -12
            """, "0.5 jolt, 0.9 whirl, 1.9 dizzy"),

        // A waltz to the left and to the right, and a turn below the lifted hand.
        ("""
            0.25  reachR 12 14 28, reachL 18 6 24, flareR 0.6, body 7 -3 4, footR 8 0 2, footL -4 0 2, chest 2 0 8, head 0 0 -8
            0.55  body -7 -3 4, footR -4 0 2, footL 8 0 2, chest 2 0 -8, head 0 0 8, smile 1
            0.85  body 7 -3 4, footR 8 0 2, footL -4 0 2, chest 2 0 8, head 0 0 -8
            1.1   reachR 4 35 20, reachL 20 0 4, body 0 1 4, foot 1 0 2, heel 24, chest -4 0 0, head -8 0 0
            1.3   reachR 9 35 16 | 1.45  reachR 4 36 12 | 1.6  reachR 0 35 18 | 1.75  reachR 6 35 20 | 1.9  reachR 9 35 16
            2.2   chest 30 0 0, heel 0, reachR 2 2 15, reachL 20 0 -8
            """, "0.1 sway, 1.1 whirl, 2.1 dizzy"),

        // Drumming on the puppet, with the head going along.
        ("""
            0.1   reachR 12 20 20, reachL 10 4 32, head 10 0 8, chest 10 0 0, body 0 -4 5, fist 0 | 0.2  reachR 10 4 32, reachL 12 20 20, head -4 0 -8
            0.3   reachR 12 20 20, reachL 10 4 32, head 10 0 8 | 0.4  reachR 10 4 32, reachL 12 20 20, head -4 0 -8 | 0.5  reachR 12 20 20, reachL 10 4 32, head 10 0 8
            0.6   reachR 10 4 32, reachL 12 20 20, head -4 0 -8 | 0.7  reachR 12 20 20, reachL 10 4 32, head 10 0 8 | 0.8  reachR 10 4 32, reachL 12 20 20, head -4 0 -8
            1.1   reach 18 32 6, flare 1, chest -10 0 0, head -10 0 0, heel 24, body 0 2 0, mouth 1 | 1.3  reach 9 8 32, chest 18 0 0, head 6 0 0, heel 0, body 0 -7 6, mouth 0
            1.6   reach 16 14 24, chest 2 0 0, smile 1
            """, "0.1 rattle, 1.4 back"),

        // Swings the arm like a windmill, jumps, and claps high.
        ("""
            0.15  armR 60 20 0, elbowR 6, body 0 -5 0, chest 6 10 0 | 0.3  armR 170 20 0, chest -4 16 0
            0.42  armR 250 24 0 | 0.54  armR 360 20 0, body 0 -10 0, chest 10 6 0 | 0.66  armR 450 20 0 | 0.78  armR 520 16 0, body 0 -12 2, chest 8 0 0
            0.96  armR 490 8 0, body 0 14 8, leg 10 4 0, knee 30, chest 4 -16 0, fistR 0, mouth 1
            1.16  armR 460 8 0, body 0 -8 5, foot 2 0 4, chest 12 -8 0, mouth 0 | 1.5  armR 380 14 0, body 0 -3 2, smile 1
            """, "0.54 look-up, 0.96 jolt, 1.4 whirl, 2.4 dizzy"),

        // Two hopping frogs.
        ("""
            0.2   body 0 -34 0, chest 24 0 0, head -18 0 0, kneeOut 24, reach 7 -26 17, fist 0
            0.4   body 0 18 0, leg 20 10 0, knee 46, chest 4 0 0, reach 14 10 22 | 0.62  body 0 -34 0, foot 3 0 0, chest 24 0 0, reach 7 -26 17, mouth 1
            0.82  mouth 0 | 1  body 0 24 0, leg 20 10 0, knee 46, chest 4 0 0, reach 14 18 22 | 1.22  body 0 -34 0, foot 3 0 0, chest 24 0 0, reach 7 -26 17, mouth 1
            1.45  mouth 0, smile 1 | 1.7  kneeOut 0
            """, "0.4 frog, 1.2 frog, 2 back"),

        // Is already on the way home, and waves back over the shoulder.
        ("""
            0.2   turn 0 80 0, legR 20 3 0, kneeR 26, legL -8 3 0, kneeL 6, arm 10 16 0 | 0.4  turn 0 165 0, legR -10 3 0, kneeR 8, legL 22 3 0, kneeL 24
            0.65  turn 0 180 0, leg 2 3 0, knee 4, head -4 44 0, chest 0 26 0, armR 120 40 0, elbowR 40, fistR 0, smile 1
            0.85  armR 130 18 0 | 1  armR 126 46 0 | 1.15  armR 130 18 0
            1.3   armR 126 46 0 | 1.45  armR 130 18 0 | 1.6  armR 126 46 0 | 1.8  armR 10 16 0, elbowR 16, chest 0 0 0, head 0 0 0, turn 0 180 0
            2.1   turn 0 280 0, legR 14 3 0, kneeR 20 | 2.35  turn 0 360 0, leg 2 3 0, knee 4, surprised 1
            """, "0.8 wave, 1.6 wave, 2.4 board"),

        // Lays down a ball that nobody can see, steps back, shoots and cheers.
        ("""
            0.3   body 0 -26 -4, chest 56 0 0, head -10 0 0, reach 5 -22 24, fist 0.2 | 0.5  body 0 -26 -4
            0.75  body 0 -4 -12, chest 6 0 0, head 0 0 0, footR 2 0 -20, footL 2 0 -8, reach 18 -18 4
            0.95  legR -26 4 0, kneeR 60, footL 1 0 2, body 0 -4 -2, armL 50 40 0, armR -20 40 0, chest 6 10 0
            1.1   legR 62 4 0, kneeR 6, chest -12 -10 0, body 0 -2 0 | 1.25  legR 54 4 0, kneeR 14
            1.5   footR 1 0 0, footL 1 0 0, chest -8 0 0, arm 150 24 0, elbow 12, fist 1, heel 20, body 0 3 0, mouth 1 | 1.7  body 0 -4 0, heel 0 | 1.9  body 0 3 0, heel 20
            """, "0.6 look, 1.2 hop, 1.9 sit"),
    ];

    /// <summary>
    /// All player movements come first and then all puppet movements, so the two halves of a joke
    /// stand Finales.Length places apart and are matched by their number, as "finale-3" and
    /// "undone-3". The index starts at 0, hence the + 1. Each read parses the whole table again and
    /// returns new objects. A mistyped time or act name is not found by the compiler; it throws
    /// here, and then none of the movements are returned.
    /// </summary>
    public static Movement[] All =>
    [
        .. Finales.Select(static (f, i) => PlayerMovement(i + 1, f.Player)),
        .. Finales.Select(static (f, i) => PuppetMovement(i + 1, f.Puppet)),
    ];

    /// <summary>
    /// Puts the standing pose before and after the written rows. The first joke has its last row at
    /// 1.3, so it gets a closing row at 1.65 and lasts 1.65 seconds. The number goes only into the
    /// name.
    /// </summary>
    private static Movement PlayerMovement(int number, string rows)
    {
        // Several short rows may share a line, so bars and line breaks count the same. Trimming
        // removes the padding around bars and a carriage return if the source has Windows line
        // ends, and it leaves the time as the first characters of each row, as Seconds needs.
        // Empty pieces are dropped, so a blank line does no harm, but at least one row must remain
        // for the next step.
        string[] steps = rows.Split(['\n', '|'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        // The last row in the text decides the length, not the one with the highest time, so rows
        // must be written in the order of time. The extra 0.35 seconds are the time for moving
        // back to the standing pose.
        float end = Seconds(steps[^1]) + 0.35f;
        // The closing row carries the same time as the length of the movement, so the player
        // stands in the pose just as it ends. Breath is switched off as in the blows, but
        // LagSeconds is left at its default, which the blows set to 0.
        return new Movement($"finale-{number}", end, string.Join('\n', [$"0 {Player}", .. steps, $"{Number(end)} {Player}"])) { Breath = 0f };
    }

    /// <summary>
    /// Strings acts together on one clock. "0.32 tipped, 0.66 tipped-left, 1.04 hat, 1.5 sit" gives
    /// the pose at 0, then tipped at 0.4 and 0.54, and so on up to the last row of sit at 2.3; the
    /// length is 1.5 + 0.9 = 2.4. The player's half of that joke lasts only 1.65 seconds, so the
    /// two halves of a joke need not end together.
    /// </summary>
    private static Movement PuppetMovement(int number, string acts)
    {
        // Replaced with every cue, so after the loop it holds the end of the last one.
        float end = 0f;
        // The acts set only the dials they need, so this row has to come first to give the others
        // a starting value.
        List<string> rows = [$"0 {Puppet}"];
        // Cues are handled in the order in which they are written, and their rows are added in
        // that order without sorting. Unlike the player's rows, empty pieces are kept: a comma at
        // the end would give a cue without a name, and the lookup below would throw.
        foreach (string act in acts.Split(',', StringSplitOptions.TrimEntries))
        {
            // Everything after the first space is the key: for "1.5 sit" the space is at index 3,
            // so the key starts at 4 and is "sit". A second space would become part of the key.
            // Keys must match exactly, also in upper and lower case, or the dictionary throws a
            // KeyNotFoundException.
            var (takes, steps) = PuppetActs[act[(act.IndexOf(' ') + 1)..]];
            // The same act can be used in many jokes, and twice in one, because its own times
            // start at 0 and are moved by this value.
            float start = Seconds(act);
            // Only the time of each row is rewritten. The slice begins at the space and not after
            // it, so the new time and the first dial stay apart: "0.08 chest 4 14 8, head 4 24 12"
            // with a start of 0.32 becomes "0.4 chest 4 14 8, head 4 24 12". A row at 0, like the
            // first of whirl, falls exactly on the cue. Acts are split at bars alone, so the
            // commas between their dials remain.
            rows.AddRange(steps.Split('|', StringSplitOptions.TrimEntries).Select(s => $"{Number(start + Seconds(s))}{s[s.IndexOf(' ')..]}"));
            // Takes is never less than the time of the act's last row, so that row still lies
            // inside the movement; a longer row added to an act needs a longer Takes. It does not
            // hold back the next cue: giggle at 0.45 takes 1.2 seconds, yet back already starts at
            // 1.5. As only the last cue counts for the length, the act that ends last must be
            // written last.
            end = start + takes;
        }

        // No closing pose is added here, unlike for the player, so the puppet ends sitting or
        // lying. Adding one would make it stand up again after its defeat.
        return new Movement($"undone-{number}", end, string.Join('\n', rows)) { Breath = 0f };
    }

    /// <summary>
    /// Reads the time at the start of a player's row, a cue or an act's row: "0.32 tipped" gives
    /// 0.32. The text must be trimmed and have a space after the time. Without a space, IndexOf
    /// returns -1 and the slice throws; with a space in front, the number is empty and the parsing
    /// throws. The invariant culture makes the point a decimal point on every machine.
    /// </summary>
    private static float Seconds(string row) => float.Parse(row[..row.IndexOf(' ')], CultureInfo.InvariantCulture);

    /// <summary>
    /// Rounds to three decimals, because a sum of floats can miss the written value by a tiny
    /// amount, and leaves out zeros at the end: 0.4 stays "0.4" and 2 becomes "2". The decimal
    /// point is fixed by the culture, since a comma would split the time from its row. Times in the
    /// tables should therefore have no more than three decimals.
    /// </summary>
    private static string Number(float seconds) => seconds.ToString("0.###", CultureInfo.InvariantCulture);
}
