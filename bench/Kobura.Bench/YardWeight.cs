using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage.People;

namespace Kobura.Bench;

/// <summary>Measures the memory of the school yard with 30 students, and of each further person with a new look.</summary>
/// <param name="isFirstStart">Whether the game begins with an empty folder and must compile its code.</param>
/// <param name="goal">Most megabytes of the yard after some quiet seconds.</param>
internal abstract class YardWeight(bool isFirstStart, double goal) : ITopic
{
    private const int Students = 30;
    private const int Looks = 24;

    private static readonly string Folder = Path.Combine(Path.GetTempPath(), "kobura-bench-weight");

    public IEnumerable<Row> Measure()
    {
        if (isFirstStart && Directory.Exists(Folder))
        {
            Directory.Delete(Folder, recursive: true);
        }

        using var game = new PlayedGame(Folder);
        var world = game.World;
        world.EnterScene("Quessa_QZ");
        game.Play(1f);
        var viewer = world.Create("Viewer").Add<Camera>(static c => c.Order = 1000);
        viewer.Transform.SetPositionAndRotation(new Vector3(1.5f, 2.4f, 1f), Angles.ToRotation(7f, -4f, 0f));

        for (int i = world.All<Mind>().Count(); i < Students; i++)
        {
            world.Spawn("people/student", Place(i));
        }

        game.Play(2f);
        yield return new Row($"The school yard with {Students} students, just there", PlayedGame.MemoryMegabytes(), "MB");

        // The game tidies up once the player has been at rest for a while.
        game.Play(14f);
        yield return new Row("... and after some quiet seconds", PlayedGame.MemoryMegabytes(), "MB", goal);
        double before = game.KeptMegabytes();
        yield return new Row("The same, all cleared away that nobody needs", before, "MB");

        var worn = world.All<Person>().Select(static p => p.Look.Outfit).ToHashSet();
        string[] outfits = [.. world.Catalogue.TemplateNames.Where(n => n.StartsWith("uniforms/", StringComparison.Ordinal) && !worn.Contains(n[9..])).Take(Looks)];
        for (int i = 0; i < outfits.Length; i++)
        {
            world.Spawn(outfits[i], Place(i));
            game.Play(0.1f);
        }

        game.Play(1f);
        double now = PlayedGame.MemoryMegabytes();
        yield return new Row($"Each of {outfits.Length} further looks, just there", (now - before) / outfits.Length, "MB");
        yield return new Row("The same, all cleared away that nobody needs", (game.KeptMegabytes() - before) / outfits.Length, "MB", 3);
    }

    private static Vector3 Place(int i) => new((i % 6 * 1.6f) - 4f, 0f, 6f + (i / 6 * 2f));
}
