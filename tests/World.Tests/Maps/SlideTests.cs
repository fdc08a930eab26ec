using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class SlideTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    private static SceneObject Avatar => Game.Player.Avatar.Own(GameState.World)!.Object;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(AllStaticMemberVariable.SCENE_GIRL_QZ_PARTY)]
    [InlineData(AllStaticMemberVariable.SCENE_NAME_MAP_TWO)]
    public void Who_steps_into_the_ring_slides_down_and_leans_to_the_side_they_want(string map)
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QZ;
        World.EnterScene(map);
        World.Run(0.5f);
        var top = World.First<SlideTop>()!.Rider(0f, 0f).At;
        Avatar.Transform.Position = top;
        World.Run(1.5f);
        Assert.False(Engagements.Of(Avatar).Can(Bars.Walking));
        float lean = Lean(Key.D, 0.5f) - Lean(Key.A, 0.8f);
        Assert.InRange(lean, 0.2f, 2f);

        World.Run(12f);
        Assert.True(Engagements.Of(Avatar).Can(Bars.Walking));
        Assert.InRange(top.Y - Avatar.Transform.Position.Y, 2f, 6f);
        Assert.True(Avatar.Get<CharacterBody>() is { Enabled: true, OnGround: true });
        var end = Avatar.Transform.Position;
        World.Input.Press(Key.S);
        World.Run(1f);
        Assert.InRange(Vector3.Distance(end, Avatar.Transform.Position), 0.5f, 4f);
    }

    /// <summary>How high the rider's right side is after some seconds with that key.</summary>
    private float Lean(Key key, float seconds)
    {
        World.Input.Press(key);
        World.Run(seconds);
        World.Input.Release(key);
        return Avatar.Transform.Right.Y;
    }
}
