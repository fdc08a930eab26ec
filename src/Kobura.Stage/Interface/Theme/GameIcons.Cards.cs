/*
 * Lists icons as a name with paths for strokes and for fills, either of which can be empty.
 */
namespace Kobura.Stage.Interface;

public static partial class GameIcons
{
    /// <summary>
    /// The flame's path is split in two: without the space before the break, 5.2 and 14.7 would run
    /// together.
    /// </summary>
    private static readonly (string Name, string Strokes, string Fills)[] Cards =
    [
        ("cards", "R 10 5 9.5 14.5 2.2 M 10 8 L 5.8 9.2 Q 4.2 9.8 4.7 11.4 L 7 19 Q 7.6 20.4 9.2 20", "O 14.8 12.2 2.3"),
        ("bomb", "M 14.6 7.6 L 16.6 5.4 Q 18.2 3.6 20 5.2 M 20.6 2.8 L 21.6 1.8", "O 10.5 14 6.9 M 12.8 6.8 L 17 10.6 L 15.4 12.4 L 11.2 8.6 Z"),
        ("flame", "",
            "M 12.5 2.5 C 13.5 6.5 18.8 9 18.8 14.5 C 18.8 18.5 15.8 21.3 12 21.3 C 8.2 21.3 5.2 18.5 5.2 "
                + "14.7 C 5.2 11.7 7 10 7.8 7.8 C 9 8.6 9.6 9.6 9.7 11 C 11.6 9 12.8 6 12.5 2.5 Z"),
    ];
}
