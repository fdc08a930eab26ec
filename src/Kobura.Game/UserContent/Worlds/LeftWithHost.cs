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
/// <param name="ground">Where the guest places things there.</param>
/// <param name="land">Where they put up cubes.</param>
internal sealed class LeftWithHost(long me, long host, string map, BuildingGround? ground, CubeGround? land)
{
    private const string Folder = "left-with-hosts";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder);

    private string Things => FileOf(DocumentKind.Things);

    private string Cubes => FileOf(DocumentKind.Cubes);

    /// <summary>With what they had left there on other days, which counts as the host's by now. What they have taken away since they don't want back.</summary>
    public void Note(PlacedThing[] things)
    {
        PlacedThing[] noted = [.. NotedThings];
        if (noted.Length > 0 || things.Length >= GuestsWork.MuchOfThings)
        {
            var left = things.Concat(noted.Where(t => ground?.HasTakenAway(t.Id) != true)).DistinctBy(static t => t.Id);
            GameState.Storage.TryWriteText(Things, PlacedThings.ToText(left.Take(PlacedThings.Most)));
        }
    }

    /// <param name="built">The guest's own cubes; none if they have only changed what they had left there.</param>
    public void Note(IEnumerable<DocumentEntry> built)
    {
        DocumentEntry[] left = [.. built.Select(static c => c with { Maker = 0 }).Concat(NotedCubes).DistinctBy(static c => c.Number)];
        if (left.Length > 0)
        {
            GameState.Storage.TryWriteText(Cubes, CubeText.Write((land?.WithOwn(left) ?? left).Take(DocumentKind.Cubes.Most)));
        }
    }

    /// <summary>Gives the guest what isn't there any more, of what is on a ground that is the host's own now.</summary>
    public void Compare(bool hasThings, bool hasCubes)
    {
        PlacedThing[] things = hasThings && ground is { HidesCreator: false } ? [.. NotedThings] : [];
        if (GuestsWork.IsMuch(things.Count(t => ground!.Things[t.Id] is not { } now || !BuildingGround.IsSame(now, t)), things.Length))
        {
            GuestsWork.Keep(ground!.World, things, static name => $"What you have built there is kept as \"{name}\"");
            GameState.Storage.Delete(Things);
        }

        var cubes = hasCubes && land is not null ? NotedCubes : [];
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
