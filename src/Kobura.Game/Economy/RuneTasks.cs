/*
 * Holds the rune tasks of a server reply and tells the player if at least one is done but not yet
 * collected; an unreadable reply stays silent.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Economy;

public sealed class RuneTasks
{
    public List<RuneTask> tasks = [];

    public int Waiting => tasks.Count(static t => t is { IsDone: true, IsOwned: false });

    internal static void TellOfCollectableRunes(Component owner) => WebApi.Ask(owner, "getRuneTasks", null, reply =>
    {
        if (Records.TryFromJson<RuneTasks>(reply.Text)?.Waiting > 0)
        {
            owner.World.Interface.Notice("A rune waits for you: start menu, Runes", Roles.Success);
        }
    });
}
