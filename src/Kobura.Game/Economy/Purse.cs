using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Economy;

/// <summary>
/// The player's loyalty points. The server knows the balance and all prices; its replies contain the new balance.
/// </summary>
public static class Purse
{
    /// <summary>Stores the new balance from the server, also for starts without a server.</summary>
    /// <param name="balance">Points that the player can spend.</param>
    /// <param name="collected">All points that the player has ever received; null if unchanged.</param>
    public static void Take(int balance, int? collected = null)
    {
        AllStaticMemberVariable.PLAYER_LOYALTY = balance;
        AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED = collected ?? AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED;
        SaveGame.Instance.updateLoyaltyToken();
    }

    /// <summary>Asks before a purchase. If the player has too few points, a message tells how to get more.</summary>
    /// <param name="told">What the player gets for the price.</param>
    public static void Offer(World world, string question, string told, int price, Action buy)
    {
        int balance = AllStaticMemberVariable.PLAYER_LOYALTY;
        if (price > balance)
        {
            world.Interface.Ask(
                "You need more loyalty points", $"It costs {price}, and you have {balance}. There are new ones for you every few hours.",
                "Get some", () => SideMenu.Open(world, MenuDoor.To("loyalty")), "Not now");
        }
        else
        {
            world.Interface.Ask(question, told, "Buy it", buy, "Not yet");
        }
    }

    /// <summary>Buys something with a web action and tells the player the result. The new balance is stored even if the screen has closed.</summary>
    /// <param name="owner">Component that sells. Once it is gone, no message appears and <paramref name="done"/> isn't called.</param>
    /// <param name="func">Action with the reply OK†message†balance, or FAIL†message.</param>
    /// <param name="done">Called with whether the purchase succeeded.</param>
    public static void Buy(Component owner, string func, ExtraParam[] fields, Action<bool> done)
    {
        owner.World.Routines.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            var asked = WebApi.Ask(func, fields);
            yield return Wait.For(asked);
            var reply = asked.Result;
            if (reply.IsOk && int.TryParse(reply[2], CultureInfo.InvariantCulture, out int balance))
            {
                Take(balance);
            }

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

        world.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.Trouble, reply.IsOk ? Roles.Success : Roles.Failure);
    }
}
