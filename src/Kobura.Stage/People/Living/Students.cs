/*
 * Derives a student's look from a number and offers templates that build people with it. The
 * number seeds the random choices and also sets jaw, brows, nose, face and height by arithmetic,
 * so the same number gives the same look again.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

public static class Students
{
    private static readonly string[] Heights = ["small", "", "tall"], Widths = ["", "broad", "slim"];
    private static readonly Color[] HairColors = Palette("#8A5540 #5B4038 #3A3446 #2E2C38 #F4C763 #DB6E3C #C99A6A #4A3B62 #7A4A3A");
    private static readonly Color[] EyeColors = Palette("#4C93D9 #4FA86A #8A63C9 #8A5A3A #3C9C9C #C9567A #5B6FC4");

    public static Look Look(int number)
    {
        // The draws below depend on their order: one added or moved changes the later choices for
        // every number.
        var random = new Random(number * 7919);
        T Any<T>(IReadOnlyList<T> of) => of[random.Next(of.Count)];
        bool girl = number % 2 == 0;
        // Girls 0, 2, 4 count as 0, 1, 2 and boys 1, 3, 5 as 1, 2, 3. Girl 8 counts as 4, which is
        // row 1, column 1.
        var (row, column) = Math.DivRem((Math.Abs(number) + 1) / 2, 3);
        var (hair, skin, hairColor) = (Any(HairStyles.KeysFor(girl ? BodyKind.Girl : BodyKind.Boy)), Any(Skins.All), Any(HairColors));
        return new Look
        {
            Outfit = girl ? "BLAZER_WINTER_DEFAULT" : "BOY_BLAZER",
            Hair = hair,
            Skin = skin,
            HairColor = IsAlike(hairColor, skin) ? HairColors[1] : hairColor,
            Eyes = Any(EyeColors),
            Cheeks = random.Next(6) == 0 ? Cheeks.Freckles : Cheeks.Plain,

            // Of nine successive girls or boys, any two share exactly one of jaw, brows, nose and height.
            Jaw = (Jaw)((column + row) % 3),
            Brows = (Brows)(row % 3),
            Nose = (Nose)(((column * 2) + row) % 3),
            Face = (FaceShape)(((row * 3) + column) % 4),
        }.With($"{Heights[column]} {Any(Widths)}");
    }

    /// <summary>
    /// The new person isn't counted yet, because the look is made before Build adds the Person.
    /// </summary>
    [Template("people/student")]
    public static void Build(SceneObject it) => PersonBuilder.Build(it, Look(it.World.All<Person>().Count));

    [Template("people/girl")]
    public static void BuildGirl(SceneObject it) => PersonBuilder.Build(it, Look(0));

    [Template("people/boy")]
    public static void BuildBoy(SceneObject it) => PersonBuilder.Build(it, Look(1));

    /// <summary>Ears would be hard to see between hair and skin of nearly the same colour.</summary>
    private static bool IsAlike(Color hair, Color skin) => Math.Abs(hair.R - skin.R) + Math.Abs(hair.G - skin.G) + Math.Abs(hair.B - skin.B) < 60;

    /// <summary>
    /// Needs exactly one space between colours, since Split would pass an empty piece on to
    /// FromHex.
    /// </summary>
    private static Color[] Palette(string colors) => [.. colors.Split(' ').Select(Color.FromHex)];
}
