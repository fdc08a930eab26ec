using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// Converts buildings from the player's visits to other players' rooms into worlds. Only older versions of the game saved these buildings.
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
            string file = $"{Folder}/{name}";
            if (PlacedThings.Read(GameState.Storage.TryReadText(file) ?? "") is not { Count: > 0 } things
                || worlds.SaveIfPossible(worlds.FreeName(), BuiltWorld.Of(World, things)))
            {
                PlayerFiles.TryDelete(file);
            }
        }
    }
}
