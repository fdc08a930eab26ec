using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// Converts the buildings that the player left with each host into worlds, once. Older versions of the game saved them differently.
/// </summary>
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
                worlds.SaveIfPossible(worlds.FreeName(), BuiltWorld.Of(World, things));
            }
        }

        PlayerFiles.TryDelete(Folder);
    }
}
