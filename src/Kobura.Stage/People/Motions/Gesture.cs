/*
 * Ties animator parameters to the movements they show and to a kind that tells when the gesture
 * can be used. The whole list is one text table, which Read takes apart when the type is
 * initialised, while KindOf turns the mark after a name into a kind. From then on All is a fixed
 * list in the order of the table, row by row and from left to right. A new gesture needs no more
 * than another cell.
 */
namespace Kobura.Stage.People;

internal enum GestureKind
{
    /// <summary>Only while standing still.</summary>
    Body,

    /// <summary>Also while walking or sitting, but with the arms alone.</summary>
    Arms,

    /// <summary>Only while standing still; getting down and up again takes a while.</summary>
    Ground,

    /// <summary>Anywhere, because the gesture is itself a way to move.</summary>
    Moving,
}

/// <summary>A parameter of people's animators that shows a movement while it is set together with "SPECIAL".</summary>
internal sealed record Gesture(string Parameter, string Movement, GestureKind Kind)
{
    /// <summary>
    /// This parameter has no cell in the table, so a search through All doesn't find it.
    /// </summary>
    public const string DanceParameter = "ai/Dance/X";

    // Marks after a name: + for arms, _ for the ground, * for ways to move.
    public static readonly IReadOnlyList<Gesture> All = Read("""
        ai/Bow1 bow                     | ai/Bow2 bow-deep                | ai/Bow3 curtsy
        ai/Call1 phone +                | ai/Cleaning1 sweep              | ai/Crawl1 crawl-wait _
        ai/Crawl2 crawl *               | ai/CutePose1_1 pose-peace       | ai/CutePose2_1 pose-heart
        ai/CutePose3_1 pose-thumb       | ai/CutePose4_1 pose-cheeks      | ai/CutePose5_1 pose-fist
        ai/CutePose6_1 pose-shush       | ai/CutePose7_1 pose-jump        | ai/CutePose8_1 pose-book
        ai/CutePose9_1 pose-proud       | ai/CutePose10_1 pose-wink       | ai/Dab1 pose-dab
        ai/Down1 crouch                 | ai/Drink1 drink +               | ai/Eat1 eat +
        ai/Embar1 shy                   | ai/Embar2 hide-face +           | ai/Embar_2_1 blush
        ai/Embar_2_2 peek +        | ai/ForwardRoll1 roll *          | ai/Greeting1 wave +
        ai/Greeting2 wave-both +        | ai/Greeting3 wave-small +              | ai/Greeting4 tip-hat +
        ai/Hero1 pose-hero              | ai/Hero2 pose-hero-2              | ai/HugA hug
        ai/HugB hug-high                     | ai/Jump1 cheer                  | ai/Jump2 jump
        ai/Jump3 hop                  | ai/Kicking1 kick                | ai/Kicking2 kick-high
        ai/Kicking3 jump-kick           | ai/Laugh1 laugh +               | ai/Liedown1 lie _
        ai/Liedown2 lie-side _          | ai/LiedownB1 lie-front _        | ai/LiedownB2 lie-curled _
        ai/LiedownC1 lie-star _              | ai/LiedownD1 lie-read _        | ai/LookDown1 look-down +
        ai/Magic1 cast                  | ai/Node1 nod +                  | ai/Node2 nod-small +
        ai/Node3 nod-deep +                  | ai/PickUp1 pick-up              | ai/Punching1 punch
        ai/Punching2 punch-2            | ai/Read1 read +                 | ai/Ready1 pose-ready
        ai/Refuse1 refuse +             | ai/Refuse2 refuse-crossed +     | ai/Refuse3 shake-head +
        ai/Salute_1_1 salute +          | ai/Salute_1_2 salute-quick +          | ai/Salute_2_1 salute-wink +
        ai/Salute_2_2 point +       | ai/SitChair1 sit                | ai/SitChair2 sit-2
        ai/SitChair3 sit-3              | ai/SitChair4 sit-4              | ai/Sitdown1 sit-ground _
        ai/Sitdown2 sit-kneel _         | ai/Sitdown3 sit-knees _         | ai/SitdownStraight1 sit-straight _
        ai/TPose t-pose                 | ai/TakeAway1 take +             | ai/Thinking1 think +
        ai/Thinking2 think-2 +            | ai/ThrowAway1 throw-away +      | ai/Vomit1 unwell
        ai/Wink1 wink +              | ai/noRespect1 turn-away +       | ai/scratchHead1 scratch-head +
        ai/scratchHead2 scratch-cheek +  | ai/tough1 pose-tough            | ai/Stealth1 sneak *
        ai/Inject1 medicine +           | ai/LongScared2 scared           | ai/LongScared3 tremble
        """);

    /// <summary>
    /// Cells end at a "|" or at the end of a row, and the spaces that line up the columns are
    /// trimmed away. "ai/Call1 phone +" becomes the parameter "ai/Call1", the movement "phone" and
    /// the kind Arms. Within a cell there must be exactly one space between the words: a second one
    /// would make an empty word, which would then be taken for the movement or the mark. A cell of
    /// a single word throws while the type is initialised, so that no gesture can be used at all.
    /// </summary>
    private static Gesture[] Read(string table) =>
    [
        .. table.Split(['|', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(static row => row.Split(' '))
            .Select(static w => new Gesture(w[0], w[1], KindOf(w.ElementAtOrDefault(2)))),
    ];

    /// <summary>
    /// A cell of two words, such as "ai/Bow1 bow", has no mark and arrives here as null, which
    /// gives Body. An unknown mark gives Body too, without an error.
    /// </summary>
    private static GestureKind KindOf(string? mark) => mark switch
    {
        "+" => GestureKind.Arms,
        "_" => GestureKind.Ground,
        "*" => GestureKind.Moving,
        _ => GestureKind.Body,
    };
}
