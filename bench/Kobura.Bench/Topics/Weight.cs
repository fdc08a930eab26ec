using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

/// <summary>What the school yard with 30 students weighs, and each further person who looks different from all others.</summary>
internal sealed class Weight : ITopic
{
    private const int Students = 30;
    private const int Looks = 24;

    public IEnumerable<Row> Measure()
    {
        string fresh = Directory.CreateTempSubdirectory("kobura-bench-").FullName;
        using (var game = new PlayedGame(fresh))
        {
            var world = game.World;
            world.EnterScene("Quessa_QZ");
            game.Play(1f);
            var viewer = world.Create("Viewer").Add<Camera>(static c => c.Order = 1000);
            viewer.Transform.SetPositionAndRotation(new Vector3(1.5f, 2.4f, 1f), Angles.ToRotation(7f, -4f, 0f));

            // The map brings students of its own.
            for (int i = world.All<Mind>().Count(); i < Students; i++)
            {
                world.Spawn("people/student", Place(i));
            }

            game.Play(2f);
            yield return new Row($"The school yard with {Students} students, just there", PlayedGame.Weight(), "MB");

            // The game tidies up once the player has been at rest for a while.
            game.Play(14f);
            yield return new Row("... and after some quiet seconds", PlayedGame.Weight(), "MB", 500);
            double before = game.WeightKept();
            yield return new Row("The same, all cleared away that nobody needs", before, "MB");

            var worn = world.All<Person>().Select(static p => p.Look.Outfit).ToHashSet();
            string[] outfits = [.. world.Catalogue.TemplateNames.Where(n => n.StartsWith("uniforms/", StringComparison.Ordinal) && !worn.Contains(n[9..])).Take(Looks)];
            for (int i = 0; i < outfits.Length; i++)
            {
                world.Spawn(outfits[i], Place(i));
                game.Play(0.1f);
            }

            game.Play(1f);
            double now = PlayedGame.Weight();
            yield return new Row($"Each of {outfits.Length} further looks, made in this run", (now - before) / outfits.Length, "MB");
            yield return new Row("The same, all cleared away that nobody needs", (game.WeightKept() - before) / outfits.Length, "MB", 3);
        }

        Directory.Delete(fresh, recursive: true);
    }

    private static Vector3 Place(int i) => new((i % 6 * 1.6f) - 4f, 0f, 6f + (i / 6 * 2f));
}
