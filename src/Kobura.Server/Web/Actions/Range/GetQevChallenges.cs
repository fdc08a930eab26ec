/*
 * Serves the same list to each player, read from a text table and kept as finished JSON.
 */
using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Web.Actions;

/// <summary>Suggestions for practice with the straw puppets. They bring no reward.</summary>
[ReadsOnly]
public sealed class GetQevChallenges : WebAction
{
    /// <summary>
    /// Built once for the class, so requests don't read the table again. Column 2 must hold a whole
    /// number, or int.Parse throws.
    /// </summary>
    private static readonly string List = Reply.Record(new
    {
        jsonQevChallenges = TextTable.Read("puppet-challenges", "server").Rows.Select(static r => new
        {
            challenge_name = r[0],
            challenge_description = r[1],
            difficulty = int.Parse(r[2], CultureInfo.InvariantCulture),
            weapon = r[3],
            npc_key = r[4],
        }),
    });

    public override Task<string> Run(Ask ask) => Task.FromResult(List);
}
