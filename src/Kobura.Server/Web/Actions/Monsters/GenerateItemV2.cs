using Kobura.Server.Monsters;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Opens the chest that a beaten monster left, with something for the bag. Stronger monsters leave better things. Field: "monsterLevel".
/// Reply: OK†message, or FAIL†message.
/// </summary>
[Once]
public sealed class GenerateItemV2(Loot loot) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Ok($"You found \"{(await loot.GiveChest(ask.Player, ask.Number("monsterLevel", 0, AddGold.HighestMonsterLevel))).Name}\"");
}
