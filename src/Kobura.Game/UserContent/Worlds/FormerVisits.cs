using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>Games before 2027 noted what the player had left standing with each host. Once, these become worlds of theirs.</summary>
[PartOf(Home.Game)]
public sealed class FormerVisits : Manager<FormerVisits>
{
    private const string Folder = FormerFiles.LeftWithHosts;

    protected override void OnWake()
    {
        base.OnWake();
        var worlds = new SaveSlots<WorldRecord>(WorldsMenu.Folder);
        foreach (string name in GameState.Storage.Files(Folder))
        {
            if (PlacedThings.Read(GameState.Storage.TryReadText($"{Folder}/{name}") ?? "") is { Count: > 0 } things)
            {
                worlds.Keep(worlds.FreeName(), BuiltWorld.Of(World, things));
            }
        }

        PlayerFiles.TryDelete(Folder);
    }
}
