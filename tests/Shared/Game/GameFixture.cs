using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;
using Xunit;

[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly)]

namespace Kobura.GameTests;

/// <summary>A fresh game for one test: an empty world, a folder of its own, and a server whose answers the test sets.</summary>
public sealed class GameFixture : IDisposable
{
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "kobura-" + Guid.NewGuid());

    /// <param name="hasBodies">Whether people get bodies and not only skeletons. The bodies of a map's students take long to make.</param>
    public GameFixture(Catalogue? catalogue = null, IWebRequests? web = null, bool hasBodies = false)
    {
        World = new World(catalogue);
        if (!hasBodies)
        {
            World.Add(new PeopleWorkshop(workers: 0));
        }

        Storage = PrivateStorage.Open(_folder);
        GameState.Reset(World, Storage, web ?? Web);
        GameState.ServerAddress = "http://127.0.0.1";
    }

    public World World { get; }

    public PrivateStorage Storage { get; }

    public PlayedServer Web { get; } = new();

    public void Dispose()
    {
        World.Dispose();
        Storage.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
