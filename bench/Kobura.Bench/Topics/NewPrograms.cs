/*
 * Plays three scenes in one game and reports by how much the window's count of programs grows. In
 * a scene the first row covers three seconds of play after arrival; then an added camera looks
 * round from up to 40 places, at 11 and again at 22 o'clock. The game and its count carry over
 * from scene to scene, so a row shows growth since its own starting count and depends on what ran
 * before.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Start;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Counts the shader programs that are compiled during play.</summary>
[Counts("programs")]
internal sealed class NewPrograms : ITopic
{
    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Path.Combine(Path.GetTempPath(), "kobura-bench-programs"));
        var world = game.World;
        foreach (string scene in (string[])[AllStaticMemberVariable.SCENE_GIRL_QZ, AllStaticMemberVariable.SCENE_NAME_STORY_MODE, "!_Scene_Map_Two"])
        {
            LoadingScene.Go(scene);
            Patience.Until(() => world.ActiveScene.Name == scene && !world.Get<Graphics>().IsPictureFrozen, game.Show);

            int before = game.Window.Programs;
            game.Play(3f);
            yield return new Row($"{scene}: made in the first seconds", game.Window.Programs - before, "", 0);

            var eye = world.Create("Viewer").Add<Camera>(static c => c.Order = 1000).Transform;
            foreach (float hour in (float[])[11f, 22f])
            {
                before = game.Window.Programs;
                SchoolClock.Instance.PassTo(hour);
                foreach (var place in world.All<Place>().Take(40).ToArray())
                {
                    // Four quarter turns, at 0, 90, 180 and 270 degrees, with one shown frame for
                    // each direction.
                    for (int turn = 0; turn < 4; turn++)
                    {
                        eye.SetPositionAndRotation(place.Transform.Position + new Vector3(0f, 1.6f, 0f), Angles.ToRotation(0f, turn * 90f, 0f));
                        game.Show();
                    }
                }

                yield return new Row($"{scene}: looking round at {hour:0} o'clock", game.Window.Programs - before, "", 0);
            }
        }
    }
}
