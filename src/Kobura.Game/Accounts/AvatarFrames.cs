/*
 * Supplies the frame pictures, painting each on a worker thread when it is first asked for. The
 * number alone decides pattern and colors, so no image has to be stored.
 */
using System.Collections.Concurrent;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Accounts;

/// <summary>Round frames for players' pictures, numbered from 1; 0 is none.</summary>
public static class AvatarFrames
{
    public const int Count = 87;

    public const float OpeningShare = 0.74f;

    private static readonly (string Main, string Second)[] Colors =
    [
        ("#E8618C", "#FFC9DA"), ("#3FA7D6", "#FFE08A"), ("#4DB58A", "#F7C548"), ("#8C6FD6", "#F3B5D9"),
        ("#F2A541", "#C9503F"), ("#2F4A7C", "#F9D65C"), ("#D9566E", "#9ADBC8"), ("#6B4A3A", "#F1C9A0"),
    ];

    private static readonly ConcurrentDictionary<int, Task<Texture>> Painted = [];

    /// <summary>
    /// Returns null outside 1 to 87. The task itself is cached, so callers that ask while it is
    /// still painting wait for the same one.
    /// </summary>
    public static Task<Texture>? Get(int frame) =>
        frame is < 1 or > Count ? null : Painted.GetOrAdd(frame, static f => Task.Run(() => new Texture(Paint(f), AllStaticMemberVariable.getAvatarFrameUrl(f))));

    private static Picture Paint(int frame)
    {
        // Frame 1 gives pattern 0 with the first color pair. All patterns are used once before the
        // next pair begins, and after the eighth pair the colors start over.
        var (colors, pattern) = Math.DivRem(frame - 1, FramePainter.Patterns.Count);
        var (main, second) = Colors[colors % Colors.Length];
        return FramePainter.Paint(pattern, Color.FromHex(main), Color.FromHex(second));
    }
}
