using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>The server gives a prize before its picture comes to rest. It remembers it until the player was told.</summary>
public static class UntoldPrize
{
    /// <summary>Tells of a prize of the last run whose picture never ended.</summary>
    public static void Tell(Component owner) => WebApi.Ask(owner, "getUntoldPrize", null, reply =>
    {
        if (reply is { IsOk: true, Message.Length: > 0 })
        {
            owner.World.Interface.Notice(reply.Message, Roles.Success);
        }
    });

    /// <summary>The player has seen it.</summary>
    public static void Forget() => _ = WebApi.Ask("getUntoldPrize");
}
