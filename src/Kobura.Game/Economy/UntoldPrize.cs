using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>A prize that the server has given, but the player hasn't seen yet.</summary>
public static class UntoldPrize
{
    public static void Tell(Component owner) => WebApi.Ask(owner, "getUntoldPrize", null, reply =>
    {
        if (reply is { IsOk: true, Message.Length: > 0 })
        {
            owner.World.Interface.Notice(reply.Message, Roles.Success);
        }
    });

    /// <summary>Asking for the prize also removes it from the server.</summary>
    public static void MarkAsTold() => _ = WebApi.Ask("getUntoldPrize");
}
