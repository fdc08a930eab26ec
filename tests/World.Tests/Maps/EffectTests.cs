/*
 * Checks small effects and markers of a map: splashes, flashes of colour, a growing charge,
 * trigger zones, place names and things tied to an edition. Most of the tests build the few
 * objects they need in the fixture's world, without entering a scene. They then let a set time
 * pass and compare what is left, so the durations and the order of changes carry the meaning.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class EffectTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Splashes_make_room_for_new_ones_and_can_be_wiped_away()
    {
        // A floor for the splashes to land on; its centre at -0.5 and height of 1 put the top at y
        // 0.
        World.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(50f, 1f, 50f)));
        World.Run(0.1f);
        var config = SaveGame.Instance.newJSON.jsonConfig;
        var splashes = Splashes.Of(World);
        // Reads the splashes back by tag, rounded and sorted, so neither a small scatter nor the
        // order of creation matters.
        float[] Places() => [.. World.FindAllTagged(AllStaticMemberVariable.Tag.AI_BLOOD).Select(static o => MathF.Round(o.Transform.Position.X)).Order()];

        void Hit(float x)
        {
            splashes.Hit(new Vector3(x, 1f, 0f), Vector3.UnitX);
            World.Run(0.1f);
        }

        config.MAX_SPLATTER_AMMOUNT = 3;
        Array.ForEach([0f, 5f, 10f, 15f], Hit);
        // The fourth splash exceeds the limit of 3, and the oldest, at 0, goes.
        Assert.Equal([5f, 10f, 15f], Places());

        config.MAX_SPLATTER_AMMOUNT = 2;
        // The limit was lowered to 2 while three splashes lay there, so this one hit has to remove
        // two of them, 5 and 10.
        Hit(20f);
        Assert.Equal([15f, 20f], Places());

        // Wipe returns how many it caught: the one at 15 is half a unit away, the one at 20 too
        // far. The four seconds that follow give it time to disappear.
        Assert.Equal(1, splashes.Wipe(new Vector3(15.5f, 0.5f, 0f)));
        World.Run(4f);
        Assert.Equal([20f], Places());

        config.MAX_SPLATTER_AMMOUNT = 0;
        // With a limit of 0 a new splash isn't kept, and the old one at 20 goes too.
        Hit(0f);
        Assert.Empty(Places());
    }

    [Fact]
    public void A_flash_gives_every_material_back_and_leaves_others_alone()
    {
        var shared = new Material("wood") { Tint = Color.FromHex("#123456") };
        var smoke = new Material("smoke") { Transparent = true };
        var thing = World.Create("Thing");
        var renderer = thing.AddChild("Part").Add<MeshRenderer>(r => r.Materials = [shared, smoke]);
        Tint.Flash(thing);
        // The second flash begins while the first still runs. It must not take the tinted material
        // for the one to give back.
        Tint.Flash(thing);
        World.Run(1f);
        // The renderer shows another material for the time of the flash, because a change to the
        // shared one would tint everything else that uses it. The transparent smoke isn't swapped
        // at all.
        Assert.NotEqual(shared.Tint, renderer.Materials[0].Tint);
        Assert.Equal(Color.FromHex("#123456"), shared.Tint);
        Assert.Same(smoke, renderer.Materials[1]);
        World.Run(1f);
        Assert.Equal([shared, smoke], renderer.Materials);
    }

    [Fact]
    public void A_charge_grows_and_goes_out()
    {
        var hand = World.Create("Hand");
        var charge = hand.Add<EnergyCharge>();
        World.Run(5f);
        Assert.Equal(2, charge.RingCount);
        // The times add up: 2 rings after 5 seconds, 5 after 10.5, and at 15.5 the charge is gone
        // together with the children it had put on the hand.
        World.Run(5.5f);
        Assert.Equal(5, charge.RingCount);
        World.Run(5f);
        Assert.True(charge.IsDestroyed);
        Assert.Empty(hand.Children);
    }

    [Fact]
    public void A_zone_reports_the_player_once_and_nobody_else()
    {
        var told = new List<string>();
        var zone = World.Create("Zone");
        zone.Add<BoxCollider>(static c => (c.Size, c.IsTrigger) = (new Vector3(4f), true));
        // Two overlapping triggers on one object: the player enters both at once and must still be
        // reported a single time.
        zone.Add<SphereCollider>(static c => (c.Radius, c.IsTrigger) = (3f, true));
        zone.Add<TriggerZone>(z => (z.Entered, z.Left) = (_ => told.Add("in"), _ => told.Add("out")));
        var (player, other) = (Visitor(AllStaticMemberVariable.gimmePlayersName()), Visitor("Somebody"));
        player.Add<Game.Player.Avatar>(static a => a.IsOwn = true);
        World.Run(0.2f);
        // The stranger makes the same moves as the player, so a report for them would show as a
        // second entry.
        player.Transform.Position = other.Transform.Position = Vector3.Zero;
        World.Run(0.2f);
        Assert.Equal(["in"], told);
        player.Transform.Position = other.Transform.Position = new Vector3(20f, 0f, 0f);
        World.Run(0.2f);
        Assert.Equal(["in", "out"], told);
    }

    [Fact]
    public void Players_read_where_they_are()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
        var player = World.Find(AllStaticMemberVariable.gimmePlayersName())!.Transform;
        player.Position = World.Find("Place_Classroom_1A")!.Transform.Position;
        World.Run(0.5f);
        // The name shown is the object's name without its prefix and with a space for the
        // underscore.
        Assert.Equal("Classroom 1A", World.Interface.Screen<MapHud>()!.PlaceName);

        // The corridor outside the classroom's door has no name.
        player.Position += new Vector3(0f, 0f, 2f);
        World.Run(0.5f);
        Assert.Equal("", World.Interface.Screen<MapHud>()!.PlaceName);
    }

    [Fact]
    public void Things_of_one_edition_show_only_in_it()
    {
        var home = World.Create("Home");
        var shown = home.AddChild("Shown");
        home.Add<ShownWhen>(s => (s.Shown, s.Condition) = (shown, static () => AllStaticMemberVariable.BUILD_KX));
        // No time has passed yet, so the condition is applied as soon as the component is added.
        // Later changes are noticed while the world runs.
        Assert.False(shown.Active);
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        World.Run(1.5f);
        Assert.True(shown.Active);
    }

    /// <summary>
    /// Starts at x 20, outside the zone, and without gravity, since there is no floor here to stand
    /// on.
    /// </summary>
    private SceneObject Visitor(string name)
    {
        var visitor = World.Create(name);
        visitor.Transform.Position = new Vector3(20f, 0f, 0f);
        visitor.Add<CharacterBody>(static b => b.UsesGravity = false);
        return visitor;
    }
}
