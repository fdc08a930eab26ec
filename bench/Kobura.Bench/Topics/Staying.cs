using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

/// <summary>Measures the memory that stays in use after many changes of scene, and after many changes of outfit.</summary>
[Counts("staying")]
internal sealed class Staying : ITopic
{
    private const int Rounds = 5;
    private const int Outfits = 50;

    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Path.Combine(Path.GetTempPath(), "kobura-bench"));
        var world = game.World;
        string[] scenes = ["Quessa_QZ", AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN(), "!_Scene_Map_Two", "Quessa_QZ"];
        LeastKept();
        double first = LeastKept();
        yield return new Row($"School, menu, island and back, {Rounds} times more", LeastKept() - first, "MB more", 10);

        var person = world.All<Person>().First();
        string[] outfits = [.. world.Catalogue.TemplateNames.Where(static n => n.StartsWith("uniforms/", StringComparison.Ordinal)).Take(Outfits)];
        double before = Kept();
        foreach (string outfit in outfits)
        {
            person.Look = person.Look with { Outfit = outfit[9..] };
            game.Play(0.2f);
        }

        yield return new Row($"Wearing {outfits.Length} outfits one after the other", Kept() - before, "MB more", 20);

        // What is kept also depends on the hour and the students' looks, so a single round tells little.
        double LeastKept() => Enumerable.Range(0, Rounds).Min(_ =>
        {
            foreach (string scene in scenes)
            {
                world.EnterScene(scene);
                game.Play(0.4f);
            }

            return Kept();
        });

        // The game frees recent looks only after a while.
        double Kept()
        {
            world.Run(60f);
            return game.KeptMegabytes();
        }
    }
}
