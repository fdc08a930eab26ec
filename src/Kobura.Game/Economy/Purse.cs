using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Economy;

/// <summary>
/// The player's loyalty points. The server gives them, knows all prices and takes them; its replies have the new balance.
/// </summary>
public static class Purse
{
    /// <summary>The balance as the server told it just now. It is kept for starts without the server.</summary>
    /// <param name="balance">What the player can spend.</param>
    /// <param name="collected">All that the player ever got; null if that hasn't changed.</param>
    public static void Take(int balance, int? collected = null)
    {
        AllStaticMemberVariable.PLAYER_LOYALTY = balance;
        AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED = collected ?? AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED;
        SaveGame.Instance.updateLoyaltyToken();
    }

    /// <summary>Asks before something is bought. With too little the player is told where more is to be had.</summary>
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

    /// <summary>Buys with that web action and tells the player how it went, once. The new balance holds also after the screen has closed.</summary>
    /// <param name="owner">The selling component; nothing is told once it is gone.</param>
    /// <param name="func">An action that replies OK†message†balance, or FAIL†message.</param>
    /// <param name="fields">What to buy.</param>
    /// <param name="done">Told whether it was bought.</param>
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
