using System.Globalization;
using System.Security.Cryptography;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Spends a spin and draws a slot of the wheel, which then belongs to the player. Reply: OK†slot (from 1)†spins left†"1" if
/// the slot is new; or NOT_ENOUGH_SPINS†.
/// </summary>
public sealed class SpinWheel(KoburaDb db) : WebAction
{
    public const int Slots = 27;

    public override async Task<string> Run(Ask ask)
    {
        var player = ask.Player;
        if (player.Spins < 1)
        {
            return UnlockSpin.NoSpins;
        }

        player.Spins--;
        int slot = RandomNumberGenerator.GetInt32(1, Slots + 1);
        string key = slot.ToString(CultureInfo.InvariantCulture);
        bool isNew = !await db.Owns(player.Id, Possession.Wheel, key).ConfigureAwait(false);
        player.DrawnSlot = isNew ? slot : 0;
        if (isNew)
        {
            db.Give(player.Id, Possession.Wheel, key);
        }

        return Reply.Ok(key, player.Spins.ToString(CultureInfo.InvariantCulture), isNew ? "1" : "0");
    }
}
