using System.Globalization;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>Converts stickers and mentions. In a text field each is a single character with an icon; in messages it is a tag.</summary>
internal static partial class StickerSigns
{
    /// <summary>Can't be typed: a message that begins with a usual "@" goes to that player alone.</summary>
    public const char At = '\uF8FE';

    public const char Photo = '\uF8FF';

    private const int MostStickers = 15;

    // Private characters, which no alphabet uses.
    private const char First = '\uE000';

    public static void ShowIn(TextField field) => field.IconOf = static c => IsSign(c) ? $"sprite-{c - First}" : c == Photo ? "picture" : c == At ? "person" : null;

    public static void Add(TextField field, int sticker)
    {
        if (field.Text.Length < field.MostLetters && field.Text.Count(IsSign) < MostStickers)
        {
            field.Text += (char)(First + sticker);
        }
    }

    public static string ToTags(string written) =>
        string.Concat(written.Select(static c => IsSign(c) ? Stickers.Tag(c - First) : c == At ? "<b>@</b>" : c == Photo ? "" : c.ToString()));

    /// <summary>Moves a sticker from before "@Ann: hi" to the end. Otherwise the message would go to everybody.</summary>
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
