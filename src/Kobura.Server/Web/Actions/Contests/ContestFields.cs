/*
 * Reads the contest fields that several contest actions share.
 */
using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

internal static class ContestFields
{
    /// <summary>
    /// The limit is one past the open contest, so the next one is accepted too.
    /// </summary>
    public static Contest Contest(this Ask ask) => new(ask.Number("fashionID", 1, Social.Contests.Contest.Open.Id + 1));

    public static long ContestLookId(this Ask ask) => ask.Number("outfitID", int.MinValue, int.MaxValue);
}
