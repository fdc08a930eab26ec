using System.Globalization;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>In fields to write in, a sticker is a single character that looks like it. On its way to others it is a tag, and so is who is mentioned.</summary>
internal static partial class StickerSigns
{
    /// <summary>Stands before the name of a mentioned player. It can't be typed: a message that begins with a usual "@" goes to that player alone.</summary>
    public const char At = '\uF8FE';

    /// <summary>Stands for the photo that goes along with a message.</summary>
    public const char Photo = '\uF8FF';

    /// <summary>Stickers in one text.</summary>
    private const int MostStickers = 15;

    // None of the world's letters stands from here on.
    private const char First = '\uE000';

    /// <summary>Has a field show stickers as they look.</summary>
    public static void ShowIn(TextField field) => field.IconOf = static c => IsSign(c) ? $"sprite-{c - First}" : c == Photo ? "picture" : c == At ? "person" : null;

    /// <summary>Writes a sticker behind what stands in the field, if there is room for it.</summary>
    public static void Add(TextField field, int sticker)
    {
        if (field.Text.Length < field.MostLetters && field.Text.Count(IsSign) < MostStickers)
        {
            field.Text += (char)(First + sticker);
        }
    }

    public static string ToTags(string written) =>
        string.Concat(written.Select(static c => IsSign(c) ? Stickers.Tag(c - First) : c == At ? "<b>@</b>" : c == Photo ? "" : c.ToString()));

    /// <summary>A sticker or a drawn sign before "@Ann: hi" doesn't make it one for everybody: it stands at the end then.</summary>
    public static string NameFirst(string written) => Led().Replace(written, "$2 $1");

    public static string FromTags(string text) => Tag().Replace(text, static tag =>
        int.TryParse(tag.Groups[1].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number < GameIcons.StickerCount
            ? ((char)(First + number)).ToString()
            : tag.Value);

    private static bool IsSign(char c) => c >= First && c < First + GameIcons.StickerCount;

    [GeneratedRegex(@"^([\s\uE000-\uF8FD\p{So}\p{Cs}\p{Cf}\p{Mn}]+)([@＠].*)\z", RegexOptions.Singleline)]
    private static partial Regex Led();

    [GeneratedRegex("<sprite index=\"?(\\d+)\"?>")]
    private static partial Regex Tag();
}
