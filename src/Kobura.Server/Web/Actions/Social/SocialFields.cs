using System.Globalization;

namespace Kobura.Server.Web.Actions;

internal static class SocialFields
{
    /// <summary>The account's number in a field. Doesn't check whether the account exists.</summary>
    public static long Account(this Ask ask, string field = "player") =>
        long.TryParse(ask.Text(field), NumberStyles.None, CultureInfo.InvariantCulture, out long id) ? id : throw new Refusal("There is no such player");
}
