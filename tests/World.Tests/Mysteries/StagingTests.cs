/*
 * Runs a QVR_MovieLikeScene in a fixture created with bodies, asks it for scene 3 and then for
 * scene 7, and checks who is in the world afterwards. Finally the stage object is destroyed and
 * its people have to go with it.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Mysteries;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Mysteries;

public sealed class StagingTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue(), hasBodies: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void People_show_once_they_are_dressed_and_go_when_another_scene_is_asked_for()
    {
        Assert.Equal(QVR_AnimatorManager.MyAnimators.Count, QVR_AnimatorManager.MyAnimators.Values.Distinct().Count());
        var stage = _game.World.Create("Stage").Add<QVR_MovieLikeScene>();
        stage.makeIt(3);
        Assert.True(_game.World.RunUntil(() => stage.People.Count > 0, 60f));
        stage.makeIt(7);
        // Being listed is not enough: each person must also have reached height zero or more. The
        // names are compared in order after that.
        Assert.True(_game.World.RunUntil(() => stage.HasAllPeople && stage.People.All(static p => p.Transform.Position.Y >= 0f), 60f));
        Assert.Equal(["Zuzo Zozev", "Unknown Girl"], _game.World.All<Person>().Select(static p => p.Object.Name));
        stage.Object.Destroy();
        Assert.True(_game.World.RunUntil(() => !_game.World.All<Person>().Any(), 5f));
    }
}
