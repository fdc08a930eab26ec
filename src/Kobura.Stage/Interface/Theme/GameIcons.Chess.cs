namespace Kobura.Stage.Interface;

public static partial class GameIcons
{
    /// <summary>Icons of chess pieces, named after their letters.</summary>
    private static readonly (string Name, string Strokes, string Fills)[] Chess =
    [
        ("chess-P", "", "O 12 7.3 3.5 M 9 10.5 L 15 10.5 L 14 13 L 15.8 18 L 8.2 18 L 10 13 Z R 6.5 17.6 11 3 1"),
        ("chess-R", "",
            "M 6.5 4 L 9 4 L 9 6 L 10.8 6 L 10.8 4 L 13.2 4 L 13.2 6 L 15 6 L 15 4 L 17.5 4 L 17.5 9 "
                + "L 15.8 10.5 L 16.3 17.6 L 7.7 17.6 L 8.2 10.5 L 6.5 9 Z R 5.8 17.6 12.4 3 1"),
        ("chess-B", "", "O 12 3.8 1.6 M 12 5 C 16.8 8.5 16.8 12 14 14 L 15.6 17.8 L 8.4 17.8 L 10 14 C 7.2 12 7.2 8.5 12 5 Z R 6 17.6 12 3 1"),
        ("chess-N", "", "M 7.8 17.8 C 7.8 13.5 12 12.8 11.6 10.2 C 10 12 7.2 12.8 5.8 11.4 C 5.6 9.2 8.4 6.6 10.4 5.6 L 11 3 L 13 5 C 17.6 6.6 18 12 16.8 17.8 Z R 6 17.6 12 3 1"),
        ("chess-Q", "", "O 12 3.8 1.6 O 5 6 1.5 O 19 6 1.5 M 5.2 7 L 9 11.6 L 12 5 L 15 11.6 L 18.8 7 L 16.6 17.6 L 7.4 17.6 Z R 6.3 17.6 11.4 3 1"),
        ("chess-K", "", "R 11.1 2 1.8 5.6 0.5 R 9.3 3.6 5.4 1.8 0.5 M 12 7 C 17.4 6.6 21 10 16.8 17.4 L 7.2 17.4 C 3 10 6.6 6.6 12 7 Z R 6.3 17.6 11.4 3 1"),
    ];
}
