using System.Globalization;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>Converts stickers and mentions. In a text field each is a single character with an icon; in messages it is a tag.</summary>
internal static partial class StickerSigns
{
    /// <summary>
    /// Stands for the "@" of a mention, which everybody can read. A message that begins with a typed "@" goes only to the player whose name follows.
    /// </summary>
    public const char MentionSign = '\uF8FE';

    public const char PhotoSign = '\uF8FF';

    private const int MostStickers = 15;

    // Private characters, which no alphabet uses.
    private const char FirstSticker = '\uE000';

    public static void ShowIn(TextField field) => field.IconOf = static c => IsSign(c) ? $"sprite-{c - FirstSticker}" : c == PhotoSign ? "picture" : c == MentionSign ? "person" : null;

    public static void Add(TextField field, int sticker)
    {
        if (field.Text.Length < field.MostLetters && field.Text.Count(IsSign) < MostStickers)
        {
            field.Text += (char)(FirstSticker + sticker);
        }
    }

    public static string ToTags(string written) =>
        string.Concat(written.Select(static c => IsSign(c) ? Stickers.Tag(c - FirstSticker) : c == MentionSign ? "<b>@</b>" : c == PhotoSign ? "" : c.ToString()));

    /// <summary>Moves stickers and a photo from before "@Ann: hi" to the end. Otherwise the message would go to everybody.</summary>
    public static string PutNameFirst(string written) => SignsBeforeName().Replace(written, "$2 $1");

    public static string FromTags(string text) => Tag().Replace(text, static tag =>
        int.TryParse(tag.Groups[1].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number < GameIcons.StickerCount
            ? ((char)(FirstSticker + number)).ToString()
            : tag.Value);

    private static bool IsSign(char c) => c >= FirstSticker && c < FirstSticker + GameIcons.StickerCount;

    [GeneratedRegex(@"^([\s\uE000-\uF8FD\uF8FF\p{So}\p{Cs}\p{Cf}\p{Mn}]+)([@＠].*)\z", RegexOptions.Singleline)]
    private static partial Regex SignsBeforeName();

    [GeneratedRegex("<sprite index=\"?(\\d+)\"?>")]
    private static partial Regex Tag();
}
