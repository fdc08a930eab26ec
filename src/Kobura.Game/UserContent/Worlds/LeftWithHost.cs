using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// What a guest has left standing in a host's own land. It is there only as long as the host wants it: who comes back on another day and finds much of it gone
/// has it among their own worlds and lands.
/// </summary>
/// <param name="me">Account of the guest.</param>
/// <param name="host">That of the host.</param>
/// <param name="map">Scene of the map, of which each has its own land.</param>
internal sealed class LeftWithHost(long me, long host, string map)
{
    private const string Folder = "left-with-hosts";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder);

    private string Things => FileOf(DocumentKind.Things);

    private string Cubes => FileOf(DocumentKind.Cubes);

    /// <summary>With what they had left there on other days, which counts as the host's by now.</summary>
    public void Note(IEnumerable<PlacedThing> things) =>
        GameState.Storage.TryWriteText(Things, PlacedThings.ToText(things.Concat(NotedThings).DistinctBy(static t => t.Id).Take(PlacedThings.Most)));

    /// <param name="land">All of it, in which the guest's own cubes have no other maker.</param>
    public void Note(string land) => GameState.Storage.TryWriteText(Cubes, land);

    /// <summary>Gives the guest what isn't there any more. Null stands for a ground that isn't the host's own now.</summary>
    public void Compare(BuildingGround? ground, CubeGround? land)
    {
        PlacedThing[] things = ground is null ? [] : [.. NotedThings];
        if (GuestsWork.IsMuch(things.Count(t => ground!.Things[t.Id] is not { } now || !BuildingGround.IsSame(now, t)), things.Length))
        {
            GuestsWork.Keep(ground!.World, things, static name => $"What you have built there is kept as \"{name}\"");
            GameState.Storage.Delete(Things);
        }

        string noted = land is null ? "" : GameState.Storage.TryReadText(Cubes) ?? "";
        DocumentEntry[] own = [.. CubeText.Read(noted)?.Where(static c => c.Maker == 0) ?? []];
        if (own.Count(c => land!.Cubes[c.Number] == c.Value[0]) < own.Length / 2)
        {
            WaitingLands.Add(noted);
            GameState.Storage.Delete(Cubes);
        }
    }

    private IEnumerable<PlacedThing> NotedThings => PlacedThings.Read(GameState.Storage.TryReadText(Things) ?? "") ?? [];

    private string FileOf(DocumentKind kind) => $"{Folder}/{GameState.ServerMark}{me} {host} {map} {kind.Name}";
}
