/*
 * Reads an account number made of digits alone; a sign, a space, empty text or an overflow is
 * refused.
 */
using System.Globalization;

namespace Kobura.Server.Web.Actions;

internal static class SocialFields
{
    /// <summary>The account may not exist.</summary>
    public static long Account(this Ask ask, string field = "player") =>
        long.TryParse(ask.Text(field), NumberStyles.None, CultureInfo.InvariantCulture, out long id) ? id : throw new Refusal("There is no such player");
}
