using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>Shows prizes that the player hasn't seen. The server gives a prize before the wheel stops, and remembers it until it was shown.</summary>
public static class UntoldPrize
{
    public static void Tell(Component owner) => WebApi.Ask(owner, "getUntoldPrize", null, reply =>
    {
        if (reply is { IsOk: true, Message.Length: > 0 })
        {
            owner.World.Interface.Notice(reply.Message, Roles.Success);
        }
    });

    /// <summary>Tells the server that the player has seen the prize.</summary>
    public static void Forget() => _ = WebApi.Ask("getUntoldPrize");
}
