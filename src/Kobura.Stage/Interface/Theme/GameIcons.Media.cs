/*
 * Lists the icons for sound, pictures and playback, each as a name with paths for strokes and for
 * fills.
 */
namespace Kobura.Stage.Interface;

public static partial class GameIcons
{
    /// <summary>
    /// Some shapes are repeated and must be changed together: the triangles of "play", "next" and
    /// "previous" are in both strokes and fills, and both sound icons begin with the same outline.
    /// "previous" is "next" mirrored at x = 12, so 14.5 becomes 9.5. The stickers refer to "music"
    /// by name.
    /// </summary>
    private static readonly (string Name, string Strokes, string Fills)[] Media =
    [
        ("sound", "M 3.5 9.5 L 3.5 14.5 L 7 14.5 L 11.5 18.5 L 11.5 5.5 L 7 9.5 Z A 11 12 4.5 -38 38 A 11 12 8.5 -42 42", ""),
        ("sound-off", "M 3.5 9.5 L 3.5 14.5 L 7 14.5 L 11.5 18.5 L 11.5 5.5 L 7 9.5 Z M 15.5 9.5 L 20.5 14.5 M 20.5 9.5 L 15.5 14.5", ""),
        ("music", "M 9 17.5 L 9 6.5 L 19.5 4.5 L 19.5 15.5", "O 6.6 17.5 3.2 O 17.1 15.5 3.2"),
        ("microphone", "R 9 3.5 6 11 3 M 5.5 11.5 C 5.5 19.5 18.5 19.5 18.5 11.5 M 12 17.5 L 12 20.8", ""),
        ("camera", "R 3 7 18 13 3 O 12 13.4 3.6 M 8.3 7 L 9.8 4.2 L 14.2 4.2 L 15.7 7", ""),
        ("video", "R 3 6.5 12.5 11 3 M 15.5 11.5 L 21 8 L 21 16 L 15.5 12.5", ""),
        ("picture", "R 3.5 4.5 17 15 3 M 4 17 L 9 11.5 L 13 15.5 L 15.5 13 L 20 17.5", "O 15.5 9 1.7"),
        ("play", "M 8 5.5 L 18.5 12 L 8 18.5 Z", "M 8 5.5 L 18.5 12 L 8 18.5 Z"),
        ("pause", "", "R 6.5 5 4 14 1.5 R 13.5 5 4 14 1.5"),
        ("stop", "", "R 5.5 5.5 13 13 2.5"),
        ("next", "M 6 6 L 14.5 12 L 6 18 Z M 18.5 6 L 18.5 18", "M 6 6 L 14.5 12 L 6 18 Z"),
        ("previous", "M 18 6 L 9.5 12 L 18 18 Z M 5.5 6 L 5.5 18", "M 18 6 L 9.5 12 L 18 18 Z"),
        ("record", "O 12 12 8.5", "O 12 12 4.5"),
    ];
}
