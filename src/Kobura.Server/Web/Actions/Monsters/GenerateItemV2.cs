using Kobura.Server.Monsters;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Opens the chest that a beaten monster left: a surprise for the bag, the better the stronger the monster was. Field: monsterLevel.
/// Reply: OK†message, or FAIL†message.
/// </summary>
public sealed class GenerateItemV2(Loot loot) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await loot.GiveChest(ask.Player, ask.Number("monsterLevel", 0, AddGold.HighestLevel)).ConfigureAwait(false);
        return Reply.Ok("There is a surprise for your bag");
    }
}
