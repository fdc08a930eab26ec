using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// What a guest has left standing in a host's own land. It is there only as long as the host wants it: who comes back on another day and finds much of it gone
/// has it among their own worlds and lands, and so has who is put out or doesn't come back. A little each day is much after some weeks.
/// </summary>
/// <param name="me">Account of the guest.</param>
/// <param name="host">That of the host.</param>
/// <param name="map">Scene of the map, of which each has its own land.</param>
/// <param name="ground">Where the guest places things there.</param>
/// <param name="land">Where they put up cubes.</param>
internal sealed class LeftWithHost(long me, long host, string map, BuildingGround? ground, CubeGround? land)
{
    private const string Folder = "left-with-hosts";

    /// <summary>Days after which a host may never let the guest in again.</summary>
    private const int Long = 14;

    [Listed]
    private static readonly KeptFiles Kept = new(Folder);

    private string Things => FileOf(DocumentKind.Things);

    private string Cubes => FileOf(DocumentKind.Cubes);

    /// <summary>Whether the guest has taken some of it away. So it was there, though perhaps not as they had left it.</summary>
    public bool IsTouched => (ground is { HasClearedUp: true } && ThingsIn(Things).Any(t => ground.HasTakenAway(t.Id)))
        || (land is { HasClearedUp: true } && CubesIn(Cubes).Exists(c => land.HasTakenAway(c.Number)));

    /// <summary>Gives the guest what they had left with other hosts to whom they haven't come back for long, also on servers that may be gone for good.</summary>
    /// <param name="host">In whose own land they are; 0 if it is nobody's.</param>
    public static void GiveOld(World world, long me, long host)
    {
        string mine = $"{GameState.ServerMark}{me} ";
        foreach (string name in GameState.Storage.Files(Folder).Where(f => IsOfAnotherServer(f)
            || (f.StartsWith(mine, StringComparison.Ordinal) && !f.StartsWith($"{mine}{host} ", StringComparison.Ordinal))))
        {
            string file = $"{Folder}/{name}";
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(GameState.Storage.FullPath(file)) > TimeSpan.FromDays(Long))
            {
                Give(world, file);
                if (GameState.Storage.TryReadText(file) is not null)
                {
                    // So little was only a try.
                    PlayerFiles.TryDelete(file);
                }
            }
        }
    }

    /// <summary>
    /// With what they had left there on other days, as it was then: it counts as the host's by now, who may have made something else of it meanwhile. What they
    /// have changed or taken away since they don't want back.
    /// </summary>
    public void Note(PlacedThing[] things)
    {
        PlacedThing[] noted = [.. ThingsIn(Things)];
        if (noted.Length + things.Length > 0)
        {
            var left = noted.Where(IsWanted).Concat(things).DistinctBy(static t => t.Id);
            GameState.Storage.TryWriteText(Things, PlacedThings.ToText(left.Take(PlacedThings.Most)));
        }
    }

    public void Note(IReadOnlyDictionary<long, byte> built)
    {
        var noted = CubesIn(Cubes);
        if (noted.Count + built.Count > 0)
        {
            var left = built.Select(static c => new DocumentEntry(c.Key, 0, [c.Value]))
                .Concat(noted.Where(c => !built.ContainsKey(c.Number) && IsWanted(c)));
            GameState.Storage.TryWriteText(Cubes, CubeText.Write(left.Take(DocumentKind.Cubes.Most)));
        }
    }

    /// <summary>The guest has just got these. If all that they had left there is among them, just as it was, they don't get it a second time.</summary>
    public void Forget(PlacedThing[] given)
    {
        var all = given.ToDictionary(static t => t.Id);
        if (ThingsIn(Things).ToArray() is { Length: > 0 } noted && noted.Where(IsWanted).All(t => all.TryGetValue(t.Id, out var same) && BuildingGround.IsSame(same, t)))
        {
            PlayerFiles.TryDelete(Things);
        }
    }

    public void Forget(IReadOnlyDictionary<long, byte> given)
    {
        if (CubesIn(Cubes) is { Count: > 0 } noted && noted.Where(IsWanted).All(c => given.GetValueOrDefault(c.Number) == c.Value[0]))
        {
            PlayerFiles.TryDelete(Cubes);
        }
    }

    /// <summary>Gives the guest what isn't there any more, of what is on a ground that is the host's own now.</summary>
    public void Compare(bool hasThings, bool hasCubes)
    {
        PlacedThing[] things = hasThings && ground is { HidesCreator: false } ? [.. ThingsIn(Things)] : [];
        if (GuestsWork.IsMuch(things.Count(t => ground!.Things[t.Id] is not { } now || !BuildingGround.IsSame(now, t)), things.Length))
        {
            Give(ground!.World, Things);
        }

        var cubes = hasCubes && land is not null ? CubesIn(Cubes) : [];
        if (GuestsLand.IsMuch(cubes.Count(c => !GuestsLand.IsSame(c.Value[0], land!.Cubes[c.Number])), cubes.Count))
        {
            Give(land!.World, Cubes);
        }
    }

    /// <summary>Gives the guest all of it, if that is more than a try.</summary>
    public void Give(World world)
    {
        Give(world, Things);
        Give(world, Cubes);
    }

    private bool IsWanted(PlacedThing noted) => ground is null || !(ground.HasTakenAway(noted.Id) || ground.HasMadeNow(noted.Id));

    private bool IsWanted(DocumentEntry noted) => land?.HasTakenAway(noted.Number) != true;

    private static bool IsOfAnotherServer(string name) => name[..(name.IndexOf('@') + 1)] != GameState.ServerMark;

    private static void Give(World world, string file)
    {
        if (ThingsIn(file).ToArray() is { Length: >= GuestsWork.MuchOfThings } things)
        {
            GuestsWork.Keep(world, things, static name => $"What you have built there is kept as \"{name}\"");
        }
        else if (CubesIn(file) is { Count: >= GuestsLand.Much } cubes)
        {
            // A sister may have built it, and whoever did gets it there, too.
            string builder = file[(Folder.Length + 1)..(file.IndexOf(' ') + 1)];
            WaitingLands.Add(CubeText.Write(cubes), null, IsOfAnotherServer(builder) ? [builder] : []);
        }
        else
        {
            // It may yet become more, or somebody else has it open.
            return;
        }

        PlayerFiles.TryDelete(file);
    }

    private static IEnumerable<PlacedThing> ThingsIn(string file) => PlacedThings.Read(GameState.Storage.TryReadText(file) ?? "") ?? [];

    private static List<DocumentEntry> CubesIn(string file) => CubeText.Read(GameState.Storage.TryReadText(file) ?? "") ?? [];

    private string FileOf(DocumentKind kind) => $"{Folder}/{GameState.ServerMark}{me} {host} {map} {kind.Name}";
}
