using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.UserContent;

/// <summary>What the player pays with loyalty points. The server knows the prices and takes them; its reply has the new balance.</summary>
public static class Purse
{
    /// <summary>Buys with that web action and tells the player how it went, once.</summary>
    /// <param name="owner">Whoever sells; nothing is told once it is gone.</param>
    /// <param name="func">An action that replies OK†message†balance, or FAIL†message.</param>
    /// <param name="fields">What to buy.</param>
    /// <param name="done">Told whether it was bought.</param>
    public static void Buy(Component owner, string func, ExtraParam[] fields, Action<bool> done) => WebApi.Ask(owner, func, fields, reply =>
    {
        if (reply.IsOk && int.TryParse(reply[2], CultureInfo.InvariantCulture, out int balance))
        {
            AllStaticMemberVariable.PLAYER_LOYALTY = balance;
        }

        if (reply.IsOk)
        {
            AudioManagerArchive.Instance.playAudioSucess();
        }
        else
        {
            AudioManagerArchive.Instance.playAudioFail();
        }

        owner.World.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.Trouble, reply.IsOk ? Roles.Success : Roles.Failure);
        done(reply.IsOk);
    });
}
