using System.Globalization;
using Kobura.Server.Monsters;

namespace Kobura.Server.Web.Actions;

/// <summary>Gives the gold of a beaten monster. Field: "monsterLevel". Reply: OK†amount, or FAIL†message.</summary>
[Once]
public sealed class AddGold(Loot loot) : WebAction
{
    internal const int HighestMonsterLevel = 200;

    public override async Task<string> Run(Ask ask) =>
        Reply.Ok((await loot.GiveGold(ask.Player, ask.Number("monsterLevel", 0, HighestMonsterLevel))).ToString(CultureInfo.InvariantCulture));
}
