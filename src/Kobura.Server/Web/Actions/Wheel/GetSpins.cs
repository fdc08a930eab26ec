using System.Globalization;
using Kobura.Protocol.Economy;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>The slots of the wheel. Reply: for each slot "1" if the player has it, else "0".</summary>
[ReadsOnly]
public sealed class GetSpins(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var owned = await db.Owned(ask.Player.Id, Possession.Wheel);
        return Reply.Fields(Enumerable.Range(1, WheelSlot.All.Count).Select(slot => owned.Contains(slot.ToString(CultureInfo.InvariantCulture)) ? "1" : "0"));
    }
}
