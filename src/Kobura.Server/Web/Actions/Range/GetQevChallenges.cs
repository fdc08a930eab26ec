using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Web.Actions;

/// <summary>What one can try with the straw puppets: a list to read. Nothing is paid for it.</summary>
[ReadsOnly]
public sealed class GetQevChallenges : WebAction
{
    private static readonly string List = Reply.Record(new
    {
        jsonQevChallenges = TextTable.Read("puppet-challenges", "server").Rows.Select(static r => new
        {
            id = Int(r[0]),
            challenge_name = r[1],
            challenge_description = r[2],
            difficulty = Int(r[3]),
            gold_coins_reward = 0,
            silver_coins_reward = 0,
            fk_qev_map_id = Int(r[4]),
            weapon = r[5],
            npc_key = r[6],
        }),
    });

    public override Task<string> Run(Ask ask) => Task.FromResult(List);

    private static int Int(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
