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

    /// <summary>The same for cubes. What the guest has taken away since they don't want back.</summary>
    public void Note(IEnumerable<DocumentEntry> cubes, CubeGround? land) => GameState.Storage.TryWriteText(Cubes, CubeText.Write(
        cubes.Select(static c => c with { Maker = 0 }).Concat(NotedCubes).DistinctBy(static c => c.Number)
            .Where(c => land?.HasTakenAway(c.Number) != true).Take(DocumentKind.Cubes.Most).OrderBy(static c => c.Number)));

    /// <summary>Gives the guest what isn't there any more. Null stands for a ground that isn't the host's own now.</summary>
    public void Compare(BuildingGround? ground, CubeGround? land)
    {
        PlacedThing[] things = ground is null ? [] : [.. NotedThings];
        if (GuestsWork.IsMuch(things.Count(t => ground!.Things[t.Id] is not { } now || !BuildingGround.IsSame(now, t)), things.Length))
        {
            GuestsWork.Keep(ground!.World, things, static name => $"What you have built there is kept as \"{name}\"");
            GameState.Storage.Delete(Things);
        }

        var cubes = land is null ? [] : NotedCubes;
        if (cubes.Count(c => land!.Cubes[c.Number] == c.Value[0]) < cubes.Count / 2)
        {
            WaitingLands.Add(CubeText.Write(cubes));
            GameState.Storage.Delete(Cubes);
        }
    }

    private IEnumerable<PlacedThing> NotedThings => PlacedThings.Read(GameState.Storage.TryReadText(Things) ?? "") ?? [];

    private List<DocumentEntry> NotedCubes => CubeText.Read(GameState.Storage.TryReadText(Cubes) ?? "") ?? [];

    private string FileOf(DocumentKind kind) => $"{Folder}/{GameState.ServerMark}{me} {host} {map} {kind.Name}";
}
