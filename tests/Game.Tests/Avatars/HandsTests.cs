/*
 * Checks what an avatar does with its hands in a simulated world: carrying and throwing things,
 * using tools, pushing carts, and handling the phone and the Escape key. xUnit makes a new
 * instance for each test, so the constructor builds and enters a bare hall every time, and Dispose
 * ends that world again. A test acts through the body, the hands, the tool belt or pressed keys,
 * lets simulated time pass with World.Run, and then reads positions and state. Actions need that
 * time in between, because movement and many state changes come about only while the world runs.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Avatars;

public sealed class HandsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public HandsTests()
    {
        World.Catalogue.AddScene("hall", static scene =>
        {
            // The box is 1 m thick with its centre at -0.5, so its upper side lies at height 0 and
            // heights in the tests can be read as metres above the floor.
            scene.Add("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(40f, 1f, 40f)));
            MapEntry.AddTo(scene);
            return [];
        });
        World.EnterScene("hall");
        World.Run(0.5f);
    }

    private World World => _game.World;

    /// <summary>
    /// This and the three properties below look their object up at each use instead of keeping it,
    /// so they also work after a test has entered the scene a second time. They need an entered
    /// scene.
    /// </summary>
    private static ThirdPersonCharacter Body => UIOptions.Instance.thirdPersonCharacter!;

    private static ToolBelt Tools => Body.Object.Get<ToolBelt>()!;

    private static Hands Hands => Body.Object.Get<Hands>()!;

    private static FollowCamera Eye => UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Things_are_carried_put_down_and_thrown()
    {
        var ball = Take("volleyball");
        World.Run(1f);
        Assert.Equal(ball, Body.HeldThing);
        Assert.InRange(ball.Transform.Position.Y, 0.5f, 1.1f);
        // The hands are full, so a second thing must be refused.
        Assert.False(Body.pickUpItem(World.Spawn("loose/parcel", new Vector3(1f)).Transform));

        // The carrier is hidden while it still holds the ball. The renderer check below makes sure
        // that a ball put down by a hidden body does not stay invisible itself.
        Visibility.Show(Body.Object, false);
        Hands.PutDown();
        World.Run(2f);
        Assert.All(ball.AllBelow<MeshRenderer>(), static r => Assert.True(r.Enabled));
        Assert.Null(Body.HeldThing);
        // The middle of a ball at rest is about one radius above the floor, hence a small range
        // and not 0.
        Assert.InRange(ball.Transform.Position.Y, 0.05f, 0.2f);

        // A second person takes the same ball, which must not make the player's own body its
        // holder again.
        var other = World.Spawn("people/girl").Get<ThirdPersonCharacter>()!;
        Assert.True(other.pickUpItem(ball.Transform));
        World.Run(0.5f);
        Assert.Equal(ball, other.HeldThing);
        Assert.Null(Body.HeldThing);
        other.dropItem(false);

        Body.pickUpItem(ball.Transform);
        World.Run(0.5f);
        // With a plain thing in the hands, use means throw. The range allows for bouncing and
        // rolling during the following second.
        Hands.Use();
        World.Run(1f);
        Assert.InRange(Vector3.Distance(ball.Transform.Position, Body.Transform.Position), 4f, 12f);
    }

    [Theory]
    [InlineData(2f)]
    [InlineData(8f)]
    public void A_ball_falls_into_the_ring_that_the_player_looks_towards(float far)
    {
        // The hoop goes in the direction of the camera, flattened to the horizontal, and is turned
        // by half a turn. The with expression binds tighter than the multiplication, so the height
        // is cleared before the direction is scaled by far.
        World.Spawn("props/basket-hoop", Body.Transform.Position + (Eye.Transform.Forward with { Y = 0f } * far), Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI));
        var ring = World.FindAllTagged(BasketHoop.RingTag).Single().Transform.Position;
        var ball = Take("basketball").Transform;
        World.Run(1f);
        Hands.Use();
        // Holds the ball's height at the previous check, so that the condition can notice a
        // crossing. Starting at 0, it cannot report a fall at the first check, as the ring hangs
        // higher.
        float before = 0f;
        Assert.True(World.RunUntil(
            () =>
            {
                // True only on the way down: with a ring at 3 m, heights of 3.1 and then 2.95
                // count, while 2.95 and then 3.1 on the way up do not.
                bool falls = before > ring.Y && ball.Position.Y <= ring.Y;
                before = ball.Position.Y;
                return falls;
            },
            3f));
        // Both heights are made equal, so this measures only how far the ball is from the middle
        // of the ring sideways.
        Assert.InRange(Vector3.Distance(ball.Position with { Y = ring.Y }, ring), 0f, 0.12f);
    }

    [Fact]
    public void Hands_are_free_again_when_what_they_held_is_gone()
    {
        // The thing is destroyed without being put down first, so the hands have to notice the
        // loss by themselves during the next half second.
        Take("books").Destroy();
        World.Run(0.5f);
        Assert.Null(Body.HeldThing);
        Assert.True(Body.pickUpItem(World.Spawn("loose/parcel", new Vector3(0f, 0.2f, 1f)).Transform));
    }

    [Fact]
    public void Tools_go_from_the_back_into_the_hand_and_leave_with_their_map()
    {
        Assert.True(Tools.PickUp(World.Spawn("loose/sponge")));
        Assert.True(Tools.PickUp(World.Spawn("loose/blaster")));
        // A second tool of a kind that is already carried is refused. Picking up also leaves the
        // hand empty until TakeNext is called.
        Assert.False(Tools.PickUp(World.Spawn("loose/blaster")));
        Assert.Null(Tools.InHand);

        Tools.TakeNext();
        Assert.Equal("RIFLE", Tools.InHand?.Name);
        Hands.Use();
        Assert.True(Body.m_CrossbowAim && Eye is { View: CameraView.Shoulder, CloseUpMetres: > 0f });
        // Another view ends the aiming, and the end of the aiming must not set the view back: it
        // has to be Phone still after the frames have run.
        Eye.View = CameraView.Phone;
        World.Run(0.1f);
        Assert.False(Body.m_CrossbowAim);
        Assert.Equal(CameraView.Phone, Eye.View);
        Eye.Object.Get<ViewActions>()!.TakePhone();

        Hands.Use();
        Assert.True(Body.m_CrossbowAim);

        // Picking up a thing puts the tool out of the hand and ends the close-up of the aiming
        // that was just begun.
        Take("parcel");
        Assert.Null(Tools.InHand);
        Assert.Equal(0f, Eye.CloseUpMetres);

        Hands.PutDown();
        // The belt remembers its position: after the rifle comes the sponge, and one step back
        // leads to the rifle again.
        Tools.TakeNext();
        Assert.Equal("SPONGE", Tools.InHand?.Name);
        Tools.TakeNext(isBack: true);
        Assert.Equal("RIFLE", Tools.InHand?.Name);
        // Entering the same scene anew is enough to lose the tools, the tool in the hand and
        // anything held.
        World.EnterScene("hall");
        World.Run(0.5f);
        Assert.Empty(Tools.All);
        Assert.Null(Tools.InHand);
        Assert.Null(Body.HeldThing);
    }

    [Fact]
    public void Escape_puts_the_phone_away_before_it_pauses_and_used_keys_are_explained_no_more()
    {
        var hud = World.Interface.Screen<MapHud>()!;
        // Looks only at labels that are shown, so a hint that exists but is hidden counts as not
        // told.
        bool Tells(string text) => hud.Find<WrapRow>("hints").Tree().OfType<Label>().Any(l => l.Text == text && l.IsShown);
        Press(Key.P);
        Assert.True(hud.Mode == HudMode.Phone && Tells("Put it away"));
        Press(Key.V);
        Assert.True(Tells("Turn the phone back"));
        Press(Key.V);
        // The phone has been turned round once, so this hint has done its work and stays away
        // although it would fit again.
        Assert.False(Tells("Turn the phone round"));
        Press(Key.Escape);
        Assert.True(hud.Mode == HudMode.Walking && World.Interface.Screen<PauseMenu>() is null);
        // Three presses take the phone out, put it away and take it out again. Putting it away by
        // key is thereby learnt, whereas taking a picture has not been tried and is still
        // explained.
        Press(Key.P);
        Press(Key.P);
        Press(Key.P);
        Assert.True(Tells("Take a picture") && !Tells("Put it away"));
        // The first Escape puts the phone away, and the second one finds nothing left to close and
        // pauses.
        Press(Key.Escape);
        Press(Key.Escape);
        Assert.NotNull(World.Interface.Screen<PauseMenu>());
    }

    [Fact]
    public void Escape_leaves_the_pose_editor_before_it_pauses()
    {
        World.Interface.Open<PoseScreen>();
        World.Run(0.1f);
        Assert.NotNull(World.Interface.Screen<PoseScreen>());
        Press(Key.Escape);
        Assert.True(World.Interface.Screen<PoseScreen>() is null && World.Interface.Screen<PauseMenu>() is null);
    }

    [Fact]
    public void A_toy_sword_sends_balls_flying_and_makes_others_laugh()
    {
        // Ball and friend stand on different sides in front of the body, both within reach of one
        // stroke.
        var ball = World.Spawn("loose/volleyball", Body.Transform.Position + new Vector3(0.3f, 0.1f, 0.8f));
        var friend = World.Create("Friend").Transform;
        friend.Position = Body.Transform.Position + new Vector3(-0.4f, 0f, 0.9f);
        PersonBuilder.Build(friend.Object, new Look());
        friend.Object.Add<CharacterBody>();
        Tools.PickUp(World.Spawn("loose/sword"));
        Tools.TakeNext();
        Hands.Use();
        Assert.True(World.RunUntil(() => friend.Object.Get<ThirdPersonCharacter>()!.getAnimatorValue("ai/Laugh1")));
        World.Run(1f);
        // The ball started 0.8 m ahead, so more than 1.5 m shows that it was struck and not merely
        // touched. The one who strikes must not laugh.
        Assert.True(ball.Transform.Position.Z > Body.Transform.Position.Z + 1.5f);
        Assert.False(Body.getAnimatorValue("ai/Laugh1"));
    }

    [Fact]
    public void A_wall_stops_a_pushed_cart_and_its_player()
    {
        World.Create("Wall").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, 1f, 5f), new Vector3(9f, 2f, 0.2f)));
        var cart = World.Spawn("loose/cart", new Vector3(0f, 0f, 1f));
        var parcel = Take("parcel");
        Assert.True(Body.placeHoldingObjectIntoTheShoppingCart(cart));
        Assert.True(Body.pushShoppingCart(cart));
        World.Input.SetAxis("Pad.Y", 1f);
        World.Run(5f);
        // The near side of the wall is at 4.9, half its depth of 0.2 before 5. The cart's origin
        // has to stop 0.3 to 0.9 m short of that.
        Assert.InRange(cart.Transform.Position.Z, 4f, 4.6f);
        Assert.InRange(Vector3.Distance(cart.Transform.Position, parcel.Transform.Position), 0f, 1f);

        ActionMenu.Instance.Press("CANCEL");
        Assert.False(Body.m_ShoppingCart);
        // The player now walks backwards. The cart has been let go, so it has to stay at the wall
        // while the body returns alone.
        World.Input.SetAxis("Pad.Y", -1f);
        World.Run(2f);
        Assert.InRange(cart.Transform.Position.Z, 4f, 4.6f);
        Assert.True(Body.Transform.Position.Z < 2f);
        cart.Get<ShoppingCartItself>()!.emptyCart();
        World.Run(1f);
        Assert.InRange(parcel.Transform.Position.Y, 0.05f, 0.2f);
    }

    [Fact]
    public void A_pushed_cart_does_not_go_through_another()
    {
        var parked = World.Spawn("loose/cart", new Vector3(0f, 0f, 4f));
        var cart = World.Spawn("loose/cart", new Vector3(0f, 0f, 1f));
        Assert.True(Body.pushShoppingCart(cart));
        World.Input.SetAxis("Pad.Y", 1f);
        // RunUntil gives false when the condition has not come true within the 5 seconds, so the
        // carts' origins were never found closer than 0.45 m.
        Assert.False(World.RunUntil(() => Vector3.Distance(cart.Transform.Position, parked.Transform.Position) < 0.45f, 5f));
    }

    private void Press(Key key)
    {
        World.Input.Press(key);
        // The key is held for a short while so that frames see it down, and the longer run after
        // the release lets screens and movements finish.
        World.Run(0.04f);
        World.Input.Release(key);
        World.Run(0.8f);
    }

    private SceneObject Take(string thing)
    {
        // The offset follows the world's Z axis and not the body's facing. The pick-up is asserted
        // here so that a test does not go on with empty hands.
        var it = World.Spawn("loose/" + thing, Body.Transform.Position + new Vector3(0f, 0.2f, 0.8f));
        Assert.True(Body.pickUpItem(it.Transform));
        return it;
    }
}
