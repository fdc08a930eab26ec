using System.Globalization;
using System.Security.Cryptography;
using Kobura.Protocol.Economy;
using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Spends a spin and draws a slot of the wheel. A slot that the player lacks is won, with its prize. Reply: OK†slot
/// (from 1)†spins left†"1" if the slot is new†loyalty points†loyalty points ever collected; or NOT_ENOUGH_SPINS†.
/// </summary>
[Once]
public sealed class SpinWheel(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var player = ask.Player;
        if (!Purse.Pay(player, Currency.Spins, 1))
        {
            return UnlockSpin.NoSpins;
        }

        var slot = WheelSlot.All[RandomNumberGenerator.GetInt32(WheelSlot.All.Count)];
        string key = Text(slot.Number);
        bool isNew = !await db.Owns(player.Id, Possession.Wheel, key);
        player.DrawnSlot = isNew ? slot.Number : 0;
        if (isNew)
        {
            db.Give(player.Id, Possession.Wheel, key);
            GivePoints(player, slot);
            player.Untold = slot.Prize switch
            {
                WheelPrize.Frame => $"Picture frame won: {slot.Amount}",
                WheelPrize.Loyalty => $"Loyalty points won: {slot.Amount}",
                WheelPrize.Light => $"Colours for the light of your blaster won: {slot.Amount}",
                WheelPrize.Paint => $"Extra paint in each box won: {slot.Amount}",
                _ => $"Unlock points won: {slot.Amount}",
            };
        }

        return Reply.Ok(key, Text(player.Spins), isNew ? "1" : "0", Text(player.Loyalty), Text(player.LoyaltyTotal));
    }

    /// <summary>Prizes other than points need nothing here: owning the slot unlocks them.</summary>
    private static void GivePoints(Player player, WheelSlot slot)
    {
        if (slot.Prize is WheelPrize.Loyalty or WheelPrize.Points)
        {
            Purse.Earn(player, slot.Prize == WheelPrize.Loyalty ? Currency.Loyalty : Currency.Points, slot.Amount);
        }
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
