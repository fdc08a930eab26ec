/*
 * Visits maps as a player does: entering, sitting down, riding the big wheel, leaving and coming
 * back to the last position. Enter and Leave wrap the way in and the way out through the start
 * menu, and Press gives a short tap of a key. What is remembered between visits lies in the save's
 * configuration, so the order of visits within a test matters: a position is saved by leaving and
 * offered at the next entry.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class MapVisitTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    /// <summary>
    /// Looked up by name at each use, so after a change of scene it gives the avatar of the new one
    /// and not a stale object.
    /// </summary>
    private SceneObject Avatar => World.Find(AllStaticMemberVariable.gimmePlayersName())!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_returning_player_can_go_on_where_they_left()
    {
        Enter();
        Assert.Null(World.Interface.Find("offer-GoBack"));
        var left = TownPlace("Place_Fountain") + new Vector3(3f, 0f, 3f);
        Avatar.Transform.Position = left;
        World.Run(0.5f);
        Leave();

        Enter();
        // Entering alone must not move the player back. They start far from the old place until B
        // accepts the offer.
        Assert.True(Vector3.Distance(left, Avatar.Transform.Position) > 20f);
        Press(Key.B);
        Assert.InRange(Vector3.Distance(left, Avatar.Transform.Position), 0f, 1.5f);
        Assert.Null(World.Interface.Find("offer-GoBack"));
        Leave();

        // With this setting the next entry goes straight to the saved position, without a key. The
        // visit before ended at the same place, so left still holds.
        SaveGame.Instance.newJSON.jsonConfig.autoLoadLastPos = true;
        Enter();
        Assert.InRange(Vector3.Distance(left, Avatar.Transform.Position), 0f, 1.5f);
    }

    [Fact]
    public void A_returning_player_can_go_on_in_the_last_place_of_the_story()
    {
        const string Home = AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME, Village = AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_0;
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        World.EnterScene(Village);
        World.Run(1f);
        Assert.Null(World.Interface.Find("offer-GoBack"));
        // Picks a point from the navigation, so that the player is left somewhere they can stand.
        World.Get<Navigation>().RandomPoint(Avatar.Transform.Position, 20f, out var left);
        Avatar.Transform.Position = left;
        World.Run(0.1f);
        Leave();

        World.EnterScene(Home);
        World.Run(1f);
        Press(Key.B);
        // The offer is taken up in another scene than the one left, so accepting it has to load
        // the village first.
        Assert.True(World.RunUntil(() => World.ActiveScene.Name == Village, 30f, 0.05f));
        World.Run(1f);
        Assert.InRange(Vector3.Distance(left, Avatar.Transform.Position), 0f, 1.5f);
        Assert.Null(World.Interface.Find("offer-GoBack"));
    }

    [Fact]
    public void The_player_sits_down_by_a_key_and_may_leave_the_map_from_the_seat()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        Enter();
        var seat = World.All<Seat>().MinBy(s => Vector3.Distance(s.Transform.Position, Avatar.Transform.Position))!;
        // A spot just in front of the seat, which is within reach of the key.
        var before = seat.Transform.Position + (seat.Transform.Forward * 0.6f);
        Avatar.Transform.Position = before with { Y = 0.05f };
        World.Run(0.5f);
        Press(Key.E);
        World.Run(1.5f);
        // Asks who sits where instead of trusting the first choice, since the key may pick a
        // neighbouring seat. That is also why up to 1.2 units are allowed.
        seat = World.All<Seat>().First(s => s.Sitter == Avatar);
        Assert.InRange(Vector3.Distance(before, seat.Transform.Position), 0f, 1.2f);
        // Heights are set to 0, because a seat and the avatar's origin needn't be at the same
        // level.
        Assert.InRange(Vector3.Distance(seat.Transform.Position with { Y = 0f }, Avatar.Transform.Position with { Y = 0f }), 0f, 0.05f);

        World.Input.Press(Key.W);
        World.Run(2f);
        World.Input.Release(Key.W);
        Assert.NotEqual(Avatar, seat.Sitter);
        Assert.True(Vector3.Distance(seat.Transform.Position, Avatar.Transform.Position) > 0.8f);

        Avatar.Transform.Position = before with { Y = 0.05f };
        World.Run(0.5f);
        Press(Key.E);
        // Leaves almost at once after sitting down. The saved position must still be by the seat.
        World.Run(0.2f);
        Leave();
        var config = SaveGame.Instance.newJSON.jsonConfig;
        Assert.InRange(Vector3.Distance(before, new Vector3(config.pos_x, config.pos_y, config.pos_z)), 0f, 1.2f);
    }

    [Theory]
    [InlineData(Key.E)]
    [InlineData(Key.W)]
    public void A_player_high_on_the_big_wheel_reads_when_they_can_get_off(Key wish)
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        Enter();
        var wheel = World.Spawn("props/big-wheel", Avatar.Transform.Position);
        World.Run(0.5f);
        // Boards at the lowest seat. Twenty seconds then carry it up, where neither key may let
        // the player off and one notice tells them to wait.
        var seat = wheel.AllBelow<Seat>().MinBy(static s => s.Transform.Position.Y)!;
        Assert.True(SittingColliderLogic.Instance.activateSittingLogic(seat.Transform));
        World.Run(20f);
        List<string> read = [];
        World.Interface.Noticed += read.Add;
        Press(wish);
        World.Run(1f);
        Assert.Equal(["You get off after this round"], read);
        Assert.True(Avatar.Get<Sitter>()!.IsSeated);
    }

    [Fact]
    public void A_map_that_is_frozen_in_the_middle_of_something_can_be_left()
    {
        Enter();
        Engagements.Own!.Begin(Engagements.Reading);
        // World time stands still here, so the way out must not depend on it. Leaving also has to
        // end the engagement and set the scale back to 1.
        World.Time.Scale = 0f;
        Leave();
        Assert.True(Engagements.OwnCan(Bars.Choices));
        Assert.Equal(1f, World.Time.Scale);
    }

    [Fact]
    public void Leaving_a_map_is_tried_again_if_it_failed()
    {
        Enter();
        MapExit.Instance.GoToStartMenu();
        // A scene that can't be loaded gets in the way of the exit. A second before the limit the
        // player is still in the map; after it the exit is tried again and succeeds.
        World.LoadScene("nowhere");
        World.Run(AllStaticMemberVariable.AISettings.FORCE_EXIT() - 1f);
        Assert.Equal(AllStaticMemberVariable.SCENE_GIRL_QZ, World.ActiveScene.Name);
        Assert.True(World.RunUntil(AllStaticMemberVariable.isSTARTSCENELOADED, 30f, 0.05f));
    }

    private static Vector3 TownPlace(string name) => Kobura.Game.Places.Town.TownPlaces.All.First(p => p.Name == name).At;

    private void Enter()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(1f);
    }

    /// <summary>
    /// Goes out through the menu as a player does and waits up to 30 seconds of world time, failing
    /// if the start scene never comes.
    /// </summary>
    private void Leave()
    {
        MapExit.Instance.GoToStartMenu();
        Assert.True(World.RunUntil(AllStaticMemberVariable.isSTARTSCENELOADED, 30f, 0.05f));
    }

    /// <summary>
    /// Holds the key for a single step, so it counts as one tap, then gives the game a moment to
    /// respond.
    /// </summary>
    private void Press(Key key)
    {
        World.Input.Press(key);
        World.Step(0.03f);
        World.Input.Release(key);
        World.Run(0.2f);
    }
}
