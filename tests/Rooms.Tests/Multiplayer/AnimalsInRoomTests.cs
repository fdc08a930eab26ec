/*
 * Runs Ann's game against a scripted second player, Ben, and checks how animals and other objects
 * he controls appear in it. Meet brings both into one room, BensGame sends states by hand, and
 * Until waits until Ann's world shows them. While Ben is master his states lead; once he leaves,
 * World.IsControlledHere turns true and Ann's game moves the animals.
 */
using System.Numerics;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Protocol.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class AnimalsInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Fact]
    public async Task All_see_the_masters_animals_and_they_roam_on_when_the_master_leaves()
    {
        var home = new Vector3(6f, 0f, -36f);
        int cat = 0;
        await Meet(MeadowMap, () => cat = BensGame.CreateObject("pets/CAT", home, Quaternion.Identity, ofRoom: true)!.Id);
        World.Run(20f);
        var animal = Assert.Single(World.All<StrayAnimal>());
        // Exact equality after twenty seconds shows that the animal does not roam on its own here
        // while Ben is master.
        Assert.Equal(home, animal.Transform.Position);
        BensGame.SetState(BensGame.Objects[cat], home + Vector3.UnitX, Quaternion.Identity);
        await Until(() => Vector3.Distance(animal.Transform.Position, home + Vector3.UnitX) < 0.05f);

        BensGame.Leave();
        await Until(() => World.IsControlledHere);
        Assert.True(World.RunUntil(() => Vector3.Distance(animal.Transform.Position, home + Vector3.UnitX) > 0.5f, 120f));
    }

    [Fact]
    public async Task The_masters_animals_belong_to_the_room()
    {
        await Meet(MeadowMap);
        BensGame.Leave();
        await Until(() => World.IsControlledHere);
        StrayAnimal.Bring(World, "pets/DOG", Ann.Transform.Position + Vector3.UnitX);
        Assert.Single(World.All<StrayAnimal>());
        Assert.Contains(World.Room!.Objects.Values, static o => o is { Template: "pets/DOG", OwnerNumber: 0 });
    }

    [Theory]
    [InlineData("pets/DOG", true, false, 0.5f)]
    [InlineData("pets/DOG", true, true, 0.5f)]
    [InlineData("rides/HORSE/Brown", false, false, 1.6f)]
    [InlineData(AvatarTemplate.Name, false, false, 0.5f)]
    [InlineData(ThingTemplate.Name, false, false, 0.5f)]
    public async Task Nothing_of_another_game_rocks_close_behind_a_player(string template, bool ofRoom, bool turns, float far)
    {
        await Meet(MeadowMap);
        var behind = Ann.Transform.Position - (Ann.Transform.Forward * far);
        const string Sword = "sword";
        // For a loose thing, Ben's object carries just a name, so the sword is spawned here first
        // and given that name; the other templates send a single null.
        var sword = template == ThingTemplate.Name ? World.Spawn("loose/" + Sword, behind) : null;
        sword?.Add(new RoomName { Name = Sword });
        var bens = BensGame.CreateObject(template, behind, Quaternion.Identity, [sword is null ? null : Sword], ofRoom)!;
        await Until(() => World.First<RoomWorld>()!.Find(bens.Id) is not null);
        var it = (sword ?? World.First<RoomWorld>()!.Find(bens.Id)!.Object).Transform;
        if (template == AvatarTemplate.Name)
        {
            BensGame.Call(CallTarget.All, "be animal", ["WOLF"]);
            await Until(() => Disguise.HidesAsAnimal(it.Object));
        }

        var seen = new List<Vector3>();
        double began = World.Time.RealNow;
        await Until(() =>
        {
            // The sign flips every 0.2 seconds: the object either shifts by 0.15 each way or, with
            // turns, tilts by 0.15 * 3 = 0.45 radians each way.
            float way = (World.Time.RealNow - began) % 0.4 < 0.2 ? 0.15f : -0.15f;
            BensGame.SetState(bens, turns ? behind : behind + (Ann.Transform.Forward * way), Quaternion.CreateFromAxisAngle(Vector3.UnitX, turns ? way * 3f : 0f));
            seen.Add(it.Point(new Vector3(0f, 0f, 0.3f)));
            return World.Time.RealNow - began > 5;
        });
        // The first half is settling time. After it the recorded points may lie at most 0.03
        // apart, though the shifting states lie 0.3 apart.
        var later = seen[(seen.Count / 2)..];
        Assert.InRange(later.Max(a => later.Max(b => Vector3.Distance(a, b))), 0f, 0.03f);
    }
}
