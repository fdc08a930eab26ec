/*
 * Keeps the local copy of the loyalty points and runs purchases with them. Offer compares the
 * price with that copy and asks the player, and the buy action can then call Buy, which sends the
 * request. The balance changes through Take, with the number that the server replied, and is never
 * reduced by a price here.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Economy;

/// <summary>The player's loyalty points. The server knows the balance and all prices.</summary>
public static class Purse
{
    /// <param name="collected">All points that the player has ever received; null if unchanged.</param>
    public static void Take(int balance, int? collected = null)
    {
        AllStaticMemberVariable.PLAYER_LOYALTY = balance;
        // Null keeps the old total, as spending doesn't change what was ever received.
        AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED = collected ?? AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED;
        SaveGame.Instance.updateLoyaltyToken();
    }

    public static void Offer(World world, string question, string told, int price, Action buy)
    {
        int balance = AllStaticMemberVariable.PLAYER_LOYALTY;
        // A price equal to the balance is affordable.
        if (price > balance)
        {
            world.Interface.Ask(
                "You need more loyalty points", $"It costs {price}, and you have {balance}. There are new ones for you every few hours.",
                "Get some", () => SideMenu.Open(world, MenuDoor.FindMoreMenuEntry("loyalty")), "Not now");
        }
        else
        {
            world.Interface.Ask(question, told, "Buy it", buy, "Not yet");
        }
    }

    /// <param name="func">Action with the reply OK†message†balance, or FAIL†message.</param>
    public static void Buy(Component owner, string func, ExtraParam[] fields, Action<bool> done)
    {
        // Runs on the world and not on the owner, so the new balance is stored even if the menu
        // closes during the request.
        owner.World.Routines.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            var asked = WebApi.Ask(func, fields);
            yield return Wait.For(asked);
            var reply = asked.Result;
            // If the balance can't be read, the old one stays, but done still gets true for an OK
            // reply.
            if (reply.IsOk && int.TryParse(reply[2], CultureInfo.InvariantCulture, out int balance))
            {
                Take(balance);
            }

            // A destroyed owner gets neither the notice nor done, so work that must happen after a
            // purchase can't rest on done alone.
            if (!owner.IsDestroyed)
            {
                Tell(owner.World, reply);
                done(reply.IsOk);
            }
        }
    }

    private static void Tell(World world, ApiReply reply)
    {
        if (reply.IsOk)
        {
            AudioManagerArchive.Instance.playAudioCashSound();
        }
        else
        {
            AudioManagerArchive.Instance.playAudioFail();
        }

        world.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, reply.IsOk ? Roles.Success : Roles.Failure);
    }
}
