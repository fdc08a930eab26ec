using Kobura.Server.Social.Contests;

namespace Kobura.Server.Web.Actions;

internal static class ContestFields
{
    /// <summary>The contest whose number stands in the field "fashionID".</summary>
    public static Contest Contest(this Ask ask) => new(ask.Number("fashionID", 1, Social.Contests.Contest.Open.Id + 1));

    /// <summary>The number of a look in the field "outfitID".</summary>
    public static long ContestLook(this Ask ask) => ask.Number("outfitID", int.MinValue, int.MaxValue);
}
